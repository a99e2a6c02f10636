// A party, and a player with a party, as other players and the server see them.

#pragma once

#include "protocol/common.h"
#include "protocol/guild_records.h"
#include "protocol/wire/message.h"

namespace protos {

// A party with the numbers that it fights with.
struct ArenaParty {
    // One member.
    struct Character {
        MESSAGE(Character);
        std::vector<int> FIELD(stats, 1);  // 24 or 25 numbers, each with a fixed meaning by its position
        int64_t FIELD(char_id, 2);
        std::vector<Rune> FIELD(runes, 3);  // only where they were asked for
    };

    MESSAGE(ArenaParty);
    std::vector<Character> FIELD(characters, 1);
};

// A player or a bot as an opponent.
struct ArenaUser {
    MESSAGE(ArenaUser);
    int FIELD(rank, 1);  // 0 for none
    int FIELD(score, 2);
    std::string FIELD(nickname, 3);
    int FIELD(level, 4);
    Optional<ArenaParty> FIELD(party, 5);
    int FIELD(bot_id, 6);  // above 0 for a bot, of which only the nickname counts
    Optional<Avatar> FIELD(avatar, 7);
    int64_t FIELD(user_id, 8);
    Optional<JoinedGuild> FIELD(joined_guild, 9);
};

}  // namespace protos
