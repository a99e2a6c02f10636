/*
 * Answers questions about the player's guild from the held state and the game tables, and sends a
 * request only when the member list is stale or empty. State and OwnGuild return references into
 * the player's data, so the screens share one guild and see each other's changes. Sorted leaves
 * its three orders to SortKey, which turns each into one ascending comparison.
 */
#include "features/guild/guild_rules.h"

#include <algorithm>

#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "net/social/guild_requests.h"
#include "state/remote_save_data.h"

namespace GuildRules {
namespace {

constexpr int DELEGATE_DAY_SUB_MASTER = 7;
constexpr int DELEGATE_DAY_CREW = 10;
constexpr int MAX_GUILD_LEVEL = 10;

// The smallest comes first.
std::array<int64_t, 3> SortKey(const GuildMember& member, MemberOrder order) {
    // Negated so that the larger comes first: 80 points become -80 and sort before -50. The
    // attendance time keeps its sign, which puts the longest absent first.
    const int64_t rank = -NumberOf(member.m_position);
    const int64_t points = -int64_t{member.m_n_contribution_point};
    if (order == MemberOrder::CREW) return {rank, points, 0};
    if (order == MemberOrder::POSITION) return {rank, member.m_n_last_attend_time, points};
    return {points, member.m_n_last_attend_time, rank};
}

}  // namespace

GuildState& State() {
    return Player().m_guilds;
}

RegisterGuild& OwnGuild() {
    return State().m_guild;
}

bool IsManager() {
    return State().m_guild_position != GuildPosition::CREW;
}

Request<int> FetchMembers() {
    const bool is_fresh = OwnGuild().m_n_next_member_req_time >= UtilityTime::curUnixTime();
    return is_fresh && !OwnGuild().m_l_guild_members.empty() ? Request<int>::Done() : ReqGuildCrewList();
}

bool CheckDelegateBoss(GuildPosition position, int days_away) {
    // Both limits are inclusive: a sub-master may claim from day 7, crew from day 10. A master
    // never may.
    if (position == GuildPosition::SUB_MASTER) return days_away >= DELEGATE_DAY_SUB_MASTER;
    return position == GuildPosition::CREW && days_away >= DELEGATE_DAY_CREW;
}

float ExpShare(int level, int exp) {
    const int step = Tables().GetGuildDeltaExp(level + 1);
    // Also keeps the division below from a zero step. If a level begins at 1000 and takes 500,
    // 1250 points give 0.5.
    if (level == MAX_GUILD_LEVEL || step == 0) return 1;
    return static_cast<float>(exp - Tables().GetGuildAccumulateExp(level)) / static_cast<float>(step);
}

int RequiredLevel(JoinCondition condition) {
    return condition == JoinCondition::LEVEL_40 ? 40 : condition == JoinCondition::LEVEL_60 ? 60 : 0;
}

std::vector<GuildMember> Sorted(std::vector<GuildMember> members, MemberOrder order) {
    // Members with equal keys keep their order.
    std::ranges::stable_sort(members, {}, [order](const GuildMember& member) { return SortKey(member, order); });
    return members;
}

}  // namespace GuildRules
