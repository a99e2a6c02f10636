// The item that stands for a character's own weapon or armour.
#pragma once

#include <algorithm>

#include "data/local_game_data.h"
#include "state/present.h"

// Some characters have no artifacts, so a miss is no error.
inline const GameData::JoItemInfoRow* FindArtifactRow(GameData::ItemCategory category, int char_no) {
    const auto& rows = Tables().m_item_info.m_d_rows;
    const auto found =
        std::ranges::find(rows, Text::Fill("{0}:{1}", category, char_no), &GameData::JoItemInfoRow::rcode);
    return found == rows.end() ? nullptr : &*found;
}
