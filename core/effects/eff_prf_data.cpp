/*
 * Applies an effect's authored settings to its node: pooled textures go into materials, rotations
 * flip under a mirrored parent, sorting orders move to a panel's level, and particles advance
 * while game time stands still. For an effect in the world, EffectMgr calls Load and then, if
 * needed, SetInverseRotation at each show. UndoInverseRotation runs when the show ends or the
 * component is disabled, so that a pooled object starts its next show unmirrored.
 */
#include "core/effects/eff_prf_data.h"

#include <algorithm>

#include "base/log.h"
#include "core/assets/pool_mgr.h"
#include "platform/draw/particle_system.h"
#include "platform/loop/clock.h"

namespace Kiln {

REGISTER_COMPONENT(EffPrfDataBase);
REGISTER_COMPONENT(EffPrfDataOn3D);
REGISTER_COMPONENT(EffPrfDataOn2D);
REGISTER_COMPONENT(EffectIgnoreTimescale);
namespace {

void GatherOutermost(const Node& node, std::vector<Ref<ParticleSystem>>& found) {
    if (!node.IsActive()) return;
    // The search stops at the first system on each branch, so one nested below another is not
    // listed. An inactive node hides its whole subtree from the search.
    if (const Ref<ParticleSystem> system = node.Get<ParticleSystem>()) return found.push_back(system);
    for (const Node* child : node.Children()) GatherOutermost(*child, found);
}

}  // namespace

void EffPrfDataBase::Load() {
    m_b_loaded = true;
    for (const auto& [material, name] : m_l_texture_info) {
        const AssetRef<Texture> texture =
            PoolMgr::inst()->SpawnAsset(name, "efftex_" + Text::Lower(name)).As<Texture>();
        if (!texture) {
            Log::Error("Can't Load Effect Texture, name : {0} , TexureName : {1}", GetNode().Name(), name);
        } else if (material) {
            material->texture = texture;
        }
    }
}

void EffPrfDataBase::OnDestroy() {
    const Ref<PoolMgr> pools = PoolMgr::inst();
    // Textures are handed back only if Load has run and the pool manager still exists.
    if (!m_b_loaded || !pools) return;
    for (const auto& [material, name] : m_l_texture_info) {
        // The material lets go of its texture before the pool is told to unload it.
        if (material) material->texture = nullptr;
        pools->UnLoadAsset(name);
    }
}

void EffPrfDataOn3D::SetInverseRotation() {
    // The flag guards against a second flip, which would cancel the first. The systems are
    // gathered on first use and kept for later shows.
    if (!m_b_use_rotation || m_b_applied_rotation) return;
    if (m_l_particles.empty()) m_l_particles = GetNode().GetAllBelow<ParticleSystem>();
    Mirror();
}

void EffPrfDataOn3D::UndoInverseRotation() {
    if (m_b_applied_rotation) Mirror();
}

void EffPrfDataOn3D::Mirror() {
    m_b_applied_rotation = !m_b_applied_rotation;
    for (ParticleSystem* system : m_l_particles) {
        if (!system) continue;
        // Negating twice restores the authored value, so Mirror serves both directions: 30 becomes
        // -30, then 30 again.
        system->start_rotation.y *= -1;
        system->rotation_over_life.y *= -1;
    }
}

void EffPrfDataOn2D::Init() {
    m_l_effect = GetNode().GetAllBelow<ParticleSystem>();
    m_l_sort_order.clear();
    for (const ParticleSystem* system : m_l_effect) m_l_sort_order.push_back(system->sorting_order);
}

void EffPrfDataOn2D::SetSortOrder(int panel_sort_order) {
    // Both lists can be authored, so their lengths may differ; entries without a partner are left
    // alone. With stored orders 0 and 2, panel order 100 gives 100 and 102. Repeated calls do not
    // add up, since the stored orders stay unchanged.
    for (size_t i = 0; i < std::min(m_l_effect.size(), m_l_sort_order.size()); ++i) {
        if (m_l_effect[i]) m_l_effect[i]->sorting_order = panel_sort_order + m_l_sort_order[i];
    }
}

void EffPrfDataOn2D::OnCreate() {
    if (m_l_effect.empty()) Init();
}

void EffectIgnoreTimescale::OnWake() {
    GatherOutermost(GetNode(), m_arr_all_particles);
}

void EffectIgnoreTimescale::OnFrame() {
    // While game time runs, the systems advance by themselves, and simulating here too would move
    // them twice.
    if (Clock::Delta() > 0) return;
    for (ParticleSystem* system : m_arr_all_particles) {
        if (system) system->Simulate(Clock::RealDelta());
    }
}

}  // namespace Kiln
