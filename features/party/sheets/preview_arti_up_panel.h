// The preview of what the pieces that are fused into a character's artifacts bring it. Both of its lists have the same
// steps: a foreign piece, a matching one, and the bonuses of one, three and six matching ones.
#pragma once

#include <string>
#include <vector>

#include "features/common/fusing_steps.h"
#include "ui/assistant_panel.h"

class Button;
class UICustomWrap;

// What a step does to the weapon's skill. Holding the icon tells it in full.
class SiPreviewWpnWdgt : public FusingStepRow {
public:
    COMPONENT(SiPreviewWpnWdgt, FusingStepRow);

    void UpdateData(int index, const GameData::JoCharAllyMasterRow& character);

private:
    HANDLER(OnHoldPress_hdb_skill_3)(Button& button);
    HANDLER(OnHoldRelease_hdb_skill_3)();

    Ref<Label> NODE(m_title, "lbl_awaken");

    std::string m_full_text;
};

// The stats that a step adds to the armour.
class SiPreviewArmWdgt : public AssistantWidget {
public:
    COMPONENT(SiPreviewArmWdgt, AssistantWidget);

    void UpdateData(int index, const GameData::JoCharAllyMasterRow& character);

private:
    Ref<Label> NODE(m_title, "lbl_awaken");
    std::vector<Ref<Label>> NODE(m_names, "lbl_option_*");
    std::vector<Ref<Label>> NODE(m_values, "lbl_option_*/lbl_option");
};

// The weapon's list beside the armour's.
class PreviewArtiUpPanel : public AssistantPanel {
public:
    COMPONENT(PreviewArtiUpPanel, AssistantPanel);

    void UpdateView(int char_no);

private:
    void Init() override;

    HANDLER(OnClick_btn_close)() { Close(); }

    Ref<Label> NODE(m_skill_name, "grp_sub_bar/lbl_skill_name");
    Ref<UICustomWrap> NODE(m_wrap_wpn_preview, "scv_preview_wpn/grid");
    Ref<UICustomWrap> NODE(m_wrap_arm_preview, "scv_preview_arm/grid");

    const GameData::JoCharAllyMasterRow* m_char_data = nullptr;
};
