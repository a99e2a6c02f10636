// The fixture for tests of battles that are shown.
#pragma once

#include <gmock/gmock.h>

#include "battle/view/battle_mgr.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/hooks.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "battle/view/on_show.h"
#include "platform/loop/clock.h"
#include "state/game_states.h"
#include "state/global_app.h"
#include "tests/battle/support/sample_battles.h"
#include "tests/drive/driver.h"
#include "tests/support/hook_loan.h"
#include "ui/input_lock.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/panels.h"

// The whole client of a veteran, in which a test opens battles past the party editor. A close only notes the state that
// it leads to.
class ShownBattleTest : public testing::Test {
protected:
    using BattleOpenParam = BattleEngine::BattleOpenParam;

    static constexpr double LONGEST_BATTLE = 1200;

    explicit ShownBattleTest(Driver::Setup setup = {}) : player(std::move(setup)) {
        player.Enter("veteran");
        battle = BattleMgr::inst();
        skills = MSkillMgr::inst();
        forwarded.clear();
    }
    void TearDown() override { player.CheckSoFar(); }

    // Opens a battle, and gives whether it was loaded.
    bool Open(BattleOpenParam param, GAME_STATE_TYPE state_after = GAME_STATE_TYPE::LaneBattleState) {
        param.state_after_battle = state_after;
        if (param.randomSeed == 0) param.randomSeed = 7;
        if (state_after == GAME_STATE_TYPE::WorldState) {
            GameStates::Get().world.m_n_current_stage_id = param.stage_db_id;
        }
        const Job<bool> opening = battle->OpenBattle(param);
        return player.RunUntil([&] { return opening.IsDone(); }, 10) && opening.Result();
    }
    // Opens it and starts it on automatic play.
    void Begin(BattleOpenParam param, GAME_STATE_TYPE state_after = GAME_STATE_TYPE::LaneBattleState) {
        ASSERT_TRUE(Open(std::move(param), state_after));
        battle->ToggleAutoBattle(true);
        battle->MotionEnd();
    }
    [[nodiscard]] bool Until(const std::function<bool()>& holds) { return player.RunUntil(holds, LONGEST_BATTLE); }
    [[nodiscard]] bool UntilClosed() {
        const size_t before = forwarded.size();
        return Until([&] { return forwarded.size() > before; });
    }

    inline static std::vector<GAME_STATE_TYPE> forwarded;
    Driver player;
    Ref<BattleMgr> battle;
    Ref<MSkillMgr> skills;

private:
    static void Forward(GAME_STATE_TYPE state) {
        forwarded.push_back(state);
        LoadingImgMgr::inst()->ClearModalLoadingScreen();
    }

    HookLoan<BattleHooks::forward_state> m_flow{Forward};
};
