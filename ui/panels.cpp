#include "ui/panels.h"

#include "core/assets/pool_mgr.h"
#include "ui/assistant_panel.h"
#include "ui/gui_mgr.h"
#include "ui/input_lock.h"
#include "ui/loading/loading_img_mgr.h"

namespace {

// Whatever has made way for a screen that can't come is to be shown once it is on top again, be that below the notice
// of the damage. Nobody else lifts the cover.
void GiveWayBack(GuiMgr& gui) {
    for (const auto& entry : gui.Ruler().History()) {
        const Ref<AssistantPanel> panel = gui.GetPanel(entry->panel_type);
        if (panel && !panel->IsShown()) entry->b_set_active = true;
    }
    if (LoadingImgMgr::inst()->isLoadingImgActive()) LoadingImgMgr::inst()->ClearModalLoadingScreen();
}

}  // namespace

WhenClosed OpenPanel(GAME_PANEL_TYPE kind, Showing showing, std::function<void(AssistantPanel&)> fill) {
    const WhenClosed outcome;
    const Ref<GuiMgr> gui = GuiMgr::inst();
    const auto hold = std::make_shared<InputHold>();
    const bool is_covered = showing.is_heavy && gui->NeedsLoading(kind);
    const auto push = [=](Ref<AssistantPanel> panel) {
        const bool is_ready = panel && (!fill || Guarded([&] { fill(*panel); }));
        if (!is_ready) GiveWayBack(*gui);
        // An entry of no kind goes at once, and so shows what is below.
        gui->PushPanel(is_ready ? kind : GAME_PANEL_TYPE::None, showing).Then([outcome](int result) {
            outcome.Finish(result);
        });
        if (is_covered) HideLoading();
        hold->Release();
    };
    if (is_covered) {
        ShowLoading(LoadingImgType::loading_blur_force).Then(gui.Get(), [=] {
            gui->PreRegistPanel(kind, true).Then(push);
        });
    } else {
        gui->PreRegistPanel(kind).Then(push);
    }
    return outcome;
}

Ref<AssistantPanel> FindPanel(GAME_PANEL_TYPE kind) {
    const GuiMgr* gui = GuiMgr::inst();
    return gui ? gui->GetPanel(kind) : nullptr;
}

GAME_PANEL_TYPE CurrentPanelType() {
    return GuiMgr::inst()->GetCurrentPanelType();
}

GAME_PANEL_TYPE PreviousPanelType() {
    return GuiMgr::inst()->PeekPrevPanel();
}

Ref<UiBase> CreateWidget(std::string_view template_name, Node* parent) {
    return GuiMgr::inst()->Ruler().CreateWidget(template_name, parent);
}

void DespawnWidget(UiBase* widget) {
    Kiln::PoolMgr* pool = Kiln::PoolMgr::inst();
    if (widget && pool) pool->Despawn(&widget->GetNode());
}

RoutineHandle StartFlow(Routine flow) {
    return Start(*GuiMgr::inst(), std::move(flow));
}
