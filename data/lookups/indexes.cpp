// Building the look-ups: an index for each KEY, and the two dictionaries.
#include <utility>

#include "data/cell_error.h"
#include "data/local_game_data.h"
#include "data/lookups/query.h"

namespace GameData {

namespace {

// Calls visit(member pointer) for each field that is marked KEY.
template <Record T>
void ForEachKey(const auto& visit) {
    ForEachField<T>([&]<class... Options>(std::string_view, [[maybe_unused]] auto field, const Options&...) {
        // The test is made at compile time, so visit is never instantiated for a field without KEY
        // and need not accept its type.
        if constexpr (HAS_KEY<Options...>) visit(field);
    });
}

// An entry holds the hash and the row number, not the key itself, so equal hashes alone do not
// prove equal keys.
void AddKey(std::vector<RowIndex::Entry>& entries, const auto& key, uint32_t row) {
    entries.push_back({HashOfKey(key), row});
}

// Chosen for a KEY field that is a list. Each KEY field of each entry is filed under the row that
// owns the list: three entries with one key field add three index entries, all with the same row
// number.
template <class Entry>
void AddKey(std::vector<RowIndex::Entry>& entries, const std::vector<Entry>& list, uint32_t row) {
    ForEachKey<Entry>([&](auto field) {
        for (const Entry& entry : list) AddKey(entries, entry.*field, row);
    });
}

template <class T>
void BuildIndexes(T& table) {
    // Clearing first lets the function run again after the rows have changed without leaving old
    // indexes behind. An empty table ends up with none, since the offset below is measured on an
    // actual first row.
    table.indexes.clear();
    const auto& rows = table.Rows();
    if (rows.empty()) return;
    ForEachKey<typename T::Row>([&](auto field) {
        std::vector<RowIndex::Entry> entries;
        entries.reserve(rows.size());
        for (uint32_t row = 0; row < rows.size(); ++row) AddKey(entries, rows[row].*field, row);
        // The field's offset within the row tells the indexes of one table apart.
        table.indexes.emplace_back(OffsetOf(rows.front(), field), rows.size(), entries);
    });
}

// The last rank of the last tier that spans several ranks.
int LastRewardedRank(const JoArenaReward& tiers) {
    // Stays 0 if no tier has two ranks. Tiers of {1}, {2, 3}, {4, 10} and {11} give 10, because
    // the last one holds a single rank.
    int rank = 0;
    for (const JoArenaRewardRow& tier : tiers.m_rows) {
        if (tier.ranks.size() >= 2) rank = tier.ranks.back();
    }
    return rank;
}

}  // namespace

template <class RowType>
void DictionaryTable<RowType>::MoveDataFromListToDic() {
    // The exchange leaves the loaded list empty, so a second call without new data adds no rows
    // twice.
    std::vector<RowType> moved = std::exchange(this->m_rows, {});
    std::vector<RowType>& rows = m_d_rows.m_rows;
    if (rows.empty()) {
        rows = std::move(moved);
    } else {
        rows.insert(rows.end(), moved.begin(), moved.end());
    }
    // Index entries are row numbers in the combined list, so this has to wait until the rows are
    // in place.
    BuildIndexes(m_d_rows);

    ForEachKey<RowType>([&](auto key) {
        for (const RowType& row : rows) {
            // The search returns one row per key. Of two rows with the same key, at least one gets
            // the other's address back, and that difference exposes the duplicate.
            if (First(m_d_rows, Is(key, row.*key)) == &row) continue;
            throw GameDataException(Text::Fill("Two {0} have the key {1}", RowType::RECORD_NAME, row.*key));
        }
    });
}

// The template's body is in this source file, so these instantiations provide the two versions
// that code elsewhere can link to.
template void JoItemInfo::MoveDataFromListToDic();
template void JoSkillData::MoveDataFromListToDic();

void LocalGameData::BuildLookups() {
    // The dictionaries are filled first, because the loop over the skill arguments reads the rows
    // from m_d_rows.
    m_item_info.MoveDataFromListToDic();
    m_skill_data.MoveDataFromListToDic();
    for (JoSkillDataRow& skill : m_skill_data.m_d_rows.Rows()) {
        for (SkillArg& argument : skill.arr_args) argument.ReadNumbers();
    }
    ForEachField<LocalGameData>([&](std::string_view, [[maybe_unused]] auto field, const auto&...) {
        // Picks out the members that have indexes at compile time, so a new table of that shape is
        // covered without being listed here.
        if constexpr (requires { (this->*field).indexes; }) BuildIndexes(this->*field);
    });
    // The highest arena rank is derived from the reward tiers and stored with the constants, so it
    // needs the reward table loaded beforehand.
    m_const_data.m_row.max_arena_rank = LastRewardedRank(m_arena_reward);
}

}  // namespace GameData
