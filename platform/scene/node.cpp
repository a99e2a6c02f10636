// The life of a node: making, copying, switching, moving and destroying it.
#include "platform/scene/node.h"

#include <algorithm>
#include <cstddef>
#include <unordered_map>

#include "base/log.h"
#include "platform/device/device.h"
#include "platform/routine/routine.h"
#include "platform/scene/guarded.h"
#include "platform/scene/layers.h"
#include "platform/scene/scene.h"

namespace {

// A field, by its distance from the component. That is the same in all objects of a class.
struct FieldPlace {
    ptrdiff_t offset;
    const AuthoredType* type;
};

std::byte* AddressOf(Component& component) {
    return reinterpret_cast<std::byte*>(&component);
}

// Each class is asked for its fields only once, since a copied screen has thousands of components.
const std::vector<FieldPlace>& PlacesOfFields(Component& component) {
    // Filled from the first component seen of a class and reused for the others by tag. References
    // into an unordered_map survive its growth, so the returned one stays good.
    static std::unordered_map<TypeTag, std::vector<FieldPlace>> places;
    const ComponentClass& kind = component.GetClass();
    const auto [entry, is_new] = places.try_emplace(kind.tag);
    if (is_new) {
        for (const AuthoredField& field : kind.fields(component))
            entry->second.push_back({static_cast<std::byte*>(field.value) - AddressOf(component), field.type});
    }
    return entry->second;
}

}  // namespace

// One pass of handlers over a subtree. It notes whom to visit before any handler runs, since handlers may change the
// tree; each visit then goes by the state that it finds. Walks nest and share one stack, so a warm one allocates
// nothing.
class Node::Walk {
public:
    // The walk owns the stack from this height up. Walks must end in reverse order of their start,
    // as scoped locals do; a nested one is then gone before the outer loop reads the size again.
    Walk() : m_first(Stack().size()) {}
    ~Walk() { Stack().resize(m_first); }

    void NoteAll(Node& node) {
        Note(node);
        for (Node* child : node.m_children) NoteAll(*child);
    }

    // Renews the active flags of a subtree, and notes the nodes on which they change.
    void NoteSwitched(Node& node) {
        // The node's flag is renewed before its children compare theirs with it. Where nothing
        // changes the descent stops: a child switched off by itself stays inactive when its parent
        // comes on, and nothing below it needs a visit.
        if (node.m_active == node.ShouldBeActive()) return;
        node.m_active = !node.m_active;
        Note(node);
        for (Node* child : node.m_children) NoteSwitched(*child);
    }

    void RunCreate() const {
        ForEachComponent([](Component& component) { Guarded([&] { component.OnCreate(); }); });
    }

    void RunSwitch() const {
        for (size_t i = m_first; i < Stack().size(); ++i) {
            // Taken by value, since a nested walk may grow the vector and move its elements.
            const Stop stop = Stack()[i];
            if (stop.component) {
                // All noted components are woken before the second pass settles them, so an enable
                // handler can count on its neighbours' wake handlers having had their turn. A
                // buried component is dying, and Wake passes over it.
                stop.component->Wake();
            } else if (!stop.node->m_active) {
                StopRoutines(*stop.node);
            }
        }
        ForEachComponent([](Component& component) { component.Settle(); });
    }

private:
    // A node, or one of its components.
    struct Stop {
        Node* node;
        Component* component;
    };

    static std::vector<Stop>& Stack() {
        static std::vector<Stop> stack;
        return stack;
    }

    static void Note(Node& node) {
        Stack().push_back({&node, nullptr});
        for (Component* component : node.m_components) Stack().push_back({&node, component});
    }

    void ForEachComponent(void (*visit)(Component&)) const {
        for (size_t i = m_first; i < Stack().size(); ++i) {
            if (Component* component = Stack()[i].component; component && !component->IsGone()) visit(*component);
        }
    }

    size_t m_first;
};

Ref<Node> Node::Create(std::string name, Node* parent) {
    if (parent && !parent->TakesChanges()) return nullptr;
    Node& node = *new Node(std::move(name));
    node.Link(parent ? *parent : *Scene::Current().m_root);
    node.m_layer = node.m_parent->m_layer;
    // Set directly without a walk, since a new node has no components to tell.
    node.m_active = node.ShouldBeActive();
    return node;
}

