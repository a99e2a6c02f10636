// The way between the scale at rest and the pressed one.
#include "platform/controls/press_scale.h"

#include "platform/controls/button.h"
#include "platform/input/input.h"
#include "platform/loop/clock.h"
#include "platform/routine/wait.h"

REGISTER_COMPONENT(PressScale);

void PressScale::OnPress() {
    const Button* button = GetNode().Get<Button>();
    if ((button && !button->IsEnabled()) || !IsLive() || Input::IsSideButtonEvent()) return;
    m_pressed_down = true;
    m_moving.Stop();
    m_moving = Start(*this, FollowPress());
}

void PressScale::OnDisable() {
    m_moving.Stop();
    Show(0);
}

Routine PressScale::FollowPress() {
    co_await MoveTo(1);
    co_await Wait::Until([this] { return !m_pressed_down; });
    co_await MoveTo(0);
}

Routine PressScale::MoveTo(float share) {
    // A new press on the way back starts from the share reached so far, so the scale does not
    // jump.
    const float from = m_share;
    for (float time = Clock::RealDelta(); time < duration; time += Clock::RealDelta()) {
        Show(Lerp(from, share, Eased(ease, time / duration)));
        co_await Wait::NextFrame();
    }
    Show(share);
}

void PressScale::Show(float share) {
    // At rest the rest scale may not have been taken yet, so Show(0) must not write it to the
    // target.
    if (share == m_share) return;
    // The rest scale is taken only on leaving 0; later the target's scale already contains the
    // press. A rest scale of 2 with a pressed factor of 1.05 gives 2.05 at half share.
    if (std::exchange(m_share, share) == 0) m_rest_scale = Target().LocalScale();
    Target().SetLocalScale(Lerp(m_rest_scale, m_rest_scale * pressed, share));
}
