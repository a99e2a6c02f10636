// Events: their schedule and banners, and the missions, offers, festivals and hot times that they consist of.
#pragma once

#include <string>
#include <vector>

#include "base/utility_time.h"
#include "data/event_time.h"
#include "data/table.h"
#include "protocol/event_ids.h"

namespace GameData {

// The kind of screen that shows an event, and the table that holds its content.
ENUM(EventType, ATTENDANCE, FESTIVAL, POPUP_STORE, EVENT_UI, HOT_TIME, EVENT_DUNGEON_1, EVENT_DUNGEON_2,
     EVENT_DUNGEON_3, EVENT_DUNGEON_4, ATTENDANCE_EVENT);
ENUM(EventSheetType, ATTENDANCE_REWARD_OPEN, OPEN_FESTIVAL, FESTIVAL, DIA_SHOP_CASH, PACKAGE_SHOP, EVENT_MISSION,
     ARENA_REWARD, SOLO_RAID_REWARD, VIEW, HOT_TIME, HOTDEAL_SHOP, CHAPTER, ATTENDANCE_REWARD_EVENT);

// The three event currencies.
ENUM(PointType, NONE, P_EVENT_1, P_EVENT_2, P_EVENT_3);

// As loaded, the end and the reward time are lengths in days. The lobby's reply turns all three times into dates.
struct JoEventScheduleRow {
    RECORD(JoEventScheduleRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    void Complete(const Cells& cells);

    int FIELD(n_id, KEY, Column("id"));
    EventType FIELD(event_type, Column("ui_type"));
    bool FIELD(b_active, Column("enable", IsFilled));
    int FIELD(n_sort_order, Column("sort_order"));
    EventSheetType FIELD(sheet_type, Column("event_type_sheet_name"));
    int FIELD(sheet_group_no, KEY, Column("sheet_group_no"));
    EventTime FIELD(start_time, Column("start_date", EventTime::FullDate));
    EventTime FIELD(end_time, Column("available_date", EventTime::Days));
    EventTime FIELD(reward_time);
    std::string FIELD(preview_img_url);
    std::string FIELD(atlas_name, Column("atl_name"));
    bool FIELD(b_open_event);  // it has no start date and begins with the account
    ResetTimeType FIELD(reset_type, Column("reset_type", IfEmpty(ResetTimeType::NONE)));
    int FIELD(n_title_id, Column("title_id:LOC_PACKAGE_SHOP_TEXT"));
    std::string FIELD(icon_spr_name, Column("icon_type"));
    bool FIELD(b_hot_icon, Column("hot_enable", IsFilled));
    int FIELD(n_open_content_id, Column("terms:CONTENT_OPEN"));
};
using JoEventSchedule = Table<JoEventScheduleRow>;

struct LobbyBannerInfo {
    RECORD(LobbyBannerInfo);

    ContentsType FIELD(m_goto_type);
    std::string FIELD(m_spr_name);
};

// The lobby's banners from one day of the year on.
struct JoEventBannerRow {
    RECORD(JoEventBannerRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    void Complete(const Cells& cells);

    int FIELD(m_id, KEY, Column("id"));
    EventTime FIELD(m_start_date, Column("date", EventTime::MonthAndDay));
    std::vector<LobbyBannerInfo> FIELD(m_l_lobby_banner_info);
};
using JoEventBanner = Table<JoEventBannerRow>;

struct MissionData {
    RECORD(MissionData);

    void Complete(const Cells& cells);

    int FIELD(id, KEY, Element(0));
    protos::EventClearTermID FIELD(event_terms_id, Element(1));
    int FIELD(locale_id, Element(2));
    int FIELD(terms_value, Element(3));
    std::vector<ItemInfo> FIELD(rewards);  // from the item lists in all further elements
};

struct JoEventMissionRow {
    RECORD(JoEventMissionRow);
    static constexpr Guard GUARD{Catch::Any, Tell::TraceAndCells};

    int FIELD(group_no, KEY, Column("group_no", StrictInt));
    std::vector<MissionData> FIELD(l_mission_data, KEY, Column("mission_data"));
};
using JoEventMission = ListTable<JoEventMissionRow>;

// An offer of an event's shop.
struct EventShop {
    RECORD(EventShop);

    void Complete(const Cells& cells);

    int FIELD(m_n_id, Element(0));
    int FIELD(m_n_buy_limit_count, Element(1));  // 0 is no limit
    COST_TYPE FIELD(m_currency_type, Element(2, IfEmpty(COST_TYPE::GOLD)));
    int FIELD(m_n_cost, Element(3));
    std::vector<ItemInfo> FIELD(m_l_event_product);  // from the item lists that the last element holds
};

struct JoEventShopRow {
    RECORD(JoEventShopRow);
    static constexpr Guard GUARD{Catch::Any, Tell::TraceAndCells};

