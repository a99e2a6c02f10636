// The figures that are on show.
#pragma once

#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "battle/view/figure/anim_type.h"
#include "core/single_ton.h"
#include "platform/draw/material.h"
#include "platform/tween/ease.h"

class MChar;

// Makes views from the templates in the pools, finds them by instance id and puts them back. It also holds the settings
// that all views share. A template that can't be spawned gives none.
class MCharMgr : public Kiln::SingleTon<MCharMgr> {
public:
    COMPONENT(MCharMgr, SingleTon);

    using OnCreated = std::function<void(Ref<MChar>)>;

    // A view with its shadow, at a place in the world. A size of 0 means the usual one.
    Ref<MChar> CreateCharacter(int n_bchar_inst_id, std::string_view char_prf_name, Vec3 position,
                               Rotation rotation = {}, float char_size = 0);
    // A view that shows nothing and stands at the origin, for a raid's hit cell.
    Ref<MChar> CreateEmptyCharacter(int n_bchar_inst_id);
    // A view for a screen, placed locally under a parent. One that is made later is not listed: only DestroyCharacter
    // reaches it.
    Ref<MChar> CreateCharacterForNotBattle(std::string_view char_prf_name, Vec3 position, Rotation rotation,
                                           Node* parent, bool b_layer_is_ui);
    void CreateCharacterForNotBattleAsync(std::string char_prf_name, Vec3 position, Rotation rotation, Vec3 scale,
                                          Node* parent, bool b_layer_is_ui, OnCreated on_after_create);

    // The first listed view of an instance id, or none.
    Ref<MChar> GetMCharacter(int bCharId) const;
    // In the order of their making. Some may be gone.
    const std::vector<Ref<MChar>>& ActiveChars() const { return m_l_active_chars; }
    void DestroyCharacter(MChar* mChar);
    // Puts all listed views away, and unloads the imposters that views have used.
    void Close();

    void HideAll() const;
    // These two reach the battle's figures that are in sight.
    void PlayAnimationAll(ANIM_TYPE anim_type) const;
    // Only figures that are made while imposters are on have one. Off, they all show as figures at once.
    void ToggleImposter(bool b_on);
    // For views that close: has an imposter unloaded with the battle.
    void NoteUsedImposter(const std::string& name) { m_l_used_imposter_data_names.insert(name); }

    // The game's constants replace these two sizes when the tables are loaded.
    float FIELD_DEFAULT(m_f_char_scale_amount, 0.65f);
    float FIELD_DEFAULT(m_f_boss_scale_amount, 0.8f);
    float FIELD_DEFAULT(m_f_color_change_duration, 0.5f);
    Ease FIELD_DEFAULT(m_color_change_ease, Ease::SineOut);
    // What the fallen wear. Without it they vanish at once.
    AssetRef<Material> FIELD(m_char_dead_material);
    bool FIELD_DEFAULT(m_b_use_full3d_char, true);

private:
    void OnWake() override;

    std::vector<Ref<MChar>> FiguresInSight() const;

    std::vector<Ref<MChar>> m_l_active_chars;
    std::set<std::string> m_l_used_imposter_data_names;
};
