// Parties as they travel between players: each member is a list of 25 numbers.
#pragma once

#include <optional>
#include <vector>

#include "state/party/party_info.h"

namespace protos {
struct ArenaParty;
}

// The places in a member's list. Stats are totals. Older clients wrote no RUNE_CATEGORY.
ENUM(ArenaPartyStat, CHAR_NO, POS_X, POS_Y, LEVEL, STAR, AWAKEN, ARTI_WPN_MATCH_COUNT, ARTI_WPN_NONMATCH_COUNT,
     ARTI_ARM_MATCH_COUNT, ARTI_ARM_NONMATCH_COUNT, SKILL_ATTACK_ORDER, AP, HP, DP, CRI, CRI_DMG, DP_P, CRI_R, DMG_INC,
     DMG_DEC, EXTRA_SKILL_ID, SKIN_ID, BATTLE_POWER, FIRST_ATTACK_POINT, RUNE_CATEGORY);

// A member of somebody else's party. Its totals stand as its base stats, and its cell is as on its owner's side.
struct ArenaMember {
    CharRef character;
    NPoint point;
    int attack_order = 0;
    // Its place among the characters of the message.
    int index = 0;
};

// Writes a party, after running its Validation.
protos::ArenaParty GetArenaPartyFromPartyInfo(PartyInfo& party);
// The same for the player's party of a kind; none when that is empty.
std::optional<protos::ArenaParty> GetArenaPartyFromPartyInfo(PartyType type);

// Reads one member's list; its instance id is 0. A list that is too short or names an unknown character is logged and
// gives none.
std::optional<ArenaMember> ReadArenaMember(const std::vector<int>& stats);
// The members in attack order, with the message's instance ids. Anything but one to seven readable members with the
// orders 0 to n - 1 is logged and gives the empty list.
std::vector<ArenaMember> ReadArenaParty(const protos::ArenaParty& party);
// The members of a built-in opponent, with the instance ids -100, -99 and so on. An unknown one has none.
std::vector<ArenaMember> BotMembers(int bot_id);

// The same two as records for a battle, without instance ids. `reverse_pos` puts them on the other side.
std::vector<BattleEngine::BCharOpenParam> GetBCharOpenParamsFromArenaParty(const protos::ArenaParty& party,
                                                                           bool reverse_pos);
std::vector<BattleEngine::BCharOpenParam> GetBCharOpenParamsFromBot(int bot_id);
// The party that opponents make, turned to face the player's.
PartyInfo SeatOpponents(const std::vector<ArenaMember>& members);

// Rebuilds and saves the player's defence party from the server's copy, without those who are no longer owned.
void SetArenaDefPartyFromArenaParty(const protos::ArenaParty& party);
