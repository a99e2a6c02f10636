// What a summon can give, and how likely. Pulls and published odds come from the same pool, so they can't disagree.
#pragma once

#include <span>

#include "protocol/gacha.h"
#include "standin/game/call.h"

namespace StandIn {

// Each rarity has a fixed share, which its members divide among them; a featured one counts several times. Or all
// members are equally likely.
class SummonPool {
public:
    using Admits = bool GameData::JoCharAllyMasterRow::*;
    enum class Shares { BY_RARITY, EQUAL };

    // The characters that have this mark in their row, or their weapons or armour.
    SummonPool(const Call& call, ItemCategory category, Admits admits, std::span<const int> featured = {},
               Shares shares = Shares::BY_RARITY);

    // The rcodes of so many pulls.
    std::vector<std::string> Draw(Call& call, int count) const;
    // An entry for each member, and one without an rcode for each rarity.
    std::vector<GachaProbability> Odds() const;

private:
    struct Member {
        std::string rcode;
        GameData::Rarity rarity;
        int weight;
    };

    std::string DrawOne(Call& call) const;

    std::vector<Member> m_members;
    int m_total = 0;
};

// Grants what was pulled, one entry each, and counts it for the quests. Refuses what finds no room.
void GrantPulled(Call& call, std::span<const std::string> rcodes, Optional<InventoryDelta>& drops,
                 Optional<QuestDelta>& quest);

}  // namespace StandIn
