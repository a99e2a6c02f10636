/*
 * Turns pixels into interface units, measures a widget against the screen's edges, lets go of
 * panel assets and effects, and makes a widget over several frames. The functions keep no state of
 * their own, but work through the interface camera, the panel history and the pool.
 */
#include "ui/dormant/interface.h"

#include "base/numbers.h"
#include "core/assets/pool_mgr.h"
#include "platform/device/device.h"
#include "platform/draw/camera.h"
#include "platform/widgets/bounds.h"
#include "state/global_app.h"
#include "ui/assistant_panel.h"
#include "ui/atlases.h"
#include "ui/interface.h"
#include "ui/manager/gui_mgr.h"
#include "ui/panels.h"
#include "ui/widgets/ku_effect.h"

// With an interface 1280 units wide on a screen of 1920 pixels, 300 pixels give 200; a fraction is
// dropped.
int GetScaledWidth(float pixels) {
    return Truncate(InterfaceSize().x * pixels / Device::ScreenWidth());
}

int GetScaledHeight(float pixels) {
    return Truncate(InterfaceSize().y * pixels / Device::ScreenHeight());
}

// The device's own views keep to the full resolution when the game is drawn at a lower one.
ScreenMargin GetScreenSpaceMargin(const Node& widget) {
    const Rect area = Bounds::Mapped(Bounds::Local(widget).value_or(Rect()), widget.ToWorld());
    const Vec3 low = InterfaceCamera().WorldToScreen({area.Left(), area.Bottom(), 0});
    const Vec3 high = InterfaceCamera().WorldToScreen({area.Right(), area.Top(), 0});
    const float width = Device::ScreenWidth(), height = Device::ScreenHeight();
    const GlobalApp::Resolution full = GlobalApp::inst()->originalResolution;
    // Drawn 1280 wide with 1920 at the start, a left edge at pixel 100 gives a margin of 150. A
    // part beyond an edge gives a negative margin.
    const float across = full.width / width, up = full.height / height;
    return {.left = across * low.x,
            .top = up * (height - high.y),
            .right = across * (width - high.x),
            .bottom = up * low.y};
}

void UnloadAssetsAllPanelsInHistory() {
    // The loop runs over a copy, so that a panel's unloading can't upset it by changing the
    // history.
    for (const auto& entry : std::vector(GuiMgr::inst()->Ruler().History())) {
        if (const Ref<AssistantPanel> panel = FindPanel(entry->panel_type)) panel->UnloadAssets();
    }
    // Atlases come last, once the panels have let go of their assets.
    UnLoadUnusedAtlases();
}

void DespawnAllKueffects(const UiBase& object) {
    for (const Ref<KUEffect> effect : object.GetNode().GetAllBelow<KUEffect>()) effect->DespawnEffect();
}

Job<Ref<UiBase>> CreateWidgetAsync(std::string template_name, Ref<Node> parent) {
    const Job<Ref<UiBase>> job;
    Kiln::PoolMgr& pool = *Kiln::PoolMgr::inst();
    pool.SpawnAsync(template_name, {.active = false}).Then(&pool, [&pool, job, template_name, parent](Ref<Node> node) {
        // Once it is idle in the pool, making the widget loads nothing more.
        pool.Despawn(node);
        const Ref<UiBase> widget = CreateWidget(template_name, parent);
        // Finishing with nothing tells the caller of the failure; otherwise the job waits for the
        // widget's assets.
        if (!widget) return job.Finish();
        widget->LoadAssets().Then([job, widget] { job.Finish(widget); });
    });
    return job;
}
