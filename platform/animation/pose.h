// The pose of the nodes below a player.
#pragma once

#include <vector>

#include "platform/animation/animation_clip.h"

// Shows one clip after another. What a clip doesn't move goes back to how it was before any clip had moved it, so a
// clip need key only what is its own.
class Pose {
public:
    // Makes a clip the one to show, or none. A fade sets out from what was shown last.
    void Change(const Node& player, const AnimationClip* clip);
    // Shows a moment of that clip, faded in to a share.
    void Show(float time, float faded);

private:
    static constexpr int UNKEYED = -1;

    // A property that some clip has moved.
    struct Channel {
        ClipTarget target;
        Vec3 rest;
        Vec3 shown;
        Vec3 fades_from;
        // Which track of the present clip moves it.
        int track = UNKEYED;
    };

    // The channel of each track of a clip.
    struct Binding {
        Ref<const AnimationClip> clip;
        std::vector<size_t> channels;
    };

    const Binding& BindingOf(const Node& player, const AnimationClip& clip);

    Ref<const AnimationClip> m_clip;
    std::vector<Channel> m_channels;
    std::vector<Binding> m_bindings;
};
