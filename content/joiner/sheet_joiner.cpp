/*
 * Turns the text of *.rows and *.texts files into one JSON export. Gather feeds each file to
 * AddRows or AddTexts, both of which cut it up through ReadSections, settle the header of each
 * section and hand it to Add, which files it under its sheet's name in m_sheets. Export then
 * widens the rows to the sheet's full columns, checks keys and writes the JSON. PlaceOf goes the
 * other way, from a row of the export to the file and line it came from. That works because every
 * Line carries its file and number through all steps.
 */
#include "content/joiner/sheet_joiner.h"

#include <algorithm>
#include <set>

#include "base/files.h"
#include "base/locale_data.h"

namespace {

// Export pastes this in unescaped, so it must stay valid JSON.
constexpr std::string_view META = R"({"GitSha1": "sample-world-1", "When": "2026-12-26", "UserName": "thornwake"})";

// Blanks go first and backticks second, so that blanks inside backticks survive: " ` a ` " becomes
// " a ". The size check keeps a lone backtick, which both opens and closes the cell, as it is.
std::string CleanCell(std::string_view cell) {
    cell = Text::Trim(cell);
    if (cell.size() >= 2 && cell.starts_with('`') && cell.ends_with('`')) cell = cell.substr(1, cell.size() - 2);
    return Text::Replace(cell, "\\|", "|");
}

std::vector<std::string> SplitCells(std::string_view line) {
    std::vector<std::string> cells;
    size_t start = 0;
    // Runs one past the end so that the last cell is closed too: "a|b" is cut at 1 and at 3, and
    // "a|" gives "a" and an empty cell.
    for (size_t i = 0; i <= line.size(); ++i) {
        // Only a backslash keeps a bar from cutting; backticks do not. The backslash is still
        // there at this point because CleanCell drops it after the cut.
        if (i < line.size() && (line[i] != '|' || (i > 0 && line[i - 1] == '\\'))) continue;
        cells.push_back(CleanCell(line.substr(start, i - start)));
        start = i + 1;
    }
    return cells;
}

// "[NAME] options" as the name and the options; empty for any other line.
std::vector<std::string> SplitTitle(std::string_view line) {
    // A bar makes the line a row even if it opens with a bracket. A row of the single cell [x]
    // would be taken for a title unless it is written in backticks. "[RUNE_GROW] key=2" gives
    // "RUNE_GROW" and "key=2".
    const size_t end = line.find(']');
    if (!line.starts_with('[') || end == line.npos || line.find('|') != line.npos) return {};
    std::vector<std::string> words{std::string(line.substr(1, end - 1))};
    for (const std::string_view word : Text::Split(line.substr(end + 1), ' ')) {
        if (!word.empty()) words.emplace_back(word);
    }
    return words;
}

bool IsTextSheet(std::string_view name) {
    return EnumTableOf<LocaleSheet>().Find(name) != nullptr;
}

}  // namespace

SheetJoiner SheetJoiner::Gather(const std::filesystem::path& folder, const std::string& kind) {
    // A directory is walked in no set order. The sorted set fixes the order of rows, and which of
    // several equally wide headers counts.
    std::set<std::filesystem::path> files;
    for (const std::filesystem::path& path : std::filesystem::recursive_directory_iterator(folder)) {
        if (path.extension() == '.' + kind) files.insert(path);
    }
    SheetJoiner joiner;
    for (const std::filesystem::path& path : files) {
        const std::string text = Files::Read(path).value();
        kind == "rows" ? joiner.AddRows(path, text) : joiner.AddTexts(path, text);
    }
    return joiner;
}

void SheetJoiner::AddRows(const std::string& file, std::string_view text) {
    for (Section& section : ReadSections(file, text)) {
        if (section.rows.empty()) section.title.Fail("the sheet needs a line with its columns");
        section.header = section.rows.front();
        // From here on rows holds data only; Sheet::Rows would otherwise export the header as a
        // row.
        section.rows.erase(section.rows.begin());
        Add(section.title.cells[0], section);
    }
}

void SheetJoiner::AddTexts(const std::string& file, std::string_view text) {
    for (Section& section : ReadSections(file, text)) {
        const std::string name = section.title.cells[0];
        if (!IsTextSheet(name)) section.title.Fail(name + " is no sheet of texts");
        // A text file writes no header, so this one borrows the title's line number for complaints
        // and for PlaceOf.
        section.header = {file, section.title.number, {"id", "kor", "eng", "jpn", "twn", "chn"}};
        // Brings each text into the header's order: "5600 | Collect | 받기 | 受け取る" becomes 5600, 받기,
        // Collect, 受け取る, Collect, Collect.
        for (Line& row : section.rows) {
            const Cells cells = row.cells;
            if (cells.size() != 4 || std::ranges::count(cells, "") > 0) {
                row.Fail("a text is written as: key | English | Korean | Japanese");
            }
            // The key is written back from the parsed number, so equal numbers get one spelling
            // and CheckKeys, which compares text, can find them.
            const std::optional<int> key = Text::Parse<int>(cells[0]);
            if (!key) row.Fail(cells[0] + " is no whole number");
            // The sample world has no Chinese, so English stands in.
            row.cells = {std::to_string(*key), cells[2], cells[1], cells[3], cells[1], cells[1]};
        }
        Add("LOC_" + name, section);
    }
}

