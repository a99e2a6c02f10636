// The handle of a battle that is opened for its result only.
#pragma once

#include "battle/engine/motion_handle.h"

class BattleMgr;

namespace BattleEngine {

// Shows nothing: it hands each step back at once, so that the battle takes one a frame, and closes it at its end.
class DummyMotionHandle final : public IMotionHandle {
public:
    explicit DummyMotionHandle(BattleMgr& manager) : m_manager(manager) {}

    void OnLog(std::string_view text) override;
    void OnOpenBattle() override;
    void OnCloseBattle() override;
    void OnFinishBattle() override;
    void OnBegin(int inst_id) override;
    void OnMotionEnd() override;

    void OnStartBattle() override { OnMotionEnd(); }
    void OnRoundStart() override { OnMotionEnd(); }
    void OnDotMotion(std::span<const MDamageDesc>, std::span<const int>) override { OnMotionEnd(); }
    void OnSkill(MSkillDesc&) override { OnMotionEnd(); }
    void OnFailCastActiveSkill(BeASkillBase&) override { OnMotionEnd(); }
    void OnTurnEnd(int, std::span<const MDamageDesc>) override { OnMotionEnd(); }
    void OnDisAppear(std::span<BeChar* const>) override { OnMotionEnd(); }
    void OnSkip() override { OnMotionEnd(); }

private:
    BattleMgr& m_manager;
};

}  // namespace BattleEngine