    int FIELD(m_n_group_no, KEY, Column("group_no", StrictInt));
    std::vector<EventShop> FIELD(m_l_event_shop_data, Column("event_shop_data"));
};
using JoEventShop = ListTable<JoEventShopRow>;

// An offer to trade materials for an item. Its last element holds their item lists, the result's last.
struct EventTrade {
    RECORD(EventTrade);

    void Complete(const Cells& cells);

    int FIELD(m_n_id, Element(0));
    int FIELD(m_n_trade_limit_count, Element(1));
    ItemInfo FIELD(m_result_item);
    std::vector<ItemInfo> FIELD(m_l_material_item);
};

struct JoEventTradeRow {
    RECORD(JoEventTradeRow);
    static constexpr Guard GUARD{Catch::Any, Tell::TraceAndCells};

    int FIELD(m_n_group_no, KEY, Column("group_no", StrictInt));
    std::vector<EventTrade> FIELD(m_l_event_material, Column("event_trade_data"));
};
using JoEventTrade = ListTable<JoEventTradeRow>;

ENUM(FestivalCategory, NONE, ACHIEVE, BATTLE, CONTENTS);

// A festival's task. The opening festival's tasks have quest terms, the regular one's event terms; the other is 0.
struct FestivalRowData {
    RECORD(FestivalRowData);

    int FIELD(id, Element(0));
    int FIELD(m_n_locale_id, Element(3));
    protos::QuestEventID FIELD(m_quest_clear_terms, Element(1, IfUnknown(protos::QuestEventID::Q_NULL)));
    protos::EventClearTermID FIELD(m_event_clear_terms, Element(1, IfUnknown(protos::EventClearTermID::EVENT_NULL)));
    int FIELD(sort_order, Element(4));
    int FIELD(terms_value, Element(5));
    ItemInfo FIELD(reward, Element(6, FirstItemIfAny));
};

// One day's tasks of one category.
struct FestivalData {
    RECORD(FestivalData);

    FestivalCategory FIELD(m_category, Column(PAIR_KEY, IfUnknown(FestivalCategory::NONE)));
    std::vector<FestivalRowData> FIELD(m_l_festival, Column(PAIR_VALUE));
};

// One day of a festival, counted from 1.
struct FestivalDay {
    RECORD(FestivalDay);
    static constexpr Guard GUARD{Catch::Any, Tell::TraceAndCells};

    int FIELD(open_date, KEY, Column("open_date", StrictInt));
    std::vector<FestivalData> FIELD(m_l_festival, Column("category", Pairs));
};

struct JoFestivalRow : FestivalDay {
    RECORD(JoFestivalRow, FestivalDay);

    void Complete(const Cells& cells);
};
using JoFestival = ListTable<JoFestivalRow>;

struct JoOpenFestivalRow : FestivalDay {
    RECORD(JoOpenFestivalRow, FestivalDay);

    void Complete(const Cells& cells);
};
using JoOpenFestival = ListTable<JoOpenFestivalRow>;

// The first row is the opening festival's, the second the regular one's.
struct JoFestivalPointRewardRow {
    RECORD(JoFestivalPointRewardRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    int FIELD(m_n_festival_point, Column("event_point"));
    std::vector<ItemInfo> FIELD(m_l_reward, Column("reward"));
};
using JoFestivalPointReward = Table<JoFestivalPointRewardRow>;

ENUM(HotTimeType, DOUBLE_CRUSADE_POINT, DOUBLE_ARENA_POINT, DOUBLE_EXP_DUNGEON, DOUBLE_STAR_UP_DUNGEON,
     DOUBLE_NORMAL_DUNGEON, UNLOCK_STAR_UP_DUNGEON);

struct ActiveTime {
    RECORD(ActiveTime);

    int FIELD(start_hour, Element(0, StrictInt));
    int FIELD(duration_hour, Element(1, StrictInt));
};

// The hours in which a content gives double or is unlocked.
struct HotTime {
    RECORD(HotTime);

    void Complete(const Cells& cells);

    int FIELD(id, Element(0));
    HotTimeType FIELD(event_type, Element(1));
    Week FIELD(hot_time_day, Element(2, Weekdays));  // ALL alone is every day; else the days' bits stand beside it
    std::vector<ActiveTime> FIELD(l_active_time, Element(3));
};

struct JoHotTimeRow {
    RECORD(JoHotTimeRow);
    static constexpr Guard GUARD{Catch::Any, Tell::TraceAndCells};

    int FIELD(group_no, KEY, Column("group_no", StrictInt));
    std::vector<HotTime> FIELD(l_hot_time_data, Column("hot_time_data"));
};
using JoHotTime = ListTable<JoHotTimeRow>;

}  // namespace GameData
