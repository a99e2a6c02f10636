/*
 * Holds the two states that lead to a raid battle and the check that guards its entrance.
 * SoloRaidState makes sure of a standing from the current game day and then opens the home screen.
 * SoloRaidPartyEditState opens the editor against the boss, and MakeBattle turns both sides into
 * the battle's parameters. They share the standing in Player().m_solo_raid with the raid's panels.
 */
#include "features/raid/solo_raid_states.h"

#include "base/utility_time.h"
#include "battle/view/battle_mode.h"
#include "battle/view/content_state.h"
#include "battle/view/map/m_map_mgr.h"
#include "data/local_game_data.h"
#include "features/common/prepare_panel.h"
#include "features/common/states/passage.h"
#include "features/party/door.h"
#include "features/raid/solo_raid_panel.h"
#include "net/hooks.h"
#include "net/modes/solo_raid_requests.h"
#include "state/remote_save_data.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

// Shows the raid's screen. The player's standing is fetched once on each game day.
class SoloRaidState : public AssistantGameState {
public:
    COMPONENT(SoloRaidState, AssistantGameState);

    void OnEnter(GAME_STATE_TYPE prevState) override { Start(*this, CoOpen(prevState)); }

private:
    static Routine CoOpen(GAME_STATE_TYPE prevState);
};

// Sets the player's raid party against the boss, at the level that is next to be cleared.
class SoloRaidPartyEditState : public ContentState {
public:
    COMPONENT(SoloRaidPartyEditState, ContentState);

    void OnEnter(GAME_STATE_TYPE prevState) override;
    void OnLeave(GAME_STATE_TYPE nextState) override;
    BattleOpenParam MakeBattle() override;

private:
    PartyInfo& SeatBoss();

    // A member and not a local, because OpenPartyEdit is given its address and it has to live on
    // after OnEnter.
    PartyInfo m_enemy_party{PartyType::ENEMY};
};

REGISTER_COMPONENT(SoloRaidState);
REGISTER_COMPONENT(SoloRaidPartyEditState);

namespace {

constexpr UiText BETWEEN_SEASONS{1934};
constexpr UiText NO_ENTRIES_LEFT{2362};
constexpr UiText RAID_TITLE{3045};
constexpr UiText SEASON_IS_OVER{3173};

SoloRaid& Raid() {
    return Player().m_solo_raid;
}

}  // namespace

Routine SoloRaidState::CoOpen(GAME_STATE_TYPE prevState) {
    const bool is_after_battle = prevState == GAME_STATE_TYPE::StageState;
    if (is_after_battle) PlayLobbyMusic();
    // Set from the clock on each opening, even when the standing is not fetched again.
    Raid().m_n_season_id = SoloRaid::GetSeasonId(UtilityTime::GamedayNow());
    // A time of 0 means that nothing has been fetched yet. A standing from an earlier game day
    // counts as unknown too.
    bool is_known = Raid().m_n_last_info_time != 0 && !UtilityTime::CheckDaysOver(Raid().m_n_last_info_time);
    if (!is_known) is_known = static_cast<bool>(co_await Busy(ReqSoloRaidInfo()));
    if (!is_known) {
        co_await CoBackToLobby();
        co_return;
    }

    if (!co_await PreparePanel<SoloRaidPanel>()) co_return ForwardState(GAME_STATE_TYPE::LobbyState);
    const bool comes_back = is_after_battle || prevState == GAME_STATE_TYPE::SoloRaidPartyEditState;
    // From a battle or the editor the player comes back to this screen, so it is returned to and
    // not opened as a new one.
    comes_back ? ReturnToPanel(GAME_PANEL_TYPE::SOLO_RAID) : GotoPanel(GAME_PANEL_TYPE::SOLO_RAID);
}

void SoloRaidPartyEditState::OnEnter(GAME_STATE_TYPE prevState) {
    const bool is_after_battle = prevState == GAME_STATE_TYPE::StageState;
    if (is_after_battle) PlayLobbyMusic();
    // A retry comes here straight from the battle, and so enters the editor in another way than a
    // visit from the raid's screen.
    Party::OpenPartyEdit(ModeOf(GAME_STATE_TYPE::SoloRaidState), &SeatBoss(),
                         is_after_battle ? Party::Entry::GO_TO : Party::Entry::PUSH);
}

void SoloRaidPartyEditState::OnLeave(GAME_STATE_TYPE nextState) {
    // The map is dropped only on the way back to the raid's screen; for any other state, such as
    // the battle, it is left alone.
    if (nextState != GAME_STATE_TYPE::SoloRaidState) return;
    MMapMgr::inst()->UnLoadCurrentMap();
    // The cover is lifted once the panel is done, whatever the outcome, so a failure does not
    // leave it up.
    PreparePanel<SoloRaidPanel>().Then([](bool) { HideLoading(); });
}

PartyInfo& SoloRaidPartyEditState::SeatBoss() {
    // Starts from an empty party, since OnEnter and MakeBattle both call this and the boss would
    // otherwise be seated twice.
    m_enemy_party = PartyInfo(PartyType::ENEMY);
    const CharRef boss = Raid().MakeBoss();
    // Without a boss or a season row the party stays empty, and callers have to allow for that.
    if (const GameData::JoSoloRaidSeasonRow* season =
            boss ? Tables().GetSoloRaidSeasonData(boss->m_n_db_id) : nullptr) {
        m_enemy_party.JoinParty(boss, season->m_boss_pos, 0);
        m_enemy_party.ChangeAttackOrder(0, boss->m_n_inst_id);
    }
    return m_enemy_party;
}

SoloRaidPartyEditState::BattleOpenParam SoloRaidPartyEditState::MakeBattle() {
    Side boss = SeatBoss().GetPartyBCharOpemParams();
    // The side is empty when no boss could be seated, and front() on an empty list is undefined.
    if (!boss.empty()) boss.front().m_b_is_raid_boss = true;
    BattleOpenParam battle = MakeDuel(Allies(PartyType::SOLO_RAID), std::move(boss));
    battle.rule = BattleEngine::BattleRule::RAID;
    battle.firstTurn = BattleEngine::FirstTurn::ENEMY;
    // CoFinish sends the battle's seed back along with the score.
    battle.randomSeed = Raid().m_n_random_seed;
    // Buffs bought in the boss tab reach the battle through this count.
    battle.m_n_raid_boss_try_count = Raid().m_n_buff_count;
    battle.battle_type = BattleEngine::BATTLE_TYPE::RAID;
    battle.state_after_battle = GAME_STATE_TYPE::SoloRaidState;
    return battle;
}

// Tickets are renewed first so that fresh ones count. The tests then run from the entrance time
// over the season to the tickets, and the player hears only the first reason that applies. The
// dialogs are not waited for, so the answer comes back at once.
bool VerifyRaidTicket() {
    Raid().RenewRaidTicket();
    if (!SoloRaid::CheckEntranceTime()) {
        Dialog::Tell(RAID_TITLE, BETWEEN_SEASONS);
    } else if (!Raid().CheckInSeason(UtilityTime::curUnixTime())) {
        // The standing belongs to a season that has ended, so agreeing leads to the lobby.
        Dialog::Show({.title = NOTICE_TITLE, .msg = SEASON_IS_OVER, .act_yes = [] { NetHooks::leave_for_lobby(); }});
    } else if (Raid().m_n_ticket <= 0) {
        Dialog::Tell(RAID_TITLE, NO_ENTRIES_LEFT);
    } else {
        return true;
    }
    return false;
}
