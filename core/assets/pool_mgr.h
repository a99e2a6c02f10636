// The pools of scene objects, and the cache of the assets that they are made from.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/single_ton.h"
#include "platform/content/asset.h"
#include "platform/routine/job.h"
#include "platform/routine/routine.h"

namespace Kiln {

// How an object is to stand when it is handed out. Position and rotation are local to its parent.
struct Placement {
    Vec3 position = {};
    // With none it keeps the rotation that it has.
    std::optional<Rotation> rotation = Rotation();
    // None means the pool itself.
    Ref<Node> parent = {};
    bool active = true;
};

// Where screens and battles get what they show, by the name of its asset: an instance of a template, or a node that can
// play a sound. Each object bears that name. One that is returned is hidden and kept for the next who asks, so a warm
// pool neither loads nor allocates. Interface objects, whose names begin with "wdgt_", "pnl_" or "stage_", keep their
// parent when they are returned.
//
// What can't be loaded is logged and gives none. A job is done at once when nothing has to be loaded.
class PoolMgr : public SingleTon<PoolMgr> {
public:
    COMPONENT(PoolMgr, SingleTon);

    static bool IsGuiObject(std::string_view name);

    // The object of this name that has been idle longest, or a new one.
    Ref<Node> Spawn(std::string_view name, const Placement& placement = {});
    Job<Ref<Node>> SpawnAsync(std::string name, Placement placement = {});
    // Makes sure that so many objects of a name are idle.
    void PreSpawn(std::string_view name, int cnt = 1);
    // Takes back an object that was handed out, and ignores any other. A delay is in game time, and the return then
    // acts on the object even if it has been returned and handed out again meanwhile.
    void Despawn(Node* go_item, float f_time = 0);

    // The cached asset, or none. It never loads.
    AssetRef<Asset> GetAsset(std::string_view name) const;
    // An asset from the cache, into which it is loaded if need be: from the bundle of its own name, or from another.
    AssetRef<Asset> SpawnAsset(std::string_view name, std::string_view bundle_name = {});
    Job<AssetRef<Asset>> SpawnAssetAsync(std::string name);

    // These go past pool and cache: the object is the caller's to destroy.
    Ref<Node> Create(std::string_view name, const Placement& placement = {});
    Job<Ref<Node>> CreateAsync(std::string name, Placement placement = {});
    // Requests for one name share one load. Those that joined it are answered first, the one that began it last.
    Job<AssetRef<Asset>> CreateAssetAsync(std::string name);

    // Forgets a cached asset and unloads the bundle of its name.
    void UnLoadAsset(std::string_view name);
    // Destroys all objects of a name, idle or not, and unloads their asset.
    void UnLoadSingleAsset(std::string_view name);
    // The same for all names that begin with a text, and for all effect sounds.
    void UnLoad(std::string_view pattern_name);
    void UnLoadEfxSoundAsset() { UnLoad("snd_efx_"); }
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

    using ItemTest = std::function<bool(const PoolItem&)>;

    Ref<Node> TakeIdle(std::string_view name);
    Ref<Node> Enlist(std::string_view name, Ref<Node> made);
    Ref<Node> Place(Ref<Node> object, std::string_view name, const Placement& placement);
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
    std::map<std::string, std::vector<Job<AssetRef<Asset>>>> m_d_request_asset;
};

}  // namespace Kiln
