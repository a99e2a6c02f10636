// What the shops sell: for the game's currencies, in events, and for money.
#pragma once

#include <string>
#include <vector>

#include "base/utility_time.h"
#include "data/table.h"

namespace GameData {

ENUM(ShopType, SHOP_CASH, SHOP_DIAMOND, SHOP_SKIN, SHOP_ARTI_P, SHOP_ARENA, SHOP_ARENA_SKIN, SHOP_CRUSADE, SHOP_GUILD,
     SHOP_EVENT);

struct JoShopRow {
    RECORD(JoShopRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    int FIELD(m_n_id, KEY, Column("id", StrictInt));
    ShopType FIELD(m_shop_type, Column("shop_id"));
    COST_TYPE FIELD(m_sell_cost_type, Column("currency"));
    int FIELD(m_n_sell_cost, Column("cost"));
    ItemInfo FIELD(m_sell_info, ItemCells("product", "amount"));
    ResetTimeType FIELD(m_reset_type, Column("reset_type", IfEmpty(ResetTimeType::NONE)));
    int FIELD(m_n_limit, Column("limit"));  // purchases between two resets
    std::string FIELD(m_sprite_name, Column("spr_name"));
    std::string FIELD(m_atlas_name, Atlas("atlas_name"));
};
using JoShop = Table<JoShopRow>;

// A good of an event dungeon's shop.
struct JoShopEventRow {
    RECORD(JoShopEventRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    int FIELD(m_n_id, KEY, Column("id"));
    int FIELD(m_n_schedule_id, KEY, Column("schedule_id"));
    ItemInfo FIELD(m_product, ItemCells("product_rcode", "amount"));
    int FIELD(m_n_limit, Column("limit"));
    int FIELD(m_n_cost, Column("cost"));
};
using JoShopEvent = Table<JoShopEventRow>;

struct JoLimitShopRow {
    RECORD(JoLimitShopRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::Trace};

    int FIELD(m_n_id, Column("id", StrictInt));
    bool FIELD(m_b_tab_view, Column("tab_view", IsOne));  // the offer has a tab of its own
};
using JoLimitShop = Table<JoLimitShopRow>;

// A hot deal.
struct ShopData {
    RECORD(ShopData);

    int FIELD(id, Element(0));
    int FIELD(cost, Element(2));
    COST_TYPE FIELD(cost_type, Element(1));
    ItemInfo FIELD(reward);
    int FIELD(max_count, Element(4));
};

struct JoHotdealShopRow {
    RECORD(JoHotdealShopRow);
    static constexpr Guard GUARD{Catch::Any, Tell::TraceAndCells};

    int FIELD(group_no, KEY, Column("group_no", StrictInt));
    std::vector<ShopData> FIELD(l_shop_data, Column("shop_data"));
};
using JoHotdealShop = ListTable<JoHotdealShopRow>;

struct PackageData {
    RECORD(PackageData);

    int FIELD(id, Element(0));
    std::string FIELD(package_id, Element(1));  // the store's product
    int FIELD(cost, Element(3));
    COST_TYPE FIELD(cost_type, Element(2));
    std::vector<ItemInfo> FIELD(rewards, Element(4, Required));
    int FIELD(max_count, Element(5));
};

struct JoPackageShopRow {
    RECORD(JoPackageShopRow);
    static constexpr Guard GUARD{Catch::Any, Tell::TraceAndCells};

    int FIELD(group_no, KEY, Column("group_no", StrictInt));
    std::vector<PackageData> FIELD(l_package_data, Column("package_data"));
};
using JoPackageShop = ListTable<JoPackageShopRow>;

// The share of a package that a player's level unlocks.
struct LevelUpPackage {
    RECORD(LevelUpPackage);

    int FIELD(m_n_id, Column("id"));
    int FIELD(m_n_require_level, Column("require_level"));
    std::vector<ItemInfo> FIELD(m_reward, Column("reward", Required));
};

struct JoLevelUpPackageRow {
    RECORD(JoLevelUpPackageRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::Trace};

    std::string FIELD(product_id, KEY, Column("product_id"));
    int FIELD(loc_event, Column("loc_event"));
    std::vector<LevelUpPackage> FIELD(l_package_data, Column("data"));
};
using JoLevelUpPackage = Table<JoLevelUpPackageRow>;

ENUM(ProductType, NONE, DIA, PACKAGE, DAILY, PACKAGE_LEVEL, GACHA_PREVIEW, PACKAGE_STARTER);

// A product of the store, sold for money.
struct JoDiaShopCashRow {
    RECORD(JoDiaShopCashRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::Trace};

    void Complete(const Cells& cells);

    std::string FIELD(m_id, KEY, Column("id"));
    ProductType FIELD(m_type, Column("product_type", IfUnknown(ProductType::NONE)));
    int FIELD(m_group_no, KEY, Column("group_no"));
    int FIELD(m_n_diamond, Column("diamond"));
    int FIELD(m_n_bonus, Column("diamond_bonus"));
    int FIELD(m_n_max_count, Column("max_count"));
    std::string FIELD(m_atlas_name, Atlas("atl_name"));
    std::string FIELD(m_sprite_name, Column("spr_name"));
    bool FIELD(m_b_buyable);  // set while the game runs
    int FIELD(m_n_flat_date, Column("flat_date"));
    bool FIELD(m_b_is_levelup_package);
};
using JoDiaShopCash = Table<JoDiaShopCashRow>;

}  // namespace GameData
