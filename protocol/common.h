// The small records that most message families share: times, counters, items, characters and runes.

#pragma once

#include "protocol/wire/message.h"

namespace protos {

// A moment.
struct Timestamp {
    MESSAGE(Timestamp);
    int FIELD(seconds, 1);  // Unix time
};

// A window of time.
struct Period {
    MESSAGE(Period);
    Optional<Timestamp> FIELD(begin, 1);
    int FIELD(duration, 2);  // seconds
};

// How often something happened on the last game day (or week) on which it happened.
struct DailyOccur {
    MESSAGE(DailyOccur);
    Optional<Timestamp> FIELD(last, 1);
    int FIELD(daily, 2);
};

// A reading of something that refills with time: stamina or a ticket.
struct Stamina {
    MESSAGE(Stamina);
    int64_t FIELD(when, 1);  // Unix time at which the amount was `val`
    int FIELD(val, 2);
};

// The portrait that stands for a player.
struct Avatar {
    MESSAGE(Avatar);
    int FIELD(char_no, 1);  // 0 while none is chosen
    int FIELD(skin_id, 2);  // 0 for the default look
};

// An amount of one kind of item.
struct Item {
    MESSAGE(Item);
    std::string FIELD(item_id, 1);  // "CATEGORY:id"
    int FIELD(quantity, 2);
};

// An owned character.
struct Character {
    // One of its two artifacts.
    struct Artifact {
        MESSAGE(Artifact);
        int FIELD(id, 1);  // 1 weapon, 2 armour
        int FIELD(lv, 2);
        int FIELD(star, 3);
        std::vector<int> FIELD(slots, 4);  // a character number each, 0 for an empty slot
    };

    MESSAGE(Character);
    int64_t FIELD(id, 1);  // of this instance
    int FIELD(no, 2);      // of its row in the character table
    int FIELD(level, 3);
    int FIELD(exp, 4);
    int FIELD(star, 5);
    bool FIELD(locked, 6);
    int FIELD(awaken, 7);
    std::vector<Artifact> FIELD(artifacts, 8);
    std::vector<int64_t> FIELD(runes, 9);  // by socket, 0 for an empty one
};

// An owned rune.
struct Rune {
    // The main stat. A name is that of a battle stat and, after the last underscore, its form.
    NESTED_ENUM(Stat, NULL_STAT, DEPRECATED_AP_INT, AP_PER, DEPRECATED_HP_INT, HP_PER, DP_PER, DEPRECATED_DODGE_PER,
                CRI_PER, CRI_DMG_PER, DP_P_PER, DEPRECATED_HIT_PER, CRI_R_PER, BP_INC_PER, BP_DEC_PER, DMG_INC_PER,
                DMG_DEC_PER);

    MESSAGE(Rune);
    int64_t FIELD(id, 1);  // of this instance
    int FIELD(no, 2);      // of its row in the rune table
    int FIELD(sock, 3);    // from 1
    Stat FIELD(stat, 4);
    int FIELD(awaken, 5);
    int FIELD(enchant, 6);
    std::string FIELD(potential, 7);  // up to three grades, each one of C, B, A and S
    bool FIELD(locked, 8);
};

}  // namespace protos

// A sub-record of a reply; one that is absent reads as its default.
template <Record T>
const T& OrEmpty(const Optional<T>& part) {
    static const T empty;
    return part ? *part : empty;
}

// The Unix time of a time stamp; 0 for one that is absent.
inline int SecondsOf(const Optional<protos::Timestamp>& moment) {
    return moment ? moment->seconds : 0;
}
