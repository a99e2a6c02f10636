// The crusade's battles. Wounds and mana carry over, and a lost fight goes on as both sides were left.
#include "battle/screens/door.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/map/m_map_mgr.h"
#include "data/local_game_data.h"
#include "features/common/prepare_panel.h"
#include "features/common/states/passage.h"
#include "features/crusade/crusade_explore_panel.h"
#include "features/crusade/crusade_state.h"
#include "features/party/door.h"
#include "net/modes/crusade_requests.h"
#include "state/remote_save_data.h"
#include "ui/interface.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

namespace {

using BattleEngine::BE_CHAR_SIDE;

constexpr UiText NOBODY_CAN_FIGHT{2100};
constexpr UiText GO_ON{2448};
constexpr UiText RESET_TITLE{3127};
constexpr UiText REALLY_RESET{3128};
constexpr UiText FIGHT_AGAIN{3477};

Crusade& Run() {
    return Player().m_crusade;
}

std::vector<Crusade::CharHealth> HealthOf(BE_CHAR_SIDE side) {
    return Crusade::HealthAfter(Caster(), side);
}

class CrusadeMode : public BattleMode {
public:
    constexpr CrusadeMode()
        : BattleMode({.state = GAME_STATE_TYPE::CrusadeState,
                      .party = PartyType::CRUSADE,
                      .type = BattleEngine::BATTLE_TYPE::CRUSADE,
                      .is_pvp = true,
                      .editor_music = "snd_bgm_dungeon",
                      .plays_lobby_music = false,
                      .takes_presets = false,
                      .carries_wounds = true,
                      .orders_enemies = true,
                      .music = "snd_bgm_battle",
                      .can_reset = true,
                      .leave_label = FIGHT_AGAIN}) {}

    std::string Map() const override { return Tables().ConstData().stage_prf_crusade; }

    std::vector<CharRef> Candidates() const override;
    std::optional<int> Mana() const override { return Run().m_user.mana; }
    Routine CoStart() const override;
    Routine CoBackFromEditor(bool to_lobby) const override;

    Routine CoFinish(bool is_win) const override;
    void Reset() const override;

