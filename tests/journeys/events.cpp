// Set-ups for the screens of events to which no tap leads: nothing makes their banners, or enters the general
// festival's goals.
#include "base/texts.h"
#include "data/local_game_data.h"
#include "features/events/door.h"
#include "features/events/quest_panel.h"
#include "features/lobby/lobby_news_pane.h"
#include "net/events/festival_requests.h"
#include "state/remote_save_data.h"
#include "tests/drive/driver.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

namespace {

using GameData::EventSheetType;

// Ids of rows in the event schedule table. AddBanner uses the row it looks up at once, so each id
// passed to it must exist in the loaded tables.
constexpr int HARVEST_FAIR = 3, MISSIONS = 4, PACKAGES = 6, HOT_DEALS = 7, LANTERN_NIGHT = 8, LEVEL_UP = 10;

// Leaves one empty group of this type, at the end of the list. Each set-up here that adds banners
// calls it first, so that groups left by earlier play do not mix with its own.
void BeginGroup(BannerType type) {
    auto& groups = Player().m_banners.m_l_total_event_info;
    // Without the erase, push_back would leave two groups of the same type whenever the player
    // already had one.
    std::erase_if(groups, [type](const EventInfo& group) { return group.m_banner_type == type; });
    groups.push_back({type});
}

// Makes a banner from its schedule row, which gives the title, atlas and both times, and returns
// it for the caller to finish. Kind must be the class that CreateBanner makes for the type: the
// cast is to a reference, so a mismatch throws std::bad_cast.
template <class Kind>
Kind& AddBanner(BannerType type, int schedule_id, std::string icon) {
    const GameData::JoEventScheduleRow& row = *Tables().GetEventScheduleInfo(schedule_id);
    Kind& banner = dynamic_cast<Kind&>(*Player().m_banners.CreateBanner(
        type, schedule_id, TextKey{LocaleSheet::PACKAGE_SHOP_TEXT, row.n_title_id}, row.atlas_name,
        EventSchedule::GetTime(row.start_time, true), EventSchedule::GetTime(row.end_time, true)));
    banner.m_icon_spr_name = std::move(icon);
    banner.m_b_use_hot_icon = schedule_id == HOT_DEALS;
    return banner;
}

// The returned reference lets a caller go on changing the banner, as the events set-up does with
// the end time of its last one.
EventBanner& AddEvent(int schedule_id, EventBanner::EventType type, int group_no) {
    EventBanner& banner = AddBanner<EventBanner>(BannerType::EVENT, schedule_id, "event_icon");
    banner.m_event_type = type;
    banner.m_n_group_no = group_no;
    return banner;
}

// Costs are ready texts, not numbers, and callers give as many of them as products, in the same
// order.
void AddPackages(int schedule_id, std::vector<std::string> products, std::vector<std::string> costs) {
    PackageBanner& banner = AddBanner<PackageBanner>(BannerType::PACKAGE, schedule_id, "package_icon");
    banner.m_l_package_id = std::move(products);
    banner.m_l_cost = std::move(costs);
    banner.m_atlas_type = PackageBanner::AtlasType::PACKAGE;
}

}  // namespace

SET_UP(events) {
    BeginGroup(BannerType::EVENT);
    AddEvent(MISSIONS, EventBanner::EventType::MISSION, 1);
    AddEvent(HOT_DEALS, EventBanner::EventType::HOTDEAL, 1);
    AddEvent(LANTERN_NIGHT, EventBanner::EventType::VIEW, 0);
    // One that lasts for years, and so shows no dates.
    AddEvent(HARVEST_FAIR, EventBanner::EventType::MISSION, 1).m_end_time = UtilityTime::Now().AddDays(1001);
    // The panel is opened from the callback, so the missions' goals have been asked for and
    // answered first. The answer itself is not looked at.
    ReqFestivalAndMissionInfo(EventGoals::Missions).Then([](const Answer<>&) {
        Events::OpenEvents(BannerType::EVENT);
    });
}

// Fills the banner by hand, since AddPackages sets neither the level-up flag nor the product type.
// No cost is given here.
SET_UP(level_up_package) {
    BeginGroup(BannerType::PACKAGE);
    PackageBanner& levels = AddBanner<PackageBanner>(BannerType::PACKAGE, LEVEL_UP, "levelup_icon");
    levels.m_l_package_id = {"thornwake.levels"};
    levels.m_b_lvup_package = true;
    levels.m_product_type = GameData::ProductType::PACKAGE_LEVEL;
    Events::OpenEvents(BannerType::PACKAGE);
}

SET_UP(packages) {
    BeginGroup(BannerType::PACKAGE);
    AddPackages(PACKAGES, {"thornwake.starter", "thornwake.stores"}, {"300 diamonds", "200 diamonds"});
    // The LEVEL_UP row serves here as an ordinary package: the level-up flag is not set, unlike in
    // the set-up above.
    AddPackages(LEVEL_UP, {"thornwake.daily"}, {"$ 4.99"});
    Events::OpenEvents(BannerType::PACKAGE);
}

// Walks days, categories and goals, and enters each goal under the festival's schedule id before
// the panel opens.
SET_UP(general_festival) {
    const int schedule_id = Tables().GetEventScheduleInfo(EventSheetType::FESTIVAL)->n_id;
    Festival& festival = Player().m_festival;
    for (const GameData::JoFestivalRow& day : Tables().GetFestivalDatas()) {
        for (const GameData::FestivalData& category : day.m_l_festival) {
            for (const GameData::FestivalRowData& goal : category.m_l_festival) {
                // Progress is read from the mission counts kept for this term and schedule. With a
                // terms_value of 3, a count of 3 meets the goal and a count of 2 does not.
                const int64_t count =
                    Player().m_missions.GetEventMission(goal.m_event_clear_terms, schedule_id).m_n_count;
                FindOrAddEntry(festival.m_l_total_festival_infos, {goal.id, goal.sort_order, schedule_id})
                    .UpdateGoal(count >= goal.terms_value);
            }
        }
    }
    Events::OpenFestival(EventSheetType::FESTIVAL);
}

// As for a quest that is collected elsewhere while the board is open.
SET_UP(quest_reward) {
    // Hands the panel a made-up gain of 500 gold, with no request sent from here. The quest panel
    // must already exist, as the found pointer is used directly.
    FindPanel<QuestPanel>()->StartCompleteProcess(
        {.drops = protos::InventoryDelta{.item_added = {{.item_id = "GOLD:0", .quantity = 500}}}});
}

// Spares a journey the hour of frames that the lobby's timer takes.
SET_UP(hourly_look) {
    // Needs at least one active news pane below the lobby, and updates the first one found.
    FindPanel(GAME_PANEL_TYPE::LOBBY)->GetNode().GetAllBelow<LobbyNewsPane>(Among::Active).front()->UpdateHotTime();
}
