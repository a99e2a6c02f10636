// The panel manager: start-up, registration and the work of each frame.
#include "ui/manager/gui_mgr.h"

#include <algorithm>

#include "base/log.h"
#include "core/effects/eff_prf_data.h"
#include "core/effects/effect_mgr.h"
#include "core/game_layers.h"
#include "core/native/notification_mgr.h"
#include "platform/device/device.h"
#include "platform/input/input.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/root.h"
#include "state/game_states.h"
#include "state/global_app.h"
#include "ui/atlases.h"
#include "ui/base/ku_play_sound.h"
#include "ui/base/layering.h"
#include "ui/dialog.h"
#include "ui/dialogs/common_modal_panel.h"
#include "ui/hooks.h"
#include "ui/input_lock.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/panel_type.h"
#include "ui/top_bar/common_top_bar_panel.h"
#include "ui/widgets/folding_widget.h"

REGISTER_COMPONENT(GuiMgr);

using namespace Kiln;

namespace {

// One common screen leaves a seam at the authored height.
constexpr Vec2 SEAMED_SCREEN(2960, 1440);
constexpr int SEAMLESS_HEIGHT = 1074;

constexpr std::string_view TOUCH_EFFECT = "eff_sys_basic_touch";
constexpr float TOUCH_EFFECT_SECONDS = 0.4f;

Vec2 ScreenSize() {
    return Vec2(Device::ScreenWidth(), Device::ScreenHeight());
}

// What opens over an urgent dialog must not hide it, so that comes back to the top. Over an error the input stays free
// too: screens and loading screens may wait for the very request that it asks about.
void KeepUrgentInReach(GuiMgr& gui) {
    // Looks from the top down for the first urgent entry, pushes it again if it is covered, and
    // then removes the old one. A history of lobby, error and screen becomes lobby, screen and
    // error.
    PanelRuler& ruler = gui.Ruler();
    const auto is_error = [](const PanelRuler::Entry& entry) { return entry->dialog->icon == NOTICE_TYPE::ERROR; };
    const auto is_urgent = [&](const PanelRuler::Entry& entry) {
        // The dialog is tested first because is_error reads through it. A leaving entry must not
        // be lifted: ClosePanel may still be waiting for the lobby's refresh before it pops that
        // very entry.
        return entry->dialog && (is_error(entry) || entry->dialog->stays_on_top) && !entry->is_leaving;
    };
    const auto found = std::ranges::find_if(ruler.History().rbegin(), ruler.History().rend(), is_urgent);
    if (found == ruler.History().rend()) return;
    // Holds the entry itself, since the push below can move the history's storage and leave the
    // iterator dangling.
    const PanelRuler::Entry urgent = *found;
    if (urgent != ruler.Peek()) {
        const PanelRuler::Entry again = ruler.PushPanel(urgent->panel_type, urgent->showing, urgent->dialog);
        // Whoever opened the dialog waits on the old entry's job. The swap hands that wait to the
        // new entry, so the pop finishes only the fresh job and the caller isn't told that the
        // dialog has closed.
        std::swap(again->closed, urgent->closed);
        ruler.PopPanel(urgent);
    }
    if (is_error(urgent) && gui.GetCurrentPanel() && gui.GetCurrentPanel()->IsShown()) KUCamera::ClearIgnoreAllEvents();
}

}  // namespace

void GuiMgr::Open() {
    m_panel_ruler.Open(*m_tf_panels, *m_tf_gui_object_pool);
    m_panel_ruler.m_on_after_show_panel = std::bind_front(&GuiMgr::OnAfterShowPanel, this);

    Root& root = *uiRoot();
    if (ScreenSize() == SEAMED_SCREEN) root.SetManualSize(root.ManualWidth(), SEAMLESS_HEIGHT);
    // Read after the height may have been changed, so a 2960 by 1440 screen has a content height
    // of 1074.
    m_n_content_width = root.ManualWidth();
    m_n_content_height = root.ManualHeight();

    RegistImportedPanels();
    // The panels are made again, with the new texts, when they are next wanted.
    GlobalApp::inst()->on_language_changed.Add(this, &GuiMgr::UnRegistAllPanel);
}

void GuiMgr::RegistExportedPanels() {
    RegistAboveHistory(GAME_PANEL_TYPE::COMMON_TOP_BAR, Layering::TOP_BAR_DEPTH);
    // Gives a panel only if it was made just now, so a repeated call doesn't start the
    // notifications again.
    if (RegistAboveHistory(GAME_PANEL_TYPE::INGAME_PUSH, Layering::PUSH_MESSAGE_DEPTH)) {
        NotificationMgr::inst()->StartNotification();
    }
    LoadingImgMgr::inst()->RegisterExportedImgs();
    KUPlaySound::s_is_ready = true;
    UnLoadUnusedAtlases();
}

