// The lobby's bottom right corner.
#pragma once

#include "core/view_timer.h"
#include "features/lobby/content_button.h"
#include "ui/assistant_widget.h"

// The ways into battle: the story, the arena with its tickets, the other battles, and the event dungeon with the time
// that is left of it.
class LobbyBattlePane : public AssistantWidget {
public:
    COMPONENT(LobbyBattlePane, AssistantWidget);

    void UpdateView();
    void StartTimers() const { m_timer.Start(); }

private:
    void OnDisableProcess() override { m_timer.Stop(); }

    void Tick();
    void UpdateArenaTicket() const;
    void UpdateEventDungeonCondition() const;

    HANDLER(OnClick_btn_image_adventure)();
    HANDLER(OnClick_btn_image_arena)();
    HANDLER(OnClick_btn_image_battle)();
    HANDLER(OnClick_btn_image_event)();

    Ref<ContentButton> NODE(m_arena, "btn_image_arena");
    Ref<TicketCounter> NODE(m_arena_tickets, "btn_image_arena/lbl_qtt");
    Ref<ContentButton> NODE(m_battle, "btn_image_battle");
    Ref<ContentButton> NODE(m_event, "btn_image_event");
    Ref<Label> NODE(m_event_time, "btn_image_event/lbl_time");

    ViewTimer m_timer{1, this, &LobbyBattlePane::Tick};
};
