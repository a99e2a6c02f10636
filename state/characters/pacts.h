// The pacts: characters who join the player once some terms are met.
#pragma once

#include <span>
#include <vector>

#include "data/item_info.h"
#include "protocol/lobby.h"

// Keeps the progress up to date that the rows of the pact table carry: whose character is summoned, and which terms are
// cleared and received. A term asks either for an amount of an item or for a count of a deed.
class Pacts {
public:
    static constexpr int NONE_SUMMONED = -1;

    // Sets all flags from the server's list and from what the player holds and has done.
    void Reset(const std::vector<protos::LobbyResponse::Pact>& pacts);
    // Marks a pact as summoned, and looks again at the terms that name one of these deeds or items. A term that has
    // just been reached raises its notice.
    void RefreshPactInfo(int summoned_pact_id = NONE_SUMMONED, std::span<const protos::QuestEventID> events = {},
                         std::span<const protos::Item> items = {}, bool b_show_notice = false);

    // Some character is still to be summoned.
    bool m_b_active_pact_btn = false;
};
