// The fixture of the engine's tests.
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "battle/engine/statuses/special_statuses.h"
#include "tests/battle/support/test_battle.h"
#include "tests/battle/support/trial_battles.h"
#include "tests/support/log_capture.h"

namespace BattleEngine {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Status = AlteredStatusType;
using Trigger = BE_SKILL_TYPE;

constexpr BE_CHAR_SIDE ALLY = BE_CHAR_SIDE::ALLY;
constexpr BE_CHAR_SIDE ENEMY = BE_CHAR_SIDE::ENEMY;

// A battle with the trial skills. An error in the log fails the test, unless the test has taken it.
class EngineTest : public testing::Test, public TestBattle {
protected:
    EngineTest() : TestBattle(TrialSkills()) {}
    ~EngineTest() override { EXPECT_THAT(TakeErrors(), IsEmpty()); }

    // One against one, face to face in the middle row.
    void OpenDuel(Fighter ally = {}, Fighter enemy = {}) {
        ally.at = {4, 1};
        enemy.at = {5, 1};
        Open({ally}, {enemy});
    }

    // Who begins the next turns.
    std::vector<int> NextTurns(size_t count) {
        std::vector<int> ids;
        while (ids.size() < count) {
            const std::string line = Step();
            if (line.empty()) break;
            if (line.ends_with("begins")) ids.push_back(std::stoi(line));
        }
        return ids;
    }

    // The next steps, without the skips and the ticks that did nothing.
    std::vector<std::string> NextSteps(size_t count) {
        std::vector<std::string> lines;
        while (lines.size() < count) {
            const std::string line = Step();
            if (line.empty()) break;
            if (line != "skip" && line != "ticks") lines.push_back(line);
        }
        return lines;
    }

    std::vector<std::string> TakeErrors() { return std::exchange(m_capture.errors, {}); }

private:
    LogCapture m_capture;
};

}  // namespace BattleEngine
