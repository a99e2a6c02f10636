// How components hear of touches and typing.
#pragma once

#include <string_view>

#include "platform/input/key.h"
#include "platform/math/vector.h"
#include "platform/scene/guarded.h"
#include "platform/scene/node.h"

// A second base for a component that wants the input events of its node. All listeners on the node get each event,
// disabled ones too. Input::CurrentTouch tells more about the touch in hand.
class InputListener {
public:
    // Sends one event to the listeners on a node. For one that is inactive or gone it is dropped.
    template <class... Parameters, class... Arguments>
    static void Send(Node* node, void (InputListener::*event)(Parameters...), Arguments... arguments) {
        if (!node || !node->IsActive()) return;
        for (const Ref<Component>& component : node->GetAll<Component>()) {
            if (InputListener* listener = dynamic_cast<InputListener*>(component.Get())) {
                Guarded([&] { (listener->*event)(arguments...); });
            }
        }
    }

    // The events of one touch, in their order. A touch that has dragged never clicks.
    virtual void OnPress() {}
    virtual void OnDragStart() {}
    // With the movement since the last drag, in screen pixels.
    virtual void OnDrag(Vec2) {}
    virtual void OnDragEnd() {}
    virtual void OnRelease() {}
    virtual void OnClick() {}

    // Another node is dragged onto this one, or off it.
    virtual void OnDragOver() {}
    virtual void OnDragOut() {}

    // The mouse comes onto the node or leaves it. While it drags, it hovers over nothing.
    virtual void OnHoverOver() {}
    virtual void OnHoverOut() {}
    // The mouse wheel turns over the node by a number of notches; upward is positive.
    virtual void OnWheel(float) {}

    // The node gets or loses the keyboard; see Input::SetFocus.
    virtual void OnFocus(bool) {}
    // While it has the keyboard: a key goes down or repeats; text is typed; an input method shows a text on its way,
    // which ends with a typed text or an empty one.
    virtual void OnKey(Key) {}
    virtual void OnText(std::string_view) {}
    virtual void OnCompose(std::string_view) {}

protected:
    ~InputListener() = default;
};
