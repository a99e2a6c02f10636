// The requests of summons and festivals, and the event process that follows the lobby reply.
#include "base/record_json.h"
#include "net/characters/summon_requests.h"
#include "net/events/festival_requests.h"
#include "net/lobby/event_process.h"
#include "protocol/event_mission.h"
#include "protocol/progress.h"
#include "state/hooks.h"
#include "state/social/chat_mgr.h"
#include "tests/net/scripted_test.h"

namespace {

using namespace protos;
using GameData::GachaType;
using testing::ElementsAre;
using testing::EndsWith;
using EventRequests = ScriptedTest;

// The festival's row of the sample's schedule.
constexpr int FESTIVAL = 3;

// Free counts come with the time they were read, and that time decides whether they still hold.
// The same reply is used twice: on its own day, when it also spares a second request, and eight
// hours later, when the game day has turned.
TEST_F(EventRequests, FreePullsAreFetchedOnceAGameDay) {
    Summons& summons = Player().m_summons;
    // The weapon rows are asked for by these six ids in exactly this order, with 5 and 6 at the
    // end.
    const GachaNormalInfoRequest of_weapons{.ids = {9, 10, 11, 12, 5, 6}};
    const GachaNormalInfoResponse used{.gachas = {{.id = 5, .free_count = 1, .free_max = 1}}, .when = HoursAgo(0)};
    Exchange(ASK(ReqGachaNormalInfo(GachaType::ARTI_WPN)), of_weapons, used);
    EXPECT_EQ(summons.GetGachaInfo(GachaType::ARTI_WPN, 5)->m_n_used_free, 1);
    EXPECT_TRUE(IsShortCut(ReqGachaNormalInfo(GachaType::ARTI_WPN)));

    local.Skip(8);
    // The new game day lets the request out again. The reply still bears its old time, so its
    // free_count of 1 no longer counts and the used number reads 0.
    Exchange(ASK(ReqGachaNormalInfo(GachaType::ARTI_WPN)), of_weapons, used);
    EXPECT_EQ(summons.GetGachaInfo(GachaType::ARTI_WPN, 5)->m_n_used_free, 0) << "that count was yesterday's";
    // Weapon row 5 has its free pull back by now, yet the mark for characters must stay dark.
    EXPECT_FALSE(summons.m_b_gacha_char_reddot);
}

// A pull at price 0 is counted as a free one and leaves the balances alone, while a paid one takes
// its new balance from the reply. The transport below catches what both pulls tell the chat.
TEST_F(EventRequests, APullIsFreeOrPaidAndItsRarestResultsGoToTheChat) {
    struct : ChatTransport {
        void ChatSend(const std::string&, const std::string& raw, const std::string&, Sent) override {
            lines.push_back(FromJson<Chat>(raw)->m_msg);
        }
        std::vector<std::string> lines;
    } transport;
    ChatMgr::inst()->SetTransport(&transport);
    // The nickname looks like a slot of a text template. It has to come out as written, so a name
    // that was filled in must not be searched for slots again.
    Player().profile().nickname = "{1}";
    Player().m_summons.SetGachaListAndTime(GachaType::CHAR, {{1, 0, 2}}, 0);
    FillSummonMark({.gacha_normal_infos = {{.id = 1, .free_max = 2}}});
    EXPECT_TRUE(Player().m_summons.m_b_gacha_char_reddot);
    Purse().SetGcharFree(9);

    const InventoryDelta heroes{
        .char_added = {{.char_no = 3, .char_id = 1, .level = 1}, {.char_no = 12, .char_id = 2, .level = 1}}};
    // The arguments are row 1, price 0, balance 9 and pickup 4. The reply leaves remains at 0, and
    // as nothing was paid, that 0 must not reach the purse.
    const InventoryDelta pulled = Exchange(ASK(ReqGachaNormalBuy(1, 0, 9, 4, GachaType::CHAR)),
                                           GachaNormalBuyRequest{.id = 1, .has = 9, .pickup_id = 4}, {.drops = heroes});
    EXPECT_EQ(pulled.char_added.size(), 2u);
    EXPECT_EQ(Player().m_summons.GetGachaInfo(GachaType::CHAR, 1)->m_n_used_free, 1);
    EXPECT_FALSE(Player().m_summons.m_b_gacha_char_reddot);

    // Weapons are paid from charStone: 60 of 100 leaves the 40 that the reply names. The 9 in
    // gcharFree is untouched by either pull.
    Exchange(ASK(ReqGachaNormalBuy(5, 60, 100, 0, GachaType::ARTI_WPN)),
             GachaNormalBuyRequest{.id = 5, .cost = 60, .has = 100}, {.remains = 40, .drops = Gift("ARTI_WPN:12", 1)});
    EXPECT_EQ(std::pair(Purse().gcharFree(), Purse().charStone()), std::pair(9, 40));
    // Two heroes and one weapon were pulled but just two lines go out, so one of the heroes was
    // not rare enough to be announced.
    EXPECT_THAT(transport.lines, ElementsAre("[c][1EFF29FF]{1}[-][/c] has summoned [c][CB00EDFF]Garrick[-][/c]!",
                                             EndsWith("Garrick[-][/c]'s Weapon!")));
}

// A chance is count divided by total, times 100, so 3 of 1000 becomes 0.3.
TEST_F(EventRequests, ChancesAreInPerCent) {
    // The second row has no total and an unknown rarity. It must stay in the list with 0 and NONE
    // instead of being divided by zero or left out.
    const std::vector<GachaProbability> lines = {{.rcode = "ARTI_WPN:12", .total = 1000, .count = 3, .rarity = "SSR"},
                                                 {.rarity = "?"}};
    const auto normal =
        Exchange(ASK(ReqGachaNormalProbability(5)), GachaNormalProbabilityRequest{.id = 5}, {.probs = lines});
    ASSERT_EQ(normal.size(), 2u);
    const Summons::Probability &item = normal[0], &odd = normal[1];
    // The float is compared exactly, so another order of multiplying and dividing can fail here by
    // one rounding step.
    EXPECT_EQ(std::tuple(item.m_rarity, item.m_locale_id, item.m_f_percentage),
              std::tuple(GameData::Rarity::SSR, 3012, 0.3f));
    EXPECT_EQ(std::tuple(odd.m_rarity, odd.m_f_percentage), std::tuple(GameData::Rarity::NONE, 0.0f));
    EXPECT_TRUE(Exchange(ASK(ReqGachaPreviewProbability(2)), GachaPreviewProbabilityRequest{.id = 2}).empty());
}

TEST_F(EventRequests, APreviewStartsAgainEachMonthAndItsRedDotFollowsTheRolls) {
    Summons& summons = Player().m_summons;
    // Ten days back must lie in the previous month, so this depends on the date at which the
    // test's clock starts.
    const Timestamp last_month = HoursAgo(10 * 24);
    FillSummonPreviews({.gacha_preview_infos = {{.id = 1, .last_roll = last_month, .roll_count = 2},
                                                {.id = 3, .last_roll = last_month, .roll_count = 2}}});
    // Preview 1 keeps its old count across the month. The red dot is lit because preview 3 starts
    // again with its rolls unused.
    EXPECT_EQ(summons.GetGachaPreviewInfo(1)->m_n_roll_used, 2);
    EXPECT_TRUE(summons.m_b_gacha_preview_reddot);

    // The reply's own roll count of 1 replaces the old one, and with that roll used the red dot
    // goes out.
    Exchange(ASK(ReqGachaPreviewRoll(3, 0)), GachaPreviewRollRequest{.id = 3},
             {.info = GachaPreviewInfo{.preview = {"CHAR:1"}, .roll_count = 1}});
    EXPECT_THAT(summons.GetGachaPreviewInfo(3)->m_l_preview, ElementsAre("CHAR:1"));
    EXPECT_FALSE(summons.m_b_gacha_preview_reddot);

    int notices = 0;
    StateHooks::on_quest_notice.Add(GlobalApp::inst().Get(), [&](const QuestNotice&) { ++notices; });
    // The same quest progress comes back for both previews, so a difference in notices can only
    // come from the preview's id. The counter runs on: 0 after preview 1, 1 after preview 3.
    const QuestDelta pulled{.count = {{.event_ = QuestEventID::Q_GACHA_CHAR, .count = 10}}};
    for (const int id : {1, 3}) {
        Exchange(ASK(ReqGachaPreviewCollect(id)), GachaPreviewCollectRequest{.id = id}, {.quest = pulled});
        EXPECT_EQ(notices, id == 1 ? 0 : 1) << "the free preview is silent";
    }
    EXPECT_TRUE(summons.m_b_gacha_preview_reddot);
}

// Points are set to what the server says and never added up: 1 from the info, then 2 from the
// reward, and the total stays 2.
TEST_F(EventRequests, TheFestivalKeepsTheServersCountsAndPoints) {
    Festival& festival = Player().m_festival;
    const EventMissionInfoRequest info{.schedule_ids = {FESTIVAL}};
    Exchange(
        ASK(ReqFestivalAndMissionInfo(EventGoals::Festival)), info,
        {.missions = {{.id = FESTIVAL, .progress = {{.event = EventClearTermID::E_EXPLORE, .count = 2}}, .point = 1}}});
    EXPECT_EQ(Player().m_missions.GetEventMission(EventClearTermID::E_EXPLORE, FESTIVAL).m_n_count, 2);

    const EventMissionRewardRequest reward{.schedule_id = FESTIVAL, .quest_id = 4};
    Exchange(ASK(ReqFestivalAndMissionReward(EventGoals::Festival, FESTIVAL, 4)), reward,
             {.drops = Gift("GOLD:0", 3), .point = 2});
    // The request's body is the same as before, but the goals are those of the missions. Its 9
    // points must not land in the festival.
    Exchange(ASK(ReqFestivalAndMissionReward(EventGoals::Missions, FESTIVAL, 4)), reward, {.point = 9});
    Exchange(ASK(ReqFestivalPointReward(FESTIVAL)), EventMissionPointRewardRequest{.schedule_id = FESTIVAL});
    EXPECT_EQ(std::tuple(festival.m_n_mission_point, festival.m_b_festival_reward, Purse().gold()),
              std::tuple(2, true, 3));

    // An empty reply is an answer too: the points and the reward flag go back to 0 and false
    // instead of keeping their last values.
    Exchange(ASK(ReqFestivalAndMissionInfo(EventGoals::Festival)), info);
    EXPECT_EQ(std::tuple(festival.m_n_mission_point, festival.m_b_festival_reward), std::tuple(0, false));
    // After 31 days the festival is over, so the request ends without being sent.
    local.Skip(31 * 24);
    EXPECT_TRUE(IsShortCut(ReqFestivalAndMissionInfo(EventGoals::Festival)));
}

TEST_F(EventRequests, TheOpeningFestivalsRedDotGoesWithItsLastWaitingGoal) {
    OpenFestival& festival = Player().m_open_festival;
    // These counts are what makes goals 1 and 2 ready to be completed. The info reply itself
    // brings nothing.
    Player().m_quests.GetMainQuest(QuestEventID::Q_USE_STAMINA).m_n_count = 30;
    Player().m_quests.GetMainQuest(QuestEventID::Q_GACHA_CHAR).m_n_count = 2;
    Exchange(ASK(ReqOpenFestivalInfo()), OpenFestivalInfoRequest());
    for (const int goal : {1, 2}) {
        // This is checked before each completion, so the second round proves that the red dot
        // survives while goal 2 still waits. The replies' points, 1 and then 2, end as 2 and not
        // as 3.
        EXPECT_TRUE(festival.m_b_active_open_festival_red_dot);
        Exchange(ASK(ReqOpenFestivalComplete(goal)), OpenFestivalCompleteRequest{.id = goal}, {.point = goal});
    }
    EXPECT_FALSE(festival.m_b_active_open_festival_red_dot);
    Exchange(ASK(ReqOpenFestivalPointReward()), OpenFestivalPointRewardRequest());
    EXPECT_EQ(std::tuple(festival.m_n_event_point, festival.m_b_open_festival_reward), std::tuple(2, true));
}

TEST_F(EventRequests, TheEventProcessGoesOnAfterRefusalsAndReportsAnOpenTutorialStep) {
    FillSummonPreviews({.gacha_preview_infos = {{.id = 1, .collect_count = 1}}});
    // The order matters: it is also the order in which the process is expected to send these
    // requests.
    const std::string_view refused[] = {EventMissionInfoRequest::PATH, OpenFestivalInfoRequest::PATH,
                                        PackageShopInfoRequest::PATH};
    for (const std::string_view path : refused) game.Refuse(path, ResultCode::TEMPORARY_ERROR);

    // Three refusals in a row neither stop the process nor make it fail; the tutorial step is
    // still reported as the fourth request.
    EXPECT_TRUE(Await(ReqEventProcess({})));
    EXPECT_THAT(http.TakeRequests(), ElementsAre(refused[0], refused[1], refused[2], TutorialCompleteRequest::PATH));
    EXPECT_THAT(untaken, testing::IsEmpty());
    EXPECT_TRUE(Player().m_save_points.CheckTutorial(GameData::TutorialType::LOBBY_GACHA_1_3));
    EXPECT_FALSE(Player().m_summons.m_b_need_tutorial_complete);
}

TEST_F(EventRequests, TheLobbysBannersTurnWithTheGameDayAllTheYearRound) {
    // Moves the clock to the given time and returns the id of the first lobby banner, or 0 if
    // there is none. Skip counts in hours, hence the division by 3600.
    const auto row_at = [&](DateTime time) {
        local.Skip((time - local.Now()).TotalSeconds() / 3600);
        const BannerList shown = Player().m_banners.GetAvailableBannerListByType(BannerType::LOBBY);
        return shown.empty() ? 0 : shown.front()->m_n_id;
    };
    BuildBanners();
    // A month's row begins at 20:00 on the last day of the month before, when the game day turns,
    // and not at midnight.
    EXPECT_EQ(row_at({2024, 3, 31, 19, 59}), 3);
    EXPECT_EQ(row_at({2024, 3, 31, 20, 1}), 4);
    EXPECT_EQ(row_at({2024, 12, 31, 19, 59}), 12);
    EXPECT_EQ(row_at({2024, 12, 31, 20, 1}), 1) << "in a session that runs over New Year";
    BuildBanners();
    EXPECT_EQ(row_at({2024, 12, 31, 20, 2}), 1) << "in one that begins now";

    // With the rows of January and February gone, December's row has to last over the New Year
    // until row 3 begins. The banners are built again because the list was made from the old rows.
    std::erase_if(Tables().m_event_banner.Rows(), [](const auto& row) { return row.m_start_date.month < 3; });
    BuildBanners();
    EXPECT_EQ(row_at({2025, 2, 28, 19, 59}), 12) << "until the year's first row begins";
    EXPECT_EQ(row_at({2025, 2, 28, 20, 1}), 3);
}

// The info requests of both festivals are not listed here, since the event process goes on after
// their refusals.
TEST_F(EventRequests, EachTellsItsCallerOfARefusal) {
    Purse().SetGcharFree(9);
    ExpectRefusal("api/gacha/normal/info", ASK(ReqGachaNormalInfo(GachaType::CHAR)));
    ExpectRefusal("api/gacha/normal/buy", ASK(ReqGachaNormalBuy(1, 1, 9, 0, GachaType::CHAR)));
    ExpectRefusal("api/gacha/normal/probability", ASK(ReqGachaNormalProbability(1)));
    ExpectRefusal("api/gacha/preview/roll", ASK(ReqGachaPreviewRoll(3, 0)));
    ExpectRefusal("api/gacha/preview/collect", ASK(ReqGachaPreviewCollect(3)));
    ExpectRefusal("api/event/mission/reward", ASK(ReqFestivalAndMissionReward(EventGoals::Festival, FESTIVAL, 1)));
    ExpectRefusal("api/event/mission/pointreward", ASK(ReqFestivalPointReward(FESTIVAL)));
    ExpectRefusal("api/event/openfestival/complete", ASK(ReqOpenFestivalComplete(1)));
    ExpectRefusal("api/event/openfestival/pointreward", ASK(ReqOpenFestivalPointReward()));
}

}  // namespace
