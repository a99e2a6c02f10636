#include "features/arena/arena_state.h"

#include "protocol/result_codes.h"
#include "state/party/arena_party.h"
#include "tests/features/states_test.h"

using namespace BattleEngine;
using GameData::Stat;

namespace {

class ArenaStateTest : public StatesTest {
protected:
    bool Match(protos::ArenaUser opponent) {
        protos::ArenaMatchResponse reply{.rand_seed = 99};
        reply.opponent.emplace() = std::move(opponent);
        server.Script<protos::ArenaMatchRequest>(reply);
        return Await(FindArenaMatch());
    }
};

}  // namespace

TEST_F(ArenaStateTest, TheSeasonsBreakAtTheirTimes) {
    const struct {
        DateTime time;
        std::optional<int> last_minutes;
        bool is_arena_off, is_raid_open;
    } moments[] = {
        {{2024, 3, 9, 11, 55}, {}, false, true},      {{2024, 3, 10, 11, 49, 30}, {}, false, true},
        {{2024, 3, 10, 11, 50, 30}, 10, false, true}, {{2024, 3, 10, 11, 59, 30}, 1, false, true},
        {{2024, 3, 10, 12, 0, 30}, {}, true, true},   {{2024, 3, 10, 20, 0, 30}, {}, false, true},
        {{2024, 3, 30, 19, 55}, {}, false, true},     {{2024, 3, 31, 19, 49}, {}, true, true},
        {{2024, 3, 31, 19, 51}, {}, true, false},     {{2024, 3, 31, 20, 1}, {}, false, true},
    };
    for (const auto& moment : moments) {
        SkipTo(moment.time);
        EXPECT_EQ(std::tuple(Arena::LastMinutesOfSeason(), Arena::CheckSeasonOff(), SoloRaid::CheckEntranceTime()),
                  std::tuple(moment.last_minutes, moment.is_arena_off, moment.is_raid_open))
            << "case " << &moment - moments;
    }
}

TEST_F(ArenaStateTest, TheArenaWarnsBeforeItsBreakAndRefusesDuringIt) {
    SkipTo({2024, 3, 10, 11, 55, 30});
    const Job<bool> goes_on = CheckTimeArenaClosed();
    player.Play("expect text \"in 5 min\" \n tap btn_cancel");
    EXPECT_FALSE(Await(goes_on));

    SkipTo({2024, 3, 10, 13, 0, 30});
    Player().m_arena_ticket.m_n_last_value = 1;
    EXPECT_FALSE(VerifyEnterArena());
    Confirm("next season: 06:59");
}

TEST_F(ArenaStateTest, MatchingAsksFiveTimesAndThenOnlyOnceUntilItSucceeds) {
    const auto find_nobody = [&](int times) {
        const int before = player.TimesSent("api/arena/match");
        for (int time = 0; time < times; ++time) server.Refuse("api/arena/match", ResultCode::ARENA_NO_OPPONENT_FOUND);
        const Job<bool> found = FindArenaMatch();
        Confirm("No opponent");
        EXPECT_FALSE(Await(found));
        EXPECT_EQ(player.TimesSent("api/arena/match") - before, times);
    };
    find_nobody(5);
    find_nobody(1);
    EXPECT_TRUE(Match({.bot_id = 1}));
    find_nobody(5);

    server.Refuse("api/arena/match", ResultCode::BAD_REQUEST);
    const Job<bool> found = FindArenaMatch();
    player.Play("tap btn_confirm");
    EXPECT_FALSE(Await(found));
}

