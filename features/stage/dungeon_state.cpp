/*
 * Turns the stage noted in the content's record into a battle, reopens the map on the noted
 * chapter and checks stamina. GetKind decides which record, party and battle type apply, so a
 * derived state changes all of them by overriding it.
 */
#include "features/stage/dungeon_state.h"

#include "features/common/states/game_state_mgr.h"
#include "features/common/states/ticket_purchase.h"
#include "features/party/door.h"
#include "features/stage/chapter_map_panel.h"
#include "features/stage/door.h"
#include "state/party/stage_enemy.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

REGISTER_COMPONENT(DungeonStateBase);

using namespace BattleEngine;

// The stage id and the seed must already be in the record, as both are copied from it here.
BattleOpenParam DungeonStateBase::MakeBattle() {
    const Kind kind = GetKind();
    BattleOpenParam battle;
    battle.l_allies_param = Share(Allies(Chapters::PartyOf(kind.state)));
    battle.l_enemies_param = Share(EnemyPartyOfStage(Choice().m_n_current_stage_id).GetPartyBCharOpemParams());
    battle.randomSeed = Choice().m_n_random_seed;
    battle.stage_db_id = Choice().m_n_current_stage_id;
    battle.firstTurn = FirstTurn::ENEMY;
    battle.battle_type = kind.battle;
    battle.state_after_battle = kind.state;
    return battle;
}

void DungeonStateBase::GotoChapterMap() const {
    ShowPanel<ChapterMapPanel>(As::ONLY_SCREEN, Choice().m_n_current_chapter_id);
}

// Outside the party editor it passes without a check. Inside, stamina equal to the cost is enough;
// with less, the purchase starts and the answer is false at once, so the player has to enter again
// after buying.
bool DungeonStateBase::VerifyStamina() {
    if (CurrentPanelType() != GAME_PANEL_TYPE::PARTY_EDIT || Player().stamina().value() >= Party::StaminaCost())
        return true;
    StartFlow(CoBuyTicket(GameData::ItemCategory::STAMINA, Party::RepaintStamina));
    return false;
}

bool Stage::VerifyEnterDungeon(GAME_STATE_TYPE state, OnClosed on_closed) {
    // The state must be one derived from DungeonStateBase, since the cast's result is used
    // directly.
    return GameStateMgr::inst()->GetStateBase(state).As<DungeonStateBase>()->VerifyEnterDungeon(on_closed);
}
