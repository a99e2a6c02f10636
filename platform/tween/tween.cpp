// The handle's way to its motion.
#include "platform/tween/tween.h"

#include "platform/tween/motion.h"

// The header only declares Motion, so it repeats the number, and this keeps the two equal.
static_assert(Tween::ENDLESS == Motion::ENDLESS);

Tween Tween::SetEase(Ease ease) const {
    // The ease is read at each move, so a change in mid-play shows from the next one on.
    if (m_motion) m_motion->ease = ease;
    return *this;
}

Tween Tween::SetDelay(float seconds) const {
    // It counts only until the tween sets out. A sequence has already read it when the tween was
    // put in, so set it before that.
    if (m_motion) m_motion->delay = seconds;
    return *this;
}

Tween Tween::SetRelative() const {
    if (m_motion) m_motion->is_relative = true;
    return *this;
}

Tween Tween::SetBackAndForth(int passes) const {
    // With 2 passes it goes there and back and ends at its start value.
    if (m_motion) m_motion->passes = passes;
    return *this;
}

Tween Tween::SetRealTime(bool real_time) const {
    // Replaces the default that Launch has set.
    if (m_motion) m_motion->uses_real_time = real_time;
    return *this;
}

Tween Tween::SetTimeScale(float scale) const {
    // A negative scale holds the tween still, as 0 does.
    if (m_motion) m_motion->time_scale = scale;
    return *this;
}

Tween Tween::Keep() const {
    if (m_motion) m_motion->is_kept = true;
    return *this;
}

bool Tween::IsPlaying() const {
    return m_motion && m_motion->IsPlaying();
}

float Tween::CompletedShare() const {
    return m_motion ? m_motion->CompletedShare() : 0;
}

void Tween::PlayForward() const {
    if (m_motion) m_motion->PlayForward();
}

void Tween::PlayBackward() const {
    if (m_motion) m_motion->PlayBackward();
}

void Tween::Rewind(bool with_delay) const {
    if (m_motion) m_motion->Rewind(with_delay);
}

void Tween::SmoothRewind() const {
    if (m_motion) m_motion->SmoothRewind();
}

void Tween::Kill(bool complete) const {
    if (m_motion) m_motion->Kill(complete);
}

HandlerList<>* Tween::ClearedList(Moment moment) const {
    if (!m_motion) return nullptr;
    // The order has to match that of Moment, whose number is the index.
    constexpr HandlerList<> Motion::* LISTS[] = {&Motion::on_start, &Motion::on_completed, &Motion::on_rewound,
                                                 &Motion::on_killed};
    HandlerList<>& list = (*m_motion).*LISTS[NumberOf(moment)];
    list.Clear();
    return &list;
}
