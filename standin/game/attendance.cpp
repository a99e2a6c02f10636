// The reward for coming back, once a game day: the month's board, and those of the opening and of an event.
#include "protocol/attendance.h"

#include "standin/game/routes.h"

namespace StandIn {
namespace {

using GameData::EventSheetType;

constexpr int SECONDS_PER_DAY = 24 * 3600;

struct AttendanceDays {
    RECORD(AttendanceDays);
    int64_t FIELD(last);
    int FIELD(total);
    int FIELD(event_days);
};

// The month's board starts anew when it is full.
int DayOnBoard(const Call& call, int total) {
    return (total - 1) % static_cast<int>(call.tables.m_attend_reward.Rows().size()) + 1;
}

// The sample's schedules begin with the account, and last so many days.
bool IsRunning(const Call& call, EventSheetType board) {
    const GameData::JoEventScheduleRow* row = call.tables.GetEventScheduleInfo(board);
    const int64_t day = GameDay(call.now) - GameDay(call.account.profile.register_at->seconds);
    return row && row->b_active && day < row->end_time.day;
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
    if (opening && IsRunning(call, EventSheetType::ATTENDANCE_REWARD_OPEN)) pay(opening->reward, reply.from_open);
    const auto* event = call.tables.GetEventAttendaceData(days.event_days + 1);
    if (event && IsRunning(call, EventSheetType::ATTENDANCE_REWARD_EVENT)) {
        reply.nth_event = ++days.event_days;
        pay(event->reward, reply.from_event);
    }
}

void TellDays(Call& call, const LobbyRequest& request, LobbyResponse& reply) {
    if (request.quick) return;
    const AttendanceDays& days = call.Part<AttendanceDays>();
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

const Routes ROUTES(Attend);
const Shares SHARES(TellDays);
const Verb ATTENDED("attended", Attended);

}  // namespace
}  // namespace StandIn
