// Walks over a tree of nodes that a node doesn't offer itself.
#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "platform/scene/node.h"

// The direct children whose names begin with a text.
std::vector<Ref<Node>> FindChildren(const Node& t_parent, std::string_view name);
// Calls an action on a node and then on all below it, parents first. The action may change the tree.
void DoRecursively(Node& root, const std::function<void(Node&)>& action);
// The node at the end of a path. Any step but the last may name the node that has been reached, and then stays there.
// A failure is logged.
Ref<Node> GetTransformByFullName(Node& tf, std::string_view fullName);
// A node's component of a class that is known by name; it is added when the node has none. An unknown name is logged
// and gives none.
Ref<Component> SafeAddComponent(Node& object, std::string_view str_name);
