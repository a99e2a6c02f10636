/*
 * Blends the nodes below a player from what was shown last into a clip's pose. Change maps the
 * clip's tracks to channels, one for each distinct target, and Show works out and writes every
 * channel. Channels stay when the clip changes, so those that the new clip doesn't key return to
 * their rest value.
 */
#include "platform/animation/pose.h"

#include <algorithm>

void Pose::Change(const Node& player, const AnimationClip* clip) {
    m_clip = clip;
    for (Channel& channel : m_channels) {
        channel.fades_from = channel.shown;
        channel.track = UNKEYED;
    }
    if (!clip) return;
    int track = 0;
    // A binding lists its channels in track order, so counting along gives the track's index. If
    // two tracks share a target, the later one wins.
    for (const size_t channel : BindingOf(player, *clip).channels) m_channels[channel].track = track++;
}

// Switching a node runs handlers, which may change the clip and add channels.
void Pose::Show(float time, float faded) {
    for (size_t index = 0; index < m_channels.size(); ++index) {
        Channel& channel = m_channels[index];
        // A copy, since a handler run by Write may grow m_channels and move its elements. For the
        // same reason the channel must not be used after Write.
        const ClipTarget target = channel.target;
        const bool is_keyed = m_clip && channel.track != UNKEYED;
        const Vec3 wanted = is_keyed ? m_clip->Tracks()[channel.track].ValueAt(time, target) : channel.rest;
        channel.shown = faded < 1 ? target.Blend(channel.fades_from, wanted, faded) : wanted;
        target.Write(channel.shown);
    }
}

const Pose::Binding& Pose::BindingOf(const Node& player, const AnimationClip& clip) {
    for (const Binding& binding : m_bindings) {
        if (binding.clip.Get() == &clip) return binding;
    }
    Binding& binding = m_bindings.emplace_back();
    binding.clip = &clip;
    for (const ClipTrack& track : clip.Tracks()) {
        const ClipTarget target = track.TargetBelow(player);
        const size_t index = std::ranges::find(m_channels, target, &Channel::target) - m_channels.begin();
        if (index == m_channels.size()) m_channels.push_back({target, target.Read(), target.Read(), target.Read()});
        binding.channels.push_back(index);
    }
    return binding;
}
