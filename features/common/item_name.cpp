/*
 * Finds an item's row by its code, and its name through the row's locale id.
 */
#include "features/common/item_name.h"

#include "base/locale_ruler.h"
#include "data/local_game_data.h"
#include "state/present.h"

std::string GetItemName(std::string_view rcode) {
    const GameData::JoItemInfoRow* item = Tables().GetItemInfoRow(rcode);
    return item ? LocaleText(LocaleSheet::ITEM_NAME, item->locale_id) : "";
}
