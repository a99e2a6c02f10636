#include "core/assets/pool_mgr.h"

#include <algorithm>
#include <bit>
#include <memory>

#include "base/log.h"
#include "core/assets/asset_mgr.h"
#include "platform/content/template.h"
#include "platform/routine/wait.h"
#include "platform/scene/guarded.h"
#include "platform/sound/sound_source.h"

namespace Kiln {

REGISTER_COMPONENT(PoolMgr);
namespace {

Ref<Node> MakeAudio(const AssetRef<SoundClip>& clip) {
    if (!clip) return nullptr;
    const Ref<Node> node = Node::Create(clip->Name());
    node->Add<SoundSource>()->clip = clip;
    return node;
}

Ref<Node> MakeInstance(const AssetRef<Template>& source) {
    return source ? source->Instantiate(nullptr, false) : nullptr;
}

}  // namespace

bool PoolMgr::IsGuiObject(std::string_view name) {
    return name.starts_with("wdgt_") || name.starts_with("pnl_") || name.starts_with("stage_");
}

Ref<Node> PoolMgr::SpawnGameObject(std::string_view assetName, std::string_view bundleName, Vec3 v, Rotation q,
                                   Node* t_parent, AssetType type, bool b_active_wakeup, bool b_has_set_rot) {
    Ref<Node> object = TakeIdle(assetName);
    if (!object) object = Enlist(assetName, Make(assetName, SpawnAsset(assetName, bundleName), type));
    return PostProcess(object, assetName, {v, q, t_parent, b_active_wakeup, b_has_set_rot});
}

void PoolMgr::SpawnGameObjectAsync(std::string_view assetName, std::string_view bundleName, Vec3 v, Rotation q,
                                   OnSpawn on_after_spawn, AssetType type, Node* t_parent, bool b_active_wakeup,
                                   bool b_has_set_rot) {
    const Placement placement(v, q, t_parent, b_active_wakeup, b_has_set_rot);
    if (const Ref<Node> idle = TakeIdle(assetName)) return on_after_spawn(PostProcess(idle, assetName, placement));
    const auto answer = [=, this, name = std::string(assetName)](const AssetRef<Asset>& asset = nullptr) {
        on_after_spawn(PostProcess(Enlist(name, Make(name, asset, type)), name, placement));
    };
    SpawnAssetAsync(assetName, bundleName, answer, answer);
}

// Idle objects are taken first, so only those that are lacking are made.
void PoolMgr::PreSpawn(std::string_view name, int cnt) {
    std::vector<Ref<Node>> spawned;
    for (int i = 0; i < cnt; ++i) spawned.push_back(SpawnGameObject(name, name, {}, {}));
    for (const Ref<Node> object : spawned) Return(object);
}

void PoolMgr::Despawn(Node* go_item, float f_time) {
    if (!go_item) return;
    if (f_time > 0) {
        Start(*this, ReturnLater(go_item, f_time));
    } else {
        Return(go_item);
    }
}

AssetRef<Asset> PoolMgr::SpawnAsset(std::string_view assetName, std::string_view bundleName) {
    if (AssetRef<Asset> cached = GetAsset(assetName)) return cached;
    const AssetRef<Asset> asset = CreateAsset(assetName, bundleName);
    if (asset) m_d_assets[std::string(assetName)] = asset;
    return asset;
}

void PoolMgr::UnLoadAsset(std::string_view assetName, bool unloadDependencies) {
    const auto entry = m_d_assets.find(assetName);
    if (entry == m_d_assets.end()) return;
    const std::string name = std::move(m_d_assets.extract(entry).key());
    AssetMgr::inst()->UnLoadMainAssetBundle(name, true);
    if (unloadDependencies) AssetMgr::inst()->UnLoadDependencies(name);
}

// The name may be that of one of the objects, whose memory lasts to the end of the frame.
void PoolMgr::UnLoadSingleAsset(std::string_view asset_name) {
    DestroyAllWhere([&](const PoolItem& item) { return item.m_str_name == asset_name; });
    UnLoadAsset(asset_name);
}

Ref<Node> PoolMgr::SpawnGameObjectWithoutResetRot(std::string_view assetName, Vec3 v, Node* t_parent,
                                                  bool b_active_wakeup) {
    return SpawnGameObject(assetName, assetName, v, {}, t_parent, AssetType::Template, b_active_wakeup, false);
}

// The last arrival returns them all, so that none stays out when this routine is stopped.
Routine PoolMgr::CoPrespawnAsync(std::string name, int cnt, std::function<void()> act_on_finish) {
    const auto spawned = std::make_shared<std::vector<Ref<Node>>>();
    for (int i = 0; i < cnt; ++i) {
        SpawnGameObjectAsync(name, name, {}, {}, [this, spawned, cnt](Ref<Node> arrived) {
            spawned->push_back(arrived);
            if (std::ssize(*spawned) < cnt) return;
            for (const Ref<Node> object : *spawned) Return(object);
        });
    }
    co_await Wait::Until([&] { return std::ssize(*spawned) >= cnt; });
    if (act_on_finish) act_on_finish();
}

void PoolMgr::SpawnAssetAsync(std::string_view assetName, std::string_view bundleName, OnAsset onGetAsset,
                              std::function<void()> on_load_failed) {
    if (const AssetRef<Asset> cached = GetAsset(assetName)) return onGetAsset(cached);
    const auto cache = [this, name = std::string(assetName), onGetAsset](const AssetRef<Asset>& asset) {
        if (!GetAsset(name)) m_d_assets[name] = asset;
        onGetAsset(asset);
    };
    CreateAssetAsync(assetName, bundleName, cache, std::move(on_load_failed));
}

AssetRef<Asset> PoolMgr::GetAsset(std::string_view assetName, std::string_view) const {
    const auto entry = m_d_assets.find(assetName);
    return entry == m_d_assets.end() ? nullptr : entry->second;
}

Ref<Node> PoolMgr::CreateGameObject(std::string_view assetName, std::string_view bundleName, Vec3 v, Rotation q,
                                    AssetType type, Node* t_parent, bool b_active_wakeup, bool b_has_set_rot) {
    return PostProcess(Make(assetName, CreateAsset(assetName, bundleName), type), assetName,
                       {v, q, t_parent, b_active_wakeup, b_has_set_rot});
}

void PoolMgr::CreateGameObjectAsync(std::string_view assetName, std::string_view bundleName, Vec3 v, Rotation q,
                                    OnSpawn on_after_create, AssetType type, Node* t_parent, bool b_active_wakeup,
                                    bool b_has_set_rot) {
    const Placement placement(v, q, t_parent, b_active_wakeup, b_has_set_rot);
    const auto answer = [=, this, name = std::string(assetName)](const AssetRef<Asset>& asset = nullptr) {
        on_after_create(PostProcess(Make(name, asset, type), name, placement));
    };
    CreateAssetAsync(assetName, bundleName, answer, answer);
}

AssetRef<Asset> PoolMgr::CreateAsset(std::string_view assetName, std::string_view bundleName) {
    return AssetMgr::inst()->GetAsset(assetName, bundleName);
}

void PoolMgr::CreateAssetAsync(std::string_view assetName, std::string_view bundleName, OnAsset onGetAsset,
                               std::function<void()> on_load_failed) {
    const std::string name(assetName);
    std::vector<Request>& requests = m_d_request_asset[name];
    requests.push_back({std::move(onGetAsset), std::move(on_load_failed)});
    if (requests.size() > 1) return;
    AssetMgr::inst()->GetAssetAsync(name, bundleName, [pool = Ref(this), name](const AssetRef<Asset>& asset) {
        if (pool) pool->AnswerRequests(name, asset);
    });
}

void PoolMgr::UnLoad(std::string_view pattern_name) {
    DestroyAllWhere([&](const PoolItem& item) { return item.m_str_name.starts_with(pattern_name); });
    std::vector<std::string> names;
    for (const auto& [name, asset] : m_d_assets) {
        if (!name.starts_with(pattern_name)) continue;
        if (asset) asset->Release();
        names.push_back(name);
    }
    for (const std::string& name : names) UnLoadAsset(name);
}

void PoolMgr::UnLoadEfxSoundAsset() {
    UnLoadAndSweep(DestroyAllWhere([](const PoolItem& item) { return item.m_str_name.starts_with("snd_efx_"); }));
}

void PoolMgr::UnLoadDeactives() {
    UnLoadAndSweep(DestroyWhere(m_l_deactives, [](const PoolItem& item) { return !item.m_b_is_gui; }));
}

void PoolMgr::ClearAll() {
    DestroyAllWhere([](const PoolItem&) { return true; });
    m_d_assets.clear();
    Bundle::ReleaseUnused();
}

PoolMgr::Placement::Placement(Vec3 v, Rotation q, Node* t_parent, bool b_active_wakeup, bool b_has_set_rot)
    : position(v),
      rotation(b_has_set_rot ? std::optional(q) : std::nullopt),
      parent(t_parent),
      active(b_active_wakeup) {}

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
    std::erase_if(m_l_actives, [](const PoolItem& item) { return !item.m_go; });
    m_l_actives.push_back({std::string(name), made, IsGuiObject(name)});
    // Either list has room for all, so that moving between them never allocates.
    const size_t room = std::bit_ceil(m_l_actives.size() + m_l_deactives.size());
    m_l_actives.reserve(room);
    m_l_deactives.reserve(room);
    return made;
}

Ref<Node> PoolMgr::Make(std::string_view name, const AssetRef<Asset>& asset, AssetType type) {
    if (!asset) return nullptr;
    const bool is_audio = type == AssetType::Audio || name.starts_with("snd_");
    const Ref<Node> made = is_audio ? MakeAudio(asset.As<SoundClip>()) : MakeInstance(asset.As<Template>());
    if (!made) {
        Log::Error("The {0} {1} can't be spawned as {2}.", asset->Kind(), name, is_audio ? "audio" : "a template");
    }
    return made;
}

Ref<Node> PoolMgr::PostProcess(Ref<Node> object, std::string_view name, const Placement& placement) {
    if (!object) return nullptr;
    object->SetName(name);
    object->SetActive(placement.active);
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
    if (!object || active == m_l_actives.end()) return;
    PoolItem item = std::move(*active);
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
    std::vector<Request> requests = std::move(m_d_request_asset.extract(name).mapped());
    std::ranges::rotate(requests, requests.begin() + 1);
    for (const Request& request : requests) {
        if (asset) {
            Guarded([&] { request.on_asset(asset); });
        } else if (request.on_failure) {
            Guarded(request.on_failure);
        }
    }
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
