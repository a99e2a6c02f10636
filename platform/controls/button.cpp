// A button's dispatch and its tints.
#include "platform/controls/button.h"

#include <algorithm>

#include "platform/controls/press_scale.h"
#include "platform/input/input.h"
#include "platform/loop/clock.h"
#include "platform/routine/wait.h"

REGISTER_COMPONENT(Button);

namespace {

// Still names the button when a handler has destroyed it.
Ref<Button> current;

}  // namespace

Ref<Button> Button::Current() {
    return current;
}

// With the default 0.2 for both the fade and the PressScale, the delay is 0.1. It is worked out
// once, so a later change of either duration needs another call.
void Button::DelayClicks() {
    const PressScale* scale = GetNode().Get<PressScale>();
    m_click_delay = std::max({0.0f, fade_seconds, scale ? scale->duration : 0}) / 2;
}

void Button::SetState(ButtonState state, bool at_once) {
    m_state = state;
    m_fade.Stop();
    // Where no routine can be started a fade would never show the new tint, so it is set at once.
    if (at_once || fade_seconds <= 0 || !TakesRoutines()) {
        ShowTint(TintOf(state));
    } else {
        m_fade = Start(*this, FadeTo(TintOf(state)));
    }
}

Ref<Widget> Button::Target() const {
    if (!m_tints) return nullptr;
    return m_target ? m_target : GetNode().Get<Widget>();
}

Color Button::DefaultColor() const {
    const Widget* target = Target();
    if (!target) return m_default_color;
    // Under any tint but white the widget's colour is already multiplied, so the stored one is
    // given, with the alpha that the widget has now.
    return m_shown_tint == Color::White() ? target->GetColor() : m_default_color.WithAlpha(target->Alpha());
}

void Button::SetDefaultColor(Color color) {
    m_default_color = color;
    // The product gets the colour's own alpha back, so a tint cannot change the transparency. A
    // channel of 0.5 under a tint of 0.8 shows as 0.4.
    if (Widget* target = Target()) target->SetColor((color * m_shown_tint).WithAlpha(color.a));
}

void Button::Press(bool down) {
    if (!IsEnabled()) return;
    if (down) {
        SetState(ButtonState::Pressed);
    } else {
        Rest(false);
    }
}

void Button::Click() {
    if (!IsEnabled() || m_click_waits) return;
    m_click_waits = true;
    on_pre_click.Run(*this);
    // If a handler of on_pre_click brought on OnDisable, the flag is cleared and after_click has
    // run. Then no wait starts, and EndClick returns at once.
    if (m_click_waits && m_click_delay > 0) {
        m_click = Start(*this, AwaitClick());
    } else {
        EndClick();
    }
}

void Button::OnDisable() {
    m_hovered = false;
    Rest(true);
    m_click.Stop();
    if (std::exchange(m_click_waits, false)) after_click.Run(*this);
}

void Button::Dispatch(const HandlerList<Button&>& list) {
    // Ids are compared because a button destroyed by its own handler must still block other
    // dispatches until its list has ended.
    if (current.Id() != ObjectId() || !IsEnabled() || Input::IsSideButtonEvent()) return;
    current = this;
    list.Run(*this);
    current = nullptr;
}

void Button::OnCreate() {
    Rest(true);
}

void Button::OnPress() {
    if (!Input::IsSideButtonEvent()) Press(true);
}

void Button::OnRelease() {
    if (!Input::IsSideButtonEvent()) Press(false);
}

void Button::OnClick() {
    if (!Input::IsSideButtonEvent()) Click();
}

Routine Button::AwaitClick() {
    co_await Wait::RealSeconds(m_click_delay);
    EndClick();
}

void Button::EndClick() {
    // The flag is cleared before the lists run, so an OnDisable brought on by a click handler does
    // not run after_click a second time.
    if (!std::exchange(m_click_waits, false)) return;
    DispatchClick();
    after_click.Run(*this);
}

void Button::Hover(bool over) {
    m_hovered = over;
    // A pressed or disabled look outlasts the hover event. The flag is kept all the same, and the
    // next Rest goes by it.
    if (m_state == ButtonState::Normal || m_state == ButtonState::Hover) Rest(false);
}

// Takes the state that it has while nothing presses it.
void Button::Rest(bool at_once) {
    if (!IsEnabled()) {
        SetState(ButtonState::Disabled, at_once);
    } else {
        SetState(m_hovered ? ButtonState::Hover : ButtonState::Normal, at_once);
    }
}

Color Button::TintOf(ButtonState state) const {
    switch (state) {
        case ButtonState::Hover: return hover_tint;
        case ButtonState::Pressed: return pressed_tint;
        case ButtonState::Disabled: return disabled_tint;
        default: return Color::White();
    }
}

Routine Button::FadeTo(Color tint) {
    // Starting from the tint on screen lets a fade that cuts off another go on without a jump.
    // With frames of 0.06 and a fade of 0.2 it shows 30, 60 and 90 percent, then the exact tint.
    const Color from = m_shown_tint;
    for (float time = Clock::RealDelta(); time < fade_seconds; time += Clock::RealDelta()) {
        ShowTint(Lerp(from, tint, time / fade_seconds));
        co_await Wait::NextFrame();
    }
    ShowTint(tint);
}

void Button::ShowTint(Color tint) {
    if (tint == m_shown_tint) return;
    // The default colour must be read before the tint changes: under white it comes from the
    // widget, and afterwards the stale stored one would be taken.
    const Color color = DefaultColor();
    m_shown_tint = tint;
    SetDefaultColor(color);
}
