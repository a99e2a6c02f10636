// What a journey can't see of the template editor and the test scenes.
#include <gmock/gmock.h>

#include "base/files.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/figure/char_prf_data.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "core/sound_mgr.h"
#include "data/local_game_data.h"
#include "platform/debug/gui.h"
#include "platform/device/device.h"
#include "platform/draw/camera.h"
#include "platform/input/input_feed.h"
#include "platform/scene/scene.h"
#include "platform/sound/sound_source.h"
#include "protocol/result_codes.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "tests/drive/driver.h"
#include "tools/scenes/test_chat.h"

namespace {

namespace fs = std::filesystem;

// Drives the tool scenes by script and checks the captions, nodes, figures and files that result.
// The fixture's driver plays steps, one per line of text, and the static helpers read whatever
// controls and nodes the current scene has at that moment. So each check depends on the steps and
// the waiting before it, and a value to be compared across a step has to be copied first. After
// each test the tear-down asks the driver to check what has happened so far.
class Scenes : public testing::Test {
protected:
    void TearDown() override { developer.CheckSoFar(); }

    // Matches by the start of the caption and keeps the order of Gui::Controls(). The strings are
    // copied, so a list taken before a restart can still be compared with one taken after it.
    static std::vector<std::string> Captions(std::string_view start) {
        std::vector<std::string> found;
        for (const Gui::Control& control : Gui::Controls()) {
            if (control.caption.starts_with(start)) found.push_back(control.caption);
        }
        return found;
    }

    static int CountNodes(std::string_view name) { return CountBelow(Scene::Current().TopNodes(), name); }

    // Walks the whole tree below the given nodes. The comparison adds 0 or 1, and the search goes
    // on below a match, so a matching node with two matching children counts as 3.
    static int CountBelow(std::span<Node* const> nodes, std::string_view name) {
        int count = 0;
        for (const Node* node : nodes) count += (node->Name() == name) + CountBelow(node->Children(), name);
        return count;
    }

    // Each step acts on the controls that the earlier ones have brought up, so the order matters.
    // The number after nth counts from 1, so the last step takes the second control that matches
    // Load.
    void OpenPreview() {
        developer.Play(R"(scene tools
                          click BattleEdit
                          click PrefabEdit
                          click Map
                          click LoadMap
                          click Skill
                          click Load
                          click Load nth 2)");
    }

