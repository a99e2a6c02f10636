// Quests and pacts. Each names the server's event that advances it, the count it takes, and where its button leads.
#pragma once

#include <string>
#include <vector>

#include "data/table.h"
#include "protocol/event_ids.h"

namespace GameData {

ENUM(QuestType, NONE, DAILY, DAILY_COMPLETE, WEEKLY, MAIN, PACT, GUILD, EVENT, GUIDE);

// The two rewards of a main, weekly or guild quest. A slot without one holds the empty item.
inline constexpr auto QUEST_REWARDS =
    Each(ItemCellsIfAny("clear_reward1", "amount1"), ItemCellsIfAny("clear_reward2", "amount2"));

struct JoQuestMainRow {
    RECORD(JoQuestMainRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    int FIELD(m_n_id, KEY, Column("id", StrictInt));
    protos::QuestEventID FIELD(m_clear_term, Column("clear_terms"));
    int FIELD(m_n_clear_terms_value, Column("clear_terms_value", StrictInt));
    std::vector<ItemInfo> FIELD(m_arr_clear_reward, QUEST_REWARDS);
    ContentsType FIELD(m_goto, Column("goto", IfUnknown(ContentsType::NONE)));
    std::string FIELD(m_atlas_name, Atlas("atlas_name"));
    std::string FIELD(m_sprite_name, Column("spr_name"));
};
using JoQuestMain = Table<JoQuestMainRow>;

struct JoQuestDailyRow {
    RECORD(JoQuestDailyRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    int FIELD(m_n_id, KEY, Column("id"));
    QuestType FIELD(m_type, Column("type"));
    protos::QuestEventID FIELD(m_clear_term, Column("clear_terms", IfUnknown(protos::QuestEventID::Q_NULL)));
    int FIELD(m_n_time_set, Column("time_set"));  // the hour at which a timed quest starts
    int FIELD(m_n_clear_terms_value, Column("terms_value"));
    ItemInfo FIELD(m_clear_reward, ItemCells("clear_reward", "amount"));
    ContentsType FIELD(m_goto, Column("goto", IfUnknown(ContentsType::NONE)));
    std::string FIELD(m_atlas_name, Atlas("atlas_name"));
    std::string FIELD(m_sprite_name, Column("spr_name"));
};
using JoQuestDaily = Table<JoQuestDailyRow>;

struct JoQuestWeeklyRow {
    RECORD(JoQuestWeeklyRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    int FIELD(m_n_id, KEY, Column("id"));
    protos::QuestEventID FIELD(m_clear_term, Column("clear_terms", IfUnknown(protos::QuestEventID::Q_NULL)));
    int FIELD(m_n_clear_terms_value, Column("terms_value"));
    std::vector<ItemInfo> FIELD(m_arr_clear_reward, QUEST_REWARDS);
    ContentsType FIELD(m_goto, Column("goto", IfUnknown(ContentsType::NONE)));
    std::string FIELD(m_atlas_name, Atlas("atlas_name"));
    std::string FIELD(m_sprite_name, Column("spr_name"));
};
using JoQuestWeekly = Table<JoQuestWeeklyRow>;

struct JoQuestGuildWeekRow {
    RECORD(JoQuestGuildWeekRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    int FIELD(m_n_id, KEY, Column("id", StrictInt));
    protos::GuildEventID FIELD(m_clear_term, Column("clear_terms"));
    int FIELD(m_n_clear_terms_value, Column("terms_value", StrictInt));
    std::vector<ItemInfo> FIELD(m_arr_clear_reward, QUEST_REWARDS);
    std::string FIELD(m_sprite_name, Column("spr_name"));
    std::string FIELD(m_atlas_name, Atlas("atlas_name"));
    ContentsType FIELD(m_goto, Column("goto"));
};
using JoQuestGuildWeek = Table<JoQuestGuildWeekRow>;

// A quest of an event dungeon.
struct QuestData {
    RECORD(QuestData);

