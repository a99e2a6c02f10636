// Tables of cases for skills: a script with its arguments, what happens around it, and the outcome in one line.
//
// Every case is played on this field. Character 1 owns the skill and aims at 101, with an area of one cell. Its best
// ally is 2, and its ally area is one cell too. Everyone has a tenth of its HP as AP, no defence, and an active skill
// that costs 4 mana; nobody has mana.
//
//     . . . 3 . | .   103 .   . .      1 dealer    1000 HP      101 dealer    1600 HP
//     . . . 1 2 | 101 .   102 . .      2 tanker    2000 HP      102 tanker    2400 HP
//     . 4 . . . | .   .   .   . .      3 supporter 3000 HP      103 supporter 3200 HP
//                                      4 dealer    4000 HP
//
// An outcome is the records of a cast, as Describe words them, and after "=>" all else that it changed:
//
//     101: BURN(50)x2     all that a character holds now, or "none"
//     101.drain=10        the defence or attack that its burn or poison takes with a tick; "backlash" for a curse
//     1.ap=150            a base stat; "hp" only for those who come back from 0
//     101.ACTIVE=cooling  the state of an active skill; "cost" is its mana
//     mana=2:0, draws=3   the mana of allies and enemies, and the draws so far: 0.367, 0.208, 0.953, 0.252, ...
//
// The outcomes of several actions stand apart by "|". Any entry in the error log fails a case, so one that leaves out
// the arguments of an awakening also shows that they are not read without it.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "battle/skills/verbs/words.h"
#include "tests/battle/support/test_battle.h"

namespace BattleEngine::SkillCases {

using enum AlteredStatusType;
using BE_SKILL_TYPE::ACTIVE, BE_SKILL_TYPE::NORMAL, BE_SKILL_TYPE::AFTER_NORMAL;
using BE_SKILL_TYPE::ON_APPEAR, BE_SKILL_TYPE::ON_HIT, BE_SKILL_TYPE::ON_DEATH;
using Skills::Status;

// What a battle is opened from.
struct Setting {
    Fighter& FighterOf(int id) { return id > 100 ? enemies.at(id - 101) : allies.at(id - 1); }

    std::vector<Fighter> allies;
    std::vector<Fighter> enemies;
    int owner_id = 1;
    TargetOrder order = TargetOrder::FIRST;
    // The type of the skill's row, when it is not that of its family.
    std::optional<BE_SKILL_TYPE> trigger;
    // Birth skills of others, by their owners' ids.
    std::vector<std::pair<int, std::string_view>> other_skills;
    bool is_raid = false;
    bool tells_staging = false;
};

class Scene;

// Something that a case arranges before the opening, or does in the battle.
struct Step {
    std::function<void(Setting&)> arrange{};
    std::function<void(Scene&)> perform{};
    // It has an outcome.
    bool is_action = false;
};

struct Case {
    Case(std::string_view skills, std::vector<Step> steps, std::string_view outcome)
        : skills(skills), steps(std::move(steps)), outcome(outcome) {}
    Case(std::string_view skills, std::string_view outcome) : Case(skills, {}, outcome) {}

    // "BeActive_AddDmg 150% 50%". Several passives are joined by "&"; their rows have the ids 7 and 8.
    std::string_view skills;
    std::vector<Step> steps;
    std::string_view outcome;
};

// Each plays its cases, one in a battle. A case whose steps hold no action ends with the family's own: Cast, Attack,
// Opening, TakeHit or Die.
void CheckCasts(const std::vector<Case>& cases);
void CheckAttacks(const std::vector<Case>& cases);
void CheckOpenings(const std::vector<Case>& cases);
void CheckAnswers(const std::vector<Case>& cases);
void CheckDeaths(const std::vector<Case>& cases);

// Before the opening.

// Changes a field of a character's open record.
template <class Value>
Step With(int id, Value Fighter::* field, std::type_identity_t<Value> value) {
    return {.arrange = [=](Setting& setting) { setting.FighterOf(id).*field = value; }};
}
Step Awakened();
// Makes it an awakening skill with six matching artifacts.
Step TwiceAwakened();
// The owner's area is the whole row: 101 and 102.
Step Wide();
Step AllyArea(int area);
Step Order(TargetOrder order);
Step OwnedBy(int id);
Step FiledAs(BE_SKILL_TYPE trigger);
Step Also(int id, std::string_view birth_skill);
Step Boss(int id);
// The normal attack of the character is made at range, and its active skill is not.
Step Ranged(int id);
// The enemy is a boss with 8000 HP and two active skills, behind hit cells in the places of 101 and 102.
Step InRaid();
// Outcomes also tell how a cast is shown: "shown(before=7 after=0 allies=4,1 global thumbs)" gives the skill ids of
// the parts that were made, the centre of the ally area, and the flags that are set. "lent" is the id of a lent hook.
Step Staged();

// In the battle.

Step Has(int id, const Status& status, int turns = 9);
Step Linked(int main_id, int sub_id);
// Its statuses have had their turn.
Step Ticked(int id);
Step Hp(int id, int hp);
// It has died and left the battle.
Step Gone(int id);
Step Cooling(int id);
Step Mana(int allies, int enemies);
Step InRound(int round);
// The owner is hit by the first of the other side, and does not answer yet.
Step Struck(int damage = 200, BE_SKILL_TYPE type = NORMAL);

// Actions. Without an id they are the owner's.

// The birth skills, compared with an opening without them.
Step Opening();
Step Cast(int id = 0);
Step Attack(int id = 0);
// The owner's on-hit or on-death skills: "no answer" when none is due, "skip" when nothing is shown. Records that are
// shown under another row than the case's first begin with "as" and its id.
Step Answer();
Step TakeHit(int damage = 200, BE_SKILL_TYPE type = NORMAL);
Step Die();
// A regeneration that brings nothing but the extra mana.
Step Regenerate();
// The statuses that the skill declares.
Step Declares();

}  // namespace BattleEngine::SkillCases
