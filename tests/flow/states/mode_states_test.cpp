/*
 * Plays the arena, crusade, solo raid and practice modes from the inside: a test scripts the
 * server's replies, starts a routine of Flow, answers its dialogs as the player would and then
 * reads what has become of the state. Scripts and refusals have to be laid out before the call
 * that sends the request. A routine that shows a dialog is kept as a Job first, the dialog is
 * answered, and then the job is awaited for its result. Battles are judged mostly by their opening
 * parameters, such as seed, first turn, health and enemies, and a few are run on into the second
 * round.
 */
#include "flow/dormant/lane_battle_state.h"
#include "flow/game_state_mgr.h"
#include "protocol/result_codes.h"
#include "state/party/arena_party.h"
#include "tests/flow/states/states_test.h"

using namespace BattleEngine;
using GameData::Stat;

namespace {

class ModeStatesTest : public StatesTest {
protected:
    // The player's own best, as another player's party.
    static protos::ArenaParty MirrorParty() {
        // The seats are chosen from everyone the player owns, and the party then takes the form in
        // which the server sends one. An opponent made this way is as strong as its model, which
        // is what brings about the ties below.
        PartyInfo party;
        SeatParty(party, ChooseSeats(Player().roster.m_l_own_char_info));
        return GetArenaPartyFromPartyInfo(party);
    }
    static protos::ArenaUser Rival() {
        protos::ArenaUser rival{.nickname = "Rival"};
        rival.party.emplace() = MirrorParty();
        return rival;
    }
    // The reply is scripted before the search starts. Its seed of 99 should turn up again both in
    // the arena report and in the battle that is shown.
    bool Match(protos::ArenaUser opponent) {
        protos::ArenaMatchResponse reply{.rand_seed = 99};
        reply.opponent.emplace() = std::move(opponent);
        server.Script<protos::ArenaMatchRequest>(reply);
        return Await(Flow::FindArenaMatch());
    }
    // Asks the state for its battle's parameters without opening the battle, so a test can change
    // the state and look at the outcome at once.
    static BattleOpenParam BattleOf(State state) {
        return GameStateMgr::inst()->GetStateBase(state).As<ContentState>()->MakeBattle();
    }
};

}  // namespace

TEST_F(ModeStatesTest, TheSeasonsBreakAtTheirTimes) {
    // The warning counts the minutes to noon on the 10th, rounded up: at 11:50:30 there are 9.5
    // left, which gives 10, and at 11:59:30 half a minute gives 1. At 11:49:30 it would be 11, and
    // nothing is given yet. On the 31st the arena is off at 19:49 while the raid is still open, at
    // 19:51 both are shut, and at 20:01 both are open again. The same evening hour on the 30th
    // closes neither.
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
        // All three answers are compared as one tuple, so a failure shows them together. The
        // distance from the array's start gives the number of the case.
        EXPECT_EQ(std::tuple(Arena::LastMinutesOfSeason(), Arena::CheckSeasonOff(), SoloRaid::CheckEntranceTime()),
                  std::tuple(moment.last_minutes, moment.is_arena_off, moment.is_raid_open))
            << "case " << &moment - moments;
    }
}

TEST_F(ModeStatesTest, TheArenaWarnsBeforeItsBreakAndRefusesDuringIt) {
    SkipTo({2024, 3, 10, 11, 55, 30});
    // The job can't end before its dialog is answered. With 4.5 minutes left the text says 5, and
    // cancelling makes the result false.
    const Job<bool> goes_on = Flow::CheckTimeArenaClosed();
    player.Play("expect text \"in 5 min\" \n tap btn_cancel");
    EXPECT_FALSE(Await(goes_on));

    SkipTo({2024, 3, 10, 13, 0, 30});
    // With a ticket in hand, the refusal can only be due to the break. From 13:00:30 to 20:00 it
    // is 6:59:30, which is shown as 06:59 with the seconds cut off.
    Player().m_arena_ticket.m_n_last_value = 1;
    EXPECT_FALSE(Flow::VerifyEnterArena());
    Confirm("next season: 06:59");
}

