// The pop-up with the quests of an event dungeon, or the guild's of this week.
#pragma once

#include "core/view_timer.h"
#include "features/events/quest_entry.h"
#include "ui/assistant_panel.h"

class UICustomWrap;

// An event's list keeps the collected quests and counts them. The guild's drops them, and shows when it starts anew.
class EventQuestPanel : public AssistantPanel {
public:
    COMPONENT(EventQuestPanel, AssistantPanel);

    enum class Source { EVENT, GUILD };

    // The guild has no schedule.
    void UpdateView(Source source, int schedule_id = 0);

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override { m_timer.Stop(); }
    HANDLER(OnClick_btn_closed)() { Close(); }

    void FillDataList();
    void UpdateEventQuestCount();
    void UpdateRefreshTime();
    Routine CollectEventQuest(QuestEntry quest);
    Routine CollectGuildQuest(QuestEntry quest);
    void MoveTo(GameData::ContentsType target);

    Ref<Label> NODE(m_title, "lbl_title");
    Ref<UICustomWrap> NODE(m_wrap_quest, "scv_quest/grid");
    Ref<Sprite> NODE(m_banner, "spr_thumbnail");
    Ref<Label> NODE(m_event_name, "lbl_contents_loc");
    Ref<Node> NODE(m_count_frame, "grp_contetns/spr_frame");
    Ref<Label> NODE(m_count, "grp_contetns/spr_frame/lbl_qtt");
    Ref<Node> NODE(m_time_group, "grp_time");
    Ref<Label> NODE(m_time, "lbl_time");

    Source m_source = Source::EVENT;
    int m_n_schedule_id = 0;
    std::vector<QuestEntry> m_quests;
    ViewTimer m_timer{1, this, &EventQuestPanel::UpdateRefreshTime};
};
