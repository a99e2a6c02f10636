// The weight of a clip, and the two kinds that the layer brings itself.
#include "platform/timeline/timeline_clip.h"

#include "platform/animation/pose.h"
#include "platform/scene/node.h"
#include "platform/timeline/camera_rig.h"
#include "platform/timeline/timeline_player.h"

float TimelineClip::WeightAt(double time) const {
    const auto eased = [](double passed, float needed) {
        return needed > 0 ? Eased(Ease::SineInOut, static_cast<float>(passed / needed)) : 1;
    };
    return eased(time - at, ease_in) * eased(End() - time, ease_out);
}

namespace {

// Moves the nodes below its track's node, or else below the player's, by an animation clip.
class MotionClip : public ClipKind<MotionClip> {
public:
    RECORD(MotionClip, TimelineClip);

    void OnStart(const ClipMoment& moment) override {
        const Ref<Node> bound = moment.binding.As<Node>();
        m_pose.Change(bound ? *bound : moment.player.GetNode(), clip);
    }
    void OnFrame(const ClipMoment& moment) override { m_pose.Show(static_cast<float>(moment.time), moment.weight); }
    void OnEnd(const ClipMoment& moment) override {
        if (moment.step > 0) m_pose.Show(length, moment.weight);
    }

    AssetRef<AnimationClip> FIELD(clip);

private:
    Pose m_pose;
};
REGISTER_CLASS(TimelineClip, MotionClip);

// Has the rig that its track is bound to look through a virtual camera. Shots that overlap blend; a pause keeps the
// picture.
class CameraShot : public ClipKind<CameraShot> {
public:
    RECORD(CameraShot, TimelineClip);

    void OnFrame(const ClipMoment& moment) override { Weigh(moment, moment.weight); }
    void OnEnd(const ClipMoment& moment) override {
        if (moment.step > 0) Weigh(moment, 0);
    }
    void OnStop(const ClipMoment& moment) override { Weigh(moment, 0); }

    // The virtual camera's path from the player's node.
    std::string FIELD(camera);

private:
    void Weigh(const ClipMoment& moment, float weight) const {
        const Ref<CameraRig> rig = moment.binding.As<CameraRig>();
        if (rig) rig->SetWeight(moment.player.GetNode().Find(camera)->Get<VirtualCamera>(), weight);
    }
};
REGISTER_CLASS(TimelineClip, CameraShot);

}  // namespace
