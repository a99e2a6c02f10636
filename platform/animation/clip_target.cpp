// How each property is read from a clip's text, and from and into a node.
#include "platform/animation/clip_target.h"

#include <algorithm>
#include <cmath>

#include "base/log.h"
#include "base/numbers.h"
#include "platform/draw/renderer.h"
#include "platform/scene/node.h"
#include "platform/widgets/widget.h"

// A table of parse, read and write functions carries every animated value as three numbers between
// a clip's text and a node. A ClipTarget picks its entry when it is built: a name from the node
// table binds to the node itself, any other to a float, int or bool field of one of its
// components. Read, Write and Blend then go through that entry, as long as the owner is alive.
// Single numbers and flags fill all three parts and are written back from x alone.
struct ClipTarget::Property {
    enum class Manner { Glides, Turns, Jumps };

    std::string_view name;
    Vec3 (*parse)(const Word& word);
    Vec3 (*read)(void* place);
    void (*write)(void* place, Vec3 value);
    Manner manner = Manner::Glides;
};

namespace {

using Property = ClipTarget::Property;

Node& NodeAt(void* place) {
    return *static_cast<Node*>(place);
}

// Used without knowing the field's type, so a flag becomes a number here: "true" gives (1, 1, 1)
// and "2.5" gives (2.5, 2.5, 2.5).
Vec3 ParseNumber(const Word& word) {
    return Vec3::All(word.text == "true" || word.text == "false" ? ReadAs<bool>(word) : ReadAs<float>(word));
}

// A lone number turns about z: "90" gives (0, 0, 90). With a comma the word is read as three
// angles.
Vec3 ParseAngles(const Word& word) {
    return word.text.find(',') == std::string::npos ? Vec3(0, 0, ReadAs<float>(word)) : ReadAs<Vec3>(word);
}

Vec3 Channels(Color color) {
    return {color.r, color.g, color.b};
}

// The first that is found decides. An Element yields only its alpha, on the channels of a default
// Color.
Color ColorOf(const Node& node) {
    if (const Widget* widget = node.Get<Widget>()) return widget->GetColor();
    if (const Element* element = node.Get<Element>()) return Color().WithAlpha(element->Alpha());
    const QuadRenderer* quad = node.Get<QuadRenderer>();
    return quad ? quad->color : Color();
}

void WriteAlpha(void* place, Vec3 value) {
    if (Element* element = NodeAt(place).Get<Element>()) return element->SetAlpha(value.x);
    if (QuadRenderer* quad = NodeAt(place).Get<QuadRenderer>()) quad->color.a = value.x;
}

// Keeps the alpha that the node has now, so that a color track and an alpha track on one node
// don't undo each other.
void WriteColor(void* place, Vec3 value) {
    const Color color{value.x, value.y, value.z, ColorOf(NodeAt(place)).a};
    if (Widget* widget = NodeAt(place).Get<Widget>()) return widget->SetColor(color);
    if (QuadRenderer* quad = NodeAt(place).Get<QuadRenderer>()) quad->color = color;
}

// These names are looked up before any component field.
constexpr Property OF_NODES[] = {
    {"position", [](const Word& word) { return ReadAs<Vec3>(word); },
     [](void* place) { return NodeAt(place).LocalPosition(); },
     [](void* place, Vec3 value) { NodeAt(place).SetLocalPosition(value); }},
    {"scale", [](const Word& word) { return ReadAs(word, Vec3::All(1)); },
     [](void* place) { return NodeAt(place).LocalScale(); },
     [](void* place, Vec3 value) { NodeAt(place).SetLocalScale(value); }},
    {"turn", ParseAngles, [](void* place) { return NodeAt(place).LocalRotation().Angles(); },
     [](void* place, Vec3 value) { NodeAt(place).SetLocalRotation(Rotation::FromAngles(value)); },
     Property::Manner::Turns},
    {"alpha", [](const Word& word) { return Vec3::All(ReadAs<float>(word)); },
     [](void* place) { return Vec3::All(ColorOf(NodeAt(place)).a); }, WriteAlpha},
    {"color", [](const Word& word) { return Channels(ReadAs<Color>(word)); },
     [](void* place) { return Channels(ColorOf(NodeAt(place))); }, WriteColor},
    {"active", [](const Word& word) { return Vec3::All(ReadAs<bool>(word)); },
     [](void* place) { return Vec3::All(NodeAt(place).IsActiveSelf()); },
     [](void* place, Vec3 value) { NodeAt(place).SetActive(value.x != 0); }, Property::Manner::Jumps},
};

// Whole numbers and flags jump and are rounded on writing, so 2.6 reaches an int as 3; a float
// glides.
template <class T>
constexpr Property OF_FIELD{
    "", ParseNumber, [](void* place) { return Vec3::All(*static_cast<T*>(place)); },
    [](void* place, Vec3 value) { *static_cast<T*>(place) = std::is_integral_v<T> ? RoundHalfEven(value.x) : value.x; },
    std::is_integral_v<T> ? Property::Manner::Jumps : Property::Manner::Glides};

const Property* FindOfNodes(std::string_view name) {
    const auto found = std::ranges::find(OF_NODES, name, &Property::name);
    return found == std::end(OF_NODES) ? nullptr : found;
}

// Each type has a single TYPE object in the program, so comparing addresses is enough to tell
// types apart.
const Property* FindOfField(const AuthoredField& field) {
    if (field.type == &AuthoredDetail::TYPE<float>) return &OF_FIELD<float>;
    if (field.type == &AuthoredDetail::TYPE<int>) return &OF_FIELD<int>;
    return field.type == &AuthoredDetail::TYPE<bool> ? &OF_FIELD<bool> : nullptr;
}

}  // namespace

