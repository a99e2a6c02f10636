// The chapter map: how it lays a chapter out.
#include "features/stage/chapter_map_panel.h"

#include "battle/view/map/m_map_mgr.h"
#include "data/local_game_data.h"
#include "features/common/lessons.h"
#include "features/common/tutorials_done.h"
#include "features/lobby/door.h"
#include "features/stage/chapter_name_pane.h"
#include "features/stage/chests_pane.h"
#include "features/stage/difficulty_tabs_pane.h"
#include "features/stage/stage_list_pane.h"
#include "net/events/event_store_requests.h"
#include "net/modes/dungeon_requests.h"
#include "state/local_save_data.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/color_preset.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ChapterMapPanel);

using namespace GameData;

namespace {

constexpr UiText ADVENTURE{1403};
constexpr UiText EVENT_DUNGEON{2806};
constexpr UiText WHITE_RUNE_DUNGEON{3272};
constexpr UiText BLACK_RUNE_DUNGEON{3273};
constexpr UiText STAGE_REWARDS{3102};
constexpr UiText RUNE_REWARDS{3274};

constexpr int WHITE_RUNE_DUNGEON_ID = 2001;
constexpr int HARD = 1;
constexpr int HELL = 2;
// The stage on which a tutorial waits for the map.
constexpr int TUTORIAL_STAGE_INDEX = 4;

}  // namespace

void ChapterMapPanel::UpdateView(int chapter_id) {
    // Thrown before any member changes, so a bad id leaves the panel with the chapter it had.
    // Chapter() relies on this check, as it doesn't test the row itself.
    if (!Tables().GetChapterMasterData(chapter_id)) throw std::out_of_range(Text::Fill("No chapter {0}", chapter_id));
    m_chapter_id = chapter_id;
    m_left_stage.reset();
    // Until the next Draw the stage list still shows the old chapter, and OnDisableProcess must
    // not take its selection for the new one.
    m_is_drawn = false;
}

void ChapterMapPanel::SetReddot() {
    const bool is_event = Content() == ContentsType::EVENT_DUNGEON;
    SetShown(m_quest_dot, is_event && Player().m_dungeons.CheckEventDungeonReddot(Chapter().m_n_schedule_id));
}

void ChapterMapPanel::ReadyStage(int index) {
    m_stages->ReadyStage(index);
}

std::string ChapterMapPanel::GetPanelTitle() const {
    // The 0 of a map without a chapter is tested first, because Content() would look up a row for
    // it.
    if (m_chapter_id == 0 || Content() == ContentsType::CHAPTER) return ADVENTURE;
    if (Content() == ContentsType::EVENT_DUNGEON) return EVENT_DUNGEON;
    return m_chapter_id == WHITE_RUNE_DUNGEON_ID ? WHITE_RUNE_DUNGEON : BLACK_RUNE_DUNGEON;
}

// The guide quest has reserved its stage. From a dungeon the story is reached the usual way.
bool ChapterMapPanel::ShowContentsInPlace(ContentsType content) {
    if (content != Content()) return false;
    GameStates::World& world = GameStates::Get().world;
    // The reserved stage is taken out as it is read, so it leads the player there once; -1 stands
    // for none.
    const int stage_id = content == ContentsType::CHAPTER ? std::exchange(world.m_n_goto_quest_stage, -1) : -1;
    if (stage_id < 1) return true;
    const int chapter_id = Chapters::ChapterOfStage(stage_id);
    const int index = Chapters::IndexOfStage(stage_id);
    if (chapter_id == m_chapter_id && index == m_stages->Selected()) return true;
    world.m_n_current_chapter_id = chapter_id;
    world.m_n_current_stage_index = index;
    // Without this flag TakeStageIndex would pass over the index set above and choose the next
    // stage to play.
    world.m_b_goto_current_stage = true;
    MoveToChapter(chapter_id);
    return true;
}

// The player soon comes back from these three.
void ChapterMapPanel::UnloadAssets(AssistantPanel* next_panel) {
    using enum GAME_PANEL_TYPE;
    const auto near = {PARTY_EDIT, SHOP, RUNE_REWARD_INFO};
    const GAME_PANEL_TYPE next = next_panel ? next_panel->Kind() : None;
    if (std::ranges::count(near, next) > 0) return;
    // These panels are passed over when the player goes to one of them, so their assets are let go
    // here, together with the map's.
    for (const GAME_PANEL_TYPE kind : near) {
        if (const Ref<AssistantPanel> panel = FindPanel(kind)) panel->UnloadAssets(next_panel);
    }
    // The battle map is dropped only on the way to the lobby; the other screens leave it loaded.
    if (next == LOBBY) MMapMgr::inst()->UnLoadCurrentMap();
    AssistantPanel::UnloadAssets(next_panel);
}

const JoChapterMasterRow& ChapterMapPanel::Chapter() const {
    return *Tables().GetChapterMasterData(m_chapter_id);
}

ContentsType ChapterMapPanel::Content() const {
    return Chapters::ContentOf(Chapter().m_type);
}

