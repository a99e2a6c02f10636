// The story panel: taps, the auto mode and the skip.
#include "core/sound_mgr.h"
#include "platform/loop/clock.h"
#include "state/local_save_data.h"
#include "story/scenes/story_mgr.h"
#include "story/scenes/story_panel.h"
#include "ui/screen.h"

namespace {

using PlayState = Kiln::StoryRuler::PlayState;

// The rest of a step runs so much faster once a tap has completed its text.
constexpr float HURRY = 10;
// In the auto mode: how long a whole text stays, and the toggle after a tap; and how often it looks.
constexpr float READING_SECONDS = 2;
constexpr float TOGGLE_SECONDS = 2;
constexpr float POLL_SECONDS = 0.2f;

bool& AutoProgress() {
    return LocalData().m_b_story_auto_prog;
}

PlayState State() {
    return StoryMgr::inst()->Ruler().m_state;
}

}  // namespace

void StoryPanel::ActiveButtonSkip(bool show) const {
    SetShown(m_skip, show && !m_b_hide_skip);
}

void StoryPanel::BeforeFadeIn() const {
    if (!AutoProgress()) SetShown(m_tgl_auto, true);
}

// Whoever asks for a story may have covered the screen and locked the input.
void StoryPanel::OnEnableProcess() {
    Kiln::SoundMgr::inst()->StopBgm();
    HideLoading();
    KUCamera::ClearIgnoreAllEvents();
    m_tgl_auto->SetSilently(AutoProgress());
    OnToggle_tgb_auto(AutoProgress());
}

void StoryPanel::OnClick_btn_basic() {
    if (AutoProgress()) SetShown(m_tgl_auto, true);
    if (State() == PlayState::PLAYING && m_speech->IsWriting()) {
        Clock::SetTimeScale(HURRY);
        m_speech->Finish();
    } else if (State() == PlayState::WAIT_INPUT) {
        GoOn();
    }
}

void StoryPanel::OnClick_btn_text_main() {
    if (AutoProgress()) return SetShown(m_tgl_auto, true);
    m_b_wait_input_main_text = true;
}

// No further step may begin meanwhile: it could bring a loading screen of its own. So would a second press.
Routine StoryPanel::OnClick_btn_skip() {
    Kiln::StoryRuler& ruler = StoryMgr::inst()->Ruler();
    if (ruler.IsPaused()) co_return;
    ruler.Pause();
    co_await ShowLoading(LoadingImgType::loading_blur_force);
    StoryMgr::inst()->Stop();
}

void StoryPanel::OnToggle_tgb_auto(bool b_checked) {
    AutoProgress() = b_checked;
    m_co_auto_prog.Stop();
    if (b_checked) m_co_auto_prog = Start(*this, CoAutoProgress());
}

void StoryPanel::GoOn() const {
    m_stage->StopEffCorutine();
    StoryMgr::inst()->Ruler().m_b_input_on = true;
}

Routine StoryPanel::CoAutoProgress() {
    while (AutoProgress()) {
        if (m_main_text->IsActiveSelf()) m_b_wait_input_main_text = true;
        if (m_tgl_auto->GetNode().IsActiveSelf()) {
            co_await Wait::Seconds(TOGGLE_SECONDS);
            SetShown(m_tgl_auto, false);
        }
        if (!m_main_text->IsActiveSelf() && State() == PlayState::WAIT_INPUT) {
            co_await Wait::Seconds(READING_SECONDS);
            GoOn();
        }
        co_await Wait::Seconds(POLL_SECONDS);
    }
}
