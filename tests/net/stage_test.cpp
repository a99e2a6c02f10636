// From the lobby to a finished stage: against the stand-in, and from scripts.
#include "battle/engine/battle_caster.h"
#include "battle/skills/all_skills.h"
#include "net/modes/dungeon_requests.h"
#include "platform/native/analytics.h"
#include "state/hooks.h"
#include "tests/support/game/game_test.h"

namespace {

using namespace protos;
using namespace BattleEngine;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr int EVENT_CHAPTER = 3001;
constexpr int EVENT_STAGE = 30001;

// Keeps the order that the requests need: OpenMap fills the party and fetches chapter 1, Enter
// names the current stage and gets a seed, and the exit reports that seed with the stars. Play
// joins the last two. The game states are global, so a test that plays other content has to set
// their fields itself.
class Stages : public GameTest {
protected:
    static GameStates& States() { return GameStates::Get(); }
    // Follows the pointer unchecked, so the chapter's record must have been fetched before.
    static ChapterInfo& Chapter(int id = 1) { return *Player().m_dungeons.GetChapterInfo(id); }
    static PartyInfo& Party() { return Player().parties.GetPartyInfo(PartyType::NORMAL_DUNGEON); }

    // Enters the lobby, puts the first characters into the party, and opens the first chapter.
    void OpenMap(const std::string& account, int members) {
        EnterLobby(account);
        // The map may be opened more than once in a test, so the party is emptied before its slots
        // are filled.
        Party().ClearParty();
        for (int slot = 0; slot < members; ++slot) {
            // Slots count from 0 and the characters from 1: slot 0 takes character 1.
            Party().JoinParty(Player().roster.Find(slot + 1),
                              Tables().GetDefaultFormationData()->GetPosition(slot, BE_CHAR_SIDE::ALLY));
        }
        States().world.m_n_current_chapter_id = 1;
        Await(ReqDungeonProgressRequest(1));
    }
    Answer<int> Enter(int stage_id) {
        States().world.m_n_current_stage_id = stage_id;
        // Cleared at each entry, so that a true value afterwards comes from this stage's win and
        // not from an earlier one.
        States().world.m_b_first_clear = false;
        return Await(ReqDungeonEnterRequest(stage_id, PartyType::NORMAL_DUNGEON));
    }
    Answer<StageResult> Play(int stage_id, int stars) {
        // The entry must succeed, because its seed is taken without a check. A test that expects a
        // refused entry calls Enter instead.
        return Await(ReqDungeonExitRequest({stage_id, *Enter(stage_id), stars}));
    }

