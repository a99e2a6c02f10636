// The two failures of reading tables from an export.
#pragma once

#include <string>
#include <utility>

#include "data/sheet.h"

namespace GameData {

// A cell is not of the form that its column asks for, or is not there. The parsers raise it without an origin, and
// the row reader adds the cell's.
class CellError : public ExportError {
public:
    enum class Kind {
        Format,  // not a number; the only kind that Catch::BadNumbers catches
        Range,   // a number or a date out of range
        Name,    // names no value of its enumeration
        Shape,   // anything else
    };

    CellError(Kind kind, const std::string& message, CellOrigin origin = {})
        : ExportError(message, std::move(origin)), m_kind(kind) {}

    Kind GetKind() const { return m_kind; }
    // This failure at that place, unless it has a place already.
    CellError At(const CellOrigin& origin) const {
        return Origin().sheet.empty() ? CellError(m_kind, what(), origin) : *this;
    }

private:
    Kind m_kind;
};

// A row can't be read, or two rows have one key. A row's guard makes it of a CellError.
class GameDataException : public ExportError {
public:
    using ExportError::ExportError;
};

}  // namespace GameData
