/*
 * Runs the battle on show on one caster and computes others on a second. Opening first computes
 * the record on automatic play and only then opens it for show; OnLoaded or OnOpenFailed settles
 * the job that the caller awaits. Closing has two halves: Close stops the stepping and closes the
 * caster, and OnClosed, once the view is gone, lets another battle open. The flags for opened,
 * loaded and closing decide which calls get through in between.
 */
#include "battle/view/battle_mgr.h"

#include "base/log.h"
#include "battle/skills/all_skills.h"
#include "battle/view/battle_mode.h"
#include "battle/view/battle_report.h"
#include "battle/view/handles/collect_motion_handle.h"
#include "battle/view/handles/dummy_motion_handle.h"
#include "battle/view/handles/presenter_motion_handle_base.h"
#include "battle/view/map/m_map_mgr.h"
#include "battle/view/on_show.h"
#include "battle/view/overlay/damage_text_mgr.h"
#include "battle/view/overlay/stagebattle_hp_wdgt.h"
#include "platform/draw/camera.h"
#include "platform/tween/tweens.h"
#include "platform/widgets/panel.h"
#include "state/game_states.h"
#include "state/global_app.h"
#include "state/present.h"
#include "ui/assistant_panel.h"
#include "ui/dialog.h"
#include "ui/interface.h"
#include "ui/loading.h"
#include "ui/panel_type.h"

REGISTER_COMPONENT(BattleMgr);

namespace {

constexpr UiText CANNOT_BE_SHOWN{4050};
constexpr std::string_view HP_BAR = "wdgt_stagebattle_hp";

}  // namespace

// The collecting handle is built from m_headless, so the class must go on declaring the casters
// before the handles: members are built in the order of their declaration.
BattleMgr::BattleMgr()
    : m_bc(BattleEngine::AllSkills()),
      m_headless(BattleEngine::AllSkills()),
      m_mh_collect(std::make_unique<BattleEngine::CollectMotionHandle>(m_headless)),
      m_mh_dummy(std::make_unique<BattleEngine::DummyMotionHandle>(*this)) {}

// Stands here because the header only forward-declares the handles that the unique_ptrs own, and
// deleting them takes the complete types.
BattleMgr::~BattleMgr() = default;

Job<bool> BattleMgr::OpenBattle(BattleOpenParam param, const BattleMode* mode) {
    const Job<bool> opening;
    if (m_b_is_opened || m_is_closing) {
        opening.Finish(false);
        return opening;
    }
    // Stored only past the check above, so a refused call can't displace the job that the battle
    // already open may still have to finish.
    m_opening = opening;
    m_mode = mode ? mode : &ModeOf(param.state_after_battle);
    m_next_step = {};
    // Also a record that is refused closes by way of it.
    m_bc.m_motion_handle = HandleFor(param);
    // Set before anything below can throw: after a refusal the dialog of OnOpenFailed closes only
    // a battle that counts as opened.
    m_b_is_opened = m_b_is_auto_next_turn = true;
    try {
        // Comes before Count, so a record that throws here isn't counted into the chain. It works
        // on a copy, and the collecting handle set there doesn't reach the record opened below.
        CollectSkillHistory(param);
        chainBattle.Count(*m_mode, param);
        Prepare(param, m_bc.m_motion_handle);
        m_last_battle_param = param;
        m_bc.Open(param);
        ToggleAutoBattle(false);
    } catch (const BattleEngine::BadOpenRecord& refusal) {
        Log::Exception(refusal);
        OnOpenFailed();
    }
    return opening;
}

BattleEngine::IMotionHandle* BattleMgr::HandleFor(const BattleOpenParam& param) const {
    // This wins over the rule: a raid of which only the result is wanted gets the dummy handle,
    // not the raid's.
    if (param.b_only_result) return m_mh_dummy.get();
    return param.rule == BattleRule::RAID ? m_umh_raid.Get() : m_umh_pns.Get();
}

