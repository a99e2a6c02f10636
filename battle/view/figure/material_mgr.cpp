/*
 * Dresses figures in shared status materials and takes them off again. Open fetches one material
 * for each type in TYPES; ChangeTo puts it on a figure and notes the wearer, so that Reset and
 * ResetAll strip only figures that were dressed here.
 */
#include "battle/view/figure/material_mgr.h"

#include "base/text.h"
#include "battle/view/figure/m_char.h"
#include "core/assets/pool_mgr.h"

REGISTER_COMPONENT(MaterialMgr);

namespace {

using MatType = MaterialMgr::MatType;

constexpr MatType TYPES[] = {MatType::Hide, MatType::Stone};

std::string AssetNameOf(MatType type) {
    return Text::Fill("mat_{0}", NameOf(type));
}

}  // namespace

void MaterialMgr::Open() {
    ResetAll();
    for (const MatType type : TYPES) {
        const std::string name = AssetNameOf(type);
        m_dic_cached_material[type] = Kiln::PoolMgr::inst()->SpawnAsset(name).As<Material>();
    }
}

void MaterialMgr::Close() {
    // The figures take the materials off and the map drops its references before the assets are
    // unloaded, so that nothing here still holds them.
    ResetAll();
    m_dic_cached_material.clear();
    for (const MatType type : TYPES) Kiln::PoolMgr::inst()->UnLoadAsset(AssetNameOf(type));
}

AssetRef<Material> MaterialMgr::GetCachedMaterialByType(MatType type) const {
    const auto found = m_dic_cached_material.find(type);
    return found == m_dic_cached_material.end() ? nullptr : found->second;
}

void MaterialMgr::ChangeTo(MChar& target_mchar, MatType type) {
    const AssetRef<Material> material = GetCachedMaterialByType(type);
    if (!material) return;
    target_mchar.GetLook().Wear(material);
    m_changed.push_back(target_mchar);
}

void MaterialMgr::Reset(MChar& target_mchar) {
    // A figure that was changed twice is listed twice, and both entries go. A count of 0 leaves
    // the look of an unchanged figure alone.
    if (std::erase(m_changed, Ref(&target_mchar)) > 0) target_mchar.GetLook().Wear(nullptr);
}

void MaterialMgr::ResetAll() {
    for (const Ref<MChar> view : std::exchange(m_changed, {})) {
        if (view) view->GetLook().Wear(nullptr);
    }
}
