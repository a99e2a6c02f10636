// The lobby's top right corner.
#pragma once

#include "core/view_timer.h"
#include "features/lobby/content_button.h"
#include "features/lobby/lobby_banner_pane.h"
#include "features/lobby/sub_group.h"
#include "ui/assistant_widget.h"

// What is new, and what can be looked up: the clock, mail, settings and books, the banner, and the buttons of the
// events that run.
class LobbyNewsPane : public AssistantWidget {
public:
    COMPONENT(LobbyNewsPane, AssistantWidget);

    void UpdateView();
    void StartTimers();
    // Shows or hides the button of the selected summon.
    void UpdateSelectedGachaBtn(bool shown) const;
    // Ends the hot times that are over, and shows their button if any is left. A timer does so once an hour.
    void UpdateHotTime();

private:
    // Hot times last whole hours.
    static constexpr int HOT_TIME_SECONDS = 3600;

    void OnDisableProcess() override;

    void UpdateEvent() const;
    void UpdateServerTime();

    HANDLER(OnClick_btn_mail)();
    HANDLER(OnClick_btn_setting)();
    HANDLER(OnClick_btn_community)();
    HANDLER(OnClick_btn_main_help)();
    HANDLER(OnClick_btn_info)() { m_info_group->Unfold(); }
    HANDLER(OnClick_btn_story)();
    HANDLER(OnClick_btn_book)();
    HANDLER(OnClick_btn_attend)();
    HANDLER(OnClick_btn_help)();

    HANDLER(OnClick_btn_store)();
    HANDLER(OnClick_btn_mission)();
    HANDLER(OnClick_btn_festival_open)();
    HANDLER(OnClick_btn_festival)();
    HANDLER(OnClick_btn_hottime)();
    HANDLER(OnClick_btn_image_select_gacha)();

    Ref<Label> NODE(m_date, "grp_date/lbl_date");
    Ref<Label> NODE(m_time, "grp_time/lbl_time");
    Ref<Node> NODE(m_mail_dot, "grp_dot_mail");
    Ref<Node> NODE(m_setting_dot, "grp_dot_setting");
    Ref<SubGroup> NODE(m_info_group, "grp_info_open");
    Ref<LobbyBannerPane> NODE(m_banner, "grp_event_banner");
    Ref<Node> NODE(m_store, "btn_store");
    Ref<Node> NODE(m_mission, "btn_mission");
    Ref<Node> NODE(m_open_festival, "btn_festival_open");
    Ref<Node> NODE(m_hot_time, "btn_hottime");
    Ref<Node> NODE(m_selected_gacha, "grp_select_gacha");

    ViewTimer m_clock{1, this, &LobbyNewsPane::UpdateServerTime};
    ViewTimer m_hot_time_timer{HOT_TIME_SECONDS, this, &LobbyNewsPane::UpdateHotTime};
    // When that timer was started, whose first run it skips.
    int64_t m_n_last_reserved_hottime_utctime = 0;
};
