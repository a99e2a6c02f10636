#include "battle/screens/result/result_buttons.h"

#include "base/date_time.h"
#include "battle/screens/result/result_stage.h"
#include "battle/view/battle_mode.h"
#include "data/local_game_data.h"
#include "features/common/tutorials_done.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/currency.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ResultButtons);

using namespace GameData;
using enum GAME_STATE_TYPE;

namespace {

constexpr UiText NEXT_MATCH{1060};
constexpr UiText RETRY{1438};
constexpr UiText TO_LOBBY{1635};
constexpr UiText TICKETS_TITLE{1953};
constexpr UiText HOW_TICKETS_RETURN{1954};
constexpr UiText NEXT_STAGE{2042};
constexpr UiText NEXT_BOSS{2234};
constexpr UiText GO_ON{2448};

// The first stages lead the player by the hand: after these the way goes to the lobby, and up to this one straight on.
constexpr int STAGES_BEFORE_LOBBY[] = {2, 4};
constexpr int LAST_GUIDED_STAGE = 10;

constexpr ResultOffer RETRY_ONLY{.main_label = RETRY, .main_action = GoToType::RETRY};
constexpr ResultOffer RETRY_OR_NEXT{.retry = true, .main_label = NEXT_STAGE};

ResultOffer OfferAfterStory() {
    const GameStates::World& world = GameStates::Get().world;
    const int stage_id = world.m_n_current_stage_id;
    const std::optional<TutorialType> tutorial = ResultTutorialOf(stage_id);
    if (tutorial && !IsDone(*tutorial)) {
        return {.leave = false, .lobby = false, .top_bar = false, .is_tutorial_due = true};
    }
    if (std::ranges::count(STAGES_BEFORE_LOBBY, Player().m_dungeons.m_n_last_dungeon_stage_id)) {
        return {
            .leave = false, .lobby = false, .main_label = TO_LOBBY, .main_action = GoToType::LOBBY, .top_bar = false};
    }
    if (world.m_b_first_clear && stage_id <= LAST_GUIDED_STAGE)
        return {.leave = false, .lobby = false, .main_label = NEXT_STAGE};
    return Chapters::IsLastOfDifficulty(stage_id) ? RETRY_ONLY : RETRY_OR_NEXT;
}

}  // namespace

ResultOffer ResultOffer::Of(bool is_win) {
    if (Mode().Is(ArenaState)) return {.main_label = NEXT_MATCH};
    if (Mode().Is(CrusadeState)) return {.lobby = false, .main_label = GO_ON};
    if (!is_win) return RETRY_ONLY;
    if (Mode().Is(SoloRaidState)) return {.main_label = NEXT_BOSS};
    if (Mode().Is(WorldState)) return OfferAfterStory();
    return !Mode().is_stage || IsLastStageOfChapter() ? RETRY_ONLY : RETRY_OR_NEXT;
}

void ResultButtons::UpdateView(const ResultOffer& offer, bool is_win) {
    m_goto_type = offer.main_action;
    m_b_is_win = is_win;
    SetShown(m_leave, offer.leave);
    SetText(m_leave_label, Mode().leave_label);
    SetShown(m_lobby, offer.lobby);
    SetShown(m_retry, offer.retry);
    SetShown(m_main, offer.main_label.has_value());
    if (offer.main_label) SetText(m_main_label, *offer.main_label);

    const bool is_arena = Mode().Is(ArenaState);
    SetShown(m_tickets, is_arena || Mode().Is(SoloRaidState));
    SetShown(m_help, is_arena);
    SetShown(m_ticket_time, false);
    SetCurrencyIcon(*m_ticket_icon, is_arena ? COST_TYPE::ARENA_TICKET : COST_TYPE::RAID_TICKET);
    UpdateEntranceCount();
}

void ResultButtons::UpdateEntranceCount() const {
    const bool is_raid = Mode().Is(SoloRaidState);
    const int count = is_raid ? Player().m_solo_raid.m_n_ticket : Player().m_arena_ticket.value();
    SetText(m_ticket_count, count);
    m_ticket_count->SetColor(count < 1 ? ColorPreset::font_red : ColorPreset::font_white);
    SetText(m_ticket_limit, is_raid ? Tables().ConstData().solo_max_enter : Player().m_arena_ticket.m_n_soft_limit);
}

void ResultButtons::OnEnableProcess() {
    if (Mode().Is(ArenaState)) m_ticket_timer.Start();
}

void ResultButtons::OnDisableProcess() {
    m_ticket_timer.Stop();
}

void ResultButtons::UpdateTicketTime() {
    const Own::Stamina& tickets = Player().m_arena_ticket;
    ShowText(m_ticket_time, tickets.IsFull() ? "" : TimeSpan::FromSeconds(tickets.m_n_left_time).ToString());
    UpdateEntranceCount();
}

void ResultButtons::OnClick_btn_0() {
    ResultActions::LeaveByButton();
}

void ResultButtons::OnClick_btn_1() {
    ResultActions::GoToLobby();
}

void ResultButtons::OnClick_btn_2() {
    ResultActions::Retry();
}

void ResultButtons::OnClick_btn_3() {
    ResultActions::GoOn(m_goto_type, m_b_is_win);
}

void ResultButtons::OnClick_btn_help() {
    if (!ResultActions::IsRefusedByChain()) Dialog::Explain(TICKETS_TITLE, HOW_TICKETS_RETURN);
}
