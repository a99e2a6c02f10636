// How much room parts of the interface take.
#pragma once

#include <optional>

#include "platform/math/matrix.h"
#include "platform/math/rect.h"

class Camera;
class Node;

namespace Bounds {

// The rectangle around the enabled widgets on a node and on those below it that are switched on, in the node's space;
// none when there is no such widget. A clipping panel below the node counts with its region alone.
std::optional<Rect> Local(const Node& content);

// All that a camera shows of a node's plane, in that node's space. It is empty without a camera.
Rect OfView(const Camera* camera, const Node& space);
// The upright rectangle around a mapped one.
Rect Mapped(Rect area, const Matrix& map);

}  // namespace Bounds
