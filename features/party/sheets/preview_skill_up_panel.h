// The preview of what each awakening brings a character.
#pragma once

#include <vector>

#include "state/characters/char_info.h"
#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"

class AreaGrid;
class SkillBlock;
class UICustomWrap;
namespace GameData {
struct JoCharAllyMasterRow;
}

// One awakening: the three skills, marked where it strengthens or upgrades them, and the area.
class SiPreviewSkillWdgt : public AssistantWidget {
public:
    COMPONENT(SiPreviewSkillWdgt, AssistantWidget);

    void UpdateData(int awaken, const CharInfo& character);
    // Starts the motion of its marks anew, so that those of all rows keep in step.
    void ReplayUpTween();

private:
    void ShowArea();
    void ShowSkill(int index);

    Ref<Label> NODE(m_title, "lbl_awaken");
    Ref<AreaGrid> NODE(m_area, "grp_attack_area/grp_area");
    Ref<Node> NODE(m_area_edge, "grp_attack_area/spr_edge");
    Ref<Node> NODE(m_area_mark, "grp_attack_area/spr_up");
    std::vector<Ref<Node>> NODE(m_slots, "grp_slot_*");
    std::vector<Ref<SkillBlock>> NODE(m_skills, "grp_slot_*/grp_skill");
    std::vector<Ref<Node>> NODE(m_edges, "grp_slot_*/spr_edge");
    std::vector<Ref<NodeTween>> NODE(m_marks, "grp_slot_*/spr_up");
    std::vector<Ref<Node>> NODE(m_effects, "grp_slot_*/grp_effect");

    const GameData::JoCharAllyMasterRow* m_char_data = nullptr;
    int m_n_char_awaken = 0;
};

// Lists every awakening, from none to the last.
class PreviewSkillUpPanel : public AssistantPanel {
public:
    COMPONENT(PreviewSkillUpPanel, AssistantPanel);

    void UpdateView(CharRef character);

private:
    void Init() override;

    HANDLER(OnClick_btn_close)() { Close(); }

    Ref<UICustomWrap> NODE(m_wrap_skill_preview, "scv_preview_skill/grid");
    Ref<Label> NODE(m_area_name, "lbl_attack_area");

    CharRef m_char_info;
};
