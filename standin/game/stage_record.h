// How far a player has come in the stages.
#pragma once

#include "standin/game/call.h"

namespace StandIn {

struct StageRecord {
    RECORD(StageRecord);

    int StarsOf(int stage_id) const { return stars.contains(stage_id) ? stars.at(stage_id) : 0; }

    // The best of each cleared stage, by its id.
    using ById = std::map<int, int>;
    ById FIELD(stars);
    // By chapter: a bit for each star reward that is collected.
    ById FIELD(rewards);
    // By chapter: its wins since their count last began anew, and the game day or week of that count.
    ById FIELD(wins);
    ById FIELD(period_of_wins);
    // The furthest stage of the story that is cleared; 0 before the first.
    int FIELD(last_story_stage);

    // The battle under way. Its stage is 0 when there is none.
    int FIELD(entered_stage);
    int FIELD(seed);
    std::vector<int64_t> FIELD(party);
};

// The chapter that lists a stage. Refuses when none does.
const GameData::JoChapterMasterRow& ChapterOfStage(const Call& call, int stage_id);

}  // namespace StandIn
