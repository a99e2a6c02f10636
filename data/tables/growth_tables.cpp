/*
 * Derives running experience totals and a grade's item list from loaded sheets, and looks up fate
 * bonuses by rarity and type.
 */
#include "data/tables/growth_tables.h"

#include "data/lookups/query.h"
#include "data/tables/shared_forms.h"

namespace GameData {

void JoCharExp::Complete() {
    m_l_accumulate_exp = RunningSums<int>(m_rows, &Row::m_n_exp_delta);
    m_l_accumulate_exp_n = RunningSums<int>(m_rows, &Row::m_n_exp_n_delta);
}

void JoCharGradeRow::Complete(const Cells& cells) {
    for (int slot = 1; slot <= 5; ++slot) {
        const Cells cell = cells.At(Text::Fill("grade_slot{0}:ITEM_INFO", slot));
        // The -1 has to be caught before As, which would otherwise take it for an item list.
        if (cell.Text() != "-1") Append(l_item, cell.As<std::vector<ItemInfo>>());
    }
}

const JoFateTermsRarityRow* JoFateTermsRarity::GetFateTermsRarity(Rarity rarity, FATE_TYPE fate_type) const {
    return LogMiss(First(*this, Is(&Row::rarity, rarity), Is(&Row::fate_type, fate_type)), "Not Found");
}

}  // namespace GameData
