/*
 * Lists the stats of a character's armour. With pieces in it, the stats come from the character;
 * without, from the table by class and rarity, greyed and worded as the gain for a piece.
 * HasPieces decides both the source and the look, so the two always agree.
 */
#include "features/common/armor_stats.h"

#include "data/local_game_data.h"
#include "state/characters/char_info.h"
#include "state/characters/char_stats.h"
#include "ui/color_preset.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ArmorStats);

namespace {

constexpr UiText A_PIECE{5440};

std::vector<GameData::Delta> StatsOf(const CharInfo& character) {
    if (character.m_armor.HasPieces()) return GetArtifactDelta(character);
    const auto* row = Tables().GetArtiArmorStatRow(character.m_class_type, character.m_rarity);
    // Without a table row the list is empty, and no row is shown.
    return row ? row->m_l_delta_match : std::vector<GameData::Delta>();
}

std::string ValueText(const GameData::Delta& stat) {
    if (stat.m_b_percent) return Text::Fill("+ {0:#0.##%}", stat.m_f_value);
    // The fraction is dropped, not rounded: 12.7 reads as 12.
    return Text::Fill("+ {0}", static_cast<int>(stat.m_f_value));
}

}  // namespace

void ArmorStats::UpdateView(const CharInfo& character) {
    ShowStats(StatsOf(character), character.m_armor.HasPieces());
}

void ArmorStats::ShowStats(const std::vector<GameData::Delta>& stats, bool is_gained) {
    const Color color = is_gained ? ColorPreset::white : ColorPreset::gray;
    ShowFirst(m_rows, static_cast<int>(stats.size()));
    // Stats beyond the last row are left out. Names and values share the index, so each row needs
    // one of both.
    for (size_t i = 0; i < std::min(stats.size(), m_rows.size()); ++i) {
        const std::string value = ValueText(stats[i]);
        SetText(m_names[i], GameData::LocalGameData::GetStatLocale(stats[i].m_stat));
        SetText(m_values[i], is_gained ? value : A_PIECE(value));
        m_names[i]->SetColor(color);
        m_values[i]->SetColor(color);
    }
}
