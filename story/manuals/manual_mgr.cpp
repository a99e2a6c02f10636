/*
 * Runs a manual as one routine: it loads the rows, brings up the tutorial panel, shows the pages
 * in turn and cleans up after the last. The routine and the taps meet in two shared values:
 * m_play_state tells whether a text is still being typed, and m_wants_next_page is set by
 * ClickNext and awaited by the page loop. The waits for the panel and for a tap also end when the
 * panel goes away, so the state still reaches FINISH and Play works again. One render texture
 * serves the whole manual, while each page with a video gets a player of its own.
 */
#include "story/manuals/manual_mgr.h"

#include <algorithm>

#include "base/files.h"
#include "core/assets/pool_mgr.h"
#include "platform/device/device.h"
#include "platform/video/video_player.h"
#include "state/game_states.h"
#include "story/manuals/tutorial_panel.h"
#include "story/save_point.h"
#include "story/script_asset.h"
#include "story/tutorials/tutorial_hard_panel.h"
#include "story/tutorials/tutorial_mgr.h"
#include "ui/hooks.h"
#include "ui/input_lock.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

REGISTER_COMPONENT(ManualMgr);

using GameData::TutorialType;
using Kiln::AssetMgr;

namespace {

constexpr int VIDEO_WIDTH = 1280;
constexpr int VIDEO_HEIGHT = 720;

// Relies on the order of the enumerators: whatever is declared between these two counts as well.
bool SpeaksOfField(TutorialType type) {
    return type >= TutorialType::PARTY_EDIT_1_5_4 && type <= TutorialType::PARTY_EDIT_1_5_8;
}

// These speak of what is on the screen, so they leave it clear and the tutorial's overlay up.
bool IsModal(TutorialType type) {
    return type != TutorialType::SHAMAN && !SpeaksOfField(type);
}

// What they speak of lies at the foot of the screen.
bool IsSpeechRaised(TutorialType type) {
    return type == TutorialType::ACTIVE_SKILL || SpeaksOfField(type);
}

std::vector<ManualMgr::Page> LoadData(TutorialType type) {
    auto pages =
        LoadScriptRows<GameData::TutorialFileData>("dat_manual", [&](const auto& page) { return page.type == type; });
    // A manual without rows is only logged. CoPlay then skips the panel and goes straight to
    // FINISH.
    if (pages.empty()) {
        Log::Error("Can't Find TutorialData, Type : {0}", type);
        Log::Error("[{0}]를 갖는 데이터가 dat_manual에 존재 하지 않습니다.", type);
    }
    return pages;
}

bool HasVideo(const ManualMgr::Page& page) {
    return !page.video_name.empty();
}

}  // namespace

FILL_HOOK(UiHooks::advance_manual, [] { ManualMgr::inst()->ClickNext(); });

RoutineHandle ManualMgr::Play(TutorialType type, bool b_packet) {
    if (IsPlaying()) return {};
    // Set before the routine starts, so that a second Play is turned away even while the panel is
    // still loading.
    m_play_state = PlayState::PLAYING;
    return Start(*this, CoPlay(type, b_packet));
}

void ManualMgr::ClickNext() {
    if (!IsPanelUp()) return;
    // The text is still being typed, so this tap only completes it. The panel's on_written
    // callback sets PLAYING, and from then on a tap turns the page.
    if (m_play_state == PlayState::WAIT_INPUT) return m_panel->FinishText();
    m_wants_next_page = true;
}

bool ManualMgr::isPlayingVideo() const {
    return m_video_player && m_video_player->IsPlaying();
}

