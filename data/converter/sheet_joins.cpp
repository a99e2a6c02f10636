// The joins. A number here is a column's position once the designers' notes are gone.
#include "data/converter/sheet_joins.h"

#include <algorithm>
#include <array>
#include <set>
#include <tuple>
#include <utility>

#include "base/json.h"
#include "base/log.h"
#include "data/converter/sheet_edits.h"
#include "data/enums.h"
#include "data/tables/character_tables.h"

using namespace GameData;

namespace CorvaneConvertJson {

namespace {

// Both ends belong to the range: 20000 and 29999 are rune stages, 30000 is an ordinary one.
constexpr int FIRST_RUNE_STAGE = 20000;
constexpr int LAST_RUNE_STAGE = 29999;
// This cap holds for BestItems; the signs of a rune stage are not cut.
constexpr size_t MAX_SHOWN_DROPS = 5;

// A marker's position here is its awakening stage. SheetsByAwakening makes one sheet for each
// entry and puts the position into the sheet's name, so a new order would give the texts to other
// stages.
constexpr std::array<std::string_view, 3> AWAKENING_MARKERS = {"!", "@", "#"};

// What every raid boss has in common as a character.
constexpr std::pair<const char*, const char*> BOSS_CELLS[] = {
    {"gacha_drop_check", "0"},
    {"gacha_preview_free_drop_check", "0"},
    {"gacha_preview_limit_drop_check", "0"},
    {"in_album", "0"},
    {"class", "SUPPORTER"},
    {"char_type", "NORMAL"},
    {"active_attack_type", "RANGE"},
    {"normal_attack_type", "RANGE"},
    {"rarity", "SSR"},
    {"tier", "8"},
};

// Gives EnumName the shape in which ParseCell takes its parsers: one function of one text, as
// StrictInt is.
template <NamedEnum E>
E ExactName(std::string_view text) {
    return EnumName<E>(text);
}

// The elements of a cell that is a JSON array, or none.
std::optional<Json::Array> JsonItems(const Cell& cell) {
    // An empty array still counts as a result, so callers can tell it from a cell that is no
    // array: StageIds answers the first with an empty array and the second with an empty text.
    const std::optional<Json> json = Json::Parse(cell.ToString());
    return json && json->IsArray() ? std::optional(json->Items()) : std::nullopt;
}

// Gives every character a column with its rows of another sheet, each as a map; an empty text when it has none.
void JoinToCharacters(Export& data, std::string_view child_sheet, std::string column) {
    // The child sheet is indexed once by "char_no", and each character then looks up its rows with
    // the text of its own first column.
    const RowsByKey children(RequireSheet(data, child_sheet), "char_no");
    AppendColumn(RequireSheet(data, "CHAR_ALLY"), std::move(column), [&](const SourceRow& character) {
        Cell list = Cell::List({}, character.Origin());
        for (const SourceRow& child : children[character.TextAt(0)]) list.items.push_back(child.MapWithout({}));
        return list.items.empty() ? Cell::Text("", character.Origin()) : list;
    });
}

// Builds a row as wide as CHAR_ALLY in which each cell starts as an empty text. A column that is
// not set below therefore stays empty for bosses, and a new column that bosses need must be filled
// here or in BOSS_CELLS.
SheetRow BossOfSeason(const Sheet& characters, const SourceRow& season) {
    SheetRow boss(characters.columns.size(), Cell::Text("", season.Origin()));
    // The temporary SourceRow serves to find the column by name. The reference it helps to return
    // points into boss, which must not change its size while such references are in use.
    const auto cell = [&](const char* column) -> Cell& {
        return boss[static_cast<size_t>(SourceRow(characters, boss).PositionOf(column))];
    };
    // Replaces the text alone, so these cells keep the season row as their origin.
    for (const auto& [column, text] : BOSS_CELLS) cell(column).text = text;
    cell("char_prf_motion_id:CHAR_PRF_MOTION") = season.At("char_prf_motion_id:CHAR_PRF_MOTION");
    // A character has one area before its awakening and one after; a season names one for both.
    const Cell& area = season.At("aoe_enemy_id:AOE");
    // An area of 31 becomes "[31,31]".
    cell("aoe_enemy_id:AOE") = Cell::Text(Text::Fill("[{0},{0}]", area.text), area.origin);
    // The season's first column becomes the boss's id. It is written by position and after the
    // named cells, so it wins over them.
    boss.front() = season.At(0);
    return boss;
}

// The value of a constant's last row; an empty text when it has none.
Cell LastConstant(const Sheet& constants, std::string_view name) {
    Cell value;
    // Runs to the end without a break, so a later row of the same name wins, such as one that
    // PreDefineDataConstDiaCost has appended. Rows with fewer than two cells have no value to read
    // and are passed over.
    for (const SheetRow& row : constants.rows) {
        if (row.size() >= 2 && row[0].text == name) value = row[1];
    }
    return value;
}

// What stages may drop, as the reward lists show it.
class StageDrops {
public:
    // Indexes the three sheets once, so that each stage costs a few lookups and not a pass over
    // whole sheets. Drops are found by their group, items and runes by their first column.
    explicit StageDrops(Export& data)
        : m_drops(RequireSheet(data, "ITEM_DROP"), "drop_group"),
          m_items(RequireSheet(data, "ITEM_INFO"), 0),
          m_runes(RequireSheet(data, "RUNE"), 0) {}

