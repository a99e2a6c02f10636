// The kinds of motion, and the values that they reach.
#include "platform/tween/tweens.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/numbers.h"
#include "platform/draw/camera.h"
#include "platform/draw/material.h"
#include "platform/scene/node.h"
#include "platform/tween/launch.h"
#include "platform/widgets/widget.h"

namespace {

// Takes a number, a vector or a colour straight to its end.
template <class Value, class Get, class Set>
class Glide : public Motion {
public:
    Glide(float seconds, Get get, Set set, Value to)
        : Motion(seconds), m_get(std::move(get)), m_set(std::move(set)), m_to(to) {}

private:
    void Begin() override { m_from = m_get(); }

    void Show(float share) override {
        // The exchange gives the share shown last and stores the new one. A share that goes back,
        // say from 0.75 to 0.5, makes a negative step and so takes part of the value away again.
        const float step = share - std::exchange(m_share, share);
        // A relative motion adds just this step to whatever the value is now, so changes made by
        // others in the meantime survive. With an m_to of 10, shares of 0.25 and then 0.75 add 2.5
        // and then 5. An absolute one writes over such changes.
        m_set(is_relative ? m_get() + m_to * step : Lerp(m_from, m_to, share));
    }

    Get m_get;
    Set m_set;
    Value m_from{};
    // The end value, or for a relative motion the whole amount to add.
    Value m_to;
    float m_share = 0;
};

class Turn : public Motion {
public:
    using Get = Rotation (Node::*)() const;
    using Set = void (Node::*)(Rotation);

    Turn(float seconds, Node* node, Get get, Set set, Vec3 angles)
        : Motion(seconds), m_node(node), m_get(get), m_set(set), m_angles(angles) {}

private:
    void Begin() override { m_from = (m_node->*m_get)(); }

    void Show(float share) override {
        if (!is_relative) return (m_node->*m_set)(Rotation::Between(m_from, Rotation::FromAngles(m_angles), share));
        // The angles are scaled before they become a rotation, which keeps turns beyond a full
        // circle: of 720 degrees, a share of 0.25 is 180. The inverse then takes out what the last
        // call put in, and the new part goes in its place, so the node's own rotation stays
        // underneath. Normalizing keeps rounding errors from piling up over many frames.
        const Rotation before = std::exchange(m_added, Rotation::FromAngles(m_angles * share));
        (m_node->*m_set)(((m_node->*m_get)() * before.Inverse() * m_added).Normalized());
    }

    Node* m_node;
    Get m_get;
    Set m_set;
    Vec3 m_angles;
    Rotation m_from;
    Rotation m_added;
};

// Sets the scale from m_from each time, so it writes over whatever else changes the scale while it
// runs.
class Punch : public Motion {
public:
    // There are at least two half waves, so that even a short punch swings to both sides. A
    // vibrato of 10 over 0.5 seconds gives 5.
    Punch(float seconds, Node* node, Vec3 amount, int vibrato, float elasticity)
        : Motion(seconds),
          m_node(node),
          m_amount(amount),
          m_swings(std::max(RoundHalfEven(vibrato * seconds), 2)),
          m_elasticity(elasticity) {}

private:
    void Begin() override { m_from = m_node->LocalScale(); }
    void Show(float share) override { m_node->SetLocalScale(m_from + m_amount * Swing(share)); }

    // Half waves to one side and the other, each lower than the one before.
    float Swing(float share) const {
        // The exact zero brings back the scale of the start, which the sine of a rounded multiple
        // of pi would miss by a little.
        if (share <= 0 || share >= 1) return 0;
        const float wave = std::sin(share * m_swings * std::numbers::pi_v<float>);
        // The floor counts the half waves that are done, so the height drops only where the wave
        // crosses zero, and nothing jumps. With 4 swings, a share of 0.375 is the middle of the
        // second: the sine is -1, the height 1 - 1/4, and the result -0.75 times the elasticity.
        return wave * (1 - std::floor(share * m_swings) / m_swings) * (wave < 0 ? m_elasticity : 1);
    }

