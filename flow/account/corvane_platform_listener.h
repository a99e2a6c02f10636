// What the answers of the sign-in services mean for the game.
#pragma once

#include "flow/door.h"
#include "net/request.h"
#include "platform/scene/component.h"

// Leads a sign-in on to the login and opens the player's session, or tells the title why not. It does the same for a
// link, and takes a log-out back to the login. It stands on the platform manager's node.
class CorvanePlatformListener : public Component {
public:
    COMPONENT(CorvanePlatformListener, Component);

    // A service that has signed in but has no token yet gets so long to find one.
    static constexpr float TOKEN_SECONDS = 15;

    void OnAuthLogin(const AuthResult& ar, PlatformServiceType platform_type);
    // Signs in with one more service and ties it to the account.
    Job<Flow::LinkResult> LinkAccount(PlatformServiceType platform_type);
    // Signs out of all services, and goes back to the login.
    void LogOut() { Start(*this, CoLogOut()); }

private:
    Routine CoLogin(AuthCode code, PlatformServiceType platform_type);
    Routine CoLink(PlatformServiceType platform_type, Job<Flow::LinkResult> result);
    Routine CoLogOut();
};
