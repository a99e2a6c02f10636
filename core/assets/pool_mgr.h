// The pools of scene objects, and the cache of the assets that they are made from.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/assets/game_object_pool.h"
#include "core/single_ton.h"
#include "platform/routine/routine.h"
#include "platform/scene/handler_list.h"

namespace Kiln {

// Where screens and battles get what they show. An object that is returned is hidden and kept, so a warm pool neither
// loads nor allocates. Interface objects, whose names begin with "wdgt_", "pnl_" or "stage_", keep their parent when
// they are returned.
class PoolMgr : public SingleTon<PoolMgr>, public IGameObjectPool {
public:
    COMPONENT(PoolMgr, SingleTon);

    using OnAsset = std::function<void(const AssetRef<Asset>&)>;

    static bool IsGuiObject(std::string_view name);

    Ref<Node> SpawnGameObject(std::string_view assetName, std::string_view bundleName, Vec3 v, Rotation q,
                              Node* t_parent = nullptr, AssetType type = AssetType::Template,
                              bool b_active_wakeup = true, bool b_has_set_rot = true) override;
    void SpawnGameObjectAsync(std::string_view assetName, std::string_view bundleName, Vec3 v, Rotation q,
                              OnSpawn on_after_spawn, AssetType type = AssetType::Template, Node* t_parent = nullptr,
                              bool b_active_wakeup = true, bool b_has_set_rot = true) override;
    void PreSpawn(std::string_view name, int cnt = 1) override;
    void Despawn(Node* go_item, float f_time = 0) override;
    AssetRef<Asset> SpawnAsset(std::string_view assetName, std::string_view bundleName) override;
    void UnLoadAsset(std::string_view assetName, bool unloadDependencies = true) override;
    void UnLoadSingleAsset(std::string_view asset_name) override;

    // Spawns from the bundle of the asset's own name, and leaves the rotation as it is.
    Ref<Node> SpawnGameObjectWithoutResetRot(std::string_view assetName, Vec3 v, Node* t_parent = nullptr,
                                             bool b_active_wakeup = true);
    // PreSpawn over frames, for the caller to start or await.
    Routine CoPrespawnAsync(std::string name, int cnt = 1, std::function<void()> act_on_finish = {});
    // SpawnAsset over frames. A cached asset is handed over inside the call.
    void SpawnAssetAsync(std::string_view assetName, std::string_view bundleName, OnAsset onGetAsset,
                         std::function<void()> on_load_failed = {});
    // The cached asset, or none. It never loads.
    AssetRef<Asset> GetAsset(std::string_view assetName, std::string_view bundleName = {}) const;

    // These four go past pool and cache: the object is the caller's to destroy.
    Ref<Node> CreateGameObject(std::string_view assetName, std::string_view bundleName, Vec3 v, Rotation q,
                               AssetType type = AssetType::Template, Node* t_parent = nullptr,
                               bool b_active_wakeup = true, bool b_has_set_rot = true);
    void CreateGameObjectAsync(std::string_view assetName, std::string_view bundleName, Vec3 v, Rotation q,
                               OnSpawn on_after_create, AssetType type = AssetType::Template, Node* t_parent = nullptr,
                               bool b_active_wakeup = true, bool b_has_set_rot = true);
    static AssetRef<Asset> CreateAsset(std::string_view assetName, std::string_view bundleName);
    // Requests for one name share one load. Those that joined it are answered first, the one that began it last.
    void CreateAssetAsync(std::string_view assetName, std::string_view bundleName, OnAsset onGetAsset,
                          std::function<void()> on_load_failed = {});

    // Destroys the objects and releases the assets whose names begin with a text.
    void UnLoad(std::string_view pattern_name);
    // Destroys all effect sounds and unloads their assets.
    void UnLoadEfxSoundAsset();
    // Destroys the idle objects, but for those of the interface, and unloads their assets.
    void UnLoadDeactives();
    // Destroys all objects and empties the cache. Bundles stay open, and loads go on.
    void ClearAll();

    // An interface object has been placed, or is being returned.
    HandlerList<Node&> m_on_after_load_gui_objs;
    HandlerList<Node&> m_on_after_despawn_gui_objs;

private:
    struct PoolItem {
        std::string m_str_name;
        Ref<Node> m_go;
        bool m_b_is_gui = false;
    };

    // How an object is to stand when it is handed out.
    struct Placement {
        Placement(Vec3 v, Rotation q, Node* t_parent, bool b_active_wakeup, bool b_has_set_rot);

        Vec3 position;
        std::optional<Rotation> rotation;
        Ref<Node> parent;
        bool active;
    };

    struct Request {
        OnAsset on_asset;
        std::function<void()> on_failure;
    };

    using ItemTest = std::function<bool(const PoolItem&)>;

    Ref<Node> TakeIdle(std::string_view name);
    Ref<Node> Enlist(std::string_view name, Ref<Node> made);
    static Ref<Node> Make(std::string_view name, const AssetRef<Asset>& asset, AssetType type);
    Ref<Node> PostProcess(Ref<Node> object, std::string_view name, const Placement& placement);
    void Return(Ref<Node> object);
    Routine ReturnLater(Ref<Node> object, float seconds);
    void AnswerRequests(const std::string& name, const AssetRef<Asset>& asset);
    static std::vector<std::string> DestroyWhere(std::vector<PoolItem>& items, const ItemTest& test);
    std::vector<std::string> DestroyAllWhere(const ItemTest& test);
    void UnLoadAndSweep(const std::vector<std::string>& names);

    // In the order in which they were handed out, and returned.
    std::vector<PoolItem> m_l_actives;
    std::vector<PoolItem> m_l_deactives;
    std::map<std::string, AssetRef<Asset>, std::less<>> m_d_assets;
    // The loads under way, each with its requests in order of arrival.
    std::map<std::string, std::vector<Request>> m_d_request_asset;
};

}  // namespace Kiln
