/*
 * Moves the player to another numbered chat channel. The typed number is checked against the range
 * and the present channel before anything is sent; then ChangeChannel wraps the callbacks of the
 * loading screen and the chat manager in a Job that the handler can await.
 */
#include "features/chat/dormant/chain_ch_panel.h"

#include "platform/controls/text_input.h"
#include "state/social/chat_mgr.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ChainChPanel);

namespace {

constexpr UiText CHANNEL_RANGE{2746};
constexpr UiText CURRENT_CHANNEL{2747};
constexpr UiText CHANGE_FAILED{2821};
constexpr UiText THERE_ALREADY{2981};

constexpr int MIN_CHANNEL = 1;
constexpr int MAX_CHANNEL = 100;

void TellError(std::string text) {
    Dialog::Show({.icon = NOTICE_TYPE::ERROR, .msg = std::move(text)});
}

// The loading screen goes whatever becomes of the panel.
Job<bool> ChangeChannel(std::string name) {
    // The lambdas capture copies of this job, and finishing one resumes whoever awaits the
    // returned one. That happens only after the loading screen has gone, so an error dialog never
    // opens beneath it.
    const Job<bool> changed;
    ShowLoading().Then([name, changed] {
        ChatMgr::inst()->ChangeChannel(
            name, [changed](bool success) { HideLoading().Then([changed, success] { changed.Finish(success); }); });
    });
    return changed;
}

}  // namespace

void ChainChPanel::OnEnableProcess() {
    SetText(m_range, CHANNEL_RANGE(MIN_CHANNEL, MAX_CHANNEL));
    SetText(m_current, CURRENT_CHANNEL(ChatMgr::inst()->m_n_channel_no));
}

Routine ChainChPanel::OnClick_btn_confirm() {
    // Text that is no number becomes 0, which lies below MIN_CHANNEL and so gets the range
    // message.
    const int number = Text::Parse<int>(m_input->GetText()).value_or(0);
    if (number < MIN_CHANNEL || number > MAX_CHANNEL) co_return TellError(CHANNEL_RANGE(MIN_CHANNEL, MAX_CHANNEL));
    if (number == ChatMgr::inst()->m_n_channel_no) co_return TellError(THERE_ALREADY);
    if (!co_await ChangeChannel(ChatMgr::inst()->m_channel_name_prefix + m_input->GetText())) {
        co_return TellError(CHANGE_FAILED);
    }
    // Reached only after a successful move; a failed one leaves the text for another try.
    m_input->SetText({});
    Close();
}
