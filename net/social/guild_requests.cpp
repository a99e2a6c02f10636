/*
 * Sends the requests that concern the player's own guild, and writes what the server answers into
 * the guild state under Player(). Each function gives Send a handler for success, and three add
 * one for refusals, because a refusal can still carry something worth keeping. Two others look at
 * the stored state first and are done at once when it still holds. The handlers look the state up
 * again when the reply arrives, instead of keeping references over the wait.
 */
#include "net/social/guild_requests.h"

#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "net/deltas.h"
#include "net/send.h"
#include "state/remote_save_data.h"

using namespace protos;
using UtilityTime::curUnixTime;

namespace {

GuildState& State() {
    return Player().m_guilds;
}

RegisterGuild& OwnGuild() {
    return State().m_guild;
}

// A last post at 1000 and a chat_cool_time of 60 put the next post at 1060.
void StartPostCooldown(int64_t last_post_time) {
    State().m_n_next_guild_notice_time = last_post_time + Tables().ConstData().chat_cool_time;
}

// Serves both as a step after success and as the whole handler of a refusal. A reply without a
// next time leaves the stored one as it was.
void NoteNextConfigChange(const GuildConfigResponse& reply) {
    if (reply.next) State().m_n_next_config_change_time = reply.next->seconds;
}

}  // namespace

Request<> ReqGuildInfo() {
    if (curUnixTime() <= State().m_n_next_guild_info_time) return Request<>::Done();

    // Captured by value, so that the reply is read in the way it was asked for, even if the
    // attendance time changes meanwhile.
    const bool quick = State().m_n_last_guild_attend_time != 0;
    return Send(GuildInfoRequest{.quick = quick}, [quick](GuildInfoResponse& reply) {
        State().JoinGuild(OrEmpty(reply.info), SecondsOf(reply.last_boss_active), !quick);
        OwnGuild().SetTimelines(reply.timelines);
        OwnGuild().m_n_attend_member_count = reply.attendances;
        // A quick reply leaves the known time alone. While the stored time is 0, the next request
        // is a full one again.
        if (!quick) State().m_n_last_guild_attend_time = SecondsOf(reply.last_attendance);
        // Counted from the arrival of the reply: with a ttl of 60 at 1000, calls up to and
        // including 1060 send nothing, and one at 1061 does.
        State().m_n_next_guild_info_time = curUnixTime() + reply.ttl;
    });
}

Request<> ReqGuildAdminInfo(int64_t n_guild_id) {
    return Send(GuildAdminInfoRequest{.guild_id = n_guild_id}, [](GuildAdminInfoResponse& reply) {
        State().m_n_last_promote_time = SecondsOf(reply.last_advertisement);
        State().m_n_last_ban_time = SecondsOf(reply.last_ban);
    });
}

Request<int> ReqGuildCrewList() {
    return Send(GuildCrewListRequest(), [](GuildCrewListResponse& reply) {
        OwnGuild().SetMembers(reply.crews);
        OwnGuild().m_n_next_member_req_time = curUnixTime() + reply.ttl;
        return reply.ttl;
    });
}

Request<ArenaUser> ReqGuildUserDetail(int64_t n_user_id) {
    return Send(GuildUserDetailRequest{.userid = n_user_id}, [n_user_id](GuildUserDetailResponse& reply) {
        // The lists find a player by this id, whatever the reply says.
        ArenaUser user = OrEmpty(reply.arena);
        user.user_id = n_user_id;

        // Looked up only now, since the lists may have changed during the wait. Members come
        // before applicants.
        Member* member = OwnGuild().FindMember(n_user_id);
        if (!member) member = OwnGuild().FindRequestMember(n_user_id);
        // Without arena data the stored record stays as it was, though the caller still gets an
        // otherwise empty user with the id.
        if (member && reply.arena) *member = {user, curUnixTime() + reply.ttl};
        return user;
    });
}

