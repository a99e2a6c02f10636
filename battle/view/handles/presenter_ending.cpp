// The end of a shown battle: the way to its result, and taking the view down.

#include <algorithm>
#include <ranges>

#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/fight/battle_controls.h"
#include "battle/view/fight/stage_battle_panel.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/figure/material_mgr.h"
#include "battle/view/figure/u_char_mgr.h"
#include "battle/view/handles/presenter_motion_handle_base.h"
#include "battle/view/hooks.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/grid_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "battle/view/overlay/cutin_panel.h"
#include "battle/view/overlay/damage_text_mgr.h"
#include "battle/view/projectile_mgr.h"
#include "core/assets/pool_mgr.h"
#include "core/effects/effect_mgr.h"
#include "core/sound_mgr.h"
#include "features/common/states/passage.h"
#include "platform/tween/tweens.h"
#include "platform/widgets/panel.h"
#include "state/game_states.h"
#include "state/global_app.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "ui/interface.h"
#include "ui/loading.h"
#include "ui/notices/notice_mgr.h"
#include "ui/panel_type.h"
#include "ui/panels.h"
#include "ui/tooltip.h"

namespace {

// Both ClearScreens and CoCloseBattle call this, so a battle closed without having finished gets
// rid of the editor too.
void PutEditorAway() {
    DrawBattlePanel(GAME_PANEL_TYPE::PARTY_EDIT, true);
    ShowBattlePanel(GAME_PANEL_TYPE::PARTY_EDIT, false);
}

// They stand in their own colours, and cheer.
void CelebrateWinners(BE_CHAR_SIDE winners) {
    for (const BeChar* bchar : Caster().m_world.Chars(winners)) {
        MChar* view = ViewOf(bchar);
        // Anyone without a view, out of the battle or completely dead is passed over, so the cheer
        // is left to those still standing.
        if (!view || !bchar->m_b_is_in_battle || bchar->isCompletelyDead()) continue;
        view->ResetColor();
        MaterialMgr::inst()->Reset(*view);
        view->AnimatePlay(ANIM_TYPE::win);
    }
}

// Runs before the mode's own finish, so that the result comes up over a field without pop-ups,
// bars or damage numbers.
void ClearScreens(bool is_win) {
    PutEditorAway();
    Fight().controls->m_b_enable_back_btn = false;
    HideTooltip();
    NoticeMgr::inst()->ClearAllNotice();
    CloseAllAbove(GAME_PANEL_TYPE::STAGE_BATTLE);
    // Every result but WIN arrives here as false, so the enemies cheer then.
    CelebrateWinners(is_win ? BE_CHAR_SIDE::ALLY : BE_CHAR_SIDE::ENEMY);
    BlurBehindPopUps(true);
    DamageTextMgr::inst()->SetVisible(false);
    ShowBattlePanel(GAME_PANEL_TYPE::STAGE_BATTLE, false);
    if (const Panel* bars = BattleMgr::inst()->hpBarPanel) bars->GetNode().SetActive(false);
    // Whatever speed the battle was played at, the ending runs at normal speed.
    GlobalApp::inst()->ChangeTimeScale(1);
}

// The callback goes first, so that it can't be called while the viewer is being released.
void ReleaseViewer() {
    UCharMgr& viewer = *UCharMgr::inst();
    viewer.m_on_after_update_char = nullptr;
    viewer.Release();
    viewer.ToggleCamera(true);
}

// The flag is cleared in the same step that reads it, so one request leads to one save.
void SavePartyIfDue() {
    if (std::exchange(Player().parties.m_b_need_save_party_after_battle, false)) Player().Save();
}

}  // namespace

// Finishing.

void PresenterMotionHandleBase::OnFinishBattle() {
    m_input_hold.emplace();
    m_while_fighting.Stop();
    Start(*this, CoFinishBattle());
}

Routine PresenterMotionHandleBase::CoFinishBattle() {
    // The result is copied before the first wait, because the engine has recycled its battle by
    // the time of a close.
    const bool is_win = Caster().m_result() == BATTLE_RESULT::WIN;
    ClearScreens(is_win);
    co_await Mode().CoFinish(is_win);
    // A result screen or a tutorial has the input from here on; a battle that is being left holds it anew.
    if (BattleMgr::inst()->m_b_is_opened) m_input_hold.reset();
}

// Closing. The engine has recycled its battle by now.

