/*
 * Keeps a panel's depth and the atlases that it preloads. Prepare finds or adds the drawing panel,
 * so the depth methods work only after it has run.
 */
#include "ui/base/panel_base.h"

#include <algorithm>

#include "platform/draw/atlas.h"
#include "platform/widgets/panel.h"
#include "ui/atlases.h"
#include "ui/base/layering.h"
#include "ui/panel_type.h"

namespace Kiln {

REGISTER_COMPONENT(PanelBase);

int PanelBase::Depth() const {
    return m_ui_panel->Depth();
}

void PanelBase::SetDepthRecursive(int prev_max_depth) {
    // The panel comes first, because its contents are placed by its new depth: after 30 it gets
    // 40, and they count from there.
    Layering::SetDepth(*m_ui_panel, prev_max_depth + Layering::PANEL_STEP);
    Layering::PlaceContents(*m_ui_panel);
}

int PanelBase::GetMaxDepth() const {
    int highest = Depth();
    for (const Panel* inner : GetNode().GetAllBelow<Panel>()) highest = std::max(highest, inner->Depth());
    return highest;
}

void PanelBase::SetPanelDepth(Panel& panel, int depth) {
    Layering::SetDepth(panel, depth + 1);
}

Job<AssetRef<Atlas>> PanelBase::LoadAtlasAsync(std::string name) {
    // Counted up before the load is asked for and down when it ends, with or without an atlas, so
    // that a failed load doesn't leave the panel loading.
    ++m_pending_atlases;
    const Job<AssetRef<Atlas>> job = LoadAtlasLater(std::move(name));
    job.Then(this, [this](const AssetRef<Atlas>& atlas) {
        --m_pending_atlases;
        // An atlas asked for twice is held once, and a failed one not at all.
        if (atlas && !std::ranges::count(m_l_preload_atlas, atlas)) m_l_preload_atlas.push_back(atlas);
    });
    return job;
}

void PanelBase::Prepare() {
    m_kind = KindOfTemplate(GetNode().Name());
    m_ui_panel = GetNode().GetOrAdd<Panel>();
}

}  // namespace Kiln
