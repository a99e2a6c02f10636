// Changes of a character's stats, as runes, artifacts, skins and awakenings give them.
#pragma once

#include <string>
#include <string_view>

#include "base/record.h"
#include "data/enums.h"

namespace GameData {

// What 100% of a stat is: for AP and HP the base, for the others ten thousand.
float PercentBase(Stat stat, int base);

// One change of one stat: either a whole amount or a percentage.
struct DeltaStat {
    RECORD(DeltaStat);

    DeltaStat() = default;
    // The value is written "500" or "10%", else a CellError is raised. A name that is no stat's counts as AP.
    DeltaStat(std::string_view stat_name, std::string_view value_text);

    // The amount for display: "500", "12.5%".
    std::string value() const;
    // The stat's name in the player's language and the amount; "AP:500" while no texts are loaded.
    std::string ToString() const;
    // What to add to the stat. A percentage of AP or HP is a share of the base; of the others, ten-thousandths.
    int GetDeltaAppliedValue(int n_base_stat) const;
    // The change when it grows by a rate: a percentage gains the rate, an amount gains that share of itself.
    float GetAppliedValue(float f_add_stat) const;

    bool operator==(const DeltaStat&) const = default;

    Stat FIELD(m_stat);
    int FIELD(m_n_value);
    float FIELD(m_f_value);  // 0.1 for 10%
    bool FIELD(m_b_is_percentage);
};

// How much stronger or weaker enemies are than their rows say, as fractions. Two zeros mean "as they are".
struct BalanceInfo {
    RECORD(BalanceInfo);

    float FIELD(f_pct_attack);
    float FIELD(f_pct_hp);
};

}  // namespace GameData
