// A character for looking at: from the book, a shop or a summon.
#pragma once

#include <vector>

#include "features/growth/characters/preview_char.h"
#include "ui/assistant_panel.h"

class ArtifactBox;
class CharFacts;
class DragSpin;
class MChar;
class TextureWidget;
class Toggle;
class UICustomWrap;
class UpdateMainSkillPreview;

// Its figure, stats, skills and artifacts, with the ways to their sheets. Its skins can be tried on.
class CharInfoPanel : public AssistantPanel {
public:
    COMPONENT(CharInfoPanel, AssistantPanel);

    // A figure that is handed in stays its owner's; without one the viewer loads its own, and is released afterwards.
    void UpdateView(CharRef character, bool shows_buttons, Ref<MChar> figure);
    // From the skins it leads back to the rest.
    void OnClickBack() override;

private:
    void Init() override;
    void OnDisableProcess() override;
    Routine CoEnter() override;
    Routine CoLeave() override;

    void ShowHeading() const;
    void UpdateViewSkin(bool open);
    void UpdateCharSkinPreview(int skin_id);
    Job<> LoadFigure() const;

    HANDLER(OnClick_btn_skill_add)();
    HANDLER(OnClick_btn_arti_wpn_add)();
    HANDLER(OnClick_btn_preview_skill)();
    HANDLER(OnClick_btn_preview_arti)();
    HANDLER(OnClick_btn_open_illust)();
    HANDLER(OnClick_btn_char_gp)();
    HANDLER(OnClick_btn_spin_char)();
    HANDLER(OnClick_btn_confirm)() { Close(); }
    HANDLER(OnToggle_tgb_call_skin)(bool on) { UpdateViewSkin(on); }
    HANDLER(OnClick_btn_close)() { OnClickBack(); }

    Ref<Node> NODE(m_figure_group, "grp_char_pack");
    Ref<TextureWidget> NODE(m_picture, "spr_3d_char");
    Ref<Sprite> NODE(m_foothold, "spr_foothold");
    Ref<DragSpin> NODE(m_spin, "btn_spin_char");

    Ref<Sprite> NODE(m_class, "spr_class");
    Ref<Label> NODE(m_rarity, "lbl_rarity");
    Ref<Label> NODE(m_name, "lbl_char_name");
    Ref<Label> NODE(m_level, "lbl_level");
    Ref<Sprite> NODE(m_stars, "spr_star");
    Ref<CharFacts> NODE(m_facts, "grp_facts");
    Ref<Label> NODE(m_remark, "lbl_sub");

    Ref<Node> NODE(m_gear, "grp_gear");
    Ref<Label> NODE(m_area_name, "lbl_attack_area");
    Ref<UpdateMainSkillPreview> NODE(m_skills, "grp_skill_info");
    Ref<ArtifactBox> NODE(m_weapon, "grp_arti_wpn");
    Ref<ArtifactBox> NODE(m_armor, "grp_arti_arm");
    Ref<Node> NODE(m_skill_sheet, "btn_skill_add");
    Ref<Node> NODE(m_artifact_sheet, "btn_arti_wpn_add");
    Ref<Node> NODE(m_previews, "grp_previews");
    Ref<Node> NODE(m_menu, "grp_menu");

    Ref<Toggle> NODE(m_skin_toggle, "tgb_call_skin");
    Ref<Node> NODE(m_skin_group, "grp_skin");
    Ref<UICustomWrap> NODE(m_wrap_skin, "scv_skin/grid");

    CharRef m_char_info;
    Ref<MChar> m_char;
    bool m_shows_buttons = false;
    // The one that the figure wears now; 0 is none.
    int m_shown_skin_id = 0;
};
