// The base of all panels.
#pragma once

#include "ui/base/ui_base.h"
#include "ui/panel_kind.h"

class Panel;

namespace Kiln {

// An interface object with a place in the order of drawing. The history gives it its depth each time that it is shown;
// its inner panels and effects follow.
class PanelBase : public UiBase {
public:
    COMPONENT(PanelBase, UiBase);

    // The kind that its template is named after.
    GAME_PANEL_TYPE Kind() const { return m_kind; }
    Ref<Panel> uiPanel() const { return m_ui_panel; }
    int Depth() const;

    // Places it 10 above a depth.
    virtual void SetDepthRecursive(int prev_max_depth);
    // The highest depth among it and its inner panels.
    virtual int GetMaxDepth() const;
    // Places an inner panel 1 above a depth.
    static void SetPanelDepth(Panel& panel, int depth);

    // Loads an atlas over frames and holds it until its assets are released. It doesn't close meanwhile.
    Job<AssetRef<Atlas>> LoadAtlasAsync(std::string name);
    bool IsLoadingAtlases() const { return m_pending_atlases > 0; }

    // A backdrop that is to stay on the screen between this panel and the next.
    virtual Ref<Node> GetPanelBackground() const { return nullptr; }

protected:
    friend class PanelRuler;

    // Before its first show.
    virtual void InstantiateDescendants() {}
    // Before it is destroyed.
    virtual void OnDestroyProcess() {}

    void Prepare() override;

    // It stays when all panels are hidden.
    bool m_b_dont_use_in_hideallpanels = false;

private:
    GAME_PANEL_TYPE m_kind{};
    Ref<Panel> m_ui_panel;
    int m_pending_atlases = 0;
    bool m_b_already_instantiate = false;
};

}  // namespace Kiln

using Kiln::PanelBase;
