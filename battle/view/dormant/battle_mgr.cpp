// The battle manager: short ways to the caster, which the tools no longer take.
#include "battle/view/battle_mgr.h"

#include "base/numbers.h"
#include "battle/view/handles/dummy_motion_handle.h"
#include "battle/view/handles/presenter_motion_handle_base.h"
#include "platform/loop/clock.h"

using namespace BattleEngine;

// Sets nothing but the mana's pace; the sides keep the defaults of the parameter.
void BattleMgr::OpenBattleForBattleEditManual() {
    BattleOpenParam param;
    param.manaRegenDuration = 2;
    OpenOnCaster(param, false);
}

void BattleMgr::OpenBattleForBattleEditAuto(std::vector<BCharOpenParam> l_allies, std::vector<BCharOpenParam> l_enemies,
                                            int stage_db_id, bool onlyForResult) {
    BattleOpenParam param;
    param.l_allies_param = BattleEngine::Share(std::move(l_allies));
    param.l_enemies_param = BattleEngine::Share(std::move(l_enemies));
    param.stage_db_id = stage_db_id;
    OpenOnCaster(param, onlyForResult);
}

// Both openings end here. The motion handle is renewed only for a battle that is shown; one for
// its result runs on the dummy and leaves m_umh as it was.
void BattleMgr::OpenOnCaster(BattleOpenParam param, bool onlyForResult) {
    if (!onlyForResult) m_umh = m_umh_pns.Get();
    // The seed is the clock's whole part: 12.9 gives 12.
    param.randomSeed = Truncate(Clock::RealTime());
    param.maxStep = 1;
    Prepare(param, onlyForResult ? m_mh_dummy.get() : m_umh);
    m_bc.Open(param);
    // Set once the caster is open. A battle for its result plays itself whatever the manager's
    // setting, which otherwise decides.
    m_bc.m_b_is_auto_battle() = onlyForResult || m_b_is_auto_battle;
}
