// The end of a shown battle: the way to its result, and taking the view down.

#include <algorithm>
#include <ranges>

#include "battle/view/battle_mgr.h"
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
#include "net/modes/dungeon_requests.h"
#include "net/modes/solo_raid_requests.h"
#include "platform/tween/tweens.h"
#include "platform/widgets/panel.h"
#include "protocol/result_codes.h"
#include "state/game_states.h"
#include "state/global_app.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "ui/dialog.h"
#include "ui/interface.h"
#include "ui/loading.h"
#include "ui/notices/notice_mgr.h"
#include "ui/panel_type.h"
#include "ui/tooltip.h"

namespace {

using BattleHooks::Story;

constexpr UiText RAID_CLOSED_TITLE{1933};
constexpr UiText RAID_CLOSED{1934};
constexpr UiText DUNGEON_CLOSED{3188};
constexpr std::string_view EXIT_REFUSED = "DungeonExitResponse is Not OK\n Move To ChapterMap , result : {0}";

// The real time between the end of a stage and its report.
constexpr float BREATH_SECONDS = 0.5f;

void PutEditorAway() {
    DrawBattlePanel(GAME_PANEL_TYPE::PARTY_EDIT, true);
    ShowBattlePanel(GAME_PANEL_TYPE::PARTY_EDIT, false);
}

// They stand in their own colours, and cheer.
void CelebrateWinners(BE_CHAR_SIDE winners) {
    for (const BeChar* bchar : Caster().m_world.Chars(winners)) {
        MChar* view = ViewOf(bchar);
        if (!view || !bchar->m_b_is_in_battle || bchar->isCompletelyDead()) continue;
        view->ResetColor();
        MaterialMgr::inst()->Reset(*view);
        view->AnimatePlay(ANIM_TYPE::win);
    }
}

void ClearScreens(bool is_win) {
    PutEditorAway();
    Fight().controls->m_b_enable_back_btn = false;
    HideTooltip();
    NoticeMgr::inst()->ClearAllNotice();
    CloseAllAbove(GAME_PANEL_TYPE::STAGE_BATTLE);
    CelebrateWinners(is_win ? BE_CHAR_SIDE::ALLY : BE_CHAR_SIDE::ENEMY);
    BlurBehindPopUps(true);
    DamageTextMgr::inst()->SetVisible(false);
    ShowBattlePanel(GAME_PANEL_TYPE::STAGE_BATTLE, false);
    if (const Panel* bars = BattleMgr::inst()->hpBarPanel) bars->GetNode().SetActive(false);
    GlobalApp::inst()->ChangeTimeScale(1, true);
}

Routine CoTellStories(GAME_STATE_TYPE state) {
    std::vector stories = {Story::BATTLE_CLEAR, Story::BATTLE_END};
    std::erase_if(stories, [&](Story story) { return !BattleHooks::has_story(story, state); });
    if (stories.empty()) co_return;
    const MMapMgr& map = *MMapMgr::inst();
    map.ChangeCameraCulllingForStory(true);
    map.TogglePostProcess(false);
    for (const Story story : stories) co_await BattleHooks::play_story(story, state);
    map.ChangeCameraCulllingForStory(false);
    co_await HideLoading();
}

// The result screen takes the loading screen away when it has come.
Routine CoBlurForResult() {
    MMapMgr::inst()->TogglePostProcess(false);
    co_await ShowLoading(LoadingImgType::loading_blur_force);
}

void PushResult() {
    ShowBattlePanel(GAME_PANEL_TYPE::STAGE_CHAIN, false);
    PushPanel(GAME_PANEL_TYPE::BATTLE_RESULT, As::POP_UP);
}

Routine CoLeave() {
    co_await ShowLoading(LoadingImgType::loading);
    BattleMgr::inst()->CloseBattle();
}

// A report that has not arrived has been told of already.
Routine CoLeaveUnreported(Outcome outcome) {
    const ResultCode code = outcome.TakeCode();
    if (!outcome.IsGivenUp()) co_await Dialog::Tell(Text::Fill(EXIT_REFUSED, code));
    BattleMgr::inst()->CloseBattle();
}

StageReport ReportOfStage() {
    const BattleMgr& battle = *BattleMgr::inst();
    return {.stage_id = Caster().m_n_stage_db_id(),
            .seed = Caster().RandomSeed(),
            .stars = Caster().GetStarCount(),
            .summary = battle.GetBattleSummary(false),
            .chain_options = battle.chainBattle.active ? battle.chainBattle.m_options : ChainOption::NONE};
}

bool HasResultScreen() {
    return Player().m_save_points.CheckTutorial(GameData::TutorialType::LOGIN);
}

void ReleaseViewer() {
    UCharMgr& viewer = *UCharMgr::inst();
    viewer.m_on_after_update_char = nullptr;
    viewer.Release();
    viewer.ToggleCamera(true);
}

void SavePartyIfDue() {
    if (std::exchange(Player().parties.m_b_need_save_party_after_battle, false)) Player().Save();
}

}  // namespace

// Finishing.

