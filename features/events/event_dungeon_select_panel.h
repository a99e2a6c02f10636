// The choice of an event dungeon.
#pragma once

#include "core/view_timer.h"
#include "data/tables/chapter_tables.h"
#include "ui/assistant_panel.h"

// Shows a poster for each of the first three events, counts their days down, and leads to the chosen one's map.
class EventDungeonSelectPanel : public AssistantPanel {
public:
    COMPONENT(EventDungeonSelectPanel, AssistantPanel);

    void UpdateView();

private:
    // An event that has a poster.
    struct Offer {
        GameData::JoChapterScheduleRow schedule;
        // In game time: until when its poster is right. None while it is locked.
        std::optional<DateTime> deadline;
    };

    void Init() override { m_b_use_fade_motion = false; }
    void OnEnableProcess() override;
    void OnDisableProcess() override { m_timer.Stop(); }
    HANDLER(OnClick_btn_closed)() { Close(); }
    CO_HANDLER(OnClick_btn_event_)(int number);

    void DrawPoster(size_t index, DateTime now);
    void UpdateEntranceTime();
    void TellOfChange();
    Routine CoEntranceProcess(int schedule_id);

    std::vector<Ref<Sprite>> NODE(m_posters, "btn_event_*");
    std::vector<Ref<Label>> NODE(m_titles, "btn_event_*/lbl_title");
    std::vector<Ref<Node>> NODE(m_time_groups, "btn_event_*/grp_time");
    std::vector<Ref<Label>> NODE(m_times, "grp_time/lbl_time");
    std::vector<Ref<Node>> NODE(m_covers, "btn_event_*/grp_lock");
    std::vector<Ref<Label>> NODE(m_reasons, "lbl_lock");
    std::vector<Ref<Node>> NODE(m_dots, "grp_dot_raid");

    std::vector<Offer> m_offers;
    ViewTimer m_timer{1, this, &EventDungeonSelectPanel::UpdateEntranceTime};
};
