/*
 * Helpers over the object pools, the asset bundles and the particle systems of an effect. What the
 * pool helpers spawn goes back to the pool, so the caller has nothing to return. The two setters
 * walk an effect's list and skip its empty entries. SetScale also leaves a component on each node
 * that it moves, and later calls compute from what that one recorded.
 */
#include "core/dormant/content_loading.h"

#include <cmath>

#include "base/files.h"
#include "base/text.h"
#include "core/assets/asset_mgr.h"
#include "core/assets/pool_mgr.h"
#include "platform/content/manifest.h"
#include "platform/draw/particle_system.h"

namespace Kiln {
namespace {

// Where a particle system stood when it was first moved.
class FirstPlace : public Component {
public:
    COMPONENT(FirstPlace, Component);

    Vec3 position;

private:
    // Taken at creation, because SetScale reads it right after GetOrAdd and only then moves the
    // node.
    void OnCreate() override { position = GetNode().LocalPosition(); }
};
REGISTER_COMPONENT(FirstPlace);

}  // namespace

// They go back by themselves, so that none stays out when this routine is stopped; and only once all are asked for, or
// one would serve twice.
Routine CoPrespawnAsync(std::string name, int cnt) {
    std::vector<Job<Ref<Node>>> spawning;
    for (int i = 0; i < cnt; ++i) spawning.push_back(PoolMgr::inst()->SpawnAsync(name));
    for (const Job<Ref<Node>>& job : spawning) {
        job.Then([](Ref<Node> object) { PoolMgr::inst()->Despawn(object); });
    }
    for (const Job<Ref<Node>>& job : spawning) co_await job;
}

std::vector<AssetRef<Asset>> GetAssets(std::string_view bundle_name) {
    if (!Files::IsPlainName(bundle_name)) return {};
    const std::string file = Text::Lower(bundle_name).append(RootDna::BUNDLE_EXTENSION);
    const Ref<Bundle> bundle = Bundle::Open(AssetMgr::inst()->loadPath() + file);
    // An empty list can thus mean a refused name, a bundle that did not open or one without
    // assets.
    if (!bundle) return {};
    std::vector<AssetRef<Asset>> assets = bundle->LoadAll();
    bundle->Close();
    return assets;
}

Ref<EffPrfDataOn3D> GetEffectPrfData(std::string_view str_name) {
    const Ref<Node> probe = PoolMgr::inst()->Spawn(str_name, {.rotation = std::nullopt, .active = false});
    const Ref<EffPrfDataOn3D> data = probe ? probe->Get<EffPrfDataOn3D>() : nullptr;
    PoolMgr::inst()->Despawn(probe);
    return data;
}

void SetLoop(const EffPrfDataOn2D& effect, bool b_loop) {
    for (ParticleSystem* system : effect.m_l_effect) {
        if (system) system->loop = b_loop;
    }
}

void SetScale(const EffPrfDataOn2D& effect, float f_scale) {
    for (ParticleSystem* system : effect.m_l_effect) {
        if (!system) continue;
        Node& node = system->GetNode();
        node.SetLocalScale(Vec3::All(f_scale));
        // The tolerance grows with the scale. At 0 or below it is not positive, so the test fails
        // and the division further down is not reached.
        const bool scales_with_parent = std::abs(node.Parent()->LocalScale().x - f_scale) < 1e-6f * f_scale;
        if (f_scale == 1 || !scales_with_parent) continue;
        // With a first place of x = 4 and a scale of 2 the node goes to 2, which the parent
        // doubles to 4 again. Dividing the current place instead would shrink it at each call.
        node.SetLocalPosition(node.GetOrAdd<FirstPlace>()->position / f_scale);
    }
}

}  // namespace Kiln
