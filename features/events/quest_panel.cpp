/*
 * Runs the quest board: draws the chosen tab, counts down to its reset, collects rewards and
 * follows shortcuts. A tab leads to OnTab, which stores the board and redraws time and list; the
 * rows call back into Collect and MoveTo. Rows read m_quests by index, so RefreshWdgt replaces it
 * before refreshing the wrap. It reads the marks only after building the list, which updates them.
 */
#include "features/events/quest_panel.h"

#include "base/utility_time.h"
#include "features/common/shared_texts.h"
#include "features/events/collecting.h"
#include "features/events/quest_lists.h"
#include "features/events/si_quest_wdgt.h"
#include "features/lobby/door.h"
#include "net/progress/quest_requests.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(QuestPanel);

using GameData::ContentsType;

namespace {

constexpr UiText TITLE{1401};
constexpr UiText ALL_DONE_TODAY{1849};
constexpr UiText ALL_DONE{2926};

}  // namespace

void QuestPanel::UpdateView() {
    SelectTab(*m_daily_tab);
}

void QuestPanel::StartCompleteProcess(const protos::QuestCollectRewardResponse& reply) {
    RefreshWdgt();
    ShowRewardToast(OrEmpty(reply.drops), REWARD_RECEIVED);
}

std::string QuestPanel::GetPanelTitle() const {
    return TITLE;
}

void QuestPanel::Init() {
    m_wrap_quest->Initialize<SiQuestWdgt>([this](SiQuestWdgt& row, int index) {
        row.UpdateView(
            m_quests[index], [this](QuestEntry quest) { Start(*this, Collect(quest)); },
            std::bind_front(&QuestPanel::MoveTo, this));
    });
}

void QuestPanel::OnTab(Board board, bool on) {
    // The tab that goes off is ignored, so a switch draws only the new one.
    if (!on) return;
    m_quest_type = board;
    SetShown(m_time_group, board != Board::Main);
    // Redraws the time at once, so that the previous tab's does not linger until the next tick.
    OnSecond();
    RefreshWdgt();
}

void QuestPanel::RefreshWdgt(bool to_first_row) {
    m_quests = QuestLists::OfBoard(m_quest_type);
    SetText(m_empty_text, m_quest_type == Board::Daily ? ALL_DONE_TODAY : ALL_DONE);
    m_wrap_quest->Refresh(m_quests.size(), to_first_row);

    const Quests& quests = Player().m_quests;
    SetShown(m_daily_dot, quests.m_b_daily_quest_noti_mark);
    SetShown(m_weekly_dot, quests.m_b_weekly_quest_noti_mark);
    SetShown(m_main_dot, quests.m_b_main_quest_noti_mark);
}

// Counted from the last check-in, so that a reset which has passed stays in the past.
TimeSpan QuestPanel::TimeToReset() const {
    // Main quests also get the weekly period here, but their time is hidden and IsSeasonOver
    // excludes them before asking.
    const ResetTimeType period = m_quest_type == Board::Daily ? ResetTimeType::DAILY : ResetTimeType::WEEKLY;
    return UtilityTime::GetRemainTimeToDateTime(period, Player().m_attendance.m_n_attend_last_date) -
           UtilityTime::Now();
}

void QuestPanel::OnSecond() {
    SetText(m_time, UtilityTime::GetRemainTime(TimeToReset()));
}

bool QuestPanel::IsSeasonOver() const {
    return m_quest_type != Board::Main && TimeToReset() <= TimeSpan();
}

HostedPanel::Warning QuestPanel::SeasonEndWarning() const {
    return {QUEST_RESET_TITLE, QUESTS_WERE_RESET};
}

// Takes the quest by value, because m_quests may be replaced while this waits.
Routine QuestPanel::Collect(QuestEntry quest) {
    const auto tap = KUCamera::ClickHold();
    // Kept from before the waits, so that the request names the board the quest came from even if
    // the tab has changed.
    const Board board = m_quest_type;
    if (IsSeasonOver() || Lobby::CheckDaySpan()) co_return;
    if (board == Board::Daily && QuestLists::IsOutOfHours(*Tables().GetDailyQuest(quest.id))) co_return RefreshWdgt();
    if (!co_await CheckMaxItemCountPopup(quest.rewards)) co_return;
    const auto reply = co_await Busy(ReqQuestReward(board, quest.id, quest.event_id), LoadingImgType::loading_blur);
    // Comes before the check for a missing reply, so that a stale quest redraws the list even
    // then.
    if (TakeStaleQuest(reply)) RefreshWdgt();
    if (!reply) co_return;
    co_await ShowRewards(OrEmpty(reply->drops));
    RefreshWdgt();
}

// The board stays open under a content that is a pop-up, since the player comes back to it.
void QuestPanel::MoveTo(const QuestEntry& quest) {
    const ContentsType target = quest.target;
    if (target == ContentsType::QUEST_DAILY) return UpdateView();
    if (!Lobby::CheckContents(target)) return;
    if (Lobby::KeepsHistory(target)) return Lobby::Route(target);
    // The action holds a copy of the target, and so does not depend on the quest's entry living
    // on.
    LeaveFor([target] { Lobby::Route(target, {.shows_loading = false}); });
}
