// From a drag to a turn.
#include "platform/controls/drag_spin.h"

REGISTER_COMPONENT(DragSpin);

void DragSpin::OnDrag(Vec2 movement) {
    constexpr float DEGREES_PER_PIXEL = 0.5f;
    if (!IsEnabled() || !target) return;
    const Rotation turn = Rotation::About(axis, -movement.x * DEGREES_PER_PIXEL);
    target->SetLocalRotation((turn * target->LocalRotation()).Normalized());
}
