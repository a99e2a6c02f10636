/*
 * Reads a stat change from text and works out its amounts. The constructor sets m_b_is_percentage,
 * and this flag decides afterwards whether m_f_value or m_n_value counts.
 */
#include "data/delta_stat.h"

#include "base/locale_ruler.h"
#include "base/numbers.h"
#include "base/text.h"
#include "data/cell_grammar.h"
#include "data/local_game_data.h"

namespace GameData {

float PercentBase(Stat stat, int base) {
    return stat == Stat::AP || stat == Stat::HP ? static_cast<float>(base) : 10000.0f;
}

DeltaStat::DeltaStat(std::string_view stat_name, std::string_view value_text)
    : m_stat(ParseEnum<Stat>(stat_name).value_or(Stat::AP)) {
    // Trimmed first, so that "10% " still ends with the percent sign.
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
    // For HP with a base of 2500, 10% is 2500 * 0.1 = 250; for a stat other than AP and HP it is
    // 10000 * 0.1 = 1000, whatever the base.
    return RoundUp(PercentBase(m_stat, n_base_stat) * m_f_value);
}

float DeltaStat::GetAppliedValue(float f_add_stat) const {
    if (m_b_is_percentage) return m_f_value + f_add_stat;
    const auto amount = static_cast<float>(m_n_value);
    // With a rate of 0.5, 200 grows to 300.
    return amount + amount * f_add_stat;
}

}  // namespace GameData
