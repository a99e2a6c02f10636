/*
 * Searches and walks a node tree by recursion, and finds or adds components by class name.
 */
#include "core/utility/node_walks.h"

#include "base/log.h"

std::vector<Ref<Node>> FindChildren(const Node& t_parent, std::string_view name) {
    std::vector<Ref<Node>> found;
    for (Node* child : t_parent.Children()) {
        if (child->Name().starts_with(name)) found.push_back(child);
    }
    return found;
}

void DoRecursively(Node& root, const std::function<void(Node&)>& action) {
    action(root);
    // The children are listed after the action has run on their parent and before the first is
    // visited, so changes to the tree don't disturb this loop. The empty prefix matches every
    // child.
    for (const Ref<Node> child : FindChildren(root, "")) {
        if (child) DoRecursively(*child, action);
    }
}

Ref<Node> GetTransformByFullName(Node& tf, std::string_view fullName) {
    const size_t slash = fullName.find('/');
    const std::string_view head = fullName.substr(0, slash);
    const bool is_last = slash == fullName.npos;
    // From node A, "A/B" stays at A for the first step, then looks for B among its children.
    const Ref<Node> next = !is_last && head == tf.Name() ? Ref(&tf) : tf.FindChild(head);
    if (!next) Log::Error("Can't Find Transfrom by FullName : {0}", fullName);
    return is_last || !next ? next : GetTransformByFullName(*next, fullName.substr(slash + 1));
}

Ref<Component> SafeAddComponent(Node& object, std::string_view str_name) {
    if (const ComponentClass* wanted = ComponentClass::Find(str_name)) {
        if (Component* found = object.Get(wanted->tag)) return found;
    }
    return object.Add(str_name);
}
