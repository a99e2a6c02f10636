/*
 * Handles joining, leaving and running a guild, and repeats each accepted change in the guild
 * state that is held, so that lists need no new fetch. Some refusals change it too: they show that
 * an applicant, a member or a listed guild is out of date, and the entry is dropped before the
 * caller hears of the refusal. Several replies carry a guild id, where 0 and other values lead to
 * different steps and the caller gets the id to tell them apart.
 */
#include "net/social/guild_membership_requests.h"

#include "base/log.h"
#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "net/send.h"
#include "state/remote_save_data.h"

using namespace protos;

namespace {

GuildState& State() {
    return Player().m_guilds;
}

RegisterGuild& OwnGuild() {
    return State().m_guild;
}

// The player's position is held twice, in the state and in the member list, and both must change
// together.
void SetOwnPosition(GuildPosition position) {
    State().m_guild_position = position;
    OwnGuild().ChangeMemberPosition(Player().m_user_info.userid, position);
}

// Needs the applicant's entry for the user's details, so it must run before that entry is removed.
// Without one it logs, and adds neither a member nor an event.
void Admit(int64_t user_id) {
    const RequestMember* applicant = OwnGuild().FindRequestMember(user_id);
    if (!applicant) return Log::Error("The new member {0} is not among the applicants", user_id);
    OwnGuild().JoinGuildMember(applicant->m_user_info);
    OwnGuild().AddEvent(GuildTimelineEvent::NEWBIE, {applicant->m_user_info.nickname});
}

// Makes a handler for refusals of differing reply types. A member whom the server doesn't know
// leaves the list; other codes change nothing.
auto DropIfUnknown(int64_t user_id) {
    return [user_id](const auto& refusal) {
        if (refusal.result == ResultCode::GUILD_NO_USER) OwnGuild().OutGuildMember(user_id);
    };
}

}  // namespace

Request<> ReqGuildCreate(const std::string& guild_name, int n_icon_id) {
    // The price and the balance go along as this side sees them; the balance afterwards is taken
    // from the reply.
    const GuildCreateRequest request{.guild_name = guild_name,
                                     .guild_icon = n_icon_id,
                                     .guild_description = DefaultGuildIntroduction(),
                                     .guild_join_terms = GuildJoinTerms::FREE,
                                     .cost = Tables().ConstData().m_n_guild_create_cost,
                                     .has = Player().wallet().diamondTotal()};
    return Send(request, [=](GuildCreateResponse& reply) {
        Player().wallet().ApplyRemainDia(reply.remains);
        State().CreateGuild(reply.guild_id, guild_name, n_icon_id);
    });
}

Request<> ReqGuildSearch(const std::string& prefix) {
    return Send(GuildSearchRequest{.prefix = prefix},
                [=](GuildSearchResponse& reply) { State().SetSearchHits(reply.guilds, prefix); });
}

Request<int64_t> ReqGuildRecommendList() {
    // The held list still serves at the very second of the limit: with a limit of 500, a call at
    // 500 sends nothing and one at 501 does. The answer is then 0, as after a fetch that brought
    // new recommendations.
    if (UtilityTime::curUnixTime() <= State().m_n_next_recommand_time) {
        State().MoveToTop(GuildList::Recommended, State().m_n_request_guild_id);
        return Request<int64_t>::Done(0);
    }
    return Send(GuildRecommendListRequest(), [](GuildRecommendListResponse& reply) {
        // With another id the held recommendations stay as they are.
        if (reply.guild_id == 0) State().SetRecommendations(reply);
        return reply.guild_id;
    });
}

Request<int64_t> ReqGuildJoin(GuildList list, int64_t n_guild_id) {
    const auto apply = [=](GuildJoinResponse& reply) {
        // With 0 the guild is remembered as the one applied to and moved up in the list it was
        // picked from. With another id nothing is changed here.
        if (reply.guild_id == 0) {
            State().m_n_request_guild_id = n_guild_id;
            State().MoveToTop(list, n_guild_id);
        }
        return reply.guild_id;
    };
    const auto refused = [=](GuildJoinResponse& reply) {
        // A refusal that names a guild leaves the list alone; one with 0 removes the guild that
        // was asked for.
        if (reply.guild_id != 0) return;
        std::erase_if(State().List(list), [=](const Own::Guild& guild) { return guild.m_n_id == n_guild_id; });
    };
    return Send(GuildJoinRequest{.guild_id = n_guild_id}, apply, refused);
}

