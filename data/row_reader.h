// Fills records from cells, as their fields declare in the words of columns.h. Only sources include this.
#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "base/text.h"
#include "data/cell_error.h"
#include "data/columns.h"
#include "data/sheet.h"

namespace GameData {

// A row, a nested entry or a single cell while it is read. Whatever is missing or misshapen raises a CellError with
// the origin of the innermost cell. Where a list or a map is wanted, a text is read as JSON.
class Cells {
public:
    Cells(Cell cell, bool wants_atlas_names);
    // One row of a sheet, its cells under the names of the columns.
    Cells(const Sheet& sheet, size_t row, bool wants_atlas_names);

    bool WantsAtlasNames() const { return m_wants_atlas_names; }
    const CellOrigin& Origin() const { return m_cell->origin; }

    std::string Text() const { return m_cell->ToString(); }
    bool IsEmpty() const { return m_cell->kind == Cell::Kind::Text && m_cell->text.empty(); }
    bool IsList() const { return m_cell->kind == Cell::Kind::List; }
    bool Has(std::string_view name) const { return m_cell->Find(name) != nullptr; }

    // The cell of a map under a name, or of a list at a position.
    Cells At(Place place) const;
    // The elements of a list.
    std::vector<Cells> Items() const;
    // The entries that the form Pairs describes.
    std::vector<Cells> PairEntries() const;
    // Other cells that were made from these and stand where these do.
    Cells Derived(std::string text) const;

    // What a parser makes of the text.
    template <class Parser>
    auto Parse(const Parser& parser) const {
        try {
            return parser(std::string_view(Text()));
        } catch (const CellError& error) {
            throw error.At(Origin());
        }
    }

    // The value of these cells in a form.
    template <class T, class Form = UsualForm>
    T As(const Form& form = {}) const;

    // Raises a CellError of the kind Shape here.
    [[noreturn]] void Fail(const std::string& message) const;

    // "{id=7,name=Wren}", for the message of a guard.
    std::string Describe() const;

private:
    Cells(std::shared_ptr<const Cell> cell, bool wants_atlas_names);

    Cells Nested() const;
    Cells Item(size_t position) const;

