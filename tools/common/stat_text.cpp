/*
 * Turns a character's stats and statuses into text, one entry a line. Two constant tables pair the
 * name of each stat with a function that reads it, so StatText only picks a table and walks it
 * from top to bottom. StatusText needs no table and walks the character's own status list.
 */
#include "tools/common/stat_text.h"

#include "base/text.h"
#include "battle/engine/be_char.h"

using BattleEngine::BeChar;

namespace {

struct NamedStat {
    std::string_view name;
    std::string (*read)(const BeChar& bchar);
};

// It is a field or a function.
template <auto MEMBER>
std::string Read(const BeChar& bchar) {
    // std::invoke reads a data member and calls a member function alike, so a stat can change from
    // one to the other while the tables stay as they are.
    return Text::Format(std::invoke(MEMBER, bchar));
}

// One word gives both the shown name and the member: STAT(cur_HP) shows "cur_HP" and reads
// BeChar::m_stat_cur_HP. A word without such a member doesn't compile.
#define STAT(name) (NamedStat{#name, Read<&BeChar::m_stat_##name>})

constexpr std::array TOTALS{
    STAT(combo_point), STAT(cur_HP),       STAT(base_HP),    STAT(birth_HP),  STAT(base_AP),  STAT(cur_AP),
    STAT(birth_AP),    STAT(base_DP),      STAT(cur_DP),     STAT(base_CRI),  STAT(cur_CRI),  STAT(base_CRI_DMG),
    STAT(cur_CRI_DMG), STAT(base_CRI_R),   STAT(cur_CRI_R),  STAT(base_DP_P), STAT(cur_DP_P), STAT(base_DMG_INC),
    STAT(cur_DMG_INC), STAT(base_DMG_DEC), STAT(cur_DMG_DEC)};
constexpr std::array PARTS{STAT(combo_point),   STAT(lv),           STAT(star),           STAT(awaken),
                           STAT(first_attack),  STAT(arti_match),   STAT(arti_non_match), STAT(cur_HP),
                           STAT(max_HP),        STAT(base_HP),      STAT(birth_HP),       STAT(extra_AP),
                           STAT(base_AP),       STAT(birth_AP),     STAT(extra_DP),       STAT(base_DP),
                           STAT(extra_CRI),     STAT(base_CRI),     STAT(extra_CRI_DMG),  STAT(base_CRI_DMG),
                           STAT(extra_CRI_R),   STAT(base_CRI_R),   STAT(extra_DP_P),     STAT(base_DP_P),
                           STAT(extra_DMG_INC), STAT(base_DMG_INC), STAT(extra_DMG_DEC),  STAT(base_DMG_DEC)};

}  // namespace

std::string StatText(const BeChar& bchar, StatList list) {
    using Stats = std::span<const NamedStat>;
    std::vector<std::string> lines;
    // The tables hold 21 and 28 entries and so differ in type. The span gives both branches of the
    // choice one type.
    for (const NamedStat& stat : list == StatList::TOTALS ? Stats(TOTALS) : Stats(PARTS)) {
        lines.push_back(Text::Fill("{0} : {1}", stat.name, stat.read(bchar)));
    }
    return Text::Join(lines, "\n");
}

std::string StatusText(const BeChar& bchar) {
    std::vector<std::string> lines;
    for (const BattleEngine::AlteredStatus* status : bchar.m_l_altered_status) {
        lines.push_back(Text::Fill("{0} : {1}", status->m_type, status->m_n_turn_cnt));
    }
    return Text::Join(lines, "\n");
}
