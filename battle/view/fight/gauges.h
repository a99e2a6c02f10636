// What the battle's screen counts: mana, rounds, and what is left before a star is lost.
#pragma once

#include <vector>

#include "platform/tween/tween.h"
#include "ui/assistant_widget.h"

class AlphaTween;
class Label;

// The allies' mana, as a number and as ten pips.
class ManaGauge : public AssistantWidget {
public:
    COMPONENT(ManaGauge, AssistantWidget);

    void UpdateView() const;
    // The number gives a punch, and a pip that lights up sparks.
    void UpdateWithMotion();

private:
    Ref<Label> NODE(m_own, "lbl_own");
    Ref<Label> NODE(m_max, "lbl_max");
    std::vector<Ref<Node>> NODE(m_pips, "spr_mana_*");
    std::vector<Ref<Node>> NODE(m_sparks, "efp_mana_burn");

    Tween m_punch;
};

// The round, and from the over-round on the bonus to all damage.
class RoundCounter : public AssistantWidget {
public:
    COMPONENT(RoundCounter, AssistantWidget);

    static bool IsOverRound(int round);

    void UpdateRound(int round, bool needtween);
    // The bonus of a raid's bought attempts.
    void UpdateBuffCount() const;

private:
    Ref<Node> NODE(m_normal, "grp_round");
    Ref<Label> NODE(m_normal_round, "grp_round/lbl_round");
    Ref<Node> NODE(m_over, "grp_overround");
    Ref<Label> NODE(m_over_round, "grp_overround/lbl_round");
    Ref<Label> NODE(m_bonus, "lbl_sub_2");
    Ref<Node> NODE(m_challenge, "grp_challenge");
    Ref<Label> NODE(m_challenge_bonus, "lbl_stat");

    Tween m_punch;
};

// The three stars of a stage: one for the win, one for few deaths and one for few turns. A star blinks before it
// breaks.
class StarConditions : public AssistantWidget {
public:
    COMPONENT(StarConditions, AssistantWidget);

    // For a new battle. Hidden, it ignores the other two.
    void Reset(bool shown) const;
    void UpdateDeaths() const;
    void UpdateTurns() const;

private:
    enum Star { WIN, DEATHS, TURNS };

    void Show(Star star, int left, int blinks_from) const;

    std::vector<Ref<AlphaTween>> NODE(m_stars, "spr_star_*");
    std::vector<Ref<Node>> NODE(m_broken, "grp_star_b_*");
    Ref<Label> NODE(m_deaths_left, "lbl_cnt_2");
    Ref<Label> NODE(m_turns_left, "lbl_cnt_3");
};
