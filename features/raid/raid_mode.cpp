// The battles against the raid's boss.
#include "base/date_time.h"
#include "battle/screens/door.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/on_show.h"
#include "data/local_game_data.h"
#include "features/common/states/passage.h"
#include "features/party/door.h"
#include "features/raid/solo_raid_states.h"
#include "net/modes/solo_raid_requests.h"
#include "protocol/result_codes.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

namespace {

constexpr UiText RETRY{1438};
constexpr UiText ENTRANCE_IS_CLOSED{1928};
constexpr UiText CLOSED_TITLE{1933};
constexpr UiText CLOSED{1934};
constexpr UiText TO_RAID{2233};
constexpr UiText NEXT_BOSS{2234};

SoloRaid& Raid() {
    return Player().m_solo_raid;
}

// Carries a raid battle from entry to result. The one instance is a constant, so whatever changes
// is read from the player's standing through Raid().
class RaidMode : public BattleMode {
public:
    constexpr RaidMode()
        : BattleMode({.state = GAME_STATE_TYPE::SoloRaidState,
                      .party = PartyType::SOLO_RAID,
                      .type = BattleEngine::BATTLE_TYPE::RAID,
                      .takes_ticket = true,
                      .hides_order = true,
                      .compares_strength = false,
                      .music = "snd_bgm_battle_raidboss",
                      .leave_label = TO_RAID,
                      .contents_delay = 0.8f,
                      .buttons_delay = 1,
                      .motion_seconds = 1.5f}) {}

    std::string Map() const override;
    std::optional<BattleTickets> Tickets() const override;
    // CoWhileFighting asks this too, so a fight does not outlast the entrance time by much.
    bool IsClosed() const override { return !SoloRaid::CheckEntranceTime(); }

    Routine CoStart() const override;
    Routine CoBackFromEditor(bool to_lobby) const override;

    Routine CoWhileFighting() const override;
    Routine CoFinish(bool is_win) const override;

    ResultOffer Offer(bool is_win) const override;
    void Retry() const override;
    // Going on and retrying both lead to the party editor, which seats the boss anew from the
    // player's standing.
    void GoOn(bool) const override { Retry(); }
};

constexpr RaidMode RAID;
REGISTER_BATTLE_MODE(RAID);

std::string RaidMode::Map() const {
    const auto* season = Tables().GetSoloRaidSeasonData(Raid().m_n_season_boss_id);
    // Without a row for the season's boss the name is empty.
    return season ? season->m_stage_prf_name : "";
}

std::optional<BattleTickets> RaidMode::Tickets() const {
    return BattleTickets{GameData::COST_TYPE::RAID_TICKET, Raid().m_n_ticket, Tables().ConstData().solo_max_enter};
}

Routine RaidMode::CoStart() const {
    if (!VerifyRaidTicket()) co_return;
    Party::CommitParty();
    const auto entered = co_await Busy(ReqSoloRaidEnter());
    // This refusal gets a text of its own. The battle opens only if the request went through.
    if (entered.Take(ResultCode::SOLORAID_NOT_NOW)) Dialog::Show({.msg = ENTRANCE_IS_CLOSED});
    if (entered) co_await Party::EnterBattle();
}

// The flag is ignored: leaving the editor leads to SoloRaidState either way.
Routine RaidMode::CoBackFromEditor(bool) const {
    ForwardState(state);
    co_return;
}

// Shared by the fight that runs past closing time and by the score that is reported too late.
Routine CoLeaveClosed() {
    co_await Dialog::Tell(CLOSED_TITLE, CLOSED);
    co_await CoLeaveBattle();
}

Routine RaidMode::CoWhileFighting() const {
    while (!IsClosed()) co_await Wait::RealSeconds(1);
    // Paused first, so that the fight does not go on behind the message.
    BattleMgr::inst()->PauseBattle();
    co_await CoLeaveClosed();
}

Routine RaidMode::CoFinish(bool is_win) const {
    // SeatBoss seats a single enemy, so the front one is the boss.
    const BeChar& boss = *Caster().m_l_enemies().front();
    // The score is the HP the boss lacks at the end: 1,200 left of 5,000 scores 3,800. Any healing
    // by the boss lowers it.
    const int64_t score = int64_t{boss.m_stat_max_HP} - boss.m_stat_cur_HP;
    const auto rewards =
        co_await Busy(ReqSoloRaidExit(score, Caster().RandomSeed(), is_win, BattleMgr::inst()->GetBattleSummary()));
    // The closed season is singled out before other failures because it has its own message. The
    // result screen is reached only with the rewards in hand, which it needs.
    if (rewards.Take(ResultCode::SOLORAID_NOT_NOW)) co_return co_await CoLeaveClosed();
    if (!rewards) co_return co_await CoLeaveUnreported(rewards);
    BattleScreens::FillRaidResult(is_win, score, *rewards);
    co_await BattleScreens::ShowResult();
}

ResultOffer RaidMode::Offer(bool is_win) const {
    // After a win with a level left, the main button names the next boss. A loss, or a win at the
    // last level, offers a retry.
    if (is_win && Raid().HasNextLevel()) return {.main_label = NEXT_BOSS};
    return {.main_label = RETRY, .main_action = GoToType::RETRY};
}

void RaidMode::Retry() const {
    // If entry is refused the result stays open, and VerifyRaidTicket has already told the player
    // why.
    if (VerifyRaidTicket()) BattleScreens::CloseResult(GAME_STATE_TYPE::SoloRaidPartyEditState);
}

}  // namespace
