// Stories and manuals on the whole client.
#include <gtest/gtest.h>

#include "data/local_game_data.h"
#include "data/scripts.h"
#include "flow/title/logo_panels.h"
#include "platform/controls/slider.h"
#include "platform/loop/clock.h"
#include "platform/video/video_player.h"
#include "platform/widgets/texture_widget.h"
#include "state/game_states.h"
#include "state/local_save_data.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "story/manuals/manual_mgr.h"
#include "story/save_point.h"
#include "story/scenes/stage_stories.h"
#include "story/scenes/story_mgr.h"
#include "story/scenes/story_panel.h"
#include "story/script_asset.h"
#include "tests/drive/driver.h"
#include "ui/atlases.h"
#include "ui/panel_type.h"
#include "ui/panels.h"
#include "ui/screen.h"

using GameData::TutorialType;
using Kind = GAME_PANEL_TYPE;

namespace {

// Drives the complete client through stories, stage stories, manuals and the logo video, and
// checks what is left behind: the panel, the time scale, borrowed textures and saved tutorial
// points. Most tests start a flow, let the Driver tap or read, and then use Await, which steps
// frames until the flow has ended and looks for errors so far. Errors that a test provokes have to
// be taken with TakeErrors or expected in the played script. Counting requests to this path shows
// whether watching a manual was saved.
constexpr const char* SAVE = "api/tutorial/complete";

class StoryTest : public testing::Test {
protected:
    void Await(RoutineHandle flow, double seconds = 10) {
        // A failed ASSERT leaves this helper but not the test that called it. The text from Look
        // tells which screen the flow hung on.
        ASSERT_TRUE(player.RunUntil([&] { return !flow.IsRunning(); }, seconds)) << player.Look();
        player.Settle();
        player.CheckSoFar();
    }

    void ReadToTheEnd() {
        player.Play("expect panel TUTORIAL");
        // The limit of 30 keeps a manual that never closes from hanging the test. The caller's
        // Await then reports it, if the flow is still running.
        for (int taps = 0; taps < 30 && CurrentPanelType() == Kind::TUTORIAL; ++taps) player.Play("back");
    }