    Node* m_node;
    Vec3 m_from;
    Vec3 m_amount;
    int m_swings;
    float m_elasticity;
};

template <class Value, class Get, class Set>
Tween Through(const Object* target, Get get, Set set, Value to, float seconds) {
    // Value is deduced from `to`, so the type of that argument decides what Glide reckons in.
    return Launch<Glide<Value, Get, Set>>(target, seconds, std::move(get), std::move(set), to);
}

// A value that the target has a getter and a setter for.
template <class Target, class Value>
Tween Property(Target* target, Value (Target::*get)() const, void (Target::*set)(Value), Value to, float seconds) {
    // The lambdas copy the pointers, since they are called after this function has returned.
    return Through(target, [=] { return (target->*get)(); }, [=](Value value) { (target->*set)(value); }, to, seconds);
}

template <class Target, class Value>
Tween Member(Target* target, Value Target::* member, Value to, float seconds) {
    return Through(target, [=] { return target->*member; }, [=](Value value) { target->*member = value; }, to, seconds);
}

Tween Along(Node* node, Vec3 (Node::*get)() const, void (Node::*set)(Vec3), Axis axis, float to, float seconds) {
    // In the order of Axis, whose number is the index.
    constexpr float Vec3::* PARTS[] = {&Vec3::x, &Vec3::y, &Vec3::z};
    const auto part = PARTS[NumberOf(axis)];
    // Reads the whole vector afresh and replaces one part, so tweens along different axes of a
    // node can run side by side. A vector kept from the start would undo the work of the others.
    const auto set_part = [=](float value) {
        Vec3 whole = (node->*get)();
        whole.*part = value;
        (node->*set)(whole);
    };
    return Through(node, [=] { return (node->*get)().*part; }, set_part, to, seconds);
}

}  // namespace

namespace Tweens {

Tween Move(Node* node, Vec3 to, float seconds) {
    return Property(node, &Node::WorldPosition, &Node::SetWorldPosition, to, seconds);
}

Tween MoveLocal(Node* node, Vec3 to, float seconds) {
    return Property(node, &Node::LocalPosition, &Node::SetLocalPosition, to, seconds);
}

Tween MoveLocal(Node* node, Axis axis, float to, float seconds) {
    return Along(node, &Node::LocalPosition, &Node::SetLocalPosition, axis, to, seconds);
}

Tween Scale(Node* node, Vec3 to, float seconds) {
    return Property(node, &Node::LocalScale, &Node::SetLocalScale, to, seconds);
}

Tween Scale(Node* node, float to, float seconds) {
    return Scale(node, Vec3::All(to), seconds);
}

Tween Rotate(Node* node, Vec3 to, float seconds) {
    return Launch<Turn>(node, seconds, node, &Node::WorldRotation, &Node::SetWorldRotation, to);
}

Tween RotateLocal(Node* node, Vec3 to, float seconds) {
    return Launch<Turn>(node, seconds, node, &Node::LocalRotation, &Node::SetLocalRotation, to);
}

Tween PunchScale(Node* node, Vec3 amount, float seconds, int vibrato, float elasticity) {
    return Launch<Punch>(node, seconds, node, amount, vibrato, elasticity);
}

Tween Fade(Element* element, float to, float seconds) {
    return Property(element, &Element::Alpha, &Element::SetAlpha, to, seconds);
}

Tween Tint(Widget* widget, Color to, float seconds) {
    return Property(widget, &Widget::GetColor, &Widget::SetColor, to, seconds);
}

Tween Height(Widget* widget, int to, float seconds) {
    // Heights are whole, so the fraction is kept here; else the small steps of a relative tween would all be lost.
    const auto fraction = std::make_shared<float>();
    // What the widget rounds away goes into the fraction, which the getter adds again. From 10 in
    // steps of 0.3, 10.3 shows 10 and keeps 0.3, then 10.6 shows 11 and keeps -0.4, so the next
    // step starts from 10.6 and not from 11.
    const auto set = [=](float height) {
        widget->SetHeight(RoundHalfEven(height));
        *fraction = height - widget->Height();
    };
    // The cast makes Value a float. As an int, m_from would lose the fraction that the getter
    // adds.
    return Through(widget, [=] { return widget->Height() + *fraction; }, set, static_cast<float>(to), seconds);
}

Tween Tint(Material* material, Color to, float seconds) {
    return Member(material, &Material::color, to, seconds);
}

Tween Size(Camera* camera, float to, float seconds) {
    return Member(camera, &Camera::size, to, seconds);
}

Tween Number(const Object* target, std::function<float()> get, std::function<void(float)> set, float to,
             float seconds) {
    return Through(target, std::move(get), std::move(set), to, seconds);
}

void SetRealTimeByDefault(bool real_time) {
    Motion::SetRealTimeByDefault(real_time);
}

void PauseAll() {
    Motion::PauseAll();
}

void ResumeAll() {
    Motion::ResumeAll();
}

void KillAll(bool complete) {
    // Without an id the target doesn't matter; KillOn passes one.
    Motion::KillAll(std::nullopt, complete);
}

void KillOn(const Object* target, bool complete) {
    Motion::KillAll(IdOf(target), complete);
}

}  // namespace Tweens
