/*
 * Runs a pop-up in which a list of banners chooses what is shown beside it. UpdateView loads the
 * banners and has to come before the panel is enabled; UpdateEventView then draws the chosen one,
 * and DrawPackage or DrawEvent settles m_end_time. The one-second timer counts down to that time;
 * once it has passed, a notice is shown and RefreshEventList starts again from the first banner.
 * Purchases and collected rewards redraw through the same UpdateEventView.
 */
#include "features/events/event_panel.h"

#include "features/common/shared_texts.h"
#include "features/events/collecting.h"
#include "features/events/event_dates.h"
#include "features/events/event_offers.h"
#include "features/events/event_packs_pane.h"
#include "features/events/quest_lists.h"
#include "features/events/si_event_list_wdgt.h"
#include "features/events/si_quest_wdgt.h"
#include "net/account/account_requests.h"
#include "net/events/festival_requests.h"
#include "state/remote_save_data.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(EventPanel);

namespace {

constexpr UiText EVENTS_TITLE{6570};
constexpr UiText PACKAGES_TITLE{6571};

// An event that lasts so long shows no dates.
constexpr int MAX_SHOW_DAY = 1000;

constexpr std::string_view EVENT_ATL_NAME = "atl_event_normal_2";
constexpr std::string_view EVENT_SPR_NAME = "normal_title_banner";

std::string_view SpriteOf(PackageBanner::AtlasType type) {
    return type == PackageBanner::AtlasType::LEVELUP ? "levelup_title_banner" : "package_title_banner";
}

// Only a package whose count starts anew has a countdown, and only once something of its group is bought.
std::optional<DateTime> CountdownOf(const PackageBanner& banner) {
    const GameData::JoEventScheduleRow& schedule = *Tables().GetEventScheduleInfo(banner.m_n_id);
    if (schedule.reset_type == ResetTimeType::NONE) return std::nullopt;
    for (const GameData::JoDiaShopCashRow* row : Tables().GetDiaShopCashDatas(schedule.sheet_group_no)) {
        // The first row with a purchase settles the result; rows not yet bought are passed over.
        if (EventOffer::BoughtOf(row->m_id) <= 0) continue;
        // A row with a positive m_n_flat_date, or a reset type that comes after HALF_MONTHLY in
        // the enum, runs to the banner's end; otherwise the reset type gives the time.
        if (row->m_n_flat_date > 0 || schedule.reset_type > ResetTimeType::HALF_MONTHLY) return banner.m_end_time;
        return UtilityTime::GetRemainTimeToDateTime(schedule.reset_type, UtilityTime::curUnixTime());
    }
    return std::nullopt;
}

}  // namespace

void EventPanel::Init() {
    // The rows read m_l_current_banner and m_n_show_event_idx when they are drawn, so both have to
    // be set before Refresh or Redraw.
    m_event_list_wrap->Initialize<SiEventListWdgt>([this](SiEventListWdgt& row, int index) {
        row.UpdateView(*m_l_current_banner[index], index == m_n_show_event_idx,
                       [this, index] { UpdateEventView(index); });
    });
    m_event_mission_wrap->Initialize<SiQuestWdgt>([this](SiQuestWdgt& row, int index) {
        // The goal is passed by value, so the routine keeps its own while DrawGoals replaces
        // m_goals.
        row.UpdateView(m_goals[index], [this](QuestEntry goal) {
            Start(*this, m_current_banner_type == BannerType::PACKAGE ? CollectStep(goal) : CollectMission(goal));
        });
    });
    m_packs->on_bought = [this] { UpdateEventView(m_n_show_event_idx); };
    m_packs->on_refreshed = [this] { RefreshEventList(); };
}

void EventPanel::UpdateView(BannerType type) {
    m_current_banner_type = type;
    m_n_show_event_idx = 0;
    m_l_current_banner = Player().m_banners.GetAvailableBannerListByType(type);
    SetText(m_title, type == BannerType::PACKAGE ? PACKAGES_TITLE : EVENTS_TITLE);
    SetText(m_count, m_l_current_banner.size());
    m_event_list_wrap->Refresh(m_l_current_banner.size(), true);
}

void EventPanel::OnEnableProcess() {
    m_b_show_end_popup = false;
    // Without banners Chosen() would throw. The notice leads to RefreshEventList, which closes the
    // panel if there are still none.
    if (m_l_current_banner.empty()) return BackOrUpdateCheck();
    UpdateEventView(m_n_show_event_idx);
    m_timer.Start();
}

void EventPanel::RefreshEventList() {
    m_b_show_end_popup = false;
    m_end_time.reset();
    UpdateView(m_current_banner_type);
    m_l_current_banner.empty() ? Close() : UpdateEventView(0);
}