    Driver player;
};

TEST_F(StoryTest, EveryStoryPlaysToItsEndByItself) {
    player.Enter("veteran");
    LocalData().m_b_story_auto_prog = true;
    std::set<std::string> ids;
    // A story has many rows with the same id, so the set leaves one run for each story.
    for (const auto& row : LoadScriptRows<GameData::StoryFileData>("dat_story", [](auto&) { return true; }))
        ids.insert(row.id);
    ASSERT_GT(ids.size(), 4u);
    for (const std::string& id : ids) {
        SCOPED_TRACE(id);
        // Nobody taps here. The automatic progress set above has to carry the story, so it gets
        // 120 seconds instead of the usual 10.
        Await(StoryMgr::inst()->Play(id), 120);
        EXPECT_EQ(CurrentPanelType(), Kind::LOBBY);
    }
    player.Finish();
}

TEST_F(StoryTest, AStoryWithoutRowsOrWithoutItsPanelEndsLikeAnyOther) {
    player.Enter("veteran");
    const RoutineHandle missing = StoryMgr::inst()->Play("nothing");
    // Await is not used here, since the error about the missing story is expected and has to be
    // taken first.
    ASSERT_TRUE(player.RunUntil([&] { return !missing.IsRunning(); }, 10));
    EXPECT_TRUE(player.TakeErrors("Can't Find StoryData, Id : nothing"));
    EXPECT_EQ(CurrentPanelType(), Kind::LOBBY);

    const RoutineHandle cut_short = StoryMgr::inst()->Play("BATTLE_CLEAR:stage_10");
    player.Play("expect text \"The armour\" \n hastily tap pnl_story/btn_basic");
    // The panel is taken away in the middle of the story, after a hasty tap. The flow must still
    // end, and the time scale must be back at 1.
    GotoPanel(Kind::LOBBY);
    Await(cut_short);
    EXPECT_EQ(Clock::TimeScale(), 1);

    const RoutineHandle skipped = StoryMgr::inst()->Play("BATTLE_CLEAR:stage_10");
    player.Play("expect text \"The armour\"");
    // Twice, before the screen is covered.
    Stories::SkipStory();
    Stories::SkipStory();
    Await(skipped);
    player.Finish();
}

TEST_F(StoryTest, FiguresKeepTheirFacesAndComeBackOpaque) {
    using enum StoryPanel::StandMotion;
    using Story::Emotion;
    player.Enter("veteran");
    // Played with true as the second argument, the story shows no skip button, which the next line
    // relies on.
    StoryMgr::inst()->Play("BATTLE_ENTER:stage_3", true);
    player.Play("expect text \"I cut this hedge\" \n expect no node btn_skip \n wait 3");
    StoryPanel& panel = *FindPanel<StoryPanel>();
    const Ref<CharStoryWdgt> wren = panel.Figures().Find(1), odile = panel.Figures().Find(7);
    const auto light = [](Ref<CharStoryWdgt> figure) {
        return figure->GetNode().FindBelow("spr_char")->Get<Sprite>()->GetColor().r;
    };
    // The red part of the sprite's colour stands for its brightness: the figure that is not
    // speaking is darker.
    EXPECT_LT(light(odile), light(wren));

    odile->Speak(Emotion::SAD);
    odile->Speak(Emotion::ETC);
    // ETC does not replace the face, so SAD from the call before it stays.
    EXPECT_EQ(odile->m_emotion_type, Emotion::SAD);

    panel.CharStandOffMotion(1, QUICK_FADE);
    player.Run(1);
    EXPECT_EQ(wren->uiWidget()->Alpha(), 0);
    // Wren comes on at the very place where Odile stands. Her alpha must return from 0 to 1
    // although this motion is no fade, and Odile has to give up the place.
    panel.CharStandOnMotion(1, odile->GetNode().LocalPosition().x, false, QUICK_LEFT, Emotion::NORMAL);
    EXPECT_EQ(wren->uiWidget()->Alpha(), 1);
    EXPECT_FALSE(odile->IsShown());
    EXPECT_EQ(SpeechBox::RateAt(0.01f), 1);
}

TEST_F(StoryTest, AStageStoryIsDueUntilItIsToldOrItsStageCleared) {
    using enum GAME_STATE_TYPE;
    player.Enter("novice");
    GameStates& states = GameStates::Get();
    const auto is_due = [](GAME_STATE_TYPE state) { return CheckDungeonStory(StoryType::BATTLE_ENTER, state); };
    // Plays the stage's story and skips it, which is enough for it to count as told.
    const auto tell = [&](GAME_STATE_TYPE state) {
        const RoutineHandle told = PlayDungeonStory(StoryType::BATTLE_ENTER, state);
        player.Play("tap btn_skip");
        Await(told);
    };
    states.world.m_n_current_stage_id = 3;
    EXPECT_TRUE(is_due(WorldState));
    EXPECT_FALSE(is_due(RuneState));
    EXPECT_FALSE(CheckDungeonStory(StoryType::BATTLE_END, WorldState));
    // While a tutorial is playing, no stage story is due, even one that was due a moment ago.
    states.playing_tutorial = TutorialType::CHAPTER;
    EXPECT_FALSE(is_due(WorldState));
    states.playing_tutorial.reset();
    tell(WorldState);
    EXPECT_FALSE(is_due(WorldState));
    // One id is remembered, that of the last story told. With another in its place, the story of
    // stage 3 is due again.
    LocalData().m_last_played_dungeon_story_id = "another";
    EXPECT_TRUE(is_due(WorldState));
    // Now the stage itself counts as cleared, which settles the matter whatever id is remembered.
    Player().m_dungeons.m_n_last_dungeon_stage_id = 3;
    EXPECT_FALSE(is_due(WorldState));

    states.event.m_n_current_chapter_id = 3002;
    states.event.m_n_current_stage_index = 1;
    states.event.m_n_current_stage_id = 30012;
    LocalData().m_b_replay_event_story = false;
    EXPECT_TRUE(is_due(EventState));
    tell(EventState);
    EXPECT_FALSE(is_due(EventState));
    // With replay on, an event story that has just been told is due once more.
    LocalData().m_b_replay_event_story = true;
    EXPECT_TRUE(is_due(EventState));
}

TEST_F(StoryTest, EveryManualHasItsPicturesAndReadsToItsEnd) {
    player.Enter("veteran");
    std::set<TutorialType> manuals;
    for (const auto& page : LoadScriptRows<GameData::TutorialFileData>("dat_manual", [](auto&) { return true; })) {
        manuals.insert(page.type);
        // The name of the picture is printed on failure, as many pages are checked in one loop.
        if (!page.img_name.empty()) EXPECT_TRUE(LoadAtlas(page.atl_name)->Find(page.img_name)) << page.img_name;
    }
    for (const TutorialType type : ValuesOf<TutorialType>()) {
        // A STAGE_JOIN type without a page in the table would have nothing to show, so these types
        // are checked from the enum and not from the rows.
        if (NameOf(type).starts_with("STAGE_JOIN")) EXPECT_TRUE(manuals.contains(type)) << NameOf(type);
    }
    for (const TutorialType type : manuals) {
        SCOPED_TRACE(NameOf(type));
        const RoutineHandle closed = ManualMgr::inst()->Play(type, true);
        ReadToTheEnd();
        Await(closed);
    }
    // Manuals opened with true as the second argument are read without saving a point, however
    // many there are.
    EXPECT_EQ(player.TimesSent(SAVE), 0);
    // A render texture that a video borrowed must have been given back when its manual closed.
    EXPECT_TRUE(RenderTexture::Borrowed().empty());
    player.Finish();
}

TEST_F(StoryTest, AManualsVideoLoopsAndMovesItsBar) {
    player.Enter("reader");
    Stories::PlayManual(TutorialType::ARENA);
    player.Play("expect node prg_play");
    const Ref<ProgressBar> bar = FindPanel(Kind::TUTORIAL)->GetNode().FindBelow("prg_play")->Get<ProgressBar>();
    EXPECT_TRUE(player.RunUntil([&] { return bar->Value() > 0.9f; }, 4));
    // The bar passed 0.9 and is below 0.1 within a second, so the video has begun again rather
    // than stopped at its end.
    EXPECT_TRUE(player.RunUntil([&] { return bar->Value() < 0.1f; }, 1));
    player.Play("tap btn_modal \n expect no node prg_play");
    EXPECT_FALSE(ManualMgr::inst()->isPlayingVideo());
    ReadToTheEnd();
    EXPECT_EQ(player.TimesSent(SAVE), 0);

    // With its video file gone, the same manual must still open, without a bar and with the damage
    // logged.
    std::filesystem::remove(player.DataFolder() / "vid_manual_arena.ogv");
    Stories::PlayManual(TutorialType::ARENA);
    player.Play("expect error \"missing or damaged\" \n expect panel TUTORIAL \n expect no node prg_play");
}

TEST_F(StoryTest, AManualWithoutPagesIsPassedOver) {
    player.Enter("reader");
    // The returned flow has already ended, so a caller that waits for it is not held up.
    EXPECT_FALSE(Stories::PlayManualOnce(TutorialType::CHAR_FATE).IsRunning());
    EXPECT_TRUE(player.TakeErrors("CHAR_FATE"));
    player.Finish();
    EXPECT_EQ(player.TimesSent(SAVE), 0);
}

TEST_F(StoryTest, OfRefusedPointsOnlyTheLoginsCountsAsDone) {
    player.Enter("veteran");
    Player().m_save_points.UpdateManualPoint(Optional<Bytes>());
    for (const TutorialType type : {TutorialType::LOGIN, TutorialType::ARENA}) {
        player.Fail(SAVE, "UNKNOWN_ERROR");
        Await(SaveTutorialPoint(type));
        // Await above must come back although the server refused. The check then reads the
        // client's own points, where LOGIN stands and ARENA does not.
        EXPECT_EQ(Player().m_save_points.CheckTutorial(type), type == TutorialType::LOGIN);
    }
}

TEST_F(StoryTest, TheLogosVideoCoversTheScreenAndWaitsToBePlayed) {
    player.Enter("veteran");
    const Ref<PublisherLogoPanel> logo = FindPanel<PublisherLogoPanel>();
    SetShown(logo, true);
    // The reference is used until the last line, so unloading must drop the clip but leave the
    // player itself alive.
    VideoPlayer& video = logo->ResetVidTillo();
    player.Run(0.2);
    EXPECT_TRUE(video.IsPrepared());
    EXPECT_FALSE(video.IsPlaying());
    EXPECT_GE(video.GetNode().Get<TextureWidget>()->Width(), InterfaceSize().x);
    // This is asked again and again until it says true: not yet right after the preparation, but
    // within 5 seconds.
    EXPECT_FALSE(logo->endIntroMotion());
    EXPECT_TRUE(player.RunUntil([&] { return logo->endIntroMotion(); }, 5));
    logo->UnloadAssets(nullptr);
    EXPECT_FALSE(video.clip);
}

}  // namespace
