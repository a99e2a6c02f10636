// A row of any list of runes. Its templates differ in the number of their cells.
#pragma once

#include <functional>
#include <vector>

#include "state/characters/rune.h"
#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

class ThumbRuneWdgt;

// What a list says of one of its runes.
struct RuneMarks {
    bool is_chosen = false;
    bool is_dimmed = false;
    bool is_new = false;
};

// One rune of a row, with its lock and whether it is worn.
class RuneCell : public AssistantWidget {
public:
    COMPONENT(RuneCell, AssistantWidget);

    void UpdateView(const Own::Rune& rune, RuneMarks marks, TapAction<> on_tap);

private:
    // By a copy, since a tap may have the cell drawn anew.
    HANDLER(OnClick_btn_basic)() { m_on_tap(); }

    Ref<ThumbRuneWdgt> NODE(m_thumb, "dummy_thumb_rune");
    Ref<Node> NODE(m_worn, "grp_equip");
    Ref<Node> NODE(m_ring, "spr_select");
    Ref<Node> NODE(m_check, "spr_check");
    Ref<Node> OPTIONAL_NODE(m_new, "spr_new");

    TapAction<> m_on_tap;
};

class SiRuneListWdgt : public AssistantWidget {
public:
    COMPONENT(SiRuneListWdgt, AssistantWidget);

    // Draws its share of the runes. Cells beyond their end are hidden.
    void UpdateView(const std::vector<RuneRef>& runes, int row,
                    const std::function<RuneMarks(const RuneRef&)>& marks_of,
                    const std::function<void(RuneRef)>& on_tap);

private:
    std::vector<Ref<RuneCell>> NODE(m_cells, "grp_cell_*");
};
