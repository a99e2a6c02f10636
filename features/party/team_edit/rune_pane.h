// The rune tab of a character's details.
#pragma once

#include "features/party/team_edit/tab_pane.h"
#include "state/characters/rune.h"

class Button;
class RuneCard;
class RuneSetRow;
class RuneSocket;

// The six sockets around the figure, the chosen one's rune at the left, and the sets at the right.
class RunePane : public TabPane {
public:
    COMPONENT(RunePane, TabPane);

    void UpdateView(CharRef character, TeamEditTab tab) override;
    void Follow(GameData::ContentsType content) override;

private:
    void OnDisableProcess() override;
    RuneRef RuneIn(int socket) const;
    void Draw();
    void Equip();

    HANDLER(OnClick_btn_rune_)(int socket);
    HANDLER(OnClick_btn_rune_equip)() { Equip(); }
    HANDLER(OnClick_btn_rune_enchant)();
    HANDLER(OnClick_btn_rune_awaken)();
    HANDLER(OnClick_btn_rune_inventory)();
    HANDLER(OnClick_btn_rune_sets)();

    std::vector<Ref<RuneSocket>> NODE(m_sockets, "btn_rune_*/grp_socket");
    std::vector<Ref<Node>> NODE(m_marks, "btn_rune_*/spr_chosen");
    std::vector<Ref<Node>> NODE(m_effects, "btn_rune_*/efp_ui_rune_1");
    Ref<RuneCard> NODE(m_card, "grp_card");
    std::vector<Ref<RuneSetRow>> NODE(m_sets, "grp_rune_set_*");
    Ref<Label> NODE(m_points, "grp_point/lbl_amount");
    Ref<Button> NODE(m_enchant, "btn_rune_enchant");
    Ref<Button> NODE(m_awaken, "btn_rune_awaken");

    CharRef m_character;
    int m_socket = 0;
};