Request<int64_t> ReqGuildJoinCancle() {
    return Send(GuildJoinCancelRequest(), [](GuildJoinCancelResponse& reply) {
        // Forgotten even if the reply names a guild.
        State().m_n_request_guild_id = 0;
        return reply.guild_id;
    });
}

Request<> ReqGuildQuit() {
    // Sets a flag and leaves the guild's record in place; deleting the guild sets the same flag.
    return Send(GuildQuitRequest(), [](GuildQuitResponse&) { State().m_b_req_delete = true; });
}

Request<> ReqGuildDelete() {
    return Send(GuildDeleteRequest(), [](GuildDeleteResponse&) { State().m_b_req_delete = true; });
}

Request<int> ReqGuildListJoin() {
    return Send(GuildListJoinRequest(), [](GuildListJoinResponse& reply) {
        OwnGuild().SetRequestMembers(reply.candidates);
        // The reply gives a duration, which is turned into a point in time: at 1000 with a ttl of
        // 30 the next refresh is due at 1030. The caller gets the plain 30.
        OwnGuild().m_n_next_join_list_refesh_time = UtilityTime::curUnixTime() + reply.ttl;
        return reply.ttl;
    });
}

Request<> ReqGuildProcessJoin(int64_t n_user_id, bool b_accept) {
    const auto apply = [=](GuildProcessJoinResponse&) {
        // Admitting comes before the removal below, as it reads the applicant's entry.
        if (b_accept) Admit(n_user_id);
        OwnGuild().OutRequestMember(n_user_id);
    };
    const auto refused = [=](GuildProcessJoinResponse& reply) {
        // With these two codes the application is no longer open, so its entry goes although the
        // request fails.
        if (reply.result == ResultCode::GUILD_ALREADY_CREW || reply.result == ResultCode::GUILD_NO_WAITS) {
            OwnGuild().OutRequestMember(n_user_id);
        }
    };
    const GuildProcessJoinRequest::Process decision{.user_id = n_user_id, .accept = b_accept};
    return Send(GuildProcessJoinRequest{.process = decision}, apply, refused);
}

Request<> ReqGuildAuthorityChange(int64_t n_user_id, const std::string& nickname, GuildPosition position) {
    const auto apply = [=](GuildAuthorityChangeResponse&) {
        // Naming another member master makes the player an ordinary crew member, so two positions
        // change.
        if (position == GuildPosition::MASTER) SetOwnPosition(GuildPosition::CREW);
        OwnGuild().ChangeMemberPosition(n_user_id, position);
        OwnGuild().AddEvent(GuildTimelineEvent::AUTH_CHANGE, {nickname}, AuthorityOf(position));
    };
    const GuildAuthorityChangeRequest request{.target = n_user_id, .auth = AuthorityOf(position)};
    return Send(request, apply, DropIfUnknown(n_user_id));
}

Request<> ReqGuildBan(int64_t n_user_id, const std::string& nickname) {
    const auto apply = [=](GuildBanResponse&) {
        OwnGuild().OutGuildMember(n_user_id);
        // The nickname comes from the caller, so the event doesn't depend on the member who has
        // just been removed. The authority shown is the player's own.
        OwnGuild().AddEvent(GuildTimelineEvent::BAN, {nickname}, AuthorityOf(State().m_guild_position));
        State().m_n_last_ban_time = UtilityTime::curUnixTime();
        // Zero lies in the past, so the guild info counts as due.
        State().m_n_next_guild_info_time = 0;
    };
    return Send(GuildBanRequest{.target = n_user_id}, apply, DropIfUnknown(n_user_id));
}

Request<> ReqGuildMasterTakeOver() {
    return Send(GuildTakeOverRequest(), [](GuildTakeOverResponse&) {
        SetOwnPosition(GuildPosition::MASTER);
        // The list that is held still shows the former master.
        OwnGuild().m_n_next_member_req_time = 0;
        OwnGuild().AddEvent(GuildTimelineEvent::AUTH_CHANGE, {Player().profile().nickname}, GuildAuthority::Boss);
    });
}
