// What the client asks about fingers, mouse and keys. Events on nodes are in input_listener.h.
#pragma once

#include "platform/input/key.h"
#include "platform/input/touch.h"
#include "platform/scene/handler_list.h"

namespace Input {

// The raw state of this frame. The ignore switch does not reach it.
// A key that goes to the node with the keyboard doesn't count as going down: the back key first leaves a text field,
// and only then the screen.
bool KeyWentDown(Key key);
bool IsKeyHeld(Key key);
bool KeyWasReleased(Key key);
// The fingers on the screen, those lifted in this frame included. The left mouse button counts as one.
int TouchCount();
// The oldest of them, or null.
const Touch* FirstTouch();

// The touch whose event is being handled; outside of events, the one that had the latest.
Touch& CurrentTouch();
// Whether the event in hand comes from the right or the middle mouse button.
bool IsSideButtonEvent();
// Whether the current touch's hovered node stands below an interface root.
bool IsPointerOverInterface();
// Hears of every click before the clicked node does, and of one on empty space with none.
HandlerList<Ref<Node>>& OnAnyClick();

// The switch that stops all events on nodes at once. The client's input lock is its only writer. A touch that it has
// interrupted gets its drag end and release afterwards, but no click.
bool IsIgnoringEvents();
void IgnoreEvents(bool ignore);

// The node that gets keys and typed text. A press anywhere else takes the keyboard from it.
Ref<Node> Focus();
void SetFocus(Node* node);

}  // namespace Input
