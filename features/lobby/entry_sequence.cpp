/*
 * Decides what the player sees on entering the lobby and shows it in order. CheckPopup comes
 * first: it works out from the last dates which attendance is due and leaves that as two flags in
 * the player's data. CoPopup, CoAttend and the routines under them read these flags and not the
 * dates. Each showing is awaited before the next begins, so notices come before attendance, and
 * the daily boards before the comeback board.
 */
#include "features/lobby/entry_sequence.h"

#include <algorithm>

#include "base/log.h"
#include "base/utility_time.h"
#include "features/common/lessons.h"
#include "features/common/tutorials_done.h"
#include "features/events/door.h"
#include "flow/door.h"
#include "net/account/account_requests.h"
#include "protocol/attendance.h"
#include "protocol/result_codes.h"
#include "state/game_states.h"
#include "state/local_save_data.h"
#include "state/remote_save_data.h"
#include "state/social/chat_mgr.h"
#include "ui/screen.h"

using Events::Board;
using GameData::EventSheetType;
using GameData::EventType;
using GameData::TutorialType;
using UtilityTime::CheckDaysOver;

namespace Lobby {

namespace {

using Rewards = std::optional<std::vector<protos::Item>>;

// The length of the opening and of the comeback attendance.
constexpr int DAYS_OF_WEEK = 7;
constexpr std::string_view ATTENDANCE_REFUSED = "Attend Reqeust Fail, Result : ";
constexpr std::string_view COMEBACK_REFUSED = "Comback Reqeust Fail, Result : ";

// The guide has to be available and its tutorial done. Then either is enough: it has not been
// shown yet, or a reward can be collected.
bool HasGuideNews() {
    const GuideQuests& guide = Player().m_guide;
    return IsDone(TutorialType::GUIDE_QUEST) && guide.m_b_available_guide &&
           (!guide.m_b_show_guide || guide.guideQuestRewardable());
}

// The comeback flag also needs a comeback user, so for others it is false however old the date is.
void CheckAttendance() {
    Attendance& attendance = Player().m_attendance;
    attendance.m_b_attend_reward_need = CheckDaysOver(attendance.m_n_attend_last_date);
    attendance.m_b_comeback_reward_need =
        attendance.m_b_comeback_user && CheckDaysOver(attendance.m_n_comeback_last_date);
}

bool IsAttendanceDue() {
    return Player().m_attendance.m_b_attend_reward_need || Player().m_attendance.m_b_comeback_reward_need;
}

// An empty list counts as not dismissed. all_of alone would be true for it, and the notices would
// be skipped.
bool IsEveryNoticeDismissed() {
    const std::vector<Flag>& dismissed = LocalData().m_l_dont_show;
    return !dismissed.empty() && std::ranges::all_of(dismissed, [](bool is_dismissed) { return is_dismissed; });
}

// The player is not troubled with it: what is still due is asked for at the next entry.
void LogRefusal(std::string_view text, const Outcome& outcome, std::string_view path) {
    // An outcome that was given up leaves no line in the log.
    if (!outcome.IsGivenUp()) Log::Error("{0}{1} ({2})", text, outcome.TakeCode(), path);
}

// Without a due reward no request is sent, the three lists stay empty optionals, and the boards
// are shown all the same. A refusal ends this routine before its first board, but CoAttend still
// goes on to the comeback board.
Routine CoAttendDaily() {
    Rewards daily, opening, event;
    if (Player().m_attendance.m_b_attend_reward_need) {
        const auto paid = co_await Busy(ReqAttendance());
        if (!paid) co_return LogRefusal(ATTENDANCE_REFUSED, paid, protos::AttendanceRequest::PATH);
        daily = paid->from_normal;
        opening = paid->from_open;
        event = paid->from_event;
    }
    co_await Events::ShowAttendance(Board::DAILY, daily);
    // The limit is inclusive: with 7 total days the opening board still appears, with 8 it does
    // not.
    if (EventSchedule::CheckActiveEvent(EventType::ATTENDANCE) && Player().m_attendance.m_n_total_days <= DAYS_OF_WEEK)
        co_await Events::ShowAttendance(Board::OPENING, opening);
    if (EventSchedule::CheckActiveEvent(EventType::ATTENDANCE_EVENT))
        co_await Events::ShowAttendance(Board::EVENT, event);
}

Routine CoAttendComeback() {
    Rewards rewards;
    if (Player().m_attendance.m_b_comeback_reward_need) {
        const auto paid = co_await Busy(ReqComeback());
        if (!paid) co_return LogRefusal(COMEBACK_REFUSED, paid, protos::ComebackRequest::PATH);
        rewards = paid->item_added;
    }
    co_await Events::ShowAttendance(Board::COMEBACK, rewards);
}

}  // namespace

bool CheckPopup() {
    CheckAttendance();
    GameStates::Lobby& lobby = GameStates::Get().lobby;
    // This makes the check more than a question: each call also switches this flag off.
    lobby.m_b_enable_lobby_quick = false;
    // True does not promise that CoPopup has something to show. Guide news counts here, for
    // example, but is asked for separately through IsGuideQuestDue.
    return IsAttendanceDue() || lobby.m_b_need_guild_ban_popup || !ChatMgr::inst()->m_b_chat_auth ||
           Player().m_explore.existSearchingExplore() ||
           CheckDaysOver(Player().m_banners.m_n_last_received_event_time) || HasGuideNews();
}

Routine CoPopup(bool is_return) {
    const bool is_new_day = CheckDaysOver(LocalData().m_n_noti_check_time);
    // A new day outweighs both other conditions. On the same day a return shows no notices, while
    // the first showing does if even one flag in the list is still false.
    const bool shows_notices = is_new_day || (!is_return && !IsEveryNoticeDismissed());
    // A lesson that is due in the lobby holds back the notices, but not the attendance below.
    if (shows_notices && !DueLesson(LessonPlace::LOBBY)) co_await Flow::CoShowNews();
    if (IsAttendanceDue()) co_await CoAttend();
}

Routine CoAttend() {
    co_await CoAttendDaily();
    if (Player().m_attendance.m_b_comeback_user) co_await CoAttendComeback();
}

bool IsGuideQuestDue() {
    return IsDone(TutorialType::GUIDE_NAVI) && HasGuideNews();
}

}  // namespace Lobby