void PresenterMotionHandleBase::OnCloseBattle() {
    // Has to come before Start, or it would stop the closing routine as well. A step or a finish
    // still under way ends here instead of waking up in a view that is being taken down.
    StopRoutines(*this);
    m_input_hold.emplace();
    Start(*this, IsForTools() ? CoCloseBattleForTotalEdit() : CoCloseBattle());
}

// The order matters: motions stop first, a map still loading is waited for, then the stage is
// emptied, and the next battle or state comes last, after input and touches are back.
Routine PresenterMotionHandleBase::CoCloseBattle() {
    BattleMgr& battle = *BattleMgr::inst();
    CloseMotions();
    SavePartyIfDue();
    ShowTouches(false);
    co_await Wait::EndOfFrame();
    if (m_map_loading) co_await *m_map_loading;

    ReleaseViewer();
    MMapMgr::inst()->Close();
    CloseStage();
    ShowBattlePanel(GAME_PANEL_TYPE::CHAIN, false);
    PutEditorAway();
    // A reopened battle is about to be played again, so its map stays loaded and its series is
    // kept; the cut-in atlas of the last battle is dropped instead.
    if (!battle.m_b_is_reopened_battle) {
        // When the next state is another lane battle the series goes on, so it must outlive this
        // close.
        if (GameStates::Get().m_state_after_battle != GAME_STATE_TYPE::LaneBattleState) battle.chainBattle.Recycle();
        BlurBehindPopUps(true);
        MMapMgr::inst()->UnLoadCurrentMap();
    } else if (CutinPanel* cutin = FindPanel<CutinPanel>()) {
        cutin->UnloadCutinAtlas(battle.m_last_battle_param);
    }
    Kiln::PoolMgr::inst()->UnLoadDeactives();
    co_await Wait::EndOfFrame();

    ShowTouches(true);
    m_input_hold.reset();
    // Read before OnClosed, so that the choice below doesn't hang on what that call resets.
    const bool is_abandoned = battle.IsAbandoned();
    battle.OnClosed();
    // Reopening comes first, even for an abandoned battle. One that is abandoned and not reopened
    // forwards to no state here.
    if (battle.m_b_is_reopened_battle) {
        battle.OpenBattle(battle.m_last_battle_param, battle.m_mode);
    } else if (!is_abandoned) {
        ForwardState(GameStates::Get().m_state_after_battle, battle.m_next_step);
    }
}

// The tools' close saves no party, reopens nothing and always unloads the map. The hook is called
// last, when the battle manager has already been told.
Routine PresenterMotionHandleBase::CoCloseBattleForTotalEdit() {
    CloseMotions();
    co_await Wait::EndOfFrame();
    if (m_map_loading) co_await *m_map_loading;
    MMapMgr::inst()->Close();
    CloseStage();
    Kiln::PoolMgr::inst()->UnLoadDeactives();
    MMapMgr::inst()->UnLoadCurrentMap();
    co_await Wait::EndOfFrame();
    m_input_hold.reset();
    BattleMgr::inst()->OnClosed();
    BattleHooks::on_tools_battle_closed();
}

void PresenterMotionHandleBase::CloseMotions() {
    MSkillMgr::inst()->Close();
    MMapMgr::inst()->HideBlackBoard();
    ShowInterface(true);
}

void PresenterMotionHandleBase::CloseStage() {
    Kiln::SoundMgr& sounds = *Kiln::SoundMgr::inst();
    if (const Ref<StageBattlePanel> screen = FindPanel<StageBattlePanel>()) screen->OnCloseBattle();
    m_l_reserve_active_need_update.clear();
    // The exchange leaves the name empty, so a second close doesn't unload the same sound twice.
    if (!m_appear_motion_char_sound.empty()) sounds.UnloadEfx(std::exchange(m_appear_motion_char_sound, {}));
    for (Tile* tile : GridMgr::inst()->m_l_tile) tile->Close();
    MaterialMgr::inst()->Close();
    MCharMgr::inst()->Close();
    Kiln::EffectMgr::inst()->Close();
    DamageTextMgr::inst()->Close();
    sounds.Close();
    ProjectileMgr::inst()->Close();
    // Must precede the reset of the time scale, since a tween left running could overwrite it
    // again.
    Tweens::KillAll();
    // A slow motion has gone on writing the time scale until now.
    GlobalApp::inst()->ChangeTimeScale(1);
    sounds.StopBgm();
}
