/*
 * Sets up the text pop-up for a nickname, a review or a confirming phrase, and decides on a yes
 * whether the text may pass. The setups go through UpdateView, which picks the input field and
 * resets its limit and placeholder, so a setup's own values must be set after it. A yes trims the
 * text and then branches on `m_cur_popup_type`: a nickname goes to the server, a review through
 * its checks, and a phrase is compared with the placeholder. What passes ends in Answer, which
 * closes the panel.
 */
#include "ui/dialogs/common_textinput_panel.h"

#include "data/local_game_data.h"
#include "net/account/account_requests.h"
#include "platform/controls/text_input.h"
#include "protocol/result_codes.h"
#include "state/remote_save_data.h"
#include "ui/dialogs/answer_buttons.h"
#include "ui/dialogs/nickname_rules.h"
#include "ui/screen.h"

REGISTER_COMPONENT(CommonTextinputPanel);

namespace {

constexpr UiText NICKNAME_TITLE{11};
constexpr UiText NICKNAME_RULES{15};
constexpr UiText NAME_NOT_ALLOWED{16};
constexpr UiText NAME_TAKEN{17};
constexpr UiText NAME_TOO_SHORT{18};
constexpr UiText NAME_HAS_SPACE{19};
constexpr UiText FOR_FREE{1459};
constexpr UiText EXIT_TITLE{2537};
constexpr UiText EXIT_WARNING{2538};
constexpr UiText ENTER_A_NAME{2582};
constexpr UiText WRONG_PHRASE{2585};
constexpr UiText REVIEW_TITLE{3014};
constexpr UiText REVIEW_RULES{3015};
constexpr UiText REVIEW_EMPTY{3017};
constexpr UiText REVIEW_TOO_SHORT{3038};
constexpr UiText RESET_WARNING{3536};
constexpr UiText RESET_TITLE{3538};
constexpr UiText RESET_PHRASE{3539};

constexpr int MAX_INPUT_CHAR = 12;
constexpr size_t MIN_DISCUSS_INPUT_CHAR = 5;
constexpr int MAX_INPUT_CHAR_FOR_DISCUSS = 150;

// Tells why not, and answers no.
bool Refuse(std::string why) {
    Toast(std::move(why));
    return false;
}

std::string TextOfRefusal(ResultCode code) {
    switch (code) {
        case ResultCode::CHANGE_NICK_ERROR_DUPLICATED: return NAME_TAKEN;
        case ResultCode::LOGIN_ERROR_NICKNAME_BANNED:
        case ResultCode::LOGIN_ERROR_NICKNAME_MALFORMED: return NAME_NOT_ALLOWED;
        default: return Text::Format(code);
    }
}

int NicknamePrice() {
    // While the change is free the price is 0, so ChangeNickname lets even an empty wallet
    // through.
    return Player().profile().m_b_free_change_nick ? 0 : Tables().ConstData().nickname_change_dia;
}

}  // namespace

void CommonTextinputPanel::UpdateViewForNickName() {
    UpdateView(PopupType::NICKNAME,
               {.icon = NOTICE_TYPE::EDIT,
                .buttons = BTN_TYPE::COST_YES_NO,
                .title = NICKNAME_TITLE,
                .msg = NICKNAME_RULES,
                .cost_type = GameData::COST_TYPE::DIA,
                .cost = Player().profile().m_b_free_change_nick ? FOR_FREE() : Text::Format(NicknamePrice())});
    m_input->SetPlaceholder(ENTER_A_NAME);
}

void CommonTextinputPanel::UpdateViewForReview(std::function<void(std::string)> on_success) {
    // The action reads the field when it runs, not now. That works because Answer empties the
    // field only after the action.
    UpdateView(PopupType::REVIEW, {.icon = NOTICE_TYPE::EDIT,
                                   .buttons = BTN_TYPE::YES_NO,
                                   .title = REVIEW_TITLE,
                                   .msg = REVIEW_RULES,
                                   .act_yes = [this, on_success] { on_success(m_input->GetText()); }});
    m_input->limit = MAX_INPUT_CHAR_FOR_DISCUSS;
}

void CommonTextinputPanel::UpdateViewForAccountExit() {
    AskForPhrase(PopupType::EXIT, EXIT_TITLE, EXIT_WARNING, EXIT_TITLE);
    // Here the field starts with the phrase in it, whereas a reset leaves the player to type it.
    m_input->SetText(EXIT_TITLE);
}

void CommonTextinputPanel::UpdateViewForAccountReset() {
    AskForPhrase(PopupType::RESET, RESET_TITLE, RESET_WARNING, RESET_PHRASE);
}

