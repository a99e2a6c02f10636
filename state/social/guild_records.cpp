/*
 * Turns the server's guild records into the client's own and keeps the lists of the player's guild
 * consistent. Free functions translate ranks, join terms and history events; RegisterGuild uses
 * them while it rebuilds its members, applicants and messages from replies. The member and
 * sub-master counts are stored beside the member list, so whatever changes the list or a rank has
 * to bring them up to date. Players are matched by user id, because pointers and references into
 * the vectors are lost when these grow or shrink.
 */
#include "state/social/guild_records.h"

#include <algorithm>

#include "base/log.h"
#include "base/texts.h"
#include "base/utility_time.h"
#include "state/remote_save_data.h"

using protos::GuildAuthority;
using protos::GuildJoinTerms;
using protos::GuildTimelineEvent;

namespace {

// The rank names are plain numbers because GetPositionLocaleId hands out the key itself; the
// UiText entries are called with arguments to make a line.
constexpr int MASTER_NAME = 1155;
constexpr UiText RANK_CHANGED{2886};
constexpr int SUB_MASTER_NAME = 2887;
constexpr int CREW_NAME = 2888;
constexpr UiText MEMBER_JOINED{2889};
constexpr UiText MEMBER_LEFT{2890};
constexpr UiText MEMBER_BANNED{2891};
constexpr UiText LEVEL_RISEN{2892};
constexpr UiText NAME_CHANGED{2893};

// Read in both directions, by GetGuildCondition and JoinTermsOf, so a new condition needs just one
// new pair here.
constexpr std::pair<JoinCondition, GuildJoinTerms> JOIN_TERMS[] = {
    {JoinCondition::CLOSED, GuildJoinTerms::CLOSED},    {JoinCondition::FREE, GuildJoinTerms::FREE},
    {JoinCondition::IMMEDIATELY, GuildJoinTerms::AUTO}, {JoinCondition::LEVEL_40, GuildJoinTerms::LEVEL40},
    {JoinCondition::LEVEL_60, GuildJoinTerms::LEVEL60},
};

// The user id is the key of each list, so a record without one can't be kept. The joined guild is
// left unset; JoinGuildMember fills it in for members.
std::optional<protos::ArenaUser> GetArenaUser(const protos::GuildCrew& crew) {
    if (crew.user_id == 0) {
        Log::Error("The guild lists {0} without a user id", crew.nickname);
        return std::nullopt;
    }
    return protos::ArenaUser{
        .nickname = crew.nickname, .level = crew.level, .avatar = crew.avatar, .user_id = crew.user_id};
}

// Serves members and applicants alike, since both inherit UserId from Member. The result points
// into the vector and holds until that changes.
template <class Row>
Row* FindUser(std::vector<Row>& rows, int64_t user_id) {
    const auto found = std::ranges::find(rows, user_id, &Member::UserId);
    return found != rows.end() ? &*found : nullptr;
}

}  // namespace

// Whatever is neither Crew nor ViceBoss comes out as MASTER.
GuildPosition ChangeAuthorityToPosition(GuildAuthority authority) {
    if (authority == GuildAuthority::Crew) return GuildPosition::CREW;
    return authority == GuildAuthority::ViceBoss ? GuildPosition::SUB_MASTER : GuildPosition::MASTER;
}

GuildAuthority AuthorityOf(GuildPosition position) {
    if (position == GuildPosition::MASTER) return GuildAuthority::Boss;
    return position == GuildPosition::SUB_MASTER ? GuildAuthority::ViceBoss : GuildAuthority::Crew;
}

JoinCondition GetGuildCondition(GuildJoinTerms terms) {
    for (const auto& [ours, theirs] : JOIN_TERMS) {
        if (theirs == terms) return ours;
    }
    // Terms that the table doesn't know are logged and shown as a closed guild.
    Log::Error("Terms : {0}에 맞는 Condition이 없습니다.", terms);
    return JoinCondition::CLOSED;
}

GuildJoinTerms JoinTermsOf(JoinCondition condition) {
    for (const auto& [ours, theirs] : JOIN_TERMS) {
        if (ours == condition) return theirs;
    }
    // Reached only by a value outside the enumeration, since the table has a pair for each of the
    // five conditions.
    return GuildJoinTerms::FREE;
}

int GetPositionLocaleId(GuildAuthority authority) {
    if (authority == GuildAuthority::Crew) return CREW_NAME;
    return authority == GuildAuthority::ViceBoss ? SUB_MASTER_NAME : MASTER_NAME;
}

