// The sign-in services of an account.
#pragma once

#include <initializer_list>
#include <map>
#include <set>

#include "flow/account/platform_service.h"

namespace Larch::Auth {

// Holds an adapter for each service that was opened, and knows which the account is signed in with or linked to. Naming
// a service that was not opened raises an error.
class AuthAdapter : public Object {
public:
    void Open(std::initializer_list<PlatformServiceType> service_types);
    bool IsOpen(PlatformServiceType type) const { return m_d_service_adapters.contains(type); }

    bool IsSignin(PlatformServiceType type) const { return m_cur_platform.contains(type); }
    bool IsOnlyGuest() const { return m_cur_platform == std::set{PlatformServiceType::Guest}; }
    // The authentication server lists this service as one of the account's.
    void NoteLinked(PlatformServiceType type);

    Job<AuthResult> Login(PlatformServiceType type, bool b_silent);
    void Logout(PlatformServiceType type);
    void LogoutAll();
    // Signs in with one more service, unless the account has it already.
    Job<AuthResult> LinkAccount(PlatformServiceType type);
    // Refused when that would leave the account without a service, or a mere guest.
    AuthResult UnLinkAccount(PlatformServiceType type);

    std::string GetIdToken(PlatformServiceType type) const { return Service(type).GetIDToken(); }
    bool ValidateIDToken(PlatformServiceType type) const;
    Job<> RefreshIDToken(PlatformServiceType type) { return Service(type).RefreshIDToken(); }

private:
    IPlatformService& Service(PlatformServiceType type) const;

    std::map<PlatformServiceType, std::unique_ptr<IPlatformService>> m_d_service_adapters;
    std::set<PlatformServiceType> m_cur_platform;
};

}  // namespace Larch::Auth