    // The rcodes of an ordinary stage's best drops.
    Cell BestItems(const SourceRow& stage) const {
        // A rune stage gets an empty text here and an ordinary one gets it in RuneSigns, so at
        // most one of the two columns is filled for a stage.
        if (IsRuneStage(stage)) return Shown({}, stage);
        std::vector<std::pair<Worth, Cell>> items;
        // Taking front() relies on DroppedItems, which lets no rcode through that has no row in
        // ITEM_INFO.
        for (const Cell& rcode : DroppedItems(stage)) items.emplace_back(WorthOf(m_items[rcode.text].front()), rcode);
        // Sorts from the highest worth down. Items of equal worth keep the order in which the drop
        // groups name them, so the same sheets give the same five.
        std::ranges::stable_sort(items, std::greater(), &std::pair<Worth, Cell>::first);

        std::vector<Cell> best;
        for (const auto& [worth, rcode] : items) {
            if (best.size() < MAX_SHOWN_DROPS) best.push_back(rcode);
        }
        return Shown(std::move(best), stage);
    }

    // The signs of a rune stage's drops.
    Cell RuneSigns(const SourceRow& stage) const {
        if (!IsRuneStage(stage)) return Shown({}, stage);
        std::vector<Cell> signs;
        // Two runes of the same category give one sign. A drop that is an item but no rune raises
        // an error in RuneOf.
        for (const Cell& rcode : DroppedItems(stage)) AddOnce(signs, RuneOf(rcode).At("category"));
        return Shown(std::move(signs), stage);
    }

private:
    using Worth = std::tuple<int, Rarity>;

    static bool IsRuneStage(const SourceRow& stage) {
        const int id = ParseCell(stage.At(0), StrictInt);
        return id >= FIRST_RUNE_STAGE && id <= LAST_RUNE_STAGE;
    }

    // The tuple compares "sort_order" first and the rarity second: an item with order 5 comes
    // before one with order 3 whatever their rarities, and among equal orders the later value of
    // the Rarity enum wins.
    static Worth WorthOf(const SourceRow& item) {
        const Rarity rarity = ParseCell(item.At("item_rarity"), ExactName<Rarity>);
        return {ParseCell(item.At("sort_order"), StrictInt), rarity};
    }

    // Compares texts and not origins, so the first of several equal cells stays, with its origin.
    static void AddOnce(std::vector<Cell>& cells, const Cell& cell) {
        if (std::ranges::find(cells, cell.text, &Cell::text) == cells.end()) cells.push_back(cell);
    }

    static Cell Shown(std::vector<Cell> cells, const SourceRow& stage) {
        const CellOrigin& origin = stage.At("drop_reward").origin;
        // The list is written out as text, and no cells give an empty text instead of an empty
        // list. Both carry the origin of "drop_reward", from which they derive.
        return Cell::Text(cells.empty() ? "" : Cell::List(std::move(cells)).ToString(), origin);
    }

