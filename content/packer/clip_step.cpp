// The step for animation clips. They are stored as they are written, once they have been read without a mistake.
#include "content/packer/pack_step.h"
#include "platform/animation/animation_clip.h"

namespace {

void PackClip(const Source& source, PackOutput& output) {
    MakeAsset<AnimationClip>()->Parse(source.bytes);
    output.Add(source.name, AnimationClip::KIND, source.bytes);
}

const PackStep CLIPS(".clip", PackClip);

}  // namespace
