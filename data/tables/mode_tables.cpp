#include "data/tables/mode_tables.h"

#include "base/numbers.h"
#include "data/tables/battle_tables.h"
#include "data/tables/shared_forms.h"

namespace GameData {

namespace {

template <NamedEnum E>
int NumberOfName(std::string_view name) {
    return NumberOf(EnumName<E>(name));
}

// A condition is written [detail,count]; an empty list is none.
void AddTerms(std::vector<TermsInfo>& all, Terms kind, const Cells& cell, int (*parse_detail)(std::string_view)) {
    const auto pair = cell.As<std::vector<std::string>>();
    if (pair.empty()) return;
    if (pair.size() < 2) cell.Fail("A condition needs a detail and a count");
    all.push_back({kind, cell.Derived(pair[0]).Parse(parse_detail), cell.Derived(pair[1]).As<int>()});
}

}  // namespace

void ExploreInfo::Complete(const Cells& cells) {
    AddTerms(m_l_terms, Terms::RARITY, cells.At("terms_rarity"), NumberOfName<Rarity>);
    AddTerms(m_l_terms, Terms::CLASS, cells.At("terms_class"), NumberOfName<ClassType>);
    AddTerms(m_l_terms, Terms::STAR, cells.At("terms_star"), GetIntFromString);
}

int ExploreInfo::Duration(std::string_view text) {
    const size_t h = text.find('h');
    const size_t m = text.find('m');
    const size_t after_hours = h == std::string_view::npos ? 0 : h + 1;
    const int hours = h == std::string_view::npos ? 0 : StrictInt(text.substr(0, h));
    const int minutes = m == std::string_view::npos ? 0 : StrictInt(text.substr(after_hours, m - after_hours));
    return WrapAdd(WrapMul(hours, 3600), WrapMul(minutes, 60));
}

TierType TierName(std::string_view text) {
    return EnumName<TierType>(text.substr(0, text.find('_')));
}

int TierLevel(std::string_view text) {
    const size_t gap = text.find('_');
    return gap == std::string_view::npos ? 0 : StrictInt(text.substr(gap + 1));
}

// The reign ends on the same day of the next month, which must have such a day.
void JoSoloRaidRotationRow::Complete(const Cells& cells) {
    cells.At("start_date").Parse([&](std::string_view text) {
        m_n_start_date = GetDateTimeBinaryFromString(text);
        const DateTime start = UtilityTime::ConvertFromUnixTimestamp(static_cast<double>(m_n_start_date));
        const DateTime next_month = start.AddMonths(1);
        m_n_end_date =
            UtilityTime::ConvertToUnixTimestamp(CalendarDay(next_month.Year(), next_month.Month(), start.Day()));
    });
}

void JoSoloRaidSeasonRow::Complete(const Cells& cells) {
    for (const NPoint& point : ReadPoints(cells.At("hit_aoe"))) m_l_hit_aoe.push_back(point.Mirrored());
    m_boss_pos = ReadPoint(cells.At("boss_pos")).Mirrored();
}

ItemInfo JoSoloRaidBossStatRow::OnlyItem(std::string_view text) {
    if (GetItemInfosFromString(text).size() > 1) {
        throw CellError(CellError::Kind::Shape, "clear_reward는 반드시 1개의 값이 있어야 합니다.");
    }
    return FirstItem(text);
}

JoArenaBot::JoArenaBot() {
    m_rows.push_back({.id = 1,
                      .avatar_char_no = 3,
                      .char_no = {3, 20, 12, 22, 25, 39, 37},
                      .formation_id = JoFormation::STANDARD_ID});
}

}  // namespace GameData
