// Lists that come to rest with a row in their middle:
//
//     scv_list  Panel clips 1800x400  HitBox  ScrollView  ScrollDrag  RowCentering rows=grid
#pragma once

#include "platform/scene/handler_list.h"
#include "platform/scene/node.h"

// Stands beside a scroll view. When it is enabled, and after each drag, it springs the row that is nearest to the
// view's middle there. Every spring reports its row as it begins, and its end in a later frame, also when nothing had
// to move.
class RowCentering : public Component {
public:
    COMPONENT(RowCentering, Component);

    // Springs a row to the middle; for a tap on it.
    void CenterOn(Node& row);
    // Puts it there at once, and reports nothing.
    void JumpTo(const Node& row) const;

    // Its shown children are the rows.
    Ref<Node> FIELD(rows);
    float FIELD_DEFAULT(strength, 12);
    HandlerList<Node&> on_centering;
    HandlerList<> on_rest;

private:
    void OnCreate() override;
    void OnEnable() override { CenterOnNearest(); }

    void CenterOnNearest();
    // How far the content must slide to have a row in the middle.
    Vec2 WayTo(const Node& row) const;
};
