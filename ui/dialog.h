// The game's one message box. Each form shows it and can be awaited:
//
//     Dialog::Tell(MAIL_EXPIRED);
//     if (co_await Dialog::Ask(REALLY_SELL(name))) ...
//     if (const int count = co_await Dialog::AskCount(TITLE, HOW_MANY, owned)) ...
//     Dialog::Show({.icon = NOTICE_TYPE::EXIT, .buttons = BTN_TYPE::YES_NO, .msg = LEAVE, .act_yes = Leave});
//
// When it appears it takes one show from the loading screen and clears the input lock, so it can always be answered.
#pragma once

#include <functional>
#include <string>

#include "base/texts.h"
#include "data/enums.h"
#include "ui/panels.h"

// The icon. An ERROR also lies above the loading screen.
ENUM(NOTICE_TYPE, ERROR, NOTICE, HELP, WARNING, CELEBRATION, PURCHASE, EDIT, EXIT);
// The buttons. SETTING has one for `act_no` beside the confirming one.
ENUM(BTN_TYPE, OK, YES_NO, COST_YES_NO, SETTING, COUNT);

// What an empty title stands for.
inline constexpr ImportedText DEFAULT_TITLE{19};

// All that a dialog shows and does.
struct DialogParam {
    NOTICE_TYPE icon = NOTICE_TYPE::NOTICE;
    BTN_TYPE buttons = BTN_TYPE::OK;
    std::string title{};
    std::string msg{};
    // The price, for COST_YES_NO.
    GameData::COST_TYPE cost_type = GameData::COST_TYPE::GOLD;
    std::string cost{};
    // Where the chooser starts and ends, for COUNT.
    int max_count = 0;
    // Lines below the message.
    std::string warning{};
    std::string offer{};
    // In Unix seconds. The message's "{0}" counts down to it.
    int64_t end_time = 0;
    // It says yes by itself after three seconds.
    bool auto_ok = false;
    // It leaves the loading screen up, and lies above that and whatever is opened meanwhile.
    bool stays_on_top = false;
    // The large dialog, whose text scrolls. It has neither chooser nor terms.
    bool is_long = false;
    // One of these runs, once, after the dialog has closed. With the last there is a link to the terms.
    std::function<void()> act_yes{};
    std::function<void()> act_no{};
    std::function<void()> act_terms{};
};

// The outcome is 0 unless the player has said yes or OK; then it is 1, or the chosen count.
namespace Dialog {

WhenClosed Show(DialogParam param);
// The record of the dialog on top, or null.
const DialogParam* OnTop();

// A message with an OK button; without a title it is a "Notice".
WhenClosed Tell(std::string msg);
WhenClosed Tell(std::string title, std::string msg);
WhenClosed Warn(std::string msg);
WhenClosed Warn(std::string title, std::string msg);
// A long help text.
WhenClosed Explain(std::string title, std::string text);

// Yes or no.
WhenClosed Ask(std::string msg);
WhenClosed Ask(std::string title, std::string msg);
// The same below the warning's icon, before a step that can't be taken back.
WhenClosed AskGravely(std::string title, std::string msg);
WhenClosed AskToPay(std::string title, std::string msg, GameData::COST_TYPE cost_type, int64_t cost);
WhenClosed AskCount(std::string title, std::string msg, int max_count);

// Says that diamonds are short, and offers the way to their shop.
WhenClosed OfferDiamonds();
// Asks whether to quit the game, and does.
WhenClosed AskToQuit();
// Whether a name or a sentence holds a forbidden word. If so, the player is told which.
bool RefusesName(std::string_view name);
bool RefusesSentence(std::string_view sentence);
// Says that a button does nothing yet; in a tutorial, that it must wait.
void TellNotReady();

}  // namespace Dialog
