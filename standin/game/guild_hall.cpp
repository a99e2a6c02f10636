// What every member does in the guild: reading, posting and attending.
#include <algorithm>

#include "standin/game/arena_record.h"
#include "standin/game/guilds.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

// Answers a member's requests to read the guild, look at a player, post a notice and attend. The
// guild's record holds what is shared, such as members, timeline and experience, while the
// caller's own GuildLife holds the times that limit posting and attending. Attending touches both:
// it marks the member, pays the reward, and passes through GainExp, which may raise the guild's
// level and add to the timeline.
constexpr int INFO_TTL = 15;
// What one attendance adds to the member's contribution and to the guild's experience.
constexpr int ATTENDANCE_POINTS = 10;

void Info(Call& call, const GuildInfoRequest& request, GuildInfoResponse& reply) {
    const GuildRecord& guild = OwnGuild(call);
    reply.info = guild.Description();
    reply.timelines = guild.timeline;
    // Each comparison adds 0 or 1, which gives the number of members who attended this game day.
    for (const GuildCrew& member : guild.members) reply.attendances += call.IsToday(SecondsOf(member.last_attendance));
    // A quick request gets 0 here, not the player's real time.
    reply.last_attendance = Stamp(request.quick ? 0 : call.Part<GuildLife>().last_attendance);
    // A master with no recorded time counts as active now; TakeOver likewise counts no days away.
    reply.last_boss_active = reply.info->last_boss_active =
        Stamp(guild.master_last_seen != 0 ? guild.master_last_seen : call.now);
    reply.ttl = INFO_TTL;
}

void Crew(Call& call, const GuildCrewListRequest&, GuildCrewListResponse& reply) {
    reply.crews = OwnGuild(call).members;
    reply.ttl = GUILD_LIST_TTL;
}

void Detail(Call& call, const GuildUserDetailRequest& request, GuildUserDetailResponse& reply) {
    GuildRecord& guild = OwnGuild(call);
    const GuildCrew* member = guild.FindMember(request.userid);
    const GuildCrew* found = member;
    for (const auto& applicant : guild.applicants) {
        // An applicant can be looked at too, but member stays null, and the guild's part is left
        // out below.
        if (applicant.user->user_id == request.userid) found = &*applicant.user;
    }
    const GuildCrew& player = Require(found, ResultCode::GUILD_NO_USER);

    const bool is_own = player.user_id == call.account.user_id;
    // The caller's own entry shows the real arena defence. Anybody else gets a sample, and the id
    // and nickname set below tie it to the person asked for.
    ArenaUser user = is_own ? ArenaPlayer(call, ArenaOf(call).defence) : SamplePlayer(call, player.user_id);
    user.user_id = player.user_id;
    user.nickname = player.nickname;
    user.joined_guild = member ? JoinedGuildOf(call) : Optional<JoinedGuild>();
    // JoinedGuildOf describes the caller, who shares the guild but perhaps not the rank, so the
    // member's own rank replaces it.
    if (member) user.joined_guild->auth = member->auth;
    reply.arena = user;
    reply.ttl = GUILD_LIST_TTL;
}

void Write(Call& call, const GuildWriteNoticeRequest& request, GuildWriteNoticeResponse& reply) {
    const GuildCrew& author = OwnMember(call);
    int64_t& last_post = call.Part<GuildLife>().last_post;
    Require(!request.contents.empty());
    if (call.now < last_post + call.tables.ConstData().chat_cool_time) {
        // Too early is told in the result and not by a refusal, so the reply still carries the
        // time. With a cool time of 60 and a post at 1000, 1059 is too early and 1060 is not.
        reply.result = ResultCode::GUILD_NOT_YET;
    } else {
        last_post = call.now;
        OwnGuild(call).AddEntry({.when = Stamp(call.now),
                                 .notice = GuildTimeline::Notice{
                                     .nickname = author.nickname, .auth = author.auth, .contents = request.contents}});
    }
    reply.next = Stamp(last_post);
}

void GainExp(const Call& call, GuildRecord& guild, int exp) {
    Guild& info = guild.info;
    info.exp += exp;
    // Experience is a running total and is not reduced by a level. The loop allows several levels
    // at once and ends where the table has no next row.
    while (call.tables.GetGuildInfoRow(info.level + 1) &&
           info.exp >= call.tables.GetGuildAccumulateExp(info.level + 1)) {
        ++info.level;
        guild.AddEvent(call, {.event = GuildTimelineEvent::LEVEL_UP,
                              .args = {std::to_string(info.level - 1), std::to_string(info.level)}});
    }
}

// Once a game day, in however many guilds.
void Attend(Call& call, const GuildAttendanceRequest&, GuildAttendanceResponse& reply) {
    GuildRecord& guild = OwnGuild(call);
    GuildCrew& member = OwnMember(call);
    // The new time is stored before the old one is judged. On a refusal both lie in the same game
    // day, so the answer stays the same.
    Require(!call.IsToday(std::exchange(call.Part<GuildLife>().last_attendance, call.now)),
            ResultCode::ATTENDANCE_ALREADY);
    // The guild's copy, from which Info counts the day's attendances.
    member.last_attendance = Stamp(call.now);
    reply.contribution = member.contribution += ATTENDANCE_POINTS;
    // Paid by the level before GainExp, so an attendance that lifts the guild still brings the old
    // level's reward.
    call.Grant(Require(call.tables.GetGuildInfoRow(guild.info.level)).m_arr_rewards, reply.drops);
    GainExp(call, guild, ATTENDANCE_POINTS);
    reply.guild_exp = guild.info.exp;
    reply.guild_lv = guild.info.level;
    CountGuildQuest(call, GuildEventID::G_ATTENDANCE_GUILD_REWARD, 1, reply.guild_quest);
}

const Routes ROUTES(Info, Crew, Detail, Write, Attend);

}  // namespace
}  // namespace StandIn
