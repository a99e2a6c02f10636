// Runes: their kinds, growth, sets and prices.
#pragma once

#include <string>
#include <vector>

#include "data/table.h"

namespace GameData {

struct JoRuneRow {
    RECORD(JoRuneRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    int FIELD(rune_no, KEY, Column("no"));
    Rarity FIELD(rarity, Column("rarity", AnyCase));
    RuneCategory FIELD(rune_category, Column("category", AnyCase));
    // What the second, fourth and sixth awakening add.
    std::vector<DeltaStat> FIELD(arr_stat_value, Each(StatCells("2awaken_stat", "2awaken_stat_value"),
                                                      StatCells("4awaken_stat", "4awaken_stat_value"),
                                                      StatCells("6awaken_stat", "6awaken_stat_value")));
};
using JoRune = Table<JoRuneRow>;

// How a stat that a rune has rolled grows.
struct JoRuneGrowRow {
    RECORD(JoRuneGrowRow);

    void Complete(const Cells& cells);

    Stat FIELD(stat_type);
    bool FIELD(b_is_percent);
    Rarity FIELD(rarity, Column("rarity"));
    float FIELD(base_value, Column("base_value", GetFloatFromPercentOrValueString));
    float FIELD(enchant_up_delta, Column("enchant_up_delta", GetFloatFromPercentOrValueString));
    float FIELD(awaken_up_delta, Column("awaken_up_delta", GetFloatFromPercentOrValueString));
    // By the grade of the potential: C, B, A, S.
    std::vector<float> FIELD(arr_potential, Each(Column("potential_c_value", GetFloatFromPercentOrValueString),
                                                 Column("potential_b_value", GetFloatFromPercentOrValueString),
                                                 Column("potential_a_value", GetFloatFromPercentOrValueString),
                                                 Column("potential_s_value", GetFloatFromPercentOrValueString)));
};
using JoRuneGrow = Table<JoRuneGrowRow>;

// What wearing several runes of one sign gives.
struct JoRuneSetRow {
    RECORD(JoRuneSetRow);

    RuneCategory FIELD(category, Column("category", AnyCase));
    DeltaStat FIELD(set_1_eff, StatCells("set_1_stat", "set_1_value"));
    DeltaStat FIELD(set_2_eff, StatCells("set_2_stat", "set_2_value"));
    int FIELD(set_2_skill_id, Column("set_2_skill"));
};
using JoRuneSet = Table<JoRuneSetRow>;

struct RuneCost {
    RECORD(RuneCost);

    int FIELD(rune_point, Column("rune_point"));
    int FIELD(gold_cost, Column("gold_cost"));
};

struct JoRuneEnchantRow {
    RECORD(JoRuneEnchantRow);

    int FIELD(rune_enchant, KEY, Column("rune_enchant"));
    RuneCost FIELD(cost, SameRow);
};
using JoRuneEnchant = Table<JoRuneEnchantRow>;

struct JoRuneRecycleRow {
    RECORD(JoRuneRecycleRow);

    Rarity FIELD(rarity, Column("rarity"));
    int FIELD(rune_point_profit, Column("rune_point_profit"));
};
using JoRuneRecycle = Table<JoRuneRecycleRow>;

struct JoRuneSellRow {
    RECORD(JoRuneSellRow);

    Rarity FIELD(rarity, Column("rarity"));
    int FIELD(sell_gold, Column("sell_gold"));
};
using JoRuneSell = Table<JoRuneSellRow>;

}  // namespace GameData
