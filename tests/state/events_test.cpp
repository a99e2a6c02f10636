// The calendar and all that goes by it: hot times, festivals, missions, packages and banners; and the summons.
#include "state/dormant/own_counts.h"
#include "tests/state/player_test.h"

namespace {

using namespace protos;
using GameData::EventSheetType;
using GameData::HotTimeType;
using GameData::ProductType;
using testing::ElementsAre;
using enum EventEntry::EventState;

// Rows of the sample's schedule, which all begin with the account.
constexpr int OPENING_WEEK = 1;
// The same number names the schedule row and the banner, which is how missions find their banner.
constexpr int MISSIONS = 4;
constexpr int PACKAGES = 6;
constexpr std::string_view LEVELS = "thornwake.levels";

class EventsTest : public PlayerTest {
protected:
    // The game day of this moment is the 6th of March.
    EventsTest() {
        // A game day begins at 20:00 UTC, so 21:30 already belongs to the next date. The schedule
        // is worked out after this is set, because its rows start from the registration.
        Player().profile().register_time = UtilityTime::ConvertToUnixTimestamp({2024, 3, 5, 21, 30});
        EventSchedule::UpdateEventScheduleTime();
    }

    static std::vector<EventEntry::EventState> StatesOf(const std::vector<EventEntry>& entries) {
        std::vector<EventEntry::EventState> states;
        for (const EventEntry& entry : entries) states.push_back(entry.m_state);
        return states;
    }

