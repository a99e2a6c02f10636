// Long lists made of few rows.
#pragma once

#include <vector>

#include "platform/math/rect.h"
#include "platform/scene/handler_list.h"
#include "platform/scene/node.h"

class Panel;

// Stands below a scroll view and lines its children up as rows. A row that has scrolled far enough out of sight jumps
// to the other end, and is reported so that it can be filled anew. A row's real index is its place divided by the item
// size: it rises to the right and falls downward.
class RowContainer : public Component {
public:
    COMPONENT(RowContainer, Component);

    // Takes its children as its rows, sorts them, places them from real index 0 on, and reports each.
    void ResetRows();
    // Lets the rows jump that are further from the view's centre than half the length of all rows.
    void Recycle();
    // As they were sorted. A row's place in this list is its slot.
    const std::vector<Ref<Node>>& Rows() const { return m_rows; }
    int RealIndexOf(const Node& row) const;

    // For the scroll view: widens the bounds of its content at each end where the range of indices goes on.
    Rect WithRowsToCome(Rect content) const;

    int FIELD_DEFAULT(item_size, 100);
    // The real indices that rows may jump to. When both are equal there is no end.
    int FIELD(min_index);
    int FIELD(max_index);
    // Whether it hides the rows that are out of sight, and shows the others.
    bool FIELD(culls);
    // Whether hidden children are left out when it takes its rows.
    bool FIELD(active_rows_only);
    // Whether it resets and recycles its rows by itself, before its first frame.
    bool FIELD_DEFAULT(first_pass, true);
    // Runs with node, slot and real index for each row that is placed or moved.
    HandlerList<Node&, int, int> FIELD(on_row_placed);

protected:
    // By name, unless a kind of list knows better.
    virtual void Sort(std::vector<Ref<Node>>& rows) const;
    // The panel has scrolled.
    virtual void OnClipMoved() { Recycle(); }

    void OnCreate() override;
    void OnParentChanged() override { FindPanel(); }
    void OnStart() override;

private:
    void FindPanel();
    void Follow(Ref<Panel> panel);
    bool IsHorizontal() const;
    float Along(Vec3 place) const { return IsHorizontal() ? place.x : place.y; }
    int IndexAfterJumps(int index, float center) const;
    void Place(int slot, int index);
    void Cull(Node& row, float center) const;

    std::vector<Ref<Node>> FIELD(m_rows);
    Ref<Panel> FIELD(m_panel);
};
