/*
 * Opens battles on the caster without the manager's own opening. Both entry points fill a
 * parameter and meet in OpenOnCaster, which adds what they share: handle, tables, seed and step
 * limit. The state to return to is stored before the caster opens, and auto play is set after it.
 */
#include "battle/view/dormant/direct_openings.h"

#include <optional>

#include "base/numbers.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/handles/dummy_motion_handle.h"
#include "battle/view/handles/presenter_motion_handle_base.h"
#include "platform/loop/clock.h"
#include "state/game_states.h"
#include "state/present.h"

using namespace BattleEngine;

namespace {

void OpenOnCaster(BattleOpenParam param, bool onlyForResult) {
    BattleMgr& battle = *BattleMgr::inst();
    // The caster keeps it until the next battle.
    static std::optional<DummyMotionHandle> unseen;
    // emplace destroys the handle of the previous unseen battle and builds a new one in its place.
    // Being static, it outlives this call, as the caster needs.
    param.handle = onlyForResult ? static_cast<IMotionHandle*>(&unseen.emplace(battle)) : battle.m_umh_pns.Get();
    param.game_data = &Tables();
    param.randomSeed = Truncate(Clock::RealTime());
    param.maxStep = 1;
    GameStates::Get().m_state_after_battle = param.state_after_battle;
    Caster().Open(param);
    // An unseen battle has nobody to play it, so it runs by itself whatever the manager's setting.
    Caster().m_b_is_auto_battle() = onlyForResult || battle.m_b_is_auto_battle;
}

}  // namespace

void OpenBattleForBattleEditManual() {
    BattleOpenParam param;
    param.manaRegenDuration = 2;
    OpenOnCaster(param, false);
}

void OpenBattleForBattleEditAuto(std::vector<BCharOpenParam> l_allies, std::vector<BCharOpenParam> l_enemies,
                                 int stage_db_id, bool onlyForResult) {
    BattleOpenParam param;
    param.l_allies_param = Share(std::move(l_allies));
    param.l_enemies_param = Share(std::move(l_enemies));
    param.stage_db_id = stage_db_id;
    OpenOnCaster(param, onlyForResult);
}