    // A banner for all of March, in a group that is made when it is missing.
    template <class Kind>
    static Kind& AddBanner(BannerType type, int id) {
        // CreateBanner finds no place for a banner whose type has no group, hence the group is
        // added first.
        Banners& banners = Player().m_banners;
        if (!banners.GetListBannerBytype(type)) banners.m_l_total_event_info.push_back({type});
        // The cast to a reference throws when the banner made for this type is not of the asked
        // kind, so a wrong pairing fails at once.
        return dynamic_cast<Kind&>(*banners.CreateBanner(type, id, "", "", {2024, 3, 1}, {2024, 4, 1}));
    }
};

TEST_F(EventsTest, AnEventRunsForWholeGameDaysFromTheRegistration) {
    // The event runs from 20:00 on the 5th, ahead of the registration at 21:30, because the whole
    // game day counts. Seven game days later, at 20:00 on the 12th, it is over to the second.
    const std::pair<DateTime, bool> cases[] = {{{2024, 3, 5, 19, 59, 59}, false},
                                               {{2024, 3, 5, 20}, true},
                                               {{2024, 3, 12, 19, 59, 59}, true},
                                               {{2024, 3, 12, 20}, false}};
    for (const auto& [moment, runs] : cases) {
        now = moment;
        EXPECT_EQ(EventSchedule::CheckActiveEvent(OPENING_WEEK), runs) << moment.ToString();
        // Looking the event up by its type must agree with looking it up by its row.
        EXPECT_EQ(EventSchedule::CheckActiveEvent(GameData::EventType::ATTENDANCE, 0), runs);
    }
    // A day the month does not have rolls over into the next month.
    EXPECT_EQ(EventSchedule::GetTime({2023, 2, 29}, true), DateTime(2023, 3, 1));
}

TEST_F(EventsTest, TheEventScreensEntriesFollowTheClockAndSortByState) {
    auto& rows = Tables().m_event_schedule.Rows();
    rows[0].event_type = GameData::EventType::EVENT_UI;
    // The lookups were built with the old type, so they have to be built again before the changed
    // row is found as an EVENT_UI event.
    Tables().BuildLookups();
    // In the very second of its end an entry is COMPLETE, and one second later it is END. Before
    // the registration both are still PREPARE.
    const std::pair<DateTime, std::vector<EventEntry::EventState>> cases[] = {{{2024, 3, 1}, {PREPARE, PREPARE}},
                                                                              {{2024, 3, 12, 20}, {ING, COMPLETE}},
                                                                              {{2024, 3, 12, 20, 0, 1}, {ING, END}}};
    for (const auto& [moment, states] : cases) {
        now = moment;
        Player().m_events.UpdateEventScheduleInfo();
        EXPECT_EQ(StatesOf(Player().m_events.m_l_sorted_event_info), states);
    }
    // The running entry is sorted ahead of the ended one.
    EXPECT_EQ(Player().m_events.m_l_sorted_event_info.front().m_n_id, MISSIONS);
}

TEST_F(EventsTest, HotTimeWeekdaysGoByTheGameDayAndHoursByUtc) {
    HotTimes& hot = Player().m_hot_times;
    // The 6th is a Wednesday. At 20:00 the game day is already Thursday, which ends the weekday
    // bonus, while the evening bonus goes by the plain UTC hour and still runs until 21:00.
    const std::tuple<int, bool, bool> cases[] = {
        {17, true, false}, {19, true, true}, {20, false, true}, {21, false, false}};
    for (const auto& [hour, is_wednesday, is_evening] : cases) {
        now = {2024, 3, 6, hour};
        // With no events from the server, what is active comes from the tables and the clock.
        hot.UpdateHotTime({});
        const auto is_active = [&](HotTimeType type) { return hot.m_l_hot_time.at(NumberOf(type)).m_b_active; };
        EXPECT_EQ(is_active(HotTimeType::DOUBLE_CRUSADE_POINT), is_wednesday) << hour;
        EXPECT_EQ(is_active(HotTimeType::DOUBLE_NORMAL_DUNGEON), is_evening) << hour;
    }
}

TEST_F(EventsTest, TheServersHotTimeIsCutToToday) {
    const auto arena_after = [](int begun_hours_ago, int hours) {
        // The clock stands at noon, so one hour ago is 11:00, and a negative number lies ahead.
        const Timestamp begin{.seconds = int(UtilityTime::curUnixTime()) - begun_hours_ago * 3600};
        Player().m_hot_times.UpdateHotTime(
            HotTimeEvents{.DoubleArenaPoint = Period{.begin = begin, .duration = hours * 3600}});
        const HotTimes::HotTime& arena = Player().m_hot_times.m_l_hot_time[NumberOf(HotTimeType::DOUBLE_ARENA_POINT)];
        return arena.m_b_active ? Text::Fill("{0}-{1}", arena.m_n_start_hour, arena.m_n_end_hour) : "off";
    };
    EXPECT_EQ(arena_after(1, 3), "11-14");
    // Begun two days ago and lasting five, it covers all of today and is cut to 0-24.
    EXPECT_EQ(arena_after(48, 120), "0-24");
    // An event that begins in an hour is not active yet, although it falls on today.
    EXPECT_EQ(arena_after(-1, 3), "off");
}

TEST_F(EventsTest, TheOpeningFestivalOpensDayByDayAndRestsAfterTheFifteenth) {
    OpenFestival& festival = Player().m_open_festival;
    const auto& goals = festival.m_l_total_open_festival_infos;
    // The count arrives on the first day and changes neither of the two goals open then.
    Player().m_quests.ApplyQuestDelta(QuestDelta{.count = {{.event_ = QuestEventID::Q_ARENA_JOIN, .count = 3}}});
    EXPECT_THAT(StatesOf(goals), ElementsAre(ING, ING));

    now = {2024, 3, 6, 20};
    // The second game day adds two goals to the list. The ids passed are the goals whose reward
    // was taken, and the one left in RECEIVE lights the red dot.
    festival.UpdateOpenFestivalInfo(std::vector{1, 2});
    EXPECT_THAT(StatesOf(goals), testing::UnorderedElementsAre(COMPLETE, COMPLETE, RECEIVE, ING));
    EXPECT_TRUE(festival.m_b_active_open_festival_red_dot);

    // The registration's game day, the 6th, is day one, so 20:00 on the 20th begins day sixteen.
    // The goals keep their states from now on, even with a new id passed, and the waiting reward
    // no longer lights the dot.
    now = {2024, 3, 20, 20};
    festival.UpdateOpenFestivalInfo(std::vector{4});
    EXPECT_THAT(StatesOf(goals), testing::UnorderedElementsAre(COMPLETE, COMPLETE, RECEIVE, ING));
    EXPECT_FALSE(festival.m_b_active_open_festival_red_dot);
}

TEST_F(EventsTest, MissionsNeedTheBannerOfTheirGroup) {
    EventMissions& missions = Player().m_missions;
    missions.UpdateMissionInfo();
    EXPECT_THAT(missions.m_l_total_mission_infos, testing::IsEmpty());

    // The missions carry a group number, and without a banner of that group the list stays empty,
    // as checked above.
    AddBanner<EventBanner>(BannerType::EVENT, MISSIONS).m_n_group_no = 1;
    missions.UpdateMissionInfo(std::vector{1});
    EXPECT_THAT(StatesOf(missions.m_l_total_mission_infos), ElementsAre(COMPLETE, ING));
    UpdateMissionState(missions, {EventClearTermID::E_EXPLORE, MISSIONS, 3});
    // The running mission turns to RECEIVE, while the one already rewarded stays COMPLETE whatever
    // is counted.
    UpdateMissionState(missions, {EventClearTermID::E_NORMAL_DUNGEON_CLEAR, MISSIONS, 10});
    EXPECT_THAT(StatesOf(missions.m_l_total_mission_infos), ElementsAre(COMPLETE, RECEIVE));
}

TEST_F(EventsTest, ALevelUpStepNeedsThePackageAndTheLevel) {
    LevelUpPackages& packages = Player().m_levelup_packages;
    Player().profile().level = 9;
    // Neither the package nor the level is there yet.
    packages.UpdateLevelUpPackageProgress(LEVELS, 0);
    EXPECT_FALSE(packages.m_b_active_levelup_pkg_red_dot);
    Player().m_stores.CountPurchase(PACKAGES, LEVELS);
    packages.UpdateLevelUpPackageProgress(LEVELS, 1);
    // The package is bought now, but the next step waits for level 10.
    EXPECT_FALSE(packages.m_b_active_levelup_pkg_red_dot);
    // Gaining the level renews the red dot by itself, with no call to the packages.
    Player().ApplyExpDelta({.lv_after = 10});
    EXPECT_TRUE(packages.m_b_active_levelup_pkg_red_dot);

    // The third step is the last, so a last reward of 3 clears the whole package.
    packages.UpdateLevelUpPackageProgress(
        LobbyResponse::LevelupPackage{.rewarded = {{.product_id = std::string(LEVELS), .last_reward = 3}}});
    const LevelUpPackageProgress& progress = packages.GetLevelUpPackageProgress(LEVELS);
    EXPECT_TRUE(progress.m_b_all_clear && !progress.m_b_rewardable);
    EXPECT_TRUE(packages.m_b_active_levelup_pkg_red_dot) << "the lobby reply leaves it on";
    // An update without any progress works the dot out again, and with nothing left to take it
    // goes off.
    packages.UpdateLevelUpPackageProgress({});
    EXPECT_FALSE(packages.m_b_active_levelup_pkg_red_dot);
}

TEST_F(EventsTest, PackageBannersFollowThePurchases) {
    const auto add = [](std::string_view product, ProductType type, int index) {
        PackageBanner& banner = AddBanner<PackageBanner>(BannerType::PACKAGE, PACKAGES);
        // The banners share one id and differ by product, so the product doubles as the title by
        // which the test tells them apart.
        banner.m_title = banner.m_l_package_id.emplace_back(product);
        banner.m_product_type = type;
        banner.m_n_levelup_index = index;
    };
    const auto offered = [] {
        std::vector<std::string> titles;
        for (const auto& banner : Player().m_banners.GetAvailableBannerListByType(BannerType::PACKAGE))
            titles.push_back(banner->m_title);
        return titles;
    };
    add("starter", ProductType::PACKAGE_STARTER, 0);
    add("daily", ProductType::DAILY, 0);
    add(LEVELS, ProductType::PACKAGE_LEVEL, 0);
    add("more levels", ProductType::PACKAGE_LEVEL, 1);
    // The second level package has index 1 and stays hidden until the one before it is all
    // cleared.
    EXPECT_THAT(offered(), ElementsAre("starter", "daily", LEVELS));
    // The loop walks a copy of the titles, so the purchases cannot disturb it.
    for (const std::string& product : offered()) Player().m_stores.CountPurchase(PACKAGES, product);
    // The starter goes once it is bought. The daily one can be bought again, and the level package
    // still has steps to reward.
    EXPECT_THAT(offered(), ElementsAre("daily", LEVELS));
    // Step 3 is the last, which retires this package and brings up the next in line.
    Player().m_levelup_packages.UpdateLevelUpPackageProgress(LEVELS, 3);
    EXPECT_THAT(offered(), ElementsAre("daily", "more levels"));
}

TEST_F(EventsTest, BannersEndWithTheGameDayButAGroupKeepsItsFirst) {
    Banners& banners = Player().m_banners;
    // Without a LOBBY group nothing is created, and the caller gets null and an error.
    EXPECT_FALSE(banners.CreateBanner(BannerType::LOBBY, 7, "", "", now, now));
    EXPECT_THAT(TakeErrors(), ElementsAre("Banner List is Empty : LOBBY 7"));
    for (int id = 1; id <= 3; ++id) AddBanner<LobbyBanner>(BannerType::LOBBY, id);
    AddBanner<LobbyBanner>(BannerType::LOBBY, 4).m_lobby_banner_info.m_goto_type =
        GameData::ContentsType::OPEN_FESTIVAL;
    // An empty group, there to show that the cleanup removes it.
    banners.m_l_total_event_info.push_back({BannerType::EVENT});
    EXPECT_EQ(banners.GetAvailableBannerListByType(BannerType::LOBBY).size(), 4u);

    // The banners end on the 1st of April, whose game day starts now, and this second still
    // counts. The fourth banner is missing because it leads to the festival, which has its own
    // end.
    now = {2024, 3, 31, 20};
    EXPECT_EQ(banners.GetAvailableBannerListByType(BannerType::LOBBY).size(), 3u) << "the festival is over";
    now = now.AddSeconds(1);
    EXPECT_FALSE(banners.CheckActiveEvent(BannerType::LOBBY));
    // All banners are over by now, yet the lobby group keeps one of them. The empty event group is
    // dropped.
    banners.RemoveTimeOverBanners();
    ASSERT_EQ(banners.m_l_total_event_info.size(), 1u);
    EXPECT_EQ(banners.GetListBannerBytype(BannerType::LOBBY)->size(), 1u);
}

TEST_F(EventsTest, OnlyRareGainsNeedTheSummonsReveal) {
    // The gain carries just the number of the companion, so whether it is rare has to be looked up
    // by that number.
    const std::pair<int, bool> cases[] = {{39, false}, {901, false}, {1, true}};
    for (const auto& [char_no, needs_it] : cases) {
        EXPECT_EQ(Summons::NeedCharMotion({.char_added = {{.char_no = char_no}}}), needs_it) << char_no;
    }
    EXPECT_TRUE(Summons::NeedArtiMotion({.item_added = {{.item_id = "ARTI_WPN:1"}}}));
    EXPECT_FALSE(Summons::NeedArtiMotion({}));
}

}  // namespace