TEST_F(ArenaStateTest, AnArenaBattleIsReportedFirstAndPlayedBackToTheSameEnd) {
    SeatOwnParty(PartyType::ARENA_ATK);
    PoseAs(State::ArenaState);
    ASSERT_TRUE(Match(Rival()));
    server.Refuse("api/arena/exit", ResultCode::ARENA_TOO_LATE_EXIT);
    const Job<bool> late = FightArenaMatch();
    Confirm("tired of waiting");
    EXPECT_FALSE(Await(late));
    player.Play("fail api/arena/exit 429");
    const Job<bool> swallowed = FightArenaMatch();
    Confirm("did not work");
    EXPECT_FALSE(Await(swallowed));

    server.Script<protos::ArenaExitRequest>({.rank = 3});
    ASSERT_TRUE(Await(FightArenaMatch()));
    const protos::ArenaExitRequest report = server.Received<protos::ArenaExitRequest>().back();
    const BattleOpenParam battle = OpenBattle();
    EXPECT_EQ(std::tuple(report.rand_seed, battle.randomSeed, battle.battle_type),
              std::tuple(99, 99, BATTLE_TYPE::ARENA));
    EXPECT_FALSE(battle.b_only_result);
    EXPECT_EQ(battle.firstTurn, FirstTurn::ALLY) << "a tie goes to the attacker";
    EXPECT_TRUE(BattleMgr::inst()->m_b_is_auto_battle);
    EXPECT_EQ(BattleMgr::inst()->m_last_battle_result == BATTLE_RESULT::WIN, report.win);

    BattleMgr::inst()->m_last_battle_param = ArenaPlayback();
    BattleMgr::inst()->ReOpenBattle();
    ASSERT_TRUE(player.RunUntil([] { return !BattleMgr::inst()->IsLoadComplete(); }, 10));
    ASSERT_TRUE(player.RunUntil([] { return Caster().m_n_current_round() > 1; }, 300));
    EXPECT_TRUE(Caster().m_b_is_auto_battle()) << "so does the next match of a series";
}

TEST_F(ArenaStateTest, ABotKeepsNothingOfTheOpponentBeforeIt) {
    PoseAs(State::ArenaState);
    protos::ArenaUser rival = Rival();
    for (auto& character : rival.party->characters) character.stats[NumberOf(ArenaPartyStat::DMG_INC)] = 777;
    ASSERT_TRUE(Match(rival));
    EXPECT_EQ(Player().m_arena.m_enemy_party.GetInSlotChar(0)->GetTotalStat(Stat::DMG_INC), 777);

    ASSERT_TRUE(Match({.bot_id = 1}));
    const std::vector<BCharOpenParam> live = Player().m_arena.m_enemy_party.GetPartyBCharOpemParams();
    const std::vector<BCharOpenParam> replayed = GetBCharOpenParamsFromBot(1);
    ASSERT_EQ(live.size(), replayed.size());
    for (size_t index = 0; index < live.size(); ++index) {
        EXPECT_EQ(live[index].m_n_inst_id, -100 + static_cast<int>(index));
        EXPECT_EQ(live[index].m_pos, replayed[index].m_pos.Mirrored());
        EXPECT_EQ(live[index].GetFloatStat(Stat::DMG_INC), replayed[index].GetFloatStat(Stat::DMG_INC));
    }
}

TEST_F(ArenaStateTest, InTheReplayOfADefenceATieGoesToTheEnemy) {
    PoseAs(State::ArenaState);
    Player().m_arena.m_replay.mine.m_l_bchar_params = GetBCharOpenParamsFromArenaParty(MirrorParty(), false);
    Player().m_arena.m_replay.enemy.m_l_bchar_params = GetBCharOpenParamsFromArenaParty(MirrorParty(), true);
    StartReplayBattle(5, true);
    ASSERT_TRUE(player.RunUntil([] { return BattleMgr::inst()->IsLoadComplete(); }, 10));
    const BattleOpenParam& battle = BattleMgr::inst()->m_last_battle_param;
    EXPECT_EQ(std::tuple(battle.randomSeed, battle.battle_type, battle.firstTurn),
              std::tuple(5, BATTLE_TYPE::ARENA_REPLAY, FirstTurn::ENEMY));
    EXPECT_TRUE(player.RunUntil([] { return Caster().m_n_current_round() > 1; }, 300)) << "it has been started";
}
