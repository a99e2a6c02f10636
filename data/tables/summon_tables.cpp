/*
 * Derives the summon fields that need more than one plain cell, such as kinds, dates and featured
 * characters, and sorts banner entries and previews. A banner's entries have to be read before
 * JoGachaPickupRow sorts them, since the sort needs the month and day that GachaPickupData fills
 * in its own Complete.
 */
#include "data/tables/summon_tables.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "data/row_reader.h"

namespace GameData {

void JoGachaRow::Complete(const Cells& cells) {
    if (cells.At("gacha_type").Text() == "CHAR") {
        m_gacha_type = GachaType::CHAR;
    } else {
        // Reached only by rows that aren't CHAR: exactly 100 gives ARTI_WPN, another number
        // ARTI_ARM.
        m_gacha_type = cells.At("arti_wpn_prob").As<int>() == 100 ? GachaType::ARTI_WPN : GachaType::ARTI_ARM;
    }
}

void GachaPickupData::Complete(const Cells& cells) {
    const Cells date = cells.At(1);
    const std::string text = date.Text();
    if (text.size() < 5) date.Fail(Text::Fill("'{0}' is not written like 03-16", text));
    m_n_month = date.Derived(text.substr(0, 2)).As<int>();
    m_n_day = date.Derived(text.substr(3, 2)).As<int>();

    // Cell 5 goes first, so its characters stand ahead of those of cell 4; an empty cell adds
    // none.
    for (int position : {5, 4}) {
        cells.At(position).Parse([&](std::string_view ids) {
            if (ids.empty()) return;
            for (std::string_view id : Text::Split(ids, '_')) m_arr_char.push_back(StrictInt(id));
        });
    }
}

void JoGachaPickupRow::Complete(const Cells&) {
    const auto start = [](const GachaPickupData& entry) { return std::pair(entry.m_n_month, entry.m_n_day); };
    // Stable, so entries that start on the same day keep their order.
    std::ranges::stable_sort(m_l_data, std::greater(), start);
}

bool JoGachaPreviewRow::SortsBefore(const JoGachaPreviewRow& other) const {
    // The types are swapped between the two sides, which makes that part descending while ids
    // ascend.
    return std::tie(other.m_preview_type, m_n_id) < std::tie(m_preview_type, other.m_n_id);
}

void JoRotationCharacterRow::Complete(const Cells& cells) {
    cells.At("start_date").Parse([&](std::string_view text) {
        const std::vector<std::string_view> pieces = Pieces(text, '-', 2);
        start_month = StrictInt(pieces[0]);
        start_day = StrictInt(pieces[1]);
    });
}

}  // namespace GameData
