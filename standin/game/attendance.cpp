// The reward for coming back, once a game day: the month's board, and those of the opening, of an event and of a
// return.
#include "protocol/attendance.h"

#include "standin/game/routes.h"
#include "standin/game/schedules.h"

namespace StandIn {
namespace {

using GameData::EventSheetType;

struct AttendanceDays {
    RECORD(AttendanceDays);
    int64_t FIELD(last);
    int FIELD(total);
    int FIELD(event_days);
};

// Only a returning player's is open.
struct ComebackDays {
    RECORD(ComebackDays);
    bool FIELD(is_open);
    int64_t FIELD(last);
    int FIELD(total);
};

// The month's board starts anew when it is full.
int DayOnBoard(const Call& call, int total) {
    return (total - 1) % static_cast<int>(call.tables.m_attend_reward.Rows().size()) + 1;
}

void Attend(Call& call, const AttendanceRequest&, AttendanceResponse& reply) {
    AttendanceDays& days = call.Part<AttendanceDays>();
    Require(!call.IsToday(days.last), ResultCode::ATTENDANCE_ALREADY);
    days.last = call.now;
    reply.nth = DayOnBoard(call, ++days.total);

    const auto pay = [&](const ItemInfo& reward, std::vector<Item>& shown) {
        call.Grant(reward, reply.drops);
        shown.push_back(ItemOf(reward));
    };
    pay(Require(call.tables.GetAttendRewardRow(reply.nth)).m_reward, reply.from_normal);
    const auto* opening = call.tables.GetOpenAttendanceData(days.total);
    if (opening && IsRunning(call, call.tables.GetEventScheduleInfo(EventSheetType::ATTENDANCE_REWARD_OPEN)))
        pay(opening->reward, reply.from_open);
    const auto* event = call.tables.GetEventAttendaceData(days.event_days + 1);
    if (event && IsRunning(call, call.tables.GetEventScheduleInfo(EventSheetType::ATTENDANCE_REWARD_EVENT))) {
        reply.nth_event = ++days.event_days;
        pay(event->reward, reply.from_event);
    }
}

void ComeBack(Call& call, const ComebackRequest&, ComebackResponse& reply) {
    ComebackDays& days = call.Part<ComebackDays>();
    Require(days.is_open, ResultCode::COMEBACK_NOT);
    Require(!call.IsToday(days.last), ResultCode::COMEBACK_ALREADY);
    days.last = call.now;
    reply.nth = ++days.total;
    call.Grant(Require(call.tables.GetCombackRewardRow(reply.nth), ResultCode::COMEBACK_NOT).m_reward, reply.drops);
}

// A full board is still shown on the day of its last reward. One whose last day lies ahead, since the machine's clock
// has been set back, goes on tomorrow.
void TellComeback(Call& call, const LobbyRequest& request, LobbyResponse& reply) {
    ComebackDays& days = call.Part<ComebackDays>();
    days.last = std::min(days.last, call.now);
    const bool is_over = days.total >= std::ssize(call.tables.m_comeback_reward.Rows()) && !call.IsToday(days.last);
    if (!request.quick && days.is_open && !is_over)
        Made(reply.comeback) = {.last = Stamp(days.last), .nth = days.total};
}

void TellDays(Call& call, const LobbyRequest& request, LobbyResponse& reply) {
    if (request.quick) return;
    AttendanceDays& days = call.Part<AttendanceDays>();
    days.last = std::min(days.last, call.now);
    const Timestamp last = Stamp(days.last);
    Made(reply.attendance) = {
        .last = last, .nth = days.total > 0 ? DayOnBoard(call, days.total) : 0, .total = days.total};
    Made(reply.attendance_event) = {.last = last, .nth = days.event_days, .total = days.event_days};
}

// attended DAYS [ago=N]: so many in all, the last of them today or N days ago.
void Attended(Call& call, const Words& words) {
    const int event_days = std::min<int>(words.Number(0), std::ssize(call.tables.m_attend_event_reward.Rows()));
    call.Part<AttendanceDays>() = {call.now - words.Option("ago", 0) * SECONDS_PER_DAY, words.Number(0), event_days};
}

// returned DAYS: a returning player, who has collected so many days of that board, the last of them yesterday.
void Returned(Call& call, const Words& words) {
    call.Part<ComebackDays>() = {true, call.now - SECONDS_PER_DAY, words.Number(0)};
}

const Routes ROUTES(Attend, ComeBack);
const Shares SHARES(TellDays, TellComeback);
const Verb RETURNED("returned", Returned);
const Verb ATTENDED("attended", Attended);

}  // namespace
}  // namespace StandIn
