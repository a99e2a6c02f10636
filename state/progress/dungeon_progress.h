// How far the player has come in the chapters, and in the quests of the event dungeons.
#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "protocol/event_ids.h"

namespace protos {
struct DungeonQuestDelta;
}

// The progress in one chapter. Stages count from 0, in the order of the chapter's row.
struct ChapterInfo {
    // Never lowers them.
    void UpdateStarCount(int stage_idx, int star_count);

    int m_n_id = 0;
    bool m_b_is_stage_all_clear = false;
    // How many are cleared, from the first on.
    int m_n_clear_stage_num = 0;
    // Which of the rewards for stars are collected.
    std::array<bool, 3> m_arr_check_received{};
    int m_n_total_star_count = 0;
    std::vector<int> m_arr_star_count_each_stage;
};

struct QuestEventDungeon {
    int m_n_id = 0;
    int m_n_count = 0;
    bool m_b_cleared = false;
    bool m_b_rewarded = false;
};

// The points and quests of one event dungeon. A quest has a record once something has been counted for it.
struct EventDungeonInfo {
    QuestEventDungeon* FindQuest(int quest_id);
    // Whether a reward waits.
    bool CheckQuestReddot() const;

    int m_n_point = 0;
    std::vector<QuestEventDungeon> m_l_quest;
};

// Nothing of it is stored. Records stay at their addresses until the next login.
struct DungeonProgress {
    // The record of a chapter whose progress has been asked for, or none.
    ChapterInfo* GetChapterInfo(int n_chapter_id);
    // The chapter's record with nothing cleared; none for a chapter that the tables lack.
    ChapterInfo* CreateChapterInfo(int n_chapter_id);

    // Made on first use.
    EventDungeonInfo& GetEventDungeonInfo(int n_schedule_id);
    bool CheckEventDungeonReddot(int n_schedule_id) { return GetEventDungeonInfo(n_schedule_id).CheckQuestReddot(); }
    void RefreshDungeonQuestReddot();
    // Only the server's list of cleared quests clears one, never its count.
    void ApplyEventDungeonQuestDelta(const protos::DungeonQuestDelta& delta);

    // The last stage of the story that was cleared in order; 1 before the first.
    int m_n_last_dungeon_stage_id = 0;
    // Some event dungeon has a reward waiting.
    bool m_b_event_quest_reddot = false;
    // By chapter id, and by schedule id.
    std::map<int, ChapterInfo> m_d_dungeon_infos;
    std::map<int, EventDungeonInfo> m_d_event_dungeon_infos;
};

// Whether no event dungeon is open on this game day, be it only to collect rewards.
bool CheckEventDungeonEmpty();
// A chapter's number as it is shown. There is no numeral above X, and none for 0.
std::string ConvertNumToRome(int n_chpt_idx);
