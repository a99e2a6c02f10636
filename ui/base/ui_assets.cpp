// How an interface object lets go of its atlases and fetches them again.
#include <algorithm>

#include "core/assets/pool_mgr.h"
#include "platform/widgets/sprite.h"
#include "ui/atlases.h"
#include "ui/base/ui_base.h"
#include "ui/widgets/ku_effect.h"

namespace Kiln {
namespace {

// Nearly every screen draws from these, so they are never let go.
bool IsCommon(const Atlas& atlas) {
    return atlas.Name() == "atl_common" || atlas.Name() == "atl_ui_main";
}

}  // namespace

// A sprite that code has given another atlas since, or none, is not missing anything.
bool UiBase::Picture::IsMissing() const {
    // The sprite must still have the noted id while no atlas stands behind it. DropPictures clears
    // both ids, so they match until code gives the sprite another atlas.
    return sprite && sprite->GetAtlas().Id() == atlas && !sprite->GetAtlas();
}

// The pool owns the routine, since a hidden object takes none.
Job<> UiBase::LoadAssets() {
    // A second call during a load gets the same job, so the assets aren't fetched twice.
    if (m_loading && !m_loading->IsDone()) return *m_loading;
    const Job<> job = m_loading.emplace();
    if (IsLoadedAssets()) {
        job.Finish();
    } else {
        Start(*PoolMgr::inst(), CoSpawnAssetsAsync(job));
    }
    return job;
}

bool UiBase::IsLoadedAssets() const {
    return m_b_loaded_asset && std::ranges::none_of(m_pictures, &Picture::IsMissing);
}

void UiBase::UnloadAssets(AssistantPanel*) {
    // An object that is on the screen keeps its pictures.
    if (IsShown()) return;
    for (const Ref<KUEffect> effect : GetNode().GetAllBelow<KUEffect>()) {
        if (effect) effect->UnloadEffect();
    }
    for (UiBase* object : GetNode().GetAllBelow<UiBase>()) object->DropPictures();
    // Comes after the pictures are dropped, since only atlases that nobody holds are freed.
    UnLoadUnusedAtlases();
}

void UiBase::NotePictures() {
    // Missing pictures stay noted, because their sprites have no atlas from which the name could
    // be read again. The others are noted afresh below.
    std::erase_if(m_pictures, [](const Picture& picture) { return !picture.IsMissing(); });
    for (const Node* node : OwnNodes()) {
        for (const Ref<Sprite> sprite : node->GetAll<Sprite>()) {
            const Atlas* atlas = sprite->GetAtlas();
            if (atlas && !IsCommon(*atlas)) m_pictures.push_back({sprite, atlas->Name(), atlas->Id()});
        }
    }
}

void UiBase::DropPictures() {
    // Code may have changed atlases since the last note, so the names are taken anew just before
    // they are lost.
    NotePictures();
    for (Picture& picture : m_pictures) {
        picture.sprite->SetAtlas(nullptr);
        // Matches the empty id that the sprite has now, which is what makes the picture count as
        // missing.
        picture.atlas = {};
    }
    // These references would keep the preloaded atlases in memory.
    m_l_preload_atlas.clear();
    m_b_loaded_asset = false;
}

void UiBase::RestorePictures() {
    for (Picture& picture : m_pictures) {
        if (!picture.IsMissing()) continue;
        const AssetRef<Atlas> atlas = LoadAtlas(picture.atlas_name);
        picture.sprite->SetAtlas(atlas);
        picture.atlas = atlas.Id();
        // An atlas that can't be loaded is given up. Otherwise the picture would stay missing,
        // IsLoadedAssets would stay false and each show would try again.
        if (!atlas) picture.sprite = nullptr;
    }
}

Routine UiBase::CoSpawnAssetsAsync(Job<> job) {
    const JobEnd end(job);
    // The routine belongs to the pool, so the object may be gone after a wait. Its members are
    // touched again only after the check below.
    const Ref<UiBase> self = this;
    const bool draws_sprites = static_cast<bool>(GetNode().GetBelow<Sprite>());
    std::vector<Job<AssetRef<Atlas>>> preloads;
    if (draws_sprites) {
        // All atlases are asked for before the first is awaited.
        for (const std::string& name : m_l_preload_atlas_names) preloads.push_back(LoadAtlasLater(name));
    }
    for (const Job<AssetRef<Atlas>>& preload : preloads) co_await preload;
    if (!self) co_return;

    for (const Job<AssetRef<Atlas>>& preload : preloads) m_l_preload_atlas.push_back(preload.Result());
    // Comes after the preloads, so that LoadAtlas can find those atlases in memory.
    for (UiBase* object : GetNode().GetAllBelow<UiBase>()) object->RestorePictures();
    m_b_loaded_asset = true;
    if (draws_sprites) Guarded([this] { AfterLoadAtlas(); });
}

}  // namespace Kiln
