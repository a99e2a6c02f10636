/*
 * Fills the rows of a stat sheet from one fixed table, and draws a status icon with its turns.
 * Both kinds of row look up the same table, the second adding explanations to the lines that the
 * first writes. The icon keeps its status and turns, because a later hold needs them for the
 * tooltip.
 */
#include "ui/widgets/stat_rows.h"

#include "state/characters/char_info.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/tooltip.h"

REGISTER_COMPONENT(SiStat0Wdgt);
REGISTER_COMPONENT(SiStat1Wdgt);
REGISTER_COMPONENT(SiStatusIconWdgt);

using GameData::Stat;

namespace {

constexpr UiText UNKNOWN_VALUE{1604};

// One place of the sheet, by the keys of its name and its meaning. Without a stat it is the battle power.
struct Entry {
    int name = 0;
    int meaning = 0;
    std::optional<Stat> stat{};
};

// Indexed by row, then by left or right. The empty last entry has keys of 0, which become empty
// texts, so the last row fills only its left half.
constexpr Entry SHEET[SiStat0Wdgt::ROW_COUNT][2] = {
    {{1188, 1748}, {1656, 1756, Stat::DP_P}},
    {{1642, 1749, Stat::FIRST_ATTACK_POINT}, {1212, 1758, Stat::CRI_R}},
    {{2572, 1750, Stat::AP}, {2573, 1751, Stat::HP}},
    {{1744, 1752, Stat::DP}, {1213, 1780, Stat::DMG_INC}},
    {{1746, 1754, Stat::CRI}, {1214, 1781, Stat::DMG_DEC}},
    {{1747, 1755, Stat::CRI_DMG}, {}},
};

std::string ValueOf(const CharInfo& character, std::optional<Stat> stat) {
    // The character formats these stats itself, for a preview too. Only battle power and first
    // attack go on to the check of the instance id.
    if (stat && stat != Stat::FIRST_ATTACK_POINT) return character.GetTotalStatString(*stat);
    if (character.m_n_inst_id < 0) return UNKNOWN_VALUE;
    return Text::Format(stat ? character.GetTotalStat(*stat) : character.m_n_battle_score);
}

std::string LineOf(const CharInfo& character, const Entry& entry) {
    return entry.name == 0 ? "" : Text::Fill("{0} : {1}", UiText{entry.name}(), ValueOf(character, entry.stat));
}

std::string MeaningOf(const Entry& entry) {
    return entry.meaning == 0 ? "" : UiText{entry.meaning}();
}

}  // namespace

// Expects a row from 0 to 5, as it indexes the table directly.
void SiStat0Wdgt::UpdateData(const CharInfo& character, int row) {
    SetText(m_left, LineOf(character, SHEET[row][0]));
    SetText(m_right, LineOf(character, SHEET[row][1]));
}

void SiStat1Wdgt::UpdateData(const CharInfo& character, int row) {
    SiStat0Wdgt::UpdateData(character, row);
    SetText(m_left_info, MeaningOf(SHEET[row][0]));
    SetText(m_right_info, MeaningOf(SHEET[row][1]));
}

void SiStatusIconWdgt::UpdateView(BattleEngine::AlteredStatusType status, int turns) {
    m_status = status;
    m_turns = turns;
    SetText(m_count, TurnsText(turns));
    SetSpriteAutoDecide(*m_icon, Tables().GetAlteredStatusData(status));
}

void SiStatusIconWdgt::OnHoldPress_hdb_icon() {
    ShowTooltipAlteredStatus(GetNode(), m_status, m_turns);
}

void SiStatusIconWdgt::OnHoldRelease_hdb_icon() {
    HideTooltip();
}
