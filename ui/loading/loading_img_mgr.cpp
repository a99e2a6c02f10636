/*
 * Keeps a list of shows and the one screen that stands for them. A show adds an entry with an
 * input hold, and opens its screen unless one at least as strong is up. A hide removes one entry
 * of its owner, and removing the last plays the closing. Strength is the order of the enum, where
 * the smaller value is stronger. A running fade keeps its callback in m_fade_end, and FinishFade
 * settles it before the screen changes.
 */
#include "ui/loading/loading_img_mgr.h"

#include <algorithm>

#include "base/log.h"
#include "platform/device/random.h"
#include "platform/loop/clock.h"
#include "platform/tween/tweens.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/widget.h"
#include "ui/announcements/guide_notice_mgr.h"
#include "ui/assistant_panel.h"
#include "ui/base/layering.h"
#include "ui/loading/loading_blur_wdgt.h"
#include "ui/loading/loading_wdgt.h"
#include "ui/manager/gui_mgr.h"

REGISTER_COMPONENT(LoadingImgMgr);

namespace {

using enum LoadingImgType;

constexpr int LINE_HEIGHT = 10;
// The lines overlap, so that no gap shows.
constexpr int LINE_OVERLAP = 8;
// Both the length of a line's motion and the longest delay before it.
constexpr float WAVE_SECONDS = 0.2f;
constexpr float SHUTTER_SECONDS = 0.3f;
constexpr float SHUTTER_FADE_SECONDS = 0.1f;
// So many frames let a screen be drawn before the work begins, or after it has ended.
constexpr int SETTLING_FRAMES = 3;

// The forced blur has no widget of its own.
LoadingImgType WidgetTypeOf(LoadingImgType type) {
    return type == loading_blur_force ? loading_blur : type;
}

// The enum's name is part of the template's name, so one can't be renamed without the other.
std::string TemplateOf(LoadingImgType type) {
    return Text::Fill("wdgt_{0}", type);
}

Routine WaitFrames(int count) {
    for (int i = 0; i < count; ++i) co_await Wait::EndOfFrame();
}

void Call(const LoadingImgMgr::Callback& callback) {
    if (callback) Guarded(callback);
}

}  // namespace

Job<> ShowLoadingUntil(const Job<>& end, LoadingImgType type) {
    const Job<> gone;
    // Only the address matters: it marks this show, so that no other hide can take it back.
    const auto owner = std::make_shared<int>();
    LoadingImgMgr::inst()->ShowModalLoadingScreen(type, {}, owner);
    end.Then([gone, owner] {
        const Ref<LoadingImgMgr> screens = LoadingImgMgr::inst();
        // The screens may be gone when the work ends. The job must finish even then, or whoever
        // awaits it would wait for good.
        screens ? screens->HideModalLoadingScreen([gone] { gone.Finish(); }, owner) : gone.Finish();
    });
    return gone;
}

Job<> ShowLoading(LoadingImgType type) {
    const Job<> job;
    LoadingImgMgr::inst()->ShowModalLoadingScreen(type, [job] { job.Finish(); });
    return job;
}

Job<> HideLoading() {
    const Job<> job;
    LoadingImgMgr::inst()->HideModalLoadingScreen([job] { job.Finish(); });
    return job;
}

Job<> ClearLoading() {
    const Job<> job;
    LoadingImgMgr::inst()->ClearModalLoadingScreen([job] { job.Finish(); });
    return job;
}

void LoadingImgMgr::Open() {
    Layering::SetDepth(*uiPanel(), uiPanel()->Depth());
    // The imported widgets come first, because the black lines are copied from one inside the
    // wave's widget.
    RegisterImportedImgs();
    RegisterBlackLines();
}

void LoadingImgMgr::RegisterExportedImgs() {
    for (const LoadingImgType type : ValuesOf<LoadingImgType>()) {
        if (!m_d_loading_widgets.contains(WidgetTypeOf(type))) CreateLoadingImg(WidgetTypeOf(type));
    }
}