    // Fights a stage with nobody watching, and gives the stars.
    static int Fight(int stage_id, int seed) {
        const GameData::JoChapterStageRow& stage = *Tables().GetChapterStageData(stage_id);
        std::vector<BCharOpenParam> enemies;
        for (const GameData::EnemyInfo& enemy : Tables().GetEnemyGroupData(stage.m_enemy_group_id)->m_l_enemies) {
            // The enemies get the ids -1, -2 and so on, from the number already made. That keeps
            // them apart from the player's characters, whose ids are positive.
            const int64_t id = -1 - std::ssize(enemies);
            const CharRef fighter = Player().roster.CreateCharInfo(enemy.m_n_char_id, id, false, stage.m_n_enemy_lv, 0);
            enemies.push_back(MakeOpenParam(*fighter, enemy.GetPosition(BE_CHAR_SIDE::ENEMY), enemy.m_n_attack_order));
        }
        BattleOpenParam battle;
        battle.battle_type = BATTLE_TYPE::NORMAL_DUNGEON;
        battle.game_data = &Tables();
        battle.stage_db_id = stage_id;
        // The seed of the server's entry goes into the battle, so the reported stars belong to the
        // very entry that is reported.
        battle.randomSeed = seed;
        battle.l_allies_param = Share(Party().GetPartyBCharOpemParams());
        battle.l_enemies_param = Share(std::move(enemies));
        BattleCaster caster(AllSkills());
        // Has to be set before the battle runs, as nobody is there to choose a move.
        caster.m_b_is_auto_battle() = true;
        // A battle that isn't won gives 0 stars, which is also how a defeat is reported to the
        // server.
        return caster.GetOnlyResult(battle) == BATTLE_RESULT::WIN ? caster.GetStarCount() : 0;
    }
};

TEST_F(Stages, ANewPlayerWinsTheFirstAndFindsItSoAfterANewLogin) {
    OpenMap("new", 2);
    const int stamina = Player().stamina().value();
    const int seed = *Enter(1);
    EXPECT_EQ(States().world.m_n_random_seed, seed);
    const int stars = Fight(1, seed);
    ASSERT_GT(stars, 0);

    const Request<StageResult> report = ReqDungeonExitRequest({1, seed, stars});
    // Shows the order in which a win is applied: when the callers are told, the diamonds are
    // already in the wallet, but the experience of the player and of the fighters is still the old
    // one. Code that runs here can't rely on the new experience.
    report.Then([&] {
        EXPECT_EQ(Player().wallet().diamondTotal(), 50);
        EXPECT_EQ(Player().profile().exp, 0);
        EXPECT_EQ(Player().roster.Find(1)->m_n_exp, 0);
    });
    EXPECT_EQ(Await(report)->reply.character_verbose.size(), 2u);
    EXPECT_TRUE(States().world.m_b_first_clear);
    // An entry is good for one report. The same seed is refused the second time, even for a
    // defeat.
    EXPECT_EQ(Await(ReqDungeonExitRequest({1, seed, 0})).Code(), ResultCode::BAD_REQUEST);

    // The first round checks what the client has made of the replies, the second what a restarted
    // client gets from a new login. Both must show the same numbers.
    for (int login = 0; login < 2; ++login) {
        EXPECT_THAT(local.Differences(), IsEmpty());
        EXPECT_EQ(Player().stamina().value(), stamina - 6);
        EXPECT_EQ(Player().profile().exp, 6);
        EXPECT_EQ(Player().roster.Find(1)->m_n_exp, 100);
        EXPECT_EQ(Chapter().m_n_total_star_count, stars);
        EXPECT_EQ(Player().m_quests.GetDailyQuest(1).m_n_count, 6);
        RestartClient();
        OpenMap("", 2);
    }
}

TEST_F(Stages, AWholeChapterKeepsClientAndServerInStep) {
    OpenMap("new", 2);
    std::vector<GameData::QuestType> notices;
    StateHooks::on_quest_notice.Add(GlobalApp::inst().Get(),
                                    [&](const QuestNotice& notice) { notices.push_back(notice.type); });
    // Stage 2 is refused while stage 1 isn't cleared, and the first chest while the chapter lacks
    // the stars.
    EXPECT_EQ(Enter(2).Code(), ResultCode::DUNGEON_PREV_NOT_CLEARED);
    EXPECT_EQ(Await(ReqDungeonRewardRequest(1, 0)).Code(), ResultCode::DUNGEON_NOT_COLLECTABLE);
    for (int stage = 1; stage <= 10; ++stage) {
        EXPECT_FALSE(Chapter().m_b_is_stage_all_clear);
        ASSERT_TRUE(Play(stage, 1));
        EXPECT_EQ(Player().m_dungeons.m_n_last_dungeon_stage_id, stage);
        EXPECT_EQ(Player().m_guide.m_b_available_guide, stage >= 4);
        // The client keeps its own stamina, so it is compared with the server's after each stage,
        // before a difference could be hidden by a later one.
        EXPECT_EQ(Player().stamina().value(), game.Player().stamina.val);
    }
    EXPECT_TRUE(Chapter().m_b_is_stage_all_clear);
    EXPECT_EQ(Player().profile().level, 3);
    EXPECT_EQ(std::ranges::count(notices, GameData::QuestType::DAILY), 1);

    // Only more stars count, and a lost battle changes nothing.
    for (const auto& [stars, total] : {std::pair{3, 12}, {2, 12}, {0, 12}}) {
        ASSERT_TRUE(Play(2, stars));
        // Ten stages with one star make 10. Raising stage 2 from 1 star to 3 gives 12, and the
        // worse results after it must not take that back.
        EXPECT_EQ(Chapter().m_n_total_star_count, total);
        EXPECT_FALSE(States().world.m_b_first_clear);
    }

    const int64_t gold = Player().wallet().gold();
    const Request<InventoryDelta> chest = ReqDungeonRewardRequest(1, 0);
    // The chest's gold is added after the callers are told, so they still see the old balance
    // here.
    chest.Then([&] { EXPECT_EQ(Player().wallet().gold(), gold); });
    EXPECT_TRUE(Await(chest));
    EXPECT_EQ(Player().wallet().gold(), gold + 3000);
    EXPECT_EQ(Await(ReqDungeonRewardRequest(1, 0)).Code(), ResultCode::DUNGEON_ALREADY_COLLECTED);
    // Fetches the chapter again, so that the flags checked next are the server's: the first of
    // three chests is taken.
    Await(ReqDungeonProgressRequest(1));
    EXPECT_THAT(Chapter().m_arr_check_received, ElementsAre(true, false, false));
    EXPECT_THAT(local.Differences(), IsEmpty());
}

TEST_F(Stages, WinsAreReportedToTheAnalytics) {
    using enum GAME_STATE_TYPE;
    OpenMap("new", 2);
    std::vector<std::string> events;
    Analytics::OnEvent().Add([&](const Analytics::Event& event) {
        // Flattens an event into one line that the tests can compare. A parameter with the key 2
        // and no value gives "EVT_LEVEL_UP 2=".
        std::string& line = events.emplace_back(event.name);
        for (const auto& [key, value] : event.parameters) line += ' ' + key + '=' + value;
    });
    // Wins a stage without entering it, which works because the reply is scripted. The state after
    // the battle tells the exit request which content was played, so it must be set before the
    // call. Events of earlier wins are dropped first.
    const auto win = [&](GAME_STATE_TYPE content, int stage_id, DungeonExitResponse reply = {}) {
        events.clear();
        States().m_state_after_battle = content;
        States().DungeonOf(content).m_n_current_stage_id = stage_id;
        game.Script<DungeonExitRequest>(std::move(reply));
        Await(ReqDungeonExitRequest({.stage_id = stage_id, .stars = 1}));
        return events;
    };
    const DungeonExitResponse level_up{.user_exp = ExpDelta{.lv_before = 1, .lv_after = 2}};
    EXPECT_THAT(win(WorldState, 1, level_up), ElementsAre("EVT_NORMAL_DUNGEON_FIRST_CLEAR 1=1", "EVT_LEVEL_UP 2="));
    // The stage has been cleared by the call before, so neither a first clear nor, without
    // experience in the reply, a new level is reported.
    EXPECT_THAT(win(WorldState, 1), IsEmpty());
    EXPECT_THAT(win(WorldState, 3),
                ElementsAre("EVT_NORMAL_DUNGEON_FIRST_CLEAR_1_3", "fb_mobile_tutorial_completion Clear=true",
                            "EVT_NORMAL_DUNGEON_FIRST_CLEAR 1=3"));

    States().rune.m_n_current_chapter_id = 2001;
    // The index counts from 0 and the event from 1, so 4 is reported as 5.
    States().rune.m_n_current_stage_index = 4;
    States().event.m_n_current_chapter_id = EVENT_CHAPTER;
    EXPECT_THAT(win(RuneState, 20005), ElementsAre("EVT_RUNE_DUNGEON_CLEAR 2001=5"));
    EXPECT_THAT(win(EventState, 50101), ElementsAre("EVT_EVENT_DUNGEON_FIRST_CLEAR_1_1"));
    EXPECT_THAT(win(EventState, 50101), IsEmpty());
}

TEST_F(Stages, StaminaComesBackOnBothSides) {
    OpenMap("novice", 3);
    // Changes the server's account behind the client's back. The map has to be opened anew before
    // the client knows of the 5.
    game.Edit("have STAMINA:0 5");
    OpenMap("", 3);
    EXPECT_EQ(Enter(3).Code(), ResultCode::DUNGEON_NOT_ENOUGH_STAMINA);
    // Twelve minutes bring 2 points, from 5 to 7, which is enough for the 6 that the stage takes.
    local.Skip(0.2);
    EXPECT_EQ(Player().stamina().value(), 7);
    ASSERT_TRUE(Play(3, 3));
    // The win leaves 1 point, and these 3.6 minutes are too short for another by themselves. They
    // give one because the time left over from the first wait still counts, and the server must
    // reckon likewise.
    local.Skip(0.06);
    EXPECT_EQ(Player().stamina().value(), 2);
    EXPECT_EQ(game.Player().stamina.val, 2);
}

TEST_F(Stages, TheFirstTutorialReportsLentFightersAndThreeStars) {
    OpenMap("new", 2);
    States().playing_tutorial = GameData::TutorialType::LOGIN;
    StageReport report{.stage_id = 1, .seed = *Enter(1), .chain_options = ChainOption::RUNE_RECYCLE_SR};
    // Characters 1 and 2 are in the party, but during this tutorial each is sent as -1.
    EXPECT_THAT(Sent<DungeonEnterRequest>().party, ElementsAre(-1, -1));
    // A character of the player's own in the summary must also go out as -1, as checked below. The
    // report names no stars, yet 3 are sent.
    report.summary.mine.emplace().party.emplace().characters.emplace_back().char_id = 5;
    EXPECT_TRUE(Await(ReqDungeonExitRequest(report)));

    const DungeonExitRequest sent = Sent<DungeonExitRequest>();
    EXPECT_EQ(sent.star, 3);
    EXPECT_EQ(sent.summary->mine->party->characters.at(0).char_id, -1);
    // Recycling up to SR includes the rarity below it, so the one option sets both flags.
    EXPECT_TRUE(sent.auto_recycle->rune_rarity_r && sent.auto_recycle->rune_rarity_sr);
    EXPECT_EQ(Chapter().m_n_total_star_count, 3);
}

TEST_F(Stages, StarsBeyondTheFrontierDontMoveIt) {
    OpenMap("new", 2);
    game.Script<DungeonInfoRequest>({.chapters = {{.stages = {{.star = 2}, {.star = 0}, {.star = 3}}}}});
    Await(ReqDungeonProgressRequest(1));
    // Counting stops at the first stage without stars: of 2, 0 and 3 just the 2 counts, not 5.
    EXPECT_EQ(Chapter().m_n_total_star_count, 2);

    States().world.m_n_current_stage_id = 5;
    game.Script<DungeonExitRequest>({});
    Await(ReqDungeonExitRequest({.stage_id = 5, .stars = 3}));
    // A win beyond the gap does add its stars at once, 2 + 3, while the number of cleared stages
    // and the last stage stay at 1.
    EXPECT_EQ(Chapter().m_n_total_star_count, 5);
    EXPECT_EQ(Chapter().m_n_clear_stage_num, 1);
    EXPECT_EQ(Player().m_dungeons.m_n_last_dungeon_stage_id, 1);
}

TEST_F(Stages, AWinWithoutTheChaptersRecordIsStillPaid) {
    OpenMap("new", 2);
    // Without these records there is nowhere to note the stars. The win must still go through, and
    // the rest of its reply must be applied as on the server.
    Player().m_dungeons.m_d_dungeon_infos.clear();
    EXPECT_TRUE(Play(1, 3));
    EXPECT_THAT(local.Differences(), IsEmpty());
}

TEST_F(Stages, AnEventDungeonKeepsItsSeedPointsAndQuests) {
    using enum DungeonEventID;
    SignIn("veteran");
    game.Script<LobbyRequest>(
        {.profile = protos::UserProfile(),
         .wallet = Wallet(),
         .stamina = Stamina(),
         .now = Timestamp{.seconds = static_cast<int>(UtilityTime::curUnixTime())},
         .dungeon_quest = {{.schedule_id = 1, .counts = {{.id = D_EVENT_DUNGEON_CLEAR, .count = 4}}}},
         .dungeon_points = {{.schedule_id = 1, .point = 30}}});
    Await(local.FetchLobby());
    // This reference is used to the end of the test, so later replies have to change the record in
    // place.
    EventDungeonInfo& dungeon = Player().m_dungeons.GetEventDungeonInfo(1);
    EXPECT_EQ(dungeon.m_l_quest.size(), 1u);
    EXPECT_FALSE(Player().m_dungeons.m_b_event_quest_reddot);

    // With the event state set, the seed and the first clear below must land in the event's own
    // state, not in the world's.
    States().CurState = States().m_state_after_battle = GAME_STATE_TYPE::EventState;
    States().event.m_n_current_chapter_id = EVENT_CHAPTER;
    Await(ReqEventDungeonProgressRequest({EVENT_CHAPTER}));
    EXPECT_EQ(States().event.m_n_last_event_dungeon_chapter_id, EVENT_CHAPTER);
    game.Script<DungeonEnterRequest>({.rand_seed = 77});
    Enter(EVENT_STAGE);
    EXPECT_EQ(States().event.m_n_random_seed, 77);

    const auto win = [&](DungeonExitResponse reply) {
        game.Script<DungeonExitRequest>(reply);
        return Await(ReqDungeonExitRequest({.stage_id = EVENT_STAGE, .stars = 1}))->points.m_n_point_delta;
    };
    // The points belong to schedule 2, while this dungeon has schedule 1, so the win brings it
    // nothing.
    EXPECT_EQ(win({.point = DungeonPoint{.schedule_id = 2, .point = 99}}), 0);
    const DungeonQuestDelta fifth{
        .schedule_id = 1, .counts = {{.id = D_EVENT_DUNGEON_CLEAR, .count = 1}}, .cleared = {1, 2}};
    // The reply gives the new balance and not the gain: 42 less the 30 held makes 12.
    EXPECT_EQ(win({.point = DungeonPoint{.schedule_id = 1, .point = 42}, .dungeon_quest = fifth}), 12);
    EXPECT_TRUE(States().event.m_b_first_clear && Player().m_dungeons.m_b_event_quest_reddot);
    // The 4 from the lobby and this 1 make 5 in the same entry. The delta must not append a second
    // one, though it also names 2 as cleared.
    ASSERT_EQ(dungeon.m_l_quest.size(), 1u);
    EXPECT_EQ(dungeon.m_l_quest[0].m_n_count, 5);

    game.Script<DungeonQuestRewardRequest>({});
    Await(ReqDungeonQuestReward(1, 1));
    EXPECT_FALSE(Player().m_dungeons.m_b_event_quest_reddot);

    game.Edit("cleared 30001");
    Await(ReqEventDungeonProgressRequest({EVENT_CHAPTER}));
    // Once the server has stage 30001 as cleared, the next chapter becomes the last one open.
    EXPECT_EQ(States().event.m_n_last_event_dungeon_chapter_id, EVENT_CHAPTER + 1);
}

// The tests begin on a Wednesday.
TEST_F(Stages, TheServerKeepsChaptersShutAndLimitsTheirWins) {
    OpenMap("veteran", 1);
    EXPECT_EQ(Enter(20011).TakeCode(), ResultCode::DUNGEON_NOT_NOW);
    EXPECT_EQ(Enter(1001).TakeCode(), ResultCode::DUNGEON_PREV_NOT_CLEARED);

    // Clears the stage before on the server, which opens the next chapter. The client has to fetch
    // that chapter before it can record wins in it.
    game.Edit("cleared 30001");
    States().m_state_after_battle = GAME_STATE_TYPE::EventState;
    States().event.m_n_current_chapter_id = EVENT_CHAPTER + 1;
    Await(ReqDungeonProgressRequest(EVENT_CHAPTER + 1));
    for (int win = 0; win < 5; ++win) ASSERT_TRUE(Play(30011, 1));
    // Five wins use up the limit, so the sixth entry is refused.
    EXPECT_EQ(Enter(30011).TakeCode(), ResultCode::DUNGEON_ENTER_LIMIT_EXCEEDS);

    EventDungeonInfo& dungeon = Player().m_dungeons.GetEventDungeonInfo(1);
    EXPECT_EQ(dungeon.m_n_point, 500 + 5 * 10 + 50);
    EXPECT_TRUE(dungeon.FindQuest(1)->m_b_cleared);
    EXPECT_EQ(Await(ReqDungeonQuestReward(1, 2)).TakeCode(), ResultCode::DUNGEON_NOT_COLLECTABLE);
    EXPECT_TRUE(Await(ReqDungeonQuestReward(1, 1)));
    EXPECT_EQ(Await(ReqDungeonQuestReward(1, 1)).TakeCode(), ResultCode::DUNGEON_ALREADY_COLLECTED);
}

TEST_F(Stages, AChainMayHaveItsRunesRecycled) {
    OpenMap("veteran", 1);
    States().m_state_after_battle = GAME_STATE_TYPE::RuneState;
    States().rune.m_n_current_chapter_id = 2001;
    Await(ReqDungeonProgressRequest(2001));
    Play(20001, 3);
    EXPECT_EQ(OrEmpty(Play(20001, 3)->reply.drops).rune_added.size(), 1u);

    for (int win = 0; win < 8; ++win) {
        // With this option the server turns runes up to SR into P_RUNE:0 and hands out just the
        // SSR ones, so the list may well be empty. The plain win above still brought its rune.
        const auto won = Await(ReqDungeonExitRequest({20001, *Enter(20001), 3, {}, ChainOption::RUNE_RECYCLE_SR}));
        for (const protos::Rune& rune : won->reply.drops->rune_added) {
            EXPECT_EQ(Tables().GetRuneInfo(rune.no)->rarity, GameData::Rarity::SSR);
        }
    }
    EXPECT_GT(Player().HeldAmount("P_RUNE:0"), 2000);
}

}  // namespace
