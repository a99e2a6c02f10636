// The parties that are away on expeditions.
#pragma once

#include <cstdint>
#include <vector>

#include "protocol/lobby.h"

// Four slots with the party ids 1 to 4. A slot is free while its `explore_id` is 0, but keeps its last members, so that
// they can be sent again. The members of a running one are marked as away.
class ExploreSlots {
public:
    using Slot = protos::LobbyResponse::Explore;

    static constexpr int SLOT_COUNT = 4;

    // How many parties the player's level allows.
    static int explorePartyMaxCount();

    bool existSearchingExplore() const;
    // The slot of a party; an unknown one is logged and gives none.
    Slot* Find(int party_id);
    // Whether its time is up, so that only its result is to be collected.
    static bool IsHome(const Slot& slot);
    // The first slot that is free, and the first that is to be collected now, or none.
    Slot* FirstFree();
    Slot* FirstDue();

    // Makes the four slots anew, with these expeditions under way.
    void Reset(const std::vector<Slot>& running);
    // Puts an expedition into the slot that it names.
    void Begin(const Slot& expedition);
    // Frees a slot and brings its members home. Gives the slot as Find does.
    Slot* End(int party_id);

    // Empty before the first lobby reply. Both time stamps of a slot are always present.
    std::vector<Slot> m_l_explore;
    // After a collection has failed, none is tried before this time.
    int64_t m_n_next_collect_time = 0;
};
