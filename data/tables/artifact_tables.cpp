/*
 * Turns stat texts into numeric deltas, experience steps into running totals, and a sacrificed
 * item's code into category and id.
 */
#include "data/tables/artifact_tables.h"

#include "data/tables/shared_forms.h"

namespace GameData {

Delta::Delta(Stat stat, std::string_view value_text)
    : m_stat(stat), m_b_percent(value_text.find('%') != std::string_view::npos) {
    m_f_value = m_b_percent ? GetProbFromString(value_text) : StrictFloat(value_text);
}

void JoCharArtifactArmorStatRow::SetDeltaList(std::vector<Delta>& deltas, const std::vector<DeltaStat>& stats) {
    for (const DeltaStat& stat : stats) deltas.emplace_back(stat.m_stat, stat.value());
}

std::vector<Delta> JoCharArtifactArmorStatRow::Deltas(std::string_view text) {
    // The five armour bonus columns go through here, so a blank one raises a CellError instead of
    // giving an armour without that bonus.
    if (text.empty()) throw CellError(CellError::Kind::Shape, "The cell must not be empty");
    std::vector<Delta> deltas;
    SetDeltaList(deltas, GetDeltaStatFromString(text));
    return deltas;
}

void JoCharArtifactExp::Complete() {
    m_l_accumulate_exp = RunningSums<int>(m_rows, &Row::artifact_exp_delta);
}

void JoArtifactExpSacrificeRow::Complete(const Cells& cells) {
    cells.At("r_code").Parse([&](std::string_view text) {
        // For "X:12" the category name is "X", so the number starts at index 2, past the colon.
        const std::string_view category_name = Pieces(text, ':', 2).front();
        rcode = text;
        category = EnumName<ItemCategory>(category_name);
        id = StrictInt(text.substr(category_name.size() + 1));
    });
}

}  // namespace GameData