    // The rcodes of the stage's drop groups, each once. One that is no item is passed over.
    std::vector<Cell> DroppedItems(const SourceRow& stage) const {
        const Cell& cell = stage.At("drop_reward");
        const std::optional<Json::Array> groups = JsonItems(cell);
        // An empty array passes and yields no drops; a cell that is no array raises an error.
        if (!groups) throw ExportError("The drop groups are not a JSON array: " + cell.text, cell.origin);
        std::vector<Cell> rcodes;
        for (const Json& group : *groups) {
            for (const SourceRow& drop : m_drops[group.AsText()]) {
                const Cell& rcode = drop.At("drop_item");
                // This check must stay ahead of AddOnce, since BestItems takes the first item row
                // of each rcode without asking whether there is one.
                if (!m_items[rcode.text].empty()) AddOnce(rcodes, rcode);
            }
        }
        return rcodes;
    }

    const SourceRow& RuneOf(const Cell& rcode) const {
        // The rune's id is what follows the first colon: "X:1203" looks up "1203". A missing colon
        // is handled apart, because npos + 1 wraps to 0 and would look up the whole text.
        const size_t colon = rcode.text.find(':');
        const auto runes =
            colon == std::string::npos ? std::span<const SourceRow>() : m_runes[rcode.text.substr(colon + 1)];
        if (runes.empty()) throw ExportError("A rune stage drops what is no rune: " + rcode.text, rcode.origin);
        return runes.front();
    }