    int FIELD(m_n_id, Element(0));
    protos::DungeonEventID FIELD(m_clear_term, Element(2, IfUnknown(protos::DungeonEventID())));
    int FIELD(m_n_term_value, Element(3));
    std::vector<ItemInfo> FIELD(m_arr_reward, Each(ItemCells(4, 5), ItemCells(6, 7)));
    ContentsType FIELD(m_goto, Element(9, IfUnknown(ContentsType::NONE)));
    std::string FIELD(m_sprite_name, Element(8));
    std::string FIELD(m_atlas_name, Atlas(10));
};

struct JoQuestEventDungeonRow {
    RECORD(JoQuestEventDungeonRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    int FIELD(m_n_schedule_id, KEY, Column("schedule_id", StrictInt));
    std::vector<QuestData> FIELD(m_l_data, Column("quest_data"));
};
using JoQuestEventDungeon = Table<JoQuestEventDungeonRow>;

// The tasks of the guide quests, each of which the client knows how to lead through.
ENUM(HardCodingGuideQuest, GQ_NULL, GQ_STORY_DUNGEON_FIRST_CLEAR, GQ_CHAR_LV_UP, GQ_CHAR_STAR_UP, GQ_EXPLORE,
     GQ_SOLO_RAID, GQ_ARENA, GQ_PACT, GQ_EVENT_DUNGEON_JOIN, GQ_GUILD, GQ_CHAR_RECYCLE, GQ_GACHA_ARTI, GQ_ARTI_EQUIP,
     GQ_CHAR_AWAKEN, GQ_CRUSADE, GQ_ARTI_RECYCLE, GQ_ARTI_LV_UP, GQ_SHOP_ARTI_P, GQ_RUNE_DUNGEON, GQ_RUNE_LV_UP,
     GQ_RUNE_EQUIP, GQ_INVENTORY, GQ_CHAR_N_GET, MAX);

// A guide quest.
struct GuideInfo {
    RECORD(GuideInfo);

    int FIELD(m_n_id, KEY, Element(0));
    HardCodingGuideQuest FIELD(m_quest_id, Element(2));
    int FIELD(m_n_clear_terms_value, Element(3));
    std::vector<ItemInfo> FIELD(m_arr_reward, Each(ItemCellsIfAny(4, 5), ItemCellsIfAny(6, 7)));
    std::string FIELD(m_atl_name, Atlas(10));
    std::string FIELD(m_spr_name, Element(8));
    ContentsType FIELD(m_goto, Element(9));
};

struct JoQuestGuideRow {
    RECORD(JoQuestGuideRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    int FIELD(m_n_step, KEY, Column("step", StrictInt));
    std::vector<GuideInfo> FIELD(m_l_guide_info, KEY, Column("guide_list"));
};
using JoQuestGuide = Table<JoQuestGuideRow>;

struct JoQuestGuideStepRewardRow {
    RECORD(JoQuestGuideStepRewardRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    // An item list of at most three items, filled up to three with empty ones.
    static std::vector<ItemInfo> ThreeItems(std::string_view text);

    int FIELD(m_n_step, KEY, Column("step"));
    ItemInfo FIELD(m_main_reward, Column("reward_1", FirstItem));
    std::vector<ItemInfo> FIELD(m_arr_sub_reward, Column("reward_2", ThreeItems));
};
using JoQuestGuideStepReward = Table<JoQuestGuideStepRewardRow>;

// One term of a pact. The player's state keeps the two flags up to date.
struct TermInfo {
    RECORD(TermInfo);

    int FIELD(m_n_id, Element(0));
    protos::QuestEventID FIELD(m_clear_term, Element(2, IfUnknown(protos::QuestEventID::Q_NULL)));
    std::string FIELD(m_gift_rcode, Element(3));
    int FIELD(m_n_term_value, Element(4));
    std::string FIELD(m_sprite_name, Element(5));
    ContentsType FIELD(m_goto, Element(6, IfUnknown(ContentsType::NONE)));
    bool FIELD(m_b_cleared);
    bool FIELD(m_b_received);
};

// The terms on which a character joins the player.
struct JoPactRow {
    RECORD(JoPactRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    bool SortsBefore(const JoPactRow& other) const { return m_n_id < other.m_n_id; }

    int FIELD(m_n_id, KEY, Column("id", StrictInt));
    int FIELD(m_n_char_no, Column("char_no", StrictInt));
    std::vector<TermInfo> FIELD(m_l_terms, Column("pact_term"));
    bool FIELD(m_b_summoned);  // kept up to date by the player's state
};
using JoPact = Table<JoPactRow>;

// The picture for a kind of clear term.
struct JoClearTermsImageRow {
    RECORD(JoClearTermsImageRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    std::string FIELD(m_clear_terms, KEY, Column("clear_terms"));
    std::string FIELD(m_spr_name, Column("spr_name"));
};
using JoClearTermsImage = Table<JoClearTermsImageRow>;

}  // namespace GameData