GameStates::Dungeon& ChapterMapPanel::Record() const {
    return GameStates::Get().DungeonOf(Chapters::StateOf(Chapter().m_type));
}

const JoEventScheduleRow* ChapterMapPanel::Event() const {
    return Tables().GetEventScheduleInfoByChapterGroupNo(Chapter().m_n_schedule_id);
}

void ChapterMapPanel::Init() {
    m_b_use_fade_motion = false;
    m_hell_shade->SetColor(ColorPreset::chapter_hell_frame);
    // The panes only report what was tapped or where the list came to rest. Loading, moving and
    // entering stay with this panel.
    m_name->on_pick = [this](int chapter_id) { MoveToChapter(chapter_id); };
    m_tabs->on_pick = [this](DataDungeonType type) { ChangeDifficulty(type); };
    m_chests->on_tap = [this](int index) { OpenChest(index); };
    m_stages->on_rest = [this] { CheckChangeMap(); };
    m_stages->on_enter = [this] { Start(*this, OnClick_btn_entrance()); };
}

// A map that was never told its chapter shows the story's present one.
void ChapterMapPanel::OnEnableProcess() {
    if (m_chapter_id == 0) m_chapter_id = Chapters::GetDungeonTypeLastChapterId(DataDungeonType::NORMAL);
}

Routine ChapterMapPanel::CoEnter() {
    // UpdateView has only stored the chapter; it is fetched and drawn from here. The true marks
    // the first drawing of a showing, which plays the entrance and closes the map if the progress
    // can't be had.
    MoveToChapter(m_chapter_id, true);
    co_return;
}

void ChapterMapPanel::OnDisableProcess() {
    // TakeStageIndex uses this up at the next drawing, so the player comes back to the same stage.
    if (m_is_drawn) m_left_stage = m_stages->Selected();
    // With the names empty the next showing loads its map even if it is the same one.
    m_loaded_map_name.clear();
    m_wanted_map_name.clear();
    // A loading flag left at true would keep CheckChangeMap from ever starting a load again.
    m_b_map_loading = m_b_update_view_done = false;
}

void ChapterMapPanel::MoveToChapter(int chapter_id, bool plays_tween) {
    // The earlier move is stopped first, so that after two quick picks the slower one can't draw
    // its chapter over the later.
    m_co_select.Stop();
    m_co_select = Start(*this, CoUpdateView(chapter_id, plays_tween));
}

void ChapterMapPanel::ChangeDifficulty(DataDungeonType type) {
    // An event's record asks for a stage unless it holds -1. Cleared, it lets the new difficulty
    // open at its own next stage and not at the index left from the old one.
    if (Content() == ContentsType::EVENT_DUNGEON) Record().m_n_current_stage_index = -1;
    MoveToChapter(Chapters::GetDungeonTypeLastChapterId(type));
}

Routine ChapterMapPanel::CoUpdateView(int chapter_id, bool plays_tween) {
    InputHold hold;
    const auto is_known = [chapter_id] { return Player().m_dungeons.GetChapterInfo(chapter_id) != nullptr; };
    // The answer is judged by whether the progress is there afterwards, and not by the outcome of
    // the request.
    if (!is_known()) co_await Busy(ReqDungeonProgressRequest(chapter_id));
    if (!is_known()) {
        // CoGiveUp may wait for the player to close a notice, which takes input.
        hold.Release();
        co_return co_await CoGiveUp(plays_tween);
    }

    // Changed only once the progress is there, so that a refusal leaves the panel with a chapter
    // it can draw.
    m_chapter_id = chapter_id;
    Guarded([this] { Draw(); });
    CheckChangeMap();
    co_await Wait::NextFrame();
    // The loading screen stays up until the map behind the panel has been loaded.
    co_await Wait::Until([this] { return !m_b_map_loading; });
    Lobby::Arrive();
    co_await ClearLoading();
    if (plays_tween) {
        OfferStalls();
        co_await PlayBasicTween({.with_top_bar = true});
    }
    Welcome();
}

// Without a chapter's progress the map stays on the one before; if there is none, it leaves after the notice.
Routine ChapterMapPanel::CoGiveUp(bool leaves) {
    // The tabs may already show the difficulty that was refused, so they are set back to that of
    // the chapter still shown.
    if (!leaves) co_return m_tabs->UpdateView(Chapter().m_type);
    Lobby::Arrive();
    co_await ClearLoading();
    co_await Wait::NextFrame();
    // Waits until nothing lies over the map any more, so that the notice is read before the map
    // closes.
    co_await Wait::Until([this] { return CurrentPanelType() == Kind(); });
    ClosePanel(Kind());
}

