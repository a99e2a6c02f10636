// The two artifact tabs of a character's details.
#pragma once

#include "features/party/team_edit/tab_pane.h"

class ArmorStats;
class PieceSlot;
class SkillBlock;
class ThumbBasicWdgt;

// The weapon or the armour: its growth at the left, and at the right its pieces and what they give.
class ArtifactPane : public TabPane {
public:
    COMPONENT(ArtifactPane, TabPane);

    // Must come before any other call, since the rest reads the character it stores. The weapon's
    // tab selects the weapon, and any other tab the armour.
    void UpdateView(CharRef character, TeamEditTab tab) override;
    // Opens the growth or fusing that a content stands for, on the artifact now shown.
    void Follow(GameData::ContentsType content) override;

private:
    bool IsWeapon() const { return m_type == GameData::ArtifactType::Weapon; }
    // A reference into the character, looked up anew at each call, so it follows a change of
    // m_type.
    const Own::Artifact& Shown() const { return m_character->GetArtifactByType(m_type); }
    // True when the level has reached the cap of its present star, and not only at the last star.
    bool IsAtMaxLevel() const;
    void Draw();
    void ShowGrowth();
    void ShowAbility();
    void ShowPieces();
    void Fuse();

    HANDLER(OnClick_btn_arti_level)();
    HANDLER(OnClick_btn_arti_star)();
    // Both this button and the one below lead to the same fusing.
    HANDLER(OnClick_btn_arti_fuse)() { Fuse(); }
    HANDLER(OnClick_btn_equip)() { Fuse(); }
    HANDLER(OnClick_btn_arti_preview)();
    HANDLER(OnClick_btn_arti_inventory)();

    Ref<Sprite> NODE(m_picture, "spr_arti");
    Ref<Label> NODE(m_name, "lbl_title");
    Ref<Label> NODE(m_level, "lbl_wpn_lv");
    std::vector<Ref<Node>> NODE(m_stars, "spr_star_*");
    Ref<Node> NODE(m_bonus, "grp_bonus");
    Ref<Label> NODE(m_bonus_name, "grp_bonus/lbl_name");
    Ref<Label> NODE(m_bonus_value, "grp_bonus/lbl_value");
    Ref<Node> NODE(m_seal, "lbl_seal");
    Ref<Sprite> NODE(m_count_mark, "spr_awaken");
    Ref<Label> NODE(m_count, "spr_awaken/lbl_awaken");
    Ref<ThumbBasicWdgt> NODE(m_owner, "dummy_thumb");
    Ref<Label> NODE(m_owner_name, "lbl_char_name");
    Ref<SkillBlock> NODE(m_skill, "grp_wpn_ability");
    Ref<Label> NODE(m_skill_type, "lbl_skill_type");
    Ref<ArmorStats> NODE(m_armor_stats, "grp_arm_ability");
    std::vector<Ref<PieceSlot>> NODE(m_pieces, "grp_awaken_*");

    CharRef m_character;
    // Picks the artifact for drawing as well as for growing and fusing, so it must change together
    // with the tab.
    GameData::ArtifactType m_type = GameData::ArtifactType::Weapon;
};
