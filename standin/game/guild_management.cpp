// What the master and the sub-masters do: applications, ranks, removals, name and terms, promotion.
#include <algorithm>

#include "standin/game/guilds.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

using enum GuildAuthority;

constexpr int MAX_SUB_MASTERS = 2;
constexpr int CONFIG_COOL_SECONDS = 600;
// Game days the master must have been away before a member of that rank may take over.
constexpr int DAYS_FOR_SUB_MASTER = 7;
constexpr int DAYS_FOR_CREW = 10;

void OnceADay(const Call& call, int64_t& last_time) {
    // Stores the present time and judges the one it replaces, so the call is itself the use of the
    // day. Make every other check first.
    Require(!call.IsToday(std::exchange(last_time, call.now)), ResultCode::GUILD_NOT_YET);
}

void AdminInfo(Call& call, const GuildAdminInfoRequest& request, GuildAdminInfoResponse& reply) {
    const GuildRecord& guild = ManagedGuild(call);
    // The guild named must be the one the caller manages.
    Require(request.guild_id == guild.info.id, ResultCode::GUILD_NOT_FOUND);
    reply.last_advertisement = Stamp(guild.last_promotion);
    reply.last_ban = Stamp(guild.last_ban);
}

void Applications(Call& call, const GuildListJoinRequest&, GuildListJoinResponse& reply) {
    reply.candidates = ManagedGuild(call).applicants;
    reply.ttl = GUILD_LIST_TTL;
}

void Decide(Call& call, const GuildProcessJoinRequest& request, GuildProcessJoinResponse&) {
    GuildRecord& guild = ManagedGuild(call);
    const auto& decision = OrEmpty(request.process);
    const auto applicant =
        std::ranges::find(guild.applicants, decision.user_id, [](const auto& one) { return one.user->user_id; });
    // Somebody who is no longer on the list, for instance because another manager has decided
    // already, is refused.
    Require(applicant != guild.applicants.end(), ResultCode::GUILD_NO_WAITS);
    // Admitted while the entry still exists, since the iterator is needed for both steps. A
    // rejection only drops the entry.
    if (decision.accept) guild.Admit(call, *applicant->user);
    guild.applicants.erase(applicant);
}

void Appoint(Call& call, const GuildAuthorityChangeRequest& request, GuildAuthorityChangeResponse&) {
    Require(OwnMember(call).auth == Boss, ResultCode::GUILD_AUTH_FAILED);
    GuildRecord& guild = OwnGuild(call);
    GuildCrew& member = Require(guild.FindMember(request.target), ResultCode::GUILD_NO_USER);
    // The master's own rank cannot be changed here, and appointing somebody to the rank already
    // held is refused.
    Require(member.auth != Boss && member.auth != request.auth, ResultCode::GUILD_TARGET_AUTH_FAILED);
    // The count is taken before the change: with one sub-master a second passes, with two a third
    // is refused. Other ranks skip the count.
    Require(request.auth != ViceBoss ||
            std::ranges::count(guild.members, ViceBoss, &GuildCrew::auth) < MAX_SUB_MASTERS);
    guild.Appoint(call, member, request.auth);
}

void Ban(Call& call, const GuildBanRequest& request, GuildBanResponse&) {
    // Only a ViceBoss gets through, the same rank that is handed to Remove below.
    Require(OwnMember(call).auth == ViceBoss, ResultCode::GUILD_AUTH_FAILED);
    GuildRecord& guild = OwnGuild(call);
    const GuildCrew& member = Require(guild.FindMember(request.target), ResultCode::GUILD_NO_USER);
    // Neither the master nor another sub-master can be removed this way.
    Require(member.auth == Crew, ResultCode::GUILD_TARGET_AUTH_FAILED);
    // Comes after the checks, so a wrong target does not use up the day. The time belongs to the
    // guild, and all its sub-masters share the one ban.
    OnceADay(call, guild.last_ban);
    guild.Remove(call, request.target, GuildTimelineEvent::BAN, ViceBoss);
}

void TakeOver(Call& call, const GuildTakeOverRequest&, GuildTakeOverResponse&) {
    GuildRecord& guild = OwnGuild(call);
    GuildCrew& member = OwnMember(call);
    // Counts changes of game day, not spans of 24 hours. A master last seen on day 100 can be
    // replaced from day 107 by a sub-master and from day 110 by a crew member. With no time
    // recorded, nobody can take over.
    const int64_t days_away = guild.master_last_seen == 0 ? 0 : GameDay(call.now) - GameDay(guild.master_last_seen);
    Require(member.auth != Boss, ResultCode::GUILD_AUTH_FAILED);
    Require(days_away >= (member.auth == ViceBoss ? DAYS_FOR_SUB_MASTER : DAYS_FOR_CREW), ResultCode::GUILD_NOT_YET);
    guild.Appoint(call, member, Boss);
}

void ChangeProfile(Call& call, const GuildChangeProfileRequest& request, GuildChangeProfileResponse& reply) {
    GuildRecord& guild = ManagedGuild(call);
    const int cost = call.tables.ConstData().m_n_guild_modify_cost;
    // The client sends the price and the diamonds it believes in; if either differs from the
    // account's, nothing is paid or changed.
    Require(request.cost == cost && request.has == call.Amount("DIA:0"));
    reply.remains = PayForProfile(call, request.name, request.icon, cost);
    // Recorded before the name is overwritten, because the event needs the old one. A change of
    // icon alone leaves no event.
    if (request.name != guild.info.name)
        guild.AddEvent(call, {.event = GuildTimelineEvent::NAME_CHANGE, .args = {guild.info.name, request.name}});
    guild.info.name = request.name;
    guild.info.icon = request.icon;
}

void Configure(Call& call, const GuildConfigRequest& request, GuildConfigResponse& reply) {
    GuildRecord& guild = ManagedGuild(call);
    // The stored moment is the end of the wait: a change at 1000 sets 1600, so 1599 is too early
    // and 1600 is not. Either way the reply tells the moment that now holds.
    if (call.now < guild.next_config_change) {
        reply.result = ResultCode::GUILD_NOT_YET;
    } else {
        guild.info.join_terms = request.terms;
        guild.info.description = request.description;
        guild.next_config_change = call.now + CONFIG_COOL_SECONDS;
    }
    reply.next = Stamp(guild.next_config_change);
}

void Promote(Call& call, const GuildAdvertisementRequest&, GuildAdvertisementResponse&) {
    // Nothing but the time is kept, one for the whole guild; AdminInfo shows it as the last
    // advertisement.
    OnceADay(call, ManagedGuild(call).last_promotion);
}

const Routes ROUTES(AdminInfo, Applications, Decide, Appoint, Ban, TakeOver, ChangeProfile, Configure, Promote);

}  // namespace
}  // namespace StandIn
