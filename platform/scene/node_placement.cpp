// Where a node stands. The world matrix is worked out only when somebody reads it.
#include "platform/scene/guarded.h"
#include "platform/scene/node.h"

namespace {

// A rotation as it looks from outside a space with this scale, whose negative axes mirror it.
Rotation Mirrored(Rotation rotation, Vec3 scale) {
    const float x = std::copysign(1.0f, scale.x), y = std::copysign(1.0f, scale.y), z = std::copysign(1.0f, scale.z);
    return {rotation.x * y * z, rotation.y * x * z, rotation.z * x * y, rotation.w};
}

Vec3 ScaleAlong(Rotation rotation, const Matrix& matrix) {
    const Matrix axes = Matrix::Placing({}, rotation, Vec3::All(1));
    return {Dot(axes.x_axis, matrix.x_axis), Dot(axes.y_axis, matrix.y_axis), Dot(axes.z_axis, matrix.z_axis)};
}

float Quotient(float wanted, float given, float fallback) {
    return wanted != 0 && given != 0 ? wanted / given : fallback;
}

}  // namespace

void Node::SetLocalPosition(Vec3 position) {
    if (!TakesChanges() || position == m_position) return;
    m_position = position;
    MarkMoved();
}

void Node::SetLocalRotation(Rotation rotation) {
    if (!TakesChanges() || rotation.Normalized() == m_rotation) return;
    m_rotation = rotation.Normalized();
    MarkMoved();
}

void Node::SetLocalScale(Vec3 scale) {
    if (!TakesChanges() || scale == m_scale) return;
    m_scale = scale;
    MarkMoved();
}

Rotation Node::WorldRotation() const {
    Rotation rotation = m_rotation;
    for (const Node* above = m_parent; above; above = above->m_parent) {
        rotation = above->m_rotation * Mirrored(rotation, above->m_scale);
    }
    return rotation;
}

Vec3 Node::WorldScale() const {
    return ScaleAlong(WorldRotation(), ToWorld());
}

Matrix Node::ToAbove(const Node& above) const {
    Matrix map;
    for (const Node* node = this; node && node != &above; node = node->m_parent) {
        map = Matrix::Placing(node->m_position, node->m_rotation, node->m_scale) * map;
    }
    return map;
}

void Node::SetWorldPosition(Vec3 position) {
    SetLocalPosition(m_parent ? m_parent->ToLocal().Point(position) : position);
}

void Node::SetWorldRotation(Rotation rotation) {
    SetLocalRotation(m_parent ? m_parent->RotationFromWorld(rotation.Normalized()) : rotation);
}

void Node::MarkMoved() {
    if (m_moved) return;
    m_moved = true;
    for (Node* child : m_children) child->MarkMoved();
    for (Component* component : m_components) Guarded([&] { component->OnMoved(); });
}

const Matrix& Node::Place() const {
    const Matrix local = Matrix::Placing(m_position, m_rotation, m_scale);
    m_to_world = m_parent ? m_parent->ToWorld() * local : local;
    m_moved = false;
    return m_to_world;
}

// The local rotation that gives a child of this node a rotation in the world.
Rotation Node::RotationFromWorld(Rotation rotation) const {
    return Mirrored(m_rotation.Inverse() * (m_parent ? m_parent->RotationFromWorld(rotation) : rotation), m_scale);
}

// Takes the local placement that keeps it where it is under a new parent. Across a scale of zero it keeps its own
// scale.
void Node::KeepWorldUnder(const Node& parent) {
    const Vec3 scale = WorldScale();
    const Rotation rotation = WorldRotation();
    m_position = parent.ToLocal().Point(WorldPosition());
    m_rotation = parent.RotationFromWorld(rotation).Normalized();
    const Vec3 given = ScaleAlong(rotation, parent.ToWorld() * Matrix::Placing({}, m_rotation, Vec3::All(1)));
    m_scale = {Quotient(scale.x, given.x, m_scale.x), Quotient(scale.y, given.y, m_scale.y),
               Quotient(scale.z, given.z, m_scale.z)};
}
