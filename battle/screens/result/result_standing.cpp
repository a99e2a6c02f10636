/*
 * Shows the player's level and arena score as they were before the battle, then moves them to what
 * they are after it. The Update and Show calls come first, as the motions start from the values
 * that these leave in the bars. The level's new numbers come from the profile, which has to change
 * between the two calls, while the arena record holds the old and the new side by side. Bars take
 * a share from 0 to 1.
 */
#include "battle/screens/result/result_standing.h"

#include "data/local_game_data.h"
#include "features/common/exp_bar.h"
#include "features/common/player_plate.h"
#include "features/common/shared_texts.h"
#include "platform/controls/slider.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ResultPlayer);
REGISTER_COMPONENT(ResultArenaSide);

using ExpBar::TIME_INCREASE_BY_PERCENT;

namespace {

constexpr UiText EXP_MISSING{1789};
constexpr UiText EXP_GAINED{2351};
constexpr UiText ARENA_POINTS_GAINED{2366};

// The player's way to the next level. At the highest there is none, and the bar is full.
struct LevelProgress {
    static LevelProgress Now() {
        const UserProfile& profile = Player().profile();
        // The default leaves the step at 0, which callers read as having no next level.
        if (profile.level >= Tables().ConstData().n_user_max_lv) return {};
        const int step = Tables().GetUserDeltaExp(profile.level + 1);
        // The goal is the sum for this level plus the step. With 1000 for the level, a step of 500
        // and 1200 in the profile, 300 are missing, and Share gives 0.4.
        return {step, Tables().GetUserAccumulateExp(profile.level) + step - profile.exp};
    }
    float Share() const { return step > 0 ? static_cast<float>(step - missing) / step : 1; }

    int64_t step = 0;
    int64_t missing = 0;
};

// The time follows the part of the bar that is covered: a share of 0.4 takes 0.4 of
// TIME_INCREASE_BY_PERCENT.
Tween CountMissing(Label& label, int64_t from, int64_t to, float share_of_bar) {
    return ExpBar::Count(label, from, to, TIME_INCREASE_BY_PERCENT * share_of_bar,
                         [](int64_t exp) { return EXP_MISSING(exp); });
}

struct Standing {
    // Its tier goes by the rank, so that no score leads to the next.
    bool IsRanked() const { return rank != 0 && rank <= Tables().ConstData().max_arena_rank; }
    // A score of 1200 with the next tier at 1500 gives 0.8. The lower bound of 1 keeps a threshold
    // of 0 from dividing by zero.
    float Share() const { return IsRanked() ? 1 : static_cast<float>(score) / std::max(NextTierScore(), 1); }
    int NextTierScore() const { return Tables().GetNextArenaTierScore(rank, score); }
    bool HasTierOf(Standing other) const {
        return Tables().GetArenaRewardByRankOrScore(rank, score) ==
               Tables().GetArenaRewardByRankOrScore(other.rank, other.score);
    }

    int rank = 0;
    int score = 0;
};

Standing Before() {
    return {Player().m_arena.m_n_prev_rank, Player().m_arena.m_n_prev_score};
}

Standing After() {
    return {Player().m_arena.m_n_current_rank, Player().m_arena.m_n_current_score};
}

}  // namespace

void ResultPlayer::UpdateView(const Optional<protos::ExpDelta>& gain) {
    const UserProfile& profile = Player().profile();
    m_portrait->UpdateView(profile.avatar);
    SetShown(m_level_up, false);
    SetText(m_name, profile.nickname);
    SetText(m_level, AT_LEVEL(profile.level));

    const LevelProgress progress = LevelProgress::Now();
    const bool earns = gain && progress.step > 0;
    ShowText(m_earned, earns ? EXP_GAINED(gain->exp_earn) : "");
    // Taken from the delta, because the profile still holds the old level at this point.
    m_gains_level = earns && gain->lv_after != gain->lv_before;
    // Kept for the motion, by which time the profile no longer tells the old number.
    m_n_prev_remain_exp = progress.missing;
    m_bar->SetValue(progress.Share());
    SetText(m_missing, EXP_MISSING(progress.missing));
}

