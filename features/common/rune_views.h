// The runes that a character wears, on any screen. The styles :rune_socket, :rune_card and :rune_set_row bring them.
#pragma once

#include <vector>

#include "state/characters/char_info.h"
#include "state/characters/rune.h"
#include "ui/assistant_widget.h"

class ThumbRuneWdgt;

// One of the six places, with its rune or empty.
class RuneSocket : public AssistantWidget {
public:
    COMPONENT(RuneSocket, AssistantWidget);

    void UpdateView(const Own::Rune* rune);

private:
    Ref<Node> NODE(m_empty, "spr_empty");
    Ref<ThumbRuneWdgt> NODE(m_thumb, "dummy_rune");
};

// One potential of a rune: its grade, which a tap turns into its value and back, or the level that opens it.
class RunePotential : public AssistantWidget {
public:
    COMPONENT(RunePotential, AssistantWidget);

    void UpdateView(const Own::Rune& rune, int index);
    // Lets its grade leap into view.
    void PresentGrade();

private:
    void ShowGrade(bool shown);
    HANDLER(OnClick_btn_potential)();

    Ref<Node> NODE(m_button, "btn_potential");
    Ref<Label> NODE(m_grade, "lbl_grade");
    Ref<Label> NODE(m_value, "lbl_count");
    Ref<Node> NODE(m_lock, "spr_lock");
};

// All about one rune, or a notice that there is none.
class RuneCard : public AssistantWidget {
public:
    COMPONENT(RuneCard, AssistantWidget);

    void UpdateView(const Own::Rune* rune);
    // Counts the main stat up from what it was to what the rune has now.
    void CountMainStat(const Own::Rune& rune, float from, float seconds);
    RunePotential& Potential(int index) const { return *m_potentials.at(index); }

private:
    void ShowSubStats(const Own::Rune& rune);

    // The way of the rankings: a percentage has one decimal place.
    bool FIELD(m_in_tenths);

    Ref<Node> NODE(m_notice, "grp_none");
    Ref<Node> NODE(m_content, "grp_present");
    Ref<RuneSocket> NODE(m_picture, "grp_picture");
    Ref<Label> NODE(m_name, "lbl_title");
    Ref<Label> NODE(m_rarity, "lbl_rarity");
    Ref<Label> NODE(m_main_name, "grp_main/lbl_name");
    Ref<Label> NODE(m_main_value, "grp_main/lbl_value");
    std::vector<Ref<Label>> NODE(m_sub_names, "grp_stat_*/lbl_name");
    std::vector<Ref<Label>> NODE(m_sub_values, "grp_stat_*/lbl_value");
    std::vector<Ref<RunePotential>> NODE(m_potentials, "grp_potential_*");
};

// What sets give, one entry for two runes of a sign and a second for four.
std::vector<SetInfo> SetEffectsOf(const std::vector<SetInfo>& sets);

// One such entry, or a notice that there is none. Its two texts may be dropped.
class RuneSetRow : public AssistantWidget {
public:
    COMPONENT(RuneSetRow, AssistantWidget);

    void UpdateView(const SetInfo* effect);

private:
    Ref<Node> NODE(m_notice, "lbl_notic");
    Ref<Node> NODE(m_content, "grp_set");
    Ref<Sprite> NODE(m_sign, "spr_rune");
    Ref<Label> NODE(m_count, "lbl_set_number");
    Ref<Label> NODE(m_name, "lbl_set_title");
    Ref<Label> OPTIONAL_NODE(m_stat, "lbl_set_info");
    Ref<Label> OPTIONAL_NODE(m_skill, "lbl_skill_set_info");
};
