// The one door through which input comes in, from the window and from tests alike.
#pragma once

#include <string>
#include <vector>

#include "platform/input/key.h"
#include "platform/math/vector.h"

union SDL_Event;

// Each call queues an event for the next touch phase. Positions are screen pixels from the bottom left. A touch lasts
// at least one frame: when its lift is queued with its press, the lift and all behind it wait for the frame after.
namespace InputFeed {

// A finger or mouse button, by its id in Touch.
void Press(int id, Vec2 position);
// All mouse buttons move together, under the id of the left one. The mouse also moves when none is down.
void Move(int id, Vec2 position);
void Lift(int id, Vec2 position);
// The window has lost the pointers and keys. All that are down are let go, without a click.
void Cancel();
void TurnWheel(float notches);

// A key that is held already repeats.
void PressKey(Key key);
void ReleaseKey(Key key);
void Type(std::string text);
// What an input method shows of a text that is not finished yet. It replaces what it showed before.
void Compose(std::string text);

// For the window: queues what a frame's events mean.
void TakeSdlEvents(const std::vector<SDL_Event>& events);
// For the window, once a frame: opens the system's keyboard and input method where somebody types, and only there.
void FollowFocus();

}  // namespace InputFeed
