// Finding nodes and components.
#include <algorithm>

#include "platform/scene/node.h"

std::string Node::Path() const {
    // The unseen scene node counts as no parent here, so its name stays out: a top node A with a
    // child B gives "/A/B" for B.
    return (Parent() ? m_parent->Path() : "") + '/' + m_name;
}

Ref<Node> Node::Child(int index) const {
    return index >= 0 && index < ChildCount() ? m_children[index] : nullptr;
}

int Node::SiblingIndex() const {
    if (!m_parent) return 0;
    return static_cast<int>(std::ranges::find(m_parent->m_children, this) - m_parent->m_children.begin());
}

// A null `other` gives false, as the climb ends without a match.
bool Node::IsWithin(const Node* other) const {
    return this == other || (m_parent && m_parent->IsWithin(other));
}

Ref<Node> Node::FindChild(std::string_view name) const {
    if (name.empty()) return Ref<Node>::FromId(Id());
    const auto found = std::ranges::find(m_children, name, &Node::m_name);
    return found == m_children.end() ? nullptr : *found;
}

Ref<Node> Node::Find(std::string_view path) const {
    const size_t slash = path.find('/');
    const Ref<Node> child = FindChild(path.substr(0, slash));
    // For "A/B" this finds A, then looks for "B" from there. If A is missing, the handle leads on
    // to the node of `None()` instead of raising an error. An empty part stays on the same node,
    // so "A//B" means the same as "A/B".
    return slash == path.npos ? child : child->Find(path.substr(slash + 1));
}

Ref<Node> Node::FindBelow(std::string_view name) const {
    if (name.empty() || name == m_name) return Ref<Node>::FromId(Id());
    for (const Node* child : m_children) {
        if (const Ref<Node> found = child->FindBelow(name)) return found;
    }
    return nullptr;
}

Component* Node::Get(TypeTag kind) const {
    for (Component* component : m_components) {
        if (component->Is(kind)) return component;
    }
    return nullptr;
}

Component* Node::GetAbove(TypeTag kind) const {
    Component* own = Get(kind);
    return own || !m_parent ? own : m_parent->GetAbove(kind);
}

Component* Node::GetBelow(TypeTag kind, Among among) const {
    // The flag already takes in all nodes above, so nothing below an inactive node can be active
    // and the whole branch is skipped.
    if (among == Among::Active && !m_active) return nullptr;
    if (Component* own = Get(kind)) return own;
    for (const Node* child : m_children) {
        if (Component* found = child->GetBelow(kind, among)) return found;
    }
    return nullptr;
}
