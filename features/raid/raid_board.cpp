/*
 * Draws the player's raid standing and keeps one of three tabs in view. Init gives both lists a
 * callback that draws a row by its index, and ShowTab then tells them how many rows there are. The
 * ranking is requested each time its tab is switched on, while the other two tabs draw from what
 * is already held.
 */
#include "features/raid/raid_board.h"

#include "features/common/player_plate.h"
#include "features/common/shared_texts.h"
#include "features/common/si_rank_wdgt.h"
#include "features/raid/raid_ranking_info_panel.h"
#include "features/raid/raid_rules.h"
#include "features/raid/si_clear_reward_wdgt.h"
#include "net/modes/solo_raid_requests.h"
#include "platform/controls/scroll_view.h"
#include "state/remote_save_data.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/tooltip.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(RaidBoard);

using enum SoloTabType;

namespace {

constexpr UiText UNRANKED{2787};

void DrawRank(SiRankWdgt& row, int index) {
    const SoloRaid::Rank& entry = Player().m_solo_raid.m_l_season_rank.at(index);
    // The entry is captured by copy, so the pop-up still has its data if the ranking list is
    // replaced meanwhile.
    row.UpdateView({.user = RaiderOf(entry),
                    .score = entry.score,
                    .tier = TierOf(entry),
                    .on_info = [entry] { ShowPopUp<RaidRankingInfoPanel>(entry); }},
                   index);
}

}  // namespace

void RaidBoard::Init() {
    m_wrap_rank->Initialize<SiRankWdgt>(DrawRank);
    m_wrap_raid_reward->Initialize<SiClearRewardWdgt>(
        [this](SiClearRewardWdgt& row, int index) { row.UpdateView(*m_l_sorted_raid_reward.at(index)); });
}

void RaidBoard::UpdateView() {
    const SoloRaid& raid = Player().m_solo_raid;
    // Must be filled before ShowTab, as the reward rows read this list by index.
    m_l_sorted_raid_reward = ClearRewardsOf(raid.m_n_season_boss_id, raid.m_n_clear_boss_lv);
    UpdateRankInfo();
    m_tabs.front()->SetSilently(true);
    ShowTab(BOSS_INFO);
}

void RaidBoard::UpdateRankInfo() {
    const SoloRaid& raid = Player().m_solo_raid;
    m_player->UpdateView(PlayerAt(0, 0));
    if (const auto* row = Tables().GetSoloRaidReward(raid.m_n_season_rank, raid.m_n_clear_boss_lv))
        m_player->ShowTier(row->m_tier, row->m_n_tier_level);
    // Rank 0 stands for no rank and gets a text instead of a number.
    SetText(m_rank, raid.m_n_season_rank != 0 ? RANK_NUMBER(raid.m_n_season_rank) : UNRANKED());
    SetText(m_score, ConvertScore(raid.m_n_season_score));
}

void RaidBoard::ShowTab(SoloTabType tab) {
    // Counts as 0 on the other tabs, which both hides and empties the ranking list. The notice for
    // an empty ranking therefore has to test the tab as well.
    const size_t ranks = tab == SEASON_RANK ? Player().m_solo_raid.m_l_season_rank.size() : 0;
    SetShown(m_boss_tab, tab == BOSS_INFO);
    SetShown(m_empty, tab == SEASON_RANK && ranks == 0);
    SetShown(m_wrap_rank->scrollView(), ranks > 0);
    SetShown(m_wrap_raid_reward->scrollView(), tab == RAID_CLEAR_REWARD);
    m_wrap_rank->Refresh(ranks, true);
    m_wrap_raid_reward->Refresh(tab == RAID_CLEAR_REWARD ? m_l_sorted_raid_reward.size() : 0, true);
}

// After a failure it shows the ranking that is known.
Routine RaidBoard::CoShowRanking() {
    co_await Busy(ReqSoloRaidLeaderBoard());
    ShowTab(SEASON_RANK);
}

void RaidBoard::OnToggle_rdb_tab_(int number, bool on) {
    // The toggle that goes off is ignored; the one that goes on draws the new tab.
    if (!on) return;
    // The toggle's number is used as the enum's value, so SoloTabType has to keep the order of the
    // toggles: number 1 asks for the ranking.
    const auto tab = static_cast<SoloTabType>(number);
    if (tab == SEASON_RANK) {
        Start(*this, CoShowRanking());
    } else {
        ShowTab(tab);
    }
}

void RaidBoard::OnHoldPress_hdb_score() {
    // The label cuts 1,234,567 down to 1.2 million; holding it shows every digit.
    ShowTooltipOnlyMsg(*m_score_button, SetNumberAddComma(Player().m_solo_raid.m_n_season_score));
}

void RaidBoard::OnHoldRelease_hdb_score() {
    HideTooltip();
}
