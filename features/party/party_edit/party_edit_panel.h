// The screen between a content and its battle.
#pragma once

#include <memory>
#include <vector>

#include "features/party/party_edit/grid/party_edit_grid.h"
#include "ui/assistant_panel.h"

class BattleMode;
class Button;
class PartyEditCharInfo;
class PartyEditCharList;
class PartyEditStartButtons;
class PartyInfo;
class PartyTally;
class StageLimits;
class StrengthComparison;
class Toggle;

// Lets the player pick a party, place it and order it against an enemy party, over the battle's map. It works on a
// PartyDraft, which outlasts a visit to another screen, and ties its panes together. party_edit_passage.cpp tells how
// it is entered and left, and party_edit_start.cpp how it starts.
class PartyEditPanel : public AssistantPanel {
public:
    COMPONENT(PartyEditPanel, AssistantPanel);

    // The enemy party is the caller's, and may be null.
    void UpdateView(const BattleMode& mode, PartyInfo* enemy);
    // Null while it is closed.
    PartyDraft* Draft() const { return m_draft.get(); }
    PartyEditGrid& Grid() const { return *m_grid; }
    // The draft has changed.
    void Refresh();
    // The draft has a new party.
    void ShowNewParty();
    void UpdateViewStamina() const;

    // Starts what the mode does.
    Routine StartBattle();
    // Hands over to the battle.
    Routine MoveToBattle();
    // Goes back to the screen of its mode or to the lobby, without a question.
    void Leave(bool to_lobby = false);

    void OnClickBack() override;
    std::string GetPanelTitle() const override;
    void UnloadAssets(AssistantPanel* next_panel) override;

private:
    void Init() override;
    void ShowDraft();
    void OnEnableProcess() override;
    void OnDisableProcess() override;
    void ShowHelp();
    void AfterLoadMap();
    void SetMode(PartyEditGrid::Mode mode);
    void ShowCharInfo(const CharRef& character);
    void ToggleCharInfoGroup(bool on);
    void OnClickCamera(Ref<Node> clicked);

    Routine CoEnter() override;
    Routine Teach();
    Job<> MoveCorners(bool inward);
    Routine GoBack(bool to_lobby);

    HANDLER(OnToggle_rdb_change_char)(bool on);
    HANDLER(OnToggle_rdb_change_order)(bool on);
    HANDLER(OnClick_btn_easy_set)();
    HANDLER(OnClick_btn_remove)();
    HANDLER(OnClick_btn_auto_order)();
    HANDLER(OnClick_btn_reset_order)();
    HANDLER(OnClick_btn_save_party)();
    CO_HANDLER(OnClick_btn_load_party)();
    CO_HANDLER(OnClick_btn_type_)() { return StartBattle(); }
    HANDLER(OnClick_btn_chain_setting)();
    HANDLER(OnClick_btn_tip)();
    HANDLER(OnClick_btn_extra_tip)();
    HANDLER(OnClick_btn_tutorial)();

    Ref<PartyEditGrid> NODE(m_grid, "wdgt_center_center");
    Ref<PartyEditCharList> NODE(m_list, "grp_change_char");
    Ref<PartyEditCharInfo> NODE(m_info, "grp_char_info");
    Ref<PartyEditStartButtons> NODE(m_start, "wdgt_right_bottom");
    Ref<PartyTally> NODE(m_tally, "grp_party_cnt");
    Ref<StageLimits> NODE(m_limits, "grp_limit");
    Ref<StrengthComparison> NODE(m_comparison, "grp_compare");
    Ref<StrengthComparison> NODE(m_small_comparison, "grp_compare_mini");
    Ref<Toggle> NODE(m_member_mode, "rdb_change_char");
    Ref<Node> NODE(m_order_buttons, "grp_change_order");
    Ref<Label> NODE(m_hint, "lbl_add_desc");
    Ref<Label> NODE(m_easy_set, "lbl_easy_set");
    Ref<Node> NODE(m_clear_face, "btn_easy_set/spr_clear");
    Ref<Node> NODE(m_tip_frame, "spr_tips");
    Ref<Label> NODE(m_tip, "lbl_tips");
    Ref<Node> NODE(m_comments, "btn_tip");
    Ref<Node> NODE(m_manual, "btn_tutorial");

    const BattleMode* m_mode = nullptr;
    std::shared_ptr<PartyDraft> m_draft;
    // While another screen covers it.
    std::shared_ptr<PartyDraft> m_covered_draft;
    bool m_is_map_ready = false;
    bool m_b_ready_to_manual_play = false;
    // The start under way has reached the battle.
    bool m_has_started = false;
    // When the party was filled at a tap, in real time.
    double m_filled_at = 0;
    RoutineHandle m_while_editing;
};
