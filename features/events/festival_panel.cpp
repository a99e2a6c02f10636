/*
 * Draws a festival's days, categories, goals and point reward, and collects from them. UpdateView
 * makes new goals for the given kind and selects the first day; from there control narrows from
 * UpdateDay to UpdateTab, which fills the list and redraws the dots. m_day and m_category keep the
 * selection, so that the same tab can be drawn again after a goal is collected. Meanwhile the
 * timer counts down to m_end_time and offers to close the panel when it is reached.
 */
#include "features/events/festival_panel.h"

#include "features/common/shared_texts.h"
#include "features/events/collecting.h"
#include "features/events/event_dates.h"
#include "features/events/si_quest_wdgt.h"
#include "platform/controls/slider.h"
#include "state/remote_save_data.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(FestivalPanel);

using GameData::FestivalCategory;
using GameData::FestivalData;

namespace {

constexpr UiText DAYS_LEFT{2641};
// By FestivalCategory.
constexpr UiText CATEGORY_NAMES[] = {UiText{6560}, UiText{6561}, UiText{6562}, UiText{6563}};

constexpr std::string_view BANNER_SPR_NAME = "festival_title_banner";

std::string CountdownText(TimeSpan left) {
    // Whole days are taken off, so that they are not told twice: 50 hours left become 2 days and a
    // clock of 2 hours.
    const TimeSpan clock = left - TimeSpan::FromDays(left.Days());
    return DAYS_LEFT(left.Days()) + " " + clock.ToString();
}

}  // namespace

void FestivalPanel::Init() {
    m_wrap->Initialize<SiQuestWdgt>([this](SiQuestWdgt& row, int index) {
        row.UpdateView(m_l_show_festival_infos[index], [this](QuestEntry goal) { Start(*this, CollectGoal(goal)); });
    });
}

void FestivalPanel::UpdateView(GameData::EventSheetType kind) {
    // Comes first, since all that is drawn below asks m_goals, and its kind decides where the
    // answers come from.
    m_goals = FestivalGoals(kind);
    const GameData::JoEventScheduleRow& schedule = m_goals.Schedule();
    const DateTime start = EventSchedule::GetTime(schedule.start_time);
    m_end_time = EventSchedule::GetTime(schedule.end_time);
    SetAtlasToSprite(*m_banner, schedule.atlas_name, BANNER_SPR_NAME);
    SetText(m_title, TextKey{LocaleSheet::PACKAGE_SHOP_TEXT, schedule.n_title_id});
    SetShown(m_dates, m_goals.IsForNewcomers());
    SetText(m_period, PeriodText(start, m_end_time));

    if (m_goals.IsForNewcomers()) Player().m_open_festival.UpdateOpenFestivalInfo();
    // Days count from 1: a span of 0 makes today 1, and a span of 3 opens the tabs of days 1 to 4.
    OpenDaysUpTo(UtilityTime::GetDaySpan(start) + 1);
    // This does not run the toggle's handler, so the day is drawn by the explicit call below.
    m_day_tabs.front()->SetSilently(true);
    UpdateDay(1);
    UpdatePointReward();
}

void FestivalPanel::OnEnableProcess() {
    // Cleared before the timer starts, because UpdateFestivalTime does nothing while it is set.
    m_b_show_end_popup = false;
    m_timer.Start();
}

void FestivalPanel::OpenDaysUpTo(int today) {
    for (int i = 0; i < std::ssize(m_day_tabs); ++i) {
        // The first day is open whatever today is, as UpdateView always selects it.
        const bool is_open = i == 0 || i < today;
        SetText(m_day_names[i], NTH_DAY(i + 1));
        m_day_tabs[i]->SetEnabled(is_open);
        SetShown(m_day_locks[i], !is_open);
    }
}

void FestivalPanel::OnToggle_rdb_middle_(int number, bool on) {
    // The handler is also told of a tab that goes off, and only the one that goes on may draw.
    // Tabs count from 0, days from 1.
    if (on) UpdateDay(number + 1);
}

void FestivalPanel::OnToggle_rdb_minor_(int number, bool on) {
    if (on) UpdateTab(number);
}

