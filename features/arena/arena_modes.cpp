/*
 * Plugs the arena into the shared battle flow as three modes: attacking, watching a replay and
 * setting up the defence. An attack goes from the party editor through CoStart, which has the
 * match fought before the battle is shown; CoPresentPlayers introduces both sides and CoFinish
 * shows the result. From there GoOn looks for the next opponent, while CoNextOfSeries does so
 * without the editor. The modes are constants, so what changes lies in Player(), the party editor
 * and BattleMgr.
 */
#include "features/arena/arena_modes.h"

#include "battle/screens/door.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "data/local_game_data.h"
#include "features/arena/arena_panel.h"
#include "features/arena/arena_state.h"
#include "features/arena/pvp_matching_panel.h"
#include "features/common/player_plate.h"
#include "features/common/prepare_panel.h"
#include "features/common/states/passage.h"
#include "features/party/door.h"
#include "net/modes/arena_requests.h"
#include "state/remote_save_data.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

namespace {

using BattleEngine::BATTLE_TYPE;

constexpr UiText TO_ARENA{1052};
constexpr UiText NEXT_MATCH{1060};
constexpr UiText JUDGED_AFTER_ROUND{1522};
constexpr UiText SAVE_DEFENCE{1955};
constexpr UiText ATTACK_WORD{1956};
constexpr UiText MATCH_TIMED_OUT{1959};
constexpr UiText LEAVE_MATCH_TITLE{1961};
constexpr UiText REALLY_LEAVE_MATCH{1962};

// Five minutes, which CoWhileEditing lets pass before it gives up the match.
constexpr float MATCH_SECONDS = 300;
constexpr int LAST_RANK_WITH_STATISTICS = 100;

// What all three have in common. They leave for the arena's screen.
class ArenaMode : public BattleMode {
public:
    explicit constexpr ArenaMode(const BattleLook& look) : BattleMode(look) {}

    Routine CoBackFromEditor(bool to_lobby) const override;
};

// The opponent's party is known when the battle is computed, and the battle when it is shown.
class AttackMode : public ArenaMode {
public:
    constexpr AttackMode()
        : ArenaMode({.state = GAME_STATE_TYPE::ArenaState,
                     .party = PartyType::ARENA_ATK,
                     .type = BATTLE_TYPE::ARENA,
                     .is_pvp = true,
                     .start_label = ATTACK_WORD,
                     .leave_question = {{LEAVE_MATCH_TITLE, REALLY_LEAVE_MATCH}},
                     .hides_order = true,
                     .hides_speed = true,
                     .last_round_warning = JUDGED_AFTER_ROUND,
                     .names_players = true,
                     .plays_itself = true,
                     .can_give_up = false,
                     .leave_label = TO_ARENA,
                     .buttons_delay = 0.8f}) {}

    std::optional<BattleTickets> Tickets() const override;
    bool IsClosed() const override { return Arena::CheckSeasonOff(); }

    int SecretOpponents() const override;
    bool MayRepeat() const override { return true; }
    // The ticket for this match is spent already.
    std::optional<int> MostRepeats() const override { return Player().m_arena_ticket.value() + 1; }
    Routine CoStart() const override;
    Routine CoWhileEditing() const override;

    Routine CoPresentPlayers() const override;
    Routine CoFinish(bool is_win) const override;
    Routine CoNextOfSeries(Job<bool> made) const override;

    ResultOffer Offer(bool) const override { return {.main_label = NEXT_MATCH}; }
    void GoOn(bool is_win) const override;
};

// Shows a battle that is over already, so it overrides no start step, and its end leads straight
// out without a result.
class ReplayMode : public ArenaMode {
public:
    constexpr ReplayMode()
        : ArenaMode({.state = GAME_STATE_TYPE::ArenaState,
                     .party = PartyType::ARENA_ATK,
                     .type = BATTLE_TYPE::ARENA_REPLAY,
                     .is_pvp = true,
                     .last_round_warning = JUDGED_AFTER_ROUND,
                     .names_players = true,
                     .plays_itself = true,
                     .is_replay = true}) {}

    Routine CoFinish(bool) const override { co_await CoLeaveBattle(); }
};

// Names no battle type and overrides just the start, which here saves the party instead of opening
// a battle.
class DefenceMode : public ArenaMode {
public:
    constexpr DefenceMode()
        : ArenaMode({.state = GAME_STATE_TYPE::ArenaState,
                     .party = PartyType::ARENA_DEF,
                     .start_label = SAVE_DEFENCE,
                     .is_set_up_only = true,
                     .hides_speed = true}) {}