void LoadingImgMgr::ShowModalLoadingScreen(LoadingImgType lit, Callback cb_on_complete, Owner owner) {
    // A fade that went on would take the stronger screen with it.
    if (lit < m_img_type) FinishFade();
    // The show is counted even if its screen doesn't appear: its hide will look for the entry, and
    // input stays locked meanwhile.
    m_shows.push_back({std::move(owner), std::make_shared<InputHold>()});
    // While loading is up, a request for Progress counts as covered and calls back at once. The
    // same type again is covered, too.
    const bool is_covered = isLoadingImgActive() && lit >= m_img_type;
    const Ref<UiBase> widget = is_covered ? nullptr : GetLoadingImgUiBase(lit);
    if (!widget) return Call(cb_on_complete);

    // The type is set before the opening starts, because PlayOpening reads it from m_img_type.
    SetLoadingImgType(lit);
    Start(*this, PlayOpening(widget, std::move(cb_on_complete)));
}

void LoadingImgMgr::HideModalLoadingScreen(Callback cb_on_complete, const Owner& owner) {
    // This hide may be the last, so a running fade is settled first. That runs its callback, which
    // may change the shows, so the search comes after it.
    if (m_shows.size() <= 1) FinishFade();
    const auto own = std::ranges::find(m_shows, owner, &Show::owner);
    if (own == m_shows.end()) return Call(cb_on_complete);
    // The hold is taken out before the entry is erased, so that input stays locked until the
    // closing is through.
    const std::shared_ptr<InputHold> hold = std::move(own->hold);
    m_shows.erase(own);
    if (isLoadingImgActive() && m_shows.empty()) {
        Start(*this, PlayClosing(GetLoadingImgUiBase(m_img_type), hold, std::move(cb_on_complete)));
        return;
    }
    hold->Release();
    Call(cb_on_complete);
}

void LoadingImgMgr::ClearModalLoadingScreen(Callback cb_on_complete) {
    while (std::ranges::count(m_shows, nullptr, &Show::owner) > 1) HideModalLoadingScreen();
    // The last hide carries the callback. With three shows without an owner, the loop takes two
    // and this the third; with none, it calls back at once. Shows that have an owner stay.
    HideModalLoadingScreen(std::move(cb_on_complete));
}

bool LoadingImgMgr::isLoadingImgActive() const {
    return std::ranges::any_of(m_d_loading_widgets,
                               [](const auto& entry) { return entry.second && entry.second->IsShown(); });
}

bool LoadingImgMgr::CoversTopPanel() const {
    const Ref<AssistantPanel> top = GuiMgr::inst()->GetCurrentPanel();
    // A panel counts as free only when it lies strictly above the screens. At the same depth, or
    // with no panel at all, the answer is that of isLoadingImgActive.
    return isLoadingImgActive() && !(top && top->Depth() > uiPanel()->Depth());
}

void LoadingImgMgr::SetLoadingImgType(LoadingImgType lit) {
    FinishFade();
    // A type without a widget falls back to the fade.
    m_img_type = GetLoadingImgUiBase(lit) ? lit : TransitionFade;
    ShowOnlyWidget(GetLoadingImgUiBase(m_img_type));
    // An earlier fade-out may have left the panel at 0, which would hide the new screen.
    uiPanel()->SetAlpha(1);
}

Ref<UiBase> LoadingImgMgr::GetLoadingImgUiBase(LoadingImgType lit) {
    const auto entry = m_d_loading_widgets.find(WidgetTypeOf(lit));
    if (entry == m_d_loading_widgets.end()) return nullptr;
    // A widget that has gone is made again under the same key. Writing to an existing key keeps
    // the iterator valid, so the line below reads the new one.
    if (!entry->second) CreateLoadingImg(entry->first);
    return entry->second;
}

Ref<Panel> LoadingImgMgr::uiPanel() const {
    return GetNode().Get<Panel>();
}

void LoadingImgMgr::RegisterImportedImgs() {
    for (const LoadingImgType type : ValuesOf<LoadingImgType>()) {
        if (const Ref<Node> node = GetNode().FindChild(TemplateOf(type))) Enter(type, node->GetOrAdd<UiBase>());
    }
}

