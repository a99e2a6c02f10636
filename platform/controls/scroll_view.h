// Scrolling the content of a clipping panel:
//
//     scv_list  Panel clips 600x800 softness=0,16  HitBox  ScrollView movement=Vertical  ScrollDrag
//       row     Sprite 600x100 $atl_common:box  HitBox  Button  ScrollDrag
#pragma once

#include "platform/input/input_listener.h"
#include "platform/scene/handler_list.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/widget.h"

ENUM(Movement, Horizontal, Vertical);

// Stands on the node of a panel, and moves that node and the panel's clip offset by opposite amounts: the content
// slides while the window onto it stays. It follows drags, coasts on after them and springs back from beyond its ends,
// all on real time. At rest the content keeps clear of the soft edges.
class ScrollView : public Component {
public:
    COMPONENT(ScrollView, Component);

    static constexpr float DEFAULT_STRENGTH = 30;

    Ref<Panel> GetPanel() const { return GetNode().Get<Panel>(); }
    // The rectangle around its active children, in its node's space; empty without any.
    Rect ContentBounds() const;
    // Whether the content is larger than the view.
    bool ShouldMoveHorizontally() const;
    bool ShouldMoveVertically() const;

    // Slides the content by an amount in its node's units, wherever that takes it.
    void MoveBy(Vec2 amount);
    // Stops, and puts the content's pivot onto the view's, along the axis of movement; or moves it on from there,
    // though not beyond its end.
    void ResetPosition(float distance = 0);

    // Springs its node to a local position, also while it is disabled. The list that it gives runs once, in a later
    // frame: when the panel is there, or when a drag has taken over. A spring that is stopped or replaced never
    // reports.
    //
    //     view->SpringTo(place).Add(this, &Map::OnArrived);
    HandlerList<>& SpringTo(Vec3 position, float strength = DEFAULT_STRENGTH);
    void StopSpring();
    // Whether it is dragged, coasts or springs.
    bool IsMoving() const;

    // For drag components: a touch goes down, moves by pixels and is lifted; the wheel turns.
    void Hold();
    void Drag(Vec2 pixels);
    void LetGo();
    void Roll(float notches);

    Movement FIELD(movement);
    Pivot FIELD_DEFAULT(content_pivot, Pivot::TopLeft);
    bool FIELD_DEFAULT(keeps_within_panel, true);
    bool FIELD(no_drag_if_fits);
    // Runs when a touch that has dragged it is lifted.
    HandlerList<> FIELD(on_drag_finished);

private:
    enum class State { Resting, Held, Dragged, Coasting };

    void OnDisable() override { m_state = State::Resting; }
    void OnFrame() override;

    bool TakesDrags() const;
    float Along(Vec2 vector) const { return movement == Movement::Horizontal ? vector.x : vector.y; }
    void Slide(float distance);
    Rect RestingArea() const;
    float WayToPivot(const Rect& content) const;
    float WayBack() const;
    void TakeOverFromSpring();
    void Coast(float seconds);

    State m_state = State::Resting;
    // In units per second, along the axis.
    float m_speed = 0;
    // How far drags have moved it in this frame.
    float m_dragged = 0;
};

// Lets the hit area of its node scroll the view around it. Taps and holds still reach the controls beside it.
class ScrollDrag : public Component, public InputListener {
public:
    COMPONENT(ScrollDrag, Component);

    // The nearest one on or above its node, unless another is named.
    Ref<ScrollView> FIELD(view);

private:
    void OnPress() override;
    void OnDrag(Vec2 movement) override;
    void OnRelease() override;
    void OnWheel(float notches) override;

    ScrollView* ViewInUse() const;
};
