/*
 * Fills the buttons that lead into battle and sends their clicks on. UpdateView sets all of them
 * at once; after that the one-second timer runs Tick, which renews just the arena tickets and the
 * event dungeon. The other conditions stay as they are until UpdateView is called again.
 */
#include "features/lobby/lobby_battle_pane.h"

#include "features/lobby/door.h"
#include "features/lobby/entrances.h"
#include "features/lobby/routing.h"
#include "state/progress/content_open.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

REGISTER_COMPONENT(LobbyBattlePane);

using enum GameData::ContentsType;

namespace {

constexpr UiText NO_EVENT_RUNS{2818};

}  // namespace

void LobbyBattlePane::UpdateView() {
    m_arena->Show(ARENA);
    SetShown(m_arena_tickets, CheckContentOpen(ARENA));
    m_battle->Show(Lobby::ConditionOfGroup(std::array{SOLO_RAID, CRUSADE, RUNE_DUNGEON}));
    UpdateArenaTicket();
    UpdateEventDungeonCondition();
}

void LobbyBattlePane::Tick() {
    UpdateArenaTicket();
    // While the time label is inactive there is nothing to count down, so the event button waits
    // for the next UpdateView.
    if (m_event_time->GetNode().IsActiveSelf()) UpdateEventDungeonCondition();
}

void LobbyBattlePane::UpdateArenaTicket() const {
    const Own::Stamina& tickets = Player().m_arena_ticket;
    m_arena_tickets->Show(tickets.m_n_last_value, tickets.m_n_soft_limit);
}

void LobbyBattlePane::UpdateEventDungeonCondition() const {
    const auto [is_open, time_left] = Lobby::EventDungeonsNow();
    // ConditionOf is asked only while the event dungeons are open. Otherwise the button gets a
    // condition that is simply locked.
    m_event->Show(is_open ? Lobby::ConditionOf(EVENT_DUNGEON) : Lobby::ContentsCondition{.is_locked = true});
    ShowText(m_event_time, time_left ? UtilityTime::GetRemainTime(*time_left) : "");
}

void LobbyBattlePane::OnClick_btn_image_adventure() {
    // No else is needed: HasRoomForCharacter tells the player itself when there is no room.
    if (Lobby::HasRoomForCharacter()) Lobby::GoToContents(CHAPTER);
}

void LobbyBattlePane::OnClick_btn_image_arena() {
    Lobby::GoToContents(ARENA);
}

void LobbyBattlePane::OnClick_btn_image_battle() {
    Lobby::Open(MISSION);
}

void LobbyBattlePane::OnClick_btn_image_event() {
    if (CheckEventDungeonEmpty()) {
        Dialog::Tell(NO_EVENT_RUNS);
    } else {
        Lobby::GoToContents(EVENT_DUNGEON);
    }
}
