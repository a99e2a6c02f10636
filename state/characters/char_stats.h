// How a character's stats come about. They are always worked out afresh, and the battle score with them, so a screen
// can preview a change on a copy of the record.
#pragma once

#include <vector>

struct CharInfo;
namespace GameData {
struct Delta;
}

// The base stats: those of the table row at the character's level and star.
void UpdateCharBaseStatData(CharInfo& character);
// The added stats: fate, the two artifacts and the runes, with their sets.
void UpdateCharAddStatData(CharInfo& character);
// Both, base first.
void SetCharStatData(CharInfo& character);

// The score of the total stats as they stand.
int CharBattleScore(const CharInfo& character);
// Adds each to the sum of its stat and form.
void AddDeltas(const std::vector<GameData::Delta>& deltas, std::vector<GameData::Delta>& sums);
// What the pieces in the armour give, summed for each stat and form.
std::vector<GameData::Delta> GetArtifactDelta(const CharInfo& character);
