/*
 * Runs the life of a panel: its depth, its basic tweens with the top bar, and its way in and out.
 * Appear fades it in, lets the derived class fill it and starts CoEnter; Close and LeaveFor start
 * flows outside the panel, which play CoLeave and then pop it or run an action. A cover raised on
 * the way out is remembered in m_covers_way_out until LiftCover takes it down. Since a panel can
 * be hidden or destroyed during a wait, the flows look at it again after each one.
 */
#include "ui/assistant_panel.h"

#include <algorithm>

#include "platform/draw/atlas.h"
#include "platform/input/hit_area.h"
#include "platform/tween/node_tween.h"
#include "platform/tween/tweens.h"
#include "platform/widgets/bounds.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/widget.h"
#include "state/global_app.h"
#include "ui/atlases.h"
#include "ui/base/layering.h"
#include "ui/dialog.h"
#include "ui/input_lock.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/manager/gui_mgr.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

REGISTER_COMPONENT(AssistantPanel);

using Kiln::QUALITY_LV;

namespace {

constexpr float FADE_SECONDS = 0.5f;
constexpr float FIGURE_CLIP_WIDTH = 700;
constexpr Vec2 FIGURE_SPIN_AREA(240, 600);

// Without the app the answer is LOW rather than BROKEN, so SetUi3DCharForBrokenAndroid changes
// nothing.
QUALITY_LV Quality() {
    const GlobalApp* app = GlobalApp::inst();
    return app ? app->m_rqs.qualityLv() : QUALITY_LV::LOW;
}

// The whole time from the start: a delay of 0.2 and a duration of 0.5 make 0.7. None counts as 0,
// so that the first real tween can win the comparison in PlayBasicTween.
float LengthOf(const NodeTween* tween) {
    return tween ? tween->delay + tween->duration : 0;
}

}  // namespace

int AssistantPanel::Depth() const {
    return m_ui_panel->Depth();
}

void AssistantPanel::SetDepthRecursive(int prev_max_depth) {
    Layering::SetDepth(*m_ui_panel, prev_max_depth + Layering::PANEL_STEP);
    Layering::PlaceContents(*m_ui_panel);
}

int AssistantPanel::GetMaxDepth() const {
    // Starts from its own depth, which is the answer when there are no inner panels.
    int highest = Depth();
    for (const Panel* inner : GetNode().GetAllBelow<Panel>()) highest = std::max(highest, inner->Depth());
    return highest;
}

void AssistantPanel::SetPanelDepth(Panel& panel, int depth) {
    Layering::SetDepth(panel, depth + 1);
}

Job<AssetRef<Atlas>> AssistantPanel::LoadAtlasAsync(std::string name) {
    // Counted up before the callback is attached, as an atlas at hand has its job finished
    // already. CoGoOut waits for the count to come back to 0.
    ++m_pending_atlases;
    const Job<AssetRef<Atlas>> job = LoadAtlasLater(std::move(name));
    job.Then(this, [this](const AssetRef<Atlas>& atlas) {
        // A failed load counts down as well, or the panel could never be left.
        --m_pending_atlases;
        if (atlas && !std::ranges::count(m_l_preload_atlas, atlas)) m_l_preload_atlas.push_back(atlas);
    });
    return job;
}

void AssistantPanel::Close(int outcome) {
    StartFlow(CoClose(this, outcome));
}

void AssistantPanel::LeaveFor(std::function<void()> action) {
    StartFlow(CoLeaveFor(this, std::move(action)));
}

Rect AssistantPanel::CalcClipArea(const Panel& panel) {
    return Bounds::Mapped(panel.FinalRegion(), panel.GetNode().ToWorld());
}

