// Raising the level or the star of an artifact.
#pragma once

#include <vector>

#include "features/growth/door.h"
#include "ui/assistant_panel.h"

class CountChooser;
class KUEffect;
class ThumbBasicWdgt;
struct ItemInfo;

// Shows an artifact as it is and as it will be, with the materials that this takes.
class PowerupArtiPanel : public AssistantPanel {
public:
    COMPONENT(PowerupArtiPanel, AssistantPanel);

    // For levels the artifact must be below its star's cap, and for a star at it.
    void UpdateView(CharRef character, GameData::ArtifactType type, Growth::Gain gain);

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override;
    // Depends on the mode, so m_b_level must be set before it is asked for.
    std::string GetPanelTitle() const override;

    // Looked up on each call rather than kept, so that it follows the character's data after a
    // request. It needs the character that UpdateView sets.
    const Own::Artifact& Artifact() const { return m_character->GetArtifactByType(m_type); }
    // Materials are numbered by the star that they serve.
    ItemInfo Material(int number) const;
    // The amount of the one material that serves the artifact's present star, in the category of
    // the mode.
    int Owned() const;
    // The price in that same material, which makes it comparable with Owned(). For levels it
    // follows the chooser, so it changes with each choice.
    int Needed() const;
    void DrawMaterials();
    void DrawLevels();
    void DrawStars();
    // Shared by both modes, each of which passes the present value for the part that doesn't
    // change.
    void DrawChange(int star, int level);
    // Awaited before the closing, as the panel would otherwise be gone before the effect has
    // played.
    Routine PlayEffect();

    CO_HANDLER(OnClick_btn_lvup)();
    HANDLER(OnClick_btn_cancel)() { Close(); }

    Ref<Label> NODE(m_title, "spr_banner/lbl_title");
    Ref<Label> NODE(m_subtitle, "grp_step/lbl_heading");
    Ref<Label> NODE(m_caption, "btn_lvup/lbl_text");
    Ref<Sprite> NODE(m_picture, "spr_arti");
    Ref<Label> NODE(m_name, "lbl_arti_name");
    std::vector<Ref<Node>> NODE(m_stars, "grp_star/spr_star_*/spr_lit");
    Ref<KUEffect> NODE(m_effect, "efp_ui_powerup_1");

    // Its count is the level aimed at and not the number of levels to add. It is shown and opened
    // for levels only.
    Ref<CountChooser> NODE(m_target, "grp_levelup");
    Ref<Label> NODE(m_level, "grp_levelup/lbl_now");
    Ref<Label> NODE(m_next_level, "grp_levelup/lbl_next");
    Ref<Node> NODE(m_star_group, "grp_starup");
    std::vector<Ref<Node>> NODE(m_stars_before, "grp_star_before/spr_star_*/spr_lit");
    std::vector<Ref<Node>> NODE(m_stars_after, "grp_star_after/spr_star_*/spr_lit");
    Ref<Label> NODE(m_cap, "grp_cap/lbl_now");
    Ref<Label> NODE(m_next_cap, "grp_cap/lbl_next");
    Ref<Label> NODE(m_stat_name, "grp_stat/lbl_name");
    Ref<Label> NODE(m_stat, "grp_stat/lbl_now");
    Ref<Label> NODE(m_next_stat, "grp_stat/lbl_next");

    Ref<ThumbBasicWdgt> NODE(m_need_thumb, "grp_need/dummy_thumb");
    Ref<Label> NODE(m_need_name, "grp_need/lbl_item_name");
    Ref<Label> NODE(m_need_count, "grp_need/lbl_count");
    // The five lists from here on run in parallel: index i is one row in all of them, and it holds
    // the material of star i + 1.
    std::vector<Ref<Node>> NODE(m_rows, "grp_material_*");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_thumbs, "grp_material_*/dummy_thumb");
    std::vector<Ref<Label>> NODE(m_names, "grp_material_*/lbl_name");
    std::vector<Ref<Label>> NODE(m_amounts, "grp_material_*/lbl_amount");
    std::vector<Ref<Node>> NODE(m_arrows, "grp_material_*/spr_arrow");

    CharRef m_character;
    GameData::ArtifactType m_type = GameData::ArtifactType::Weapon;
    // True for levels and false for a star.
    bool m_b_level = true;
};
