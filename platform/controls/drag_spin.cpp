// From a drag to a turn.
#include "platform/controls/drag_spin.h"

REGISTER_COMPONENT(DragSpin);

void DragSpin::OnDrag(Vec2 movement) {
    if (!IsEnabled() || !target) return;
    const Rotation turn = Rotation::About(axis, -movement.x * degrees_per_pixel);
    target->SetLocalRotation((turn * target->LocalRotation()).Normalized());
}