Request<> ReqGuildWriteNotice(const std::string& msg) {
    const auto apply = [msg](GuildWriteNoticeResponse&) {
        // The post is put together from local data, so the board shows it without another fetch.
        OwnGuild().AddGuildMsg({curUnixTime(), Player().profile().nickname, msg, State().m_guild_position});
        StartPostCooldown(curUnixTime());
    };
    const auto refused = [](GuildWriteNoticeResponse& reply) {
        if (reply.result == ResultCode::GUILD_NOT_YET) StartPostCooldown(SecondsOf(reply.next));
    };
    return Send(GuildWriteNoticeRequest{.contents = msg}, apply, refused);
}

Request<> ReqChangeProfile(const std::string& str_name, int n_spr_icon, int n_cost) {
    const GuildChangeProfileRequest request{
        .name = str_name, .icon = n_spr_icon, .cost = n_cost, .has = Player().wallet().diamondTotal()};
    return Send(request, [=](GuildChangeProfileResponse& reply) {
        RegisterGuild& guild = OwnGuild();
        // Must come before the new name is stored, as the event needs the old one. A change of the
        // icon alone adds no event.
        if (guild.m_name != str_name) guild.AddEvent(GuildTimelineEvent::NAME_CHANGE, {guild.m_name, str_name});
        guild.m_name = str_name;
        guild.m_n_icon_id = n_spr_icon;
        // The balance is taken from the server, not worked out from n_cost.
        Player().wallet().ApplyRemainDia(reply.remains);
    });
}

Request<> ReqGuildConfig(JoinCondition cond, const std::string& intro) {
    const auto apply = [=](GuildConfigResponse& reply) {
        NoteNextConfigChange(reply);
        // Stored on success only; a refusal leaves the condition and the introduction untouched.
        OwnGuild().m_condition = cond;
        OwnGuild().m_introduction_msg = intro;
    };
    return Send(GuildConfigRequest{.terms = JoinTermsOf(cond), .description = intro}, apply, NoteNextConfigChange);
}

Request<> ReqGuildAdvertisement() {
    return Send(GuildAdvertisementRequest(),
                [](GuildAdvertisementResponse&) { State().m_n_last_promote_time = curUnixTime(); });
}

Request<InventoryDelta> ReqGuildAttendance() {
    // A reply that comes after the turn of the day is still the old day's.
    const int64_t sent = curUnixTime();
    const auto apply = [sent](GuildAttendanceResponse& reply) {
        State().m_n_last_guild_attend_time = sent;
        OwnGuild().m_n_level = reply.guild_lv;
        OwnGuild().m_n_experience_point = reply.guild_exp;
        // Counted on locally; the next reply to ReqGuildInfo replaces the number.
        ++OwnGuild().m_n_attend_member_count;
        ApplyDelta(reply.guild_quest);
        ApplyDelta(reply.drops);
        return OrEmpty(reply.drops);
    };
    const auto refused = [sent](GuildAttendanceResponse& reply) {
        // The player has attended already, so the day is marked without a reward. Other refusals
        // leave the time alone, and attending stays open.
        if (reply.result == ResultCode::ATTENDANCE_ALREADY) State().m_n_last_guild_attend_time = sent;
    };
    return Send(GuildAttendanceRequest(), apply, refused);
}

Request<> ReqGuildQuestInfo() {
    const GuildQuests& known = Player().m_guild_quests;
    // Quests of a past week don't count as known, so they are fetched again.
    if (known.m_l_guild_quest && !known.CheckGuildQuestWeekOver()) return Request<>::Done();
    return Send(GuildQuestInfoRequest(),
                [](GuildQuestInfoResponse& reply) { Player().m_guild_quests.ApplyGuildQuestInfo(reply.quests); });
}

Request<std::vector<Item>> ReqGuildCollect(int n_quest_id) {
    return Send(GuildQuestCollectRequest{.quest_id = n_quest_id}, [n_quest_id](GuildQuestCollectResponse& reply) {
        ApplyDeltas(reply, reply.drops);
        // The quest may be gone from the list by the time the reply arrives; the drops are applied
        // all the same.
        if (auto* quest = Player().m_guild_quests.Find(n_quest_id)) quest->m_b_rewarded = true;
        return OrEmpty(reply.drops).item_added;
    });
}