std::string GuildEventText(GuildTimelineEvent event, std::vector<std::string> args, GuildAuthority authority) {
    // Missing arguments become empty and surplus ones are cut. This has to come before the
    // reference to args[0] is taken, because resizing may move the strings.
    args.resize(2);
    const std::string& name = args[0];
    const std::string rank = UiText(GetPositionLocaleId(authority));
    switch (event) {
        case GuildTimelineEvent::AUTH_CHANGE: return RANK_CHANGED(name, rank);
        case GuildTimelineEvent::NEWBIE: return MEMBER_JOINED(name);
        case GuildTimelineEvent::QUIT: return MEMBER_LEFT(name);
        case GuildTimelineEvent::BAN: return MEMBER_BANNED(name, rank);
        case GuildTimelineEvent::LEVEL_UP: return LEVEL_RISEN(name, args[1]);
        case GuildTimelineEvent::NAME_CHANGE: return NAME_CHANGED(name, args[1]);
    }
    // The switch has no default, so an event without a case ends up here.
    Log::Error("Event Type : {0}에 해당하는 로케일이 없습니다.", event);
    return {};
}

void GuildMember::CheckAndChangeNickname(const std::string& nickname) {
    m_user_info.nickname = nickname.empty() ? Player().profile().nickname : nickname;
}

Own::Guild Own::Guild::From(const protos::Guild& guild) {
    return {.m_n_id = guild.id,
            .m_n_level = guild.level,
            .m_name = guild.name,
            .m_n_icon_id = guild.icon,
            .m_introduction_msg = guild.description,
            .m_n_total_member_count = guild.crew_count,
            .m_condition = GetGuildCondition(guild.join_terms)};
}

void RegisterGuild::SetGuildInfo(const Own::Guild& guild, bool keep_members) {
    // Assigns only the part inherited from Own::Guild. The fields that RegisterGuild adds keep
    // their old values unless they are reset one by one below.
    Guild::operator=(guild);
    m_n_creation_time = m_n_last_boss_attend = m_n_experience_point = 0;
    m_l_notice_msgs.clear();
    m_l_bulletin_board_msgs.clear();
    m_l_request_members.clear();
    // A list that was emptied must also count as stale, or it would be shown empty until its old
    // time ran out. The same goes for the members, but only if they are dropped.
    m_n_next_join_list_refesh_time = 0;
    if (!keep_members) {
        m_l_guild_members.clear();
        m_n_next_member_req_time = 0;
    }
    UpdateSubMasterCount();
}

Optional<protos::JoinedGuild> RegisterGuild::GetJoinedGuild() const {
    if (m_n_id == 0) return {};
    return protos::JoinedGuild{
        .guild_id = m_n_id, .guild_name = m_name, .guild_icon = m_n_icon_id, .guild_level = m_n_level};
}

GuildMember* RegisterGuild::FindMember(int64_t user_id) {
    return FindUser(m_l_guild_members, user_id);
}

RequestMember* RegisterGuild::FindRequestMember(int64_t user_id) {
    return FindUser(m_l_request_members, user_id);
}

void RegisterGuild::SetMembers(const std::vector<protos::GuildCrew>& crews) {
    m_l_guild_members.clear();
    // JoinGuildMember sets the count after each member, so this zero remains only if no record is
    // usable. Of three records, one without a user id, two are counted.
    m_n_total_member_count = 0;
    for (const protos::GuildCrew& crew : crews) {
        std::optional<protos::ArenaUser> user = GetArenaUser(crew);
        if (!user) continue;
        GuildMember& member = JoinGuildMember(std::move(*user));
        // JoinGuildMember starts everybody as CREW, so the real rank is set afterwards, and the
        // sub-masters are counted once all ranks are known.
        member.m_position = ChangeAuthorityToPosition(crew.auth);
        member.m_n_contribution_point = crew.contribution;
        // A time of 0 leaves NEVER_ATTENDED in place.
        if (const int64_t attended = SecondsOf(crew.last_attendance)) member.m_n_last_attend_time = attended;
    }
    UpdateSubMasterCount();
}

