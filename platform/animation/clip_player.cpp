// The time of a clip player.
#include "platform/animation/clip_player.h"

#include <algorithm>
#include <cmath>

#include "base/log.h"
#include "platform/loop/clock.h"
#include "platform/loop/loop.h"
#include "platform/scene/node.h"

REGISTER_COMPONENT(ClipPlayer);

namespace {

// Frame times never add up to a length exactly, so a time this near to an end counts as there.
constexpr float TOLERANCE = 1e-4f;

// The players that have a clip to play, in the order in which they were started.
std::vector<Ref<ClipPlayer>> busy_players;

const PhaseHook ADVANCE(Phase::Animation, ClipPlayer::AdvanceAll);
// The list outlives the scene's nodes as a global, so it is emptied at the close.
const PhaseHook FORGET(Phase::Close, [] { busy_players.clear(); });

}  // namespace

void ClipPlayer::AdvanceAll() {
    // Stopped players leave the list only here, so that no index shifts during the loop below.
    std::erase_if(busy_players, [](Ref<ClipPlayer> player) { return !player || !player->IsPlaying(); });
    // A clip that shows a node may start more players.
    for (size_t index = 0, count = busy_players.size(); index < count; ++index) {
        // Fetched by index, because a start during the loop may make the vector move its elements.
        // A player that is busy but not live keeps its place and its time.
        ClipPlayer* player = busy_players[index];
        if (player && player->IsLive() && player->IsPlaying()) player->Advance(Clock::Delta());
    }
}

void ClipPlayer::Play(std::string_view name) {
    const AssetRef<AnimationClip> next = FindOrLog(name);
    // The clip that is playing already runs on undisturbed. One with a negative speed starts at
    // its end.
    if (next && next != m_playing) Start(next, Speed(name) < 0);
}

void ClipPlayer::Play() {
    if (clip) Play(clip->Name());
}

void ClipPlayer::JumpToEnd(std::string_view name) {
    const AssetRef<AnimationClip> shown = FindOrLog(name);
    if (!shown) return;
    // Show gives way to a playing clip, so the old one must be stopped first. The targets still
    // belong to that one, hence the new binding.
    Stop();
    Bind(*shown);
    m_time = Speed(name) < 0 ? 0 : shown->Length();
    Show(*shown);
}

void ClipPlayer::Stop() {
    // The time and the targets stay, and the nodes keep the pose they have.
    m_playing = nullptr;
}

AssetRef<AnimationClip> ClipPlayer::Find(std::string_view name) const {
    if (clip && clip->Name() == name) return clip;
    for (const AssetRef<AnimationClip>& other : clips) {
        if (other && other->Name() == name) return other;
    }
    return nullptr;
}

float ClipPlayer::Length(std::string_view name) const {
    const AssetRef<AnimationClip> found = Find(name);
    return found ? found->Length() : 0;
}

float ClipPlayer::Speed(std::string_view name) const {
    const auto found = m_speeds.find(name);
    return found == m_speeds.end() ? 1 : found->second;
}

void ClipPlayer::SetSpeed(std::string_view name, float speed) {
    m_speeds[std::string(name)] = speed;
}

void ClipPlayer::OnEnable() {
    // A clip that was kept through a disabling goes on from its time instead of starting over.
    if (plays_by_itself && clip && !IsPlaying()) Start(clip, false);
}

void ClipPlayer::OnDisable() {
    // Still enabled at this point means that the node was hidden, which ends the clip. Disabling
    // the component itself only pauses it.
    const bool was_hidden = IsEnabled();
    if (was_hidden) Stop();
}

AssetRef<AnimationClip> ClipPlayer::FindOrLog(std::string_view name) const {
    const AssetRef<AnimationClip> found = Find(name);
    if (!found) Log::Error("The clip player of {0} has no clip {1}", GetNode().Path(), name);
    return found;
}

void ClipPlayer::Start(const AssetRef<AnimationClip>& next, bool from_end) {
    m_playing = next;
    m_time = from_end ? next->Length() : 0;
    Bind(*next);

    const Ref<ClipPlayer> self = this;
    // A second entry would advance the player twice a frame.
    if (std::ranges::find(busy_players, self) == busy_players.end()) busy_players.push_back(self);
    if (IsLive()) Show(*next);
}

// Makes one target for each track, in the same order, because Show pairs them by index.
void ClipPlayer::Bind(const AnimationClip& next) {
    m_targets.clear();
    for (const ClipTrack& track : next.Tracks()) m_targets.push_back(track.TargetBelow(GetNode()));
}

void ClipPlayer::Advance(float seconds) {
    // Holds on to the clip, since Stop and the handlers that Show runs may change m_playing.
    const AssetRef<AnimationClip> playing = m_playing;
    const float length = playing->Length();
    const float step = seconds * Speed(playing->Name());
    m_time += step;

    if (playing->Loops() && length > 0) {
        // Wraps in both directions: with a length of 2, a time of 2.5 becomes 0.5, and -0.5
        // becomes 1.5.
        m_time -= std::floor(m_time / length) * length;
    } else if (step > 0 ? m_time + TOLERANCE >= length : step < 0 && m_time <= TOLERANCE) {
        // Put exactly on the end, so that the last pose is exact. The clip stops before it is
        // shown, so a handler can already start another. A speed of 0 never gets here and leaves
        // the clip playing.
        m_time = step > 0 ? length : 0;
        Stop();
    }
    Show(*playing);
}

// Switching a node runs handlers, which may start another clip here. That one then has the last word.
void ClipPlayer::Show(const AnimationClip& shown) {
    const std::span<const ClipTrack> tracks = shown.Tracks();
    for (size_t index = 0; index < std::min(tracks.size(), m_targets.size()); ++index) {
        // No playing clip is fine here: that is the last pose of a clip that has ended, or a
        // JumpToEnd.
        if (m_playing && m_playing.Get() != &shown) return;
        // A copy, because a handler run by Write may bind another clip and clear m_targets.
        const ClipTarget target = m_targets[index];
        target.Write(tracks[index].ValueAt(m_time, target));
    }
}
