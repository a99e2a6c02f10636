#include "platform/draw/paper.h"

#include <algorithm>
#include <cmath>

#include "platform/scene/node.h"

REGISTER_COMPONENT(Paper);

namespace {

constexpr float LEAST_WIDTH = 1 / 3.0f;
// It has its whole width while forward goes at least this far sideways, as towards a foe one row further back.
constexpr float SIDEWAYS_FOR_WHOLE_WIDTH = 0.65f;
// Straight into the depth counts as to the right, whatever the rounding.
constexpr float TOLERANCE = 1e-3f;

}  // namespace

void Paper::Straighten() {
    Node& node = GetNode();
    const Matrix parent = node.Parent() ? node.Parent()->ToWorld() : Matrix();
    if (parent.Determinant() == 0) return;

    const float sideways = parent.z_axis.Normalized().x;
    const float width =
        narrows ? Lerp(LEAST_WIDTH, 1.0f, std::min(std::abs(sideways) / SIDEWAYS_FOR_WHOLE_WIDTH, 1.0f)) : 1;
    const bool is_flipped = (sideways < -TOLERANCE) != (parent.Determinant() < 0);

    const Matrix to_parent = parent.Inverse();
    node.SetLocalRotation(Rotation::Looking(to_parent.z_axis, to_parent.y_axis));
    node.SetLocalScale({is_flipped ? -width : width, 1, 1});
}
