// Tells a hold from a tap.
#include "platform/controls/hold_button.h"

#include "platform/input/input.h"
#include "platform/routine/wait.h"

REGISTER_COMPONENT(HoldButton);

void HoldButton::Press(bool down) {
    Button::Press(down);
    m_waiting.Stop();
    if (down) {
        m_held = false;
        if (IsLive()) m_waiting = Start(*this, AwaitHold());
    } else if (m_held) {
        Dispatch(on_hold_release);
    }
}

void HoldButton::Click() {
    if (!m_held) Button::Click();
}

void HoldButton::OnDisable() {
    m_waiting.Stop();
    Button::OnDisable();
}

Routine HoldButton::AwaitHold() {
    co_await Wait::RealSeconds(hold_seconds);
    // Under the input lock the finger may long have gone, and its release is still to come.
    if (Input::IsIgnoringEvents()) co_return;
    m_held = true;
    Dispatch(on_hold);
}