// A manual whose panel is taken away under it, as on the way back to the title, has not been read.
Routine ManualMgr::CoPlay(TutorialType type, bool b_packet) {
    // Lives until the routine ends, so it spans the loading, the pages and the saving.
    const InputHold hold;
    const std::vector<Page> pages = LoadData(type);
    m_panel = nullptr;
    if (!pages.empty()) m_panel = (co_await LoadPanel(GAME_PANEL_TYPE::TUTORIAL)).As<TutorialPanel>();
    if (m_panel) {
        Open(type, pages);
        // The second condition ends the wait if another panel has become the current one before
        // this one was ever shown.
        co_await Wait::Until([this] { return IsPanelUp() || CurrentPanelType() != GAME_PANEL_TYPE::TUTORIAL; });
        KUCamera::ClearIgnoreAllEvents();
        co_await CoTurnPages(pages);
        // CoTurnPages returns in the same way after the last page and after the loss of the panel;
        // IsPanelUp tells the two apart.
        if (b_packet && IsPanelUp()) co_await SaveTutorialPoint(type);
        ClosePanel(GAME_PANEL_TYPE::TUTORIAL);
        StopVideo();
        // The member is emptied as the texture is given back, so the next manual does not start
        // with one it has not borrowed.
        if (m_render_texture) RenderTexture::GiveBack(std::exchange(m_render_texture, nullptr));
    }
    m_panel = nullptr;
    m_play_state = PlayState::FINISH;
}

// Takes the pages by value, so that the routine owns them for as long as it is suspended between
// taps.
Routine ManualMgr::CoTurnPages(std::vector<Page> pages) {
    for (const Page& page : pages) {
        if (!IsPanelUp()) co_return;
        m_wants_next_page = false;
        // Must come before the panel starts the text: on_written sets PLAYING, and this line would
        // overwrite it if it ran later.
        m_play_state = PlayState::WAIT_INPUT;
        m_panel->UpdateViewForTutorial(page);
        StopVideo();
        if (HasVideo(page)) PlayVideo(page.video_name);
        // Asked after PlayVideo, so a page whose video could not be started hides the frame.
        m_panel->ShowVideo(isPlayingVideo() ? m_render_texture : nullptr);
        co_await Wait::Until([this] { return m_wants_next_page || !IsPanelUp(); });
    }
}

void ManualMgr::Open(TutorialType type, const std::vector<Page>& pages) {
    // Borrowed only if at least one page has a video, and then shared by all the pages.
    if (std::ranges::any_of(pages, HasVideo)) m_render_texture = RenderTexture::Borrow(VIDEO_WIDTH, VIDEO_HEIGHT, this);
    for (const Page& page : pages) m_panel->CheckCharWdgt(page.char_id);
    m_panel->RaiseSpeech(IsSpeechRaised(type));
    PushPanel(GAME_PANEL_TYPE::TUTORIAL, IsModal(type) ? As::STILL_POP_UP : As::OVERLAY);
    if (IsModal(type) && GameStates::Get().IsTutorialPlaying()) SetShown(TutorialMgr::inst()->m_tutorial_panel, false);
}

bool ManualMgr::IsPanelUp() const {
    return m_panel && m_panel->IsShown();
}

void ManualMgr::PlayVideo(const std::string& name) {
    if (!Files::IsPlainName(name)) return Log::Error("The video {0} has no plain name", name);
    const Ref<VideoPlayer> player = m_video_player = GetNode().Add<VideoPlayer>();
    if (AssetMgr::inst()->m_location_type == AssetMgr::AssetLocation::Resources) {
        player->clip = Kiln::PoolMgr::inst()->SpawnAsset(name).As<VideoClip>();
        // The player stays without a clip and does not play, which hides the frame for this page.
        if (!player->clip) return;
    } else {
        player->url = Text::Fill("file://{0}/{1}{2}", Device::DataFolder(), name, VideoClip::EXTENSION);
    }
    player->loops = true;
    player->target_texture = m_render_texture;
    player->on_frame.Add(m_panel.Get(), [panel = m_panel, player](int frame) {
        // The cast makes this a floating-point division: frame 30 of 120 gives 0.25.
        panel->ShowProgress(static_cast<float>(frame) / player->FrameCount());
    });
    player->Play();
}

void ManualMgr::StopVideo() {
    if (m_video_player) m_video_player->Destroy();
}
