// The time of a tween that is built in code, and the list of all that live.
#include "platform/tween/motion.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>
#include <vector>

#include "platform/loop/clock.h"
#include "platform/loop/loop.h"
#include "platform/scene/guarded.h"

namespace {

// The top bit sorts every queued turn behind those of motions that have set out: if Queue gives
// 2^63 + 3 and SetOut then gives 4, the second comes first.
constexpr uint64_t WAITING = uint64_t{1} << 63;

// Killed ones stay until the next tween phase, so no callback can free a motion whose code is running.
std::vector<std::unique_ptr<Motion>> motions;
uint64_t turns_given = 0;
bool real_time_by_default = false;

const PhaseHook ADVANCE(Phase::Tweens, Motion::AdvanceAll);
const PhaseHook DROP(Phase::Close, Motion::DropAll);

// Those that callbacks launch meanwhile are left out.
template <class Visit>
void ForEachLiving(Visit visit) {
    // The count is fixed beforehand and motions are reached by index, since a launch in a callback
    // may move the vector's storage.
    for (size_t index = 0, count = motions.size(); index < count; ++index) {
        if (!motions[index]->IsGone()) visit(*motions[index]);
    }
}

}  // namespace

Ref<Motion> Motion::Launch(std::unique_ptr<Motion> motion) {
    motion->uses_real_time = real_time_by_default;
    motion->Queue();
    return *motions.emplace_back(std::move(motion));
}

void Motion::SetRealTimeByDefault(bool real_time) {
    real_time_by_default = real_time;
}

void Motion::PauseAll() {
    ForEachLiving([](Motion& motion) {
        // Only motions that were playing get the mark, so ResumeAll leaves alone those that were
        // paused one by one.
        if (std::exchange(motion.m_playing, false)) motion.m_paused_with_all = true;
    });
}

bool Motion::IsAnyUnderWay() {
    bool found = false;
    ForEachLiving(
        [&](Motion& motion) { found |= !motion.m_sequence && motion.IsPlaying() && motion.passes != ENDLESS; });
    return found;
}

void Motion::ResumeAll() {
    ForEachLiving([](Motion& motion) {
        if (std::exchange(motion.m_paused_with_all, false)) motion.m_playing = true;
    });
}

void Motion::KillAll(std::optional<ObjectId> target, bool complete) {
    ForEachLiving([&](Motion& motion) {
        // Steps are left to their sequence, which kills them in KillSteps. A motion without a
        // target matches no given id.
        if (!motion.m_sequence && (!target || motion.target == target)) motion.Kill(complete);
    });
}

void Motion::AdvanceAll() {
    ForEachLiving([](Motion& motion) {
        if (motion.IsObsolete()) motion.MarkGone();
    });
    std::erase_if(motions, [](const auto& motion) { return motion->IsGone(); });

    const auto by_turn = [](const auto& a, const auto& b) { return a->m_turn < b->m_turn; };
    if (!std::is_sorted(motions.begin(), motions.end(), by_turn)) std::sort(motions.begin(), motions.end(), by_turn);

    ForEachLiving([](Motion& motion) {
        if (motion.m_sequence || !motion.IsPlaying()) return;
        if (!Guarded([&] { motion.Advance(); }) && !motion.IsGone()) motion.MarkGone();
    });
}

void Motion::DropAll() {
    motions.clear();
    real_time_by_default = false;
}

Motion::Motion(float seconds) : m_length(seconds > 0 ? seconds : 0) {}

double Motion::TotalLength() const {
    // An endless motion of length 0 still ends, at 0. Fewer than one pass counts as one.
    return passes == ENDLESS && m_length > 0 ? std::numeric_limits<double>::infinity() : m_length * std::max(passes, 1);
}

float Motion::CompletedShare() const {
    if (IsAtEnd()) return 1;
    if (m_length == 0) return 0;
    return static_cast<float>(passes == ENDLESS ? std::fmod(m_place / m_length, 1) : m_place / TotalLength());
}

void Motion::Play() {
    // Backward there is a way to go only once it has set out, forward only short of the end.
    m_playing = m_backward ? m_under_way : !IsAtEnd();
    m_paused_with_all = false;
}

void Motion::Pause() {
    m_playing = m_paused_with_all = false;
}

void Motion::PlayForward() {
    m_backward = false;
    Play();
}

void Motion::PlayBackward() {
    m_backward = true;
    Play();
}

void Motion::Restart(bool with_delay) {
    Reset();
    Queue();
    // A wait that is already counted in full makes AdvanceForward skip the delay.
    m_waited = with_delay ? 0 : delay;
    PlayForward();
}

