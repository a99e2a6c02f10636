// The words in which a row declares how its sheet fills it. They are options of FIELD:
//
//     struct JoCharSummonRow {
//         RECORD(JoCharSummonRow);
//         static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};
//
//         int FIELD(id, KEY, Column("char_no", StrictInt));
//         int FIELD(gold, Column("gold_cost"));
//     };
//
// Without a form, a cell is read in the usual form of the field's type:
//
//     int, int64_t, float     GetIntFromString and its kin    an enumeration          its name, in exact case
//     std::string             the text as it is               BalanceInfo             GetBalanceInfosFromString
//     list of int             GetIntListFromString            list of ItemInfo        GetItemInfosFromString
//     list of texts or names  GetStringListFromString         list of DeltaStat       GetDeltaStatFromString
//     list of other records   a nested list, each entry of which fills one record
//     another record          the cell is that record's entry
//
// A form is any function of the cell's text (see cell_grammar.h), or one of the words below.
// What these words can't say, a record does in `void Complete(const Cells&)`, which runs after its columns are read.
// row_reader.h carries all this out; the declarations here are mere values and cost a header nothing.
#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "base/record.h"
#include "data/cell_grammar.h"

namespace GameData {

class Cells;

// On a field of the container: the sheet that fills this table.
struct FromSheet {
    constexpr explicit FromSheet(std::string_view name) : name(name) {}

    std::string_view name;
};

// Look-ups by this field go through an index. On a list of entries: look-ups by the entries' keys do.
inline constexpr struct KeyOption {
} KEY;

template <class... Options>
inline constexpr bool HAS_KEY = (std::same_as<Options, KeyOption> || ...);

// Where a cell stands: under a column's name, or at a position of a nested entry.
struct Place {
    constexpr Place(const char* name) : name(name) {}
    Place(const std::string& name) : name(name) {}
    constexpr Place(int position) : position(position) {}

    std::string_view name;  // empty for a position
    int position = 0;
};

// The usual form of the field's type.
struct UsualForm {};

// An enumeration's name in any letter case.
inline constexpr struct AnyCaseForm {
} AnyCase;

// A nested map, or a list of them: each pair fills one record. The record finds the pair in two columns of these names
// and, when the value is a map, that map's cells beside them.
inline constexpr struct PairsForm {
} Pairs;
inline constexpr char PAIR_KEY[] = "(key)";
inline constexpr char PAIR_VALUE[] = "(value)";

// The usual form, but an empty cell fails.
inline constexpr struct RequiredForm {
} Required;

// This value for an empty cell, else the form.
template <class Value, class Form = UsualForm>
struct IfEmpty {
    constexpr explicit IfEmpty(Value value, Form form = {}) : value(std::move(value)), form(form) {}

    Value value;
    Form form;
};

// An enumeration's exact name, or this value for any other text.
template <class Enum>
struct IfUnknown {
    constexpr explicit IfUnknown(Enum value) : value(value) {}

    Enum value;
};

// What all the following have in common: they say where a field's value comes from.
struct Source {};

// One cell in one form.
template <class Form = UsualForm>
struct Column : Source {
    constexpr explicit Column(Place place, Form form = {}) : place(place), form(form) {}

    Place place;
    Form form;
};

// The same for the entries of a nested list, whose cells are counted from 0.
template <class Form = UsualForm>
constexpr Column<Form> Element(int position, Form form = {}) {
    return Column<Form>(position, form);
}

// A text that is read only when the load asks for atlas names.
struct Atlas : Source {
    constexpr explicit Atlas(Place place) : place(place) {}

    Place place;
};

// An ItemInfo from an rcode cell and an amount cell.
struct ItemCells : Source {
    constexpr ItemCells(Place rcode, Place amount) : rcode(rcode), amount(amount) {}

    Place rcode;
    Place amount;
};

// The same, but an empty rcode gives the empty item whatever the amount.
struct ItemCellsIfAny : ItemCells {
    using ItemCells::ItemCells;
};

// A DeltaStat from a stat's name and a value cell.
struct StatCells : Source {
    constexpr StatCells(Place stat, Place value) : stat(stat), value(value) {}

    Place stat;
    Place value;
};

// A record that declares its own columns, in the same row.
inline constexpr struct SameRowSource : Source {
} SameRow;

// A list with one element from each of these sources.
template <class One, size_t COUNT>
struct EachSource : Source {
    One sources[COUNT];
};

template <class One, class... More>
constexpr EachSource<One, 1 + sizeof...(More)> Each(One first, More... more) {
    return {{}, {first, more...}};
}

// A list from the columns whose names have 1, 2, ... count in place of "{0}".
template <class Form = UsualForm>
struct Numbered : Source {
    constexpr Numbered(const char* pattern, int count, Form form = {}) : pattern(pattern), count(count), form(form) {}

    const char* pattern;
    int count;
    Form form;
};

// Which failures of a row become a GameDataException. The others pass on as the CellError that they are.
enum class Catch { Nothing, BadNumbers, Any };

// What that exception tells after the failure's own message: the place where it came up, the row's class, its cells.
enum class Tell { Cells, Name, NameAndCells, Trace, TraceAndCells, TraceNameAndCells };

// A row's GUARD. A row that declares none catches nothing.
struct Guard {
    Catch caught = Catch::Nothing;
    Tell told = Tell::Cells;
};

}  // namespace GameData
