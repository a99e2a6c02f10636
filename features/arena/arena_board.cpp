/*
 * Fills the arena's tabs with the ranking, the two battle histories or the reward tiers, and shows
 * the player's own standing with them. A toggle or a refresh leads to CoOpen, which empties the
 * lists, fetches the tab's data if m_stale names it and then redraws from Player() and Tables().
 * The row drawers registered in Init read the same state by index, so a list has to be refreshed
 * with the current count when that state is replaced.
 */
#include "features/arena/arena_board.h"

#include "features/arena/arena_rows.h"
#include "features/arena/arena_texts.h"
#include "features/common/player_plate.h"
#include "features/common/shared_texts.h"
#include "features/common/si_rank_wdgt.h"
#include "features/lobby/door.h"
#include "features/profile/door.h"
#include "net/modes/arena_requests.h"
#include "platform/controls/scroll_view.h"
#include "state/remote_save_data.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(ArenaBoard);

using enum ArenaTab;

namespace {

constexpr UiText UNRANKED{1952};
// Has to stay a single digit, since ShowCoolTime puts it behind "00:0".
constexpr int COOL_SECONDS = 5;

const GameData::JoArenaRewardRow* OwnTier() {
    const Arena& arena = Player().m_arena;
    return Tables().GetArenaRewardByRankOrScore(arena.m_n_current_rank, arena.m_n_current_score);
}

bool IsHistory(ArenaTab tab) {
    return tab == ATTACK_HISTORY || tab == DEFENCE_HISTORY;
}

void DrawRank(SiRankWdgt& row, int index) {
    const protos::ArenaLeaderboardResponse::Rank& entry = Player().m_arena.m_l_weekly_rank.at(index);
    const GameData::JoArenaRewardRow* tier = Tables().GetArenaRewardByRankOrScore(entry.rank, entry.score);
    // The callback holds a copy of the entry, so it stays usable after a new ranking replaces the
    // list. Without a matching tier the row shows BEGINNER.
    row.UpdateView({.user = Arena::ArenaUser::From(UserOf(entry)),
                    .score = entry.score,
                    .tier = tier ? tier->tier : GameData::TierType::BEGINNER,
                    .on_info = [entry] { Profile::ShowRankedPlayer(entry); }},
                   index);
}

void DrawReward(SiRewardWdgt& row, int index) {
    const GameData::JoArenaRewardRow& tier = Tables().GetScoreList().at(index);
    // Compares addresses, not contents, so a row is marked only when both lookups hand out the
    // same stored object.
    row.UpdateViewArena(tier, &tier == OwnTier());
}

}  // namespace

void ArenaBoard::Init() {
    m_wrap_rank->Initialize<SiRankWdgt>(DrawRank);
    m_wrap_reward->Initialize<SiRewardWdgt>(DrawReward);
    m_wrap_battle_history->Initialize<SiArenaAtkDefWdgt>([this](SiArenaAtkDefWdgt& row, int index) {
        const bool is_attack = m_type == ATTACK_HISTORY;
        const Arena::BattleHistory& battle = Player().m_arena.History(is_attack).at(index);
        row.UpdateView(battle, [this, is_attack, id = battle.m_str_replay_id] { on_replay(is_attack, id); });
    });
}

// The lists are emptied first: their rows are drawn from what the request replaces.
Routine ArenaBoard::CoOpen(ArenaTab tab) {
    for (UICustomWrap* list : {m_wrap_rank, m_wrap_battle_history, m_wrap_reward}) list->Refresh(0, true);
    m_type = tab;
    // Silently, or the toggle's handler would start CoOpen once more.
    m_tabs.at(static_cast<size_t>(tab))->SetSilently(true);
    if (m_stale.contains(tab)) {
        const bool is_fetched = static_cast<bool>(
            co_await Busy(tab == RANK ? ReqArenaLeaderBoard() : ReqArenaHistory(tab == ATTACK_HISTORY)));
        // A failed request leaves the tab stale, so the next opening asks again.
        if (is_fetched) m_stale.erase(tab);
    }
    UpdateInfoGroup();
    UpdateList();
}

void ArenaBoard::UpdateInfoGroup() {
    const Arena& arena = Player().m_arena;
    m_player->UpdateView(PlayerAt(arena.m_n_current_rank, arena.m_n_current_score));
    SetShown(m_ranking_group, !IsHistory(m_type));
    // Rank 0 stands for having no rank.
    SetText(m_rank, arena.m_n_current_rank != 0 ? RANK_NUMBER(arena.m_n_current_rank) : UNRANKED());
    SetShown(m_record, IsHistory(m_type));
    SetText(m_record,
            RecordText(m_type == ATTACK_HISTORY ? arena.m_total_attack_history : arena.m_total_defence_history));
}

void ArenaBoard::UpdateList() {
    Arena& arena = Player().m_arena;
    // The default serves both histories; the ranking and the rewards replace it below.
    UICustomWrap* shown = m_wrap_battle_history;
    size_t count = arena.History(m_type == ATTACK_HISTORY).size();
    if (m_type == RANK) {
        shown = m_wrap_rank;
        count = arena.m_l_weekly_rank.size();
    } else if (m_type == SEASON_REWARD) {
        shown = m_wrap_reward;
        count = Tables().GetScoreList().size();
    }
    for (UICustomWrap* list : {m_wrap_rank, m_wrap_battle_history, m_wrap_reward})
        SetShown(list->scrollView(), list == shown);
    shown->Refresh(count, true);
    SetShown(m_empty, count == 0);
    // Tier ids count from 1 and the list from 0, so id 3 springs to row 2.
    if (m_type == SEASON_REWARD && OwnTier()) shown->SpringToWdgtIndex(OwnTier()->id - 1);
}

void ArenaBoard::RedrawHistory() {
    m_wrap_battle_history->Redraw();
}

void ArenaBoard::OnToggle_rdb_tab_(int number, bool on) {
    // A tab that goes off needs no work. The number has to follow the order of ArenaTab.
    if (on) Start(*this, CoOpen(static_cast<ArenaTab>(number)));
}

Routine ArenaBoard::OnClick_btn_refresh() {
    if (Lobby::CheckDaySpan()) co_return;
    m_stale.insert({RANK, DEFENCE_HISTORY});
    // Started without waiting, so the button cools down while the request runs, and after a
    // failure too.
    Start(*this, CoRefreshCoolTime());
    // If this fails, the two tabs stay stale and are fetched when next opened.
    if (!co_await Busy(ReqArenaStatistics())) co_return;
    if (m_type != SEASON_REWARD) co_await CoOpen(m_type);
}

Routine ArenaBoard::CoRefreshCoolTime() {
    for (int seconds = COOL_SECONDS; seconds > 0; --seconds) {
        ShowCoolTime(seconds);
        co_await Wait::RealSeconds(1);
    }
    ShowCoolTime(0);
}

void ArenaBoard::ShowCoolTime(int seconds) {
    SetButtonState(*m_refresh, seconds == 0);
    ShowText(m_cool_time, seconds > 0 ? Text::Fill("00:0{0}", seconds) : "");
}
