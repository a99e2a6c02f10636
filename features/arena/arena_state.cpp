/*
 * Finds an opponent, computes the fight, reports it and supplies the record for its playback. The
 * free functions at the end start the routines on the one ArenaState and return jobs that screens
 * can wait for. Compute and CoReplay store the two sides and the kind of battle in the state, and
 * MakeBattle reads them together with the seed in the player's match. A playback must therefore
 * follow a fight or a replay that has set them.
 */
#include "features/arena/arena_state.h"

#include "base/log.h"
#include "base/utility_time.h"
#include "battle/screens/door.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/content_state.h"
#include "features/arena/arena_modes.h"
#include "features/arena/arena_panel.h"
#include "features/common/prepare_panel.h"
#include "features/common/states/game_state_mgr.h"
#include "features/common/states/passage.h"
#include "features/common/states/ticket_purchase.h"
#include "features/party/door.h"
#include "net/modes/arena_requests.h"
#include "protocol/result_codes.h"
#include "state/remote_save_data.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

// Finds opponents and fights them. A battle is computed unseen and reported first, and only then played back; a replay
// is the same battle once more, from the two parties and the seed that the server has kept.
class ArenaState : public ContentState {
public:
    COMPONENT(ArenaState, ContentState);

    void OnEnter(GAME_STATE_TYPE prevState) override { Start(*this, CoOpen(prevState)); }
    // The playback of the battle that was last reported, or the replay.
    BattleOpenParam MakeBattle() override;
    // Each ends its job as the header tells.
    Routine CoMatch(std::optional<LoadingImgType> cover, Job<bool> found);
    Routine CoFight(Job<bool> reported);
    Routine CoReplay(int rand_seed, bool is_defence);

private:
    Routine CoOpen(GAME_STATE_TYPE prevState);
    std::optional<HeadlessResult> Compute();

    // The battle that was last computed or is replayed. What its report changes in the player's party doesn't reach it.
    Side m_allies;
    Side m_enemies;
    // MakeBattle picks the battle type and the point of view by these two. Compute clears them and
    // CoReplay sets them.
    bool m_b_is_replay_battle = false;
    bool m_b_is_defence_replay = false;
    // The answers in a row that had no opponent. Only a match resets it.
    int m_n_rematch_count = 0;
};

REGISTER_COMPONENT(ArenaState);

namespace {

constexpr UiText REPORTED_TOO_LATE{1959};
constexpr UiText BREAK_TITLE{1964};
constexpr UiText BREAK_ENDS_IN{1965};
constexpr UiText ARENA_IS_CLOSED{1967};
constexpr UiText NO_OPPONENT{2006};
constexpr UiText CLOSES_SOON{2688};
constexpr UiText CANNOT_BE_FOUGHT{4040};
// Counts further tries after a first one. With the counter at 0, five requests in a row can go
// unanswered by an opponent: the fifth raises it to 5 and ends the loop. Until a match resets it,
// each later search then sends a single request.
constexpr int MOST_REMATCHES = 4;

Arena::Match& Match() {
    return Player().m_arena.m_match;
}

bool IsInEditor() {
    return CurrentPanelType() == GAME_PANEL_TYPE::PARTY_EDIT;
}

std::string ReasonOf(ResultCode refusal) {
    switch (refusal) {
        case ResultCode::ARENA_NO_OPPONENT_FOUND: return NO_OPPONENT;
        case ResultCode::ARENA_TOO_LATE_EXIT: return REPORTED_TOO_LATE;
        case ResultCode::ARENA_NOT_NOW: return ARENA_IS_CLOSED;
        default: return REFUSED(NumberOf(refusal));
    }
}

void RefreshTickets() {
    // Tickets can be bought from the arena's own screen or from elsewhere, and the panel on top
    // decides which display is redrawn.
    if (CurrentPanelType() != GAME_PANEL_TYPE::ARENA) return BattleScreens::RefreshArenaTickets();
    FindPanel<ArenaPanel>()->UpdateArenaTicket();
}

}  // namespace

