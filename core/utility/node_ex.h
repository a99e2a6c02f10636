// The framework's calls on nodes, in the words that the game uses for them.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/node.h"

namespace TransformEx {

// The first node of a name, depth first, the given one included.
inline Ref<Node> FindRecursively(const Node& t_parent, std::string_view name) {
    return t_parent.FindBelow(name);
}
// The first direct child of a name.
inline Ref<Node> FindChild(const Node& t_parent, std::string_view name) {
    return name.empty() ? nullptr : t_parent.FindChild(name);
}
// The direct children whose names begin with a text.
std::vector<Ref<Node>> FindChildren(const Node& t_parent, std::string_view name);
// Calls an action on a node and then on all below it, parents first. The action may change the tree.
void DoRecursively(Node& root, const std::function<void(Node&)>& action);

// The names from the top down, each after a slash.
inline std::string GetFullName(const Node& tf) {
    return tf.Path();
}
// The node at the end of a path. Any step but the last may name the node that has been reached, and then stays there.
// A failure is logged.
Ref<Node> GetTransformByFullName(Node& tf, std::string_view fullName);

}  // namespace TransformEx

namespace GameObjectEx {

using TransformEx::FindRecursively;

// A node's component of a class, which is added when it has none.
template <class T>
Ref<T> SafeAddComponent(Node& object) {
    return object.GetOrAdd<T>();
}
// The same for a class that is known by name. An unknown name is logged and gives none.
Ref<Component> SafeAddComponent(Node& object, std::string_view str_name);

template <class T>
void RemoveComponent(const Node& object) {
    if (const Ref<T> component = object.Get<T>()) component->Destroy();
}

// Puts a node and all below it on a layer.
inline void ChangeLayerRecursivley(Node& obj, int n_layer) {
    obj.SetLayerOfSubtree(n_layer);
}
void ChangeLayerRecursivley(Node& obj, std::string_view str_layer_name);

}  // namespace GameObjectEx
