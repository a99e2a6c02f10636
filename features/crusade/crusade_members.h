// The player's party on the crusade's screen.
#pragma once

#include <vector>

#include "features/crusade/crusade_cards.h"

class ProgressBar;
class ThumbBasicWdgt;
struct CharInfo;

// One place: a face with its health, and what a card does to it.
class CrusadeMember : public AssistantWidget {
public:
    COMPONENT(CrusadeMember, AssistantWidget);

    // With none the place is empty.
    void UpdateView(const CharInfo* member);
    // Shows healing, mana or a fiend's blow on one who lives; any other card ends that.
    void ShowEffect(CrusadeCardKind kind) const;

private:
    Ref<ThumbBasicWdgt> NODE(m_thumb, "dummy_thumb");
    Ref<ProgressBar> NODE(m_health, "prg_current_hp");
    Ref<Node> NODE(m_death, "grp_death");
    Ref<Node> NODE(m_heal, "grp_heal");
    Ref<Node> NODE(m_mana, "grp_mana");
    Ref<Node> NODE(m_fiend, "grp_fiend");

    bool m_is_alive = false;
};

// All seven.
class CrusadeMembers : public AssistantWidget {
public:
    COMPONENT(CrusadeMembers, AssistantWidget);

    // Draws the saved crusade party with the run's wounds, and a card's effect on it.
    void UpdateView(CrusadeCardKind effect = CrusadeCardKind::Hidden) const;

private:
    std::vector<Ref<CrusadeMember>> NODE(m_places, "grp_char_*");
    Ref<Node> NODE(m_nobody, "lbl_nobody");
};
