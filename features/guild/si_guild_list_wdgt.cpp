/*
 * Fills one row of the list of guilds and chooses which of three nodes stands in it: the closed
 * notice, the waiting group or the join button. The row keeps the guild and both actions, because
 * the taps that use them come later.
 */
#include "features/guild/si_guild_list_wdgt.h"

#include "data/local_game_data.h"
#include "features/common/shared_texts.h"
#include "features/guild/guild_rules.h"
#include "features/guild/guild_texts.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SiGuildListWdgt);

namespace {

constexpr UiText APPLY{2853};

}  // namespace

void SiGuildListWdgt::UpdateView(const Own::Guild& guild, Action apply, Action withdraw) {
    m_guild = guild;
    m_apply = std::move(apply);
    m_withdraw = std::move(withdraw);
    const UiText condition = GetConditionLocale(guild.m_condition);
    m_icon->SetSpriteName(Tables().GetGuildIconSpriteName(guild.m_n_icon_id));
    SetText(m_level, AT_LEVEL(guild.m_n_level));
    SetText(m_name, guild.m_name);
    SetText(m_member_count, Text::Fill("({0})", guild.m_n_total_member_count));
    SetText(m_condition, condition);
    SetText(m_introduction, guild.m_introduction_msg);

    const bool is_closed = guild.m_condition == JoinCondition::CLOSED;
    const bool has_applied = GuildRules::State().m_n_request_guild_id == guild.m_n_id;
    // The three conditions exclude one another, so exactly one node shows. Closed wins even when
    // the player's application waits there.
    SetShown(m_closed, is_closed);
    SetShown(m_waiting, !is_closed && has_applied);
    SetShown(m_join, !is_closed && !has_applied);
    SetText(m_join_label, guild.m_condition == JoinCondition::IMMEDIATELY ? condition : APPLY);
}
