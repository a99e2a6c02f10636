// The manager of battles, shown or only computed:
//
//     if (co_await BattleMgr::inst()->OpenBattle(param)) BattleMgr::inst()->MotionEnd();
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "battle/engine/battle_caster.h"
#include "battle/view/chain_battle.h"
#include "core/single_ton.h"
#include "platform/loop/clock.h"
#include "platform/routine/job.h"
#include "protocol/battle_summary.h"

class BattleMode;
class Panel;
class PresenterMotionHandleBase;
class StagebattleHpWdgt;

namespace BattleEngine {
class CollectMotionHandle;
class DummyMotionHandle;
}  // namespace BattleEngine

// What a battle that was only computed came to.
struct HeadlessResult {
    BattleEngine::BATTLE_RESULT result{};
    // Of both sides.
    protos::BattleSummary summary;
};

// The engine takes one step, reports it to a motion handle and stands still; when the motion is over, MotionEnd lets it
// take the next, a frame later. Battles that are only computed have a caster of their own, and so never disturb the one
// on show. The state after the battle stands in GameStates.
class BattleMgr : public Kiln::SingleTon<BattleMgr> {
public:
    COMPONENT(BattleMgr, SingleTon);

    using BattleOpenParam = BattleEngine::BattleOpenParam;

    BattleMgr();
    ~BattleMgr() override;

    // Opens a battle, with automatic play off. The job gives true when it is loaded: the caller then starts it with
    // MotionEnd, unless it is a tutorial's or a re-opened one. It gives false while another is open, and when this one
    // can't be shown; of that the player is told, and led to the state after the battle. Without a mode it is that of
    // the state after it.
    Job<bool> OpenBattle(BattleOpenParam param, const BattleMode* mode = nullptr);
    // Closes the battle and opens `m_last_battle_param`, on the same map.
    void ReOpenBattle();
    // Closes it and goes to the state after the battle. Before it is loaded, and during a close, this does nothing.
    void CloseBattle();
    // Closes it at any stage, for a caller who then enters a state itself. The job ends when the view is gone.
    Job<> AbandonBattle();
    bool IsLoadComplete() const;

    // The motion on show is over.
    void MotionEnd();
    // Has the engine take its next step in the next frame.
    void StepOver();
    void ToggleAutoBattle(bool isAuto);

    // It stands still, and whatever asks the player something meanwhile is seen, also in the middle of a close-up.
    void PauseBattle();
    void ResumeBattle();
    bool IsPaused() const { return m_pause.has_value(); }

    // Computes a battle of a mode, on automatic play if that is on, and switches it off. Both throw BadOpenRecord.
    HeadlessResult GetOnlyResult(BattleOpenParam param, const BattleMode& mode);
    // For the tools: always on automatic play, with the caller's handle, and from then on without the battle log.
    BattleEngine::BATTLE_RESULT GetOnlyResult(BattleOpenParam param);
    // The player's side of the battle on show.
    protos::BattleSummary GetBattleSummary() const;

    BattleEngine::BattleCaster& battleCaster() { return m_bc; }
    // Whether a character is the last main target of its side.
    bool IsLastEnemy(int bChar_inst_id) { return bChar_inst_id == m_bc.m_n_last_target_instance_id(); }
    // The handle of the battle, if that is shown.
    Ref<PresenterMotionHandleBase> curPresenterMotionHandle() const;
    // What the battle that was opened last will need.
    const BattleEngine::CollectMotionHandle& collected() const { return *m_mh_collect; }

    // HP bars. A free one of the pool, which grows when all are in use.
    Ref<StagebattleHpWdgt> GetAvailableHpBar();
    // The open bar of a character, or none.
    Ref<StagebattleHpWdgt> GetHpWidget(int char_inst_id) const;
    void ToggleHpBarAll(bool b_on) const;

    // For the view: the battle is loaded; it can't be shown; and its view is gone.
    void OnLoaded();
    void OnOpenFailed();
    void OnClosed();
    // Whether the close under way leads to no state.
    bool IsAbandoned() const { return m_abandoning.has_value(); }

    ChainBattle chainBattle;
    // Mode() reads it.
    const BattleMode* m_mode = nullptr;
    // What follows the battle, in place of the entry into the state after it. A battle that opens has none yet.
    std::function<void()> m_next_step;
    // As it was opened. A series edits its seed and its allies before ReOpenBattle.
    BattleOpenParam m_last_battle_param;
    // What it comes to on automatic play.
    BattleEngine::BATTLE_RESULT m_last_battle_result{};
    // Off, the end of a motion leads to no step: so a tutorial holds the battle.
    bool m_b_is_auto_next_turn = false;
    bool m_b_is_auto_battle = false;
    bool m_b_is_opened = false;
    bool m_b_is_load_complete = false;
    bool m_b_is_reopened_battle = false;
    bool m_b_battle_log = true;
    bool battleUiActive = true;
    float FIELD_DEFAULT(m_f_start_battle_zoom_amount, 37);
    Ref<Panel> hpBarPanel;
    Ref<PresenterMotionHandleBase> FIELD(m_umh_pns);
    Ref<PresenterMotionHandleBase> FIELD(m_umh_raid);

private:
    void OnLateFrame() override;
    void Prepare(BattleOpenParam& param, BattleEngine::IMotionHandle* handle);
    BattleEngine::BATTLE_RESULT Compute(const BattleOpenParam& param, bool is_auto);
    void CollectSkillHistory(BattleOpenParam param);
    BattleEngine::IMotionHandle* HandleFor(const BattleOpenParam& param) const;
    bool IsAnyOpen() const;
    void Close();
    Routine CoNextStep();

    BattleEngine::BattleCaster m_bc;
    BattleEngine::BattleCaster m_headless;
    std::unique_ptr<BattleEngine::CollectMotionHandle> m_mh_collect;
    std::unique_ptr<BattleEngine::DummyMotionHandle> m_mh_dummy;
    std::vector<Ref<StagebattleHpWdgt>> m_l_char_hp;

    Job<bool> m_opening;
    std::optional<Job<>> m_abandoning;
    bool m_is_closing = false;
    std::optional<Clock::Halt> m_pause;
    bool m_interrupts_close_up = false;
};

// The caster of the battle on show.
inline BattleEngine::BattleCaster& Caster() {
    return BattleMgr::inst()->battleCaster();
}
