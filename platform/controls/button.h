// Buttons. Like every control, one needs a hit area on its node:
//
//     btn_ok  Sprite 240x90 $atl_common:box  HitBox  Button  PressScale
#pragma once

#include "platform/input/input_listener.h"
#include "platform/routine/routine.h"
#include "platform/scene/handler_list.h"
#include "platform/widgets/widget.h"

ENUM(ButtonState, Normal, Hover, Pressed, Disabled);

// Runs its click list when it is tapped, and shows its state by tinting a widget. Other kinds of button
// replace SetUp, Press, Click and OnDisable. The right and the middle mouse button reach none of them.
class Button : public Component, public InputListener {
public:
    COMPONENT(Button, Component);

    // The button whose list is running, or none.
    static Ref<Button> Current();

    // Runs the click list, also while the node is hidden. It does nothing while a button is current, when this one is
    // disabled, or in an event of the right or the middle mouse button.
    void DispatchClick() { Dispatch(on_click); }

    // From now on a click comes half of the longest press motion after its tap, in real time, so that the motion is
    // seen. Taps meanwhile are dropped, and so is the click when the button is hidden.
    void DelayClicks();
    // Whether a tap has been taken and its click is still to come.
    bool IsClickWaiting() const { return m_click_waits; }

    ButtonState State() const { return m_state; }
    // Fades to the tint of a state, or shows it at once. The next event or change of the enabled flag overrules it.
    void SetState(ButtonState state, bool at_once = false);

    // The widget that it tints: the one on its own node, unless another is named.
    Ref<Widget> Target() const;
    // The target's colour in the normal state.
    Color DefaultColor() const;
    void SetDefaultColor(Color color);

    HandlerList<Button&> FIELD(on_click);
    // The first runs right after a tap. The second follows it always, also when the click could not go out.
    HandlerList<Button&> FIELD(on_pre_click);
    HandlerList<Button&> FIELD(after_click);
    // Each multiplies the default colour. The alpha is left alone.
    Color FIELD_DEFAULT(hover_tint, Color(1.12f, 1.12f, 1.12f));
    Color FIELD_DEFAULT(pressed_tint, Color(0.8f, 0.8f, 0.8f));
    Color FIELD_DEFAULT(disabled_tint, Color(0.55f, 0.55f, 0.55f));
    // In real time.
    float FIELD_DEFAULT(fade_seconds, 0.2f);

protected:
    // Once, when its node is first active.
    virtual void SetUp() {}
    // A touch goes down on it, or is lifted.
    virtual void Press(bool down);
    virtual void Click();
    void OnDisable() override;

    // Runs any list by the rules of the click list.
    void Dispatch(const HandlerList<Button&>& list);

    void OnCreate() override;
    void OnWake() final { SetUp(); }

private:
    void OnEnabledFlagChanged() final { Rest(true); }
    void OnPress() final;
    void OnRelease() final;
    void OnClick() final;
    void OnHoverOver() final { Hover(true); }
    void OnHoverOut() final { Hover(false); }

    Routine AwaitClick();
    void EndClick();
    void Hover(bool over);
    void Rest(bool at_once);
    Color TintOf(ButtonState state) const;
    Routine FadeTo(Color tint);
    void ShowTint(Color tint);

    Ref<Widget> FIELD(m_target);
    bool FIELD_DEFAULT(m_tints, true);
    // While the tint is white the target itself holds the default colour, so code may also set it there.
    Color FIELD(m_shown_tint);
    Color FIELD(m_default_color);
    float FIELD(m_click_delay);
    ButtonState m_state = ButtonState::Normal;
    bool m_hovered = false;
    bool m_click_waits = false;
    RoutineHandle m_click;
    RoutineHandle m_fade;
};
