// From a touch's pixels to the places of nodes.
#include "platform/input/touch.h"

#include "platform/draw/camera.h"
#include "platform/scene/node.h"

Vec3 Touch::PointOn(const Node& node) const {
    if (!camera) return node.WorldPosition();
    const View view = camera->GetView();
    // The node's depth is used as z, since a pixel alone names no single point.
    return view.FromPixels(Vec3(position, view.ToPixels(node.WorldPosition()).z));
}

Vec2 Touch::MovementIn(const Node& node, Vec2 pixels) const {
    if (!camera) return pixels;
    const View view = camera->GetView();
    // The movement is measured from the viewport's middle, so equal pixels give equal results
    // wherever the touch is.
    const Vec3 middle(view.viewport.Center(), view.ToPixels(node.WorldPosition()).z);
    return node.ToLocal().Direction(view.FromPixels(middle + Vec3(pixels)) - view.FromPixels(middle)).XY();
}
