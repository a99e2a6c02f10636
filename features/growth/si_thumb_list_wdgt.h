// A row of three things to choose from: characters for a star-up, or pieces for an artifact.
#pragma once

#include <functional>
#include <vector>

#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

class ThumbBasicWdgt;
struct CharInfo;
struct Piece;

// One of the three.
class ThumbListCell : public AssistantWidget {
public:
    COMPONENT(ThumbListCell, AssistantWidget);

    // One that is busy, locked or taken by another says so, and takes no taps.
    void ShowCharacter(const CharInfo& character, bool is_chosen, bool is_taken);
    void ShowPiece(const Piece& piece, bool is_chosen);

    TapAction<> on_tap;

private:
    void ShowChosen(bool is_chosen);

    // By a copy, since a tap has the cell drawn anew.
    HANDLER(OnClick_btn_cell)() { on_tap(); }

    Ref<ThumbBasicWdgt> NODE(m_thumb, "dummy_thumb");
    Ref<Node> NODE(m_cover, "grp_modal");
    Ref<Label> NODE(m_cover_text, "grp_modal/lbl_select");
    Ref<Node> NODE(m_busy, "grp_busy");
    Ref<Label> NODE(m_busy_text, "grp_busy/lbl_busy");
    Ref<Node> NODE(m_chosen, "grp_select");
    Ref<Node> NODE(m_button, "btn_cell");
};

// Row r shows the entries 3r to 3r + 2 of its list.
class SiThumbListWdgt : public AssistantWidget {
public:
    COMPONENT(SiThumbListWdgt, AssistantWidget);
    static constexpr int MAX_WDGT_COUNT = 3;

    // Has a function draw each cell that has an entry, and hides the others.
    void UpdateView(int row, size_t entries, const std::function<void(ThumbListCell&, int entry)>& draw);

private:
    std::vector<Ref<ThumbListCell>> NODE(m_cells, "grp_cell_*");
};
