/*
 * Passes requests on to the one GuiMgr, which must exist before they are made, and keeps no state
 * itself.
 */
#include "ui/interface.h"

#include "platform/draw/camera.h"
#include "ui/assistant_panel.h"
#include "ui/dialogs/common_modal_panel.h"
#include "ui/manager/gui_mgr.h"

Camera& InterfaceCamera() {
    return *GuiMgr::inst()->uiCamera();
}

void ShowGround(bool on) {
    GuiMgr::inst()->ShowBaseBg(on);
}

void ShowTouches(bool on) {
    GuiMgr::inst()->m_b_is_active_touch_effect = on;
}

bool BlurBehindPopUps(bool on) {
    return GuiMgr::inst()->ToggleBlurInModalPanel(on);
}

Node& GroundOfPopUps() {
    return GuiMgr::inst()->modalPanel()->GetNode();
}

void LiftPopUp(AssistantPanel& panel, int depth) {
    panel.SetDepthRecursive(depth);
    // With the panel at depth 100 the ground goes to 99.
    GuiMgr::inst()->SetModalDepthMandatory(panel.Depth() - 1);
}

Ref<AssistantPanel> MakePanel(GAME_PANEL_TYPE kind) {
    return GuiMgr::inst()->RegisterSinglePanel(kind);
}

Job<Ref<AssistantPanel>> MakePanelAsync(GAME_PANEL_TYPE kind) {
    return GuiMgr::inst()->Ruler().RegistPanelAsync(kind);
}

void CompleteInterface() {
    GuiMgr::inst()->RegistExportedPanels();
}

void StopPanels() {
    GuiMgr& gui = *GuiMgr::inst();
    StopRoutines(gui);
    // The loop walks a copy, so a history that changes while routines are stopped can't upset it.
    // The manager's own routines end first, then those of the components below each panel.
    for (const auto& entry : std::vector(gui.Ruler().History())) {
        const Ref<AssistantPanel> panel = gui.GetPanel(entry->panel_type);
        // An entry of the history may have no panel at the moment.
        if (!panel) continue;
        for (const Ref<Component> part : panel->GetNode().GetAllBelow<Component>()) StopRoutines(*part);
    }
}
