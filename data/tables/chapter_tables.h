// The chapters of the map and the dungeons, when they are open, their stages, and what clearing a stage unlocks.
#pragma once

#include <string>
#include <vector>

#include "base/utility_time.h"
#include "data/event_time.h"
#include "data/npoint.h"
#include "data/table.h"

namespace GameData {

ENUM(DataDungeonType, NONE, NORMAL, NORMAL_HARD, HELL, HELL_HARD, RUNE, EVENT, EVENT_HARD, EVENT_HELL, EVENT_HELL_HARD,
     DAILY, SOUL);

// What an entry is paid in, and when the count of entries starts anew.
ENUM(EnterType, NONE, STAMINA, STARUP_TICKET, EXP_TICKET, SOUL_TICKET);
ENUM(StageResetType, NONE, DAILY, WEEK);

// Which daily or rune dungeon a chapter is.
ENUM(ChapterSubType, NONE, D_STARUP_DEALER, D_STARUP_TANKER, D_STARUP_SUPPORTER, D_GOLD, D_EXP, R_AP, R_CRI, R_HP, R_DP,
     R_ALL1, R_ALL2);

struct JoChapterMasterRow {
    RECORD(JoChapterMasterRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::NameAndCells};

    void Complete(const Cells& cells);
    bool SortsBefore(const JoChapterMasterRow& other) const { return m_n_id < other.m_n_id; }

    // The opening event's dungeons are written OPEN in place of EVENT. NONE for a name that is no kind's.
    static DataDungeonType DungeonType(std::string_view text);
    // Appends the last item of a cell that is not empty.
    static void SetReward(std::string_view text, std::vector<ItemInfo>& rewards);

    int FIELD(m_n_id, KEY, Column("id", StrictInt));
    DataDungeonType FIELD(m_type, Column("dungeon_type", DungeonType));
    int FIELD(m_n_clear_chapter, Column("clear_chapter"));
    int FIELD(m_n_schedule_id, KEY, Column("schedule_id"));
    EnterType FIELD(m_enter_type, Column("enter_type"));
    int FIELD(m_n_max_enter, Column("enter_value"));
    StageResetType FIELD(m_reset_type, Column("reset_type", IfUnknown(StageResetType::NONE)));
    Week FIELD(m_day_of_week, Column("day_of_week", Weekdays));
    std::vector<int> FIELD(m_l_boss_stage, Column("boss_stage"));
    std::vector<int> FIELD(m_l_stage_ids);
    std::vector<int> FIELD(m_l_clear_star_count);  // the stars that each of the following rewards takes
    std::vector<ItemInfo> FIELD(l_clear_star_rewards);
    std::string FIELD(m_atlas_name, Column("chapter_bg_atlas_name"));
    ChapterSubType FIELD(m_sub_chapter_type, Column("goto", IfEmpty(ChapterSubType::NONE)));
};
using JoChapterMaster = Table<JoChapterMasterRow>;

// The window of a scheduled chapter. The row without a start is the opening event's: the lobby's reply dates it from
// the day on which the account was made.
struct JoChapterScheduleRow {
    RECORD(JoChapterScheduleRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    void Complete(const Cells& cells);
    // The latest start first.
    bool SortsBefore(const JoChapterScheduleRow& other) const;

    // Sets the start and the dates that follow from it.
    void UpdateStartDateTime(DateTime start, bool open_dungeon, int lock_days);
    // Whether the date is before the lock date, else the reward date, else the end; and, if asked, not before the
    // start.
    bool CheckChapterAvailable(DateTime date, bool check_reward, bool check_start, bool check_lock) const;

    int FIELD(m_n_id, KEY, Column("id"));
    EventTime FIELD(m_lock_time);
    EventTime FIELD(m_start_time);
    EventTime FIELD(m_end_time);
    EventTime FIELD(m_reward_time);
    std::string FIELD(m_atlas_name, Column("atl_name"));
    bool FIELD(m_b_open_dungeon);
};
using JoChapterSchedule = Table<JoChapterScheduleRow>;

// How a stage is won.
ENUM(StageClearType, ELIMINATE, HOLD, LIMIT, BOSS);

struct JoChapterStageRow {
    RECORD(JoChapterStageRow);
    static constexpr Guard GUARD{Catch::Any, Tell::TraceAndCells};

    void Complete(const Cells& cells);

    // "[[0,1],[2,0]]" as points.
    static std::vector<NPoint> GetNPointList(std::string_view text);

    int FIELD(m_n_id, KEY, Column("id", StrictInt));
    int FIELD(m_n_enter_stamina, Column("clear_value"));
    int FIELD(m_n_char_exp, Column("char_exp"));
    int FIELD(m_n_two_star_clear_condition);    // allies that may fall
    int FIELD(m_n_three_star_clear_condition);  // turns
    StageClearType FIELD(m_clear_term_type, Column("clear_term_type"));
    int FIELD(m_n_clear_term_value, Column("clear_term_value"));
    int FIELD(m_n_party_limit, Column("party_limit"));
    ClassType FIELD(m_class_limit);
    std::vector<NPoint> FIELD(m_xy_limit, Column("xy_limit", GetNPointList));  // where the party may not stand
    int FIELD(m_enemy_group_id, Column("enemy_group_id:ENEMY_GROUP"));
    int FIELD(m_n_boss_lv, Column("boss_lv"));
    int FIELD(m_n_boss_awaken, Column("boss_awaken"));
    int FIELD(m_n_enemy_lv, Column("enemy_lv"));
    int FIELD(m_n_enemy_awaken, Column("enemy_awaken"));
    BalanceInfo FIELD(m_stage_balance_normal, Column("difficulty_balance_normal"));
    BalanceInfo FIELD(m_stage_balance_boss, Column("difficulty_balance_boss"));
    ItemInfo FIELD(m_first_clear_reward, Column("first_clear_reward", IfEmpty(ItemInfo(), FirstItem)));
    int FIELD(m_n_first_clear_char_exp, Column("first_clear_char_exp"));
    std::string FIELD(m_stage_prf_name, Column("stage_prf_name"));
    std::string FIELD(m_tip_spr_name, Column("tip_spr_name"));
    std::vector<std::string> FIELD(m_arr_drop_rewards, Column("drop_reward_rcodes"));
    std::vector<RuneCategory> FIELD(m_l_rune_drop_reward, Column("drop_reward_runes"));
    std::string FIELD(m_atlas_name, Atlas("atl_name"));
    std::string FIELD(m_sprite_name, Atlas("spr_name"));
};
using JoChapterStage = Table<JoChapterStageRow>;

// The stage whose clearing opens a content.
struct JoContentOpenRow {
    RECORD(JoContentOpenRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::Trace};

    bool SortsBefore(const JoContentOpenRow& other) const { return m_n_open_stage_id < other.m_n_open_stage_id; }

    int FIELD(m_n_id, KEY, Column("id", StrictInt));
    TutorialType FIELD(m_type, Column("content"));
    int FIELD(m_n_open_stage_id, KEY, Column("open_stage_id", StrictInt));
};
using JoContentOpen = Table<JoContentOpenRow>;

}  // namespace GameData
