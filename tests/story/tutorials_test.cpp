// The first hour on the whole client, with a player who follows the finger. Its plain course is first_hour.journey.
#include <gtest/gtest.h>

#include "base/files.h"
#include "battle/view/battle_mgr.h"
#include "data/scripts.h"
#include "data/tutorial_script.h"
#include "features/common/tutorials_done.h"
#include "platform/device/device.h"
#include "platform/draw/camera.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "story/dormant/authoring.h"
#include "story/script_asset.h"
#include "story/tutorials/steps.h"
#include "story/tutorials/tutorial_hard_panel.h"
#include "story/tutorials/tutorial_mgr.h"
#include "tests/drive/driver.h"
#include "ui/input_lock.h"
#include "ui/interface.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

using GameData::TutorialType;
using Kind = GAME_PANEL_TYPE;
using enum TutorialType;

namespace {

// Plays the tutorials on the complete client, both with the real script and with tiny scripts of
// noted steps. FollowUntil repeats Act, which reads, follows the finger or taps a likely button,
// until a condition holds, and QuitIfAsked leaves and restarts the game in between. For the tiny
// scripts OpenWith replaces the scenarios, and the shared string and job show what ran and let a
// test end a wait. Several tests make the server refuse a request and check where the player lands
// and what was saved.
constexpr const char* SAVE = "api/tutorial/complete";

bool Plays(TutorialType type) {
    // With no tutorial playing the optional is empty and equals no type, so this is false.
    return GameStates::Get().playing_tutorial == type;
}

int LastStage() {
    return Player().m_dungeons.m_n_last_dungeon_stage_id;
}

// Two steps of a script for the tests: they note their letters, and the wait ends only when it is told to.
std::string played;
Job<> end;

TUTORIAL_ACTION(NoteAction) {
    played += 'a';
    co_return;
}

TUTORIAL_WAIT(NoteWait) {
    played += 'W';
    // Each wait gets a fresh job, so an old copy can no longer end a new wait.
    end = {};
    // Awaits a copy, so that giving end a new job later does not disturb the wait that is already
    // running.
    co_await Job<>(end);
}

// The action is part of the step in either case; waits decides whether the wait is switched on
// too. Noted(true) plays "Wa", Noted(false) plays "a".
Tutorial::DirectorPkg Noted(bool waits) {
    return {.m_condition_waiting_dp = {"NoteWait", waits}, .m_run_method_dp = {"NoteAction", true}};
}

class TutorialTest : public testing::Test {
protected:
    // Begins as a novice who has come so far, and has the tutorials before this one behind.
    void EnterBefore(TutorialType next, int last_stage) {
        player.Enter("novice");
        std::string passed = "tutorials";
        // Passes every type with a lower number than next, so it relies on the enum being in the
        // order of play.
        for (int type = 0; type < NumberOf(next); ++type) passed += Text::Fill(" {0}", TutorialType{type});
        player.local.server.game.Edit(passed);
        player.local.server.game.Edit(Text::Fill("cleared 1 {0}", last_stage));
        // The edits change the server alone. The client has to start again to learn of them.
        player.Restart();
    }

    bool TapFirstOf(std::initializer_list<const char*> names) {
        // The order of the names is their priority: the first that can be reached is tapped and
        // the rest are left for a later act.
        const auto name = std::ranges::find_if(names, [](const char* name) { return !Eyes::Reach({name}).empty(); });
        if (name != names.end()) player.Play(Text::Fill("tap {0}", *name));
        return name != names.end();
    }

    // A novice has done the tutorials, so none is saved.
    TutorialMgr& OpenWith(std::vector<std::vector<Tutorial::DirectorPkg>> scenarios) {
        player.Enter("novice");
        played.clear();
        TutorialMgr& tutorials = *TutorialMgr::inst();
        tutorials.Open();
        // This has to come after Open, so that the test's scenarios take the place of those
        // already there.
        tutorials.m_scenarios.clear();
        for (const auto& steps : scenarios) {
            Tutorial::ScenarioParam& scenario = tutorials.m_scenarios.emplace_back();
            // Scenario 0 belongs to LOGIN and scenario 1 to STORY_1_2, so the outer order chooses
            // the tutorial.
            for (const auto& step : steps) scenario.m_l_sequence_param.push_back({.director_pkg = step});
        }
        return tutorials;
    }

