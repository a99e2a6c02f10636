// What a stage's row says about its enemies.
#pragma once

#include <optional>

#include "state/characters/char_info.h"

class PartyInfo;
namespace GameData {
struct EnemyInfo;
struct JoChapterStageRow;
}  // namespace GameData

struct StageEnemy {
    // Its entry in the stage's enemy group.
    const GameData::EnemyInfo* entry;
    // The awakening by which its skills go: the stage has one for bosses and one for the others.
    int awaken;
};

// The first enemy of that character in a stage, or none.
std::optional<StageEnemy> FindStageEnemy(int stage_id, int char_no);
// The same for one that must be there; its lack is logged.
std::optional<StageEnemy> RequireStageEnemy(int stage_id, int char_no);

// The stage that is being entered in the world, rune or event state; in any other state, null.
const GameData::JoChapterStageRow* StageBeingEntered();

// One enemy, with its attack and HP scaled by the stage and by its entry; none without a table row.
CharRef MakeEnemy(const GameData::EnemyInfo& entry, const GameData::JoChapterStageRow& stage);
// The enemies of a stage, with their stats and places; empty for a stage that the tables lack. There is one such party,
// at a fixed address, and each call builds it anew.
PartyInfo& EnemyPartyOfStage(int stage_id);
