// Sequences: motions that move other motions.
#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>
#include <vector>

#include "platform/tween/motion.h"
#include "platform/tween/tween.h"

namespace {

// Time in which nothing moves.
class Stillness : public Motion {
public:
    explicit Stillness(float seconds) : Motion(seconds) {}

private:
    void Show(float) override {}
};

// Turns its share into a time and moves each step to that time less the step's start. The steps
// never advance by themselves.
class Score : public Motion {
public:
    // The default ease would bend the time of all steps.
    Score() : Motion(0) { ease = Ease::Linear; }

    // After a step of 1 second, the next one appended starts at 1, and so does whatever is joined
    // to it. If the joined one lasts 2 seconds, the following append starts at 3.
    void Append(Motion* motion) {
        m_last_appended = m_length;
        Join(motion);
    }

    void Join(Motion* motion) { Insert(m_last_appended, motion); }

    void Insert(double at, Motion* motion) {
        if (!motion) return;
        if (motion == this || !std::isfinite(motion->TotalLength())) {
            throw std::logic_error("A sequence can't hold itself or an endless tween");
        }
        motion->BecomeStepOf(*this);
        // The delay is read here once and becomes part of the start; MoveTo does not wait for it.
        const double start = std::max(at + motion->delay, 0.0);
        // Among equal starts the new step goes last, so they keep the order in which they were
        // added.
        const auto later = std::ranges::upper_bound(m_steps, start, {}, &Step::start);
        m_steps.insert(later, {start, motion});
        m_length = std::max(m_length, start + motion->TotalLength());
    }

private:
    struct Step {
        double start;
        Ref<Motion> motion;
    };

    void Show(float share) override {
        const double time = std::max(share * m_length, 0.0);
        // An unchanged time counts as forward, so that steps of length 0 at the very start get
        // their move.
        if (time >= std::exchange(m_time, time)) {
            ShowLater(time);
        } else {
            ShowEarlier(time);
        }
    }

    void ShowLater(double time) {
        // A step's callback may kill, reset or move this sequence, and then the rest of this pass
        // is out of date.
        const uint32_t orders = Orders();
        for (size_t index = 0; index < m_steps.size() && orders == Orders(); ++index) {
            // A copy, since a callback may insert a step and move the vector's storage.
            const Step step = m_steps[index];
            if (step.start > time + TOLERANCE) return;
            if (step.motion && !step.motion->IsAtEnd()) step.motion->MoveTo(time - step.start);
        }
    }

    // The last step is undone first, so that of two on one value the earlier has the last word.
    void ShowEarlier(double time) {
        for (size_t index = m_steps.size(); index-- > 0;) {
            const Step step = m_steps[index];
            if (!step.motion) continue;
            // For a step from 1 to 1.5, time 0.8 resets it, 1.2 moves it to 0.2, and 2 leaves it
            // at its end.
            if (time < step.start) {
                step.motion->Reset();
            } else if (time + TOLERANCE < step.start + step.motion->TotalLength()) {
                step.motion->MoveTo(time - step.start);
            }
        }
    }

    void ShowStart() override {
        m_time = 0;
        // Starts are never below 0, so -1 resets even the steps that start at 0.
        ShowEarlier(-1);
    }

    void KillSteps() override {
        for (const Step& step : m_steps) {
            if (step.motion) step.motion->Kill(false);
        }
    }

    // In the order of their starts.
    std::vector<Step> m_steps;
    double m_last_appended = 0;
    double m_time = 0;
};

}  // namespace

Sequence Sequence::Create() {
    return Sequence(Motion::Launch(std::make_unique<Score>()));
}

Sequence Sequence::Append(Tween step) const {
    if (Score* score = m_motion.As<Score>()) score->Append(step.m_motion);
    return *this;
}

Sequence Sequence::Join(Tween step) const {
    if (Score* score = m_motion.As<Score>()) score->Join(step.m_motion);
    return *this;
}

Sequence Sequence::Insert(float at_seconds, Tween step) const {
    if (Score* score = m_motion.As<Score>()) score->Insert(at_seconds, step.m_motion);
    return *this;
}

Tween Sequence::Interval(float seconds) {
    return Tween(Motion::Launch(std::make_unique<Stillness>(seconds)));
}