Node& Node::None() {
    // Never deleted, so it can still be used while static objects are destroyed. Being gone, it is
    // refused by TakesChanges.
    static Node& none = *new Node("");
    none.MarkGone();
    none.m_active_self = false;
    return none;
}

Ref<Node> Node::Copy(Node* parent, bool active) const {
    if (!TakesChanges() || (parent && !parent->TakesChanges())) return nullptr;
    // Cloned in full before it is linked, so the parent may even be this node or one below it
    // without the copy copying itself.
    Node& copy = Clone();
    // The argument can only hold a copy back; it doesn't switch on the copy of a node that is
    // itself switched off.
    copy.m_active_self = m_active_self && active;
    copy.Link(parent ? *parent : *Scene::Current().m_root);
    copy.ComeIntoBeing();
    return copy;
}

void Node::Destroy() {
    if (m_dying || IsGone()) return;
    // Makes ShouldBeActive false, which switches off the subtree below, and turns away a second
    // Destroy from a handler.
    m_dying = true;
    {
        // Some that are inactive already may still wait for their disable handler in an outer walk.
        Walk walk;
        walk.NoteSwitched(*this);
        // Nodes that were just switched are noted twice. That does no harm, as Settle calls a
        // handler only when the live state differs.
        walk.NoteAll(*this);
        walk.RunSwitch();
    }
    // A handler may have destroyed a node above.
    if (IsGone()) return;
    // Must come before Bury, which clears the parent pointer without taking the node off the
    // parent's list.
    Unlink();
    Bury();
}

void Node::DestroyChildren() {
    // Walks a snapshot, since each Destroy shortens the real list. The parent check skips children
    // that a handler has moved or destroyed meanwhile.
    for (Node* child : std::vector(m_children)) {
        if (child->m_parent == this) child->Destroy();
    }
}

void Node::SetName(std::string_view name) {
    if (TakesChanges()) m_name = name;
}

void Node::SetActive(bool active) {
    if (!TakesChanges()) return;
    // Below an inactive parent only this flag changes; it takes effect when the parent becomes
    // active.
    m_active_self = active;
    RefreshActive();
}

void Node::SetLayer(int layer) {
    if (!TakesChanges() || layer == m_layer) return;
    // The mask is 0 for anything outside 0 to 31, so layer 32 is logged and the old one stays.
    if (Layers::Mask(layer) == 0) return Log::Error("There is no layer {0} for {1}.", layer, m_name);
    m_layer = layer;
    TellParentChanged();
}

void Node::SetLayerOfSubtree(int layer) {
    SetLayer(layer);
    // The layer was refused or changed again by a handler, so the children are left alone.
    if (m_layer != layer) return;
    for (Node* child : m_children) child->SetLayerOfSubtree(layer);
}

void Node::SetSiblingIndex(int index) {
    if (!TakesChanges() || !m_parent) return;
    std::vector<Node*>& siblings = m_parent->m_children;
    // Taken out first, so the index counts among the others: in A B C, moving A to 1 gives B A C.
    std::erase(siblings, this);
    siblings.insert(siblings.begin() + std::clamp(index, 0, m_parent->ChildCount()), this);
    NotifyParentChanged();
}

void Node::SetParent(Node* parent) {
    MoveUnder(parent ? *parent : *Scene::Current().m_root, true);
}

void Node::SetParentKeepingLocal(Node* parent) {
    MoveUnder(parent ? *parent : *Scene::Current().m_root, false);
}

void Node::NotifyParentChanged() {
    TellParentChanged();
    for (Node* child : m_children) child->NotifyParentChanged();
}

Ref<Component> Node::Add(std::string_view class_name) {
    const ComponentClass* found = ComponentClass::Find(class_name);
    // A class that is only a base has no make, and is reported like an unknown name.
    if (found && found->make) return Attach(found->make());
    Log::Error("There is no component class {0}.", class_name);
    return nullptr;
}

bool Node::TakesChanges() const {
    // Only debug builds log this; the change is refused in all builds.
    if (IsGone() && Device::IsDebugBuild()) {
        Log::Error("Nothing is done to the missing or gone node \"{0}\".", m_name);
    }
    return !IsGone();
}

bool Node::CanMoveUnder(const Node& parent) const {
    if (!TakesChanges() || !parent.TakesChanges()) return false;
    // A loop in the tree would send the recursive walks round without end.
    if (!parent.IsWithin(this)) return true;
    Log::Error("The node {0} can't stand below itself.", m_name);
    return false;
}

