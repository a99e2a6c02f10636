// A row of two stats. No list has it yet.
#pragma once

#include <span>
#include <vector>

#include "data/enums.h"
#include "ui/assistant_widget.h"

class Label;

// Two stats of a list by their names, each with a bonus of nothing.
class SiCharStatListWdgt : public UiBase {
public:
    COMPONENT(SiCharStatListWdgt, UiBase);

    void UpdateView(int row, std::span<const GameData::Stat> stats);

private:
    std::vector<Ref<Node>> NODE(m_slots, "grp_stat_*");
    std::vector<Ref<Label>> NODE(m_names, "grp_stat_*/lbl_stat_name");
    std::vector<Ref<Label>> NODE(m_values, "grp_stat_*/lbl_stat");
};
