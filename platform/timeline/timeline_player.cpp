// The time of a timeline, and the calls to its clips.
#include "platform/timeline/timeline_player.h"

#include <algorithm>

#include "platform/loop/clock.h"
#include "platform/loop/loop.h"
#include "platform/scene/guarded.h"
#include "platform/scene/node.h"

REGISTER_COMPONENT(TimelinePlayer);

namespace {

std::vector<Ref<TimelinePlayer>> live;

const PhaseHook ADVANCE(Phase::Timelines, TimelinePlayer::AdvanceAll);

}  // namespace

void TimelinePlayer::AdvanceAll() {
    // Clips may show and hide other players.
    static std::vector<Ref<TimelinePlayer>> due;
    // A player that is enabled during the walk waits for the next frame; one that is disabled has
    // been stopped, and fails the check below.
    due = live;
    for (const Ref<TimelinePlayer> player : due) {
        if (player && player->State() == PlayState::Playing) player->Advance(Clock::Delta());
    }
}

void TimelinePlayer::Play() {
    // Parts that exist belong to a paused or running play, which then goes on with the same
    // copies.
    if (!m_parts && m_timeline && IsLive()) {
        m_parts = std::make_shared<std::vector<Part>>();
        for (int track = 0; track < TrackCount(); ++track) {
            for (const auto& clip : m_timeline->Tracks()[track].clips) m_parts->push_back({clip->Copy(), track});
        }
        SetTime(0);
    }
    Resume();
}

void TimelinePlayer::Pause() {
    if (std::exchange(m_state, PlayState::Paused) == PlayState::Paused) return;
    // A clip may call Stop from its OnEnd, which lets go of m_parts; this second owner keeps the
    // list alive for the loop.
    const Parts parts = m_parts;
    for (Part& part : *parts) BreakOff(part);
}

void TimelinePlayer::Resume() {
    if (m_parts) m_state = PlayState::Playing;
}

void TimelinePlayer::Stop() {
    // Emptied before any clip is called, so a Stop from inside a clip returns at once and a Play
    // builds a new list.
    const Parts parts = std::exchange(m_parts, nullptr);
    if (!parts) return;
    m_state = PlayState::Paused;
    for (Part& part : *parts) BreakOff(part);
    // Only after every running clip has had its OnEnd.
    for (Part& part : *parts) Call(part, &TimelineClip::OnStop, 0);
}

void TimelinePlayer::OnCreate() {
    for (int track = 0; track < TrackCount(); ++track) {
        const std::string& path = m_timeline->Tracks()[track].binding;
        // Unbound tracks get an empty entry too, so that the index stays that of the track.
        m_bindings.push_back(path.empty() ? nullptr : GetNode().Find(path));
    }
}

void TimelinePlayer::OnEnable() {
    live.push_back(this);
    if (plays_by_itself) Play();
}

void TimelinePlayer::OnDisable() {
    std::erase(live, Ref(this));
    Stop();
}

void TimelinePlayer::Advance(double seconds) {
    const double before = m_time;
    // A time that was set counts for one step only. It is not held up by FurthestStep, so clips
    // that lie between are passed over without a call.
    const std::optional<double> wanted = std::exchange(m_next_time, std::nullopt);
    m_time = std::clamp(wanted ? *wanted : FurthestStep(seconds), 0.0, Duration());
    const double step = wanted ? 0 : m_time - before;

    const Parts parts = m_parts;
    // Any call to a clip may pause, stop or restart the play. A restart makes a new list, which
    // the comparison notices although the state is Playing again.
    const auto goes_on = [&] { return parts == m_parts && m_state == PlayState::Playing; };
    const bool is_over = m_time >= Duration();
    // One clip may pause the play as it ends; the others that end here have still been left in motion.
    std::vector<Part*> left;
    for (Part& part : *parts) {
        if ((is_over || !part.clip->Covers(m_time)) && std::exchange(part.is_running, false)) left.push_back(&part);
    }
    // All of these are already marked as not running, so a Pause from one can't have BreakOff end
    // the others with a step of 0, which clips take for a pause.
    for (Part* part : left) Call(*part, &TimelineClip::OnEnd, step);
    // If a clip has paused the play at its end, the parts are kept, and the first Advance after
    // Resume stops it.
    if (is_over && goes_on()) return Stop();

    for (Part& part : *parts) {
        if (!part.clip->Covers(m_time)) continue;
        // Marked as running before the call, so that a clip which pauses the play in its OnStart
        // still gets its OnEnd.
        if (goes_on() && !std::exchange(part.is_running, true)) Call(part, &TimelineClip::OnStart, step);
        if (goes_on()) Call(part, &TimelineClip::OnFrame, step);
    }
}

// The time after a step, which ends early at a clip that it would pass over whole.
double TimelinePlayer::FurthestStep(double seconds) const {
    double time = m_time + seconds;
    for (const Part& part : *m_parts) {
        // From 1.0 with a step of 0.5, a clip from 1.1 to 1.3 would be missed, so the step ends at
        // 1.1. Later parts are held against the shortened time, so the earliest such clip wins.
        if (part.clip->at > m_time && part.clip->End() <= time) time = part.clip->at;
    }
    return time;
}

void TimelinePlayer::Call(Part& part, void (TimelineClip::*call)(const ClipMoment&), double step) {
    TimelineClip& clip = *part.clip;
    // The clip gets its own time: at 0.5 on the timeline, one that begins at 0.2 is told 0.3.
    const ClipMoment moment{*this, Binding(part.track), m_time - clip.at, step, clip.WeightAt(m_time)};
    Guarded([&] { (clip.*call)(moment); });
}

void TimelinePlayer::BreakOff(Part& part) {
    if (std::exchange(part.is_running, false)) Call(part, &TimelineClip::OnEnd, 0);
}