    // Does the one obvious thing, or watches for a moment.
    void Act() {
        player.Settle();
        const Ref<TutorialHardPanel> overlay = TutorialMgr::inst()->m_tutorial_panel;
        // The finger is searched for anew in every act, since a restart or a new step can replace
        // the overlay.
        const Ref<Node> finger = overlay ? overlay->GetNode().FindBelow("grp_tutorial_finger") : nullptr;
        const Kind kind = CurrentPanelType();
        if (kind == Kind::STORY || kind == Kind::TUTORIAL) return player.Play("read");
        // An open dialog goes before the finger and is answered by its own buttons further down.
        if (kind != Kind::COMMON_DLG_1 && finger && finger->IsActive()) {
            // Presses the spot on the screen where the finger is, not a named button, so a finger
            // in the wrong place leads nowhere.
            player.Press(InterfaceCamera().WorldToScreen(finger->WorldPosition()).XY());
            return player.Lift();
        }
        // The party is filled only while the Auto-Fill text is found. Otherwise this would be
        // tapped in every act and the battle never entered.
        if (kind == Kind::PARTY_EDIT && !Eyes::Find({"Auto-Fill", true}).empty() && TapFirstOf({"btn_easy_set"}))
            return;
        // Buttons that answer or close something come first, and those that lead onwards last. If
        // none is within reach, half a second passes, so that a motion or a battle can go on.
        if (!TapFirstOf({"btn_yes", "btn_confirm", "btn_ok", "btn_skip", "btn_decide", "btn_closed", "btn_3",
                         "btn_type_0", "btn_entrance", "btn_image_adventure"}))
            player.Run(0.5);
        player.CheckSoFar();
    }

    void FollowUntil(const std::function<bool()>& holds) {
        // The condition is asked before each act, so nothing is tapped once it holds. After 800
        // acts the test gives up and shows the screen.
        for (int acts = 0; !holds(); ++acts) {
            if (acts == 800) throw std::runtime_error("It leads nowhere.\n" + player.Look());
            Act();
        }
    }

    // In a battle that runs, the back key pauses; under a finger on the back arrow it goes back.
    bool QuitIfAsked() {
        player.Settle();
        if (!GameStates::Get().IsTutorialPlaying() || CurrentPanelType() == Kind::STAGE_BATTLE) return false;
        // The back key would do what the finger asks for here, and no question about leaving would
        // appear.
        if (const Ref<Node> copy = Overlay().lastFocusObject(); copy && copy->Name() == "btn_back") return false;
        player.Play("back \n expect text \"Leave the game?\" \n tap btn_yes \n expect quit \n restart");
        return true;
    }

