// The parts of the party editor that only tell: how many stand in the party, how strong it is, what the stage allows.
#pragma once

#include <vector>

#include "platform/math/color.h"
#include "ui/assistant_widget.h"

class PartyDraft;
class PartyInfo;

// The members, counted in all and by class.
class PartyTally : public AssistantWidget {
public:
    COMPONENT(PartyTally, AssistantWidget);

    void UpdateView(const PartyDraft& draft);

private:
    Ref<Label> NODE(m_members, "lbl_own");
    Ref<Label> NODE(m_max_members, "lbl_max");
    Ref<Label> NODE(m_lost_seats, "lbl_limit_count");
    Ref<Label> NODE(m_dealers, "lbl_attacker_qtt");
    Ref<Label> NODE(m_tankers, "lbl_defender_qtt");
    Ref<Label> NODE(m_others, "lbl_supporter_qtt");
};

// Both parties' power, and where it decides who begins, their speed. The stronger side's number is lit.
class StrengthComparison : public AssistantWidget {
public:
    COMPONENT(StrengthComparison, AssistantWidget);

    void UpdateView(const PartyDraft& draft);

private:
    void Compare(Label& own, int own_value, Label& other, int other_value, bool marks_stronger) const;

    Color FIELD(m_plain_color);
    Color FIELD(m_stronger_color);

    Ref<Label> NODE(m_ally_power, "lbl_ally_power");
    Ref<Label> NODE(m_enemy_power, "lbl_enemy_power");
    Ref<Node> NODE(m_speed, "spr_combat_speed");
    Ref<Label> NODE(m_ally_speed, "lbl_ally_speed");
    Ref<Label> NODE(m_enemy_speed, "lbl_enemy_speed");
};

// A stage's clear term and its limits. Without a stage it hides.
class StageLimits : public AssistantWidget {
public:
    COMPONENT(StageLimits, AssistantWidget);

    void UpdateView(const PartyDraft& draft);

private:
    Ref<Sprite> NODE(m_ground, "spr_bg");
    Ref<Node> NODE(m_rule, "spr_line");
    Ref<Label> NODE(m_term, "grp_winning_limit/lbl_condition");
    Ref<Node> NODE(m_class_limit, "grp_class_limit");
    std::vector<Ref<Sprite>> NODE(m_classes, "spr_class_*");
    Ref<Node> NODE(m_party_limit, "grp_personnel_limit");
    Ref<Label> NODE(m_party_size, "grp_personnel_limit/lbl_condition");
    Ref<Node> NODE(m_cell_limit, "grp_batch");
    Ref<Label> NODE(m_blocked_cells, "grp_batch/lbl_condition");
};

// What a party's members have together.
int TotalPower(const PartyInfo& party);
int TotalSpeed(const PartyInfo& party);

// Stands for a value that is not revealed.
inline constexpr UiText UNKNOWN_VALUE{1604};
