// The weapon and armour artifacts: their stats, their growth, and what feeds them.
#pragma once

#include <string>
#include <vector>

#include "data/table.h"

namespace GameData {

struct JoCharArtifactStatRow {
    RECORD(JoCharArtifactStatRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    Rarity FIELD(rarity, Column("rarity"));
    int FIELD(star, Column("STAR"));
    DeltaStat FIELD(arti_wpn_stat, Column("artifact_1_stat", FirstDeltaStat));
    DeltaStat FIELD(arti_arm_stat, Column("artifact_2_stat", FirstDeltaStat));
};
using JoCharArtifactStat = Table<JoCharArtifactStatRow>;

// A stat change in the form in which the armour's bonuses are added up.
struct Delta {
    RECORD(Delta);

    Delta() = default;
    // The value is written "100" or "15%".
    Delta(Stat stat, std::string_view value_text);

    Stat FIELD(m_stat);
    bool FIELD(m_b_percent);
    float FIELD(m_f_value);  // 0.15 for 15%
};

// What an armour gives for each slot that holds the wearer's own id or another's, and once for 1, 3 and 6 matches.
struct JoCharArtifactArmorStatRow {
    RECORD(JoCharArtifactArmorStatRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    // Appends the changes by way of their display texts, so a percentage keeps two decimals.
    static void SetDeltaList(std::vector<Delta>& deltas, const std::vector<DeltaStat>& stats);
    // A cell of stat changes, which must not be empty.
    static std::vector<Delta> Deltas(std::string_view text);

    Rarity FIELD(rarity, Column("rarity"));
    ClassType FIELD(class_type, Column("class"));
    std::vector<Delta> FIELD(m_l_delta_match, Column("delta_match", Deltas));
    std::vector<Delta> FIELD(m_l_delta_miss_match, Column("delta_miss_match", Deltas));
    std::vector<Delta> FIELD(m_l_delta_match_set_1, Column("delta_match_set_1", Deltas));
    std::vector<Delta> FIELD(m_l_delta_match_set_3, Column("delta_match_set_3", Deltas));
    std::vector<Delta> FIELD(m_l_delta_match_set_6, Column("delta_match_set_6", Deltas));
};
using JoCharArtifactArmorStat = Table<JoCharArtifactArmorStatRow>;

struct JoCharArtifactExpRow {
    RECORD(JoCharArtifactExpRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    int FIELD(artifact_lv, KEY, Column("artifact_lv", StrictInt));
    int FIELD(artifact_exp_delta, Column("artifact_exp_delta", StrictInt));
};

struct JoCharArtifactExp : Table<JoCharArtifactExpRow> {
    RECORD(JoCharArtifactExp, Table<JoCharArtifactExpRow>);

    void Complete();

    std::vector<int> FIELD(m_l_accumulate_exp);  // entry i sums rows 0 to i
};

// What one unit of an item gives when it is fed to an artifact.
struct JoArtifactExpSacrificeRow {
    RECORD(JoArtifactExpSacrificeRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    void Complete(const Cells& cells);

    std::string FIELD(rcode, KEY);
    ItemCategory FIELD(category);
    int FIELD(id, KEY);
    int FIELD(exp_profit, Column("exp_profit", StrictInt));
    int FIELD(gold_cost, Column("gold_cost", StrictInt));
};
using JoArtifactExpSacrifice = Table<JoArtifactExpSacrificeRow>;

struct JoCharArtifactLvUpRow {
    RECORD(JoCharArtifactLvUpRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    int FIELD(level, KEY, Column("ARTIFACT_LV"));
    ItemInfo FIELD(need_material, ItemCells("level_up_item:ITEM_INFO", "amount"));
};
using JoCharArtifactLvUp = Table<JoCharArtifactLvUpRow>;

struct JoCharArtifactStarUpRow {
    RECORD(JoCharArtifactStarUpRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    int FIELD(want_star, Column("star"));
    ItemInfo FIELD(need_material, ItemCells("star_up_item", "artifact_star_up_cost"));
    int FIELD(max_lv, Column("artifact_max_lv"));
};
using JoCharArtifactStarUp = Table<JoCharArtifactStarUpRow>;

struct JoCharArtifactEnchantRow {
    RECORD(JoCharArtifactEnchantRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    Rarity FIELD(rarity, Column("rarity"));
    int FIELD(enchant, Column("enchant"));
    int FIELD(main_artifact_cost, Column("main_artifact_cost"));
    int FIELD(sub_artifact_cost, Column("sub_artifact_cost"));
    int FIELD(gold_cost, Column("gold_cost"));
    int FIELD(artifact_max_lv);
};
using JoCharArtifactEnchant = Table<JoCharArtifactEnchantRow>;

struct JoCharArtifactUnmountRow {
    RECORD(JoCharArtifactUnmountRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    Rarity FIELD(rarity, Column("rarity"));
    int FIELD(cost, Column("gold_cost"));
};
using JoCharArtifactUnmount = Table<JoCharArtifactUnmountRow>;

struct JoArtiRecycleRow {
    RECORD(JoArtiRecycleRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    Rarity FIELD(m_rarity, Column("rarity"));
    int FIELD(m_n_arti_profit, Column("p_arti_profit", StrictInt));
};
using JoArtiRecycle = ListTable<JoArtiRecycleRow>;

}  // namespace GameData
