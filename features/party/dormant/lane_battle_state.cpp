/*
 * Runs practice battles from the party editor to the fight and back. OnEnter loads the saved enemy
 * party and lends it to the editor by pointer; PracticeMode::CoStart commits the player's party
 * and enters the battle. MakeBattle builds that battle from m_enemy_party, or from the two users'
 * lists if m_b_use_network is set, and names this state as the one to return to. Back in the
 * editor, CoWhileEditing starts the next fight of an active series.
 */
#include "features/party/dormant/lane_battle_state.h"

#include "base/text.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/map/m_map_mgr.h"
#include "data/local_game_data.h"
#include "features/common/states/passage.h"
#include "features/party/door.h"
#include "platform/loop/clock.h"
#include "state/local_save_data.h"
#include "state/remote_save_data.h"
#include "ui/input_lock.h"
#include "ui/loading.h"

REGISTER_COMPONENT(LaneBattleState);

using namespace BattleEngine;

namespace {

constexpr float NEXT_PRACTICE_DELAY = 2.5f;
constexpr int MOST_REPEATS = 100;

class PracticeMode : public BattleMode {
public:
    constexpr PracticeMode() : BattleMode({.state = GAME_STATE_TYPE::LaneBattleState, .party = PartyType::PVP}) {}

    std::string Map() const override { return Tables().ConstData().stage_prf_exercise; }
    bool MayRepeat() const override { return true; }
    std::optional<int> MostRepeats() const override { return MOST_REPEATS; }
    Routine CoStart() const override;
    Routine CoWhileEditing() const override;
};

constexpr PracticeMode PRACTICE;
REGISTER_BATTLE_MODE(PRACTICE);

Routine PracticeMode::CoStart() const {
    // The commit comes first, as MakePractice asks for the allies by PartyType::PVP and not from
    // the editor's copy.
    Party::CommitParty();
    co_await Party::EnterBattle();
}

// A series goes on by itself.
Routine PracticeMode::CoWhileEditing() const {
    ChainBattle& chain = BattleMgr::inst()->chainBattle;
    if (!chain.active) co_return;
    // An end option that is met closes the series here; otherwise the next fight starts after 2.5
    // seconds without input.
    if (!chain.CheckEndOptions().empty()) co_return chain.Recycle();
    const InputHold hold;
    co_await Wait::Seconds(NEXT_PRACTICE_DELAY);
    Party::PressStart();
}

}  // namespace

void LaneBattleState::OnEnter(GAME_STATE_TYPE prevState) {
    const bool is_after_battle = prevState == GAME_STATE_TYPE::StageState;
    m_enemy_party = PartyInfo(PartyType::ENEMY);
    m_enemy_party.ApplyRemotePartyInfo(LocalData().m_saved_enemy_party);
    if (is_after_battle) PlayLobbyMusic();
    Party::OpenPartyEdit(PRACTICE, &m_enemy_party, is_after_battle ? Party::Entry::GO_TO : Party::Entry::PUSH);
}

void LaneBattleState::OnLeave(GAME_STATE_TYPE nextState) {
    // Only the way to the lobby unloads the map; going on to StageState keeps it.
    if (nextState == GAME_STATE_TYPE::LobbyState) MMapMgr::inst()->UnLoadCurrentMap();
}

void LaneBattleState::PlayPracticeBattle(const PartyInfo& enemies) {
    m_enemy_party = enemies;
    ForwardState(GAME_STATE_TYPE::StageState);
    HideLoading();
}

void LaneBattleState::SetEnemyPartyInfo() {
    m_enemy_party = PartyInfo(PartyType::ENEMY);
    // With too few characters the enemy party is left empty, not as it was before.
    if (Player().roster.GetOwnCharCount() <= PartyInfo::SIZE) return;
    const GameData::JoFormationRow& formation = *Tables().GetDefaultFormationData();
    for (const CharRef& owned : Player().roster.m_l_own_char_info) {
        // The count so far is the next slot, so skipped characters leave no gaps: after two joins
        // the next one takes slot 2 and its place in the formation.
        const int slot = m_enemy_party.GetPartyCharCount();
        if (slot == PartyInfo::SIZE) break;
        const bool is_free = !owned->IsInParty() && owned->m_char_type == GameData::CharType::NORMAL;
        if (!is_free || m_enemy_party.IsinPartySameDbId(owned->m_n_db_id)) continue;
        m_enemy_party.JoinParty(owned, formation.GetPosition(slot, BE_CHAR_SIDE::ENEMY), slot);
    }
}

BattleOpenParam LaneBattleState::MakeBattle() {
    BattleOpenParam battle = m_b_use_network ? MakeNetworkBattle() : MakePractice();
    battle.battle_type = BATTLE_TYPE::EXERCISE;
    battle.state_after_battle = GAME_STATE_TYPE::LaneBattleState;
    return battle;
}

BattleOpenParam LaneBattleState::MakePractice() {
    BattleOpenParam battle = MakeDuel(Allies(PartyType::PVP), m_enemy_party.GetPartyBCharOpemParams());
    battle.randomSeed = static_cast<int>(Clock::Frame());
    return battle;
}

// The other user's characters travel in its own list, not in the record's.
BattleOpenParam LaneBattleState::MakeNetworkBattle() {
    const std::shared_ptr<BeUser> first = l_first_turn_beuser.at(0);
    const std::shared_ptr<BeUser> second = l_second_turn_beuser.at(0);
    const bool is_first_ally = first->m_side == BE_CHAR_SIDE::ALLY;
    // Mirrors the places of the user who isn't the ally: the second if the first is the ally, else
    // the first.
    for (BCharOpenParam& member : (is_first_ally ? second : first)->l_own_bchar_param)
        member.m_pos = member.m_pos.Mirrored();

    BattleOpenParam battle;
    battle.l_users = Share(std::vector{first, second});
    battle.l_allies_param = Share((is_first_ally ? first : second)->l_own_bchar_param);
    battle.randomSeed = m_n_rand_seed;
    // Who begins follows from the first user's id, compared as text with the local one, not from
    // its side.
    battle.firstTurn = first->m_user_id == Text::Format(LocalData().m_user_id) ? FirstTurn::ALLY : FirstTurn::ENEMY;
    return battle;
}
