/*
 * Makes the stage of the editor's battle the current one, then opens that battle with only its
 * result asked for.
 */
#include "tools/dormant/result_battle.h"

#include "battle/view/battle_mgr.h"
#include "state/game_states.h"
#include "tools/battle_edit/battle_edit.h"

void GiveMeResultBattle(BattleEdit& editor) {
    BattleEngine::BattleOpenParam param = editor.StageParam(BattleRecords::CollectAllyData(editor.m_l_ally_info));
    param.b_only_result = true;
    GameStates::Get().world.m_n_current_stage_id = param.stage_db_id;
    BattleMgr::inst()->OpenBattle(param);
}
