// The looks of the hidden and the petrified.
#pragma once

#include <map>
#include <vector>

#include "core/single_ton.h"
#include "platform/draw/material.h"

class MChar;

// Holds the two status materials while a battle is on show, and knows who wears one.
class MaterialMgr : public Kiln::SingleTon<MaterialMgr> {
public:
    COMPONENT(MaterialMgr, SingleTon);

    // Each is the asset "mat_" and its name.
    NESTED_ENUM(MatType, Hide, Stone);

    void Open();
    // Gives all figures their own look back, and unloads the materials.
    void Close();

    // None when it could not be loaded.
    AssetRef<Material> GetCachedMaterialByType(MatType type) const;
    // Without the material nothing changes.
    void ChangeTo(MChar& target_mchar, MatType type);
    // Gives a figure that was changed its own look back.
    void Reset(MChar& target_mchar);
    void ResetAll();

private:
    std::map<MatType, AssetRef<Material>> m_dic_cached_material;
    std::vector<Ref<MChar>> m_changed;
};