// Changes the record in place, so callers pass their own copy. The state after the battle is
// global: a battle that is only computed sets it too.
void BattleMgr::Prepare(BattleOpenParam& param, BattleEngine::IMotionHandle* handle) {
    param.game_data = &Tables();
    param.handle = handle;
    GameStates::Get().m_state_after_battle = param.state_after_battle;
}

void BattleMgr::OnLoaded() {
    // Goes up before the job finishes, since whoever awaits the job may call CloseBattle or
    // ReOpenBattle at once, and both do nothing without it.
    m_b_is_load_complete = true;
    m_opening.Finish(true);
}

void BattleMgr::OnOpenFailed() {
    m_b_is_reopened_battle = false;
    m_opening.Finish(false);
    ClearLoading();
    Dialog::Warn(CANNOT_BE_SHOWN).Then(this, [this](int) {
        // The dialog may stand for long, and the battle may have been abandoned meanwhile.
        if (!m_b_is_opened) return;
        // Close and not CloseBattle, which would do nothing for a battle that never finished
        // loading.
        ShowLoading(LoadingImgType::loading).Then(this, &BattleMgr::Close);
    });
}

bool BattleMgr::IsLoadComplete() const {
    return m_b_is_load_complete && MMapMgr::inst()->IsLoadComplete();
}

Ref<PresenterMotionHandleBase> BattleMgr::curPresenterMotionHandle() const {
    return dynamic_cast<PresenterMotionHandleBase*>(m_bc.m_motion_handle);
}

// Closing.

void BattleMgr::ReOpenBattle() {
    // During a close Close itself would do nothing, but the flag below would already be up and
    // change what that close is taken for.
    if (!m_b_is_load_complete || m_is_closing) return;
    m_b_is_reopened_battle = true;
    Close();
}

void BattleMgr::CloseBattle() {
    if (m_b_is_load_complete) Close();
}

Job<> BattleMgr::AbandonBattle() {
    // A second call during the same close gets the first call's job, so both callers are released
    // together.
    const Job<> gone = m_abandoning.value_or(Job<>());
    if (!IsAnyOpen() && !m_is_closing) {
        gone.Finish();
        return gone;
    }
    m_abandoning = gone;
    m_b_is_reopened_battle = false;
    m_opening.Finish(false);
    // If a close is already under way this returns at once; m_abandoning then marks that close as
    // abandoned, and OnClosed finishes the job.
    Close();
    return gone;
}

// One that the tools have opened straight on the caster doesn't count as opened.
bool BattleMgr::IsAnyOpen() const {
    return !m_is_closing && (m_b_is_opened || m_b_is_load_complete);
}

void BattleMgr::Close() {
    if (!IsAnyOpen()) return;
    m_is_closing = true;
    for (StagebattleHpWdgt* bar : m_l_char_hp) {
        if (bar) bar->Close();
    }
    // Ends a CoNextStep that still waits for its frame or for the end of a pause. Left running, it
    // would call TokenOver on a closed caster.
    StopRoutines(*this);
    ResumeBattle();
    m_b_is_opened = m_b_is_auto_next_turn = m_b_is_auto_battle = false;
    m_bc.Close();
    GlobalApp::inst()->ChangeTimeScale(1);
}

void BattleMgr::OnClosed() {
    m_b_is_load_complete = m_is_closing = false;
    // The flags are down and m_abandoning is empty before the job finishes, so whoever awaited it
    // can open another battle straight away.
    if (const auto gone = std::exchange(m_abandoning, std::nullopt)) gone->Finish();
}

// Stepping.

void BattleMgr::MotionEnd() {
    m_bc.Report().OnMotionEnd();
}

void BattleMgr::StepOver() {
    Start(*this, CoNextStep());
}

Routine BattleMgr::CoNextStep() {
    co_await Wait::NextFrame();
    // Asked after the frame has passed, so a pause that began in the meantime still holds the step
    // back.
    co_await Wait::Until([this] { return !IsPaused(); });
    m_bc.TokenOver();
}