void LoadingImgMgr::RegisterBlackLines() {
    const Node& first = *GetLoadingImgUiBase(TransitionWave)->GetNode().FindBelow("spr_black_line");
    m_l_black_lines = {first.Get<Widget>()};
    // A height of 1080 needs 108 lines, the first included.
    while (std::ssize(m_l_black_lines) * LINE_HEIGHT < GuiMgr::inst()->GetScaledFullHeight()) {
        m_l_black_lines.push_back(first.Copy(first.Parent())->Get<Widget>());
    }
}

void LoadingImgMgr::CreateLoadingImg(LoadingImgType lit) {
    const Ref<UiBase> widget = CreateWidget(TemplateOf(lit), &GetNode());
    if (!widget) Log::Error("Can't Create LoadingImg, LoadingImgType : {0},  assetName : {1}", lit, TemplateOf(lit));
    // A failure is entered as null, so GetLoadingImgUiBase tries again at the next request.
    Enter(lit, widget);
}

void LoadingImgMgr::Enter(LoadingImgType lit, UiBase* widget) {
    m_d_loading_widgets[lit] = widget;
    if (widget) widget->SetUp();
    SetShown(widget, false);
}

void LoadingImgMgr::ShowOnlyWidget(const UiBase* shown) const {
    for (const auto& [type, widget] : m_d_loading_widgets) SetShown(widget, false);
    SetShown(shown, true);
}

Routine LoadingImgMgr::PlayOpening(Ref<UiBase> widget, Callback callback) {
    // The type is copied, because another show may change m_img_type during the waits.
    const LoadingImgType type = m_img_type;
    switch (type) {
        case loading:
            if (GuideNoticeMgr* notices = GuideNoticeMgr::inst()) notices->StopNotice();
            Guarded([&] { widget.As<LoadingWdgt>()->Open(); });
            co_await WaitFrames(SETTLING_FRAMES);
            break;
        case loading_blur_force:
        case loading_blur:
            // PlayClosing switches the touch effect on again.
            GuiMgr::inst()->m_b_is_active_touch_effect = false;
            Guarded([&] { widget.As<LoadingBlurWdgt>()->Show(type == loading_blur_force); });
            co_await Wait::EndOfFrame();
            break;
        // The fade takes the callback along and the routine ends here, so the call below the
        // switch doesn't repeat it.
        case TransitionFade: co_return BeginFade(0, 1, [callback] { Call(callback); });
        case TransitionWave: co_await DirectWaveTo(-GuiMgr::inst()->GetScaledFullWidth(), 0); break;
        case TransitionShutter: co_await DirectShutter(widget->GetNode(), true); break;
        default: co_await WaitFrames(SETTLING_FRAMES);
    }
    Call(callback);
    // A wipe that has been hidden meanwhile is moving away, and goes off when it is through.
    if ((type == TransitionWave || type == TransitionShutter) && !m_shows.empty()) SetShown(widget, false);
}

// A screen that moves away calls back first; one that is switched off, last.
Routine LoadingImgMgr::PlayClosing(Ref<UiBase> widget, std::shared_ptr<InputHold> hold, Callback callback) {
    const LoadingImgType type = WidgetTypeOf(m_img_type);
    // The copy of the hold keeps input locked until the motion has ended.
    const auto end_motion = [widget, hold, callback] {
        Call(callback);
        SetShown(widget, false);
        hold->Release();
    };
    // FinishFade may run this end early, and the widget and the hold are then settled just the
    // same.
    if (type == TransitionFade) co_return BeginFade(1, 0, end_motion);
    if (type == TransitionWave || type == TransitionShutter) {
        co_await (type == TransitionWave ? DirectWaveTo(0, GuiMgr::inst()->GetScaledFullWidth())
                                         : DirectShutter(widget->GetNode(), false));
        co_return end_motion();
    }
    // A still screen goes off first. The frames that follow let the game be drawn without it,
    // before input returns and the caller goes on.
    SetShown(widget, false);
    co_await WaitFrames(type == loading_blur ? 1 : SETTLING_FRAMES);
    hold->Release();
    if (GuideNoticeMgr* notices = GuideNoticeMgr::inst(); notices && type == loading) notices->ResumeNotice();
    if (type == loading_blur) GuiMgr::inst()->m_b_is_active_touch_effect = true;
    Call(callback);
}

