/*
 * Claims the weekly arena reward and plays the change of tier after it. CoProcessReward runs
 * strictly in sequence: the request, the normal reward, the event reward if there is one, then the
 * tier scene. That scene calls ShowTier twice, first with last week's rank and score and then with
 * the present ones, and covers the swap with an effect.
 */
#include "features/arena/season_reward_pane.h"

#include "net/modes/arena_requests.h"
#include "platform/tween/node_tween.h"
#include "state/remote_save_data.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/rewards.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SeasonRewardPane);

namespace {

constexpr float TIER_UI_WAIT_TIME = 1;
constexpr float EFFECT_WAIT_TIME = 1.5f;

SeasonStanding LastWeek(bool is_event) {
    const RankReward& week = Player().m_arena.m_last_week_reward;
    // The tier fields keep their defaults when the table has no row for this rank and score.
    SeasonStanding standing{
        .period = RankReward::RewardType::WEEKLY, .score = week.m_n_unrank_tier, .is_event = is_event};
    if (const auto* row = Tables().GetArenaRewardByRankOrScore(week.m_n_rank, week.m_n_unrank_tier)) {
        standing.tier = row->tier;
        standing.tier_level = row->n_tier_level;
    }
    return standing;
}

}  // namespace

Routine SeasonRewardPane::CoProcessReward() {
    const auto reward = co_await Busy(ReqArenaRankReward());
    if (!reward) co_return;
    co_await ShowSeasonReward(reward->from_normal, LastWeek(false));
    if (!reward->from_event.empty()) co_await ShowSeasonReward(reward->from_event, LastWeek(true));
    co_await CoShowSeasonTier();
}

void SeasonRewardPane::OnDisableProcess() {
    // Hides the scene even if the pane is disabled halfway through it, before the routine reaches
    // its own last step.
    SetShown(m_show, false);
}

Routine SeasonRewardPane::CoShowSeasonTier() {
    // A local of the coroutine, so it lasts through all the waits below and ends with the routine.
    const InputHold hold;
    const Arena& arena = Player().m_arena;
    ShowTier(arena.m_last_week_reward.m_n_rank, arena.m_last_week_reward.m_n_unrank_tier);
    SetShown(m_burst, false);
    SetShown(m_shine, true);
    SetShown(m_show, true);
    m_show->Replay();
    co_await Wait::RealSeconds(TIER_UI_WAIT_TIME);

    // The old tier goes as the burst comes on, so the new one can take its place unseen until the
    // effect has had its time.
    SetShown(m_tier, false);
    SetShown(m_burst, true);
    co_await Wait::RealSeconds(EFFECT_WAIT_TIME);

    ShowTier(arena.m_n_current_rank, arena.m_n_current_score);
    co_await Wait::RealSeconds(TIER_UI_WAIT_TIME);

    SetShown(m_shine, false);
    m_show->Replay(false);
    co_await Wait::RealSeconds(m_show->duration);
    SetShown(m_show, false);
}

void SeasonRewardPane::ShowTier(int rank, int score) {
    const GameData::JoArenaRewardRow* row = Tables().GetArenaRewardByRankOrScore(rank, score);
    // A rank and score without a row hide the tier, so no badge of an earlier call stays visible.
    SetShown(m_tier, row != nullptr);
    if (!row) return;
    m_badge->SetSpriteName(GetRewardTierSpriteName(row->tier));
    SetText(m_name, GetRewardTierName(row->tier, row->n_tier_level));
}
