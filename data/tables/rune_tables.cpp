#include "data/tables/rune_tables.h"

#include "data/row_reader.h"

namespace GameData {

// The stat is written with its kind: "CRI_DMG_PER", "HP_VAL".
void JoRuneGrowRow::Complete(const Cells& cells) {
    cells.At("stat_type").Parse([&](std::string_view text) {
        const std::string_view kind = Pieces(text, '_', 2).back();
        stat_type = EnumName<Stat>(text.substr(0, text.rfind('_')));
        b_is_percent = kind == "PER";
    });
}

}  // namespace GameData
