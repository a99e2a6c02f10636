// The account of a finished battle that the client attaches to its report, in every mode.

#pragma once

#include "protocol/party.h"
#include "protocol/wire/message.h"

namespace protos {

// What the battle came to, side by side.
struct BattleSummary {
    // The totals of a side.
    struct Summary {
        MESSAGE(Summary);
        int FIELD(total_turn, 1);
        int FIELD(total_killed, 2);  // its own characters that died for good
        int64_t FIELD(total_damage_taken, 3);
        int64_t FIELD(total_damage_dealt, 4);
        int64_t FIELD(total_heal, 5);
        int FIELD(total_mana_earned, 6);
        int FIELD(total_mana_used, 7);
        bool FIELD(auto_played, 8);
        int FIELD(battle_seconds, 9);
    };

    // The use of one active skill.
    struct Skill {
        MESSAGE(Skill);
        int FIELD(char_no, 1);
        int FIELD(skill_no, 2);
        int FIELD(skill_lv, 3);
        int FIELD(used_count, 4);
        int FIELD(sum_mana, 5);
    };

    // What one character did and took.
    struct Individual {
        MESSAGE(Individual);
        int64_t FIELD(char_id, 1);  // never negative
        int FIELD(char_no, 2);
        int64_t FIELD(damage_taken, 3);
        int64_t FIELD(damage_dealt, 4);
        int64_t FIELD(heal, 5);
    };

    // One side.
    struct Report {
        MESSAGE(Report);
        Optional<ArenaParty> FIELD(party, 1);
        Optional<Summary> FIELD(summary, 2);
        std::vector<Skill> FIELD(skill, 3);
        std::vector<Individual> FIELD(indi, 4);
    };

    MESSAGE(BattleSummary);
    Optional<Report> FIELD(mine, 1);
    Optional<Report> FIELD(enemy, 2);  // in the arena only
};

}  // namespace protos