void Motion::Rewind(bool with_delay) {
    // Restart clears this flag through Reset, so it is read first.
    const bool had_moved = m_under_way;
    Restart(with_delay);
    Pause();
    if (had_moved && !HasLostTarget()) on_rewound.Run();
}

// With a length of 1, place 2.7 becomes 0.7 and place 1.2 becomes 0.8. Playing is set directly,
// since Play would refuse a motion that has not set out, and on_rewound would not run.
void Motion::SmoothRewind() {
    // The first pass shows the same value at one place, and from there the way back is the shortest.
    if (m_length > 0) m_place = std::abs(std::remainder(m_place, 2 * m_length));
    m_backward = m_playing = true;
    m_paused_with_all = false;
}

void Motion::Kill(bool complete) {
    // Reaching the end may already kill it through Complete, hence the check that follows.
    if (complete && !IsAtEnd() && std::isfinite(TotalLength())) MoveTo(TotalLength());
    if (IsGone()) return;
    // The new number keeps a MoveTo that is under way from completing.
    ++m_orders;
    MarkGone();
    KillSteps();
    if (!HasLostTarget()) on_killed.Run();
}

void Motion::BecomeStepOf(Motion& sequence) {
    m_sequence = sequence;
    Pause();
}

void Motion::MoveTo(double place) {
    if (HasLostTarget() || !SetOut()) return;
    const uint32_t orders = ++m_orders;
    // At length 0, place 0 is already the end, so without this exception it would never complete.
    const bool was_short_of_end = m_place < TotalLength() || m_length == 0;
    // A place within TOLERANCE of the end lands exactly on it, because IsAtEnd allows no
    // tolerance: of a total of 2, 1.999995 becomes 2.
    m_place = place + TOLERANCE < TotalLength() ? std::max(place, 0.0) : TotalLength();
    Show(ShareAt(m_place));
    if (orders == m_orders && was_short_of_end && IsAtEnd()) Complete();
}

// m_has_begun stays set, so a replay reuses what Begin read the first time, while on_start runs
// again.
void Motion::Reset() {
    ++m_orders;
    m_place = 0;
    if (std::exchange(m_under_way, false) && m_has_begun && !HasLostTarget()) ShowStart();
}

// A step whose target is gone stays in the list as long as its sequence lives.
bool Motion::IsObsolete() const {
    return m_sequence ? !*m_sequence : HasLostTarget();
}

// Every second pass runs backward.
float Motion::ShareAt(double place) const {
    if (m_length == 0) return passes % 2 == 0 && passes > 0 ? 0 : 1;
    // The remainder folds the passes into there and back: with a length of 2, places 1, 3 and 5
    // all give 0.5 before easing.
    return Eased(ease, static_cast<float>(std::abs(std::remainder(place / m_length, 2))));
}

void Motion::Queue() {
    m_turn = WAITING | ++turns_given;
}

void Motion::Advance() {
    const double seconds = (uses_real_time ? Clock::RealDelta() : Clock::Delta()) * std::max(time_scale, 0.0f);
    if (m_backward) {
        AdvanceBackward(seconds);
    } else {
        AdvanceForward(seconds);
    }
}

void Motion::AdvanceForward(double seconds) {
    if (!m_under_way) {
        // With a delay of 0.1, 0.09 waited and a frame of 0.03, the delay takes 0.01 and the
        // motion gets 0.02.
        const double waiting = std::clamp(delay - m_waited, 0.0, seconds);
        m_waited += waiting;
        seconds -= waiting;
        if (m_waited + TOLERANCE < delay) return;
    }
    if (seconds > 0 || m_length == 0) MoveTo(m_place + seconds);
}

void Motion::AdvanceBackward(double seconds) {
    if (m_place - seconds <= TOLERANCE) {
        // All state is settled before the callback, so that it can start the motion again.
        Reset();
        Pause();
        on_rewound.Run();
    } else if (seconds > TOLERANCE) {
        MoveTo(m_place - seconds);
    }
}

// Whether the move may go on; the start callback may have had other plans.
bool Motion::SetOut() {
    if (!std::exchange(m_under_way, true)) {
        // The callback runs before Begin, so the start values include what it changes. A changed
        // number means that it killed, reset or moved the motion itself.
        const uint32_t orders = m_orders;
        m_turn = ++turns_given;
        on_start.Run();
        if (orders != m_orders || HasLostTarget()) return false;
    }
    if (!std::exchange(m_has_begun, true)) Begin();
    return true;
}

void Motion::Complete() {
    // Pausing first lets the last check see whether the callback has started the motion again,
    // which spares it the kill.
    Pause();
    if (!HasLostTarget()) on_completed.Run();
    if (!is_kept && !m_sequence && IsAtEnd() && !m_playing) Kill(false);
}