// Plays or jumps the tweens and returns a job that hangs on the one that ends last. With nothing
// to wait for, because the motion is immediate or no tween has any length, the job has ended on
// return.
Job<> AssistantPanel::PlayBasicTween(BasicMotion motion) {
    NodeTween* longest = nullptr;
    for (NodeTween* tween : m_l_basic_tween) {
        if (!tween || !tween->GetNode().IsActiveSelf()) continue;
        if (motion.immediately) {
            motion.forward ? tween->StopAtEnd() : tween->StopAtStart();
        } else {
            tween->Replay(motion.forward);
            if (LengthOf(tween) > LengthOf(longest)) longest = tween;
        }
    }
    if (motion.with_top_bar) MoveTopBar(motion);

    const Job<> ended;
    if (longest) {
        // Disappear clears this callback, so the job of a motion cut off by hiding never ends.
        // Await it in a routine of the panel, which ends with the hiding too.
        longest->on_finished.AddOnce([ended] { ended.Finish(); });
    } else {
        ended.Finish();
    }
    return ended;
}

void AssistantPanel::ResetBasicTween() {
    for (NodeTween* tween : m_l_basic_tween) {
        if (tween) tween->StopAtStart();
    }
}

void AssistantPanel::AddPreLoadAtlasList(GameData::SpriteType type) {
    for (std::string& name : AtlasNamesOf(type)) m_l_preload_atlas_names.push_back(std::move(name));
}

void AssistantPanel::SetUi3DCharForBrokenAndroid(const Widget& texture, Node& parent, Node* spin) const {
    // On other devices the figure stays in its texture, and nothing here is touched.
    if (Quality() != QUALITY_LV::BROKEN) return;
    Panel& panel = *parent.GetOrAdd<Panel>();
    panel.SetClips(true);
    panel.SetSoftness({});
    panel.SetBaseRegion({}, {FIGURE_CLIP_WIDTH, texture.Size().y});
    // One above the panel itself: at a depth of 40 the figure's panel gets 41.
    SetPanelDepth(panel, Depth());
    if (HitBox* box = spin ? spin->Get<HitBox>().Get() : nullptr) box->size = FIGURE_SPIN_AREA;
}

void AssistantPanel::Prepare() {
    m_kind = KindOfTemplate(GetNode().Name());
    m_ui_panel = GetNode().GetOrAdd<Panel>();
    m_b_enable_topbar = top_bar != TopBarUse::None;
    for (const Ref<NodeTween> tween : GetNode().GetAllBelow<NodeTween>()) {
        if (tween->group == BASIC_TWEEN_GROUP) m_l_basic_tween.push_back(tween);
    }
}

// The order matters: the derived class fills the panel first, then the sliding tweens jump to
// their start, and the way in plays them forward from there.
void AssistantPanel::Appear() {
    FadeIn();
    // A sliding bar counts as absent until MoveTopBar brings it in.
    if (top_bar == TopBarUse::Sliding) m_b_enable_topbar = false;
    Guarded([this] { OnEnableProcess(); });
    if (top_bar == TopBarUse::Sliding) PlayBasicTween({.forward = false, .immediately = true});
    // By now it may have brought up a screen that hides it.
    if (IsShown()) Enter();
}

// A motion that was cut off must not report at the next show.
void AssistantPanel::Disappear() {
    for (NodeTween* tween : m_l_basic_tween) {
        if (tween) tween->on_finished.Clear();
    }
    OnDisableProcess();
}

void AssistantPanel::OnUnhandledClick() {
    Dialog::TellNotReady();
}

// On real time, or a dialog over a paused game would never be seen.
void AssistantPanel::FadeIn() {
    if (!m_b_use_fade_motion || Quality() < QUALITY_LV::MID) return;
    uiPanel()->SetAlpha(0);
    Tweens::Fade(uiPanel().Get(), 1, FADE_SECONDS).SetRealTime();
}

void AssistantPanel::Enter() {
    // Each way in gets a new handle, by which CoLeaveFor can tell whether the panel has come in
    // again.
    m_way_in.Stop();
    m_way_in = Start(*this, CoEnter());
}

Routine AssistantPanel::CoEnter() {
    if (top_bar != TopBarUse::Sliding) co_return;
    {
        // The block ends this hold before CoSlideIn, which takes one of its own.
        const InputHold hold;
        co_await Wait::NextFrame();
    }
    co_await CoSlideIn();
}

