// The pop-up with the running events, or with the packages on offer.
#pragma once

#include "core/view_timer.h"
#include "features/events/quest_entry.h"
#include "state/events/banners.h"
#include "ui/assistant_panel.h"

class EventPacksPane;
class UICustomWrap;

// Lists the banners of one kind, and beside them shows the chosen one: its missions, the steps of its level-up package,
// its offers, or only a picture. When that banner's time is up the list is made anew, and without banners it closes.
class EventPanel : public AssistantPanel {
public:
    COMPONENT(EventPanel, AssistantPanel);

    // PACKAGE or EVENT.
    void UpdateView(BannerType type);

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override { m_timer.Stop(); }
    HANDLER(OnClick_btn_confirm)() { Close(); }

    void RefreshEventList();
    void UpdateEventView(int index);
    void DrawPackage(const PackageBanner& banner);
    void DrawEvent(const EventBanner& banner);
    void DrawGoals(std::vector<QuestEntry> goals);
    void UpdateEventTime();
    void BackOrUpdateCheck();
    Routine CollectMission(QuestEntry mission);
    Routine CollectStep(QuestEntry step);
    const Banner& Chosen() const { return *m_l_current_banner.at(m_n_show_event_idx); }

    Ref<Label> NODE(m_title, "lbl_title");
    Ref<UICustomWrap> NODE(m_event_list_wrap, "scv_event/grid");
    Ref<Label> NODE(m_count, "lbl_cnt");
    Ref<Sprite> NODE(m_picture, "spr_title");
    Ref<Label> NODE(m_banner_name, "lbl_event_name");
    Ref<Node> NODE(m_dates, "grp_date");
    Ref<Node> NODE(m_period_group, "grp_period");
    Ref<Label> NODE(m_period, "lbl_period");
    Ref<Label> NODE(m_time, "lbl_time");
    Ref<Node> NODE(m_goal_group, "grp_contents_0");
    Ref<UICustomWrap> NODE(m_event_mission_wrap, "scv_mission/grid");
    Ref<EventPacksPane> NODE(m_packs, "grp_contents_1");
    Ref<Node> NODE(m_plain_picture, "spr_bg");

    BannerType m_current_banner_type = BannerType::NONE;
    BannerList m_l_current_banner;
    int m_n_show_event_idx = 0;
    std::vector<QuestEntry> m_goals;
    // What the countdown runs to; none while there is no countdown.
    std::optional<DateTime> m_end_time;
    bool m_b_show_end_popup = false;
    ViewTimer m_timer{1, this, &EventPanel::UpdateEventTime};
};
