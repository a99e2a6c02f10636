/*
 * Writes a level and its cap, and picks the mark's words and colour by whether the cap is reached.
 * A level beyond the cap counts as reaching it.
 */
#include "features/common/level_count.h"

#include "ui/color_preset.h"
#include "ui/game_colors.h"
#include "ui/game_texts.h"
#include "ui/screen.h"

REGISTER_COMPONENT(LevelCount);

void LevelCount::ShowLevel(int level, int highest) const {
    const bool is_highest = level >= highest;
    SetText(m_mark, is_highest ? MAX_LEVEL_PREFIX : LEVEL_PREFIX);
    m_mark->SetColor(is_highest ? ColorPreset::font_yellow : ColorPreset::font_white);
    SetText(m_level, level);
    SetText(m_highest, highest);
    UpdateColorCountLabelLess(*m_level, level, highest, m_slash);
}
