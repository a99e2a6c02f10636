// From the map to the interface that is drawn over it.
#pragma once

#include "platform/math/vector.h"

class Node;

// The point of the interface's world that covers a node of the map on the screen.
Vec2 SeenOverMap(const Node& on_map);
