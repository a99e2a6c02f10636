/*
 * Runs the arena's home screen, from the slide in on entry to the ways out into a match, the
 * defence party, a replay and the shops. The ticket count, the season's state and the reward flag
 * are read from the player's state. Routines that slide the screen out bring it back in where
 * their next step fails. A replay starts from the callback given to the board in Init, and hands
 * its two sides to the battle through the player's arena record.
 */
#include "features/arena/arena_panel.h"

#include "base/utility_time.h"
#include "battle/view/battle_mode.h"
#include "features/arena/arena_board.h"
#include "features/arena/arena_modes.h"
#include "features/arena/arena_state.h"
#include "features/arena/door.h"
#include "features/arena/pvp_matching_panel.h"
#include "features/arena/season_reward_pane.h"
#include "features/common/shared_texts.h"
#include "features/common/states/passage.h"
#include "features/lobby/door.h"
#include "features/party/door.h"
#include "features/shop/door.h"
#include "net/modes/arena_requests.h"
#include "platform/tween/node_tween.h"
#include "protocol/result_codes.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/color_preset.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ArenaPanel);

using GameData::ShopType;
using GameData::TutorialType;

namespace {

constexpr UiText REPLAY_HAS_EXPIRED{26};
constexpr UiText TITLE{1365};
constexpr UiText FIND_MATCH{1368};
constexpr UiText HELP_TITLE{1953};
constexpr UiText HELP{1954};
constexpr UiText OUT_OF_TICKETS{1957};
constexpr UiText NO_DEFENCE_PARTY{2411};

constexpr float MATCH_UI_WAIT_TIME = 1;

// The opponent is kept as it stood on its own side, and so is mirrored once.
Arena::Replay SidesOf(const protos::ArenaReplay& replay, bool is_attack) {
    // The record names its sides by who attacked. If the player defended, is_attack is false, so
    // `defense` becomes mine and `offense` the enemy. A side that the record lacks turns into an
    // empty party, which CoReplay catches before it opens anything.
    Arena::Replay sides{Arena::ArenaUser::From(OrEmpty(is_attack ? replay.offense : replay.defense), true),
                        Arena::ArenaUser::From(OrEmpty(is_attack ? replay.defense : replay.offense), true)};
    for (BattleEngine::BCharOpenParam& enemy : sides.enemy.m_l_bchar_params) enemy.m_pos = enemy.m_pos.Mirrored();
    return sides;
}

}  // namespace

void ArenaPanel::Init() {
    m_b_use_fade_motion = false;
    // Kept so that UpdateArenaTicket can bring the usual colour back after the red of a season
    // break.
    m_org_btn_matching_label_color = m_match_label->GetColor();
    // The id is moved into the routine's own parameter, since it must outlive this call while the
    // request is under way.
    m_board->on_replay = [this](bool is_attack, std::string id) { Start(*this, CoReplay(is_attack, std::move(id))); };
}

std::string ArenaPanel::GetPanelTitle() const {
    return TITLE;
}

void ArenaPanel::UpdateView() {
    m_board->ForgetRanking();
    // Reads the flag and clears it in one step, so only the first draw after a replay keeps the
    // board's tab. The next one goes back to the ranking.
    if (!std::exchange(m_is_replaying, false)) m_board->m_type = ArenaTab::RANK;
}

Routine ArenaPanel::CoEnter() {
    m_zoom->StopAtStart();
    SetShown(m_searching, false);
    co_await m_board->CoOpen(m_board->m_type);
    co_await CoArrive();
    co_await Stories::PlayManualOnce(TutorialType::ARENA);
    // Ending here skips both the reward and the slide in.
    if (Lobby::CheckDaySpan()) co_return;

    // A reference, so that clearing it during the break changes the player's state and not a copy.
    bool& is_obtainable = Player().m_arena.m_last_week_reward.m_b_obtainable;
    if (Arena::CheckSeasonOff()) is_obtainable = false;
    if (is_obtainable) co_await m_season_reward->CoProcessReward();
    co_await CoSlideIn();
}

void ArenaPanel::Pop(int) {
    ForwardState(GAME_STATE_TYPE::LobbyState);
}

bool ArenaPanel::IsSeasonOver() const {
    // The season counts as over once the last arena data came from another week than the present
    // one.
    return !UtilityTime::CheckInWeek(Player().m_arena.m_n_last_info_time);
}

void ArenaPanel::OnSecond() {
    SetText(m_season_time, UtilityTime::GetRemainTime(ResetTimeType::WEEKLY, Player().m_arena.m_n_last_info_time));
    SetText(m_season_caption, Arena::CheckSeasonOff() ? NOT_OPEN : SEASON_ENDS);
    UpdateArenaTicket();
}

void ArenaPanel::UpdateArenaTicket() {
    const Own::Stamina& tickets = Player().m_arena_ticket;
    SetText(m_tickets, tickets.value());
    m_tickets->SetColor(tickets.value() > 0 ? ColorPreset::white : ColorPreset::red);
    SetText(m_ticket_limit, Text::Fill("/ {0}", tickets.m_n_soft_limit));
    // A full stock has nothing to recharge, so its time is left blank.
    ShowText(m_recharge_time, tickets.IsFull() ? "" : TimeSpan::FromSeconds(tickets.m_n_left_time).ToString());

    const bool is_break = Arena::CheckSeasonOff();
    // The break goes before the tickets: with 0 tickets in the break the button says NOT_OPEN, and
    // only outside it OUT_OF_TICKETS. With 1 or more it says FIND_MATCH.
    SetText(m_match_label, is_break ? NOT_OPEN : tickets.value() > 0 ? FIND_MATCH : OUT_OF_TICKETS);
    m_match_label->SetColor(is_break ? ColorPreset::font_red : m_org_btn_matching_label_color);
}

