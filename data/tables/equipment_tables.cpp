#include "data/tables/equipment_tables.h"

#include "data/tables/shared_forms.h"

namespace GameData {

// A step is a map of entries, each of which describes two pieces.
void Enchant::Complete(const Cells& cells) {
    for (const Cells& entry : cells.PairEntries()) {
        for (int number : {1, 2}) {
            const auto cell = [&](std::string_view column) {
                return entry.At(Text::Fill("equip_{0}_{1}", number, column));
            };
            l_spr_name.push_back(cell("spr_name").Text());
            if (cells.WantsAtlasNames()) l_atlas_name.push_back(cell("atlas").Text());
            Append(l_stat, cell("stat").As<std::vector<DeltaStat>>());
        }
    }
}

}  // namespace GameData
