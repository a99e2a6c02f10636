// What a summon has brought.
#pragma once

#include <string>
#include <vector>

#include "data/enums.h"

namespace protos {
struct InventoryDelta;
}

// One character or artifact of a result.
struct Prize {
    bool IsArtifact() const { return !rcode.empty(); }
    // The reveal waits for a tap before it shows such a one.
    bool IsRare() const { return rarity == GameData::Rarity::SR || rarity == GameData::Rarity::SSR; }

    // The character, or the one whom the artifact belongs to.
    int char_id = 0;
    GameData::Rarity rarity = GameData::Rarity::NONE;
    // Empty for a character.
    std::string rcode{};
    bool is_new = false;
};

// Each keeps the order, and leaves out what the tables don't know.
namespace Prizes {

// Of a gain that the player has got already. New is what the player has no other copy of.
std::vector<Prize> Characters(const protos::InventoryDelta& gain);
std::vector<Prize> Artifacts(const protos::InventoryDelta& gain);
// Of a preview's roll, which is not the player's yet. New is whom the player has never gained.
std::vector<Prize> Rolled(const std::vector<std::string>& rcodes);
// One character alone, as of a pact.
std::vector<Prize> Character(int char_id);

}  // namespace Prizes
