// The pools as effects and interface nodes see them.
#pragma once

#include <functional>
#include <string_view>

#include "platform/content/asset.h"
#include "platform/scene/node.h"

namespace Kiln {

// What a spawn makes of its asset: a node that can play it, or an instance of it. Names that begin with "snd_" always
// make the first.
enum class AssetType { Audio, Template };

// Hands out objects by the name of their asset, and takes them back for the next who asks. The bundle's name only tells
// where to load from. An object bears its asset's name, and its position and rotation are local to its parent.
class IGameObjectPool {
public:
    // Called exactly once, with none on failure, and inside the asking call when nothing has to be loaded.
    using OnSpawn = std::function<void(Ref<Node>)>;

    // The object of this name that has been idle longest, or a new one, or none. Without a parent it stands below the
    // pool. Without `b_has_set_rot` it keeps the rotation that it has.
    virtual Ref<Node> SpawnGameObject(std::string_view assetName, std::string_view bundleName, Vec3 v, Rotation q,
                                      Node* t_parent = nullptr, AssetType type = AssetType::Template,
                                      bool b_active_wakeup = true, bool b_has_set_rot = true) = 0;
    // The same, but a load goes over frames.
    virtual void SpawnGameObjectAsync(std::string_view assetName, std::string_view bundleName, Vec3 v, Rotation q,
                                      OnSpawn on_after_spawn, AssetType type = AssetType::Template,
                                      Node* t_parent = nullptr, bool b_active_wakeup = true,
                                      bool b_has_set_rot = true) = 0;
    // Makes sure that so many objects of a name are idle.
    virtual void PreSpawn(std::string_view name, int cnt = 1) = 0;
    // Takes back an object that was handed out, and ignores any other. A delay is in game time, and the return then
    // acts on the object even if it has been returned and handed out again meanwhile.
    virtual void Despawn(Node* go_item, float f_time = 0) = 0;

    // An asset from the cache, into which it is loaded if need be.
    virtual AssetRef<Asset> SpawnAsset(std::string_view assetName, std::string_view bundleName) = 0;
    // Forgets a cached asset and unloads the bundle of its name.
    virtual void UnLoadAsset(std::string_view assetName, bool unloadDependencies = true) = 0;
    // Destroys all objects of a name, idle or not, and unloads their asset.
    virtual void UnLoadSingleAsset(std::string_view asset_name) = 0;

protected:
    ~IGameObjectPool() = default;
};

// A checked handle to a pool of any class.
class PoolRef {
public:
    PoolRef() = default;
    template <std::derived_from<IGameObjectPool> Pool>
    PoolRef(Ref<Pool> pool) : m_pool(pool) {}

    // The pool, or null.
    IGameObjectPool* Get() const { return dynamic_cast<IGameObjectPool*>(m_pool.Get()); }

private:
    Ref<Object> m_pool;
};

}  // namespace Kiln
