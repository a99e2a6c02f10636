// What a track of a clip can move; animation_clip.h lists it.
#pragma once

#include <string_view>

#include "platform/math/vector.h"
#include "platform/scene/ref.h"

class Node;
struct Word;

// One property of one node. Every value travels as three numbers. A target that is missing or gone takes no values.
class ClipTarget {
public:
    struct Property;

    static bool IsProperty(std::string_view name);
    // A key's value. Raises a ContentError.
    static Vec3 ReadValue(std::string_view property, const Word& word);

    ClipTarget(Node* node, std::string_view property);

    bool operator==(const ClipTarget&) const = default;

    // Whether a key's value holds until the next key.
    bool Jumps() const;
    Vec3 Read() const;
    void Write(Vec3 value) const;
    // The value at a share of the way between two poses.
    Vec3 Blend(Vec3 from, Vec3 to, float share) const;

private:
    void BindField(const Node& node, std::string_view name);

    const Property* m_property = nullptr;
    // The node, or the component that holds the field.
    Ref<Object> m_owner;
    // What the property works on: that node, or that field.
    void* m_place = nullptr;
};
