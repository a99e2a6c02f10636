// The kinds of party, and the form in which a party is stored.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "base/record.h"
#include "data/npoint.h"

// A party has one kind; a character carries the kinds of all saved parties in which it stands.
FLAG_ENUM(PartyType, NONE = 0, NORMAL_DUNGEON = 1, SOLO_RAID = 2, PVP = 4, PRESET = 8, ARENA_DEF = 16, ARENA_ATK = 32,
          ENEMY = 64, CRUSADE = 128, RUNE_DUNGEON = 256, EVENT_DUNGEON = 512, MAX = 512);

// A party in the cache file and, as JSON, in a preset on the server.
struct RemotePartyInfo {
    RECORD(RemotePartyInfo);

    std::string FIELD(m_party_name);
    PartyType FIELD(m_type);
    int FIELD(m_index);
    // The members and their cells in slot order, without the empty slots. Without ids, nothing was ever stored.
    std::optional<std::vector<int64_t>> FIELD(m_arr_char_inst_ids);
    std::vector<NPoint> FIELD(m_l_formation);
    std::vector<int64_t> FIELD(m_arr_attack_order);
    std::vector<int64_t> FIELD(m_arr_skill_order);  // always empty
};