    Driver developer;
};

TEST_F(Scenes, ThePreviewPlaysEverySkillOfTheAlbum) {
    OpenPreview();
    developer.Play("click \"2\"");
    for (const GameData::JoCharAllyMasterRow& row : Tables().m_char_ally_master.Rows()) {
        if (!row.in_album) continue;
        developer.Play(Text::Fill("enter ID: \"{0}\" \n click Load \n wait 0.1", row.id));
        // Counted once for each row, before any click. The loop below assumes one script button
        // for each caption that starts with a bracket, and that these buttons are still there
        // after every click.
        const size_t count = Captions("[").size();
        EXPECT_GE(count, 2u) << row.id;
        for (size_t i = 1; i <= count; ++i) developer.Play(Text::Fill("click 연출스크립트 nth {0}", i));
    }
    developer.Play("click 리셋");
}

TEST_F(Scenes, ThePreviewReplacesItsDeadEnemyAndAfterAResetOnlyTheOldFiguresGo) {
    OpenPreview();
    // With one hit point left, a normal attack is enough to kill figure 100. It is looked up again
    // after the clicks, because another figure may stand under that number by then.
    Caster().GetBeCharInBattle(100)->m_stat_cur_HP = 1;
    developer.Play("click [NORMAL \n click [NORMAL");
    EXPECT_EQ(Caster().GetBeCharInBattle(100)->m_stat_lv, 1);

    developer.Play("click 리셋");
    // Taken before a frame has run since the reset, so the two old figures and the two new ones
    // are both in it. The new ones come last, and after Run(2) just those two are left.
    const auto figures = MCharMgr::inst()->ActiveChars();
    ASSERT_EQ(figures.size(), 4u);
    developer.Run(2);
    EXPECT_THAT(MCharMgr::inst()->ActiveChars(), testing::ElementsAre(figures[2], figures[3]));
}

TEST_F(Scenes, BothMotionsEndWithTheActorAtHome) {
    developer.Play("scene MotionController \n click \"SPEED : 2\"");
    const Ref<Node> actor = Scene::Find("actor");
    const Vec3 home = actor->WorldPosition();
    // The scene starts out as melee and the click at the end of each round switches that, so the
    // second round covers the other kind.
    for (const bool is_melee : {true, false}) {
        for (const char* motion : {"ActiveMotion", "NormalMotion"}) {
            developer.Play(Text::Fill("click {0} \n expect no control ActiveMotion", motion));
            // Starts at home, so an actor that stays put leaves it at home.x. The melee motions
            // have to carry him beyond x = 1, the others must not.
            float farthest = home.x;
            // The condition is also the probe: each time it is asked it notes how far the actor
            // has come. The motion is over when its button, gone while it plays, is back among the
            // controls.
            EXPECT_TRUE(developer.RunUntil(
                [&] {
                    farthest = std::max(farthest, actor->WorldPosition().x);
                    return !Captions(motion).empty();
                },
                10));
            EXPECT_EQ(farthest > 1, is_melee) << motion;
            EXPECT_NEAR(actor->WorldPosition().x, home.x, 0.001) << motion;
            EXPECT_NEAR(MMapMgr::inst()->m_map_camera->size, 3, 0.05) << motion;
        }
        developer.Play("click Melee");
    }
    developer.Play("click \"Zoom Out\" \n wait 1");
    EXPECT_FLOAT_EQ(MMapMgr::inst()->m_map_camera->size, MMapMgr::inst()->baseCameraOrthoSize());
}

TEST_F(Scenes, AMotionThatLacksAHoldPointOrItsClipIsLoggedAndEnds) {
    developer.Play("scene MotionController");
    const Ref<Node> actor = Scene::Find("actor");
    const float home = actor->WorldPosition().x;
    // Expects a motion to start, to give its button back within 20, to log the given text and to
    // leave the actor where he stood. A motion that stopped halfway on the error would fail the
    // first or the last of these.
    const auto expect_end = [&](const char* motion, std::string_view logged) {
        developer.Play(Text::Fill("click {0} \n expect no control {0}", motion));
        EXPECT_TRUE(developer.RunUntil([&] { return !Captions(motion).empty(); }, 20)) << logged;
        EXPECT_TRUE(developer.TakeErrors(logged)) << logged;
        EXPECT_NEAR(actor->WorldPosition().x, home, 0.001) << logged;
    };
    // The active motion gets the first child of the normal one in place of its own children, which
    // brings out the complaint about hold points.
    Scene::Find("active")->DestroyChildren();
    Scene::Find("normal")->Children().front()->SetParent(Scene::Find("active"));
    expect_end("ActiveMotion", "needs two hold points");

    Scene::Find("motion_short_normal_timeline")->SetParent(Scene::Find("normal"));
    // Cleared only now, so that the first case fails for its hold points alone. The timeline is
    // put under normal beforehand, so that the missing clip is what stops this motion.
    actor->GetBelow<CharPrfData>()->l_animation_clip_datas.clear();
    expect_end("NormalMotion", "has no clip normalattack");
}

TEST_F(Scenes, TheArrowKeysTurnFirstAndZoomWithinBounds) {
    developer.Play("scene TestMaterialMgr \n click Load");
    const Ref<Camera> camera = MMapMgr::inst()->m_map_camera;
    const float view = camera->field_of_view;
    // While both keys are down the field of view must not change at all. Once Left is up, the Up
    // key that is still held takes it to the bound of 14, where it stays exactly.
    InputFeed::PressKey(Key::Left);
    InputFeed::PressKey(Key::Up);
    developer.Run(0.5);
    EXPECT_EQ(camera->field_of_view, view);
    InputFeed::ReleaseKey(Key::Left);
    developer.Run(3);
    EXPECT_EQ(camera->field_of_view, 14);
    // The keys are kept by the static InputFeed and not by the fixture, so the test lets go of
    // what it pressed.
    InputFeed::ReleaseKey(Key::Up);
}

TEST_F(Scenes, OnlyTheWayBackLeavesATrail) {
    // Up to two nodes of this name do not count as a trail. At the end the count must be 0, so the
    // trail leaves none behind.
    const auto has_trail = [] { return CountNodes("pose") > 2; };
    developer.Play("scene TestMotionBlur \n hastily click Dash");
    EXPECT_FALSE(developer.RunUntil(has_trail, 1));
    developer.Play("hastily click ReverseDash");
    EXPECT_TRUE(developer.RunUntil(has_trail, 1));
    developer.Run(1);
    EXPECT_EQ(CountNodes("pose"), 0);
}

TEST_F(Scenes, EachMapGetsAPicture) {
    developer.Play("scene StageCapture \n click Capture \n wait 2 \n expect control Capture");
    // Equal bytes would mean that both files show the same map.
    EXPECT_NE(Files::Read(ToolScenes::Folder() / "stage_10.png").value(),
              Files::Read(ToolScenes::Folder() / "stage_20.png").value());
}

TEST_F(Scenes, EachTransportDownloads) {
    developer.Play("scene TestDownLoader");
    for (const char* transport : {"engineWeb", "timedHttp", "webClient"}) {
        developer.Play(Text::Fill("click {0} \n wait 1 \n click Clear", transport));
        // Removing returns false if there was no file, so this checks the download and also clears
        // it away. Otherwise the next transport could pass on the file of the one before.
        EXPECT_TRUE(fs::remove(ToolScenes::Folder() / "testPatch.zip")) << transport;
    }
}

TEST_F(Scenes, TheCacheOutlastsARestartAndAFailedLoadLosesNothing) {
    developer.Play("scene TestLocalSave \n click Load \n click Save \n click Save \n wait 0.1");
    const std::vector<std::string> tag = Captions("tag");
    developer.Play("restart \n wait 0.1");
    // After the restart the tag must differ, or the match after Load would not show that the value
    // came from the file.
    EXPECT_NE(Captions("tag"), tag);
    developer.Play("click Load \n wait 0.1");
    EXPECT_EQ(Captions("tag"), tag);
    // The write gives back something false when it succeeds. The Load that follows meets a damaged
    // file and must leave the tag in memory as it was.
    ASSERT_FALSE(Files::Write(Device::DataFolder() + "/lsd.txt", "damaged"));
    developer.Play("click Load \n wait 0.1");
    EXPECT_EQ(Captions("tag"), tag);
}

TEST_F(Scenes, ThePoolFillsAndEmpties) {
    // A count of 0 is not taken and the field falls back to 10. The ten nodes are counted after
    // Unload, so unloading hands them back without destroying them.
    developer.Play("scene TestPool \n enter Count 0 \n expect control Count is 10 \n click Load \n click Unload");
    EXPECT_EQ(CountNodes("pnl_team_edit"), 10);
    // Nodes of this name may exist already, so the check is on the growth. Pre-spawn makes 25, and
    // Load and Unload must reuse those and add none.
    const int before = CountNodes("pnl_empty");
    developer.Play("enter Count 25 \n click Pre-spawn \n click Load \n click Unload");
    EXPECT_EQ(CountNodes("pnl_empty"), before + 25);

    developer.Play("click \"Load Scene\" \n wait 1");
    EXPECT_EQ(CountNodes("stage_10"), 1);
    EXPECT_EQ(CountNodes("char_bram"), 1);
    developer.Play("click \"Unload Scene\" \n click SpawnAll \n click UnloadAllDependecies \n wait 0.2");
    EXPECT_EQ(CountNodes("stage_10"), 0);
    EXPECT_EQ(CountNodes("char_bram"), 4);
}

TEST_F(Scenes, TheBuiltInSoundsPlay) {
    developer.Play("scene TestSound \n click PlayBgm \n click PlayEfx");
    EXPECT_TRUE(Kiln::SoundMgr::inst()->CheckSoundPlaying("snd_efx_chime"));
    EXPECT_TRUE(Scene::Find("snd_bgm_login")->Get<SoundSource>()->IsPlaying());
}

TEST_F(Scenes, AnExceptionInADrawEndsOnlyThatDraw) {
    developer.Play("scene TestLogger \n click MakeInfoLog");
    // Errors and exceptions are numbered apart: the second error is _1 although an exception came
    // between. That it can be clicked at all shows that the scene lives on after the exception.
    for (const auto& [button, logged] : {std::pair("MakeErrorLog", "I am Error Log_0"),
                                         {"MakeExceptionLog", "I am Exception Log_0"},
                                         {"MakeErrorLog", "I am Error Log_1"}}) {
        EXPECT_THAT([&] { developer.Play(Text::Fill("click {0}", button)); },
                    testing::ThrowsMessage<StepFailure>(testing::HasSubstr(logged)));
    }
}

TEST_F(Scenes, AGoodLoginLeadsToTheChatServer) {
    developer.Play("account veteran");
    const Ref<TestChat> chat = ToolScenes::LoadBeside("TestChat")->GetBelow<TestChat>();
    // Cleared first, so that a token found later must have come from the callback.
    Player().m_server_urls.ChattingServerUrl = Player().m_chat_token = "";
    // The callbacks are called directly with made-up results. The run after the refused login
    // gives a wrongly started request time to arrive, without which the check on the token would
    // prove little.
    chat->CallbackLogin({.result = protos::ResultCode::UNKNOWN_ERROR});
    developer.Run(1);
    EXPECT_EQ(Player().m_chat_token, "");
    chat->CallbackMakeNewUser({.result = protos::ResultCode::OK});
    developer.Run(1);
    EXPECT_NE(Player().m_chat_token, "");
    developer.Play("scene TestChat \n expect control ChattingServerUrl");
}

}  // namespace