    ResultOffer Offer(bool is_win) const override;
    bool MayLeave() const override;
    void LeaveFor(std::function<void()> leave) const override;
    void GiveUp() const override;
    void GoOn(bool is_win) const override;
};

constexpr CrusadeMode CRUSADE;
REGISTER_BATTLE_MODE(CRUSADE);

// Whoever has fought today stands for all of its kind, also when it has been given up since.
std::vector<CharRef> CrusadeMode::Candidates() const {
    std::vector<CharRef> candidates;
    std::set<int> kinds;
    for (const Crusade::CharHealth& record : OrEmpty(Run().m_user.party).char_health) {
        const CharRef owned = Player().roster.Find(record.char_id);
        if (owned) candidates.push_back(owned);
        kinds.insert(owned ? owned->m_n_db_id : record.char_no);
    }
    for (const CharRef& owned : BattleMode::Candidates()) {
        if (kinds.insert(owned->m_n_db_id).second) candidates.push_back(owned);
    }
    return candidates;
}

Routine CrusadeMode::CoStart() const {
    if (CheckCrusadeDaySpan([] { Party::LeavePartyEdit(true); })) co_return;
    Party::CommitParty();
    Run().UpdateCrusadeOrigin();
    co_await Party::EnterBattle();
}

Routine CrusadeMode::CoBackFromEditor(bool to_lobby) const {
    MMapMgr::inst()->UnLoadCurrentMap();
    if (to_lobby) co_return GotoPanel(GAME_PANEL_TYPE::LOBBY);
    if (std::exchange(Run().m_b_reset_type, false)) Run().m_n_opponent_idx = Crusade::NONE_CHOSEN;
    if (!co_await PreparePanel<CrusadeExplorePanel>()) co_return ForwardState(GAME_STATE_TYPE::LobbyState);
    co_await ContinueCrusade();
    // After a battle that was reset, the screen has not been below the editor.
    if (PreviousPanelType() != GAME_PANEL_TYPE::CRUSADE_EXPLORE) FindPanel<CrusadeExplorePanel>()->UpdateUserParty();
    ReturnToPanel(GAME_PANEL_TYPE::CRUSADE_EXPLORE);
}

// The result tells nobody yet: a win is reported when the player goes on.
Routine CrusadeMode::CoFinish(bool is_win) const {
    BattleScreens::FillCrusadeResult(is_win);
    co_await BattleScreens::ShowResult();
}

// The fight begins anew, or goes on as both sides were left.
void EditPartyAgain() {
    Party::OpenPartyEdit(CRUSADE, &Run().m_enemy_party, Party::Entry::GO_TO);
}

Routine CoAskToReset() {
    const bool resets = co_await Dialog::Ask(RESET_TITLE, REALLY_RESET);
    BlurBehindPopUps(false);
    if (!resets) co_return BattleMgr::inst()->ResumeBattle();
    Run().UpdateResetState();
    CloseBattleBehindLoading(EditPartyAgain);
}

void CrusadeMode::Reset() const {
    const auto leave = [] {
        StateAfterBattle() = GAME_STATE_TYPE::LobbyState;
        CloseBattleBehindLoading();
    };
    BlurBehindPopUps(true);
    BattleMgr::inst()->PauseBattle();
    if (!CheckCrusadeDaySpan(leave)) StartFlow(CoAskToReset());
}

// A win isn't reported yet, and the back key must not throw it away.
ResultOffer CrusadeMode::Offer(bool is_win) const {
    ResultOffer offer{.lobby = false, .main_label = GO_ON};
    if (is_win) offer.back_action = GoToType::NEXT;
    return offer;
}

bool CrusadeMode::MayLeave() const {
    return !CheckCrusadeDaySpan([] { BattleScreens::CloseResult(GAME_STATE_TYPE::LobbyState); });
}

// All is as it was before the battle.
void CrusadeMode::GiveUp() const {
    Run().UpdateCommonState();
}

// A report that fails leaves the run as it was, so that it can be sent again or the battle fought anew. When its reply
// was lost only the server knows whether it counts, and is asked at the next entry.
Routine CoReportWin(std::function<void()> leave) {
    const Crusade before = Run();
    Run().UpdateContinueInfoReset(false);
    if (before.m_n_opponent_idx == Crusade::NONE_CHOSEN) co_return leave();
    const auto summary = BattleMgr::inst()->GetBattleSummary();
    const auto reported =
        co_await Busy(ReqCrusadeBattle(true, Caster().m_n_cur_mana(), HealthOf(BE_CHAR_SIDE::ALLY), summary),
                      LoadingImgType::loading_blur_force);
    if (reported) co_return leave();
    Run() = before;
    if (reported.IsGivenUp()) Run().m_n_last_info_time = 0;
}

void ContinueLostFight() {
    Run().UpdateContinueState(HealthOf(BE_CHAR_SIDE::ALLY), HealthOf(BE_CHAR_SIDE::ENEMY), Caster().m_n_cur_mana());
    if (Run().CheckInPartyEdit()) return BattleScreens::CloseResult(EditPartyAgain);
    const auto leave = [] { BattleScreens::CloseResult(GAME_STATE_TYPE::LobbyState); };
    Dialog::Show({.title = NOTICE_TITLE, .msg = NOBODY_CAN_FIGHT, .act_yes = leave});
}

void CrusadeMode::LeaveFor(std::function<void()> leave) const {
    if (Caster().m_result() != BattleEngine::BATTLE_RESULT::WIN) return leave();
    if (MayLeave()) StartFlow(CoReportWin(std::move(leave)));
}

void CrusadeMode::GoOn(bool is_win) const {
    if (is_win) return LeaveFor([] { BattleScreens::CloseResult(); });
    if (MayLeave()) ContinueLostFight();
}

}  // namespace