Routine ArenaState::CoOpen(GAME_STATE_TYPE prevState) {
    // Coming from any state but the battle stage, the arena is a new screen to push. After a
    // battle the code below goes to the panel instead, and first drops the replay that may have
    // been shown.
    if (prevState != GAME_STATE_TYPE::StageState) {
        if (!co_await PreparePanel<ArenaPanel>()) co_return ForwardState(GAME_STATE_TYPE::LobbyState);
        co_return void(PushPanel(GAME_PANEL_TYPE::ARENA, As::SCREEN));
    }
    Player().m_arena.m_replay = {};
    PlayLobbyMusic();
    if (!co_await PreparePanel<ArenaPanel>()) co_return ForwardState(GAME_STATE_TYPE::LobbyState);
    GotoPanel(GAME_PANEL_TYPE::ARENA);
}

ArenaState::BattleOpenParam ArenaState::MakeBattle() {
    using BattleEngine::BATTLE_TYPE;
    BattleOpenParam battle = MakeDuel(m_allies, m_enemies, m_b_is_defence_replay);
    // The unseen computation and the playback must share this seed and the same sides, or they
    // could end differently. For a replay CoReplay has put its seed here.
    battle.randomSeed = Match().m_n_random_seed;
    battle.battle_type = m_b_is_replay_battle ? BATTLE_TYPE::ARENA_REPLAY : BATTLE_TYPE::ARENA;
    battle.state_after_battle = GAME_STATE_TYPE::ArenaState;
    return battle;
}

Routine ArenaState::CoMatch(std::optional<LoadingImgType> cover, Job<bool> found) {
    if (cover) co_await ShowLoading(*cover);
    Answer<> match = co_await ReqArenaMatch();
    // Only the answer that there is no opponent is tried again. Any other refusal leaves the loop
    // at once and doesn't count.
    while (match.Take(ResultCode::ARENA_NO_OPPONENT_FOUND) && ++m_n_rematch_count <= MOST_REMATCHES) {
        match = co_await ReqArenaMatch();
    }
    if (match) m_n_rematch_count = 0;
    if (cover && !match.IsGivenUp()) co_await HideLoading();
    // Skipped if the player already knows of the failure, so that it isn't told twice.
    if (!match && !match.IsTold()) co_await Dialog::Tell(ReasonOf(match.TakeCode()));
    // Comes after the dialog, so whoever waits for the job goes on only once the player has been
    // told.
    found.Finish(static_cast<bool>(match));
}

// The opponent's party comes from another player, so the engine may refuse it.
std::optional<HeadlessResult> ArenaState::Compute() {
    m_allies = Allies(PartyType::ARENA_ATK);
    m_enemies = Player().m_arena.m_enemy_party.GetPartyBCharOpemParams();
    // Cleared before MakeBattle is called, or a replay watched earlier would make this fight a
    // replay too.
    m_b_is_replay_battle = m_b_is_defence_replay = false;
    // Giving no result makes CoFight say that the battle can't be fought, and nothing is reported.
    if (m_enemies.empty()) return std::nullopt;
    BattleOpenParam battle = MakeBattle();
    // Set on this local record alone. ArenaPlayback builds a new one, which is played in full.
    battle.b_only_result = true;
    BattleMgr::inst()->ToggleAutoBattle(true);
    try {
        return BattleMgr::inst()->GetOnlyResult(battle, ModeOf(GAME_STATE_TYPE::ArenaState));
    } catch (const BattleEngine::BadOpenRecord& refusal) {
        Log::Exception(refusal);
        return std::nullopt;
    }
}

