// The bar over a figure's head.
#pragma once

#include "platform/math/color.h"
#include "ui/assistant_widget.h"

class Label;
class MChar;
class ProgressBar;
namespace BattleEngine {
class BeChar;
}

// Shows a character's HP and shield, and whether it bears good or bad statuses. At the start of a battle its weapon's
// skill and its rune set take the place of those for a moment. Bars are kept and used again.
class StagebattleHpWdgt : public AssistantWidget {
public:
    COMPONENT(StagebattleHpWdgt, AssistantWidget);

    // Fills it, and leaves it hidden. The character must stay in its battle until Close.
    void Open(const BattleEngine::BeChar& targetBChar);
    void Close();
    // Whether it is open, and for whom.
    bool IsOpen() const { return m_target_bchar != nullptr; }
    const BattleEngine::BeChar* Target() const { return m_target_bchar; }
    // Keeps it over a figure.
    void Follow(const MChar& figure) const;
    void SetVisible(bool isOn) const { GetNode().SetActive(isOn); }

    void UpdateHp() const;
    void UpdateHpShield() const;
    void ToggleBuffIcon(bool isOn) const { m_buff->SetActive(isOn); }
    void ToggleDebuffIcon(bool isOn) const { m_debuff->SetActive(isOn); }

    // Names the weapon's skill, and gives the seconds that its effect needs.
    float PlayAwakenSkillMotion();
    void ToggleAwakenSkill(bool isOn) const;
    void ToggleRuneSkill(bool isOn) const;

private:
    void Init() override;
    void ShowGauges(bool shown) const;
    Routine CoAwakenEffect();

    Color FIELD(m_ally_color);
    Color FIELD(m_enemy_color);
    float FIELD_DEFAULT(m_boss_scale, 1);

    Ref<Label> NODE(m_hp, "lbl_hp");
    Ref<ProgressBar> NODE(m_gauge, "prg_gauge");
    Ref<Sprite> NODE(m_gauge_fill, "prg_gauge");
    Ref<Node> NODE(m_back, "spr_back");
    Ref<Node> NODE(m_icons, "grp_buff_icon");
    Ref<Node> NODE(m_buff, "spr_buff");
    Ref<Node> NODE(m_debuff, "spr_debuff");
    Ref<Node> NODE(m_shield_group, "grp_shield");
    Ref<ProgressBar> NODE(m_shield, "prg_shield");
    Ref<Node> NODE(m_awaken_group, "grp_arti_wpn_skill");
    Ref<Label> NODE(m_awaken_name, "lbl_name");
    Ref<Node> NODE(m_rune_group, "grp_rune");
    Ref<Sprite> NODE(m_rune, "spr_rune");

    const BattleEngine::BeChar* m_target_bchar = nullptr;
    Vec3 m_hp_place;
};
