/*
 * Gives screens free functions in front of GuiMgr, its ruler and the widget pool. Most of the work
 * is in OpenPanel, which locks the input, loads the panel, fills it while hidden, pushes it and
 * passes its result on. The functions that call GuiMgr without a check need it to exist; FindPanel
 * and DespawnWidget cope without their manager.
 */
#include "ui/panels.h"

#include <algorithm>

#include "base/texts.h"
#include "core/assets/pool_mgr.h"
#include "platform/native/browser.h"
#include "ui/assistant_panel.h"
#include "ui/dialog.h"
#include "ui/input_lock.h"
#include "ui/interface.h"
#include "ui/loading.h"
#include "ui/manager/gui_mgr.h"
#include "ui/panel_type.h"

namespace {

constexpr ImportedText NO_BROWSER{214};

}  // namespace

WhenClosed OpenPanel(GAME_PANEL_TYPE kind, Showing showing, std::function<void(AssistantPanel&)> fill) {
    const WhenClosed outcome;
    const Ref<GuiMgr> gui = GuiMgr::inst();
    // Shared by the copies of the callback, and released at its end whether or not the panel came.
    const auto hold = std::make_shared<InputHold>();
    const bool is_covered = showing.is_heavy && gui->NeedsLoading(kind);
    const auto push = [=](Ref<AssistantPanel> panel) {
        // A fill that fails under Guarded counts like a panel that couldn't be loaded, so a
        // half-filled panel is never shown.
        const bool is_ready = panel && (!fill || Guarded([&] { fill(*panel); }));
        if (!is_ready) {
            GiveWayBack();
            ClearLoading();
        }
        if (showing.is_only) {
            // Going to the lobby instead keeps the history from being left without a screen. The
            // outcome ends right away here, not when the panel closes.
            gui->GotoPanel(is_ready ? kind : GAME_PANEL_TYPE::LOBBY);
            outcome.Finish();
        } else {
            // An entry of no kind goes at once, and so shows what is below.
            gui->PushPanel(is_ready ? kind : GAME_PANEL_TYPE::None, showing).Then([outcome](int result) {
                outcome.Finish(result);
            });
        }
        // Only after the push, so that the cover stays until the panel has been handed over.
        if (is_covered) HideLoading();
        hold->Release();
    };
    if (is_covered) {
        // The load starts once the blur is up, so the work happens behind it.
        ShowLoading(LoadingImgType::loading_blur_force).Then(gui.Get(), [=] {
            gui->PreRegistPanel(kind, true).Then(push);
        });
    } else {
        (showing.is_passing ? MakePanelAsync(kind) : LoadPanel(kind)).Then(push);
    }
    return outcome;
}

Ref<AssistantPanel> FindPanel(GAME_PANEL_TYPE kind) {
    const GuiMgr* gui = GuiMgr::inst();
    return gui ? gui->GetPanel(kind) : nullptr;
}

Job<Ref<AssistantPanel>> LoadPanel(GAME_PANEL_TYPE kind, bool b_need_check_asset) {
    return GuiMgr::inst()->PreRegistPanel(kind, b_need_check_asset);
}

WhenClosed PushPanel(GAME_PANEL_TYPE kind, Showing showing) {
    return GuiMgr::inst()->PushPanel(kind, showing);
}

void ReturnToPanel(GAME_PANEL_TYPE kind) {
    // With SHOP right below the top, the top is closed and SHOP comes back with the history
    // beneath it. Otherwise SHOP becomes the only entry.
    PreviousPanelType() == kind ? ClosePanel(CurrentPanelType()) : GotoPanel(kind);
}

void GotoPanel(GAME_PANEL_TYPE kind) {
    GuiMgr::inst()->GotoPanel(kind);
}

void LeaveWithNextScreen(bool on) {
    GuiMgr::inst()->LeaveWithNextScreen(on);
}

void EmptyHistory(GAME_PANEL_TYPE first, GAME_PANEL_TYPE stays_shown) {
    GuiMgr::inst()->GotoPanelOnlyHistory(first, stays_shown);
}

void GiveWayBack() {
    LeaveWithNextScreen(false);
    for (const auto& entry : GuiMgr::inst()->Ruler().History()) {
        const Ref<AssistantPanel> panel = FindPanel(entry->panel_type);
        // Marks the entry as one whose panel was hidden, so that it is activated when it comes
        // back to the top.
        if (panel && !panel->IsShown()) entry->b_set_active = true;
    }
}

void ClosePanel(GAME_PANEL_TYPE kind) {
    GuiMgr::inst()->ClosePanel(kind);
}

void CloseAllAbove(GAME_PANEL_TYPE kind) {
    // A copy, since closing changes the ruler's history during the loop.
    const auto history = GuiMgr::inst()->Ruler().History();
    const auto own = std::ranges::find(history.rbegin(), history.rend(), kind, &Kiln::PanelStackParam::panel_type);
    if (own == history.rend()) return;
    // Works from the top down, because ClosePanel takes the topmost of a kind. In LOBBY, SHOP, A,
    // B a call for SHOP closes B, then A; a kind that isn't there closes nothing.
    for (auto above = history.rbegin(); above != own; ++above) ClosePanel((*above)->panel_type);
}

void HideAllPanels() {
    GuiMgr::inst()->HideAllPanels();
}

void ShowTopBar(TopBarShowing showing) {
    GuiMgr::inst()->ShowTopBar(showing);
}

Job<> HideTopBar() {
    return GuiMgr::inst()->HideTopBar();
}

GAME_PANEL_TYPE CurrentPanelType() {
    return GuiMgr::inst()->GetCurrentPanelType();
}

GAME_PANEL_TYPE PreviousPanelType() {
    return GuiMgr::inst()->PeekPrevPanel();
}

PanelEntry TopOfHistory() {
    return GuiMgr::inst()->Ruler().Peek();
}

Vec2 InterfaceSize() {
    return Vec2(GuiMgr::inst()->GetScaledFullWidth(), GuiMgr::inst()->GetScaledFullHeight());
}

Ref<UiBase> CreateWidget(std::string_view template_name, Node* parent) {
    return GuiMgr::inst()->Ruler().CreateWidget(template_name, parent);
}

void DespawnWidget(UiBase* widget) {
    Kiln::PoolMgr* pool = Kiln::PoolMgr::inst();
    if (widget && pool) pool->Despawn(&widget->GetNode());
}

void ShowBrowser(const std::string& url) {
    if (!Browser::Open(url)) Dialog::Tell(NO_BROWSER(url));
}

RoutineHandle StartFlow(Routine flow) {
    // GuiMgr owns the routine, so hiding or destroying a panel doesn't stop it.
    return Start(*GuiMgr::inst(), std::move(flow));
}
