/*
 * Makes the damage-over-time statuses that carry a second number beside their damage. Each
 * function puts that number into the loan, from which the status object is later built.
 */
#include "battle/skills/verbs/words.h"

#include "battle/engine/statuses/dot_statuses.h"

namespace BattleEngine::Skills {
namespace {

// NUMBER picks the loan's field at compile time, so the builder captures nothing and reads the
// number only when it is called.
template <class Class, auto NUMBER>
Status BuiltWith(int damage, const Loan& numbers) {
    Status status(Class::TYPE, damage);
    status.build = [](Pool& pool, const Loan& loan) -> AlteredStatusBase& { return pool.Make<Class>(loan.*NUMBER); };
    status.numbers = numbers;
    return status;
}

}  // namespace

Status Burn(int damage, int defence) {
    return BuiltWith<AlteredStatusBurn, &Loan::amount>(damage, {.amount = defence});
}

Status BurnEx(int damage, int defence) {
    return BuiltWith<AlteredStatusBurnEx, &Loan::amount>(damage, {.amount = defence});
}

Status Poison(int damage, int attack) {
    return BuiltWith<AlteredStatusPoison, &Loan::amount>(damage, {.amount = attack});
}

// Unlike the others, this one lends a share: Curse(50, 0.1f) keeps 50 as damage and 0.1 as
// backlash.
Status Curse(int damage, float backlash) {
    return BuiltWith<AlteredStatusCurse, &Loan::share>(damage, {.share = backlash});
}

}  // namespace BattleEngine::Skills
