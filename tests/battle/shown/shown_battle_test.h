// The fixture for tests of battles that are shown.
#pragma once

#include <gmock/gmock.h>

#include "battle/view/battle_mgr.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "battle/view/on_show.h"
#include "features/common/states/game_state_mgr.h"
#include "platform/loop/clock.h"
#include "state/game_states.h"
#include "state/global_app.h"
#include "tests/battle/support/sample_battles.h"
#include "tests/drive/driver.h"
#include "ui/input_lock.h"
#include "ui/loading.h"
#include "ui/panels.h"

// Stands in for a state to which a battle leads, and only notes that it has been entered.
class NotedState : public AssistantGameState {
public:
    COMPONENT(NotedState, AssistantGameState);

    void OnEnter(GAME_STATE_TYPE) override {
        entered.push_back(GameStates::Get().CurState);
        ClearLoading();
    }

    inline static std::vector<GAME_STATE_TYPE> entered;
};

inline const ComponentClass& NotedState::GetClass() const {
    return Component::Describe<NotedState>();
}

// The whole client of a veteran, in which a test opens battles past the party editor. The states after them are noted,
// and open no screen.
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

    // Has the next way into a state only noted.
    static void OnlyNote(GAME_STATE_TYPE state) {
        Node& states = GameStateMgr::inst()->GetNode();
        const std::string name = Text::Fill("{0}", state);
        states.FindChild(name)->Destroy();
        Node::Create(name, &states)->Add<NotedState>();
    }
    // Opens a battle, and gives whether it was loaded.
    bool Open(BattleOpenParam param, GAME_STATE_TYPE state_after = GAME_STATE_TYPE::LaneBattleState) {
        param.state_after_battle = state_after;
        OnlyNote(state_after);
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

    std::vector<GAME_STATE_TYPE>& forwarded = NotedState::entered;
    Driver player;
    Ref<BattleMgr> battle;
    Ref<MSkillMgr> skills;
};
