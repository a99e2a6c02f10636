// Checks of the game data that only a developer runs. They need the tables and the texts.
#pragma once

#include <string>

class PartyInfo;

namespace EditorChecks {

// Words and opens, fully grown, every skill of the album's characters and of every stage's enemies. Whatever goes
// wrong with one is logged.
void CheckSkillLocale();
// Fills a party with seven fixed characters of level 10. One that the tables lack is logged and left out.
void GetEnemyPartyForArena(PartyInfo& party);
// The stats of a party's members as the arena sends them, one JSON list a line.
std::string GenerateArenaBotStats(PartyInfo& party);

}  // namespace EditorChecks
