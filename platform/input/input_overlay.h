// What lies over the whole game and has the first pick of the input.
#pragma once

#include <string>

#include "platform/input/key.h"
#include "platform/math/vector.h"

// It hears every event of the feed before the game does, whatever the ignore switch says. An event that it takes
// reaches no node and no raw state.
class InputOverlay {
public:
    // There is one at a time, or none.
    static void Set(InputOverlay* overlay);
    static bool IsSet();

    virtual bool TakePress(int id, Vec2 position) = 0;
    virtual bool TakeWheel(float notches) = 0;
    virtual bool TakeKeyDown(Key key) = 0;
    virtual bool TakeText(const std::string& text) = 0;
    // These go on to the game too, which ignores the end of what it has not seen begin.
    virtual void NoteMove(Vec2 position) = 0;
    virtual void NoteLift(int id, Vec2 position) = 0;
    virtual void NoteKeyUp(Key key) = 0;
    virtual void NoteCancel() = 0;

protected:
    ~InputOverlay() = default;
};