void PresenterMotionHandleBase::OnFinishBattle() {
    m_input_hold.emplace();
    BeforeFinish();
    Start(*this, CoFinishBattle());
}

Routine PresenterMotionHandleBase::CoFinishBattle() {
    const bool is_win = Caster().m_result() == BATTLE_RESULT::WIN;
    ClearScreens(is_win);
    switch (const GAME_STATE_TYPE state = GameStates::Get().m_state_after_battle) {
        case GAME_STATE_TYPE::WorldState:
        case GAME_STATE_TYPE::EventState:
            if (is_win) co_await CoTellStories(state);
            co_await Wait::RealSeconds(BREATH_SECONDS);
            co_return co_await CoExitDungeon(is_win);
        case GAME_STATE_TYPE::RuneState: co_return co_await CoExitDungeon(is_win);
        case GAME_STATE_TYPE::SoloRaidState: co_return co_await CoExitRaid(is_win);
        case GAME_STATE_TYPE::ArenaState:
            if (IsReplay()) co_return co_await CoLeave();
            co_await CoBlurForResult();
            BattleHooks::fill_result({.is_win = is_win});
            co_return PushResult();
        case GAME_STATE_TYPE::CrusadeState:
            co_await CoBlurForResult();
            BattleHooks::fill_result({.is_win = is_win});
            co_return PushResult();
        default: MMapMgr::inst()->ToggleMapCamera(false); co_await CoLeave();
    }
}

Routine PresenterMotionHandleBase::CoExitDungeon(bool is_win) {
    co_await ShowLoading(LoadingImgType::Progress);
    const Request<StageResult> request = ReqDungeonExitRequest(ReportOfStage());
    // Only at the very moment of the answer is the experience still as it was.
    request.Then(this, [is_win](const Answer<StageResult>& answer) {
        const bool is_wanted = BattleMgr::inst()->m_b_is_opened && HasResultScreen();
        if (answer && is_wanted) BattleHooks::fill_result({.is_win = is_win, .stage = &*answer});
    });
    const Answer<StageResult> answer = co_await request;
    HideLoading();
    if (answer.Take(ResultCode::DUNGEON_NOT_NOW)) {
        co_await Dialog::Tell(DUNGEON_CLOSED);
        co_await CoLeave();
    } else if (!answer) {
        co_await CoLeaveUnreported(answer);
    } else if (HasResultScreen()) {
        co_await CoBlurForResult();
        PushResult();
    } else {
        MMapMgr::inst()->TogglePostProcess(false);
        m_input_hold.reset();
        GameStates::Get().m_b_first_battle_reported = true;
    }
}

Routine PresenterMotionHandleBase::CoExitRaid(bool is_win) {
    const BeChar& boss = *Caster().m_l_enemies().front();
    const int64_t score = int64_t{boss.m_stat_max_HP} - boss.m_stat_cur_HP;
    co_await ShowLoading(LoadingImgType::Progress);
    const auto rewards =
        co_await ReqSoloRaidExit(score, Caster().RandomSeed(), is_win, BattleMgr::inst()->GetBattleSummary(false));
    HideLoading();
    if (rewards.Take(ResultCode::SOLORAID_NOT_NOW)) co_return co_await CoLeaveClosedRaid();
    if (!rewards) co_return co_await CoLeaveUnreported(rewards);
    co_await CoBlurForResult();
    BattleHooks::fill_result({.is_win = is_win, .raid_score = score, .raid_rewards = *rewards ? &**rewards : nullptr});
    PushResult();
}

Routine PresenterMotionHandleBase::CoLeaveClosedRaid() {
    co_await Dialog::Tell(RAID_CLOSED_TITLE, RAID_CLOSED);
    co_await CoLeave();
}

// Closing. The engine has recycled its battle by now.

void PresenterMotionHandleBase::OnCloseBattle() {
    StopRoutines(*this);
    m_input_hold.emplace();
    Start(*this, IsForTools() ? CoCloseBattleForTotalEdit() : CoCloseBattle());
}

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
    if (!battle.m_b_is_reopened_battle) {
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
    const bool is_abandoned = battle.IsAbandoned();
    battle.OnClosed();
    if (battle.m_b_is_reopened_battle) {
        battle.OpenBattle(battle.m_last_battle_param);
    } else if (!is_abandoned) {
        BattleHooks::forward_state(GameStates::Get().m_state_after_battle);
    }
}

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
    if (!m_appear_motion_char_sound.empty()) sounds.UnloadEfx(std::exchange(m_appear_motion_char_sound, {}));
    for (Tile* tile : GridMgr::inst()->m_l_tile) tile->Close();
    MaterialMgr::inst()->Close();
    MCharMgr::inst()->Close();
    Kiln::EffectMgr::inst()->Close();
    DamageTextMgr::inst()->Close();
    sounds.Close();
    ProjectileMgr::inst()->Close();
    Tweens::KillAll();
    // A slow motion has gone on writing the time scale until now.
    GlobalApp::inst()->ChangeTimeScale(1, true);
    sounds.StopBgm();
}
