// The few verbs in which the look-ups are written:
//
//     First(m_rune, Is(&JoRuneRow::rune_category, category), Is(&JoRuneRow::rarity, rarity))
//
// A condition is Is, Holds, HoldsKey or any test of a row. When the first one names a KEY, the table's index picks the
// rows to test; otherwise all are tested in turn. The answer is the same either way.
#pragma once

#include <cstdint>
#include <stdexcept>
#include <string_view>
#include <type_traits>
#include <vector>

#include "base/log.h"
#include "base/text.h"
#include "data/table.h"

namespace GameData {

inline uint64_t HashOfKey(std::string_view key) {
    return RowIndex::Hash(key);
}

template <class T>
concept WholeNumber = std::is_integral_v<T> || std::is_enum_v<T>;

uint64_t HashOfKey(WholeNumber auto key) {
    return RowIndex::Hash(static_cast<int64_t>(key));
}

// What tells a table's indexes apart.
template <class Row, class Member>
size_t OffsetOf(const Row& row, Member field) {
    return static_cast<size_t>(reinterpret_cast<const char*>(&(row.*field)) - reinterpret_cast<const char*>(&row));
}

// The first element of a plain list that passes all conditions, or none.
template <class Element>
const Element* FirstIn(const std::vector<Element>& list, const auto&... conditions) {
    for (const Element& element : list) {
        if ((conditions(element) && ...)) return &element;
    }
    return nullptr;
}

// The field equals the value.
template <class Member, class Value>
struct Is {
    Is(Member field, Value value) : field(field), value(value) {}

    bool operator()(const auto& row) const { return row.*field == value; }
    uint64_t Hash() const { return HashOfKey(value); }

    Member field;
    Value value;
};

// The list in this field has an entry that passes the condition.
template <class Member, class Condition>
struct Holds {
    Holds(Member field, Condition condition) : field(field), condition(condition) {}

    bool operator()(const auto& row) const { return FirstIn(row.*field, condition) != nullptr; }

    Member field;
    Condition condition;
};

// The same for a condition on the entries' KEY, which is all that the index of a list knows.
template <class Member, class Condition>
struct HoldsKey : Holds<Member, Condition> {
    HoldsKey(Member field, Condition condition) : Holds<Member, Condition>(field, condition) {}

    uint64_t Hash() const { return this->condition.Hash(); }
};

// Calls `take` with the rows that pass all conditions, in table order, for as long as it answers true.
void ForEachMatch(const auto& table, const auto& take, const auto& first, const auto&... others) {
    const auto& rows = table.Rows();
    const auto goes_on = [&](const auto& row) { return !(first(row) && (others(row) && ...)) || take(row); };
    if constexpr (requires { first.Hash(); }) {
        for (const RowIndex& index : table.indexes) {
            if (rows.empty() || !index.Serves(OffsetOf(rows.front(), first.field), rows.size())) continue;
            for (uint32_t position : index.Find(first.Hash())) {
                if (!goes_on(rows[position])) break;
            }
            return;
        }
    }
    for (const auto& row : rows) {
        if (!goes_on(row)) break;
    }
}

// The first row that passes all conditions, or none.
template <class T>
const typename T::Row* First(const T& table, const auto&... conditions) {
    const typename T::Row* found = nullptr;
    const auto take = [&](const auto& row) {
        found = &row;
        return false;
    };
    ForEachMatch(table, take, conditions...);
    return found;
}

// All rows that pass all conditions.
template <class T>
RowList<typename T::Row> All(const T& table, const auto&... conditions) {
    RowList<typename T::Row> found;
    const auto take = [&](const auto& row) {
        found.push_back(&row);
        return true;
    };
    ForEachMatch(table, take, conditions...);
    return found;
}

// The first entry that passes the inner condition, in the first row that has one; or none.
auto* FirstEntry(const auto& table, const auto& holds) {
    const auto* row = First(table, holds);
    return row ? FirstIn(row->*holds.field, holds.condition) : nullptr;
}

// The row, after an error in the log if there is none.
template <class Row>
const Row* LogMiss(const Row* row, std::string_view pattern, const auto&... arguments) {
    if (!row) Log::Error(pattern, arguments...);
    return row;
}

// A field of a row that may be missing: then 0, or an empty list.
template <class Row, class Value, class Owner>
const Value& FieldOrNothing(const Row* row, Value Owner::* field) {
    static const Value nothing{};
    return row ? row->*field : nothing;
}

// A row that the caller knows to exist. `key` is for the message.
template <Record Row>
const Row& Existing(const Row* row, Text::Argument key) {
    if (!row) throw std::out_of_range(Text::Fill("There is no {0} for {1}", Row::RECORD_NAME, key));
    return *row;
}

// The element at a position that the caller knows to exist.
template <Record Element>
const Element& ExistingAt(const std::vector<Element>& list, int position) {
    if (position < 0 || static_cast<size_t>(position) >= list.size()) {
        throw std::out_of_range(Text::Fill("There is no {0} at position {1}", Element::RECORD_NAME, position));
    }
    return list[static_cast<size_t>(position)];
}

}  // namespace GameData