void ChapterMapPanel::Draw() {
    const JoChapterMasterRow& chapter = Chapter();
    const bool is_rune = Content() == ContentsType::RUNE_DUNGEON;
    const int difficulty = Chapters::DifficultyOf(chapter.m_type);
    m_name->UpdateView(chapter);
    // TakeStageIndex uses up what it reads, so it may be called only once for a drawing.
    m_stages->UpdateView(chapter, *Player().m_dungeons.GetChapterInfo(m_chapter_id), TakeStageIndex());
    m_is_drawn = true;
    SetShown(m_tabs, !is_rune);
    SetShown(m_chests, !is_rune);
    if (!is_rune) {
        m_tabs->UpdateView(chapter.m_type);
        m_chests->UpdateView(m_chapter_id);
    }

    // Difficulty 1 gets the glow, 2 and above the shade, and 0 neither.
    SetShown(m_hard_glow, difficulty == HARD);
    SetShown(m_hell_shade, difficulty >= HELL);
    SetShown(m_rune_info, is_rune);
    SetText(m_reward_info, is_rune ? RUNE_REWARDS : STAGE_REWARDS);
    SetShown(m_event_buttons, Content() == ContentsType::EVENT_DUNGEON);
    SetShown(m_story_replay, chapter.m_type == DataDungeonType::EVENT);
    m_story_replay->SetSilently(LocalData().m_b_replay_event_story);
    SetReddot();
}

// Each opens once the server has told what was taken there. No loading screen may be up: after a failure it would come
// back, and nobody waits here to take it away.
void ChapterMapPanel::OfferStalls() {
    // Both start hidden and are shown by their answers, so a failed request leaves its button
    // away.
    SetShown(m_stalls, false);
    SetShown(m_exchange, false);
    const JoEventScheduleRow* event = Event();
    if (!event || !EventSchedule::CheckActiveEvent(*event)) return;
    if (Tables().GetEventShopRowsByGroupNo(event->sheet_group_no)) {
        ReqEventShopInfo({event->n_id}).Then(this, [this](const Outcome& told) { SetShown(m_stalls, bool(told)); });
    }
    if (Tables().GetEventTradeRowsByGroupNo(event->sheet_group_no)) {
        ReqEventTradeInfo({event->n_id}).Then(this, [this](const Outcome& told) { SetShown(m_exchange, bool(told)); });
    }
}

// The stage at which the player left the map for another screen, or that the content's record asks for, or else the
// next one to play.
int ChapterMapPanel::TakeStageIndex() {
    const int current = Record().m_n_current_stage_index;
    // The story's flag is cleared even if the stage left behind wins below, so that an old wish
    // can't steer a later drawing.
    const bool is_asked_for = Content() == ContentsType::CHAPTER
                                  ? std::exchange(GameStates::Get().world.m_b_goto_current_stage, false)
                                  : current != -1;
    if (const auto left = std::exchange(m_left_stage, std::nullopt)) return *left;
    // The number of cleared stages is also the index of the next: with three cleared it is 3, the
    // fourth stage. With all of them cleared it lies one past the end, which CheckChangeMap allows
    // for.
    return is_asked_for ? current : Player().m_dungeons.GetChapterInfo(m_chapter_id)->m_n_clear_stage_num;
}

// A tutorial that begins has the input itself.
void ChapterMapPanel::Welcome() {
    if (const auto lesson = DueLesson(LessonPlace::CHAPTER_MAP)) return Stories::PlayTutorial(*lesson);
    KUCamera::ClearIgnoreAllEvents();
    if (Content() != ContentsType::RUNE_DUNGEON) {
        // Rune dungeons show no difficulty tabs, so they have nothing to announce and get their
        // manual instead, until that is done.
        m_tabs->AnnounceOpened();
    } else if (!IsDone(TutorialType::RUNE_DUNGEON)) {
        Stories::PlayManualOnce(TutorialType::RUNE_DUNGEON);
    }
    // Only ever raises the flag; OnDisableProcess takes it back.
    m_b_update_view_done |= GameStates::Get().IsTutorialPlaying() && m_stages->Selected() == TUTORIAL_STAGE_INDEX;
}

void ChapterMapPanel::CheckChangeMap() {
    const std::vector<int>& stages = Chapter().m_l_stage_ids;
    if (m_stages->Selected() >= std::ssize(stages)) return;
    const JoChapterStageRow* stage = Tables().GetChapterStageData(stages[m_stages->Selected()]);
    if (!stage) return;
    // Noted even while another map loads, as the loop in CoLoadMap compares the names again after
    // each load.
    m_wanted_map_name = stage->m_stage_prf_name;
    if (!m_b_map_loading) Start(*this, CoLoadMap());
}

// One load at a time, so that a slow one can't end after a later one. A map that fails counts as loaded.
Routine ChapterMapPanel::CoLoadMap() {
    m_b_map_loading = true;
    // If the player moves on to B and then C while A loads, the loop goes from A straight to C and
    // never loads B.
    while (m_loaded_map_name != m_wanted_map_name) {
        m_loaded_map_name = m_wanted_map_name;
        co_await MMapMgr::inst()->LoadMap(m_loaded_map_name);
        MMapMgr::inst()->ToggleGridGroup(false);
    }
    m_b_map_loading = false;
}