void FestivalPanel::UpdateDay(int day) {
    m_day = day;
    const std::span<const FestivalData> categories = m_goals.CategoriesOf(day);
    ShowFirst(m_category_tabs, std::ssize(categories));
    // Bounded by both sizes, so that neither a category without a label nor a label without a
    // category is read.
    for (size_t i = 0; i < std::min(categories.size(), m_category_names.size()); ++i)
        SetText(m_category_names[i], CATEGORY_NAMES[NumberOf(categories[i].m_category)]);
    m_category_tabs.front()->SetSilently(true);
    UpdateTab(0);
}

void FestivalPanel::UpdateTab(int category) {
    m_category = category;
    const std::span<const FestivalData> categories = m_goals.CategoriesOf(m_day);
    m_l_show_festival_infos.clear();
    // The list was cleared before, so a day without categories shows an empty one instead of the
    // goals of the tab before.
    if (category < std::ssize(categories)) m_l_show_festival_infos = m_goals.List(categories[category]);
    m_wrap->Refresh(m_l_show_festival_infos.size(), true);
    UpdateRedDot();
}

// The dots begin anew together, so that they pulse in step.
void FestivalPanel::UpdateRedDot() {
    const auto show = [](Node* dot, bool on) { on ? ShowAnew(dot) : SetShown(dot, false); };
    for (int i = 0; i < std::ssize(m_day_dots); ++i)
        show(m_day_dots[i], m_goals.HasReward(m_goals.CategoriesOf(i + 1)));
    const std::span<const FestivalData> categories = m_goals.CategoriesOf(m_day);
    // The check of the index has to come first, since a subspan must not start beyond the end. The
    // one-element span asks about a single category.
    for (size_t i = 0; i < m_category_dots.size(); ++i)
        show(m_category_dots[i], i < categories.size() && m_goals.HasReward(categories.subspan(i, 1)));
}

void FestivalPanel::UpdatePointReward() {
    const GameData::JoFestivalPointRewardRow& reward = m_goals.PointReward();
    ShowItems(m_arr_point_reward, reward.m_l_reward);
    const bool is_collected = m_goals.IsPointRewardCollected();
    // Collected wins over the points. With 30 of 100 points the bar stands at 0.3; from 100 on the
    // claim button takes its place, and it stays under the collected mark.
    const bool is_short = !is_collected && m_goals.Points() < reward.m_n_festival_point;
    SetShown(m_progress, is_short);
    SetShown(m_claim, !is_short);
    SetShown(m_claimed, is_collected);
    // The division below is reached only while points are missing. A required number of 0 does not
    // get there unless the points are negative.
    if (!is_short) return;
    SetText(m_points, Text::Fill("{0} / {1}", m_goals.Points(), reward.m_n_festival_point));
    m_bar->SetValue(static_cast<float>(m_goals.Points()) / reward.m_n_festival_point);
}

void FestivalPanel::UpdateFestivalTime() {
    if (m_b_show_end_popup) return;
    // Cut off at zero, so that a tick after the end shows an empty clock and not a negative one.
    const TimeSpan left = std::max(m_end_time - UtilityTime::Now(), TimeSpan());
    SetText(m_time, CountdownText(left));
    if (left > TimeSpan()) return;
    // Set before the dialog opens, so that later ticks return early and do not open another.
    m_b_show_end_popup = true;
    Dialog::Tell(NOTICE_TITLE, EVENT_IS_OVER).Then(this, [this](int is_read) {
        if (is_read) Close();
    });
}

Routine FestivalPanel::CollectGoal(QuestEntry goal) {
    const auto tap = KUCamera::ClickHold();
    if (!co_await CheckMaxItemCountPopup(goal.rewards)) co_return;
    const auto gain = co_await Busy(m_goals.Collect(goal.id));
    if (!gain) co_return;
    // Draws the same tab again, where the goal now sorts by its new state, and the dots with it.
    // The points follow, since a collected goal adds to them.
    UpdateTab(m_category);
    UpdatePointReward();
    co_await ShowRewards(*gain, ReceiveRewardType::FESTIVAL_REWARD);
}

// The reward's pop-up comes before the request: its button is the claim.
Routine FestivalPanel::OnClick_btn_claim() {
    if (!co_await CheckMaxItemCountPopup(m_goals.PointReward().m_l_reward)) co_return;
    // Leaving the pop-up without a yes sends nothing, and the reward can still be claimed.
    if (!co_await ShowRewards(m_goals.PointReward().m_l_reward, ReceiveRewardType::FESTIVAL_REWARD)) co_return;
    if (co_await Busy(m_goals.CollectPointReward())) UpdatePointReward();
}
