// The overlay of the tutorials.
#pragma once

#include <optional>

#include "state/party/party_info.h"
#include "ui/assistant_panel.h"

class KUEffect;

// Lies above all panels, outside the history, and swallows every tap. To point at something it dims the screen, shows a
// copy in that thing's place and puts a finger on it; the copy's tap then does what the thing's would. Dialogs are
// lifted above it.
class TutorialHardPanel : public AssistantPanel {
public:
    COMPONENT(TutorialHardPanel, AssistantPanel);

    // Copies the node at a whole path below a panel, in place of any earlier copy. A path may end in a number, for the
    // row at that place among rows of one name.
    void FocusOnMotion(GAME_PANEL_TYPE panel_type, std::string_view path);
    void FocusOffMotion();
    Ref<Node> lastFocusObject() const { return m_last_focused_object; }
    // Takes away the copy, the finger and the summon's icon.
    void SettingDefault();
    // Puts the finger on the middle of a node, or of the copy.
    void SetTouchEffect(const Node* target = nullptr);

    // Has the copy's button or toggle, the first or the one of a name, wait for the player under the finger, and takes
    // the copy away when it has been tapped. Without one that is logged, and it ends at once; so it does for one whose
    // source is hidden. The handler is one of the script's.
    Routine CoTapOnCopy(std::string handler_name = {}, std::string control_name = {}, bool is_toggle = false);
    // The same for a figure of the party editor, whose tap does nothing else.
    Routine CoTapOnFigure(Ref<Node> figure);
    // Lets the summon's icon appear, and ends when it has been tapped.
    Routine CoOfferSummon();

    // Gives the player's party of the story, emptied, for a lesson; and puts it back as it was, in the editor too.
    PartyInfo& BorrowOwnParty();
    void ReturnOwnParty();

    // Where the finger is on the back arrow, the key does what a tap would. Else it asks whether to quit.
    void OnClickBack() override;

private:
    void Init() override;
    void OnLateFrame() override;

    void Focus(Node& source);
    void ChangeOriginalAlpha(bool invisible) const;
    void AwaitTouch(Node& control);
    void PlaceSummonIcon() const;

    HANDLER(OnClick_btn_tutorial_hard)();
    HANDLER(OnClick_btn_image_select_gacha)();

    Ref<Widget> NODE(m_modal, "spr_modal");
    Ref<Node> NODE(m_focus_parent, "dummy_focus");
    Ref<Node> NODE(m_finger, "grp_tutorial_finger");
    Ref<KUEffect> NODE(m_finger_effect, "efp_ui_tutorial_finger");
    Ref<Node> NODE(m_right_top, "wdgt_right_top");
    Ref<Node> NODE(m_right_bottom, "wdgt_right_bottom");
    Ref<Node> NODE(m_summon, "grp_select_gacah");
    Ref<KUEffect> NODE(m_summon_burst, "efp_ui_select_gacah_icon_1");
    Ref<KUEffect> NODE(m_summon_glow, "efp_ui_select_gacah_icon_2");
    Ref<Node> NODE(m_summon_button, "btn_image_select_gacha");

    Ref<Node> m_last_focused_object;
    Ref<Node> m_org_object;
    Vec3 m_preview_lobby_loc;
    bool m_b_btn_clicked = false;
    std::optional<PartyInfo> m_tmp_my_party;
};
