/*
 * Opens the crusade's screen, sets up its battles and moves the run on by requests to the server.
 * CoOpen prepares the panel and then either returns to it after a battle or fetches the current
 * step with ContinueCrusade. MakeBattle puts the recorded health and mana into a duel. Both
 * request functions return a job at once, and when the reply is good they pass control to the
 * panel's NextProcess before finishing it.
 */
#include "features/crusade/crusade_state.h"

#include "base/utility_time.h"
#include "battle/view/content_state.h"
#include "features/common/prepare_panel.h"
#include "features/common/states/passage.h"
#include "features/crusade/crusade_explore_panel.h"
#include "features/crusade/door.h"
#include "features/lobby/door.h"
#include "net/modes/crusade_requests.h"
#include "state/modes/crusade_health.h"
#include "state/remote_save_data.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

// Leads from step to step of the run. Wounds and mana go into each battle.
class CrusadeState : public ContentState {
public:
    COMPONENT(CrusadeState, ContentState);

    void OnEnter(GAME_STATE_TYPE prevState) override { Start(*this, CoOpen(prevState)); }
    BattleOpenParam MakeBattle() override;

private:
    Routine CoOpen(GAME_STATE_TYPE prevState);
};

REGISTER_COMPONENT(CrusadeState);

namespace {

constexpr UiText NO_DEFENCE_PARTY{1153};
constexpr UiText CLEARED_TODAY{2087};

Crusade& Run() {
    return Player().m_crusade;
}

bool FacesUser() {
    const protos::CrusadeState::Step& step = Run().m_step;
    // An index outside the cards counts as no card: with three of them, -1 and 3 both give false
    // and nothing is read.
    const bool is_chosen = step.selected_card >= 0 && step.selected_card < std::ssize(step.cards);
    return is_chosen && step.cards[step.selected_card] == protos::CrusadeState::Card::EncounterUser;
}

void PlayNextStep(bool b_skip_move_motion, const Optional<protos::InventoryDelta>& drops) {
    if (const auto screen = FindPanel<CrusadeExplorePanel>()) screen->NextProcess(b_skip_move_motion, drops);
}

void ShowRun() {
    FindPanel<CrusadeExplorePanel>()->UpdateView();
    GotoPanel(GAME_PANEL_TYPE::CRUSADE_EXPLORE);
}

}  // namespace

Routine CrusadeState::CoOpen(GAME_STATE_TYPE prevState) {
    const bool is_after_battle = prevState == GAME_STATE_TYPE::StageState;
    // Must succeed first, as the code below uses the found panel without a null check.
    if (!co_await PreparePanel<CrusadeExplorePanel>()) co_return ForwardState(GAME_STATE_TYPE::LobbyState);
    if (is_after_battle) {
        // No step is requested on this way; the panel's CoEnter goes on from the run's process
        // type.
        GotoPanel(GAME_PANEL_TYPE::CRUSADE_EXPLORE);
        FindPanel<CrusadeExplorePanel>()->UpdateUserParty();
    } else if (!co_await ContinueCrusade(ShowRun)) {
        co_await CoBackToLobby();
    }
}

CrusadeState::BattleOpenParam CrusadeState::MakeBattle() {
    BattleOpenParam battle = MakeDuel(Allies(PartyType::CRUSADE), Run().m_enemy_party.GetPartyBCharOpemParams());
    // An ally without a record keeps the health that MakeDuel gave; a recorded 0.4 replaces it.
    for (BattleEngine::BCharOpenParam& ally : *battle.l_allies_param) {
        ally.m_f_cur_hp_perc =
            HealthOf(ally.m_n_inst_id, OrEmpty(Run().m_user.party).char_health).value_or(ally.m_f_cur_hp_perc);
    }
    for (BattleEngine::BCharOpenParam& enemy : *battle.l_enemies_param) {
        const std::optional<float> health =
            HealthOf(Crusade::EnemyInstId(enemy.m_n_inst_id), Run().m_l_enemy_char_health);
        // Recorded wounds count against another user's party alone; behind any other card the
        // enemies keep the health from MakeDuel.
        if (health && FacesUser()) enemy.m_f_cur_hp_perc = *health;
    }
    battle.randomSeed = static_cast<int>(UtilityTime::curUnixTime());
    battle.allyManaStartCount = Run().m_user.mana;
    battle.battle_type = BattleEngine::BATTLE_TYPE::CRUSADE;
    battle.state_after_battle = GAME_STATE_TYPE::CrusadeState;
    return battle;
}

bool Crusades::CheckEnterCrusade() {
    if (!Player().m_arena.m_b_registered_arena_def_party) {
        Dialog::Warn(NO_DEFENCE_PARTY);
        return false;
    }
    // The flag alone doesn't bar the way: once CheckDaysOver is true for the time of the clear,
    // the run may be entered again.
    const bool is_cleared = Run().m_b_crusade_clear && !UtilityTime::CheckDaysOver(Run().m_n_crusade_clear_time);
    if (is_cleared) Dialog::Tell(NOTICE_TITLE, CLEARED_TODAY);
    return !is_cleared;
}

bool CheckCrusadeDaySpan(std::function<void()> act_on_confirm) {
    // True tells the caller to stop what it was about to do.
    if (!Lobby::CheckDaySpan(std::move(act_on_confirm))) return false;
    Run().UpdateContinueInfoReset(true);
    return true;
}

Job<bool> ContinueCrusade(std::function<void()> act_on_next) {
    // Copies of a job share one state, so finishing the captured copy wakes whoever waits on the
    // returned one.
    const Job<bool> done;
    Busy(ReqCrusadeContinue()).Then([done, act_on_next](const Outcome& step) {
        if (step && act_on_next) act_on_next();
        if (step) PlayNextStep(false, {});
        done.Finish(static_cast<bool>(step));
    });
    return done;
}

Job<bool> SelectCrusadeCard(int n_selected_card_index, bool b_skip_move_motion) {
    const Job<bool> done;
    // A card turned earlier is played again without a request. The index passed in is ignored, no
    // drops go along, and the job is finished before it is returned.
    if (Run().m_step.selected_card != Crusade::NONE_CHOSEN) {
        Run().m_process_type = Crusade::ProcessType::SELECTED;
        PlayNextStep(false, {});
        done.Finish(true);
        return done;
    }
    Busy(ReqCrusadeSelectCard(n_selected_card_index)).Then([=](const Answer<Optional<protos::InventoryDelta>>& drops) {
        // The test asks whether the request succeeded; the loot inside may still be empty, and the
        // card is played all the same.
        if (drops) PlayNextStep(b_skip_move_motion, *drops);
        done.Finish(static_cast<bool>(drops));
    });
    return done;
}
