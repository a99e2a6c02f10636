// One face for all sign-in services.
#pragma once

#include <memory>
#include <string>

#include "platform/routine/job.h"
#include "state/account/sign_in_types.h"

namespace Larch::Auth {

// The adapter of one service. Tokens are credentials: never log or show one.
class IPlatformService {
public:
    // The adapter of a single service; null for anything else.
    static std::unique_ptr<IPlatformService> Make(PlatformServiceType type);

    virtual ~IPlatformService() = default;

    // Signs in, for a login or for a link; silently, the player is shown nothing.
    virtual Job<AuthResult> Login(bool b_silent) = 0;
    virtual void Logout() {}
    // Empty while there is none.
    virtual std::string GetIDToken() const = 0;
    virtual bool ValidateIDToken() const { return true; }
    // Ends when the token is as fresh as it can be had.
    virtual Job<> RefreshIDToken();
};

}  // namespace Larch::Auth
