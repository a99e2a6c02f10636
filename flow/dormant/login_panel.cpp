/*
 * Checks a name and a password by their length and reacts to the game server's answer. A valid
 * click disables the login button, and CallbackGameServerLogin brings it back: directly after a
 * failure, or through CoFindChatServer after a success.
 */
#include "flow/dormant/login_panel.h"

#include "net/account/account_requests.h"
#include "platform/controls/text_input.h"
#include "protocol/result_codes.h"
#include "state/local_save_data.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

REGISTER_COMPONENT(LoginPanel);

namespace {

constexpr UiText NO_SUCH_USER{6};

struct Rule {
    int least_length;
    const char* when_empty;
    const char* when_short;
};

constexpr Rule ID_RULE{4, "ID가 빈 칸 입니다", "ID는 4자 이상이어야 합니다"};
constexpr Rule PASSWORD_RULE{8, "PassWord가 빈 칸 입니다", "PassWord는 8자 이상이어야 합니다"};

bool Validate(const std::string& value, const Rule& rule) {
    // Counts UTF-16 units, so a Hangul syllable is one: "abc" has 3 and fails the ID rule's 4. The
    // comparison is safe between signed and unsigned.
    if (std::cmp_greater_equal(Text::Utf16Length(value), rule.least_length)) return true;
    Dialog::Show({.msg = value.empty() ? rule.when_empty : rule.when_short});
    return false;
}

}  // namespace

void LoginPanel::OnClickServerButton(int) {
    if (!servers.m_l_gameserver_infos.empty()) servers.m_selected_gameserver_id = servers.m_l_gameserver_infos[0].id;
}

void LoginPanel::CallbackGameServerLogin(ResultCode result) {
    if (result == ResultCode::OK) {
        Start(*this, CoFindChatServer());
        return;
    }
    m_btn_login->SetEnabled(true);
    if (result == ResultCode::LOGIN_ERROR_NO_USER_YET) {
        m_input_id->SetText({});
        m_input_pw->SetText({});
        Dialog::Show({.msg = NO_SUCH_USER});
    } else {
        Dialog::Show({.msg = Text::Fill("Can't GameServer Login! : {0}", result)});
    }
}

void LoginPanel::OnEnableProcess() {
    m_input_id->SetText(LocalData().m_login_id);
    m_input_pw->SetText({});
}

Routine LoginPanel::CoFindChatServer() {
    const auto chat = co_await Busy(ReqChatServerUrl());
    // Enabled before the answer is checked, so that a failed request leaves the panel open and
    // usable.
    m_btn_login->SetEnabled(true);
    if (!chat) co_return;
    Player().m_server_urls.ChattingServerUrl = chat->address;
    Player().m_chat_token = chat->token;
    Close();
}

void LoginPanel::OnClick_btn_login() {
    if (!Validate(m_input_id->GetText(), ID_RULE)) return;
    // The name is noted even if the password then fails its check.
    Player().m_user_info.m_login_id = m_input_id->GetText();
    if (Validate(m_input_pw->GetText(), PASSWORD_RULE)) m_btn_login->SetEnabled(false);
}
