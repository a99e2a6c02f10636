/*
 * Negates the horizontal scale of the projection before culling. That reverses the winding of
 * every triangle, so faces are inverted too, but just while this camera draws.
 */
#include "battle/view/dormant/mirror_camera.h"

#include "platform/draw/camera.h"
#include "platform/scene/node.h"

REGISTER_COMPONENT(MirrorCamera);

void MirrorCamera::OnStart() {
    Camera& camera = *GetNode().Get<Camera>();
    camera.before_culling.Add(this, [&camera] { camera.projection_scale = {-1, 1}; });
    camera.before_drawing.Add(this, [&camera] { camera.inverts_faces = true; });
    camera.after_drawing.Add(this, [&camera] { camera.inverts_faces = false; });
}
