// Input events as handler lists, for nodes that have no component of their own to hear them.
#pragma once

#include "platform/input/input_listener.h"
#include "platform/scene/handler_list.h"

// Runs a list for each event of its node, unless it is disabled. It can be added to any node at any time.
class EventTrigger : public Component, public InputListener {
public:
    COMPONENT(EventTrigger, Component);

    HandlerList<> FIELD(on_click);
    HandlerList<> FIELD(on_press);
    HandlerList<> FIELD(on_release);
    HandlerList<> FIELD(on_drag_start);
    HandlerList<> FIELD(on_drag_over);
    HandlerList<> FIELD(on_drag_out);
    HandlerList<> FIELD(on_hover_over);
    HandlerList<> FIELD(on_hover_out);

private:
    void OnClick() override { Run(on_click); }
    void OnPress() override { Run(on_press); }
    void OnRelease() override { Run(on_release); }
    void OnDragStart() override { Run(on_drag_start); }
    void OnDragOver() override { Run(on_drag_over); }
    void OnDragOut() override { Run(on_drag_out); }
    void OnHoverOver() override { Run(on_hover_over); }
    void OnHoverOut() override { Run(on_hover_out); }

    void Run(const HandlerList<>& list) const;
};