// Any name with a dot passes; whether the component and its field exist shows only when a target
// is bound to a node.
bool ClipTarget::IsProperty(std::string_view name) {
    return FindOfNodes(name) || name.find('.') != name.npos;
}

Vec3 ClipTarget::ReadValue(std::string_view property, const Word& word) {
    const Property* found = FindOfNodes(property);
    return found ? found->parse(word) : ParseNumber(word);
}

ClipTarget::ClipTarget(Node* node, std::string_view property) : m_property(FindOfNodes(property)) {
    if (m_property) {
        m_owner = node;
        m_place = node;
    } else if (node) {
        BindField(*node, property);
    }
}

bool ClipTarget::Jumps() const {
    return m_property && m_property->manner == Property::Manner::Jumps;
}

Vec3 ClipTarget::Read() const {
    return m_owner ? m_property->read(m_place) : Vec3();
}

// The owner is set only where a property was found, so checking the owner covers both pointers.
void ClipTarget::Write(Vec3 value) const {
    if (m_owner) m_property->write(m_place, value);
}

Vec3 ClipTarget::Blend(Vec3 from, Vec3 to, float share) const {
    // A jumping property takes the new value at once, whatever the share.
    if (!m_owner || Jumps()) return to;
    if (m_property->manner == Property::Manner::Turns) {
        const Vec3 way = to - from;
        // Moves the start by whole turns, each axis by itself, so that the way is at most 180
        // degrees. From 350 to 10 the way is -340, its remainder 20, and the start becomes -10;
        // halfway lies 0, not 180.
        from = to - Vec3(std::remainder(way.x, 360.f), std::remainder(way.y, 360.f), std::remainder(way.z, 360.f));
    }
    return Lerp(from, to, share);
}

void ClipTarget::BindField(const Node& node, std::string_view name) {
    const size_t dot = name.find('.');
    const ComponentClass* kind = ComponentClass::Find(name.substr(0, dot));
    Component* component = kind ? node.Get(kind->tag) : nullptr;
    // A node without that component is passed over silently; a field that is absent or of another
    // type is logged below.
    if (!component) return;
    const AuthoredFields fields = component->GetClass().fields(*component);
    const AuthoredField* field = FindField(fields, name.substr(dot + 1));
    m_property = field ? FindOfField(*field) : nullptr;
    if (!m_property) return Log::Error("A clip can't move {0} of {1}", name, node.Path());
    // The component is the owner, not the node, because the place points into the component and is
    // valid only as long as that lives. Set last, so that a failed binding stays without an owner.
    m_owner = component;
    m_place = field->value;
}
