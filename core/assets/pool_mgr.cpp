/*
 * Objects move between two lists: an idle entry of the wanted name becomes active when it is
 * handed out, and a return puts it at the end of the idle list. When none is idle, one is made
 * from the cached asset and listed as active. Place sets up objects on their way out, pooled or
 * not. The asynchronous calls take the same steps once the load answers, and their loads meet in
 * CreateAssetAsync, where requests for one name wait together. Unloading destroys objects before
 * it drops the cached assets.
 */
#include "core/assets/pool_mgr.h"

#include <algorithm>
#include <bit>

#include "base/log.h"
#include "core/assets/asset_mgr.h"
#include "platform/content/template.h"
#include "platform/routine/wait.h"
#include "platform/sound/sound_source.h"

namespace Kiln {

REGISTER_COMPONENT(PoolMgr);
namespace {

// The kind of the asset decides, not its name: a clip gets a bare node with a sound source, a
// template is instantiated without a parent. Anything else is logged and gives null, which Enlist
// and Place pass on, so callers need no check in between.
Ref<Node> MakeObject(std::string_view name, const AssetRef<Asset>& asset) {
    if (const AssetRef<SoundClip> clip = asset.As<SoundClip>()) {
        const Ref<Node> node = Node::Create(std::string(name));
        node->Add<SoundSource>()->clip = clip;
        return node;
    }
    if (const AssetRef<Template> source = asset.As<Template>()) return source->Instantiate(nullptr, false);
    asset ? Log::Error("The {0} {1} can't be spawned.", asset->Kind(), name)
          : Log::Error("There is no asset {0}.", name);
    return nullptr;
}

}  // namespace

// The prefix counts only at the start: "pnl_shop" is an interface object, "shop_pnl_" is not.
bool PoolMgr::IsGuiObject(std::string_view name) {
    return name.starts_with("wdgt_") || name.starts_with("pnl_") || name.starts_with("stage_");
}

Ref<Node> PoolMgr::Spawn(std::string_view name, const Placement& placement) {
    Ref<Node> object = TakeIdle(name);
    if (!object) object = Enlist(name, MakeObject(name, SpawnAsset(name)));
    return Place(object, name, placement);
}

// The idle list is searched only now. An object that is returned while the load runs stays idle,
// and a new one is made all the same.
Job<Ref<Node>> PoolMgr::SpawnAsync(std::string name, Placement placement) {
    const Job<Ref<Node>> job;
    if (const Ref<Node> idle = TakeIdle(name)) {
        job.Finish(Place(idle, name, placement));
    } else {
        // Name and placement are captured as copies because the load may outlast this call. The
        // copy of the job finishes the one that was returned.
        SpawnAssetAsync(name).Then(this, [=, this](const AssetRef<Asset>& asset) {
            job.Finish(Place(Enlist(name, MakeObject(name, asset)), name, placement));
        });
    }
    return job;
}

// Idle objects are taken first, so only those that are lacking are made.
void PoolMgr::PreSpawn(std::string_view name, int cnt) {
    std::vector<Ref<Node>> spawned;
    // All are held before any goes back; returning each at once would hand out the same object
    // again and again. With one idle and a count of three, two are made. A failed spawn gives
    // null, which Return ignores.
    for (int i = 0; i < cnt; ++i) spawned.push_back(Spawn(name));
    for (const Ref<Node> object : spawned) Return(object);
}

void PoolMgr::Despawn(Node* go_item, float f_time) {
    if (!go_item) return;
    if (f_time > 0) {
        // The routine holds a reference, so an object that is destroyed during the wait is simply
        // not returned.
        Start(*this, ReturnLater(go_item, f_time));
    } else {
        Return(go_item);
    }
}

AssetRef<Asset> PoolMgr::GetAsset(std::string_view name) const {
    const auto entry = m_d_assets.find(name);
    return entry == m_d_assets.end() ? nullptr : entry->second;
}

AssetRef<Asset> PoolMgr::SpawnAsset(std::string_view name, std::string_view bundle_name) {
    // The cache knows an asset by its name alone, so once it is there the bundle name no longer
    // matters.
    if (AssetRef<Asset> cached = GetAsset(name)) return cached;
    const AssetRef<Asset> asset = AssetMgr::inst()->GetAsset(name, bundle_name.empty() ? name : bundle_name);
    // A failure is not remembered, and the next request tries to load again.
    if (asset) m_d_assets[std::string(name)] = asset;
    return asset;
}

Job<AssetRef<Asset>> PoolMgr::SpawnAssetAsync(std::string name) {
    const Job<AssetRef<Asset>> job;
    if (const AssetRef<Asset> cached = GetAsset(name)) {
        job.Finish(cached);
    } else {
        CreateAssetAsync(name).Then(this, [=, this](const AssetRef<Asset>& asset) {
            // Another request may have filled the entry while this load ran. The first asset stays
            // in the cache.
            if (asset && !GetAsset(name)) m_d_assets[name] = asset;
            job.Finish(asset);
        });
    }
    return job;
}

// The object is not listed, so Despawn ignores it. Place still runs the load handlers if its name
// is that of an interface object.
Ref<Node> PoolMgr::Create(std::string_view name, const Placement& placement) {
    return Place(MakeObject(name, AssetMgr::inst()->GetAsset(name, name)), name, placement);
}

Job<Ref<Node>> PoolMgr::CreateAsync(std::string name, Placement placement) {
    const Job<Ref<Node>> job;
    CreateAssetAsync(name).Then(
        this, [=, this](const AssetRef<Asset>& asset) { job.Finish(Place(MakeObject(name, asset), name, placement)); });
    return job;
}

Job<AssetRef<Asset>> PoolMgr::CreateAssetAsync(std::string name) {
    const Job<AssetRef<Asset>> job;
    std::vector<Job<AssetRef<Asset>>>& requests = m_d_request_asset[name];
    // The request is entered before the load begins, so that an answer that comes inside
    // GetAssetAsync finds it. That answer removes the whole entry, so the reference to the list
    // must not be used after the call.
    requests.push_back(job);
    if (requests.size() > 1) return job;
    AssetMgr::inst()->GetAssetAsync(name, name, [pool = Ref(this), name](const AssetRef<Asset>& asset) {
        if (pool) pool->AnswerRequests(name, asset);
    });
    return job;
}

void PoolMgr::UnLoadAsset(std::string_view name) {
    const auto entry = m_d_assets.find(name);
    if (entry == m_d_assets.end()) return;
    // Taking the entry out drops the cache's reference before the bundle is unloaded. The key is
    // kept in a string of its own, since the map no longer holds it.
    const std::string key = std::move(m_d_assets.extract(entry).key());
    AssetMgr::inst()->UnLoadMainAssetBundle(key, true);
    AssetMgr::inst()->UnLoadDependencies(key);
}

// The name may be that of one of the objects, whose memory lasts to the end of the frame.
void PoolMgr::UnLoadSingleAsset(std::string_view name) {
    DestroyAllWhere([&](const PoolItem& item) { return item.m_str_name == name; });
    UnLoadAsset(name);
}

void PoolMgr::UnLoad(std::string_view pattern_name) {
    DestroyAllWhere([&](const PoolItem& item) { return item.m_str_name.starts_with(pattern_name); });
    // The names are gathered first because UnLoadAsset removes entries from the map that is walked
    // here. Going by the cache also catches assets that have no object.
    std::vector<std::string> names;
    for (const auto& [name, asset] : m_d_assets) {
        if (name.starts_with(pattern_name)) names.push_back(name);
    }
    UnLoadAndSweep(names);
}

void PoolMgr::UnLoadDeactives() {
    // A name comes once for each destroyed object. Three idle ones of a name give it three times;
    // the first unloads the asset, and the others find no entry.
    UnLoadAndSweep(DestroyWhere(m_l_deactives, [](const PoolItem& item) { return !item.m_b_is_gui; }));
}

void PoolMgr::ClearAll() {
    DestroyAllWhere([](const PoolItem&) { return true; });
    m_d_assets.clear();
    Bundle::ReleaseUnused();
}

// One that was destroyed elsewhere is dropped, and the search ends there.
Ref<Node> PoolMgr::TakeIdle(std::string_view name) {
    const auto idle = std::ranges::find(m_l_deactives, name, &PoolItem::m_str_name);
    if (idle == m_l_deactives.end()) return nullptr;
    const Ref<Node> object = idle->m_go;
    if (object) m_l_actives.push_back(std::move(*idle));
    m_l_deactives.erase(idle);
    return object;
}

Ref<Node> PoolMgr::Enlist(std::string_view name, Ref<Node> made) {
    if (!made) return nullptr;
    // Objects that were destroyed elsewhere never come back through Return, so their entries are
    // cleared here, before the list grows.
    std::erase_if(m_l_actives, [](const PoolItem& item) { return !item.m_go; });
    m_l_actives.push_back({std::string(name), made, IsGuiObject(name)});
    // Either list has room for all, so that moving between them never allocates.
    const size_t room = std::bit_ceil(m_l_actives.size() + m_l_deactives.size());
    // With 5 active and 4 idle objects the room is 16, so the lists grow again only when the total
    // passes 16.
    m_l_actives.reserve(room);
    m_l_deactives.reserve(room);
    return made;
}

Ref<Node> PoolMgr::Place(Ref<Node> object, std::string_view name, const Placement& placement) {
    if (!object) return nullptr;
    object->SetName(name);
    object->SetActive(placement.active);
    // The parent comes before position and rotation, which are relative to it. One that was
    // destroyed during a load counts as none.
    object->SetParent(placement.parent ? placement.parent.Get() : &GetNode());
    object->SetLocalPosition(placement.position);
    if (placement.rotation) object->SetLocalRotation(*placement.rotation);
    if (IsGuiObject(name)) {
        object->SetLocalScale(Vec3::All(1));
        m_on_after_load_gui_objs.Run(*object);
    }
    return object;
}

// It joins the idle list last: a handler that spawns meanwhile must not be given an object that is half put away.
void PoolMgr::Return(Ref<Node> object) {
    const auto active =
        std::ranges::find(m_l_actives, object.Id(), [](const PoolItem& item) { return item.m_go.Id(); });
    // A second return of the same object ends here, as its entry has already left the active list.
    if (!object || active == m_l_actives.end()) return;
    PoolItem item = std::move(*active);
    // The entry is out before the handlers run, so a handler that despawns the same object again
    // does nothing.
    m_l_actives.erase(active);

    if (item.m_b_is_gui) {
        m_on_after_despawn_gui_objs.Run(*object);
    } else {
        object->SetParent(&GetNode());
    }
    object->SetLocalScale(Vec3::All(1));
    object->SetActive(false);
    m_l_deactives.push_back(std::move(item));
}

Routine PoolMgr::ReturnLater(Ref<Node> object, float seconds) {
    co_await Wait::Seconds(seconds);
    Return(object);
}

// The load is forgotten first, so that whoever asks again on hearing of a failure begins a new one.
void PoolMgr::AnswerRequests(const std::string& name, const AssetRef<Asset>& asset) {
    std::vector<Job<AssetRef<Asset>>> requests = std::move(m_d_request_asset.extract(name).mapped());
    // Requests A, B and C are answered as B, C, A. The list holds at least the request that began
    // the load, so the step by one stays in range.
    std::ranges::rotate(requests, requests.begin() + 1);
    for (const Job<AssetRef<Asset>>& request : requests) request.Finish(asset);
}

// Gives their names. The list is put right before any is destroyed, since disable handlers may call the pool.
std::vector<std::string> PoolMgr::DestroyWhere(std::vector<PoolItem>& items, const ItemTest& test) {
    std::vector<PoolItem> doomed;
    std::ranges::copy_if(items, std::back_inserter(doomed), test);
    std::erase_if(items, test);

    std::vector<std::string> names;
    for (PoolItem& item : doomed) {
        item.m_go->Destroy();
        names.push_back(std::move(item.m_str_name));
    }
    return names;
}

std::vector<std::string> PoolMgr::DestroyAllWhere(const ItemTest& test) {
    std::vector<std::string> names = DestroyWhere(m_l_actives, test);
    std::ranges::move(DestroyWhere(m_l_deactives, test), std::back_inserter(names));
    return names;
}

void PoolMgr::UnLoadAndSweep(const std::vector<std::string>& names) {
    for (const std::string& name : names) UnLoadAsset(name);
    Bundle::ReleaseUnused();
}

}  // namespace Kiln
