// The roster: all characters that the player owns, and the gate to all that is done with them.
#pragma once

#include <vector>

#include "features/common/sort_drop_down.h"
#include "features/party/team_edit_gate/team_edit_gate_choice.h"
#include "ui/assistant_panel.h"

class ClipPlayer;
class TeamEditGateHost;
class UICustomWrap;

// A tap opens a character's details, or marks it in one of four modes, which team_edit_gate_modes.cpp holds.
class TeamEditGatePanel : public AssistantPanel {
public:
    COMPONENT(TeamEditGatePanel, AssistantPanel);

    // Its next showing leads on to a content: a mode, or a tab of a character's details.
    void UpdateView(GameData::ContentsType content) { m_wanted_content = content; }
    // The characters in the order in which it shows them.
    const std::vector<CharRef>& Listed() const { return m_l_filtered_char_info; }

    std::string GetPanelTitle() const override;
    void OnClickBack() override;
    void OnUncovered() override;
    bool ShowContentsInPlace(GameData::ContentsType content) override;

    // The shaman has made her entrance in a tutorial, which may go on.
    bool m_b_tutorial = false;

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override;
    Routine CoEnter() override;
    Routine CoLeave() override;

    Routine CoShowTeamEdit(CharRef character);
    void ShowTeamEditAt(GameData::ContentsType content);
    Job<> PlayGroupsOut();
    void PlayAnimation(bool forward) const;

    void SetMode(GateType mode);
    void ListOwned();
    void Sort(SortChoice choice);
    void RefreshList(bool to_first_row);
    void UpdateCountLabels() const;

    static GateType ModeOf(GameData::ContentsType content);
    void OpenMode(GateType mode);
    void ChangeGateType(GateType mode, bool to_first_row = true);
    Routine CoChangeGroups();
    void UpdateViewByType() const;
    void UpdatePickLabels() const;
    void CheckAndPlayManual() const;
    void OnTap(const CharRef& character);
    Routine CoSendLocks();
    void HandPicksToGrowth();
    std::function<void()> AfterRecycling();

    HANDLER(OnClick_btn_help)();
    HANDLER(OnClick_btn_plus_inventory)();
    HANDLER(OnClick_btn_open_lock)() { OpenMode(GateType::LOCK); }
    HANDLER(OnClick_btn_open_star_point)() { OpenMode(GateType::RECYCLE); }
    HANDLER(OnClick_btn_lvup)() { OpenMode(GateType::LEVELUP); }
    HANDLER(OnClick_btn_starup)() { OpenMode(GateType::STARUP); }
    HANDLER(OnClick_btn_cancel)() { OnClickBack(); }
    HANDLER(OnClick_btn_recycle)();
    CO_HANDLER(OnClick_btn_confirm)();
    CO_HANDLER(OnClick_btn_confirm_star_point)();

    Ref<ClipPlayer> NODE(m_backdrop, "grp_bg");
    Ref<Node> NODE(m_petals, "efp_ui_cherry");
    Ref<TeamEditGateHost> NODE(m_host, "grp_char_pack");

    Ref<Node> NODE(m_list_group, "grp_char_list");
    Ref<UICustomWrap> NODE(m_list, "scv_char_list/grid");
    Ref<SortDropDown> NODE(m_sorting, "grp_sorting");
    Ref<Label> NODE(m_count, "lbl_char_count/lbl_own");
    Ref<Label> NODE(m_count_bar, "lbl_char_count");
    Ref<Label> NODE(m_capacity, "lbl_char_count/lbl_max");
    Ref<Node> NODE(m_more_room, "btn_plus_inventory");

    Ref<Label> NODE(m_notice, "lbl_char_list_noti");
    Ref<Node> NODE(m_growth_group, "grp_char_select_noti");
    Ref<Label> NODE(m_growth_notice, "lbl_select_noti");
    Ref<Label> NODE(m_growth_picks, "lbl_select_count/lbl_own");
    Ref<Label> NODE(m_growth_bar, "lbl_select_count");
    Ref<Label> NODE(m_growth_limit, "lbl_select_count/lbl_max");

    Ref<Node> NODE(m_recycle_group, "grp_star_point");
    Ref<Label> NODE(m_own_points, "grp_point/lbl_point");
    Ref<Label> NODE(m_earned_points, "lbl_earn_star_point");
    Ref<Label> NODE(m_recycle_picks, "lbl_select/lbl_own");
    Ref<Label> NODE(m_recycle_bar, "lbl_select");
    Ref<Label> NODE(m_recycle_limit, "lbl_select/lbl_max");

    Ref<Node> NODE(m_mode_buttons, "grp_btns");
    Ref<Node> NODE(m_condition, "grp_condition");
    Ref<Sprite> NODE(m_condition_mark, "spr_condition");
    Ref<Node> NODE(m_help, "btn_help");
    Ref<Node> NODE(m_confirm, "grp_confirm");
    Ref<Node> NODE(m_cancel, "btn_cancel");
    Ref<Node> NODE(m_bulk_recycle, "btn_recycle");

    std::vector<CharRef> m_l_filtered_char_info;
    TeamEditGateChoice m_choice;
    SortChoice m_order;
    GameData::ContentsType m_wanted_content = GameData::ContentsType::NONE;
    // The order and the viewer are kept for the way back from there.
    bool m_goes_to_team_edit = false;
};
