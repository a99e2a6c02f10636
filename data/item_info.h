// The one way in which rewards, costs, goods and the inventory name an amount of something.
#pragma once

#include <string>
#include <string_view>

#include "base/record.h"
#include "data/enums.h"

// An amount of anything that a player can own. The thing is named by its rcode, which is a category's name, a colon
// and an id ("GOLD:0", "CHAR:12"). The empty ItemInfo has no rcode and the category NONE.
struct ItemInfo {
    RECORD(ItemInfo);

    ItemInfo() = default;
    // Never fails: an rcode whose first half names no category gets the category NONE.
    ItemInfo(std::string_view rcode, int quantity);
    ItemInfo(GameData::ItemCategory category, std::string_view id, int quantity);

    // Whether this is a box that gives a random character or artifact.
    bool IsCharRBox() const;
    bool IsArtiRBox() const;
    // Whether this is a box from which the player selects one.
    bool IsCharSBox() const { return m_category == GameData::ItemCategory::CHAR_SBOX; }
    bool IsArtiSBox() const { return m_category == GameData::ItemCategory::ARTI_SBOX; }

    bool operator==(const ItemInfo&) const = default;

    std::string FIELD(m_rcode);
    int FIELD(m_n_quantity);
    GameData::ItemCategory FIELD(m_category);
    std::string FIELD(m_id);
};