TEST_F(ModeStatesTest, MatchingAsksFiveTimesAndThenOnlyOnceUntilItSucceeds) {
    // Lays out as many refusals as requests are expected, and compares the difference in the count
    // of requests, because that count runs on through the whole test.
    const auto find_nobody = [&](int times) {
        const int before = player.TimesSent("api/arena/match");
        for (int time = 0; time < times; ++time) server.Refuse("api/arena/match", ResultCode::ARENA_NO_OPPONENT_FOUND);
        const Job<bool> found = Flow::FindArenaMatch();
        Confirm("No opponent");
        EXPECT_FALSE(Await(found));
        EXPECT_EQ(player.TimesSent("api/arena/match") - before, times);
    };
    // A fresh search asks five times before it gives up. The next one asks once, since the last
    // has failed, and the success after it brings the five back.
    find_nobody(5);
    find_nobody(1);
    EXPECT_TRUE(Match({.bot_id = 1}));
    find_nobody(5);

    // Any other error isn't taken for a lack of opponents: a single refusal is enough to end the
    // search, once its dialog is confirmed.
    server.Refuse("api/arena/match", ResultCode::BAD_REQUEST);
    const Job<bool> found = Flow::FindArenaMatch();
    player.Play("tap btn_confirm");
    EXPECT_FALSE(Await(found));
}

TEST_F(ModeStatesTest, AnArenaBattleIsReportedFirstAndPlayedBackToTheSameEnd) {
    SeatOwnParty(PartyType::ARENA_ATK);
    PoseAs(State::ArenaState);
    ASSERT_TRUE(Match(Rival()));
    // A refused report ends the fight before it is shown, but doesn't use up the match: the second
    // try below goes on without a new search.
    server.Refuse("api/arena/exit", ResultCode::ARENA_TOO_LATE_EXIT);
    const Job<bool> late = Flow::FightArenaMatch();
    Confirm("tired of waiting");
    EXPECT_FALSE(Await(late));

    server.Script<protos::ArenaExitRequest>({.rank = 3});
    ASSERT_TRUE(Await(Flow::FightArenaMatch()));
    // Two fights have been tried by now, so the last report is the one that belongs to the
    // accepted fight.
    const protos::ArenaExitRequest report = server.Received<protos::ArenaExitRequest>().back();
    const BattleOpenParam battle = OpenBattle();
    EXPECT_EQ(std::tuple(report.rand_seed, battle.randomSeed, battle.battle_type),
              std::tuple(99, 99, BATTLE_TYPE::ARENA));
    EXPECT_FALSE(battle.b_only_result);
    EXPECT_EQ(battle.firstTurn, FirstTurn::ALLY) << "a tie goes to the attacker";
    EXPECT_TRUE(BattleMgr::inst()->m_b_is_auto_battle);
    // Who wins is left open. What counts is that the battle's result agrees with what the server
    // was told.
    EXPECT_EQ(BattleMgr::inst()->m_last_battle_result == BATTLE_RESULT::WIN, report.win);

    BattleMgr::inst()->m_last_battle_param = Flow::ArenaPlayback();
    BattleMgr::inst()->ReOpenBattle();
    // The old battle has to be seen going away first. Otherwise the wait for the second round
    // might be met by the battle that is still loaded.
    ASSERT_TRUE(player.RunUntil([] { return !BattleMgr::inst()->IsLoadComplete(); }, 10));
    ASSERT_TRUE(player.RunUntil([] { return Caster().m_n_current_round() > 1; }, 300));
    EXPECT_TRUE(Caster().m_b_is_auto_battle()) << "so does the next match of a series";

    Player().m_arena.m_b_move_next_match = true;
    CloseBattle();
    player.Play("expect panel PARTY_EDIT");
}

TEST_F(ModeStatesTest, ABotKeepsNothingOfTheOpponentBeforeIt) {
    PoseAs(State::ArenaState);
    protos::ArenaUser rival = Rival();
    // The odd value marks each character of the first opponent, so that a remnant of it would show
    // in the bot that comes next.
    for (auto& character : rival.party->characters) character.stats[NumberOf(ArenaPartyStat::DMG_INC)] = 777;
    ASSERT_TRUE(Match(rival));
    EXPECT_EQ(Player().m_arena.m_enemy_party.GetInSlotChar(0)->GetTotalStat(Stat::DMG_INC), 777);

    ASSERT_TRUE(Match({.bot_id = 1}));
    // The same bot is built in two ways: by way of the match, which overwrites the enemy party,
    // and straight from its number, as a replay does it. Both have to agree, except that the
    // positions are mirrored. The live enemies are numbered from -100 upwards: -100, -99, -98.
    const std::vector<BCharOpenParam> live = Player().m_arena.m_enemy_party.GetPartyBCharOpemParams();
    const std::vector<BCharOpenParam> replayed = GetBCharOpenParamsFromBot(1);
    ASSERT_EQ(live.size(), replayed.size());
    for (size_t index = 0; index < live.size(); ++index) {
        EXPECT_EQ(live[index].m_n_inst_id, -100 + static_cast<int>(index));
        EXPECT_EQ(live[index].m_pos, replayed[index].m_pos.Mirrored());
        EXPECT_EQ(live[index].GetFloatStat(Stat::DMG_INC), replayed[index].GetFloatStat(Stat::DMG_INC));
    }
}