Routine LoadingImgMgr::DirectWaveTo(float from_x, float to_x) {
    const GuiMgr& gui = *GuiMgr::inst();
    // The first line lies against the upper edge: at a height of 1080 its centre is 540 + 5 - 10 =
    // 535, and the next is at 525.
    int y = gui.GetScaledFullHeight() / 2 + LINE_HEIGHT / 2 - LINE_HEIGHT;
    for (const Ref<Widget> line : m_l_black_lines) {
        // The first line starts at once and the last after the full delay, so the wave takes twice
        // WAVE_SECONDS, which is the wait below.
        const float delay = line == m_l_black_lines.front()  ? 0
                            : line == m_l_black_lines.back() ? WAVE_SECONDS
                                                             : Random::Real(0, WAVE_SECONDS);
        line->SetSize(gui.GetScaledFullWidth(), LINE_HEIGHT + LINE_OVERLAP);
        // A motion left from an earlier wave would pull the line away from its new course.
        Tweens::KillOn(&line->GetNode());
        line->GetNode().SetLocalPosition(Vec3(from_x, y, 0));
        Tweens::MoveLocal(&line->GetNode(), Axis::X, to_x, WAVE_SECONDS).SetDelay(delay);
        y -= LINE_HEIGHT;
    }
    co_await Wait::Seconds(2 * WAVE_SECONDS);
}

Routine LoadingImgMgr::DirectShutter(Ref<Node> shutter, bool closes) {
    const int width = GuiMgr::inst()->GetScaledFullWidth(), height = GuiMgr::inst()->GetScaledFullHeight();
    // At a width of 1000 a board is 2000 wide. Centred at 1500 it begins at 500, the edge of the
    // screen; centred at 500 it reaches from -500 to 1500 and covers the screen alone.
    const float open = 1.5f * width, shut = 0.5f * width;
    for (const auto& [name, side] : {std::pair("spr_board_left", -1), std::pair("spr_board_right", 1)}) {
        const Ref<Node> board = shutter->FindBelow(name);
        board->Get<Widget>()->SetSize(2 * width, 2 * height);
        Tweens::KillOn(board);
        board->SetLocalPosition(Vec3(side * (closes ? open : shut), 0, 0));
        Tweens::MoveLocal(board, Axis::X, side * (closes ? shut : open), SHUTTER_SECONDS);
    }
    Widget* whole = shutter->Get<Widget>();
    Tweens::KillOn(whole);
    // The last opening of the shutter has faded the whole to 0.
    whole->SetAlpha(1);
    // The fade starts after 0.2 seconds and so ends together with the boards' motion at 0.3.
    if (!closes) Tweens::Fade(whole, 0, SHUTTER_FADE_SECONDS).SetDelay(SHUTTER_SECONDS - SHUTTER_FADE_SECONDS);
    co_await Wait::Seconds(SHUTTER_SECONDS);
}

void LoadingImgMgr::BeginFade(float from, float to, Callback on_end) {
    // The callback is stored before the routine starts, since a filled m_fade_end is what marks a
    // fade as running.
    m_fade_end = std::move(on_end);
    m_fade = Start(*this, Fade(from, to));
}

Routine LoadingImgMgr::Fade(float from, float to) {
    for (float time = 0; time < FADE_SECONDS; time += Clock::RealDelta()) {
        uiPanel()->SetAlpha(Lerp(from, to, Eased(Ease::SineInOut, time / FADE_SECONDS)));
        co_await Wait::NextFrame();
    }
    // The loop stops short of the end value, so it is set exactly here.
    uiPanel()->SetAlpha(to);
    // The member is emptied before the call, because the callback may begin another fade and store
    // its own there.
    std::exchange(m_fade_end, nullptr)();
}

// Its callback may begin another.
void LoadingImgMgr::FinishFade() {
    // Each pass stops the routine and runs its callback early. The alpha stays where it was, and
    // SetLoadingImgType resets it for the next screen.
    while (m_fade_end) {
        m_fade.Stop();
        std::exchange(m_fade_end, nullptr)();
    }
}
