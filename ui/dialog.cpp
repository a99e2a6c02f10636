/*
 * Builds the common dialogs and pushes them on the panel stack. The helpers for messages,
 * questions and payments fill a DialogParam and end in Show. None of them waits: the answer comes
 * through the WhenClosed that they return, or through act_yes where the action is fixed. The forms
 * without a title fill in NoticeTitle and pass on to the form with one.
 */
#include "ui/dialog.h"

#include "data/tables/shop_tables.h"
#include "platform/loop/loop.h"
#include "state/game_states.h"
#include "state/global_app.h"
#include "ui/hooks.h"
#include "ui/manager/gui_mgr.h"
#include "ui/panel_type.h"
#include "ui/toast.h"

namespace Dialog {
namespace {

constexpr ImportedText QUIT_QUESTION{40};
constexpr UiText GO_BUY_DIAMONDS{1078};
constexpr UiText NOT_READY{1395};
constexpr UiText TOO_FEW_DIAMONDS{1859};
constexpr UiText FORBIDDEN_WORD_TITLE{3542};
constexpr UiText FORBIDDEN_WORD{3543};
constexpr TextKey NOT_IN_TUTORIAL{LocaleSheet::TUTORIAL_TEXT, 83};

// Takes the forbidden word that a search has found, or an empty string if it found none. It
// answers true as soon as the warning is pushed, so the caller can drop the input without waiting.
bool Refuses(const std::string& word) {
    if (!word.empty()) Warn(FORBIDDEN_WORD_TITLE, FORBIDDEN_WORD(word));
    return !word.empty();
}

// Before the first patch there are only the built-in texts.
std::string NoticeTitle() {
    // The lookup comes first because the text may not be there yet; DEFAULT_TITLE stands in until
    // it is.
    return Kiln::LocaleRuler::Shared().Get(NOTICE_TITLE.sheet, NOTICE_TITLE.key) ? NOTICE_TITLE() : DEFAULT_TITLE();
}

}  // namespace

WhenClosed Show(DialogParam param) {
    // Read before the parameter is moved into the panel.
    const GAME_PANEL_TYPE kind = param.is_long ? GAME_PANEL_TYPE::COMMON_DLG_2 : GAME_PANEL_TYPE::COMMON_DLG_1;
    return GuiMgr::inst()->PushPanel(kind, std::move(param));
}

// Null if the stack is empty or its top panel carries no dialog. The stack entry keeps ownership,
// so the pointer must not be held beyond it.
const DialogParam* OnTop() {
    const GuiMgr::PanelStackParam* top = GuiMgr::inst()->GetCurrentPanelParam();
    return top ? top->dialog.get() : nullptr;
}

WhenClosed Tell(std::string msg) {
    return Tell(NoticeTitle(), std::move(msg));
}

WhenClosed Tell(std::string title, std::string msg) {
    return Show({.title = std::move(title), .msg = std::move(msg)});
}

WhenClosed Warn(std::string msg) {
    return Warn(NoticeTitle(), std::move(msg));
}

WhenClosed Warn(std::string title, std::string msg) {
    return Show({.icon = NOTICE_TYPE::WARNING, .title = std::move(title), .msg = std::move(msg)});
}

WhenClosed Explain(std::string title, std::string text) {
    return Show({.icon = NOTICE_TYPE::HELP, .title = std::move(title), .msg = std::move(text), .is_long = true});
}

WhenClosed Ask(std::string msg) {
    return Ask(NoticeTitle(), std::move(msg));
}

WhenClosed Ask(std::string title, std::string msg) {
    return Show({.buttons = BTN_TYPE::YES_NO, .title = std::move(title), .msg = std::move(msg)});
}

WhenClosed AskGravely(std::string title, std::string msg) {
    return Show(
        {.icon = NOTICE_TYPE::WARNING, .buttons = BTN_TYPE::YES_NO, .title = std::move(title), .msg = std::move(msg)});
}

// The cost is turned into text here, so the dialog shows it as given and can't calculate with it.
WhenClosed AskToPay(std::string title, std::string msg, GameData::COST_TYPE cost_type, int64_t cost) {
    return Show({.icon = NOTICE_TYPE::PURCHASE,
                 .buttons = BTN_TYPE::COST_YES_NO,
                 .title = std::move(title),
                 .msg = std::move(msg),
                 .cost_type = cost_type,
                 .cost = Text::Format(cost, "N0")});
}

WhenClosed AskCount(std::string title, std::string msg, int max_count) {
    return Show({.buttons = BTN_TYPE::COUNT, .title = std::move(title), .msg = std::move(msg), .max_count = max_count});
}

WhenClosed OfferDiamonds() {
    // Yes opens the cash shop by itself; the caller has nothing to do with the answer.
    return Show({.icon = NOTICE_TYPE::PURCHASE,
                 .buttons = BTN_TYPE::YES_NO,
                 .title = TOO_FEW_DIAMONDS,
                 .msg = GO_BUY_DIAMONDS,
                 .act_yes = [] { UiHooks::open_shop(GameData::ShopType::SHOP_CASH); }});
}

WhenClosed AskToQuit() {
    return Show({.buttons = BTN_TYPE::YES_NO,
                 .title = NoticeTitle(),
                 .msg = QUIT_QUESTION,
                 .stays_on_top = true,
                 .act_yes = Loop::Quit});
}

// Names and sentences differ in the search that GlobalApp runs on them; the warning is the same.
bool RefusesName(std::string_view name) {
    return Refuses(GlobalApp::inst()->FindFirstSlangInWord(name));
}

bool RefusesSentence(std::string_view sentence) {
    return Refuses(GlobalApp::inst()->FindFirstSlangInSentence(sentence));
}

void TellNotReady() {
    // During a tutorial a toast tells it, and no dialog is pushed over the running steps.
    if (GameStates::Get().IsTutorialPlaying()) {
        Toast(NOT_IN_TUTORIAL);
    } else {
        Show({.icon = NOTICE_TYPE::HELP, .msg = NOT_READY});
    }
}

}  // namespace Dialog
