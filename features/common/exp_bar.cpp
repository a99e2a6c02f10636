/*
 * Works out how full an experience bar is and builds the motions that show a gain. Move and Count
 * both rest on Progress, which runs evenly from 0 to 1, and map that share onto their own range;
 * Wrap joins two moves across a level.
 */
#include "features/common/exp_bar.h"

#include <cmath>

#include "base/numbers.h"
#include "data/local_game_data.h"
#include "platform/controls/slider.h"
#include "platform/tween/tweens.h"
#include "platform/widgets/label.h"
#include "state/present.h"

namespace ExpBar {
namespace {

// Tells a function the share of its time that has passed.
Tween Progress(const Object& target, float seconds, std::function<void(float)> show) {
    return Tweens::Number(
               &target, [] { return 0.0f; }, std::move(show), 1, std::max(seconds, 0.0f))
        .SetEase(Ease::Linear);
}

}  // namespace

float ShareOf(int level, int exp, GameData::Rarity rarity) {
    // The floor of 1 keeps the division valid when the table has no next step. With 300 at the
    // level's start and a step of 200, 350 gives 0.25.
    const int step = std::max(Tables().GetCharExpDelta(level + 1, rarity), 1);
    return static_cast<float>(exp - Tables().GetCharAccumulateExp(level, rarity)) / step;
}

float ShareOfPlayer(int level, int64_t exp) {
    const int need = Tables().GetUserDeltaExp(level + 1);
    // With nothing left to gain the bar is full.
    return need == 0 ? 1 : static_cast<float>(exp - Tables().GetUserAccumulateExp(level)) / static_cast<float>(need);
}

Tween Move(ProgressBar& bar, float from, float to) {
    // The speed is constant: from 0.25 to 0.75 takes half of the time for a whole bar.
    return Move(bar, from, to, TIME_INCREASE_BY_PERCENT * std::abs(to - from));
}

Tween Move(ProgressBar& bar, float from, float to, float seconds) {
    return Progress(bar, seconds, [&bar, from, to](float share) { bar.SetValue(std::lerp(from, to, share)); });
}

Sequence Wrap(ProgressBar& bar, float to, std::function<void()> on_full) {
    const Sequence motion =
        Sequence::Create().Append(Move(bar, bar.Value(), 1)).AppendCallback(&bar, std::move(on_full));
    // A goal of 1 or more ends on the full bar, without starting again from 0.
    return to < 1 ? motion.Append(Move(bar, 0, to)) : motion;
}

Tween Count(Label& label, int64_t from, int64_t to, float seconds, std::function<std::string(int64_t)> word) {
    return Progress(label, seconds, [&label, from, to, word](float share) {
        // The gain is rounded, not the sum: from 10 to 20 at 0.25 it is 2.5, which rounds to 2 and
        // shows 12.
        label.SetText(word(from + RoundHalfEven<int64_t>(static_cast<double>(to - from) * share)));
    });
}

}  // namespace ExpBar