    std::shared_ptr<const Cell> m_cell;
    bool m_wants_atlas_names;
};

// Fills a record's fields from their sources and then lets it complete itself.
template <Record T>
void ReadRecord(T& record, const Cells& cells);

// Runs `read` and words a CellError that the guard catches as a GameDataException.
void RunGuarded(Guard guard, std::string_view row_name, const Cells& cells, const std::function<void()>& read);

// One row, under its guard.
template <Record Row>
Row ReadRow(const Cells& cells) {
    Guard guard;
    if constexpr (requires { Row::GUARD; }) guard = Row::GUARD;
    Row row;
    RunGuarded(guard, Row::RECORD_NAME, cells, [&] { ReadRecord(row, cells); });
    return row;
}

// All rows of a sheet, in sheet order unless the row has a `SortsBefore`.
template <Record Row>
std::vector<Row> ReadRows(const Sheet& sheet, bool wants_atlas_names) {
    std::vector<Row> rows;
    for (size_t i = 0; i < sheet.rows.size(); ++i) rows.push_back(ReadRow<Row>(Cells(sheet, i, wants_atlas_names)));
    if constexpr (requires { &Row::SortsBefore; }) std::ranges::stable_sort(rows, &Row::SortsBefore);
    return rows;
}

// A whole table, with what it derives from its rows.
template <class T>
T ReadTable(const Sheet& sheet, bool wants_atlas_names) {
    T table;
    table.Rows() = ReadRows<typename T::Row>(sheet, wants_atlas_names);
    if constexpr (requires { table.Complete(); }) table.Complete();
    return table;
}

// What each word of columns.h means: one overload of Read for each form, and one of Fill for each source.
namespace Reading {

template <class T, std::invocable<std::string_view> Parser>
void Read(T& value, const Cells& cell, const Parser& parser) {
    value = cell.Parse(parser);
}

void Read(int& value, const Cells& cell, UsualForm);
void Read(int64_t& value, const Cells& cell, UsualForm);
void Read(float& value, const Cells& cell, UsualForm);
void Read(std::string& value, const Cells& cell, UsualForm);
void Read(BalanceInfo& value, const Cells& cell, UsualForm);
void Read(std::vector<int>& values, const Cells& cell, UsualForm);
void Read(std::vector<std::string>& values, const Cells& cell, UsualForm);
void Read(std::vector<ItemInfo>& values, const Cells& cell, UsualForm);
void Read(std::vector<DeltaStat>& values, const Cells& cell, UsualForm);
// These have several forms and no usual one.
void Read(ItemInfo& value, const Cells& cell, UsualForm) = delete;
void Read(DeltaStat& value, const Cells& cell, UsualForm) = delete;

template <NamedEnum E>
void Read(E& value, const Cells& cell, UsualForm) {
    value = cell.Parse([](std::string_view text) { return EnumName<E>(text); });
}

template <NamedEnum E>
void Read(std::vector<E>& values, const Cells& cell, UsualForm) {
    for (std::string& name : cell.Parse(GetStringListFromString)) values.push_back(cell.Derived(name).As<E>());
}

template <Record T>
void Read(T& value, const Cells& cell, UsualForm) {
    ReadRecord(value, cell);
}

template <Record T>
void Read(std::vector<T>& values, const Cells& cell, UsualForm) {
    for (const Cells& entry : cell.Items()) ReadRecord(values.emplace_back(), entry);
}

template <Record T>
void Read(std::vector<T>& values, const Cells& cell, PairsForm) {
    for (const Cells& entry : cell.PairEntries()) ReadRecord(values.emplace_back(), entry);
}

template <NamedEnum E>
void Read(E& value, const Cells& cell, AnyCaseForm) {
    value = cell.Parse([](std::string_view text) { return EnumName<E>(text, Letters::AnyCase); });
}

template <class T>
void Read(T& value, const Cells& cell, RequiredForm) {
    if (cell.IsEmpty()) cell.Fail("The cell must not be empty");
    value = cell.As<T>();
}

template <class T, class Form>
void Read(T& value, const Cells& cell, const IfEmpty<T, Form>& form) {
    value = cell.IsEmpty() ? form.value : cell.As<T>(form.form);
}

template <NamedEnum E>
void Read(E& value, const Cells& cell, IfUnknown<E> form) {
    value = ParseEnum<E>(cell.Text()).value_or(form.value);
}

template <class T, class Form>
void Fill(T& value, const Cells& cells, const Column<Form>& source) {
    value = cells.At(source.place).template As<T>(source.form);
}

void Fill(std::string& value, const Cells& cells, Atlas source);
void Fill(ItemInfo& value, const Cells& cells, ItemCells source);
void Fill(ItemInfo& value, const Cells& cells, ItemCellsIfAny source);
void Fill(DeltaStat& value, const Cells& cells, StatCells source);

template <Record T>
void Fill(T& value, const Cells& cells, SameRowSource) {
    ReadRecord(value, cells);
}

template <class T, class One, size_t COUNT>
void Fill(std::vector<T>& values, const Cells& cells, const EachSource<One, COUNT>& each) {
    values.clear();
    for (const One& source : each.sources) Fill(values.emplace_back(), cells, source);
}

template <class T, class Form>
void Fill(std::vector<T>& values, const Cells& cells, const Numbered<Form>& source) {
    for (int number = 1; number <= source.count; ++number) {
        values.push_back(cells.At(Text::Fill(source.pattern, number)).template As<T>(source.form));
    }
}

template <class T, class Option>
void Apply(T& value, const Cells& cells, const Option& option) {
    if constexpr (std::derived_from<Option, Source>) Fill(value, cells, option);
}

}  // namespace Reading

template <class T, class Form>
T Cells::As(const Form& form) const {
    T value{};
    Reading::Read(value, *this, form);
    return value;
}

template <Record T>
void ReadRecord(T& record, const Cells& cells) {
    ForEachField<T>([&](std::string_view, [[maybe_unused]] auto field, const auto&... options) {
        (Reading::Apply(record.*field, cells, options), ...);
    });
    if constexpr (requires { record.Complete(cells); }) record.Complete(cells);
}

}  // namespace GameData
