/*
 * Derives the constants that the sheet does not give in their final form: ticket limits, shop
 * hours and atlas counts.
 */
#include "data/tables/const_table.h"

#include <algorithm>

#include "data/row_reader.h"

namespace GameData {

void JoConstDataRow::Complete(const Cells& cells) {
    arenaticketHardLimit = raid_ticket_hard_limit = max_item;
    daily_exp_ticket_hard_limit = daily_star_ticket_hard_limit = max_item;

    // Must come before the sort: 0, 12, 18 becomes 12, 18, 24.
    std::ranges::replace(limit_shop_time, 0, 24);
    std::ranges::sort(limit_shop_time);

    for (SpriteType type : ValuesOf<SpriteType>()) {
        const std::string name = Text::Fill("{0}_atlas_count", type);
        const bool is_given = cells.WantsAtlasNames() && cells.Has(name);
        // The 0 holds the type's place, or later counts would shift.
        arr_max_atlas_count.push_back(is_given ? cells.At(name).Parse(StrictInt) : 0);
    }
}

}  // namespace GameData