Routine ArenaPanel::OnClick_btn_matching() {
    if (Lobby::CheckDaySpan()) co_return;
    // The order matters. Without a defence party nothing else is asked, and the question about the
    // closing season comes only after VerifyEnterArena has agreed, as that one shows its own
    // dialogs on refusal.
    if (!Player().m_arena.m_b_registered_arena_def_party) {
        Dialog::Tell(NO_DEFENCE_PARTY);
    } else if (VerifyEnterArena() && co_await CheckTimeArenaClosed()) {
        co_await CoMatching();
    }
}

// The editor takes the cover away.
Routine ArenaPanel::CoMatching() {
    // Lasts until the routine ends, so the early return lets go of it too.
    const InputHold hold;
    co_await CoSlideOut();
    SetShown(m_searching, true);
    // The request is sent only after this wait, so the search sign stays up for at least a second
    // however fast the answer is.
    co_await Wait::RealSeconds(MATCH_UI_WAIT_TIME);
    // No cover is passed, because the search sign already stands in for a loading screen.
    const bool is_found = co_await FindArenaMatch();
    SetShown(m_searching, false);
    // The player has been told the reason by now, so it is enough to bring the screen back.
    if (!is_found) {
        co_await CoSlideIn();
        co_return;
    }

    m_zoom->Replay();
    co_await Wait::RealSeconds(m_zoom->duration);
    co_await ShowLoading(LoadingImgType::loading_blur_force);
    // Another panel may have come on top during the waits above. The editor is pushed only if this
    // one is still there.
    const bool is_on_top = CurrentPanelType() == Kind();
    // The editor gets the address of the opponent in the player's state, the same party that the
    // fight is later computed from.
    Party::OpenPartyEdit(ModeOf(GAME_STATE_TYPE::ArenaState), &Player().m_arena.m_enemy_party,
                         is_on_top ? Party::Entry::PUSH : Party::Entry::GO_TO);
}

Routine ArenaPanel::OnClick_btn_defence_party_edit() {
    if (Lobby::CheckDaySpan()) co_return;
    co_await CoSlideOut();
    // The defence party is asked for anew only if it is marked as changed. If that fails, the
    // editor isn't opened on old data.
    if (Player().m_arena.m_b_change_arena_def && !co_await Busy(ReqArenaDefPartyRefresh())) {
        co_await CoSlideIn();
        co_return;
    }
    co_await ShowLoading(LoadingImgType::loading_blur_force);
    Party::OpenPartyEdit(ArenaDefence(), nullptr);
}

Routine ArenaPanel::CoReplay(bool is_attack, std::string replay_id) {
    InputHold hold;
    Arena::Replay sides;
    int seed = 0;
    {
        const auto stored = co_await Busy(ReqArenaReplay(is_attack, replay_id));
        // An answer fills both sides and the seed. The refusal ARENA_NO_REPLAY leaves the sides
        // empty, and so leads to the notice below. Any other failure ends the routine here.
        if (stored) {
            sides = SidesOf(OrEmpty(stored->replay), is_attack);
            seed = OrEmpty(stored->replay).rand_seed;
        } else if (!stored.Take(ResultCode::ARENA_NO_REPLAY)) {
            co_return;
        }
    }
    // One test serves both a replay that the server no longer has and a record in which a side has
    // no characters.
    if (sides.mine.m_l_bchar_params.empty() || sides.enemy.m_l_bchar_params.empty()) {
        m_board->RedrawHistory();
        Dialog::Tell(NOTICE_TITLE, REPLAY_HAS_EXPIRED);
        co_return;
    }

    co_await CoSlideOut();
    // The sides and the seed are captured by value, as the pop-up calls this later. The flag is
    // set before the battle starts, so that the end of this routine and the next UpdateView both
    // see it.
    const std::function<void()> play = [this, sides, seed, is_attack] {
        m_is_replaying = true;
        Player().m_arena.m_replay = sides;
        StartReplayBattle(seed, !is_attack);
    };
    const WhenClosed closed = ShowPanel<PvpMatchingPanel>(As::STILL_POP_UP, sides, play);
    // The pop-up needs the player's input, so the hold can't last until it closes.
    hold.Release();
    co_await closed;
    // Without the flag the pop-up was closed with no replay started, and the player stays on this
    // screen.
    if (!m_is_replaying) co_await CoSlideIn();
}

Routine ArenaPanel::OnClick_btn_arena_shop() {
    if (Lobby::CheckDaySpan()) co_return;
    co_await CoSlideOut();
    Shop::Open(ShopType::SHOP_ARENA);
}

void ArenaPanel::OnClick_btn_arena_skin() {
    Shop::Open(ShopType::SHOP_ARENA_SKIN);
}

Routine ArenaPanel::OnClick_btn_most_char() {
    if (Lobby::CheckDaySpan()) co_return;
    // The pop-up can lead to the character viewer, so the character is loaded again once it has
    // closed.
    co_await Arenas::ShowMostUsed();
    LoadChar();
}

void ArenaPanel::OnClick_btn_help() {
    if (!Lobby::CheckDaySpan()) Dialog::Explain(HELP_TITLE, HELP);
}
