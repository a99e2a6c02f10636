#include "data/tables/quest_tables.h"

#include "data/cell_error.h"

namespace GameData {

std::vector<ItemInfo> JoQuestGuideStepRewardRow::ThreeItems(std::string_view text) {
    std::vector<ItemInfo> items = GetItemInfosFromString(text);
    if (text.empty() || items.size() > 3) {
        throw CellError(CellError::Kind::Shape, "A list of up to three items is needed");
    }
    items.resize(3);
    return items;
}

}  // namespace GameData