    Driver player;
};

TEST_F(TutorialTest, TheScriptNamesOnlyWhatExistsAndIsSavedAsItWasRead) {
    using namespace Tutorial;
    player.Enter("novice");
    const auto all = [](auto&) { return true; };
    const auto pages = LoadScriptRows<GameData::TutorialFileData>("dat_manual", all);
    const auto stories = LoadScriptRows<GameData::StoryFileData>("dat_story", all);
    const TutorialFileData script = ReadTextAsset("dat_tutorial", TutorialFileData::FromAsset).value();
    // Scenarios are found by number, so the script needs one for each type up to the last, in the
    // order of the enum. The loop below compares the names as well.
    ASSERT_EQ(std::ssize(script.m_l_scenario_param), NumberOf(GACHA_1_10_SELECT) + 1);
    for (int number = 0; const ScenarioParam& scenario : script.m_l_scenario_param) {
        EXPECT_EQ(scenario.m_name, NameOf(TutorialType{number++}));
        for (const SequenceParam& sequence : scenario.m_l_sequence_param) {
            SCOPED_TRACE(scenario.m_name + ": " + sequence.m_name);
            const DirectorPkg& step = sequence.director_pkg;
            const std::string& wait = step.m_condition_waiting_dp.m_condition_method_name;
            const auto manual = ParseEnum<TutorialType>(step.m_manual_dp.m_manual_type);
            const auto is_page = [&](const auto& page) { return page.type == manual; };
            const auto is_story = [&](const auto& row) { return row.id == step.m_story_dp.m_story_id; };
            EXPECT_TRUE(!step.m_run_method_dp.m_b_include || Actions().Find(step.m_run_method_dp.m_method_name));
            // NONE is allowed as a wait although it is not looked up among the registered ones.
            EXPECT_TRUE(!step.m_condition_waiting_dp.m_b_include || wait == "NONE" || Waits().Find(wait));
            // Unlike its neighbours this check ignores m_b_include, so the button name of every
            // step has to be registered.
            EXPECT_TRUE(Handlers().Find(step.m_button_dp.m_onbutton_name));
            EXPECT_TRUE(!step.m_manual_dp.m_b_include || std::ranges::any_of(pages, is_page));
            EXPECT_TRUE(!step.m_story_dp.m_b_include || std::ranges::any_of(stories, is_story));
        }
    }

    TutorialMgr::inst()->Open();
    Save(*TutorialMgr::inst());
    // Reading and saving must give the same bytes, or opening the script and saving it would
    // change it unasked.
    EXPECT_EQ(Files::Read(player.DataFolder() / "data/dat_tutorial.bytes"), script.ToAsset());

    player.Finish();
}

TEST_F(TutorialTest, ASequenceWaitsForAllItsDirectorsAndAnotherTutorialMayFollow) {
    // Three steps for LOGIN, the middle one empty, and one for STORY_1_2. The first plays "Wa" and
    // waits; once it is ended, the third adds "a" and the next tutorial "Wa", which makes "WaaWa".
    TutorialMgr& tutorials = OpenWith({{Noted(true), {}, Noted(false)}, {Noted(true)}});
    tutorials.Play(LOGIN);
    // Input is held at once and is free again below, while the step waits for its end.
    EXPECT_TRUE(KUCamera::ignoreAllEvents());
    player.Run(0.5);
    EXPECT_EQ(played, "Wa");
    EXPECT_EQ(KUCamera::HoldCount(), 0);

    // Finishes through a copy, because the next NoteWait may give end a new job while this call is
    // still running.
    Job<>(end).Finish();
    player.Run(0.5);
    EXPECT_EQ(played, "WaaWa");
    EXPECT_TRUE(Plays(STORY_1_2));
    end.Finish();
    player.Run(0.5);
    EXPECT_FALSE(GameStates::Get().IsTutorialPlaying());
    EXPECT_EQ(KUCamera::HoldCount(), 0);
}

TEST_F(TutorialTest, AnAbandonedScenarioBeginsAnewAndIgnoresWhatEndsLate) {
    TutorialMgr& tutorials = OpenWith({{Noted(true), Noted(false), Noted(false)}});
    tutorials.Play(LOGIN);
    player.Run(0.5);
    // Keeps the job of the first run, as the second run puts a new one into end.
    const Job<> late = end;
    // Starting at 1 begins at the top again, which adds a second "Wa". The late end of the first
    // run must then add nothing.
    tutorials.Play(LOGIN, 1);
    player.Run(0.5);
    late.Finish();
    player.Run(0.5);
    EXPECT_EQ(played, "WaWa");

    played.clear();
    // Starting at 2 goes straight to the third step. After it the next tutorial is looked for, and
    // since the test gave no scenario 1, that is logged and playing ends.
    tutorials.Play(LOGIN, 2);
    player.Run(0.5);
    EXPECT_EQ(played, "a");
    EXPECT_TRUE(player.TakeErrors("Can't Find Scenario, Idx : 1"));
    EXPECT_FALSE(GameStates::Get().IsTutorialPlaying());
}

TEST_F(TutorialTest, WhatCannotBeDoneIsLoggedAndPassedOver) {
    using Tutorial::DirectorPkg;
    // The first entry is written as a pair so that the type of the list can be deduced; the others
    // are plain braces. The wrong case in runsetdefault shows that names must match exactly.
    for (const auto& [step, error] :
         {std::pair(DirectorPkg{.m_run_method_dp = {"runsetdefault", true}}, "no step runsetdefault"),
          {DirectorPkg{.m_run_method_dp = {"RunQuestMoveButton", true}}, "no copy to tap"},
          {DirectorPkg{.m_run_method_dp = {"RunPartyEditCharOnClick", true}}, "char_party_edit_wdgt : 37"},
          {DirectorPkg{.m_button_dp = {.m_b_include = true}}, "no copy to tap"},
          {DirectorPkg{.m_focus_dp = {.m_b_is_on = true, .m_focus_panel = "lobby", .m_b_include = true}},
           "Can't Find Focus Object"}}) {
        SCOPED_TRACE(error);
        // The empty scenario fills the place of LOGIN. The letter from the second step proves that
        // the tutorial went on past the one that failed.
        OpenWith({{}, {step, Noted(false)}}).Play(STORY_1_2);
        player.Run(0.5);
        EXPECT_EQ(played, "a");
        EXPECT_TRUE(player.TakeErrors(error));
    }
}

// A focus whose path is wrong is logged, so this also finds every path.
TEST_F(TutorialTest, WhoQuitsInEveryTutorialAndAtEveryFingerStillComesToTheEnd) {
    player.Enter("new");
    // The tutorials that were left, each with what its finger was on then.
    std::map<TutorialType, std::set<std::string>> left;
    const auto quit_in_new_ones = [&] {
        player.Settle();
        const auto playing = GameStates::Get().playing_tutorial;
        if (!playing) return;
        const Ref<Node> copy = Overlay().lastFocusObject();
        // The name is copied before quitting, since the restart takes the node away.
        const std::string place(copy ? copy->Name() : "");
        // A place is noted only after a real quit. Where quitting was not possible, as in a
        // battle, it is tried again later, and a noted place is not left twice, so the course can
        // get on.
        if (!left[*playing].contains(place) && QuitIfAsked()) left[*playing].insert(place);
    };
    // The comma quits first and then asks whether the guide is done, so this happens before every
    // act.
    FollowUntil([&] { return quit_in_new_ones(), IsDone(GUIDE_NAVI); });
    EXPECT_EQ(LastStage(), 4);

    // Moves the account far ahead on the server; the restart two lines down brings this and the
    // characters into the client.
    player.Play("server cleared 5 9");
    for (const int id : {3, 12, 19, 20, 22}) player.Play(Text::Fill("server character {0} level=35 star=5", id));
    player.Play("restart \n tap btn_closed \n tap btn_image_adventure");
    for (const int index : {6, 8, 9}) player.Play(Text::Fill("tap grp_stage_{0}/*/btn_stage", index));
    player.Play("tap btn_entrance \n confirm \n tap btn_remove \n tap btn_easy_set");
    // Being complete is not enough: the last tutorial may still be playing, and its fingers are to
    // be left as well.
    FollowUntil([&] { return quit_in_new_ones(), TutorialMgr::CheckTutorialComplete() && !Plays(GACHA_1_10_SELECT); });
    // Guards the test itself. If quitting had silently stopped working, these sets would be empty.
    for (const TutorialType type : {LOGIN, STORY_1_2, FIRST_LOBBY, LOBBY_GACHA_1_3, GUIDE_NAVI, LOBBY_GACHA_1_10})
        EXPECT_FALSE(left[type].empty()) << NameOf(type);

    player.Play("restart \n wait 3");
    EXPECT_FALSE(TutorialMgr::inst()->m_tutorial_panel);
    EXPECT_GE(Player().roster.GetOwnCharCount(), 24);
    player.Finish();
}

TEST_F(TutorialTest, TheSecondBattleIsWonWithoutAnOrderAndOutlastsItsManaWait) {
    player.Enter("new");
    // Waits for the first mana, so that the battle is truly running when the back key is pressed.
    FollowUntil(
        [] { return Plays(STORY_1_2) && CurrentPanelType() == Kind::STAGE_BATTLE && Caster().m_n_cur_mana() > 0; });
    player.Play("back \n expect panel STAGE_PAUSE \n expect no node btn_return \n back \n read within 60");
    // A minute of reading without any order must not decide the battle.
    EXPECT_EQ(Caster().m_result(), BattleEngine::BATTLE_RESULT::NONE);
    player.Play("back \n tap btn_cancel \n expect tap dummy_focus/*/hdb_skill");

    // With active skills off, the battle has to be won without them, and the tutorial must still
    // reach its end.
    GameStates::Get().m_b_enable_active_skill = false;
    FollowUntil([] { return IsDone(STORY_1_2); });
    EXPECT_EQ(LastStage(), 2);
}

TEST_F(TutorialTest, AFirstBattleThatTheServerRefusesLeadsBackToTheTitleUnsaved) {
    for (const char* path : {"api/dungeon/info", "api/dungeon/enter", "api/dungeon/exit"}) {
        SCOPED_TRACE(path);
        // Starts over with a new account in each round, so a failure in one round leaves nothing
        // for the next.
        player.Enter("new");
        player.Fail(path, "UNKNOWN_ERROR");
        FollowUntil([] { return GameStates::Get().CurState == GAME_STATE_TYPE::LoginState; });
        EXPECT_FALSE(GameStates::Get().IsTutorialPlaying());
        EXPECT_EQ(player.TimesSent(SAVE), 0);
        // After the refusal the same tutorial has to be playable from the title, up to the start
        // of the next one.
        player.GoToLobby();
        FollowUntil([] { return Plays(STORY_1_2); });
    }
}

TEST_F(TutorialTest, ASecondBattleThatFailsAfterANewSignInLeadsBackToTheTitleToo) {
    const auto is_at_login = [] { return GameStates::Get().CurState == GAME_STATE_TYPE::LoginState; };
    player.Enter("new");
    FollowUntil([] { return Plays(STORY_1_2); });
    for (const char* path : {"api/dungeon/enter", "api/dungeon/exit"}) {
        SCOPED_TRACE(path);
        // Signs in anew before each failure, so the second battle is entered afresh in both
        // rounds.
        player.Restart();
        player.Fail(path, "991");
        // Also stops in the lobby, where a wrong course would end, so that the check below fails
        // at once instead of after 800 acts.
        FollowUntil([&] { return is_at_login() || CurrentPanelType() == Kind::LOBBY; });
        EXPECT_TRUE(is_at_login());
    }
}

TEST_F(TutorialTest, TheGuideLessonsOutliveARefusedRewardAndACutSaveAndReturnTheParty) {
    EnterBefore(GUIDE_QUEST, 4);
    PartyInfo& party = Player().parties.GetPartyInfo(PartyType::NORMAL_DUNGEON);
    party.JoinParty(Player().roster.FindByNumber(7), {3, 2});
    // Taken before the lessons, which change the party. Members and place must be the same again
    // at the end.
    const std::vector<int64_t> own = party.MemberIds();
    // The first failure refuses the reward, the second cuts the answer to a save. Neither may keep
    // the lessons from being done.
    player.Play("fail api/quest/collect UNKNOWN_ERROR \n fail api/tutorial/complete cut");
    FollowUntil([] { return IsDone(GUIDE_NAVI); });
    EXPECT_TRUE(IsDone(GUIDE_QUEST));
    EXPECT_EQ(party.MemberIds(), own);
    EXPECT_EQ(party.GetPosition(own[0]), NPoint(3, 2));
    player.Finish();
}

TEST_F(TutorialTest, AGuideLessonThatIsStillOpenAfterTheFirstChapterEndsOnTheMap) {
    EnterBefore(GUIDE_NAVI, 10);
    FollowUntil([] { return GameStates::Get().CurState == GAME_STATE_TYPE::WorldState; });
    // From the map on nobody taps: the lesson has to end by itself within 20 seconds.
    EXPECT_TRUE(player.RunUntil([] { return IsDone(GUIDE_NAVI); }, 20));
    EXPECT_EQ(GameStates::Get().world.m_n_current_chapter_id, 2);
    player.Finish();
}

TEST_F(TutorialTest, AFingerCanLeadFromABattlesResultToTheMap) {
    player.Play(R"(account novice
                   tap btn_image_adventure
                   tap btn_entrance
                   read
                   tap btn_confirm
                   tap btn_easy_set
                   tap btn_type_0
                   expect panel FIRST_CLEAR within 600
                   confirm)");
    TutorialMgr::inst()->Open();
    SetShown(&Overlay(), true);
    // The overlay is shown and driven by hand here, without a script, so that the finger can point
    // at a button of the battle's result.
    Overlay().FocusOnMotion(Kind::BATTLE_RESULT, "grp_buttons/grp_bottom_1/btn_3");
    // The tap has to be waited for before it comes, so this flow starts ahead of the tap on the
    // copy.
    Start(*TutorialMgr::inst(), Overlay().CoTapOnCopy("OnButtonStageResultBack"));
    player.Play("tap dummy_focus/btn_3");
    // The overlay is hidden again before the map is expected, because no tutorial is playing that
    // would do it.
    SetShown(&Overlay(), false);
    player.Play("expect panel CHAPTER_MAP");
    player.Finish();
}

}  // namespace