    RowsByKey m_drops;
    RowsByKey m_items;
    RowsByKey m_runes;
};

// The id of the stage that a part of a "goto" cell names. Chapters count by their place in the sheet, not by their id.
int StageId(const std::vector<SourceRow>& chapters, const Cell& chapter_number, const Cell& stage_number) {
    const int chapter = ParseCell(chapter_number, StrictInt);
    const int stage = ParseCell(stage_number, StrictInt);
    const ExportError no_stage(Text::Fill("There is no stage {0}-{1}", chapter, stage), stage_number.origin);
    // Must come before the row is picked: chapter 0 or one past the last would index outside the
    // vector. Chapters count from 1, so chapter 3 is the row at index 2.
    if (chapter < 1 || chapter > std::ssize(chapters) || stage < 1) throw no_stage;

    const SourceRow& row = chapters[static_cast<size_t>(chapter - 1)];
    const int first_stage = row.PositionOf("stage1_id:CHAPTER_STAGE");
    // Expects the stage columns side by side from "stage1_id:CHAPTER_STAGE" on. With 12 columns
    // and the first stage at position 5, stage 7 reads position 11 and stage 8 is refused. An
    // empty cell means that the chapter has no such stage.
    if (stage > row.Width() - first_stage || row.TextAt(first_stage + stage - 1).empty()) throw no_stage;
    return ParseCell(row.At(first_stage + stage - 1), StrictInt);
}

// Turns ["N-3-4"] into an array with the id of chapter 3's stage 4. A "goto" that is no array
// gives an empty text, as it names no stages.
Cell StageIds(const std::vector<SourceRow>& chapters, const Cell& cell) {
    const std::optional<Json::Array> places = JsonItems(cell);
    if (!places) return Cell::Text("", cell.origin);
    Json::Array ids;
    for (const Json& place : *places) {
        if (!place.IsText()) throw ExportError("A stage is not a text: " + place.ToString(), cell.origin);
        std::vector<Cell> parts;
        for (const auto part : Text::Split(place.AsText(), '-')) {
            // Each part takes the origin of the whole cell, so an error in a number leads to the
            // "goto" that holds it.
            parts.push_back(Cell::Text(std::string(part), cell.origin));
        }
        // Places without exactly three parts, and those that start with "E", are left out without
        // an error; the ids of the others close up in their order.
        if (parts.size() == 3 && parts[0].text != "E") ids.emplace_back(StageId(chapters, parts[1], parts[2]));
    }
    return Cell::Text(Json(std::move(ids)).ToString(), cell.origin);
}

// Puts each stage's variant of one cell into that stage's sheet. False when a marker has no partner; the sheets from
// that stage on then keep the whole text.
bool SplitSkillText(const std::string& whole, size_t row, size_t column, std::span<Sheet> stages) {
    // The full-width exclamation mark counts as the marker of stage 0 too. The change is made in a
    // copy, so a cell that keeps its whole text keeps that mark.
    const std::string text = Text::Replace(whole, "！", "!");
    for (size_t stage = 0; stage < stages.size(); ++stage) {
        std::optional<std::string> variant =
            GetSubstringByString(AWAKENING_MARKERS[stage], AWAKENING_MARKERS[stage], text);
        // A marker that does not occur at all is no failure: it yields an empty text, so "!a!@b@"
        // gives "a", "b" and "". A single one, as in "!a", ends the split.
        if (!variant) return false;
        stages[stage].rows[row][column].text = std::move(*variant);
    }
    return true;
}

std::vector<Sheet> SheetsByAwakening(const Sheet& source) {
    // Every stage starts as a full copy of the source, which is why ids and cells that can't be
    // split need no further work.
    std::vector<Sheet> stages(AWAKENING_MARKERS.size(), source);
    for (size_t stage = 0; stage < stages.size(); ++stage) stages[stage].name += "_AWAKEN_" + std::to_string(stage);
    for (size_t row = 0; row < source.rows.size(); ++row) {
        const Cell cells = SourceRow(source, source.rows[row]).ListWithout({});
        for (size_t column = 0; column < source.columns.size(); ++column) {
            // An id holds no markers, so splitting it would leave it empty in all stages.
            if (source.columns[column] == "id") continue;
            // A failed cell is logged with its whole row and the work goes on with the next one.
            if (!SplitSkillText(cells.items[column].text, row, column, stages)) Log::Error(cells.ToString());
        }
    }
    return stages;
}

}  // namespace

void PreDefineCharSkinToCharAlly(Export& data) {
    JoinToCharacters(data, "CHAR_SKIN", "skin_data");
}

void PreDefineSkillTreeToCharAlly(Export& data) {
    JoinToCharacters(data, "CHAR_AWAKEN_SKILL_TREE", "skill_tree");
}

// The place among the transforms matters: a boss row is as wide as CHAR_ALLY is now, so a column
// joined earlier stays empty for bosses, while one joined later is worked out for them as for
// other characters.
void PreDefineSoloRaidToCharAlly(Export& data) {
    Sheet& characters = RequireSheet(data, "CHAR_ALLY");
    for (const SourceRow& season : RowsOf(RequireSheet(data, "SOLO_RAID_SEASON"))) {
        characters.rows.push_back(BossOfSeason(characters, season));
    }
}

// Reads the two constants once, before the column is added, so rows that supply them must be in
// DATA_CONST by then. A missing constant gives the skin an empty text and no error.
void PreDefineCharSkin(Export& data) {
    const Sheet& constants = RequireSheet(data, "DATA_CONST");
    const Cell model_stat = LastConstant(constants, "SKIN_MODEL_STAT");
    const Cell color_stat = LastConstant(constants, "SKIN_COLOR_STAT");
    AppendColumn(RequireSheet(data, "CHAR_SKIN"), "skin_stat", [&](const SourceRow& skin) {
        const Cell& type = skin.At("type");
        switch (ParseCell(type, ExactName<SkinType>)) {
            case SkinType::MODEL: return model_stat;
            case SkinType::COLOR: return color_stat;
        }
        // Reached for a SkinType that neither case covers. Without a default in the switch,
        // compilers can warn when a kind is added to the enum.
        throw ExportError("There is no such kind of skin: " + type.text, type.origin);
    });
}

void PreDefineStageDropRewards(Export& data) {
    Sheet& stages = RequireSheet(data, "CHAPTER_STAGE");
    // Built once and shared by both columns.
    const StageDrops drops(data);
    AppendColumn(stages, "drop_reward_rcodes", [&](const SourceRow& stage) { return drops.BestItems(stage); });
    AppendColumn(stages, "drop_reward_runes", [&](const SourceRow& stage) { return drops.RuneSigns(stage); });
}

void PreDefineStageIdForInventory(Export& data) {
    // Chapter numbers are places in this vector, so a transform that removes or moves rows of
    // CHAPTER beforehand changes which stage a "goto" leads to.
    const std::vector<SourceRow> chapters = RowsOf(RequireSheet(data, "CHAPTER"));
    AppendColumn(RequireSheet(data, "ITEM_INFO"), "goto_stage_id",
                 [&](const SourceRow& item) { return StageIds(chapters, item.At("goto")); });
}

void PreDefinePact(Export& data) {
    // Here the pact's id is the second column of PACT_TERM, at position 1, while PACT has it in
    // its first.
    const RowsByKey terms(RequireSheet(data, "PACT_TERM"), 1);
    AppendColumn(RequireSheet(data, "PACT"), "pact_term", [&](const SourceRow& pact) {
        // Unlike JoinToCharacters, a pact without terms keeps an empty list, and each term is a
        // list of values and not a map, so its column order counts.
        Cell list = Cell::List({}, pact.Origin());
        for (const SourceRow& term : terms[pact.TextAt(0)]) list.items.push_back(term.ListWithout({}));
        return list;
    });
}

void PreDefineDataConstDiaCost(Export& data) {
    Sheet& constants = RequireSheet(data, "DATA_CONST");
    // The rows go to the end, where LastConstant lets them win over earlier rows of the same name.
    for (const SheetRow& row : RequireSheet(data, "DATA_CONST_DIA_COST").rows) constants.rows.push_back(row);
}

void PreDefineStoryLogout(Export& data) {
    // A set, so that a story counts once however many rows it has: rows with "logout_1",
    // "logout_1" and "logout_2" give 2. From each row the first cell with that beginning is taken.
    std::set<std::string> stories;
    for (const SheetRow& row : RequireSheet(data, "STORY_INFO").rows) {
        const auto found = std::ranges::find_if(row, [](const Cell& cell) { return cell.text.starts_with("logout"); });
        if (found != row.end()) stories.insert(found->text);
    }
    // The count comes from no single cell, so both new cells name just the sheet.
    const CellOrigin origin{"STORY_INFO", 0, ""};
    RequireSheet(data, "DATA_CONST")
        .rows.push_back({Cell::Text("MAX_LOGOUT_STORY", origin), Cell::Text(std::to_string(stories.size()), origin)});
}

void PreDefineSkillLocale(Export& data) {
    for (const char* name : {"LOC_SKILL_TEXT_DETAIL", "LOC_SKILL_TEXT_SIMPLE"}) {
        // All stages are built before the first is appended, so no reference into data.sheets is
        // needed while it grows. The two source sheets stay beside the new ones.
        for (Sheet& stage : SheetsByAwakening(RequireSheet(data, name))) data.sheets.push_back(std::move(stage));
    }
}

std::optional<std::string> GetSubstringByString(std::string_view start, std::string_view end, std::string_view text) {
    constexpr size_t NOT_FOUND = std::string_view::npos;
    const size_t first = text.find(start);
    const size_t last = text.rfind(end);
    if (first == NOT_FOUND || last == NOT_FOUND) return "";
    // With the same marker at both ends, a lone one is found by both searches: in "a!b" both
    // positions are 1, and 1 < 1 + 1 gives none.
    if (last < first + start.size()) return std::nullopt;

    const std::string_view middle = text.substr(first + start.size(), last - first - start.size());
    const size_t inner_first = middle.find(start);
    const size_t inner_last = middle.rfind(end);
    if (inner_first == NOT_FOUND || inner_last == NOT_FOUND) return std::string(middle);
    if (inner_last < inner_first) return std::nullopt;
    // For "!a!b!c!" the middle is "a!b!c" and the inner span "!b!", which gives "a|c". A lone
    // inner marker is its own span: "!a!b!" gives "a|b".
    return Text::Replace(middle, middle.substr(inner_first, inner_last - inner_first + 1), "|");
}

}  // namespace CorvaneConvertJson
