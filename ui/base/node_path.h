// The names and paths by which classes mean their nodes.
#pragma once

#include <string_view>

class Node;

namespace NodePath {

// Whether a step of a path, which may have a "*" for a number, fits a name.
bool FitsName(std::string_view step, std::string_view name);
// Whether a path, written as for NODE, means a node on or below a root.
bool Fits(std::string_view path, const Node& node, const Node& root);
// A name without the number at its end.
std::string_view Stem(std::string_view name);
// The number that ends the name of a node, or of the nearest one between it and a root that has one; else 0.
int NumberOf(const Node& node, const Node& root);

}  // namespace NodePath
