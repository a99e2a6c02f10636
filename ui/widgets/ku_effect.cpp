/*
 * Plays one effect instance below the node, taken from the shared pool or made from a template.
 * The first play fetches it and later plays reuse it. A pooled instance goes back when the node is
 * hidden or the effect despawned, while one made from a template stays with the node.
 */
#include "ui/widgets/ku_effect.h"

#include <algorithm>

#include "base/log.h"
#include "core/assets/pool_mgr.h"
#include "core/effects/eff_prf_data.h"
#include "platform/content/bundle.h"
#include "platform/content/template.h"
#include "platform/draw/renderer.h"
#include "platform/loop/clock.h"
#include "platform/scene/scene.h"
#include "platform/widgets/panel.h"

REGISTER_COMPONENT(KUEffect);

using Kiln::PoolMgr;

void KUEffect::PlayEffect(float f_scale, Rect area) {
    if (!GetNode().IsActive()) return;
    if (!m_instance_effect) m_instance_effect = Fetch();
    if (!m_instance_effect)
        return Log::Error("Can't Load Effect, {0}, FULL_PATH : {1}", m_eff_prf_name, GetNode().Path());
    // Kept off while layer, scale, order and clipping are set, so that switching it on starts the
    // effect anew with all of them in place.
    m_instance_effect->SetActive(false);
    m_instance_effect->SetLayerOfSubtree(GetNode().Layer());
    m_instance_effect->SetLocalScale(Vec3::All(f_scale));
    if (const Ref<Panel> panel = Panel::Of(GetNode())) SetSortOrder(panel->Order().sorting_order);
    Renderer::ClipTo(*m_instance_effect, area);
    m_instance_effect->SetActive(true);
}

Ref<Node> KUEffect::Fetch() const {
    if (IsPooled()) return PoolMgr::inst()->Spawn(m_eff_prf_name, {.parent = &GetNode(), .active = false});
    // A template set on the component wins over the name.
    const AssetRef<Template> source = m_go_effect ? m_go_effect : Builtin::Load("etc/" + m_eff_prf_name).As<Template>();
    return source ? source->Instantiate(&GetNode()) : nullptr;
}

void KUEffect::PreSpawn(int n_count) const {
    if (IsPooled()) PoolMgr::inst()->PreSpawn(m_eff_prf_name, n_count);
}

void KUEffect::SetSortOrder(int panel_sort_order) {
    if (m_instance_effect)
        m_instance_effect->GetOrAdd<Kiln::EffPrfDataOn2D>()->SetSortOrder(panel_sort_order + m_n_starting_sort_order);
}

void KUEffect::DespawnEffect() {
    if (IsPooled() && m_instance_effect) PoolMgr::inst()->Despawn(std::exchange(m_instance_effect, nullptr));
}

// The pool would also destroy the copies that other nodes are playing.
void KUEffect::UnloadEffect() {
    // This also clears the node's own reference, so that the search below can't count this node as
    // still playing the effect.
    DespawnEffect();
    if (!IsPooled() || !PoolMgr::inst()->GetAsset(m_eff_prf_name)) return;
    const auto plays_it = [this](const Ref<KUEffect>& other) {
        return other->m_instance_effect && other->m_eff_prf_name == m_eff_prf_name;
    };
    if (std::ranges::none_of(Scene::GetAll<KUEffect>(), plays_it)) PoolMgr::inst()->UnLoadSingleAsset(m_eff_prf_name);
}

void KUEffect::OnEnable() {
    if (m_go_effect) PlayEffect();
}

// The tree is in the middle of being hidden, so the pool takes the effect a step later. At a quit it takes none.
void KUEffect::OnDisable() {
    if (!IsPooled() || !m_instance_effect || !PoolMgr::inst() || !PoolMgr::inst()->TakesRoutines()) return;
    // Hidden at once, though the pool takes it later. The reference is dropped now, so a play in
    // between fetches another instance.
    m_instance_effect->SetActive(false);
    PoolMgr::inst()->Despawn(std::exchange(m_instance_effect, nullptr), Clock::FIXED_STEP);
}
