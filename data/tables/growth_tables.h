// What it costs to summon and raise a character, and what it gives back when sold or recycled.
#pragma once

#include <string>
#include <vector>

#include "data/table.h"

namespace GameData {

struct JoCharExpRow {
    RECORD(JoCharExpRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    int FIELD(m_n_level, KEY, Column("char_lv", StrictInt));
    int FIELD(m_n_exp_delta, Column("char_exp_normal_delta", StrictInt));
    // JoCharExp::Complete sums the other two deltas but not this one, so it has no accumulated
    // list.
    int FIELD(m_n_exp_star_delta, Column("char_exp_star_delta", StrictInt));
    int FIELD(m_n_exp_n_delta, Column("char_exp_n_delta", StrictInt));  // for rarity N
};

struct JoCharExp : Table<JoCharExpRow> {
    RECORD(JoCharExp, Table<JoCharExpRow>);

    // Builds both lists from m_rows, so the rows must be loaded first. They must also run from
    // level 1 in order and without gaps, or an index no longer answers to its level: level 10
    // stands at index 9.
    void Complete();

    // Entry i is all the experience that level i + 1 takes; the second list is for rarity N.
    std::vector<int> FIELD(m_l_accumulate_exp);
    std::vector<int> FIELD(m_l_accumulate_exp_n);
};

// The rows stand in the order of their stars.
struct JoCharMaxLvRow {
    RECORD(JoCharMaxLvRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    int FIELD(star, Column("star"));
    int FIELD(need_gold, Column("gold_cost"));
    int FIELD(char_max_lv, Column("char_max_lv"));
};
using JoCharMaxLv = Table<JoCharMaxLvRow>;

struct JoCharAwakenRow {
    RECORD(JoCharAwakenRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    Tier FIELD(tier, Column("tier_list", TierList));
    // The key is awaken alone; tier takes no part in it.
    int FIELD(awaken, KEY, Column("awaken", StrictInt));
    std::vector<DeltaStat> FIELD(arr_stat_value, Column("stat_profit"));
    // No column feeds this field, so reading the sheet doesn't set it.
    int FIELD(skill_max_lv_delta);
    // 64 bits wide and read with StrictLong, so a price above 2,147,483,647 fits. Code that sums
    // or compares it should stay in int64_t.
    int64_t FIELD(gold_cost, Column("gold_cost", StrictLong));
};
using JoCharAwaken = Table<JoCharAwakenRow>;

struct JoCharGradeRow {
    RECORD(JoCharGradeRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    // Fills l_item, which has no column of its own, from the cells of the five grade slots.
    void Complete(const Cells& cells);

    int FIELD(char_grade_id, KEY, Column("char_grade_id", StrictInt));
    int FIELD(grade, Column("grade"));
    // An index here is not a slot number: a slot of -1 is left out, and one cell can add several
    // items. If slot 1 is -1 and slot 2 holds an item, that item stands at index 0.
    std::vector<ItemInfo> FIELD(l_item);  // of the five slots in turn
};
using JoCharGrade = Table<JoCharGradeRow>;

// Rarity and grade pick the price together. Neither is a KEY, so a search has to compare both.
struct JoCharGradeUpRow {
    RECORD(JoCharGradeUpRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    Rarity FIELD(rarity, Column("rarity"));
    int FIELD(grade, Column("grade"));
    int FIELD(gold_cost, Column("gold_cost", StrictInt));
};
using JoCharGradeUp = Table<JoCharGradeUpRow>;

struct JoExpPotionRow {
    RECORD(JoExpPotionRow);

    // A text key, unlike the numeric keys of the other tables here.
    std::string FIELD(rcode, KEY, Column("rcode"));
    int FIELD(m_n_exp_profit, Column("exp_profit", StrictInt));
    int FIELD(m_n_gold_cost, Column("gold_cost", StrictInt));
};
using JoExpPotion = Table<JoExpPotionRow>;

// The conditions that switch a fate bonus on.
ENUM(FATE_TYPE, CHAR_STAR_COMPLETE, CHAR_AWAKEN, ARTIFACT_WEAPON_STAR_COMPLETE, ARTIFACT_ARMOR_STAR_COMPLETE,
     ARTIFACT_WEAPON_MATCH_AWAKEN, ARTIFACT_ARMOR_MATCH_AWAKEN);

// Holds the bonus for one pairing of rarity and condition. GetFateTermsRarity compares both
// fields, and if a pairing is repeated it uses the first row.
struct JoFateTermsRarityRow {
    RECORD(JoFateTermsRarityRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    Rarity FIELD(rarity, Column("rarity"));
    FATE_TYPE FIELD(fate_type, Column("type", AnyCase));
    int FIELD(fate_value, Column("fate_value"));
    // Holds a single stat: of several in the cell the last is kept, and the cell may be empty.
    DeltaStat FIELD(activation_stat, Column("activation_stat", LastDeltaStatIfAny));
};

struct JoFateTermsRarity : Table<JoFateTermsRarityRow> {
    RECORD(JoFateTermsRarity, Table<JoFateTermsRarityRow>);

    // A miss is logged.
    const JoFateTermsRarityRow* GetFateTermsRarity(Rarity rarity, FATE_TYPE fate_type) const;
};

struct JoCharSummonRow {
    RECORD(JoCharSummonRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    int FIELD(id, KEY, Column("char_no", StrictInt));
    // Read from char_s, so a change to that heading has to be made here too.
    int FIELD(soulstone_cnt, Column("char_s"));
    int FIELD(gold, Column("gold_cost"));
};
using JoCharSummon = Table<JoCharSummonRow>;

// The gold depends on the character's number alone; the row has no column for star or level.
struct JoCharSellRow {
    RECORD(JoCharSellRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    int FIELD(char_no, KEY, Column("char_no"));
    int FIELD(sell_gold, Column("sell_gold"));
};
using JoCharSell = Table<JoCharSellRow>;

// Points go by rarity and star, so characters alike in both give the same. The star recycling
// below goes by character number instead.
struct JoCharTypeNormalRecycleRow {
    RECORD(JoCharTypeNormalRecycleRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    Rarity FIELD(rarity, Column("rarity"));
    int FIELD(star, Column("star", StrictInt));
    int FIELD(char_point_propit, Column("char_point_profit", StrictInt));
};
using JoCharTypeNormalRecycle = Table<JoCharTypeNormalRecycleRow>;

// One row holds both sides of the exchange for a character: the star-up points gained and the gold
// paid.
struct JoCharTypeStarRecycleRow {
    RECORD(JoCharTypeStarRecycleRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::TraceAndCells};

    int FIELD(char_no, KEY, Column("char_no", StrictInt));
    int FIELD(star_up_point_profit, Column("star_up_point_profit", StrictInt));
    int FIELD(gold_cost, Column("gold_cost", StrictInt));
};
using JoCharTypeStarRecycle = Table<JoCharTypeStarRecycleRow>;

}  // namespace GameData