void Node::Link(Node& parent) {
    // Doesn't take the node off an earlier parent; callers pass a new node or unlink it first, or
    // it would stand in two lists.
    m_parent = &parent;
    parent.m_children.push_back(this);
}

void Node::Unlink() {
    if (m_parent) std::erase(std::exchange(m_parent, nullptr)->m_children, this);
}

void Node::MoveUnder(Node& parent, bool keep_world) {
    if (!CanMoveUnder(parent)) return;
    // Done while the node still hangs from its old parent. Under the same parent the world
    // placement needs no care, and the node merely becomes the last sibling.
    if (keep_world && &parent != m_parent) KeepWorldUnder(parent);
    Unlink();
    Link(parent);
    MarkMoved();
    NotifyParentChanged();
    // Comes last, so that components hear of the new parent before they are enabled or disabled
    // for it.
    RefreshActive();
}

void Node::Hold(Component& component) {
    static uint64_t last_serial = 0;
    component.m_node = this;
    // One counter for all nodes; the call lists are sorted by this number.
    component.m_serial = ++last_serial;
    m_components.push_back(&component);
}

Component* Node::Attach(std::unique_ptr<Component> made) {
    if (!TakesChanges()) return nullptr;
    // From here the node's list holds a plain pointer, and Component::Bury takes ownership back.
    // When the node is gone, the component is deleted without any handler call.
    Component& component = *made.release();
    Hold(component);
    Guarded([&] { component.OnCreate(); });
    component.Settle();
    return &component;
}

// A deep copy that stands nowhere yet.
Node& Node::Clone() const {
    CopyMap copies;
    // Two passes, because a field may refer to an object that comes later in the tree. Every copy
    // must be in the map before references are put through it.
    Node& copy = CopyShape(copies);
    copy.CopyValues(*this, copies);
    return copy;
}

void Node::ComeIntoBeing() {
    {
        Walk walk;
        walk.NoteAll(*this);
        // Reaches the whole copy, inactive nodes too, before RefreshActive wakes anything.
        walk.RunCreate();
    }
    RefreshActive();
}

Node& Node::CopyShape(CopyMap& copies) const {
    Node& copy = *new Node(m_name);
    copies.Add(*this, copy);
    copy.m_position = m_position;
    copy.m_rotation = m_rotation;
    copy.m_scale = m_scale;
    copy.m_active_self = m_active_self;
    copy.m_layer = m_layer;
    for (const Component* component : m_components) {
        // Built afresh, so it has not woken or started, whatever state the source is in.
        Component& twin = *component->GetClass().make().release();
        twin.m_enabled = component->m_enabled;
        copy.Hold(twin);
        copies.Add(*component, twin);
    }
    for (const Node* child : m_children) child->CopyShape(copies).Link(copy);
    return copy;
}

void Node::CopyValues(const Node& source, const CopyMap& copies) {
    // Pairs both trees by index. That holds because CopyShape keeps the order and no handler runs
    // between the two passes.
    for (size_t i = 0; i < m_components.size(); ++i) {
        std::byte* const from = AddressOf(*source.m_components[i]);
        std::byte* const to = AddressOf(*m_components[i]);
        for (const auto& [offset, type] : PlacesOfFields(*m_components[i]))
            type->copy(from + offset, to + offset, copies);
    }
    for (size_t i = 0; i < m_children.size(); ++i) m_children[i]->CopyValues(*source.m_children[i], copies);
}

void Node::Bury() {
    MarkGone();
    m_parent = nullptr;
    m_is_scene = false;
    // The lists are emptied before their members are buried. No disable handler is called from
    // here; the walk in Destroy has seen to that.
    for (Component* component : std::exchange(m_components, {})) component->Bury();
    for (Node* child : std::exchange(m_children, {})) child->Bury();
    Discard(std::unique_ptr<Object>(this));
}

bool Node::ShouldBeActive() const {
    // A node without a parent is active only as the root of a scene. Otherwise the parent's flag
    // decides, so parents must be renewed first.
    return m_active_self && !m_dying && (m_parent ? m_parent->m_active : m_is_scene);
}

void Node::RefreshActive() {
    Walk walk;
    walk.NoteSwitched(*this);
    walk.RunSwitch();
}

void Node::TellParentChanged() {
    // Walks the real list, so a handler that added or removed components here would upset the
    // loop.
    for (Component* component : m_components) Guarded([&] { component->OnParentChanged(); });
}