TEST_F(ModeStatesTest, InTheReplayOfADefenceATieGoesToTheEnemy) {
    PoseAs(State::ArenaState);
    // Both sides come from the same party, so neither is ahead and the tie has to be broken by
    // rule. In the attack tested above it goes to the ally, here to the enemy.
    Player().m_arena.m_replay.mine.m_l_bchar_params = GetBCharOpenParamsFromArenaParty(MirrorParty(), false);
    Player().m_arena.m_replay.enemy.m_l_bchar_params = GetBCharOpenParamsFromArenaParty(MirrorParty(), true);
    Flow::StartReplayBattle(5, true);
    ASSERT_TRUE(player.RunUntil([] { return BattleMgr::inst()->IsLoadComplete(); }, 10));
    const BattleOpenParam& battle = BattleMgr::inst()->m_last_battle_param;
    EXPECT_EQ(std::tuple(battle.randomSeed, battle.battle_type, battle.firstTurn),
              std::tuple(5, BATTLE_TYPE::ARENA_REPLAY, FirstTurn::ENEMY));
    EXPECT_TRUE(player.RunUntil([] { return Caster().m_n_current_round() > 1; }, 300)) << "it has been started";
}

TEST_F(ModeStatesTest, TheCrusadeScalesItsOpponentsOnceAndCarriesWoundsAndMana) {
    SeatOwnParty(PartyType::CRUSADE);
    PoseAs(State::CrusadeState);
    protos::ArenaUser rival = Rival();
    rival.party->characters[0].stats[NumberOf(ArenaPartyStat::AP)] = 101;
    protos::CrusadeContinueResponse reply;
    reply.step.emplace() = {
        .nth = 1, .cards = {protos::CrusadeState::Card::EncounterUser}, .opponents = {rival, rival}};
    server.Script<protos::CrusadeContinueRequest>(reply);
    ASSERT_TRUE(Await(Flow::ContinueCrusade()));
    Crusade& run = Player().m_crusade;
    // The opponent is set up again and again on purpose. Scaling has to start from the server's
    // 101 each time: 101 x 0.7 x 0.8 is 56.56, which becomes 57. Scaling that result once more
    // would give 32.
    run.UpdateEnemyChar(0);
    ASSERT_TRUE(Await(Flow::ContinueCrusade()));
    EXPECT_TRUE(Await(Flow::SelectCrusadeCard(0, false)));
    EXPECT_EQ(player.TimesSent("api/crusade/select/card"), 0) << "its card was turned already";
    run.UpdateEnemyChar(0);
    const CharRef enemy = run.m_enemy_party.GetInSlotChar(0);
    EXPECT_EQ(enemy->GetTotalStat(Stat::AP), 57) << "101 x 70% x 80%, rounded up";

    const CharRef ally = Player().parties.GetPartyInfo(PartyType::CRUSADE).Members().front();
    const Crusade::CharHealth own[] = {{.char_id = ally->m_n_inst_id, .char_no = ally->m_n_db_id, .health = 0.5}};
    const Crusade::CharHealth theirs[] = {{.char_no = enemy->m_n_db_id, .health = 0.25}};
    // Has to come before the battle is opened, as the battle takes its starting health and mana
    // from here. Both shares are exact in binary, so they can be compared without a tolerance.
    run.UpdateContinueState(own, theirs, 3);
    const BattleOpenParam battle = OpenBattle();
    // Looks a character up by its instance and reads its health without checking that it was
    // found, so it has to be on that side.
    const auto share_of = [](const SharedList<BCharOpenParam>& side, const CharRef& character) {
        return std::ranges::find(*side, character->m_n_inst_id, &BCharOpenParam::m_n_inst_id)->m_f_cur_hp_perc;
    };
    EXPECT_EQ(share_of(battle.l_allies_param, ally), 0.5f);
    EXPECT_EQ(share_of(battle.l_enemies_param, enemy), 0.25f);
    EXPECT_EQ(battle.allyManaStartCount, 3);
    CloseBattle();
    player.Play("expect panel PARTY_EDIT");

    // With the other kind of card the same enemy stands at full health again, so the wound of 0.25
    // belongs to encounters with users.
    run.m_step.cards[0] = protos::CrusadeState::Card::EncounterFiend;
    EXPECT_EQ(share_of(BattleOf(State::CrusadeState).l_enemies_param, enemy), 1);
}