void CommonTextinputPanel::AskForPhrase(PopupType type, TextKey title, TextKey msg, std::string phrase) {
    UpdateView(type, {.icon = NOTICE_TYPE::EXIT, .buttons = BTN_TYPE::YES_NO, .title = title, .msg = msg});
    // The usual limit of 12 could cut a longer phrase short, so the phrase sets its own. It is
    // measured before the next line moves it away.
    m_input->limit = static_cast<int>(Text::Utf16Length(phrase));
    // The placeholder is also the expected answer, with which OnClick_btn_yes compares the text.
    m_input->SetPlaceholder(std::move(phrase));
}

void CommonTextinputPanel::UpdateView(PopupType type, DialogParam param) {
    // ShowDialog comes here with NONE, for which a yes passes without a check of the text.
    m_cur_popup_type = type;
    // The record has been moved from after this, so the rest reads `m_param`.
    m_param = std::move(param);
    SetText(m_title, m_param.title.empty() ? NOTICE_TITLE() : m_param.title);
    SetShown(m_edit_icon, m_param.icon == NOTICE_TYPE::EDIT);
    SetShown(m_exit_icon, m_param.icon == NOTICE_TYPE::EXIT);

    const bool is_long = type == PopupType::REVIEW;
    SetShown(m_long_group, is_long);
    SetShown(m_short_group, !is_long);
    const Node& group = is_long ? *m_long_group : *m_short_group;
    SetText(group.GetBelow<Label>(), m_param.msg);
    m_input = group.GetBelow<TextInput>();
    m_input->limit = MAX_INPUT_CHAR;
    m_input->SetPlaceholder({});
    // The long field keeps its text, which is how a comment left by the back key is there again.
    if (!is_long) m_input->SetText({});

    m_buttons->UpdateView(m_param);
}

void CommonTextinputPanel::OnEnableProcess() {
    KUCamera::ClearIgnoreAllEvents();
}

// The back key doesn't come here, and so leaves a comment for the next time.
void CommonTextinputPanel::Answer(int outcome, std::function<void()> action) {
    // A copy, since the action may set the panel up anew and point `m_input` at the other field.
    const Ref<TextInput> input = m_input;
    Close(outcome);
    if (action) action();
    if (input) input->SetText({});
}

Routine CommonTextinputPanel::OnClick_btn_yes() {
    // The trimmed text goes back into the field because the checks, the request and the review's
    // action read it from there.
    m_input->SetText(std::string(Text::Trim(m_input->GetText())));
    if (m_cur_popup_type == PopupType::NICKNAME) co_return co_await ChangeNickname();
    if (m_cur_popup_type == PopupType::REVIEW && !VerifyReview()) co_return;
    const bool wants_phrase = m_cur_popup_type == PopupType::EXIT || m_cur_popup_type == PopupType::RESET;
    if (wants_phrase && m_input->GetText() != m_input->Placeholder()) {
        Toast(WRONG_PHRASE);
    } else {
        Answer(1, m_param.act_yes);
    }
}

bool CommonTextinputPanel::VerifyReview() {
    const std::string& text = m_input->GetText();
    if (text.empty()) {
        // An empty review closes the pop-up once the warning is closed; one that is too short
        // leaves it open for more typing.
        Dialog::Warn(REVIEW_EMPTY).Then(this, [this](int) { Close(); });
        return false;
    }
    // The length is in UTF-16 units: four are refused and five pass, and an emoji may count as two
    // or more.
    if (Text::Utf16Length(text) < MIN_DISCUSS_INPUT_CHAR) return Refuse(REVIEW_TOO_SHORT);
    return !Dialog::RefusesSentence(text);
}

bool CommonTextinputPanel::VerifyNickname() {
    const std::string& name = m_input->GetText();
    switch (FaultOfNickname(name)) {
        case NicknameFault::Empty: return Refuse(ENTER_A_NAME);
        case NicknameFault::TooShort: return Refuse(NAME_TOO_SHORT);
        case NicknameFault::HasSpace: return Refuse(NAME_HAS_SPACE);
        case NicknameFault::BadCharacter: return Refuse(NAME_NOT_ALLOWED);
        case NicknameFault::None: break;
    }
    if (Dialog::RefusesName(name)) return false;
    // The player's present name is refused as taken without asking the server. For a new name the
    // right side isn't evaluated, so no toast appears.
    return name != Player().profile().nickname || Refuse(NAME_TAKEN);
}

Routine CommonTextinputPanel::ChangeNickname() {
    // The price is checked before the name, so a player short of diamonds gets the shop's offer
    // first.
    if (Player().wallet().diamondTotal() < NicknamePrice()) {
        Dialog::OfferDiamonds();
        co_return;
    }
    if (!VerifyNickname()) co_return;
    const auto changed = co_await Busy(ReqChangeNickName(m_input->GetText()));
    // On success the panel closes with outcome 1. After a failure it stays open, and another name
    // can be tried.
    if (changed) co_return Answer(1, {});
    // A failure that the player has already been told of isn't shown twice.
    if (!changed.IsTold()) Toast(TextOfRefusal(changed.TakeCode()));
}
