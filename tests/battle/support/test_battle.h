// A battle that a test sets up, steps through and reaches into.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/engine/battle_caster.h"
#include "tests/battle/support/event_log.h"
#include "tests/battle/support/test_tables.h"

namespace BattleEngine {

// Tables, an open record, a caster and its log. Unless the test changes `param`, it is an exercise with seed 1 in which
// the allies act first. Allies have the ids 1, 2, ..., enemies 101, 102, ...
class TestBattle {
public:
    // The registry has to outlive the battle.
    explicit TestBattle(const SkillRegistry& skills);
    // The same on somebody else's caster, which has to outlive the battle.
    explicit TestBattle(BattleCaster& caster);
    ~TestBattle() { caster.Recycle(); }

    // Opens a battle between these sides, with an empty log.
    void Open(const std::vector<Fighter>& allies, const std::vector<Fighter>& enemies);

    // Takes one step and returns its line.
    std::string Step();
    // Takes steps up to one whose line starts with this, and returns that line; empty when the battle ends first.
    std::string RunUntil(std::string_view start);
    // Takes all steps, and returns the result.
    BATTLE_RESULT RunToEnd();

    // Throws when there is no such character.
    BeChar& Char(int inst_id);
    // The first active skill of that owner. Throws when it has none.
    BeASkillBase& Active(int owner_id);

    // A skill without an effect of its own, through whose operations a test can act for a character. Good for this
    // step.
    BeSkillBase& SkillOf(int owner_id, BE_SKILL_TYPE type = BE_SKILL_TYPE::NORMAL, int skill_id = 0);
    // An empty descriptor, which becomes the current one. Good for this step.
    MSkillDesc& NewDesc();

    // Has a character give a status with an integer or a real payload, as a passive skill would. Returns the status, or
    // null when it was refused.
    template <class Payload = int>
    AlteredStatus* Give(int holder_id, AlteredStatusType type, Payload payload = 0, int turns = 99, int giver_id = 1) {
        return Give(holder_id, SkillOf(giver_id).NewStatus(type), payload, turns, giver_id);
    }
    template <class Payload>
    AlteredStatus* Give(int holder_id, AlteredStatus& status, Payload payload, int turns, int giver_id = 1) {
        MSkillDesc& unseen = caster.NewSkillDesc(0, BE_SKILL_TYPE::NORMAL, nullptr);
        return SkillOf(giver_id).AddAlteredStatusDesc(Char(holder_id), status, payload, turns, unseen) ? &status
                                                                                                       : nullptr;
    }

    // Has one character hit another outside its turn, and describes what that did.
    std::string Strike(int attacker_id, int victim_id, const Hit& hit, BE_SKILL_TYPE type = BE_SKILL_TYPE::NORMAL);

    // What a character holds, with payload and turns left: "INC_AP(50)x2 INC_CRI(0.1)x3 STUN()x1".
    std::string Statuses(int inst_id);

    TestTables tables;
    BattleOpenParam param;

private:
    explicit TestBattle(std::unique_ptr<BattleCaster> own_caster);

    std::unique_ptr<BattleCaster> m_own_caster;

public:
    BattleCaster& caster;
    EventLog log{caster};
};

}  // namespace BattleEngine