GuildMember& RegisterGuild::JoinGuildMember(protos::ArenaUser user) {
    GuildMember& member = m_l_guild_members.emplace_back();
    member.m_user_info = std::move(user);
    // Each member carries a copy of the guild's summary, so the guild's id, name, icon and level
    // should be set before members are added.
    member.m_user_info.joined_guild = GetJoinedGuild();
    // The server's list may not know of a new nickname yet.
    if (member.UserId() == Player().m_user_info.userid) member.CheckAndChangeNickname();
    m_n_total_member_count = static_cast<int>(m_l_guild_members.size());
    return member;
}

void RegisterGuild::ChangeMemberPosition(int64_t user_id, GuildPosition position) {
    GuildMember* member = FindMember(user_id);
    if (!member) return;
    member->m_position = position;
    UpdateSubMasterCount();
}

void RegisterGuild::OutGuildMember(int64_t user_id) {
    // A stranger must not touch the count: it may come from the guild's description while the
    // member list is still empty, and would then fall from, say, 20 to 0.
    if (!std::erase_if(m_l_guild_members, [&](const Member& member) { return member.UserId() == user_id; })) return;
    m_n_total_member_count = static_cast<int>(m_l_guild_members.size());
    UpdateSubMasterCount();
}

void RegisterGuild::SetRequestMembers(const std::vector<protos::GuildListJoinResponse::Candidate>& candidates) {
    // Applicants that the server no longer lists go first; then the known ones get a new time and
    // the new ones are appended. From A and B, a reply with B and C leaves B and C, and B keeps
    // its fetched details.
    std::erase_if(m_l_request_members, [&](const Member& applicant) {
        return std::ranges::none_of(
            candidates, [&](const auto& candidate) { return OrEmpty(candidate.user).user_id == applicant.UserId(); });
    });
    for (const auto& candidate : candidates) {
        std::optional<protos::ArenaUser> user = GetArenaUser(OrEmpty(candidate.user));
        if (!user) continue;
        // The search has to come before the user is moved into a new record.
        RequestMember* applicant = FindRequestMember(user->user_id);
        if (!applicant) applicant = &m_l_request_members.emplace_back(Member{std::move(*user)});
        applicant->m_n_last_join_time = SecondsOf(candidate.request_at);
    }
}

void RegisterGuild::OutRequestMember(int64_t user_id) {
    std::erase_if(m_l_request_members, [&](const Member& applicant) { return applicant.UserId() == user_id; });
}

void RegisterGuild::SetTimelines(const std::vector<protos::GuildTimeline>& timelines) {
    m_l_notice_msgs.clear();
    m_l_bulletin_board_msgs.clear();
    for (const protos::GuildTimeline& entry : timelines) {
        const int64_t when = SecondsOf(entry.when);
        // What the wire calls a notice is a member's post and goes to the bulletin board;
        // m_l_notice_msgs takes the events. An entry with neither is skipped.
        if (const auto& post = entry.notice) {
            AddGuildMsg({when, post->nickname, post->contents, ChangeAuthorityToPosition(post->auth)});
        } else if (const auto& event = entry.event) {
            AddGuildMsg({when, "", GuildEventText(event->event, event->args, event->auth)});
        }
    }
    // Stable, so that entries of the same second stay in the order of the reply.
    std::ranges::stable_sort(m_l_notice_msgs, {}, &GuildMsg::m_n_send_time);
    std::ranges::stable_sort(m_l_bulletin_board_msgs, {}, &GuildMsg::m_n_send_time);
}

void RegisterGuild::AddGuildMsg(GuildMsg msg) {
    // The nickname alone decides the list, which is why events are built with an empty one.
    std::vector<GuildMsg>& list = msg.m_nick_name.empty() ? m_l_notice_msgs : m_l_bulletin_board_msgs;
    list.push_back(std::move(msg));
}

void RegisterGuild::AddEvent(GuildTimelineEvent event, std::vector<std::string> args, GuildAuthority authority) {
    // The present time belongs at the end of a list sorted oldest first, so appending is enough.
    AddGuildMsg({UtilityTime::curUnixTime(), "", GuildEventText(event, std::move(args), authority)});
}

void RegisterGuild::UpdateSubMasterCount() {
    // Counted afresh from the ranks rather than adjusted, so it is right after any change. A count
    // above the maximum is logged but kept.
    m_n_sub_master_count =
        static_cast<int>(std::ranges::count(m_l_guild_members, GuildPosition::SUB_MASTER, &GuildMember::m_position));
    if (m_n_sub_master_count > MAX_SUB_MASTERS) Log::Error("ERROR : Guild SubMaster Count is Over Than Max");
}
