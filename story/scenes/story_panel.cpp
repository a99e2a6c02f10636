// The story panel: what the directors draw.
#include "story/scenes/story_panel.h"

#include "base/log.h"
#include "platform/animation/clip_player.h"
#include "platform/tween/node_tween.h"
#include "platform/tween/tweens.h"
#include "state/local_save_data.h"
#include "story/scenes/story_mgr.h"
#include "ui/screen.h"

REGISTER_COMPONENT(StoryPanel);

namespace {

using enum StoryPanel::StandMotion;

// A figure here is off the screen.
constexpr float EDGE_X = 1475;
constexpr float SLIDE_SECONDS = 1.5f;
constexpr float QUICK_SLIDE_SECONDS = 0.6f;
constexpr float FIGURE_SHAKE_SECONDS = 0.5f;
constexpr float SUB_TEXT_SECONDS = 1.5f;

// Coming in, the figure's present x is its home, so it must have been placed before: with a home
// of 300 and an edge of -1475 it jumps to -1475 and glides back to 300. Going out, it glides from
// where it is to the edge.
void Slide(Node& figure, float edge, float seconds, bool out) {
    const float home = figure.LocalPosition().x;
    if (!out) figure.SetLocalPosition({edge, CharStoryWdgt::BASIC_CHAR_Y_POS, 0});
    Tweens::MoveLocal(&figure, Axis::X, out ? edge : home, seconds);
}

// One that has slid or faded out counts as shown.
void StandCharMotion(CharStoryWdgt& figure, StoryPanel::StandMotion motion, bool out) {
    SetShown(&figure, motion != NONE || !out);
    if (motion == NONE) return;
    if (motion == FADE || motion == QUICK_FADE) return figure.UpdateFadeAlpha(motion == QUICK_FADE, out);
    const bool is_left = motion == QUICK_LEFT || motion == NORMAL_LEFT;
    const bool is_quick = motion == QUICK_LEFT || motion == QUICK_RIGHT;
    // An earlier tween ends before Slide reads x as the home; one still under way would pull the
    // figure against the new one.
    Tweens::KillOn(&figure.GetNode(), true);
    Slide(figure.GetNode(), is_left ? -EDGE_X : EDGE_X, is_quick ? QUICK_SLIDE_SECONDS : SLIDE_SECONDS, out);
}

Wait::Time Fade(AlphaTween& tween, bool in) {
    tween.Replay(in);
    return Wait::Seconds(tween.duration);
}

}  // namespace

// The flag is kept for the whole play, since ActiveButtonSkip asks it each time the button is to
// appear.
void StoryPanel::SettingDefault(bool b_hide_skip) {
    m_b_hide_skip = b_hide_skip;
    m_stage->SettingDefault();
    MotionClear();
    for (Node* node : {m_main_text, m_sub_text, m_arrow, m_skip}) SetShown(node, false);
    SetShown(m_title, false);
    SetShown(m_tgl_auto, false);
}

void StoryPanel::CharStandOnMotion(int n_char_id, float x, bool flip, StandMotion motion,
                                   Story::Emotion emotion) const {
    // The place is cleared before the new figure takes it, and the figure stands at x before its
    // motion starts, since a slide reads that x as its home.
    m_figures->HideAt(x);
    CharStoryWdgt& figure = *m_figures->Find(n_char_id);
    figure.UpdateStander(x, flip, emotion);
    StandCharMotion(figure, motion, false);
}

void StoryPanel::CharStandOffMotion(int n_char_id, StandMotion motion) const {
    StandCharMotion(*m_figures->Find(n_char_id), motion, true);
}

void StoryPanel::ShakeFigure(int n_char_id, bool b_is_strong) const {
    if (const Ref<CharStoryWdgt> figure = m_figures->Find(n_char_id))
        return StoryStage::Shake(figure->GetNode(), FIGURE_SHAKE_SECONDS, b_is_strong);
    const Ref<Node> scene = m_stage->Scene();
    Log::Error("ERROR : CHAR_WDGT IS NOT EXIST !!! STEP : {0}, CHAR_ID : {1}, LOADED_SCENE : {2}",
               StoryMgr::inst()->Ruler().m_n_cur_step, n_char_id, scene ? scene->Name() : "null");
    Log::Error("로그 확인시 클라이언트에게 확인 요청 부탁드립니다. 현재 상황도 같이 알려주시면 감사하겠습니다.");
}