Routine ArenaState::CoFight(Job<bool> reported) {
    // Read before the first wait, since another panel may be on top by the time the answer comes.
    const bool is_in_editor = IsInEditor();
    std::string reason = CANNOT_BE_FOUGHT;
    if (const std::optional<HeadlessResult> outcome = Compute()) {
        const bool is_win = outcome->result == BattleEngine::BATTLE_RESULT::WIN;
        const Answer<> report = co_await Busy(ReqArenaBattleExit(Match().m_n_random_seed, is_win, outcome->summary));
        // Whoever is still in the editor can fight again.
        const bool is_known = is_in_editor ? report.IsTold() : IsLossKnown(report);
        // A report that went through gives true. One that failed, but whose failure the player
        // already knows of, gives false with no second dialog. The rest go on to the dialog below
        // with the reason for the refusal.
        if (report || is_known) co_return reported.Finish(static_cast<bool>(report));
        reason = ReasonOf(report.TakeCode());
    }
    // The editor is left only after the dialog has been answered with true, and only if the fight
    // began there.
    if (co_await Dialog::Tell(reason) && is_in_editor) Party::LeavePartyEdit();
    reported.Finish(false);
}

Routine ArenaState::CoReplay(int rand_seed, bool is_defence) {
    // The caller must have filled this record first, as the arena panel does just before it starts
    // the replay.
    const Arena::Replay& replay = Player().m_arena.m_replay;
    // MakeBattle takes its seed from the match for both kinds of battle, so the replay's seed has
    // to be put there.
    Match().m_n_random_seed = rand_seed;
    m_allies = replay.mine.m_l_bchar_params;
    m_enemies = replay.enemy.m_l_bchar_params;
    m_b_is_replay_battle = true;
    m_b_is_defence_replay = is_defence;

    co_await ShowLoading(LoadingImgType::loading);
    EnterBattle(ArenaReplay());
    const Ref<BattleMgr> battle = BattleMgr::inst();
    // Also ends if the battle is no longer open, as waiting for the load alone would then never
    // finish.
    co_await Wait::Until([battle] { return battle->IsLoadComplete() || !battle->m_b_is_opened; });
    battle->MotionEnd();
}

// In the editor the ticket is spent already.
bool VerifyEnterArena() {
    // The break is checked before the tickets, so nobody is offered a ticket while the arena is
    // closed.
    if (Arena::CheckSeasonOff()) {
        DialogParam notice{.title = BREAK_TITLE, .msg = BREAK_ENDS_IN};
        notice.end_time = UtilityTime::GetRemainTimeToInt(ResetTimeType::WEEKLY, UtilityTime::curUnixTime());
        // In the editor there is nothing left to do during the break, so confirming the notice
        // leads out of it.
        if (IsInEditor()) notice.act_yes = [] { Party::LeavePartyEdit(); };
        Dialog::Show(std::move(notice));
        return false;
    }
    if (IsInEditor() || Player().m_arena_ticket.value() >= 1) return true;
    // The purchase runs on its own and this call refuses at once. After buying, the player has to
    // ask for the match again.
    StartFlow(CoBuyTicket(GameData::ItemCategory::ARENA_TICKET, RefreshTickets));
    return false;
}

Job<bool> CheckTimeArenaClosed() {
    const Job<bool> goes_on;
    if (const std::optional<int> minutes = Arena::LastMinutesOfSeason()) {
        // The job stays open until the dialog is answered, and an answer of 0 means no. The
        // callback's copy finishes the same job that the caller waits for.
        Dialog::Ask(NOTICE_TITLE, CLOSES_SOON(*minutes)).Then([goes_on](int answer) { goes_on.Finish(answer != 0); });
    } else {
        goes_on.Finish(true);
    }
    return goes_on;
}

Job<bool> FindArenaMatch(std::optional<LoadingImgType> cover) {
    const Job<bool> found;
    Start(TheState<ArenaState>(), TheState<ArenaState>().CoMatch(cover, found));
    return found;
}

Job<bool> FightArenaMatch() {
    const Job<bool> reported;
    Start(TheState<ArenaState>(), TheState<ArenaState>().CoFight(reported));
    return reported;
}

BattleEngine::BattleOpenParam ArenaPlayback() {
    // Uses what the last fight or replay stored, and computes nothing again.
    return TheState<ArenaState>().MakeBattle();
}

void StartReplayBattle(int rand_seed, bool is_defence) {
    Start(TheState<ArenaState>(), TheState<ArenaState>().CoReplay(rand_seed, is_defence));
}
