// Virtual cameras, and the rig through which they steer a real one:
//
//     cam_map  Camera size=5  CameraRig disabled
//     lens     VirtualCamera size=3 offset=0,1 reach=1,1,0
#pragma once

#include <vector>

#include "platform/math/matrix.h"
#include "platform/scene/component.h"

class Camera;

// A place and a size that a camera could have. It draws nothing, and counts only while it is live.
class VirtualCamera : public Component {
public:
    COMPONENT(VirtualCamera, Component);

    // Where it looks from and how it is turned, in the world: like its node, unless it follows or looks at another.
    Vec3 Position() const;
    Rotation Orientation() const;

    // Half the height that it shows.
    float FIELD_DEFAULT(size, 1);
    Ref<Node> FIELD(follow);
    // Where it wants to be, counted from the followed node along the world's axes.
    Vec3 FIELD(offset);
    // The share of the way from its own node to there that it goes, for each axis.
    Vec3 FIELD_DEFAULT(reach, Vec3::All(1));
    Ref<Node> FIELD(look_at);
};

// While it is on, it writes the placement and the size of the camera on its node. They are a blend of the virtual
// cameras that have a weight; what these leave over goes to the rest pose, which the camera had when the rig went on.
// The camera still moves with its parent, so that one can be shaken. Switched off, it leaves the camera as it is.
class CameraRig : public Component {
public:
    COMPONENT(CameraRig, Component);

    // For the loop: steers the cameras of all live rigs.
    static void SteerAll();

    Ref<Camera> OutputCamera() const;
    // At 0 it lets go of the virtual camera.
    void SetWeight(VirtualCamera* camera, float weight);

private:
    struct Framing {
        Vec3 position;
        Rotation rotation;
        float size = 0;
    };

    struct Shot {
        Ref<VirtualCamera> camera;
        float weight = 0;
    };

    void OnEnable() override;
    void OnDisable() override;

    Framing Blended() const;
    void Steer() const;

    std::vector<Shot> m_shots;
    // In the world.
    Framing m_rest;
    // From the world into the parent's space, when the rig went on.
    Matrix m_to_parent;
};
