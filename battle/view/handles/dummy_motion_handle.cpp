/*
 * Runs a battle without showing it: the steps that the engine reports are answered at once through
 * OnMotionEnd, which has the manager step on. Opening does so only with automatic turns, and the
 * finish closes the battle instead.
 */
#include "battle/view/handles/dummy_motion_handle.h"

#include "base/log.h"
#include "battle/view/battle_mgr.h"

namespace BattleEngine {

void DummyMotionHandle::OnLog(std::string_view text) {
    if (m_manager.m_b_battle_log) Log::Info(text);
}

void DummyMotionHandle::OnOpenBattle() {
    m_manager.OnLoaded();
    if (m_manager.m_b_is_auto_next_turn) OnMotionEnd();
}

void DummyMotionHandle::OnCloseBattle() {
    m_manager.m_b_is_reopened_battle = false;
    m_manager.OnClosed();
}

void DummyMotionHandle::OnFinishBattle() {
    m_manager.CloseBattle();
}

void DummyMotionHandle::OnBegin(int inst_id) {
    if (const BeChar* bchar = m_manager.battleCaster().GetBeCharInBattle(inst_id)) {
        OnLog(Text::Fill("--- [{2}] Char DB id [{0}], INST id [{1}] 턴 시작 ---\n", bchar->m_n_db_id, inst_id,
                         NameOf(bchar->m_side)));
    }
    // This stands outside the check, so that the battle goes on even when the id finds nobody.
    OnMotionEnd();
}

void DummyMotionHandle::OnMotionEnd() {
    m_manager.StepOver();
}

}  // namespace BattleEngine
