// The battle editor: a stage's battle that is only computed, though through the door of the shown ones.
#include "tools/battle_edit/battle_edit.h"

#include "battle/view/battle_mgr.h"
#include "state/game_states.h"

using namespace BattleEngine;

void BattleEdit::GiveMeResultBattle() {
    BattleOpenParam param = StageParam(BattleRecords::CollectAllyData(m_l_ally_info));
    param.b_only_result = true;
    GameStates::Get().world.m_n_current_stage_id = param.stage_db_id;
    BattleMgr::inst()->OpenBattle(param);
}