void EventPanel::UpdateEventView(int index) {
    m_n_show_event_idx = index;
    m_event_list_wrap->Redraw();
    SetText(m_banner_name, Chosen().m_title);
    if (const auto* package = dynamic_cast<const PackageBanner*>(&Chosen())) {
        DrawPackage(*package);
    } else {
        DrawEvent(dynamic_cast<const EventBanner&>(Chosen()));
    }
    // Follows the drawing, which sets or clears m_end_time; any earlier, the group would go by the
    // previous banner.
    SetShown(m_dates, m_end_time.has_value());
    UpdateEventTime();
}

void EventPanel::DrawPackage(const PackageBanner& banner) {
    SetAtlasToSprite(*m_picture, banner.m_atl_name, SpriteOf(banner.m_atlas_type));
    SetShown(m_goal_group, banner.m_b_lvup_package);
    SetShown(m_packs, !banner.m_b_lvup_package);
    SetShown(m_plain_picture, false);
    banner.m_b_lvup_package ? DrawGoals(QuestLists::OfLevelUpPackage(banner.m_l_package_id.front()))
                            : m_packs->UpdateView(banner);
    m_end_time = CountdownOf(banner);
    SetShown(m_period_group, false);
}

void EventPanel::DrawEvent(const EventBanner& banner) {
    const bool has_missions = banner.m_event_type == EventBanner::EventType::MISSION;
    const bool is_picture = banner.m_event_type == EventBanner::EventType::VIEW;
    SetAtlasToSprite(*m_picture, EVENT_ATL_NAME, EVENT_SPR_NAME);
    SetShown(m_goal_group, has_missions);
    // An event that is neither MISSION nor VIEW shows packs.
    SetShown(m_packs, !has_missions && !is_picture);
    SetShown(m_plain_picture, is_picture);
    if (has_missions) {
        DrawGoals(QuestLists::OfMissions(banner.m_n_group_no));
    } else if (!is_picture) {
        m_packs->UpdateView(banner);
    }
    m_end_time.reset();
    // With 999 full days left there is a countdown, with 1000 there is none.
    if (has_missions && (banner.m_end_time - UtilityTime::Now()).Days() < MAX_SHOW_DAY) m_end_time = banner.m_end_time;
    SetShown(m_period_group, true);
    // The end is taken as the first moment after the event: one that ends at 0:00 on the 20th is
    // given as running to the 19th.
    SetText(m_period, PeriodText(banner.m_start_time, banner.m_end_time.AddDays(-1)));
}

void EventPanel::DrawGoals(std::vector<QuestEntry> goals) {
    m_goals = std::move(goals);
    m_event_mission_wrap->Refresh(m_goals.size(), true);
}

void EventPanel::UpdateEventTime() {
    // Comes before the early return, since daily packages count down even when the banner has no
    // countdown.
    m_packs->UpdateTime();
    // The flag keeps the ticks from opening another notice each second while one is open.
    if (!m_end_time || m_b_show_end_popup) return;
    SetText(m_time, UtilityTime::GetRemainTime(*m_end_time));
    if (*m_end_time < UtilityTime::Now()) BackOrUpdateCheck();
}

void EventPanel::BackOrUpdateCheck() {
    // Set before the notice opens; RefreshEventList or the next enabling clears it.
    m_b_show_end_popup = true;
    Dialog::Tell(NOTICE_TITLE, EVENT_IS_OVER).Then(this, [this](int is_read) {
        if (is_read) RefreshEventList();
    });
}

Routine EventPanel::CollectMission(QuestEntry mission) {
    // Held by the local variable until the routine ends, on the early returns too.
    const auto tap = KUCamera::ClickHold();
    if (!co_await CheckMaxItemCountPopup(mission.rewards)) co_return;
    const auto gain = co_await Busy(ReqFestivalAndMissionReward(EventGoals::Missions, Chosen().m_n_id, mission.id));
    if (!gain) co_return;
    UpdateEventView(m_n_show_event_idx);
    co_await ShowRewardToast(*gain, REWARD_RECEIVED);
}

// A package whose last step is collected leaves the list.
Routine EventPanel::CollectStep(QuestEntry step) {
    const auto tap = KUCamera::ClickHold();
    // Copied before the waits: the list may be made anew during them, and Chosen() could then be
    // another banner.
    const std::string product = dynamic_cast<const PackageBanner&>(Chosen()).m_l_package_id.front();
    if (!co_await CheckMaxItemCountPopup(step.rewards)) co_return;
    const auto gain = co_await Busy(ReqLevelUpPackageReward(step.id, product));
    if (!gain) co_return;
    UpdateEventView(m_n_show_event_idx);
    co_await ShowRewards(*gain, ReceiveRewardType::EVENT_MISSION_REWARD);
    // Checked only after the rewards were shown, since RefreshEventList goes back to the first
    // banner or closes the panel.
    if (Player().m_levelup_packages.GetLevelUpPackageProgress(product).m_b_all_clear) RefreshEventList();
}
