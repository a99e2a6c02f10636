// The numbers of a status, or of a skill that is lent.
#pragma once

namespace BattleEngine {

// What a status or a birth skill hands to a skill that it lends, in place of the arguments of a table row. A skill
// takes what it has a use for: its turn count, its first and second share (damage before healing or a decrease, the
// revival's HP before its defence), and its one other whole number (defence, penetration, shield charges).
struct Loan {
    int turns = 0;
    float share = 0;
    float second_share = 0;
    int amount = 0;
};

}  // namespace BattleEngine