    Routine CoStart() const override;
};

constexpr AttackMode ATTACK;
constexpr ReplayMode REPLAY;
constexpr DefenceMode DEFENCE;
// The other two aren't registered here; callers get them through ArenaDefence and ArenaReplay.
REGISTER_BATTLE_MODE(ATTACK);

// The arena's screen opens also when the standing can't be fetched.
Routine ArenaMode::CoBackFromEditor(bool) const {
    MMapMgr::inst()->UnLoadCurrentMap();
    Arena& arena = Player().m_arena;
    // Ranks 1 to 100 fetch the statistics; rank 0 or 101 takes the score kept in
    // m_n_temp_arena_score. Setting up the defence fights nothing, so the score stays.
    if (arena.m_n_current_rank >= 1 && arena.m_n_current_rank <= LAST_RANK_WITH_STATISTICS) {
        co_await ReqArenaStatistics().Quietly();
    } else if (!is_set_up_only) {
        arena.m_n_current_score = arena.m_n_temp_arena_score;
    }
    if (!co_await PreparePanel<ArenaPanel>()) co_return ForwardState(GAME_STATE_TYPE::LobbyState);
    ReturnToPanel(GAME_PANEL_TYPE::ARENA);
}

std::optional<BattleTickets> AttackMode::Tickets() const {
    const Own::Stamina& tickets = Player().m_arena_ticket;
    // A full stock has no next ticket to wait for, so its time is 0.
    return BattleTickets{GameData::COST_TYPE::ARENA_TICKET, tickets.value(), tickets.m_n_soft_limit,
                         tickets.IsFull() ? 0 : tickets.m_n_left_time};
}

// The player's tier decides.
int AttackMode::SecretOpponents() const {
    const Arena& arena = Player().m_arena;
    const auto* reward = Tables().GetArenaRewardByRankOrScore(arena.m_n_current_rank, arena.m_n_current_score);
    const GameData::JoConstDataRow& c = Tables().ConstData();
    // The order has to match the numbers of TierType, with champion at 0. A missing tier gets the
    // index 9, just past the end, and so gives 0.
    const std::array by_tier{c.arena_unknown_champion, c.arena_unknown_challenger, c.arena_unknown_master,
                             c.arena_unknown_diamond,  c.arena_unknown_platinum,   c.arena_unknown_gold,
                             c.arena_unknown_silver,   c.arena_unknown_bronze,     c.arena_unknown_beginner};
    const size_t tier = reward ? NumberOf(reward->tier) : by_tier.size();
    return tier < by_tier.size() ? by_tier[tier] : 0;
}

Routine AttackMode::CoStart() const {
    // The party is committed after both checks, so a refused entry leaves the saved one as it was.
    // If the match then fails, no battle opens, though the party is committed by then.
    if (!VerifyEnterArena() || !co_await CheckTimeArenaClosed()) co_return;
    Party::CommitParty();
    if (co_await FightArenaMatch()) co_await Party::EnterBattle();
}

Routine AttackMode::CoWhileEditing() const {
    co_await Wait::RealSeconds(MATCH_SECONDS);
    // Waits for the dialog, so that the editor closes after the player has been told why.
    co_await Dialog::Show({.msg = MATCH_TIMED_OUT});
    Party::LeavePartyEdit();
}

// Both sides of the match, until the player has seen them.
Routine AttackMode::CoPresentPlayers() const {
    const Arena& arena = Player().m_arena;
    const BattleEngine::BattleOpenParam battle = ArenaPlayback();
    Arena::Replay sides{PlayerAt(arena.m_n_current_rank, arena.m_n_current_score), arena.m_match.m_enemy_user};
    // The parties come from the battle itself and replace what the two players' records carry, so
    // the panel shows those who fight. Both pointers have to be set.
    sides.mine.m_l_bchar_params = *battle.l_allies_param;
    sides.enemy.m_l_bchar_params = *battle.l_enemies_param;
    co_await ShowPanel<PvpMatchingPanel>(As::OVERLAY, std::move(sides));
}

// It has been reported already.
Routine AttackMode::CoFinish(bool is_win) const {
    BattleScreens::FillArenaResult(is_win);
    co_await BattleScreens::ShowResult();
}

Routine AttackMode::CoNextOfSeries(Job<bool> made) const {
    const bool is_reported =
        VerifyEnterArena() && co_await FindArenaMatch(LoadingImgType::wait_battle) && co_await FightArenaMatch();
    if (is_reported) BattleMgr::inst()->m_last_battle_param = ArenaPlayback();
    // Reached on failure too, so whoever waits for the job gets an answer either way; the last
    // battle is replaced only on success.
    made.Finish(is_reported);
}

Routine CoFindNextMatch() {
    if (!co_await CheckTimeArenaClosed()) co_return;
    if (!co_await FindArenaMatch(LoadingImgType::Progress)) co_return;
    // The result stays open until an opponent is found, so a failure leaves the player there. The
    // callback captures nothing and takes the enemy's party from Player() when it runs.
    BattleScreens::CloseResult(
        [] { Party::OpenPartyEdit(ATTACK, &Player().m_arena.m_enemy_party, Party::Entry::GO_TO); });
}

void AttackMode::GoOn(bool) const {
    // GoOn is no routine and can't wait, so the search runs as a flow of its own.
    if (VerifyEnterArena()) StartFlow(CoFindNextMatch());
}

// The upload reads the saved party. One that the server doesn't take is put back, or it would pass for saved.
Routine DefenceMode::CoStart() const {
    PartyInfo& edited = *Party::EditedParty();
    if (edited.m_b_is_changed) {
        // Taken before the commit, which overwrites the saved party that a refusal has to bring
        // back.
        const PartyInfo before = Player().parties.GetClonePartyInfo(party);
        Party::CommitParty();
        const bool is_saved = static_cast<bool>(co_await Busy(ReqArenaDefPartyRefresh()));
        if (!is_saved) Player().StoreParty(before);
        // After a refusal the edit still counts as changed, so the next press uploads again
        // instead of just leaving.
        edited.m_b_is_changed = !is_saved;
        if (!is_saved) co_return;
    }
    Party::LeavePartyEdit();
}

}  // namespace

// The modes are constants with static storage, so the reference stays valid while the game runs.
const BattleMode& ArenaDefence() {
    return DEFENCE;
}

const BattleMode& ArenaReplay() {
    return REPLAY;
}
