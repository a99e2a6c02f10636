// The developers' login by name and password.
#pragma once

#include "flow/dormant/game_servers.h"
#include "net/request.h"
#include "ui/assistant_panel.h"

class Button;
class TextInput;

// Checks a name and a password and notes the name. No flow opens it, and sending them is left to whoever does. The
// password stays in its input.
class LoginPanel : public AssistantPanel {
public:
    COMPONENT(LoginPanel, AssistantPanel);

    // Chooses the first of the game servers, whichever was asked for.
    void OnClickServerButton(int btnIndex);
    // Takes the game server's answer. After a success it fetches the chat server's address, and closes.
    void CallbackGameServerLogin(ResultCode result);

    void OnClickBack() override {}

    GameServerList servers;

private:
    void OnEnableProcess() override;
    Routine CoFindChatServer();

    HANDLER(OnClick_btn_login)();

    Ref<TextInput> NODE(m_input_id, "grp_id");
    Ref<TextInput> NODE(m_input_pw, "grp_pw");
    Ref<Button> NODE(m_btn_login, "btn_login");
};
