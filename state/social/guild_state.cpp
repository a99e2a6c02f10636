/*
 * Tracks which guild the player is in, the guilds on offer, and the times that hold back requests.
 * Joining goes through RegisterGuild::SetGuildInfo, which wipes the old guild's data, so
 * everything more specific is written after it. Leaving resets the same record to the id 0, by
 * which IsGuildExist tells that there is no guild. The search hits and recommendations are rebuilt
 * from replies, and both use one helper to lift a chosen guild to the front.
 */
#include "state/social/guild_state.h"

#include <algorithm>

#include "base/name_order.h"
#include "base/texts.h"
#include "base/utility_time.h"
#include "state/social/chat_mgr.h"

namespace {

constexpr UiText DEFAULT_INTRODUCTION{2908};

std::vector<Own::Guild> Listed(const std::vector<protos::Guild>& guilds) {
    std::vector<Own::Guild> listed;
    for (const protos::Guild& guild : guilds) listed.push_back(Own::Guild::From(guild));
    return listed;
}

// False when the guild is not in the list.
bool BringForward(std::vector<Own::Guild>& list, const auto& wanted, auto key) {
    const auto found = std::ranges::find(list, wanted, key);
    // Only the found guild jumps; the rest keep their order. Bringing C forward in A, B, C gives
    // C, A, B. The rotation leaves iterators valid, so the comparison below still holds.
    if (found != list.end()) std::rotate(list.begin(), found, found + 1);
    return found != list.end();
}

}  // namespace

std::string DefaultGuildIntroduction() {
    return DEFAULT_INTRODUCTION;
}

std::vector<Own::Guild>& GuildState::List(GuildList list) {
    return list == GuildList::Recommended ? m_l_recommend_guild : m_l_search_guild;
}

void GuildState::JoinGuild(const protos::JoinedGuild& joined) {
    // The summary lacks these three, so they get starting values, with the player as the one
    // member. UpdateSummary must follow, since this call also clears the id, name, level and icon.
    m_guild.SetGuildInfo({.m_introduction_msg = DefaultGuildIntroduction(),
                          .m_n_total_member_count = 1,
                          .m_condition = JoinCondition::FREE},
                         false);
    m_guild.m_n_creation_time = m_guild.m_n_last_boss_attend = UtilityTime::curUnixTime();
    UpdateSummary(joined);
}

void GuildState::JoinGuild(const protos::Guild& guild, int64_t last_boss_active, bool keep_members) {
    m_guild.SetGuildInfo(Own::Guild::From(guild), keep_members);
    // SetGuildInfo has just set these three to 0, so they can't be filled in earlier.
    m_guild.m_n_creation_time = SecondsOf(guild.created_at);
    m_guild.m_n_experience_point = guild.exp;
    m_guild.m_n_last_boss_attend = last_boss_active;
}

void GuildState::CreateGuild(int64_t id, std::string name, int icon) {
    JoinGuild({.guild_id = id,
               .auth = protos::GuildAuthority::Boss,
               .guild_name = std::move(name),
               .guild_icon = icon,
               .guild_level = 1});
    // A time of 0 has long passed, so nothing from before the founding holds back the new guild.
    m_n_next_config_change_time = m_n_next_guild_notice_time = m_n_next_guild_info_time = 0;
    m_n_request_guild_id = m_n_last_promote_time = 0;
    m_l_search_guild.clear();
    m_l_recommend_guild.clear();
}

void GuildState::UpdateSummary(const protos::JoinedGuild& joined) {
    m_guild.m_n_id = joined.guild_id;
    m_guild.m_n_level = joined.guild_level;
    m_guild.m_name = joined.guild_name;
    m_guild.m_n_icon_id = joined.guild_icon;
    m_guild_position = ChangeAuthorityToPosition(joined.auth);
}

void GuildState::LeaveGuild() {
    // Without this check, a second call would start the rejoin delay anew.
    if (!IsGuildExist()) return;
    m_guild.SetGuildInfo({}, false);
    m_guild_position = GuildPosition::CREW;
    m_b_req_delete = false;
    m_n_request_guild_id = 0;
    m_n_next_guild_info_time = m_n_next_recommand_time = m_n_next_guild_notice_time = m_n_next_config_change_time = 0;
    m_n_last_guild_attend_time = m_n_last_promote_time = m_n_last_ban_time = 0;
    // Holds the end of the delay, not the moment of leaving: leaving at 10000 gives 13600.
    m_n_last_leave_time = UtilityTime::curUnixTime() + REJOIN_DELAY;
    if (const Ref<ChatMgr> chat = ChatMgr::inst()) chat->LeaveGuildChannel();
}

void GuildState::SetSearchHits(const std::vector<protos::Guild>& guilds, std::string_view searched) {
    m_l_search_guild = Listed(guilds);
    std::ranges::stable_sort(m_l_search_guild, NameOrder(), &Own::Guild::m_name);
    // Has to follow the sort, which would put the exact match back among the others.
    BringForward(m_l_search_guild, searched, &Own::Guild::m_name);
}

void GuildState::SetRecommendations(const protos::GuildRecommendListResponse& reply) {
    m_l_recommend_guild = Listed(reply.guilds);
    // Becomes 0 when no application is pending.
    m_n_request_guild_id = OrEmpty(reply.joining).id;
    // The guild applied to may be missing from the recommendations; it is then inserted at the
    // front from the reply's own record.
    if (reply.joining && !BringForward(m_l_recommend_guild, m_n_request_guild_id, &Own::Guild::m_n_id)) {
        m_l_recommend_guild.insert(m_l_recommend_guild.begin(), Own::Guild::From(*reply.joining));
    }
    // Widened before the addition, so that the sum is made in 64 bits. As in LeaveGuild, this is
    // when the delay ends.
    m_n_last_leave_time = int64_t{SecondsOf(reply.left)} + REJOIN_DELAY;
    m_n_next_recommand_time = UtilityTime::curUnixTime() + reply.ttl;
}

void GuildState::MoveToTop(GuildList list, int64_t guild_id) {
    BringForward(List(list), guild_id, &Own::Guild::m_n_id);
}
