#include "data/tables/item_tables.h"

#include <optional>

#include "base/numbers.h"
#include "data/row_reader.h"

namespace GameData {

namespace {

// The cell holds the key of a text, the name of a screen, or a list of stages whose ids the converter has added.
void ReadWhereToObtain(JoItemInfoRow& item, const Cells& where, const Cells& stage_ids) {
    if (where.IsEmpty()) return;
    if (const std::optional<int> locale_id = Text::Parse<int>(where.Text())) {
        item.unobtainable_locale_id = *locale_id;
    } else if (const std::optional<ContentsType> content = ParseEnum<ContentsType>(where.Text())) {
        item.content_type = *content;
    } else {
        int position = 0;
        for (const Cells& stage : where.Items()) {
            const int stage_id = stage_ids.At(position++).Parse(StrictInt);
            stage.Parse([&](std::string_view text) { item.arr_obtainable_dungeon.emplace_back(text, stage_id); });
        }
    }
}

}  // namespace

ObtainableDungeon::ObtainableDungeon(std::string_view text) : ObtainableDungeon(text, 0) {
    m_n_stage_id = WrapAdd(WrapMul(WrapSub(m_n_chapter_id, 1), 10), m_n_stage_index);
}

ObtainableDungeon::ObtainableDungeon(std::string_view text, int stage_id) : m_n_stage_id(stage_id) {
    const std::vector<std::string_view> pieces = Text::Split(text, '-');
    if (pieces.size() < 3) throw CellError(CellError::Kind::Shape, "[goto] 's value must have 'x-y-z' format!!");
    m_n_chapter_id = StrictInt(pieces[1]);
    m_n_stage_index = StrictInt(pieces[2]);
    m_str_stage = Text::Fill("{0}-{1}", m_n_chapter_id, m_n_stage_index);
}

void JoItemInfoRow::Complete(const Cells& cells) {
    cells.At("rcode").Parse([&](std::string_view text) {
        if (text.empty()) return;
        rcode = text;
        item_category = EnumName<ItemCategory>(text.substr(0, text.find(':')));
        unique_id = ItemInfo(text, 0).m_id;
    });
    const Cells where = cells.At("goto");
    ReadWhereToObtain(*this, where, cells.At("goto_stage_id"));
}

CheckType JoItemInfoRow::BundleCheck(std::string_view text) {
    const std::string_view name = text.substr(0, text.find('_'));
    return name.empty() ? CheckType::NONE : EnumName<CheckType>(name);
}

void JoItemCombineRow::Complete(const Cells& cells) {
    m_group = CombineGroup{cells.At("group").Parse(StrictInt)};
    for (int number = 1; number <= 3; ++number) {
        const Cells rcode = cells.At(Text::Fill("material{0}", number));
        const Cells amount = cells.At(Text::Fill("amount{0}", number));
        if (!rcode.IsEmpty() || !amount.IsEmpty()) m_l_materials.emplace_back(rcode.Text(), amount.Parse(StrictInt));
    }
}

}  // namespace GameData