void BattleMgr::ToggleAutoBattle(bool isAuto) {
    // Writes two flags that must agree: the caster's, and the manager's, which computed battles
    // read and clear.
    m_b_is_auto_battle = m_bc.m_b_is_auto_battle() = isAuto;
}

void BattleMgr::PauseBattle() {
    if (IsPaused()) return;
    // The halt is itself the mark of the pause: IsPaused asks only whether it is there.
    m_pause.emplace();
    Tweens::SetRealTimeByDefault(true);
    Tweens::PauseAll();
    DamageTextMgr::inst()->SetVisible(false);
}

// A close-up may also begin in the very frame of the pause. The tools pause without a question, to look at one.
void BattleMgr::OnLateFrame() {
    if (!IsPaused() || InterfaceCamera().GetNode().IsActive() || !GroundOfPopUps().IsActive()) return;
    m_interrupts_close_up = true;
    InterruptCloseUp(true);
}

void BattleMgr::ResumeBattle() {
    if (!IsPaused()) return;
    m_pause.reset();
    // Undoes the interruption only if OnLateFrame made one. The pause has been reset by now, so
    // OnLateFrame won't make another.
    if (std::exchange(m_interrupts_close_up, false)) InterruptCloseUp(false);
    Tweens::SetRealTimeByDefault(false);
    Tweens::ResumeAll();
    DamageTextMgr::inst()->SetVisible(true);
}

// Battles that are only computed.

BattleEngine::BATTLE_RESULT BattleMgr::Compute(const BattleOpenParam& param, bool is_auto) {
    // Whoever has switched it on meant this battle only.
    m_b_is_auto_battle = false;
    m_headless.Recycle();
    m_headless.m_b_is_auto_battle() = is_auto;
    m_headless.m_b_battle_log = m_b_battle_log;
    // Leaves the caster open, since a summary may still be read from it. Closing it is up to
    // whoever calls Compute.
    return m_headless.GetOnlyResult(param);
}

void BattleMgr::CollectSkillHistory(BattleOpenParam param) {
    Prepare(param, m_mh_collect.get());
    m_last_battle_result = Compute(param, true);
    m_headless.Close();
}

HeadlessResult BattleMgr::GetOnlyResult(BattleOpenParam param, const BattleMode& mode) {
    Prepare(param, nullptr);
    HeadlessResult outcome;
    // The flag is passed by value before Compute clears it, so automatic play that was on still
    // holds for this one battle.
    outcome.result = Compute(param, m_b_is_auto_battle);
    outcome.summary = SummaryOf(m_headless, mode, true);
    m_headless.Close();
    return outcome;
}

BattleEngine::BATTLE_RESULT BattleMgr::GetOnlyResult(BattleOpenParam param) {
    m_b_battle_log = false;
    Prepare(param, param.handle);
    const BattleEngine::BATTLE_RESULT result = Compute(param, true);
    m_headless.Close();
    return result;
}

protos::BattleSummary BattleMgr::GetBattleSummary() const {
    return SummaryOf(m_bc, Mode(), false);
}

// HP bars.

Ref<StagebattleHpWdgt> BattleMgr::GetAvailableHpBar() {
    for (StagebattleHpWdgt* bar : m_l_char_hp) {
        if (bar && !bar->IsOpen()) return bar;
    }
    return m_l_char_hp.emplace_back(CreateWidget<StagebattleHpWdgt>(HP_BAR, &hpBarPanel->GetNode()));
}

Ref<StagebattleHpWdgt> BattleMgr::GetHpWidget(int char_inst_id) const {
    for (StagebattleHpWdgt* bar : m_l_char_hp) {
        // IsOpen comes before Target, so a closed bar in the pool isn't matched by a character it
        // had before.
        if (bar && bar->IsOpen() && bar->Target()->instanceId == char_inst_id) return bar;
    }
    return nullptr;
}

void BattleMgr::ToggleHpBarAll(bool b_on) const {
    for (StagebattleHpWdgt* bar : m_l_char_hp) {
        if (bar && bar->IsOpen()) bar->SetVisible(b_on);
    }
}