void ResultPlayer::PlayExpMotion() const {
    if (!IsShown()) return;
    const LevelProgress now = LevelProgress::Now();
    const float share = m_bar->Value();
    if (!m_gains_level) {
        ExpBar::Move(*m_bar, share, now.Share());
        CountMissing(*m_missing, m_n_prev_remain_exp, now.missing, now.Share() - share);
        return;
    }
    // The level text changes in the callback and not at once, since the profile already holds the
    // new level while the bar still shows the old one.
    ExpBar::Wrap(*m_bar, now.Share(), [this] {
        SetText(m_level, AT_LEVEL(Player().profile().level));
        SetShown(m_level_up, true);
    });
    // Counts the old level down to 0 and then the new one from its full step. From a share of 0.4
    // the first part takes 0.6 of the time; a new step of 600 with 450 missing adds 0.25.
    const Sequence count = Sequence::Create().Append(CountMissing(*m_missing, m_n_prev_remain_exp, 0, 1 - share));
    // At the highest level there is nothing more to count.
    if (now.step > 0) count.Append(CountMissing(*m_missing, now.step, now.missing, now.Share()));
}

void ResultArenaSide::ShowOpponent(const Arena::ArenaUser& opponent) const {
    m_plate->UpdateView(opponent);
    m_bar->SetValue(Standing{opponent.m_n_rank, opponent.m_n_score}.Share());
    SetShown(m_gain_bar, false);
    SetShown(m_loss_bar, false);
    SetShown(m_tier_sparks, false);
}

void ResultArenaSide::ShowPlayer(bool is_win) const {
    const Arena& arena = Player().m_arena;
    // Drawing the player through the opponent's path also hides the extra bars and the sparks, so
    // they have to be shown after this call.
    ShowOpponent(PlayerAt(Before().rank, Before().score));
    const int change = arena.m_l_attack_history.empty() ? 0 : arena.m_l_attack_history.front().m_n_score_delta;
    // Only a win gets a sign from the format, as a negative number brings its own: +12, but -8.
    SetText(m_score_change, Text::Fill(is_win ? "+{0}" : "{0}", change));
    SetText(m_points, ARENA_POINTS_GAINED(arena.m_match.m_n_last_earn_arena_point));
    if (Before().IsRanked()) return;

    SetShown(is_win ? m_gain_bar : m_loss_bar, true);
    // Marks where the main bar will go: the new share within the same tier, or the full bar when
    // the tier changes.
    m_gain_bar->SetValue(After().HasTierOf(Before()) ? After().Share() : 1);
    m_loss_bar->SetValue(m_bar->Value());
}

// Into another tier the bar runs to its end, and comes in again from the other.
void ResultArenaSide::PlayScoreMotion(bool is_win) const {
    const Standing before = Before(), after = After();
    if (!IsShown() || after.score == before.score) return;

    const Sequence motion = Sequence::Create();
    const float share = m_bar->Value(), end = is_win ? 1 : 0;
    // A ranked standing always fills the bar, so running over makes sense only between two
    // unranked ones.
    const bool wraps = !before.IsRanked() && !after.IsRanked() && !after.HasTierOf(before);
    // A win from 0.7 to 0.2 in the next tier covers 0.3 and then 0.2. A loss from 0.1 to 0.9 in
    // the tier below covers 0.1 and then 0.1.
    const float first_way = wraps ? std::abs(end - share) : 1;
    const float second_way = wraps ? std::abs(after.Share() - (1 - end)) : 0;
    if (!before.IsRanked()) {
        motion.Append(ExpBar::Move(*m_bar, share, wraps ? end : after.Share(), TIME_INCREASE_BY_PERCENT * first_way));
        // Runs between the two moves, when the bar stands at its end, so the plate changes tier
        // just as the bar comes in again. The locals are copied, as they are gone by then.
        motion.AppendCallback(this, [=, this] {
            m_plate->ShowTier(after.rank, after.score);
            SetShown(m_tier_sparks, is_win);
            m_gain_bar->SetValue(after.Share());
            if (wraps) m_loss_bar->SetValue(1);
        });
    }
    // Starts from the side opposite to the end: 0 after a win, 1 after a loss.
    if (wraps) motion.Append(ExpBar::Move(*m_bar, 1 - end, after.Share()));
    const float seconds = TIME_INCREASE_BY_PERCENT * (first_way + second_way);
    // Inserted at the start, so that the number runs beside the bar and not after it. It takes the
    // time of both ways together.
    motion.Insert(0, ExpBar::Count(*m_score, before.score, after.score, seconds,
                                   [](int64_t score) { return Text::Format(score); }));
}
