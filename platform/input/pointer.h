// The life of one touch.
#pragma once

#include "platform/input/touch.h"

// Turns the press, the moves and the lift of one finger or mouse button into events on nodes. While events are ignored
// it only keeps its record; what it then owes its nodes, it sends when they are heard again.
class Pointer {
public:
    explicit Pointer(int id) { m_touch.id = id; }

    Touch& GetTouch() { return m_touch; }
    bool IsDown() const { return m_state == State::Down; }
    bool IsDragging() const { return m_dragging; }
    // Whether it has been lifted and owes nothing.
    bool IsIdle() const { return m_state == State::Idle; }

    void Press(Vec2 position);
    void Move(Vec2 position);
    void Lift();
    // The window has lost the finger.
    void Lose();
    // Once a frame, for nodes move under a pointer that stands still.
    void Refresh();

private:
    enum class State { Idle, Down, Lifted };

    void Drag();
    void PassOver(Ref<Node> node);
    void Finish();
    void Click();

    Touch m_touch;
    // The part of the total movement that drags have carried.
    Vec2 m_sent_movement;
    State m_state = State::Idle;
    // A touch that began while events were ignored never sends any.
    bool m_silent = false;
    bool m_may_click = false;
    bool m_dragging = false;
};