std::string SheetJoiner::Export() const {
    std::vector<std::string> sheets;
    for (const auto& [name, sheet] : m_sheets) {
        const std::vector<Line> rows = sheet.Rows();
        // Keys are checked on the joined rows, since a key may stand twice in two different files.
        sheet.CheckKeys(rows);
        std::vector<std::string> lines;
        for (const Line& row : rows) lines.push_back("\n  " + CellsAsJson(row).ToString());
        sheets.push_back("\n{\"Name\": " + Json(name).ToString() + ", \"Columns\": " +
                         CellsAsJson(sheet.Header()).ToString() + ", \"Rows\": [" + Text::Join(lines, ",") + "]}");
    }
    return "{\"Meta\": " + std::string(META) + ", \"Sheets\": [" + Text::Join(sheets, ",") + "]}\n";
}

std::string SheetJoiner::PlaceOf(const GameData::CellOrigin& origin) const {
    const auto sheet = m_sheets.find(origin.sheet);
    if (sheet == m_sheets.end()) return "";
    // Rows are joined again just as Export does it, so the positions agree. They count from 1:
    // with three rows, row 3 is rows[2], while 0 or 4 falls back to the header.
    const std::vector<Line> rows = sheet->second.Rows();
    const bool is_row = origin.row >= 1 && origin.row <= std::ssize(rows);
    return (is_row ? rows[origin.row - 1] : sheet->second.Header()).Place();
}

std::string SheetJoiner::Line::Place() const {
    return Text::Fill("{0}:{1}", file, number);
}

void SheetJoiner::Line::Fail(std::string_view complaint) const {
    throw std::runtime_error(Text::Fill("{0}: {1}", Place(), complaint));
}

const SheetJoiner::Line& SheetJoiner::Sheet::Header() const {
    // The first of the widest headers wins. There must be at least one section, and the reference
    // holds only until another section is added.
    return std::ranges::max_element(sections, {}, [](const Section& one) { return one.header.cells.size(); })->header;
}

// The rows of all sections, each with all columns.
std::vector<SheetJoiner::Line> SheetJoiner::Sheet::Rows() const {
    const Cells& columns = Header().cells;
    std::vector<Line> rows;
    for (const Section& section : sections) {
        // For each of the section's cells, its place among the sheet's columns. With columns
        // stat_type, rarity, base_value, a section headed "rarity | stat_type" gets 1, 0, and its
        // row "R | AP" becomes "AP", "R" and an empty cell.
        std::vector<size_t> positions;
        for (const std::string& column : section.header.cells) {
            positions.push_back(std::ranges::find(columns, column) - columns.begin());
            if (positions.back() == columns.size()) {
                section.header.Fail(Text::Fill("the column {0} is not among those at {1}", column, Header().Place()));
            }
        }
        for (const Line& row : section.rows) {
            if (row.cells.size() != positions.size()) {
                row.Fail(Text::Fill("the row has {0} cells for {1} columns", row.cells.size(), positions.size()));
            }
            Line& wide = rows.emplace_back(Line{row.file, row.number, Cells(columns.size())});
            for (size_t i = 0; i < positions.size(); ++i) wide.cells[positions[i]] = row.cells[i];
        }
    }
    return rows;
}

void SheetJoiner::Sheet::CheckKeys(const std::vector<Line>& rows) const {
    std::map<std::string, const Line*> firsts;
    for (const Line& row : rows) {
        // With key=2 the row "AP | R | 12" has the key "AP | R". The minimum covers a key= larger
        // than the number of columns.
        const std::string key = Text::Join(std::span(row.cells).first(std::min(key_size, row.cells.size())), " | ");
        // When the key is already there, emplace leaves it alone and gives the earlier entry, so
        // this is always the first row with the key.
        const Line& first = *firsts.emplace(key, &row).first->second;
        if (&first == &row || (grouped && first.file == row.file)) continue;
        row.Fail(Text::Fill("the key {0} stands twice; see {1}", key, first.Place()));
    }
}

std::vector<SheetJoiner::Section> SheetJoiner::ReadSections(const std::string& file, std::string_view text) {
    std::vector<Section> sections;
    int number = 0;
    for (const std::string_view written : Text::Split(text, '\n')) {
        // Counted before anything is skipped, so that blank lines and comments keep the numbers
        // true to the file.
        Line line{file, ++number, {}};
        if (!Text::IsUtf8(written)) line.Fail("the line is not UTF-8");
        const std::string_view trimmed = Text::Trim(written);
        if (trimmed.empty() || trimmed.starts_with("//")) continue;
        line.cells = SplitTitle(trimmed);
        if (!line.cells.empty()) {
            sections.push_back({line, {}, {}});
            continue;
        }
        if (sections.empty()) line.Fail("a sheet's [NAME] must come first");
        line.cells = SplitCells(trimmed);
        sections.back().rows.push_back(line);
    }
    return sections;
}

Json SheetJoiner::CellsAsJson(const Line& line) {
    Json::Array cells;
    for (const std::string& cell : line.cells) {
        std::string why;
        // Backticks are gone by now, so they don't stop a cell that opens with "=" from being read
        // as JSON. "=12" gives a number, "12" a string.
        const std::optional<Json> json = cell.starts_with('=') ? Json::Parse(cell.substr(1), &why) : Json(cell);
        if (!json) line.Fail(why);
        cells.push_back(*json);
    }
    return cells;
}

void SheetJoiner::Add(const std::string& name, Section section) {
    Sheet& sheet = m_sheets[name];
    for (const std::string& option : std::span(section.title.cells).subspan(1)) {
        // A missing, unreadable or zero number all end as 0, and so reach the complaint below. If
        // several sections give a key size, the last one added holds.
        const int key_size = option.starts_with("key=") ? Text::Parse<int>(option.substr(4)).value_or(0) : 0;
        if (key_size > 0) {
            sheet.key_size = key_size;
        } else if (option == "grouped") {
            sheet.grouped = true;
        } else {
            section.title.Fail(option + " is neither key=NUMBER nor grouped");
        }
    }
    sheet.sections.push_back(std::move(section));
}
