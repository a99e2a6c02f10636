// What the stand-in game server keeps of a player.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "protocol/common.h"
#include "protocol/lobby.h"

namespace StandIn {

// What all features share. What only one of them needs is a record of that feature's own: see Call::Part.
struct Account {
    RECORD(Account);

    int64_t FIELD(user_id);
    protos::UserProfile FIELD(profile);
    protos::Wallet FIELD(wallet);
    protos::Stamina FIELD(stamina);
    protos::Stamina FIELD(arena_ticket);

    // The server raises it by itself after every request that has changed one of the four lists or tells a delta.
    int64_t FIELD(revision);
    std::vector<protos::Character> FIELD(characters);
    std::vector<protos::Rune> FIELD(runes);
    std::vector<int> FIELD(skins);
    // By rcode: all that is counted and has no place above. None has the amount 0.
    using Amounts = std::map<std::string, int>;
    Amounts FIELD(items);
    // By number: how often each kind of character has come, however many are left.
    using Gains = std::map<int, int>;
    Gains FIELD(gains);
    // Of characters and runes alike.
    int64_t FIELD(last_instance_id);

    // The features' records as object graphs, by the records' names.
    using Parts = std::map<std::string, std::string>;
    Parts FIELD(parts);
};

}  // namespace StandIn