// The ruler looks at the flag once the step's time is over. The id is stored before Say, as the
// handler added in Init finds the figure by it.
void StoryPanel::SpeechOnMotion(const Speech& speech, int n_speeker_id, Story::Emotion emotion) {
    StoryMgr::inst()->Ruler().m_b_need_wait_input = true;
    m_n_current_speeker_id = n_speeker_id;
    m_figures->SetSpeakerActive(n_speeker_id, emotion);
    m_speech->Say(speech);
}

void StoryPanel::TextOnMotion(bool b_main_text, const std::string& text) {
    SetText((b_main_text ? m_main_fade : m_sub_fade)->GetNode().Get<Label>(), text);
    Start(*this, b_main_text ? CoMainTextOnMotion() : CoSubTextOnMotion());
}

void StoryPanel::TitleOnMotion(const std::string& stage_name, const std::string& title) {
    SetText(m_stage_name, stage_name);
    SetText(m_stage_title, title);
    Start(*this, CoTitleOnMotion());
}

void StoryPanel::SceneOnMotion(const std::string& scene_name) {
    // PlayScene dereferences the scene, so the routine must not start without one.
    if (!m_stage->Scene()) return Log::Error("Story Scene is NULL : {0}", scene_name);
    Start(*this, CoSceneOnMotion());
}

void StoryPanel::UnloadAssets(AssistantPanel* next_panel) {
    if (IsShown()) return;
    m_figures->Release();
    m_stage->Release();
    AssistantPanel::UnloadAssets(next_panel);
}

void StoryPanel::Init() {
    AddPreLoadAtlasList(GameData::SpriteType::STORY_THUMB);
    m_speech->on_written.Add(this, [this] {
        if (const Ref<CharStoryWdgt> speaker = m_figures->Find(m_n_current_speeker_id)) speaker->UpdateLips(false);
    });
}

void StoryPanel::MotionClear() const {
    m_stage->BackgroundOffMotion();
    m_stage->ModalMotion(false);
    m_figures->HideAll();
    m_speech->Hide();
}

// The answer flag is cleared first, so an earlier tap doesn't count, but one during the fade-in
// does, and the text then goes as soon as it is fully there. The ruler is answered last: its next
// step could draw at once, and MotionClear would wipe that.
Routine StoryPanel::CoMainTextOnMotion() {
    StoryMgr::inst()->Ruler().m_b_need_wait_input = true;
    m_b_wait_input_main_text = false;
    SetShown(m_main_text, true);
    co_await Fade(*m_main_fade, true);
    // In the auto mode CoAutoProgress sets the flag in place of a tap.
    SetShown(m_arrow, !LocalData().m_b_story_auto_prog);
    co_await Wait::Until([this] { return m_b_wait_input_main_text; });
    SetShown(m_arrow, false);
    co_await Fade(*m_main_fade, false);
    SetShown(m_main_text, false);
    MotionClear();
    StoryMgr::inst()->Ruler().m_b_input_on = true;
}

// It asks for no answer, so the ruler doesn't wait for its end. With a fade of 0.5 seconds,
// MotionClear comes after 0.5 + 1.5 + 0.5 = 2.5 seconds; if the step lasts less, that wipes what
// the next one has drawn.
Routine StoryPanel::CoSubTextOnMotion() {
    SetShown(m_sub_text, true);
    co_await Fade(*m_sub_fade, true);
    co_await Wait::Seconds(SUB_TEXT_SECONDS);
    co_await Fade(*m_sub_fade, false);
    SetShown(m_sub_text, false);
    MotionClear();
}

Routine StoryPanel::CoTitleOnMotion() {
    ActiveButtonSkip(false);
    SetShown(m_title, true);
    m_title->Play();
    co_await Wait::Seconds(m_title->Length());
    SetShown(m_title, false);
}

Routine StoryPanel::CoSceneOnMotion() {
    const InputHold hold;
    // Read before it is hidden, so a toggle that was already away stays away.
    const bool showed_auto = m_tgl_auto->GetNode().IsActiveSelf();
    // The scene lies below the panel, and a background left on would cover it.
    MotionClear();
    ActiveButtonSkip(false);
    SetShown(m_tgl_auto, false);
    co_await m_stage->PlayScene();
    SetShown(m_tgl_auto, showed_auto);
}
