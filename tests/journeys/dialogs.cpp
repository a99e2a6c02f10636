// Set-ups for the dialogs, toasts and loading screens.
#include "base/utility_time.h"
#include "net/lobby/lobby_requests.h"
#include "state/game_states.h"
#include "tests/drive/driver.h"
#include "ui/dialogs/common_web_panel.h"
#include "ui/screen.h"

namespace {

// Waits until the dialog has closed and then shows the answer in a second one. The awaitable is
// taken by value, since the routine outlives the call that started it.
Routine TellOutcome(WhenClosed closed) {
    Dialog::Tell(Text::Fill("The answer was {0}.", co_await closed));
}

// Starts the waiting and returns at once, so the set-up is over while its dialog is still open for
// the script.
void Report(WhenClosed closed) {
    StartFlow(TellOutcome(closed));
}

Routine FetchLobby() {
    // The dialog comes only after a successful reply. If the request fails, nothing more is said
    // here.
    if (co_await Busy(RequestLobbyQuick())) Dialog::Tell("The lobby has come.");
}

}  // namespace

SET_UP(question) {
    Report(Dialog::Ask("Send Wren into the hollow wood?"));
}

SET_UP(price) {
    // Fills in the optional parts together, so that one picture shows how the cost, warning, offer
    // and terms share the space.
    Report(Dialog::Show({.icon = NOTICE_TYPE::PURCHASE,
                         .buttons = BTN_TYPE::COST_YES_NO,
                         .title = "Purchase",
                         .msg = "Buy a flask of dew?\nIt restores 120 stamina.",
                         .cost_type = GameData::COST_TYPE::DIA,
                         .cost = "1,200",
                         .warning = "What has been opened can't be returned.",
                         .offer = "Today with a second flask for free.",
                         .act_terms = [] {
                             ShowPopUp<CommonWebPanel>(std::string("https://thornwake.example/terms"),
                                                       std::string("Terms"));
                         }}));
}

SET_UP(count) {
    Report(Dialog::AskCount("Acorns", "How many will you sell?", 30));
}

SET_UP(countdown) {
    // The end lies 90 seconds ahead. The {0} is left in the message for the dialog, which puts the
    // remaining time there.
    Dialog::Show({.msg = "The gate opens in {0}.", .end_time = UtilityTime::curUnixTime() + 90});
}

SET_UP(automatic_yes) {
    Report(Dialog::Show({.buttons = BTN_TYPE::YES_NO, .msg = "Go on?", .auto_ok = true}));
}

SET_UP(toasts) {
    // All three are raised in the same moment, to show how toasts get along with each other.
    for (const char* text : {"The party was saved.", "Wren has joined you.", "There is not enough gold."}) Toast(text);
}

SET_UP(request) {
    StartFlow(FetchLobby());
}

// A question whose yes brings up the next dialog while the lobby's reply is still to come.
SET_UP(question_before_quick_lobby) {
    GameStates::Lobby& lobby = GameStates::Get().lobby;
    // Both switches are set before the question is shown, so the quick lobby is already due when
    // the yes is tapped.
    lobby.m_b_request_quick = lobby.m_b_enable_lobby_quick = true;
    Dialog::Show({.buttons = BTN_TYPE::YES_NO, .msg = "First", .act_yes = [] { Dialog::Tell("Second"); }});
}

SET_UP(loading_screen) {
    ShowLoading(LoadingImgType::loading);
}

SET_UP(blur_screen) {
    ShowLoading(LoadingImgType::loading_blur);
}

SET_UP(waiting_screen) {
    ShowLoading(LoadingImgType::wait_battle);
}

SET_UP(fade) {
    ShowLoading(LoadingImgType::TransitionFade);
}

SET_UP(wave) {
    ShowLoading(LoadingImgType::TransitionWave);
}

SET_UP(shutter) {
    ShowLoading(LoadingImgType::TransitionShutter);
}

SET_UP(no_loading_screen) {
    HideLoading();
}
