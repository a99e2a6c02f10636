// What a summon can give, and how likely. Pulls and published odds come from the same pool, so they can't disagree.
#pragma once

#include <span>

#include "protocol/gacha.h"
#include "standin/game/call.h"

namespace StandIn {

// Each rarity has a fixed share, which its members divide among them; a featured one counts several times.
//
// A gift is kinder. The rare ones have larger shares, and of them only those come who never came before, as long as
// there are any. Its pulls are spread evenly over the odds, so that ten hold one or two of what has a share of 15%.
class SummonPool {
public:
    using Admits = bool GameData::JoCharAllyMasterRow::*;
    enum class Kind { SALE, GIFT };

    // The characters that have this mark in their row, or their weapons or armour.
    SummonPool(const Call& call, ItemCategory category, Admits admits, std::span<const int> featured = {},
               Kind kind = Kind::SALE);

    // The rcodes of so many pulls.
    std::vector<std::string> Draw(Call& call, int count) const;
    // An entry for each member, and one without an rcode for each rarity.
    std::vector<GachaProbability> Odds() const;

private:
    struct Member {
        std::string rcode;
        GameData::Rarity rarity;
        int weight;
        bool is_known;
    };

    // One of the rarity that a lot from one of so many equal parts has.
    std::string DrawOne(Call& call, int part, int parts) const;
    const Member& At(int lot) const;

    Kind m_kind;
    std::vector<Member> m_members;
    int m_total = 0;
};

// Grants what was pulled, one entry each, and counts it for the quests. Refuses what finds no room.
void GrantPulled(Call& call, std::span<const std::string> rcodes, Optional<InventoryDelta>& drops,
                 Optional<QuestDelta>& quest);

}  // namespace StandIn
