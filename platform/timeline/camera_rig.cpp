/*
 * Blends the framings of weighted virtual cameras and writes the result to the camera on the rig's
 * node. Enabling a rig notes its rest pose and puts it on the live list, which the loop's phase
 * walks to steer each one. Weights set by SetWeight stay until they are changed.
 */
#include "platform/timeline/camera_rig.h"

#include <algorithm>

#include "platform/draw/camera.h"
#include "platform/loop/loop.h"
#include "platform/scene/node.h"

REGISTER_COMPONENT(VirtualCamera);
REGISTER_COMPONENT(CameraRig);

namespace {

std::vector<const CameraRig*> live;

const PhaseHook STEER(Phase::CameraRig, CameraRig::SteerAll);

}  // namespace

Vec3 VirtualCamera::Position() const {
    const Vec3 own = GetNode().WorldPosition();
    // Each axis goes its own share: from 0,0 towards a target at 10,5, a reach of 1,0 ends at
    // 10,0.
    return follow ? own + (follow->WorldPosition() + offset - own) * reach : own;
}

Rotation VirtualCamera::Orientation() const {
    return look_at ? Rotation::Looking(look_at->WorldPosition() - Position()) : GetNode().WorldRotation();
}

void CameraRig::SteerAll() {
    for (const CameraRig* rig : live) rig->Steer();
}

Ref<Camera> CameraRig::OutputCamera() const {
    return GetNode().Get<Camera>();
}

void CameraRig::SetWeight(VirtualCamera* camera, float weight) {
    // The old entry goes first, so a camera never counts twice; shots whose camera is gone are
    // dropped too.
    std::erase_if(m_shots, [&](const Shot& shot) { return !shot.camera || shot.camera.Get() == camera; });
    if (camera && weight > 0) m_shots.push_back({camera, weight});
}

void CameraRig::OnEnable() {
    const Node& node = GetNode();
    m_rest = {node.WorldPosition(), node.WorldRotation(), OutputCamera()->size};
    m_to_parent = node.Parent() ? node.Parent()->ToLocal() : Matrix();
    live.push_back(this);
}

void CameraRig::OnDisable() {
    std::erase(live, this);
}

// A running mean: each framing counts by its share of all the weight so far.
CameraRig::Framing CameraRig::Blended() const {
    Framing mean = m_rest;
    float total = 0;
    const auto add = [&](const Framing& framing, float weight) {
        total += weight;
        // The first share is always 1, which replaces the starting value. Two shots of 0.3 get
        // shares 1 and 0.5, then the rest pose 0.4, so they end at 0.3, 0.3 and 0.4.
        const float share = weight / total;
        mean = {Lerp(mean.position, framing.position, share), Rotation::Between(mean.rotation, framing.rotation, share),
                Lerp(mean.size, framing.size, share)};
    };
    for (const auto& [camera, weight] : m_shots) {
        if (camera && camera->IsLive()) add({camera->Position(), camera->Orientation(), camera->size}, weight);
    }
    if (total < 1) add(m_rest, 1 - total);
    return mean;
}

void CameraRig::Steer() const {
    const Framing framing = Blended();
    // The matrix dates from enabling, so what the parent has moved since is added to the blend,
    // not cancelled.
    GetNode().SetLocalPosition(m_to_parent.Point(framing.position));
    GetNode().SetWorldRotation(framing.rotation);
    if (Camera* camera = OutputCamera()) camera->size = framing.size;
}
