// What is known of one finger or mouse button.
#pragma once

#include "platform/math/vector.h"
#include "platform/scene/ref.h"

class Camera;
class Node;

enum class TouchPhase { Began, Moved, Stationary, Ended };

// One touch from its press to its lift. Positions are screen pixels from the bottom left. Handlers may write `dragged`
// and `last`; the rest is for reading.
struct Touch {
    // Fingers are numbered from 0.
    static constexpr int LEFT_BUTTON = -1;
    static constexpr int RIGHT_BUTTON = -2;
    static constexpr int MIDDLE_BUTTON = -3;

    // Whether it is a finger or the left mouse button: the only ones that work controls.
    bool IsPrimary() const { return id >= LEFT_BUTTON; }
    // Where in the world it points, at the depth of a node. Without a camera it is the node's own place.
    Vec3 PointOn(const Node& node) const;
    // A movement on the screen in the units of a node.
    Vec2 MovementIn(const Node& node, Vec2 pixels) const;

    int id = LEFT_BUTTON;
    TouchPhase phase = TouchPhase::Ended;
    Vec2 position;
    // Since the press.
    Vec2 total_movement;
    // Gets the release and the click.
    Ref<Node> pressed;
    // Gets the drags and the drag end. At first it is the pressed node.
    Ref<Node> dragged;
    // Gets the next drag out.
    Ref<Node> last;
    // The foremost node under the pointer.
    Ref<Node> hovered;
    // The camera through which the pressed node was hit.
    Ref<Camera> camera;
    // The window has lost the finger: it never clicks, and a drag drops nothing.
    bool is_lost = false;
    // In a release handler: whether a click follows.
    bool will_click = false;
};
