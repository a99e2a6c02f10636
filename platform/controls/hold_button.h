// Buttons that also know a long press.
#pragma once

#include "platform/controls/button.h"

// A press that stays put for a time is a hold: it is reported once, so is its release, and it gives no click. A shorter
// one is a plain click.
class HoldButton : public Button {
public:
    COMPONENT(HoldButton, Button);

    // In real time.
    float FIELD_DEFAULT(hold_seconds, 0.5f);
    HandlerList<Button&> FIELD(on_hold);
    HandlerList<Button&> FIELD(on_hold_release);

private:
    void Press(bool down) override;
    void Click() override;
    void OnDisable() override;
    void OnDragStart() override { m_waiting.Stop(); }
    Routine AwaitHold();

    RoutineHandle m_waiting;
    // Whether the latest press has become a hold.
    bool m_held = false;
};
