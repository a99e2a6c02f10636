// How the clips of camera works play effects and sounds without naming the game's managers.
#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "core/assets/game_object_pool.h"

// Each call means what the one of the same name does in PoolMgr, EffectMgr or SoundMgr.
class IAssetControl {
public:
    virtual ~IAssetControl() = default;

    virtual Ref<Node> SpawnGameObject(std::string_view asset_name, std::string_view bundle_name, Vec3 position,
                                      Rotation rotation, Node* parent, Kiln::AssetType type, bool active,
                                      bool sets_rotation) = 0;
    virtual Ref<Node> PlayEffect(std::string_view name, Vec3 position, float destroy_time, bool ignores_time_scale,
                                 Node* parent, std::function<void()> on_complete, Rotation rotation) = 0;
    virtual Ref<Node> PlayEffectUseFollow(std::string_view name, Vec3 local_position, Node* followed,
                                          float destroy_time, Node* parent) = 0;
    virtual void DestroyEffect(Node* effect) = 0;
    virtual void PlayEfx(std::string_view name, bool ignores_time_scale, float delay) = 0;
    virtual void StopEfx(std::string_view name, bool unloads_at_once) = 0;
};

namespace ClientAdapter {

// Installs an adapter in place of any other.
void Open(std::unique_ptr<IAssetControl> adapter);
// The game's adapter, which hands every request to the managers.
std::unique_ptr<IAssetControl> MakeClientAssetControl();
// The installed adapter. Until there is one, it is one that has no assets and fails to play anything.
IAssetControl& mainAdapter();

}  // namespace ClientAdapter
