/*
 * Derives what the battle sheets leave implicit. An area's points are measured along both axes to
 * choose a window and the shift into it. An enemy's skills, order and battle type are gathered
 * from fixed places in its cells, and its group is then checked for equal orders. Positions are
 * stored as on the allies' side and mirrored only when asked for the enemy side.
 */
#include "data/tables/battle_tables.h"

#include <algorithm>
#include <stdexcept>

#include "base/log.h"
#include "base/numbers.h"
#include "data/tables/shared_forms.h"

namespace GameData {

using BattleEngine::AlteredStatusType;
using BattleEngine::BE_CHAR_SIDE;

namespace {

// How far an area reaches along one axis. The centre always counts.
struct Extent {
    Extent(const std::vector<NPoint>& points, int NPoint::* axis) {
        for (const NPoint& point : points) {
            least = std::min<int64_t>(least, point.*axis);
            most = std::max<int64_t>(most, point.*axis);
        }
    }

    int64_t Size() const { return most - least + 1; }
    // Gives the shift that moves the area just inside the window, looking at the high side first.
    // In a window of 3 (half 1), a reach of 0 to 2 gives -1, and -2 to 0 gives 1.
    int ShiftInto(int half_window) const {
        if (most > half_window) return static_cast<int>(half_window - most);
        return least < -half_window ? static_cast<int>(-least - half_window) : 0;
    }

    // Both bounds start at the centre, so an area without points has size 1.
    int64_t least = 0;
    int64_t most = 0;
};

NPoint OnSide(NPoint point, BE_CHAR_SIDE side) {
    return side == BE_CHAR_SIDE::ENEMY ? point.Mirrored() : point;
}

// Names joined by "+", each of which may stand in quotes.
CharBattleType BattleTypes(std::string_view text) {
    if (text.empty()) return CharBattleType::NONE;
    return EnumName<CharBattleType>(Text::Replace(Text::Replace(text, "\"", " "), "+", ","));
}

std::string Describe(const EnemyInfo& enemy) {
    return Text::Fill("[{0} | {1} | {2}]", enemy.m_n_char_id, enemy.m_n_attack_order, enemy.m_position.ToString());
}

}  // namespace

AlteredStatusType JoAlteredStatusRow::TypeOfName(std::string_view name) {
    std::string text(name);
    // A prefix counts only at the start: "DEBUFF_DECREASE_AP" isn't taken for "BUFF_", loses
    // "DEBUFF_" and ends as "DEC_AP".
    for (std::string_view prefix : {"BUFF_", "DOT_", "DEBUFF_", "MEZ_"}) {
        if (text.starts_with(prefix)) text = Text::Replace(text, prefix, "");
    }
    text = Text::Replace(Text::Replace(text, "INCREASE", "INC"), "DECREASE", "DEC");
    return ParseEnum<AlteredStatusType>(text).value_or(AlteredStatusType::NONE);
}

void JoAoeRow::Complete(const Cells& cells) {
    // Designers mark the centre with a letter.
    const Cells cell = cells.At("points");
    std::string text = cell.Text();
    std::ranges::replace_if(text, [](char letter) { return letter >= 'a' && letter <= 'c'; }, '0');
    points = ReadPoints(cell.Derived(text));

    const Extent across(points, &NPoint::X);
    const Extent down(points, &NPoint::Y);
    need_area = std::max(across.Size(), down.Size()) > 3 ? 5 : 3;
    center_delta_x = across.ShiftInto(need_area / 2);
    center_delta_y = down.ShiftInto(need_area / 2);
}

void EnemyInfo::Complete(const Cells& cells) {
    m_n_attack_order = WrapSub(cells.At(3).As<int>(), 1);
    // This entry is kept even at 0 so that index 0 stays the active skill; zeros among the others
    // are dropped. Cells 0, 5, 0, 7 give {0, 5, 7}.
    m_arr_skill_id.push_back(cells.At(6).As<int>());
    for (int position = 7; position <= 12; ++position) {
        if (const int skill_id = cells.At(position).As<int>()) m_arr_skill_id.push_back(skill_id);
    }
    m_battle_type = cells.At(13).Parse(BattleTypes);
}

NPoint EnemyInfo::GetPosition(BE_CHAR_SIDE side) const {
    return OnSide(m_position, side);
}

NPoint EnemyInfo::GetPointFromString(std::string_view text) {
    const std::vector<int> pair = GetAoeId(text);
    return {pair[0], pair[1]};
}

std::vector<int> EnemyInfo::GetAoeId(std::string_view text) {
    const std::vector<std::string_view> pieces = Pieces(text, '_', 2);
    return {StrictInt(pieces[0]), StrictInt(pieces[1])};
}

// Enemies that share a place in the attack order all stay in the group, but each new clash is logged.
void JoEnemyGroupRow::Complete(const Cells&) {
    for (size_t newest = 0; newest < m_l_enemies.size(); ++newest) {
        std::vector<std::string> clashing;
        // The enemy is compared with itself too, so a clash means more than one match. Three
        // enemies with one order log twice, first two of them, then all three.
        for (size_t i = 0; i <= newest; ++i) {
            const EnemyInfo& enemy = m_l_enemies[i];
            if (enemy.m_n_attack_order == m_l_enemies[newest].m_n_attack_order) clashing.push_back(Describe(enemy));
        }
        if (clashing.size() > 1) Log::Error("{0} Collapsed AttackOrder = {1}", m_n_id, Text::Join(clashing, ","));
    }
}

NPoint JoFormationRow::GetPosition(int index, BE_CHAR_SIDE side) const {
    if (index < 0 || index >= std::ssize(l_formation)) {
        throw std::out_of_range(Text::Fill("JoFormation Index is Out of Range, id : {0}, index : {1}", id, index));
    }
    return OnSide(l_formation[static_cast<size_t>(index)], side);
}

JoFormation::JoFormation() {
    // There are seven slots, so index 7 already raises in GetPosition.
    m_rows.push_back({.id = STANDARD_ID, .l_formation = {{4, 1}, {2, 1}, {4, 0}, {1, 1}, {0, 1}, {1, 0}, {0, 0}}});
}

}  // namespace GameData
