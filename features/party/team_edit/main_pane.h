// The first tab of a character's details.
#pragma once

#include "features/party/team_edit/tab_pane.h"

class CharFacts;
class GearSummary;
class LevelCount;
class ProgressBar;
class SkinPane;
class Toggle;
class UpdateMainSkillPreview;

// The character at a glance, and the ways to raise it. The list of its skins can take the place of the right half.
class MainPane : public TabPane {
public:
    COMPONENT(MainPane, TabPane);

    // The panel calls this when the tab is shown, when it is uncovered and after the character has
    // changed, so it can run many times for one character. The tab goes unnamed, since this pane
    // stands for a single one.
    void UpdateView(CharRef character, TeamEditTab) override;
    // The panel's back button asks this first, and closes the panel only on false.
    bool LeaveState() override;

private:
    void OnDisableProcess() override;

    HANDLER(OnClick_btn_1)() { OnBtnLevelUp(); }
    HANDLER(OnClick_btn_2)() { OnBtnStarUp(); }
    HANDLER(OnClick_btn_3)();
    HANDLER(OnClick_btn_help)();
    HANDLER(OnClick_btn_char_gp)();
    HANDLER(OnClick_btn_open_illust)();
    HANDLER(OnClick_btn_char_info_add)();
    HANDLER(OnClick_btn_skill_add)();
    HANDLER(OnClick_btn_arti_wpn_add)();
    HANDLER(OnClick_btn_fate_add)();
    HANDLER(OnClick_btn_arti_wpn)();
    HANDLER(OnClick_btn_arti_arm)();
    HANDLER(OnClick_btn_fate)();
    HANDLER(OnClick_btn_call_rune)();
    // The toggle's new state is the direction: on leads to the skins, off leads back from them.
    HANDLER(OnToggle_tgb_call_skin)(bool on) { Start(*this, CoChangeObject(on)); }
    // The result is dropped, so at the last step this button does nothing, where the panel's back
    // button would close the panel.
    HANDLER(OnClick_btn_close)() { LeaveState(); }

    void UpdateViewDetailStat() const;
    void OnBtnLevelUp() const;
    void OnBtnStarUp() const;
    Routine CoChangeObject(bool to_skins);

    Ref<Label> NODE(m_name, "grp_name/lbl_title");
    Ref<Label> NODE(m_rarity, "lbl_rarity");
    Ref<Sprite> NODE(m_stars, "spr_star");
    Ref<Sprite> NODE(m_class, "spr_class");
    Ref<LevelCount> NODE(m_level, "grp_char_exp");
    Ref<ProgressBar> NODE(m_exp, "prg_current_exp");
    Ref<CharFacts> NODE(m_facts, "grp_facts");
    Ref<UpdateMainSkillPreview> NODE(m_skills, "grp_skill_info");
    Ref<GearSummary> NODE(m_gear, "grp_right");
    // It needs its own UpdateView before any RefreshSkinWdgt, which reads the character given
    // there.
    Ref<SkinPane> NODE(m_skins, "grp_skin");
    Ref<Toggle> NODE(m_tgb_skin, "tgb_call_skin");

    CharRef m_char_info;
};
