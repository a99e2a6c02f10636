// A particle effect inside a panel:
//
//     efp_ui_complete  KUEffect eff_prf_name=eff_ui_complete
#pragma once

#include <string>

#include "platform/content/asset.h"
#include "platform/math/rect.h"
#include "platform/scene/component.h"

class Template;

// Fetches its effect when it is first played, draws it over the panel that it stands in, and gives it back when it is
// hidden. An effect is measured in interface units, so it needs no fitting to the screen.
class KUEffect : public Component {
public:
    COMPONENT(KUEffect, Component);

    // Shows the effect from its start, unless the node is hidden. With an area of the world, such as
    // AssistantPanel::CalcClipArea gives, it is drawn only there.
    void PlayEffect(float f_scale = 1, Rect area = {});
    void PreSpawn(int n_count) const;
    Ref<Node> instanceEffect() const { return m_instance_effect; }

    // The object around it calls these by itself. The panel that it stands in has this sorting order now.
    void SetSortOrder(int panel_sort_order);
    // Gives its effect back to the pool; and also lets go of the effect's assets.
    void DespawnEffect();
    void UnloadEffect();

    // Added to the panel's sorting order.
    int FIELD(m_n_starting_sort_order);

private:
    void OnEnable() override;
    void OnDisable() override;
    Ref<Node> Fetch() const;
    bool IsPooled() const { return !m_b_imported_effect && !m_go_effect; }

    // From the pool, or with the flag from the built-in folder "etc/".
    std::string FIELD(m_eff_prf_name);
    bool FIELD(m_b_imported_effect);
    // In place of a name: a template that plays whenever the node is shown.
    AssetRef<Template> FIELD(m_go_effect);

    Ref<Node> m_instance_effect;
};
