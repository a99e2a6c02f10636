// The input lock. Clicks, openings, closings and loading screens hold it by themselves; a screen needs it only for a
// motion of its own:
//
//     const InputHold hold;
//     co_await Wait::Seconds(1);
#pragma once

#include <cstdint>
#include <memory>

// One hold of the lock, for as long as it lives. When the lock is cleared meanwhile it has nothing to give back, and so
// never takes away the hold of another.
class InputHold {
public:
    InputHold();
    InputHold(const InputHold&) = delete;
    InputHold& operator=(const InputHold&) = delete;
    ~InputHold() { Release(); }

    // Gives it back early.
    void Release();

private:
    // How often the lock had been cleared when this was taken; 0 once it is given back.
    uint64_t m_era;
};

// A count of holds. While it is above 0 no touch reaches a node and the back key does nothing. It need not balance.
// Whoever has awaited the end of a hold goes on a frame later, whoever awaits him in the one after that, and either may
// take the next hold. So the lock stays on for those two frames.
class KUCamera {
public:
    // Whether the lock is on.
    static bool ignoreAllEvents();
    // Takes one hold, and gives one back. The count never falls below 0.
    static void Hold();
    static void Release();
    // Ends every hold.
    static void ClearIgnoreAllEvents();
    static int HoldCount();

    // Takes the hold of a tap, which lasts for as long as anybody keeps it.
    static std::shared_ptr<InputHold> HoldForClick();
    // The hold of the tap that is being handled, or null.
    static std::shared_ptr<InputHold> ClickHold();
    // Ends that hold, because the player is wanted again: a panel has come up.
    static void EndClickHold();
    // Lets go of that hold when the handler has returned. Unless somebody else keeps it, nobody has waited for the
    // click, and the next tap counts from the next frame on.
    static void LeaveClick(std::shared_ptr<InputHold>& hold);
};
