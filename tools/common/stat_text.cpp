#include "tools/common/stat_text.h"

#include "battle/engine/be_char.h"

using BattleEngine::BeChar;

std::string StatText(const BeChar& bchar) {
    const std::pair<std::string_view, Text::Argument> stats[] = {
        {"combo_point", bchar.m_stat_combo_point},   {"cur_HP", bchar.m_stat_cur_HP},
        {"base_HP", bchar.m_stat_base_HP},           {"birth_HP", bchar.m_stat_birth_HP},
        {"base_AP", bchar.m_stat_base_AP},           {"cur_AP", bchar.m_stat_cur_AP()},
        {"birth_AP", bchar.m_stat_birth_AP},         {"base_DP", bchar.m_stat_base_DP},
        {"cur_DP", bchar.m_stat_cur_DP()},           {"base_CRI", bchar.m_stat_base_CRI},
        {"cur_CRI", bchar.m_stat_cur_CRI()},         {"base_CRI_DMG", bchar.m_stat_base_CRI_DMG},
        {"cur_CRI_DMG", bchar.m_stat_cur_CRI_DMG()}, {"base_CRI_R", bchar.m_stat_base_CRI_R},
        {"cur_CRI_R", bchar.m_stat_cur_CRI_R()},     {"base_DP_P", bchar.m_stat_base_DP_P},
        {"cur_DP_P", bchar.m_stat_cur_DP_P()},       {"base_DMG_INC", bchar.m_stat_base_DMG_INC},
        {"cur_DMG_INC", bchar.m_stat_cur_DMG_INC()}, {"base_DMG_DEC", bchar.m_stat_base_DMG_DEC},
        {"cur_DMG_DEC", bchar.m_stat_cur_DMG_DEC()},
    };
    std::vector<std::string> lines;
    for (const auto& [name, value] : stats) lines.push_back(Text::Fill("{0} : {1}", name, value));
    return Text::Join(lines, "\n");
}

std::string StatusText(const BeChar& bchar) {
    std::vector<std::string> lines;
    for (const BattleEngine::AlteredStatusBase* status : bchar.m_l_altered_status) {
        lines.push_back(Text::Fill("{0} : {1}", status->m_type, status->m_n_turn_cnt));
    }
    return Text::Join(lines, "\n");
}
