// The way from a login to the chat server's address.
#pragma once

#include "protocol/login.h"
#include "tools/scenes/test_scene.h"

// Nothing in its scene logs in: whoever does, hands it the reply. After a good one it asks for the chat server and
// stores the answer with the player.
class TestChat : public TestScene {
public:
    COMPONENT(TestChat, TestScene);

    void CallbackLogin(const protos::LoginResponse& response) { AfterLogin(response.result); }
    void CallbackMakeNewUser(const protos::MakeNewUserResponse& response) { AfterLogin(response.result); }

private:
    void DrawControls() override;
    void AfterLogin(protos::ResultCode result);
};