void GuiMgr::OnBtnBack() {
    const Ref<AssistantPanel> panel = GetCurrentPanel();
    if (!panel) return;
    // The first unfolded menu takes the press, and the panel hears nothing of it. With one menu
    // open, the second press is the one that reaches OnClickBack.
    for (const Ref<FoldingWidget> menu : panel->GetNode().GetAllBelow<FoldingWidget>()) {
        if (menu->IsUnfolded()) return menu->Fold();
    }
    panel->OnClickBack();
}

Ref<Root> GuiMgr::uiRoot() const {
    return GetNode().Get<Root>();
}

void GuiMgr::RegistImportedPanels() {
    // Walks a copy of the list, so that a registration that moves a node can't upset the loop.
    for (Node* child : std::vector(m_tf_panels->Children().begin(), m_tf_panels->Children().end())) {
        AssistantPanel* panel = child->Get<AssistantPanel>();
        const GAME_PANEL_TYPE kind = KindOfTemplate(child->Name());
        if (!panel) {
            Log::Error("Not Panel Object : {0}", child->Name());
        } else if (kind == GAME_PANEL_TYPE::None) {
            Log::Error("The name is not defined in GAME_PANEL_TYPE : {0}", child->Name());
        } else if (kind == GAME_PANEL_TYPE::COMMON_MODAL) {
            // It is no part of the history.
            panel->SetUp();
            m_modal_panel = child->Get<CommonModalPanel>();
        } else {
            m_panel_ruler.RegistPanel(*panel);
            // UnRegistAllPanel spares these kinds, so the panels of the boot scene survive a
            // change of language.
            m_kept_kinds.insert(kind);
        }
    }
}

Ref<AssistantPanel> GuiMgr::RegistAboveHistory(GAME_PANEL_TYPE kind, int depth) {
    // None means that the panel was there already or that it couldn't be made; callers that need
    // the panel itself must ask GetPanel.
    if (GetPanel(kind)) return nullptr;
    const Ref<AssistantPanel> panel = RegisterSinglePanel(kind);
    if (!panel) return nullptr;
    panel->SetDepthRecursive(depth - Layering::PANEL_STEP);
    m_kept_kinds.insert(kind);
    return panel;
}

GAME_PANEL_TYPE GuiMgr::KindAt(size_t down) const {
    // Counts from the top, which is 0. With a single entry KindAt(1) is None, not an error.
    const Entry entry = m_panel_ruler.Peek(down);
    return entry ? entry->panel_type : GAME_PANEL_TYPE::None;
}

void GuiMgr::OnFrame() {
    // Comes before the back key, so that an Escape in the same frame meets the urgent dialog and
    // not what covered it.
    KeepUrgentInReach(*this);
    if (Input::KeyWentDown(Key::Escape) && !TakeBackKey()) return;
    PlayTouchEffect();
    WatchScreenSize();
}

// False when the key was not for the history.
bool GuiMgr::TakeBackKey() {
    if (KUCamera::ignoreAllEvents()) return false;
    if (GameStates::Get().IsTutorialPlaying()) {
        UiHooks::tutorial_back();
        return false;
    }
    OnBtnBack();
    return true;
}

void GuiMgr::PlayTouchEffect() const {
    // With the effect switched off there is no touch to look at, and the method ends on the next
    // line.
    const Touch* touch = m_b_is_active_touch_effect ? Input::FirstTouch() : nullptr;
    if (!touch || touch->phase != TouchPhase::Ended) return;
    const Vec3 point = m_ui_camera->ScreenToWorld(Vec3(touch->position));
    const Ref<Node> effect = EffectMgr::inst()->PlayEffect(TOUCH_EFFECT, point, TOUCH_EFFECT_SECONDS, true);
    if (!effect) return;
    // It stands outside the interface, but is measured in its units.
    effect->SetLocalScale(GetNode().WorldScale());
    // One step under the loading screens, so that they cover the effect too.
    effect->GetOrAdd<EffPrfDataOn2D>()->SetSortOrder(LoadingImgMgr::inst()->uiPanel()->SortingOrder() -
                                                     Layering::PANEL_STEP);
    effect->SetLayerOfSubtree(GameLayers::UI_TOUCH_EFF);
}

void GuiMgr::WatchScreenSize() {
    if (ScreenSize() == m_origin_resolution) return;
    UiHooks::on_screen_resized.Run();
    // Stored once the hook has run, so a resize is announced in one frame and not in those after
    // it.
    m_origin_resolution = ScreenSize();
}
