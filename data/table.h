// What every table is: a list of rows and the indexes of their keys.
#pragma once

#include <vector>

#include "base/record.h"
#include "data/columns.h"
#include "data/row_index.h"

namespace GameData {

// The rows stand in sheet order, unless the row has a `SortsBefore`. A table with more to derive from its rows
// inherits from this and does so in `void Complete()`.
template <class RowType>
struct Table {
    RECORD(Table);
    using Row = RowType;

    std::vector<Row>& Rows() { return m_rows; }
    const std::vector<Row>& Rows() const { return m_rows; }

    std::vector<Row> FIELD(m_rows);
    std::vector<RowIndex> indexes;
};

// The same for the tables whose list the asset calls "m_l_rows".
template <class RowType>
struct ListTable {
    RECORD(ListTable);
    using Row = RowType;

    std::vector<Row>& Rows() { return m_l_rows; }
    const std::vector<Row>& Rows() const { return m_l_rows; }

    std::vector<Row> FIELD(m_l_rows);
    std::vector<RowIndex> indexes;
};

// A table whose rows have unique keys and, once the look-ups are built, have moved from `m_rows` to `m_d_rows`.
template <class RowType>
struct DictionaryTable : Table<RowType> {
    RECORD(DictionaryTable, Table<RowType>);

    // The rows, still in sheet order.
    struct Dictionary : Table<RowType> {
        auto begin() const { return this->m_rows.begin(); }
        auto end() const { return this->m_rows.end(); }
        size_t size() const { return this->m_rows.size(); }
    };

    // Raises GameDataException when two rows have one key.
    void MoveDataFromListToDic();

    Dictionary m_d_rows;
};

// What a list look-up gives: some of a table's own rows, in table order.
template <class Row>
using RowList = std::vector<const Row*>;

}  // namespace GameData
