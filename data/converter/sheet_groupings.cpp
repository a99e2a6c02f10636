// The filters and groupings. A number here is a column's position once the designers' notes are gone.
#include "data/converter/sheet_groupings.h"

#include "base/text.h"
#include "data/converter/sheet_edits.h"

using namespace GameData;

namespace CorvaneConvertJson {

namespace {

// Rewrites "[3,5,8]" at these positions of a record as "3_5_8". Empty cells stay empty.
void Unbracket(Cell& record, std::initializer_list<size_t> positions, std::string_view separator = "_") {
    for (const size_t position : positions) {
        // A position beyond the record is passed over without an error.
        if (position >= record.items.size()) continue;
        Cell& cell = record.items[position];
        if (cell.text.empty()) continue;
        if (cell.text.size() < 2) throw ExportError("A list needs its brackets: " + cell.text, cell.origin);
        // Drops the first and last character, whatever they are, and replaces the commas between
        // them; "[]" becomes an empty text.
        cell.text = Text::Replace(cell.text.substr(1, cell.text.size() - 2), ",", separator);
    }
}

// Leaves nothing out, so the group's key stays in the record and each cell keeps the position it
// has in the sheet.
Cell WholeRow(const SourceRow& row) {
    return row.ListWithout({});
}

// An event offer: the cells outside its band of item columns, then a list of the filled cells inside the band.
Cell Offer(const SourceRow& row, const SourceRow::PositionTest& is_in_band) {
    // Position 1 is the key by which both callers group, so the group's row already holds it.
    Cell record = row.List([&](int position) { return position != 1 && !is_in_band(position); });
    // Empty cells are skipped, so this list varies in length. With a band of 2 to 6 and only 2 and
    // 3 filled, it holds two cells, and it is always the record's last item, even when empty.
    record.items.push_back(
        row.List([&](int position) { return is_in_band(position) && !row.TextAt(position).empty(); }));
    return record;
}

// Makes one row for each open date, holding a map from category to its records. Only the date is
// taken out of a record, so the category appears both as the map's key and inside the record.
void GroupFestival(Sheet& sheet) {
    const auto category = [](const SourceRow& row) { return row.TextAt(2); };
    Group(sheet, {.key = 3, .columns = {"open_date", "category"}, .inner_key = category});
}

}  // namespace

// Only filters: the rows that stay keep their order and all their columns, "enable" included.
void PreDefineEventSchedule(Export& data) {
    KeepEnabledRows(RequireSheet(data, "EVENT_SCHEDULE"));
}

void PreDefineGachaPreview(Export& data) {
    KeepEnabledRows(RequireSheet(data, "GACHA_PREVIEW"));
}

void PreDefineItemCombine(Export& data) {
    KeepEnabledRows(RequireSheet(data, "ITEM_COMBINE"));
}

void PreDefineShop(Export& data) {
    KeepEnabledRows(RequireSheet(data, "SHOP"));
}

void PreDefineCharPrfMotion(Export& data) {
    const auto motion = [](const SourceRow& row) {
        // A key has no origin of its own, so its value stands in for it.
        const Cell& skill_type = row.At(2);
        // Each row becomes a map with one entry, from the skill type to a map of the columns after
        // the first three. A group's data is therefore a list of such maps, and a repeated skill
        // type gives a second map instead of a clash.
        Cell entry = Cell::Map(row.Origin());
        entry.Add(skill_type.text, row.MapWithout({0, 1, 2})).origin = skill_type.origin;
        return entry;
    };
    // The second column is carried from the first row of each id; what later rows hold there is
    // dropped.
    Group(RequireSheet(data, "CHAR_PRF_MOTION"),
          {.key = 0, .columns = {"id", "prf_name", "data"}, .record = motion, .carried = {1}});
}

void PreDefineEnemyGroup(Export& data) {
    const auto enemy = [](const SourceRow& row) {
        // The whole row is kept so that the positions below are those of the sheet. Without the id
        // at 0, each would be one lower.
        Cell record = WholeRow(row);
        Unbracket(record, {4, 14, 15});
        // This column alone is joined with a plus sign: "[10,20]" becomes "10+20".
        Unbracket(record, {13}, "+");
        return record;
    };
    Group(RequireSheet(data, "ENEMY_GROUP"), {.key = 0, .columns = {"id", "enemy_data"}, .record = enemy});
}

void PreDefineEventMission(Export& data) {
    // The record is every cell but the key, so whatever stood after position 2 moves one place
    // forward in it.
    Group(RequireSheet(data, "EVENT_MISSION"), {.key = 2, .columns = {"group_no", "mission_data"}});
}

void PreDefineEventShop(Export& data) {
    const auto offer = [](const SourceRow& row) {
        return Offer(row, [](int position) { return position >= 2 && position <= 6; });
    };
    Group(RequireSheet(data, "EVENT_SHOP"), {.key = 1, .columns = {"group_no", "event_shop_data"}, .record = offer});
}

void PreDefineEventTrade(Export& data) {
    const auto offer = [](const SourceRow& row) {
        // The band is 2 to 8 and the last column, wherever that is. With twelve columns, position
        // 11 belongs to it, and 0, 9 and 10 stay outside. A column added at the end would take the
        // last one's role.
        return Offer(row,
                     [&](int position) { return position >= 2 && (position <= 8 || position == row.Width() - 1); });
    };
    Group(RequireSheet(data, "EVENT_TRADE"), {.key = 1, .columns = {"group_no", "event_trade_data"}, .record = offer});
}

void PreDefineExplore(Export& data) {
    // Records are maps by column name, so the order of the columns is free here, but two kept
    // columns may not share a name.
    const auto entry = [](const SourceRow& row) { return row.MapWithout({"explore_area"}); };
    Group(RequireSheet(data, "EXPLORE"),
          {.key = "explore_area", .columns = {"explore_area", "explore_list"}, .record = entry});
}

void PreDefineGachaPickup(Export& data) {
    const auto pickup = [](const SourceRow& row) {
        // As with the enemies, the key stays in the record so that 4 and 5 are positions of the
        // sheet.
        Cell record = WholeRow(row);
        Unbracket(record, {4, 5});
        return record;
    };
    Group(RequireSheet(data, "GACHA_PICKUP"), {.key = 2, .columns = {"pickup_type", "pickup_data"}, .record = pickup});
}

void PreDefineHotdealShop(Export& data) {
    // This sheet may be absent, and then nothing happens, unlike those fetched with RequireSheet.
    if (Sheet* sheet = data.Find("HOTDEAL_SHOP")) Group(*sheet, {.key = 2, .columns = {"group_no", "shop_data"}});
}

void PreDefineHotTime(Export& data) {
    Group(RequireSheet(data, "HOT_TIME"), {.key = 1, .columns = {"group_no", "hot_time_data"}});
}

void PreDefineLevelUpPackage(Export& data) {
    // Both columns are left out of the records because the group's row holds them. The "loc_event"
    // of a product's first row therefore speaks for all its steps.
    const auto step = [](const SourceRow& row) { return row.MapWithout({"product_id", "loc_event"}); };
    Group(RequireSheet(data, "LEVEL_UP_PACKAGE"), {.key = "product_id",
                                                   .columns = {"product_id", "loc_event", "data"},
                                                   .record = step,
                                                   .carried = {"loc_event"}});
}

void PreDefinePackageShop(Export& data) {
    Group(RequireSheet(data, "PACKAGE_SHOP"), {.key = 2, .columns = {"group_no", "package_data"}});
}

void PreDefineQuestEventDungeon(Export& data) {
    // With WholeRow the schedule's id is repeated inside each record.
    Group(RequireSheet(data, "QUEST_EVENT_DUNGEON"),
          {.key = 1, .columns = {"schedule_id", "quest_data"}, .record = WholeRow});
}

void PreDefineStoryMenu(Export& data) {
    Group(RequireSheet(data, "STORY_MENU"), {.key = 1, .columns = {"chapter_id", "chapter_group"}});
}

void PreDefineQuestGuide(Export& data) {
    Sheet& quests = RequireSheet(data, "QUEST_GUIDE");
    // Without a row there is no last id, and back() would be undefined.
    if (quests.rows.empty()) throw ExportError("The sheet needs at least one row", {quests.name, 0, ""});
    // Last means last in the sheet, not highest: the ids 1, 2, 9, 5 give 5. It is read before
    // Group, which replaces these rows by one for each step.
    const Cell& last_id = SourceRow(quests, quests.rows.back()).At(0);
    // Adds a constant of two cells, name and value. The name borrows the id's origin, so an error
    // about this row leads back to the quest. The reference stays valid, as the row goes into
    // another sheet.
    RequireSheet(data, "DATA_CONST").rows.push_back({Cell::Text("LAST_GUIDE_QUEST_ID", last_id.origin), last_id});
    Group(quests, {.key = 1, .columns = {"step", "guide_list"}});
}

void PreDefineFestival(Export& data) {
    GroupFestival(RequireSheet(data, "FESTIVAL"));
}

void PreDefineGuide(Export& data) {
    // The first three cells are left out: 1 and 2 return as the group's key and the topic's key,
    // while the cell at 0 is dropped.
    const auto page = [](const SourceRow& row) { return row.ListWithout({0, 1, 2}); };
    // Topics are numbers, so "02" and "2" are one.
    const auto topic = [](const SourceRow& row) { return std::to_string(ParseCell(row.At(2), StrictInt)); };
    Group(RequireSheet(data, "GUIDE"),
          {.key = 1, .columns = {"category_type", "menu_group"}, .record = page, .inner_key = topic});
}

void PreDefineOpenFestival(Export& data) {
    GroupFestival(RequireSheet(data, "OPEN_FESTIVAL"));
}

}  // namespace CorvaneConvertJson
