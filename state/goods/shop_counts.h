// What the player has bought in the shops that take the game's own currencies.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "data/tables/shop_tables.h"
#include "protocol/shop.h"

ENUM(LimitShopType, DIA = 1, GOLD, EVENT);

// How often one product was bought since its limit last started again.
struct BoughtDetail {
    int m_n_product_id = 0;
    int m_n_bought_count = 0;
    // 0 in an event dungeon's shop, whose limits end with the event.
    int64_t m_n_last_boguht_time = 0;
};

// The purchases in one shop.
struct BoughtInfo {
    // The entry of a product, which is made when there is none.
    BoughtDetail& Product(int product_id);
    // The same, or none when there is no entry, or its limit has started again since.
    const BoughtDetail* Find(int product_id) const;
    int BoughtCount(int product_id) const;

    GameData::ShopType m_type{};
    // For SHOP_EVENT the schedule that the shop belongs to, else 0.
    int m_n_unique_id = 0;
    std::vector<BoughtDetail> m_l_bought_detail_info;
    // A refusal has shown that they are wrong: the next look fetches them again.
    bool m_b_in_doubt = false;
};

// The purchase counts of the shops that have been visited, and the offers of the three limited shops. A shop's counts
// are fetched once; from then on purchases raise them and the calendar ends them.
class ShopCounts {
public:
    // The counts of a shop, or none while they have not been fetched.
    BoughtInfo* Find(GameData::ShopType type, int unique_id = 0);
    // The same, but empty ones are made when there are none.
    BoughtInfo& Open(GameData::ShopType type, int unique_id = 0);

    // The offers of a limited shop, or none.
    protos::LimShopInfo* GetLimitShop(LimitShopType type);
    // A type that names no shop is ignored.
    void SetLimitShop(LimitShopType type, Optional<protos::LimShopInfo> offers);

    std::vector<BoughtInfo> m_l_bought_info;
    bool m_b_limit_shop_reddot = false;

private:
    Optional<protos::LimShopInfo>* LimitShopSlot(LimitShopType type);

    std::array<Optional<protos::LimShopInfo>, 3> m_limit_shops;
};
