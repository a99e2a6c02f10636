/*
 * Builds the account's requests and writes their accepted replies into the player's state. Each
 * request pairs a message with a handler for the reply, so until the server agrees the local state
 * stays as it was. Handlers run later, which is why they capture by value what they need from the
 * time of sending. Some also pass part of the reply on to the caller as the request's result.
 */
#include "net/account/account_requests.h"

#include "base/utility_time.h"
#include "net/deltas.h"
#include "net/send.h"
#include "protocol/attendance.h"
#include "protocol/character.h"
#include "protocol/progress.h"
#include "protocol/publisher.h"
#include "state/remote_save_data.h"

using namespace protos;

namespace {

// The guild's member list has its own entry for the player, apart from the profile. Where no such
// entry is found, nothing is done.
void RenameInGuild(const std::string& nickname) {
    GuildMember* member = Player().m_guilds.m_guild.FindMember(Player().m_user_info.userid);
    if (member) member->CheckAndChangeNickname(nickname);
}

}  // namespace

Request<AttendanceRewards> ReqAttendance() {
    // The time is taken when the request is sent, not when the reply arrives. A check-in sent at
    // 23:59:59 and answered at 00:00:01 is noted for the day that is ending, so the new day isn't
    // taken for one already checked in.
    const auto note_day = [sent = UtilityTime::curUnixTime()] {
        Player().m_attendance.m_b_attend_reward_need = false;
        Player().m_attendance.m_n_attend_last_date = sent;
    };
    const auto apply = [note_day](AttendanceResponse& reply) {
        Attendance& attendance = Player().m_attendance;
        attendance.m_n_attend_day = reply.nth;
        // Zero means that no event day was counted: with nth 5 and nth_event 0 the normal day
        // becomes 5 and the event day keeps its value.
        if (reply.nth_event != 0) attendance.m_n_attend_event_day = reply.nth_event;
        ApplyDeltas(reply, reply.drops);
        note_day();
        ++attendance.m_n_total_days;
        Player().m_open_festival.UpdateOpenFestivalInfo();
        return AttendanceRewards{reply.from_open, reply.from_event, reply.from_normal};
    };
    // The server has today's check-in already, so the day is noted here too and the need for it is
    // cleared. Rewards, day numbers and the total stay as they are.
    const auto refused = [note_day](AttendanceResponse& reply) {
        if (reply.result == ResultCode::ATTENDANCE_ALREADY) note_day();
    };
    return Send(AttendanceRequest(), apply, refused);
}

Request<InventoryDelta> ReqComeback() {
    // As in ReqAttendance, the time noted is that of sending.
    return Send(ComebackRequest(), [sent = UtilityTime::curUnixTime()](ComebackResponse& reply) {
        Attendance& attendance = Player().m_attendance;
        attendance.m_n_comeback_day = reply.nth;
        ApplyDeltas(reply, reply.drops);
        attendance.m_b_comeback_reward_need = false;
        attendance.m_n_comeback_last_date = sent;
        return OrEmpty(reply.drops);
    });
}

Request<> ReqAvatar(int char_no, int skin_id) {
    return Send(AvatarRequest{.char_no = char_no, .skin_id = skin_id},
                [=](AvatarResponse&) { Player().profile().avatar = {.char_no = char_no, .skin_id = skin_id}; });
}

Request<> ReqChangeNickName(std::string nickname) {
    // Read once before sending, so that the handler goes by what the server was asked for, even if
    // the profile changes meanwhile.
    const bool is_free = Player().profile().m_b_free_change_nick;
    const ChangeNickRequest message{
        .new_nick = nickname, .want_free = is_free, .old_nick = Player().profile().nickname};
    return Send(message, [=](ChangeNickResponse& reply) {
        Player().profile().nickname = nickname;
        // A free change leaves the diamonds alone, and the reply's remain_dia is then not read.
        if (!is_free) Player().wallet().ApplyRemainDia(reply.remain_dia);
        Player().profile().m_b_free_change_nick = reply.remain_free > 0;
        RenameInGuild(nickname);
    });
}

Request<GetChatServerResponse> ReqChatServerUrl() {
    return Send(GetChatServerRequest(), [](GetChatServerResponse& reply) { return reply; });
}

Request<> ReqOneTimeRewardCollect(int reward_id) {
    return Send(OneTimeRewardCollectRequest{.id = reward_id},
                [](OneTimeRewardCollectResponse& reply) { ApplyDeltas(reply, reply.drops); });
}

Request<InventoryDelta> ReqLevelUpPackageReward(int step_id, std::string product_id) {
    return Send(LevelupPackageRewardRequest{.reward_id = step_id}, [=](LevelupPackageRewardResponse& reply) {
        ApplyDeltas(reply, reply.reward);
        // The server is told the step alone; product_id serves only to find the package whose
        // progress is kept here.
        Player().m_levelup_packages.UpdateLevelUpPackageProgress(product_id, step_id);
        return OrEmpty(reply.reward);
    });
}

Request<> ReqCharGains() {
    // The flag is set by the reply and not by the sending, so a failed fetch is tried again at the
    // next call.
    if (Player().roster.m_b_has_updated_chargains) return Request<>::Done();
    return Send(CharGainsRequest(), [](CharGainsResponse& reply) {
        Player().roster.m_b_has_updated_chargains = true;
        for (const CharGainsResponse::CharGains& gain : reply.chargains)
            Player().roster.UpdateCharGain(gain.no, gain.gains, true);
    });
}

Request<> ReqResetMara() {
    return Send(BrightvaleResetMaraRequest());
}