Routine AssistantPanel::CoLeave() {
    if (top_bar != TopBarUse::Sliding) co_return;
    co_await CoSlideOut();
    // The cover comes up once the slide has ended, so the motion stays visible.
    co_await CoverWayOut();
}

Routine AssistantPanel::CoSlideIn() {
    const InputHold hold;
    co_await PlayBasicTween({.with_top_bar = true});
}

Routine AssistantPanel::CoSlideOut() {
    const InputHold hold;
    co_await PlayBasicTween({.forward = false, .with_top_bar = true});
}

void AssistantPanel::Pop(int outcome) {
    GuiMgr::inst()->ClosePanel(Kind(), outcome);
}

Job<> AssistantPanel::CoverWayOut() {
    // Marks the cover as this panel's, so that LiftCover doesn't hide a loading image that the
    // panel never raised.
    m_covers_way_out = true;
    return ShowLoading(LoadingImgType::loading_blur_force);
}

// Hiding a panel ends its routines, so these belong to the manager.
Routine AssistantPanel::CoClose(Ref<AssistantPanel> panel, int outcome) {
    InputHold hold;
    co_await CoGoOut(panel);
    // The panel may have been destroyed during its way out.
    if (!panel) co_return;
    Guarded([&] { panel->Pop(outcome); });
    // Let go before the wait, or the input would stay locked until the panel is hidden.
    hold.Release();
    co_await Wait::Until([panel] { return !panel || !panel->IsShown(); });
    LiftCover(panel);
}

// The cover stays until the panel has gone or lies under a pop-up, or whoever leads on has taken it away. A way that
// leads back to the same panel has brought it in again already.
Routine AssistantPanel::CoLeaveFor(Ref<AssistantPanel> panel, std::function<void()> action) {
    const auto is_gone = [panel] { return !panel || !panel->IsShown(); };
    const auto is_below = [panel] {
        const Ref<AssistantPanel> top = FindPanel(CurrentPanelType());
        return top && top != panel && top->IsShown();
    };
    InputHold hold;
    co_await CoGoOut(panel);
    if (is_gone()) co_return;
    // Noted before the action runs. If the action shows this panel again, Enter replaces the
    // handle, and the comparison at the end prevents a second way in.
    const RoutineHandle way_in = panel->m_way_in;
    Guarded(action);
    hold.Release();
    co_await Wait::Until([=] { return is_gone() || is_below() || !LoadingImgMgr::inst()->isLoadingImgActive(); });
    LiftCover(panel);
    // Below a pop-up the panel waits here until it is on top again. If the action led nowhere,
    // this passes at once and the panel comes in again.
    co_await Wait::Until([=] { return is_gone() || CurrentPanelType() == panel->Kind(); });
    if (!is_gone() && panel->m_way_in == way_in) panel->Enter();
}

// Waits for pending atlases under a loading image, and then runs the way out. It may return with
// the panel hidden or gone, so callers must check.
Routine AssistantPanel::CoGoOut(Ref<AssistantPanel> panel) {
    if (panel->IsLoadingAtlases()) {
        co_await ShowLoading(LoadingImgType::loading_blur_force);
        co_await Wait::Until([panel] { return !panel || !panel->IsLoadingAtlases(); });
        co_await HideLoading();
    }
    if (!panel || !panel->IsShown()) co_return;
    // The way out is a routine of the panel and ends when that is hidden. Waiting on the handle
    // rather than on the tweens' job lets this flow go on in that case too.
    const RoutineHandle way_out = Start(*panel, panel->CoLeave());
    co_await Wait::Until([way_out] { return !way_out.IsRunning(); });
}

void AssistantPanel::LiftCover(AssistantPanel* panel) {
    // The mark is cleared as it is read, so one cover is lifted once, however often this is
    // called.
    if (panel && std::exchange(panel->m_covers_way_out, false)) HideLoading();
}

void AssistantPanel::MoveTopBar(BasicMotion motion) {
    m_b_enable_topbar = motion.forward;
    if (!motion.forward) {
        HideTopBar();
        return;
    }
    ShowTopBar(
        {.plays_tween = !motion.immediately, .summon_stone = motion.summon_stone, .immediately = motion.immediately});
}
