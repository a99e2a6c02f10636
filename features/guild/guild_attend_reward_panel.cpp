/*
 * Fills one row for each level in the guild info table, colours the frame of the row whose level
 * equals the guild's, and scrolls to that level when the panel opens.
 */
#include "features/guild/guild_attend_reward_panel.h"

#include "features/guild/guild_rules.h"
#include "ui/color_preset.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(GuildAttendRewardPanel);
REGISTER_COMPONENT(SiGuildAttendRewardWdgt);

using GuildRules::OwnGuild;

void GuildAttendRewardPanel::Init() {
    m_wrap->Initialize<SiGuildAttendRewardWdgt>(
        [](SiGuildAttendRewardWdgt& row, int index) { row.UpdateView(Tables().m_guild_info.Rows()[index]); });
}

void GuildAttendRewardPanel::OnEnableProcess() {
    m_wrap->Refresh(Tables().m_guild_info.Rows().size(), true);
    // Level 4 springs to index 3, which fits as long as the table runs upward from level 1 without
    // gaps. Level 1 is index 0 and needs no spring.
    if (OwnGuild().m_n_level > 1) m_wrap->SpringToWdgtIndex(OwnGuild().m_n_level - 1);
}

void SiGuildAttendRewardWdgt::UpdateView(const GameData::JoGuildInfoRow& level) const {
    const bool is_own = level.m_n_lv == OwnGuild().m_n_level;
    SetText(m_level, level.m_n_lv);
    m_frame->SetColor(is_own ? ColorPreset::active_guild_reward : ColorPreset::inactive_guild_reward);
    ShowItems(m_thumbs, level.m_arr_rewards);
}
