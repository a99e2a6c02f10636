#include "data/delta_stat.h"

#include "base/locale_ruler.h"
#include "base/numbers.h"
#include "base/text.h"
#include "data/cell_grammar.h"
#include "data/local_game_data.h"

namespace GameData {

DeltaStat::DeltaStat(std::string_view stat_name, std::string_view value_text)
    : m_stat(ParseEnum<Stat>(stat_name).value_or(Stat::AP)) {
    const std::string_view text = Text::Trim(value_text);
    m_b_is_percentage = text.ends_with('%');
    if (m_b_is_percentage) {
        m_f_value = GetFloatFromPercentOrValueString(text);
    } else {
        m_n_value = StrictInt(text);
    }
}

std::string DeltaStat::value() const {
    return m_b_is_percentage ? Text::Format(m_f_value, "0.##%") : Text::Format(m_n_value);
}

std::string DeltaStat::ToString() const {
    if (Kiln::LocaleRuler::Shared().IsEmpty()) return Text::Fill("{0}:{1}", m_stat, value());
    return Text::Fill("{0} {1}", LocalGameData::GetStatLocale(m_stat), value());
}

int DeltaStat::GetDeltaAppliedValue(int n_base_stat) const {
    if (!m_b_is_percentage) return m_n_value;
    const bool is_share_of_base = m_stat == Stat::AP || m_stat == Stat::HP;
    return RoundUp((is_share_of_base ? static_cast<float>(n_base_stat) : 10000.0f) * m_f_value);
}

float DeltaStat::GetAppliedValue(float f_add_stat) const {
    if (m_b_is_percentage) return m_f_value + f_add_stat;
    const auto amount = static_cast<float>(m_n_value);
    return amount + amount * f_add_stat;
}

}  // namespace GameData
