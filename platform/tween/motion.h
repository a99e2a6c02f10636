// The inside of a tween that is built in code. Everything outside this folder holds a Tween.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "platform/scene/handler_list.h"
#include "platform/scene/ref.h"
#include "platform/tween/ease.h"

// A stretch of time with a place on it. It keeps the time and makes the callbacks; each kind of motion only says how a
// share of its way looks. A motion runs by itself until a sequence takes it as a step, and is gone once it is killed.
class Motion : public Object {
public:
    static constexpr int ENDLESS = -1;
    // Frame times never add up to a length exactly, so places this near count as the same.
    static constexpr double TOLERANCE = 1e-5;

    // Takes a new motion in. It first moves in the next tween phase.
    static Ref<Motion> Launch(std::unique_ptr<Motion> motion);
    // Whether the motions that are launched from now on use real time.
    static void SetRealTimeByDefault(bool real_time);
    static void PauseAll();
    static void ResumeAll();
    // Whether any is playing that will come to an end.
    static bool IsAnyUnderWay();
    // Kills all that run by themselves, or those of one target.
    static void KillAll(std::optional<ObjectId> target, bool complete);
    // For the loop: moves all on by one frame; frees all without a callback.
    static void AdvanceAll();
    static void DropAll();

    bool IsPlaying() const { return m_playing && !HasLostTarget(); }
    bool IsAtEnd() const { return m_under_way && m_place >= TotalLength(); }
    // The seconds of all passes, without the delay.
    double TotalLength() const;
    float CompletedShare() const;

    // What Tween offers under the same names.
    void Play();
    void Pause();
    void PlayForward();
    void PlayBackward();
    void Restart(bool with_delay);
    void Rewind(bool with_delay);
    void SmoothRewind();
    void Kill(bool complete);

    // For sequences: takes over its time and its life; moves it to a place; puts it back as it was before it moved.
    void BecomeStepOf(Motion& sequence);
    void MoveTo(double place);
    void Reset();

    // Some motions have none; the others end when theirs is gone.
    std::optional<ObjectId> target;
    Ease ease = DEFAULT_EASE;
    float delay = 0;
    float time_scale = 1;
    int passes = 1;
    bool is_relative = false;
    bool is_kept = false;
    bool uses_real_time = false;
    HandlerList<> on_start;
    HandlerList<> on_completed;
    HandlerList<> on_rewound;
    HandlerList<> on_killed;

protected:
    explicit Motion(float seconds);

    // Reads what it starts from, once.
    virtual void Begin() {}
    virtual void Show(float share) = 0;
    virtual void ShowStart() { Show(0); }
    virtual void KillSteps() {}

    // Changes whenever somebody takes the time into their own hands, as a callback may do in the middle of a move.
    uint32_t Orders() const { return m_orders; }

    // The seconds of one pass.
    double m_length;

private:
    bool HasLostTarget() const { return target && !Object::WithId(*target); }
    bool IsObsolete() const;
    float ShareAt(double place) const;
    void Queue();
    void Advance();
    void AdvanceForward(double seconds);
    void AdvanceBackward(double seconds);
    bool SetOut();
    void Complete();

    std::optional<Ref<Motion>> m_sequence;
    double m_place = 0;
    double m_waited = 0;
    // Motions write in this order: those under way as they have set out, then those that wait.
    uint64_t m_turn = 0;
    uint32_t m_orders = 0;
    bool m_playing = true;
    bool m_paused_with_all = false;
    bool m_backward = false;
    bool m_has_begun = false;
    bool m_under_way = false;
};
