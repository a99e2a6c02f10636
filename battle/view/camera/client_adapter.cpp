// The two adapters, and the one that is installed.
#include "battle/view/camera/client_adapter.h"

#include <stdexcept>

#include "base/text.h"
#include "core/assets/pool_mgr.h"
#include "core/effects/effect_mgr.h"
#include "core/sound_mgr.h"
#include "platform/loop/loop.h"

using namespace Kiln;

namespace {

// Keeps no state of its own: pooled objects go to PoolMgr, effects to EffectMgr and sounds to
// SoundMgr, with the arguments passed on unchanged.
class CorvaneClientAssetControl : public IAssetControl {
    Ref<Node> SpawnGameObject(std::string_view asset_name, std::string_view bundle_name, Vec3 position,
                              Rotation rotation, Node* parent, AssetType type, bool active,
                              bool sets_rotation) override {
        return PoolMgr::inst()->SpawnGameObject(asset_name, bundle_name, position, rotation, parent, type, active,
                                                sets_rotation);
    }
    Ref<Node> PlayEffect(std::string_view name, Vec3 position, float destroy_time, bool ignores_time_scale,
                         Node* parent, std::function<void()> on_complete, Rotation rotation) override {
        return EffectMgr::inst()->PlayEffect(name, position, destroy_time, ignores_time_scale, parent,
                                             std::move(on_complete), rotation);
    }
    Ref<Node> PlayEffectUseFollow(std::string_view name, Vec3 local_position, Node* followed, float destroy_time,
                                  Node* parent) override {
        return EffectMgr::inst()->PlayEffectUseFollow(name, local_position, followed, destroy_time, parent);
    }
    void DestroyEffect(Node* effect) override { EffectMgr::inst()->DestroyEffect(effect); }
    void PlayEfx(std::string_view name, bool ignores_time_scale, float delay) override {
        SoundMgr::inst()->PlayEfx(name, ignores_time_scale, delay);
    }
    void StopEfx(std::string_view name, bool unloads_at_once) override {
        SoundMgr::inst()->StopEfx(name, unloads_at_once);
    }
};

// For a timeline that is played outside the running game. No sound ever starts, so there is none to stop.
class CorvaneMediaAssetControl : public IAssetControl {
    Ref<Node> SpawnGameObject(std::string_view, std::string_view, Vec3, Rotation, Node*, AssetType, bool,
                              bool) override {
        // A spawn quietly yields nothing, unlike effects and sounds, which throw. The caller has
        // to cope with a null node.
        return nullptr;
    }
    Ref<Node> PlayEffect(std::string_view name, Vec3, float, bool, Node*, std::function<void()>, Rotation) override {
        throw std::runtime_error(Text::Fill("이펙트가 만들어지지 않았습니다, {0}", name));
    }
    Ref<Node> PlayEffectUseFollow(std::string_view name, Vec3 local_position, Node*, float destroy_time,
                                  Node* parent) override {
        // Ends in the PlayEffect above and so throws as well, with the effect's name in the
        // message.
        return PlayEffect(name, local_position, destroy_time, false, parent, {}, {});
    }
    void DestroyEffect(Node* effect) override {
        if (effect) effect->Destroy();
    }
    void PlayEfx(std::string_view name, bool, float) override {
        throw std::runtime_error(Text::Fill("사운드가 만들어지지 않았습니다, {0}", name));
    }
    void StopEfx(std::string_view, bool) override {}
};

// The sole owner of the adapter. mainAdapter lends a reference to it, which must not be kept
// across Open or the Close phase, since both destroy the object behind it.
std::unique_ptr<IAssetControl> installed;

// Frees the adapter in the Close phase instead of leaving it to the destruction of statics at
// exit.
const PhaseHook FORGET(Phase::Close, [] { installed.reset(); });

}  // namespace

namespace ClientAdapter {

void Open(std::unique_ptr<IAssetControl> adapter) {
    // The adapter that was installed before is destroyed here, at once. Passing null leaves none,
    // and the next mainAdapter call then puts in the fallback.
    installed = std::move(adapter);
}

std::unique_ptr<IAssetControl> MakeClientAssetControl() {
    return std::make_unique<CorvaneClientAssetControl>();
}

IAssetControl& mainAdapter() {
    // The fallback is made on the first request and stays installed until Open replaces it or the
    // Close phase drops it. A request after that phase would make a new one.
    if (!installed) Open(std::make_unique<CorvaneMediaAssetControl>());
    return *installed;
}

}  // namespace ClientAdapter
