// The requests of stage battles: of the story's chapters, the rune dungeon and the event dungeons.
#pragma once

#include <vector>

#include "net/request.h"
#include "protocol/dungeon.h"
#include "state/game_states.h"
#include "state/modes/chain_option.h"
#include "state/party/party_type.h"

// Renews the progress record of one chapter.
Request<> ReqDungeonProgressRequest(int n_chapter_id);
// The same for an event's chapters, from the easiest on. It also finds the hardest that may be played.
Request<> ReqEventDungeonProgressRequest(std::vector<int> l_chapter_ids);

// Enters a stage with the party of that kind. Answers with the battle's seed, which the current state's record keeps
// too.
Request<int> ReqDungeonEnterRequest(int n_stage_id, PartyType party_type);

// A stage battle that is over.
struct StageReport {
    int stage_id = 0;
    int seed = 0;
    // 0 for a lost battle.
    int stars = 0;
    // Of the player's side only.
    protos::BattleSummary summary = {};
    // Those of the chain of battles that is running, if one is.
    ChainOption chain_options = ChainOption::NONE;
};

// What it has earned.
struct StageResult {
    protos::DungeonExitResponse reply;
    DungeonPointInfo points;
};

// Reports a battle for the content of the state after the battle. It answers when goods, quests and stars are applied,
// but the player's and the characters' experience not yet: use Then to see those as they were.
Request<StageResult> ReqDungeonExitRequest(StageReport report);

// Collects one of a chapter's three rewards for stars. It answers, with the goods, before they are applied.
Request<protos::InventoryDelta> ReqDungeonRewardRequest(int n_chapter_id, int reward_index);
// Collects the reward of an event dungeon's quest.
Request<protos::InventoryDelta> ReqDungeonQuestReward(int n_schedule_id, int n_quest_id);
