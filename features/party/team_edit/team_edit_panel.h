// The details of one owned character.
#pragma once

#include <string>

#include "features/party/team_edit/tab_pane.h"
#include "ui/assistant_panel.h"

class DragSpin;
class NodeTween;
class TextureWidget;
class Toggle;

// The character's figure between the halves of one pane, which tabs choose. Awakening is in team_edit_awaken.cpp.
class TeamEditPanel : public AssistantPanel {
public:
    COMPONENT(TeamEditPanel, AssistantPanel);

    // How long a pane takes to come, or to go.
    static constexpr float SLIDE_SECONDS = 0.3f;

    // It will open on the tab of the content, and do there what that asks for.
    void UpdateView(CharRef character, GameData::ContentsType content = GameData::ContentsType::NONE);
    // Loads the character's figure, hidden, while another screen still uses the viewer; and then shows it.
    Job<> PreloadFigure() const;
    void UpdateLoadedChar() const;
    // Shows the figure in a skin that the player tries on, and in the one that it wears.
    void ShowFigure(int skin_id) const;
    void ShowFigure() const { ShowFigure(m_char_info->m_n_applied_skin_id); }

    // Changes to a pane.
    void UpdateViewSetType(TeamEditTab tab) { Start(*this, CoChangeTab(tab)); }
    // The same, unless it is closed or locked: that is explained.
    void OpenTab(TeamEditTab tab);
    // Opens the inventory, from which the way back leads to the present pane.
    void VisitBag(GameData::ContentsType bag);
    // Draws the present pane anew, after the character has changed.
    void Redraw() const { PaneOf(m_tab_type).UpdateView(m_char_info, m_tab_type); }
    // Spends a copy, or with 0 a book, on the next awakening, and presents the result.
    void Awaken(int64_t copy_inst_id, std::string rcode) { Start(*this, CoAwaken(copy_inst_id, std::move(rcode))); }

    void OnClickBack() override;
    std::string GetPanelTitle() const override;
    bool ShowContentsInPlace(GameData::ContentsType content) override;
    void OnUncovered() override { Redraw(); }

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override;
    Routine CoEnter() override;
    Routine CoLeave() override;

    HANDLER(OnToggle_rdb_char)(bool on) { ExecuteTab(TeamEditTab::MAIN, on); }
    HANDLER(OnToggle_rdb_arti_wpn)(bool on) { ExecuteTab(TeamEditTab::ARTI_WPN, on); }
    HANDLER(OnToggle_rdb_arti_arm)(bool on) { ExecuteTab(TeamEditTab::ARTI_ARM, on); }
    HANDLER(OnToggle_rdb_fate)(bool on) { ExecuteTab(TeamEditTab::FATE, on); }
    HANDLER(OnToggle_rdb_rune)(bool on) { ExecuteTab(TeamEditTab::RUNE, on); }
    HANDLER(OnClick_btn_lock_)(int tab) { OpenTab(static_cast<TeamEditTab>(tab)); }
    HANDLER(OnClick_btn_spin_char)();

    TabPane& PaneOf(TeamEditTab tab) const;
    Toggle& ToggleOf(TeamEditTab tab) const;
    std::string FigureName(int skin_id) const;
    void ExecuteTab(TeamEditTab tab, bool on);
    void ShowTab(TeamEditTab tab);
    void PlayPane(bool forward) const;
    void UpdateLockButton() const;
    bool IsClosed(TeamEditTab tab) const;
    bool Refuses(TeamEditTab tab) const;
    Routine CoChangeTab(TeamEditTab tab, GameData::ContentsType content = GameData::ContentsType::NONE);

    Routine CoAwaken(int64_t copy_inst_id, std::string rcode);
    Routine CoAwakenProcess();
    void ClearStage(bool clear);

    Ref<TextureWidget> NODE(m_picture, "grp_char_pack/spr_3d_char");
    Ref<DragSpin> NODE(m_spin, "btn_spin_char");
    Ref<Sprite> NODE(m_class, "grp_char_pack/spr_class");
    Ref<Sprite> NODE(m_foothold, "grp_char_pack/spr_foothold");
    // For an awakening the hall darkens, and the figure comes closer.
    Ref<NodeTween> NODE(m_dusk, "grp_bg/tex_backdrop");
    Ref<NodeTween> NODE(m_close_up, "grp_char_pack/spr_3d_char");
    Ref<Node> NODE(m_gathering, "efp_ui_awaken_sample_0");
    Ref<Node> NODE(m_burst, "efp_ui_awaken_sample_1");
    Ref<Node> NODE(m_tab_bar, "wdgt_center_center/grp_tab");
    Ref<Toggle> NODE(m_main_tab, "grp_tab/rdb_char");
    Ref<Toggle> NODE(m_weapon_tab, "grp_tab/rdb_arti_wpn");
    Ref<Toggle> NODE(m_armor_tab, "grp_tab/rdb_arti_arm");
    Ref<Toggle> NODE(m_fate_tab, "grp_tab/rdb_fate");
    Ref<Toggle> NODE(m_rune_tab, "grp_tab/rdb_rune");
    // Those of the tabs from the second on.
    std::vector<Ref<Node>> NODE(m_locks, "btn_lock_*");
    Ref<TabPane> NODE(m_main_pane, "grp_center/grp_char");
    Ref<TabPane> NODE(m_artifact_pane, "grp_center/grp_arti");
    Ref<TabPane> NODE(m_fate_pane, "grp_center/grp_fate");
    Ref<TabPane> NODE(m_rune_pane, "grp_center/grp_rune");
    Ref<TabPane> NODE(m_awaken_pane, "grp_center/grp_char_awaken");

    CharRef m_char_info;
    TeamEditTab m_tab_type = TeamEditTab::MAIN;
    // Where it opens the next time.
    TeamEditTab m_next_tab = TeamEditTab::MAIN;
    // What a route has come for, until the panel has opened.
    GameData::ContentsType m_content = GameData::ContentsType::NONE;
};
