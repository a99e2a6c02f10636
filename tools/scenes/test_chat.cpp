/*
 * Starts a request once a login has come back OK; its answer reaches the label through the
 * player's data, not through the class.
 */
#include "tools/scenes/test_chat.h"

#include "net/account/account_requests.h"
#include "protocol/result_codes.h"
#include "state/present.h"
#include "state/remote_save_data.h"

TEST_SCENE(TestChat);

namespace {

Routine CoFindChatServer() {
    const auto chat = co_await ReqChatServerUrl();
    // Without an answer the earlier address and token stay.
    if (!chat) co_return;
    Player().m_server_urls.ChattingServerUrl = chat->address;
    Player().m_chat_token = chat->token;
}

}  // namespace

void TestChat::DrawControls() {
    Gui::Label("ChattingServerUrl : " + Player().m_server_urls.ChattingServerUrl);
}

void TestChat::AfterLogin(protos::ResultCode result) {
    if (result == ResultCode::OK) Start(*this, CoFindChatServer());
}
