/*
 * Turns what a summon brought into a list of prizes, looking up the rarity of each in the tables.
 * Characters and Artifacts work on a gain that is already in the player's data, Rolled on one that
 * is not, and so they tell in different ways what is new. The list may be shorter than the input,
 * because entries without a table row are dropped.
 */
#include "features/summons/prize.h"

#include <algorithm>

#include "base/text.h"
#include "data/local_game_data.h"
#include "protocol/deltas.h"
#include "state/present.h"
#include "state/remote_save_data.h"

namespace {

// The number after the colon, or 0.
int NumberIn(std::string_view rcode) {
    // "a:12" gives 12, while "a" and "a:b" give 0.
    const auto parts = Text::Split(rcode, ':');
    return parts.size() > 1 ? Text::Parse<int>(parts[1]).value_or(0) : 0;
}

void AddCharacter(std::vector<Prize>& prizes, int char_id) {
    if (const GameData::JoCharAllyMasterRow* row = Tables().GetCharAllyData(char_id))
        prizes.push_back({row->id, row->rarity});
}

}  // namespace

namespace Prizes {

std::vector<Prize> Characters(const protos::InventoryDelta& gain) {
    std::vector<Prize> prizes;
    for (const protos::InventoryDelta::Summon& added : gain.char_added) AddCharacter(prizes, added.char_no);
    // A second pass, because the count needs the finished list. If a character was gained twice in
    // total and both are in this result, both are new; with three in total, neither is.
    for (Prize& prize : prizes) {
        prize.is_new =
            Player().roster.CharGainAmount(prize.char_id) == std::ranges::count(prizes, prize.char_id, &Prize::char_id);
    }
    return prizes;
}

std::vector<Prize> Artifacts(const protos::InventoryDelta& gain) {
    using enum GameData::ItemCategory;
    std::vector<Prize> prizes;
    for (const protos::Item& added : gain.item_added) {
        const GameData::JoItemInfoRow* row = Tables().GetItemInfoRow(added.item_id);
        // Other kinds of items in the gain are passed over. The character's id is the number in
        // the item's rcode.
        if (row && (row->item_category == ARTI_WPN || row->item_category == ARTI_ARM))
            prizes.push_back({NumberIn(row->rcode), row->rarity, row->rcode});
    }
    for (Prize& prize : prizes) {
        // Compares with the amount held now, which includes this gain.
        prize.is_new = Player().inventory.GetInvenItemAmount(prize.rcode) ==
                       std::ranges::count(prizes, prize.rcode, &Prize::rcode);
    }
    return prizes;
}

std::vector<Prize> Rolled(const std::vector<std::string>& rcodes) {
    std::vector<Prize> prizes;
    for (const std::string& rcode : rcodes) AddCharacter(prizes, NumberIn(rcode));
    // The roll is not in the roster, so a plain lookup is enough. Two of the same character in one
    // roll are both new.
    for (Prize& prize : prizes) prize.is_new = !Player().roster.FindCharGain(prize.char_id);
    return prizes;
}

std::vector<Prize> Character(int char_id) {
    // Empty if the tables don't know the id; is_new stays false.
    std::vector<Prize> prizes;
    AddCharacter(prizes, char_id);
    return prizes;
}

}  // namespace Prizes
