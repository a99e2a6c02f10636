#include "features/common/armor_stats.h"

#include "state/char_info.h"
#include "state/char_stats.h"
#include "ui/color_preset.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ArmorStats);

namespace {

std::vector<GameData::Delta> StatsOf(const CharInfo& character) {
    if (character.m_armor.HasPieces()) return GetArtifactDelta(character);
    const auto* row = Tables().GetArtiArmorStatRow(character.m_class_type, character.m_rarity);
    return row ? row->m_l_delta_match : std::vector<GameData::Delta>();
}

std::string ValueText(const GameData::Delta& stat) {
    if (stat.m_b_percent) return Text::Fill("+ {0:#0.##%}", stat.m_f_value);
    return Text::Fill("+ {0}", static_cast<int>(stat.m_f_value));
}

}  // namespace

void ArmorStats::UpdateView(const CharInfo& character) {
    ShowStats(StatsOf(character), character.m_armor.HasPieces());
}

void ArmorStats::ShowStats(const std::vector<GameData::Delta>& stats, bool with_values) {
    ShowFirst(m_rows, static_cast<int>(stats.size()));
    for (size_t i = 0; i < std::min(stats.size(), m_rows.size()); ++i) {
        SetText(m_names[i], GameData::LocalGameData::GetStatLocale(stats[i].m_stat));
        m_names[i]->SetColor(with_values ? ColorPreset::white : ColorPreset::gray);
        ShowText(m_values[i], with_values ? ValueText(stats[i]) : "");
    }
}
