// Putting runes on a character, and taking them off.
#pragma once

#include <array>
#include <functional>
#include <vector>

#include "state/characters/char_info.h"
#include "state/characters/rune.h"
#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"

class RuneCard;
class RuneFilterBar;
class RuneSetEffects;
class RuneSocket;
class WearerPlate;
class UICustomWrap;

// One side of the comparison: a rune, who wears it, and what its set gives the character with it on.
class RuneComparison : public AssistantWidget {
public:
    COMPONENT(RuneComparison, AssistantWidget);

    void UpdateView(const Own::Rune* rune, const CharInfo& character);

private:
    Ref<RuneCard> NODE(m_card, "grp_card");
    Ref<WearerPlate> NODE(m_wearer, "grp_equip_info");
    Ref<RuneSetEffects> NODE(m_effects, "grp_effects");
};

// Shows the rune in a socket beside one picked from that socket's column of candidates.
class EquipPopupRunePanel : public AssistantPanel {
public:
    COMPONENT(EquipPopupRunePanel, AssistantPanel);

    // The socket counts from 0. `on_set` is called with each socket of a set whose effect has just come into force.
    void UpdateView(CharRef character, int socket, std::function<void(int)> on_set);

private:
    static constexpr int NO_SOCKET = -1;

    void Init() override;
    void OnEnableProcess() override;
    std::string GetPanelTitle() const override;

    RuneRef WornIn(int socket) const;
    void FillColumn(int socket);
    void FillColumns();
    void Choose(int socket, RuneRef picked);
    void Pick(RuneRef rune);
    Routine Mount(CharRef character, RuneRef rune);
    void CelebrateSet(const Own::Rune& rune);

    HANDLER(OnClick_btn_slot_)(int socket);
    CO_HANDLER(OnClick_btn_take_off)();
    CO_HANDLER(OnClick_btn_wear)();
    HANDLER(OnClick_btn_confirm)() { OnClickBack(); }

    Ref<RuneComparison> NODE(m_worn_side, "grp_ing");
    Ref<RuneComparison> NODE(m_picked_side, "grp_picked");
    Ref<Label> NODE(m_wear_caption, "btn_wear/lbl_text");
    Ref<RuneFilterBar> NODE(m_filter, "grp_filter");
    std::vector<Ref<RuneSocket>> NODE(m_tabs, "btn_slot_*/grp_socket");
    std::vector<Ref<Node>> NODE(m_tab_marks, "grp_column_*/spr_on");
    std::vector<Ref<UICustomWrap>> NODE(m_columns, "grp_column_*/scv_list/grid");

    CharRef m_character;
    // By socket.
    std::array<std::vector<RuneRef>, CharInfo::RUNE_SLOT_COUNT> m_candidates;
    int m_socket = NO_SOCKET;
    // Always one of that socket.
    RuneRef m_picked;
    std::function<void(int)> m_on_set;
};
