// The requests of expeditions, the crusade and the solo raid, answered from a script.
#include "net/lobby/lobby_modes.h"
#include "net/modes/crusade_requests.h"
#include "net/modes/explore_requests.h"
#include "net/modes/solo_raid_requests.h"
#include "platform/native/notifier.h"
#include "protocol/explore.h"
#include "state/party/arena_party.h"
#include "tests/support/game/game_test.h"

namespace {

using namespace protos;
using testing::ElementsAre;
using testing::IsEmpty;
using Card = CrusadeState::Card;
using Ids = std::vector<int64_t>;

class ModeRequests : public GameTest {
protected:
    ModeRequests() {
        SignIn();
        wren = Player().roster.CreateCharInfo(1, 11, false, 1, 0);
        bram = Player().roster.CreateCharInfo(3, 13, false, 1, 0);
    }

    static Timestamp In(int seconds) { return {.seconds = static_cast<int>(UtilityTime::curUnixTime()) + seconds}; }
    static InventoryDelta Gold(int amount) { return {.item_added = {{.item_id = "GOLD:0", .quantity = amount}}}; }

    CharRef wren;
    CharRef bram;
};

TEST_F(ModeRequests, AnExpeditionTakesTheFirstFreeSlotAndIsAnnouncedUntilCancelled) {
    FillExploreSlots({.explore = {{.party_id = 1, .explore_id = 1, .member = {13}}, {.party_id = 9, .explore_id = 1}}});
    EXPECT_THAT(TakeErrors(), ElementsAre("There is no explore party 9"));
    EXPECT_TRUE(bram->m_b_explore);

    game.Script<ExploreStartRequest>({.start = In(0), .finish = In(7200)});
    ASSERT_TRUE(Await(ReqStartExplore(6, std::vector<CharRef>{nullptr, wren})));
    EXPECT_EQ(Sent<ExploreStartRequest>().party, 2);
    EXPECT_TRUE(wren->m_b_explore);
    const LocalNotification reminder = Notifier::Scheduled().at(0);
    EXPECT_EQ(std::pair(reminder.id, reminder.delay), std::pair(6, TimeSpan::FromHours(2)));
    EXPECT_THAT(reminder.message, testing::HasSubstr("2-2"));

    game.Script<ExploreCancelRequest>({});
    ASSERT_TRUE(Await(ReqCancleExplore(2)));
    EXPECT_FALSE(wren->m_b_explore);
    EXPECT_THAT(Notifier::Scheduled(), IsEmpty());
    EXPECT_THAT(Player().m_explore.FirstFree()->member, ElementsAre(11));

    for (ExploreSlots::Slot& slot : Player().m_explore.m_l_explore) slot.explore_id = 1;
    EXPECT_FALSE(Await(ReqStartExplore(6, Ids{11})));
    EXPECT_EQ(game.Received<ExploreStartRequest>().size(), 1u);
}

TEST_F(ModeRequests, ACrusadeStepFromItsCardsToTheReport) {
    Crusade& run = Player().m_crusade;
    const std::vector<Crusade::CharHealth> wounds{{.char_id = 11, .char_no = 1, .health = 0.5}};
    game.Script<CrusadeInfoRequest>(
        {.user = CrusadeState::User{.mana = 30, .party = Crusade::Party{.char_health = wounds}}});
    bram->m_f_crusade_hp_perc = 0.25f;
    Await(ReqCrusadeInfo());
    EXPECT_EQ(std::pair(wren->m_f_crusade_hp_perc, bram->m_f_crusade_hp_perc), std::pair(0.5f, 1.0f));

    game.Script<CrusadeContinueRequest>({.step = CrusadeState::Step{.nth = 2, .selected_card = -1}});
    Await(ReqCrusadeContinue());
    EXPECT_EQ(run.m_step.nth, 2);

    PartyInfo enemies;
    enemies.JoinParty(bram, {0, 0});
    const ArenaUser opponent{.party = GetArenaPartyFromPartyInfo(enemies)};
    const CrusadeState::Step step{.cards = {Card::Hidden, Card::EncounterUser}, .opponents = {{}, opponent}};
    game.Script<CrusadeSelectCardRequest>({.step = step, .drops = Gold(10), .watch_point = 1});
    EXPECT_TRUE(*Await(ReqCrusadeSelectCard(1)));
    EXPECT_EQ(Player().wallet().gold(), 0) << "a card's drops are the screen's to apply";
    EXPECT_EQ(run.m_user.mana, 30);

    run.UpdateEnemyChar(1);
    run.UpdateCrusadeOrigin();
    const std::vector<Crusade::CharHealth> allies{wounds[0], {.char_id = 13, .char_no = 3, .health = 0.25}};
    EXPECT_TRUE(ReqCrusadeContinue().IsDone());
    EXPECT_TRUE(ReqCrusadeBattle(false, 0, allies, {}).IsDone());
    EXPECT_EQ(bram->m_f_crusade_hp_perc, 1);

    game.Script<CrusadeBattleReportRequest>({.drops = Gold(20), .watch_point = 2});
    ASSERT_TRUE(Await(ReqCrusadeBattle(true, 8, allies, {})));
    const auto report = Sent<CrusadeBattleReportRequest>();
    EXPECT_EQ(report.opponent, 1);
    EXPECT_THAT(report.user_party->char_health, ElementsAre(testing::Field(&Crusade::CharHealth::char_id, 13)));
    EXPECT_EQ(std::tuple(run.m_user.mana, run.m_user.watch_point, run.m_n_opponent_idx), std::tuple(8, 3, -1));
    EXPECT_EQ(Player().wallet().gold(), 20);

    game.Script<CrusadeSelectCardRequest>({.step = CrusadeState::Step{.cards = {Card::Clear}}});
    Await(ReqCrusadeSelectCard(0));
    EXPECT_TRUE(run.m_b_crusade_clear);
    game.Script<CrusadeInfoRequest>({.clear = true, .user = run.m_user});
    Await(ReqCrusadeInfo());
    EXPECT_EQ(bram->m_f_crusade_hp_perc, 1);
}

TEST_F(ModeRequests, OnlyARaidFightAboveTheBestIsReported) {
    SoloRaid& raid = Player().m_solo_raid;
    raid.m_n_season_id = 3;
    game.Script<SoloRaidInfoRequest>({.boss_lv = 4, .buff = 2, .score = 500});
    Await(ReqSoloRaidInfo());
    EXPECT_EQ(std::tuple(raid.m_n_season_boss_id, raid.m_n_ticket, raid.m_b_red_dot), std::tuple(5001, 3, true));

    Player().parties.GetPartyInfo(PartyType::SOLO_RAID).JoinParty(bram, {0, 0}, 4);
    game.Script<SoloRaidEnterRequest>({.rand_seed = 9});
    Await(ReqSoloRaidEnter());
    EXPECT_THAT(Sent<SoloRaidEnterRequest>().party, ElementsAre(13));
    EXPECT_TRUE(ReqSoloRaidExit(500, raid.m_n_random_seed, true, {}).IsDone());
    EXPECT_EQ(raid.m_n_clear_boss_lv, 4);

    game.Script<SoloRaidExitRequest>(
        {.reward = Gold(70), .exit_at = In(0), .rank = 12, .enter = DailyOccur{.last = In(0), .daily = 1}});
    ASSERT_TRUE(Await(ReqSoloRaidExit(501, raid.m_n_random_seed, true, {})));
    EXPECT_EQ(std::pair(Sent<SoloRaidExitRequest>().rand_seed, Sent<SoloRaidExitRequest>().boss_lv), std::pair(9, 5));
    EXPECT_EQ(std::pair(raid.m_n_clear_boss_lv, raid.m_b_first_clear), std::pair(5, true));
    EXPECT_EQ(std::tuple(raid.m_n_buff_count, raid.m_n_ticket, raid.m_b_red_dot), std::tuple(0, 2, false));
    EXPECT_EQ(Player().wallet().gold(), 70);

    game.Script<SoloRaidBuffRequest>({.buff = 1, .enter = DailyOccur{.daily = 2}, .reward = Gold(5)});
    EXPECT_EQ(Await(ReqSoloRaidBuff())->size(), 1u);
    EXPECT_EQ(std::pair(raid.m_n_buff_count, raid.m_n_ticket), std::pair(1, 1));
}

TEST_F(ModeRequests, TheRaidRankingCountsOnlyInItsSeasonAndIsKeptOnlyAfterAFight) {
    SoloRaid& raid = Player().m_solo_raid;
    raid.m_n_season_id = 3;
    for (const int days_ago : {30, 0}) {
        game.Script<SoloRaidLeaderboardRequest>(
            {.ranked_at = In(-days_ago * 86400), .ttl = 600, .season = {{.rank = 1}}});
        Await(ReqSoloRaidLeaderBoard());
        EXPECT_EQ(raid.m_l_season_rank.empty(), days_ago > 0);
    }
    EXPECT_TRUE(raid.m_l_season_rank.at(0).avatar);
    raid.m_n_dungeon_exit_time = 1;
    EXPECT_TRUE(ReqSoloRaidLeaderBoard().IsDone());
}

TEST_F(ModeRequests, TheLobbyCountsOnlyTodaysRaidEntries) {
    for (const int days_ago : {0, 1}) {
        FillSoloRaid(
            {.soloraid = LobbyResponse::SoloRaid{.enter = DailyOccur{.last = In(-days_ago * 86400), .daily = 2}}});
        EXPECT_EQ(Player().m_solo_raid.m_n_ticket, days_ago ? 3 : 1);
        EXPECT_EQ(Player().m_solo_raid.m_b_red_dot, days_ago > 0);
    }
}

}  // namespace
