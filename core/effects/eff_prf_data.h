// The settings that an effect's template carries on its root:
//
//     eff_hit_spark  EffPrfDataOn3D f_duration=0.6 b_use_rotation
//                    + l_texture_info=[{target_mat=$mat_spark texture_name=spark}]
#pragma once

#include <string>
#include <vector>

#include "platform/draw/material.h"
#include "platform/scene/component.h"

class ParticleSystem;

namespace Kiln {

// Gives an effect's materials their textures, which lie in bundles of their own so that effects can share them.
class EffPrfDataBase : public Component {
public:
    struct TextureInfo {
        RECORD(TextureInfo);

        AssetRef<Material> FIELD(m_target_mat);
        // Its bundle is "efftex_" and this name.
        std::string FIELD(m_texture_name);
    };

    COMPONENT(EffPrfDataBase, Component);

    // Fetches the textures through the pool. A missing one is logged, and its material stays as it is.
    void Load();

    std::vector<TextureInfo> FIELD(m_l_texture_info);

private:
    void OnDestroy() override;

    bool m_b_loaded = false;
};

// The settings of an effect in the world, which the effect manager applies.
class EffPrfDataOn3D : public EffPrfDataBase {
public:
    COMPONENT(EffPrfDataOn3D, EffPrfDataBase);

    // Turns the particles the other way round about y, for a mirrored parent. It lasts until the effect is hidden.
    void SetInverseRotation();
    void UndoInverseRotation();

    // Above 0, the effect's lifetime, whatever its caller says.
    float FIELD(m_f_duration);
    // It does not turn with its parent.
    bool FIELD(m_b_ignore_rotation);
    // It may be mirrored.
    bool FIELD(m_b_use_rotation);

private:
    void OnDisable() override { UndoInverseRotation(); }
    void Mirror();

    std::vector<Ref<ParticleSystem>> m_l_particles;
    bool m_b_applied_rotation = false;
};

// The settings of an effect inside a panel, through which the interface fits it in.
class EffPrfDataOn2D : public EffPrfDataBase {
public:
    COMPONENT(EffPrfDataOn2D, EffPrfDataBase);

    // Lists all particle systems with their present sorting orders. A template that lists none gets this by itself.
    void Init();
    // Lifts the systems to a panel's order. Each keeps its authored order as an offset.
    void SetSortOrder(int panel_sort_order);

    // Side by side.
    std::vector<Ref<ParticleSystem>> FIELD(m_l_effect);
    std::vector<int> FIELD(m_l_sort_order);

private:
    void OnCreate() override;
};

// Keeps an effect's particles moving while the game stands still.
class EffectIgnoreTimescale : public Component {
public:
    COMPONENT(EffectIgnoreTimescale, Component);

private:
    void OnWake() override;
    void OnFrame() override;

    // Only the outermost systems, since each moves those below it along.
    std::vector<Ref<ParticleSystem>> m_arr_all_particles;
};

}  // namespace Kiln
