// Handles to tweens that are built in code. tweens.h makes them.
#pragma once

#include "platform/scene/handler_list.h"
#include "platform/scene/ref.h"
#include "platform/tween/ease.h"

class Motion;

// A handle to one tween, which runs whether or not anybody keeps the handle. Once the tween is killed, as it is when it
// completes, the handle reads as none and every call does nothing. Settings are chained to the call that builds it:
//
//     Tweens::MoveLocal(card, {0, 200}, 0.3f).SetEase(Ease::SineOut).OnCompleted(this, &Hand::Deal);
class Tween {
public:
    static constexpr int ENDLESS = -1;

    Tween() = default;
    explicit Tween(Ref<Motion> motion) : m_motion(motion) {}

    // Whether it is still alive.
    explicit operator bool() const { return static_cast<bool>(m_motion); }

    Tween SetEase(Ease ease) const;
    // The start value is read after the delay.
    Tween SetDelay(float seconds) const;
    // Its end value becomes an amount, of which it adds its share to whatever is there.
    Tween SetRelative() const;
    // Runs a number of passes, or ENDLESS ones. Every second pass runs backward.
    Tween SetBackAndForth(int passes) const;
    Tween SetRealTime(bool real_time = true) const;
    // Its own speed, on top of the clock's.
    Tween SetTimeScale(float scale) const;
    // Lets it live on after it has completed, for replay. Whoever keeps it kills it.
    Tween Keep() const;

    // Each takes what HandlerList::Add takes, and replaces the callback that was there. A callback that uses an object
    // names it as its owner.
    template <class... Handler>
    Tween OnStart(Handler... handler) const {
        return On(Moment::Start, handler...);
    }
    template <class... Handler>
    Tween OnCompleted(Handler... handler) const {
        return On(Moment::Completed, handler...);
    }
    template <class... Handler>
    Tween OnRewound(Handler... handler) const {
        return On(Moment::Rewound, handler...);
    }
    template <class... Handler>
    Tween OnKilled(Handler... handler) const {
        return On(Moment::Killed, handler...);
    }

    bool IsPlaying() const;
    // How much of its time has passed, from 0 to 1; of the present pass when it is endless.
    float CompletedShare() const;

    void PlayForward() const;
    // At the start it pauses and reports "rewound".
    void PlayBackward() const;
    // Jumps to its start value and pauses.
    void Rewind(bool with_delay = true) const;
    // Plays back to the start the shortest way. It reports "rewound" even if it has never moved.
    void SmoothRewind() const;
    // Leaves the value where it is, unless it is told to complete first.
    void Kill(bool complete = false) const;

private:
    friend class Sequence;
    enum class Moment { Start, Completed, Rewound, Killed };

    template <class... Handler>
    Tween On(Moment moment, Handler... handler) const {
        if (HandlerList<>* list = ClearedList(moment)) list->Add(handler...);
        return *this;
    }
    HandlerList<>* ClearedList(Moment moment) const;

    Ref<Motion> m_motion;
};

// A tween made of other tweens, its steps. From the moment a tween is put in, the sequence alone plays it; its delay
// counts as a gap before it. A step whose target is gone keeps its time. An ease bends the time of the whole.
class Sequence : public Tween {
public:
    // None.
    Sequence() = default;
    // A new, empty one. Fill it before the next tween phase.
    static Sequence Create();

    // Adds a step after all that is there.
    Sequence Append(Tween step) const;
    // Adds a step that starts together with what was appended last.
    Sequence Join(Tween step) const;
    // Adds a step that starts at a time of its own.
    Sequence Insert(float at_seconds, Tween step) const;
    // Adds a call, which is made only on the way forward. It takes what HandlerList::Add takes.
    template <class... Handler>
    Sequence AppendCallback(Handler... handler) const {
        return Append(Interval(0).OnCompleted(handler...));
    }

private:
    using Tween::Tween;

    static Tween Interval(float seconds);
};