TEST_F(ModeStatesTest, ACardIsAskedForUntilOneIsTurned) {
    Player().m_crusade.m_step = {.nth = 1, .cards = {protos::CrusadeState::Card::EncounterUser}};
    // With no card chosen the server has to be asked, and its refusal ends the selection. Once a
    // card is chosen, the same call succeeds without a request, which is why the count stays at
    // one.
    Player().m_crusade.m_step.selected_card = Crusade::NONE_CHOSEN;
    player.Fail("api/crusade/select/card", "BAD_REQUEST");
    const Job<bool> refused = Flow::SelectCrusadeCard(0, false);
    Confirm("did not work");
    EXPECT_FALSE(Await(refused));

    Player().m_crusade.m_step.selected_card = 0;
    EXPECT_TRUE(Await(Flow::SelectCrusadeCard(0, false)));
    EXPECT_EQ(Player().m_crusade.m_process_type, Crusade::ProcessType::SELECTED);
    EXPECT_EQ(player.TimesSent("api/crusade/select/card"), 1);
}

TEST_F(ModeStatesTest, TheCrusadeGoesOnWhileSomebodyLivesOrHasNotFought) {
    Crusade& run = Player().m_crusade;
    // The list starts empty, and whoever isn't in it counts as unhurt. An entry without a health
    // counts as fallen, so the run is over only when every normal character has one. A single
    // survivor with 0.1 is enough to go on.
    std::vector<Crusade::CharHealth>& fallen = run.m_user.party.emplace().char_health;
    EXPECT_TRUE(run.CheckInPartyEdit());
    for (const CharRef& owned : Player().roster.m_l_own_char_info) {
        if (owned->m_char_type == GameData::CharType::NORMAL) fallen.push_back({.char_no = owned->m_n_db_id});
    }
    EXPECT_FALSE(run.CheckInPartyEdit());
    fallen.back().health = 0.1;
    EXPECT_TRUE(run.CheckInPartyEdit());
}

TEST_F(ModeStatesTest, ARefusedRaidLeadsBackToTheLobby) {
    player.Fail("api/soloraid/info", "SOLORAID_NOT_NOW");
    Forward(State::SoloRaidState);
    player.Play("tap btn_confirm \n wait 1 \n expect panel LOBBY");
    EXPECT_EQ(GameStates::Get().CurState, State::LobbyState);
}

TEST_F(ModeStatesTest, TheRaidIsFoughtAgainstTheNextLevelOfItsBoss) {
    SoloRaid& raid = Player().m_solo_raid;
    // The season is taken from the game's present day, so that the raid's progress counts as that
    // of the running season.
    raid.m_n_season_id = SoloRaid::GetSeasonId(UtilityTime::GamedayNow());
    raid.m_n_season_boss_id = raid.Season()->m_n_boss_id;
    raid.m_n_clear_boss_lv = 1;
    raid.m_n_buff_count = 2;
    raid.m_n_random_seed = 8;
    raid.m_n_ticket = 0;
    EXPECT_FALSE(Flow::VerifyRaidTicket());
    Confirm("no entries");
    raid.m_n_ticket = 1;
    EXPECT_TRUE(Flow::VerifyRaidTicket());

    SeatOwnParty(PartyType::SOLO_RAID);
    Forward(State::SoloRaidPartyEditState);
    player.Play("expect panel PARTY_EDIT");
    const BattleOpenParam battle = OpenBattle();
    const BCharOpenParam& boss = battle.l_enemies_param->at(0);
    EXPECT_TRUE(boss.m_b_is_raid_boss);
    // Level 1 has been cleared, so the boss has to come with the health of level 2.
    EXPECT_EQ(boss.GetIntStat(Stat::HP), Tables().GetSoloRaidBoss(raid.m_n_season_boss_id, 2)->m_n_hp);
    EXPECT_EQ(std::tuple(battle.rule, battle.randomSeed, battle.m_n_raid_boss_try_count, battle.state_after_battle),
              std::tuple(BattleRule::RAID, 8, 2, State::SoloRaidState));
}

TEST_F(ModeStatesTest, APracticeIsFoughtAgainstThePlayersOwnBench) {
    SeatOwnParty(PartyType::PVP);
    Player().parties.GetPartyInfo(PartyType::PVP).SaveParty();
    Forward(State::LaneBattleState);
    player.Play("expect panel PARTY_EDIT");
    TheState<LaneBattleState>().SetEnemyPartyInfo();
    const BattleOpenParam battle = OpenBattle();
    EXPECT_EQ(battle.battle_type, BATTLE_TYPE::EXERCISE);
    // Without this check, an empty enemy side would pass the loop below unnoticed.
    EXPECT_FALSE(battle.l_enemies_param->empty());
    for (const BCharOpenParam& enemy : *battle.l_enemies_param) {
        EXPECT_FALSE(Player().parties.GetPartyInfo(PartyType::PVP).IsinParty(enemy.m_n_inst_id));
    }
}
