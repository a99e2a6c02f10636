// The steps for clips, state machines and timelines. All are stored as they are written.
#include "content/packer/pack_step.h"
#include "platform/animation/state_machine.h"
#include "platform/timeline/timeline.h"

namespace {

void PackClip(const Source& source, PackOutput& output) {
    MakeAsset<AnimationClip>()->Parse(source.bytes);
    output.Add(source.name, AnimationClip::KIND, source.bytes);
}

template <class Kind>
void PackOutline(const Source& source, PackOutput& output) {
    output.AddOutline(source.name, Kind::KIND, source.bytes);
}

const PackStep CLIPS(".clip", PackClip);
const PackStep STATE_MACHINES(".states", PackOutline<StateMachine>);
const PackStep TIMELINES(".timeline", PackOutline<Timeline>);

}  // namespace
