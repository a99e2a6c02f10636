// Summons: their prices, and which characters are featured when.
#pragma once

#include <string>
#include <vector>

#include "base/utility_time.h"
#include "data/table.h"

namespace GameData {

// The banners. NONE is the standard summon.
ENUM(GachaPickupType, CHAR_1, CHAR_2, CHAR_3, CHAR_4, ARTI_ARM_1, ARTI_ARM_2, ARTI_ARM_3, ARTI_ARM_4, ARTI_WPN_1,
     ARTI_WPN_2, ARTI_WPN_3, ARTI_WPN_4, NONE);
ENUM(GachaType, CHAR, ARTI_WPN, ARTI_ARM);
ENUM(GachaPreviewType, NONE, FREE, LIMIT, ARTI);

struct JoGachaRow {
    RECORD(JoGachaRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    void Complete(const Cells& cells);
    bool SortsBefore(const JoGachaRow& other) const { return m_pickup_type < other.m_pickup_type; }

    int FIELD(m_n_id, Column("id"));
    GachaPickupType FIELD(m_pickup_type, Column("pickup_type", IfEmpty(GachaPickupType::NONE)));
    bool FIELD(m_b_single_gacha, Column("goods_amount", IsOne));
    GachaType FIELD(m_gacha_type);
    int FIELD(m_n_cost, Column("cost"));
    std::string FIELD(m_currency, Column("currency"));
    int FIELD(m_n_daily_free, Column("daily_free"));
};
using JoGacha = Table<JoGachaRow>;

// The characters that a banner features from one day on, for half a month (HALF_MONTH) or else for the month.
struct GachaPickupData {
    RECORD(GachaPickupData);

    void Complete(const Cells& cells);

    int FIELD(m_n_id, Element(0, StrictInt));
    int FIELD(m_n_month);
    int FIELD(m_n_day);
    ResetTimeType FIELD(m_rotation_type, Element(3));
    std::vector<int> FIELD(m_arr_char);
    std::string FIELD(m_spr_name, Element(6));
    std::string FIELD(m_atl_name, Atlas(7));
};

struct JoGachaPickupRow {
    RECORD(JoGachaPickupRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    void Complete(const Cells& cells);

    GachaPickupType FIELD(m_pickup_type, Column("pickup_type"));
    std::vector<GachaPickupData> FIELD(m_l_data, Column("pickup_data"));  // the latest first
};
using JoGachaPickup = Table<JoGachaPickupRow>;

// An offer to see some summons before choosing one.
struct JoGachaPreviewRow {
    RECORD(JoGachaPreviewRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    // The higher preview type first, then by id.
    bool SortsBefore(const JoGachaPreviewRow& other) const;

    int FIELD(m_n_id, KEY, Column("goods_id"));
    GachaPreviewType FIELD(m_preview_type, Column("gacha_preview_type"));
    int FIELD(m_n_gacha_count, Column("gacha_count"));
    std::string FIELD(m_cash_id, Column("price_type:DIA_SHOP_CASH"));
};
using JoGachaPreview = Table<JoGachaPreviewRow>;

struct JoRotationCharacterRow {
    RECORD(JoRotationCharacterRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    void Complete(const Cells& cells);

    int FIELD(id, Column("id"));
    std::vector<int> FIELD(ssr_pick_list, Column("ssr_pick_list", Required));
    int FIELD(start_month);
    int FIELD(start_day);
};
using JoRotationCharacter = Table<JoRotationCharacterRow>;

}  // namespace GameData
