#include "flow/account/auth_adapter.h"

#include <algorithm>
#include <stdexcept>

#include "base/text.h"
#include "platform/routine/finished_job.h"

namespace Larch::Auth {

using enum ResultCode;

void AuthAdapter::Open(std::initializer_list<PlatformServiceType> service_types) {
    m_d_service_adapters.clear();
    for (const PlatformServiceType type : service_types) m_d_service_adapters[type] = IPlatformService::Make(type);
}

void AuthAdapter::NoteLinked(PlatformServiceType type) {
    if (type != PlatformServiceType::None) m_cur_platform.insert(type);
}

// Only the authentication server can say that the account is a guest's.
Job<AuthResult> AuthAdapter::Login(PlatformServiceType type, bool b_silent) {
    const Job<AuthResult> job = Service(type).Login(b_silent);
    job.Then(this, [this, type](const AuthResult& result) {
        const ResultCode code = result.nresult;
        const bool is_signed_in = code == SUCCESS || code == IDTOKEN_EMPTY || code == IDTOKEN_EXPIRED;
        if (is_signed_in && type != PlatformServiceType::Guest) m_cur_platform.insert(type);
    });
    return job;
}

void AuthAdapter::Logout(PlatformServiceType type) {
    Service(type).Logout();
    m_cur_platform.erase(type);
}

void AuthAdapter::LogoutAll() {
    for (const auto& [type, service] : m_d_service_adapters) service->Logout();
    m_cur_platform.clear();
}

Job<AuthResult> AuthAdapter::LinkAccount(PlatformServiceType type) {
    if (!IsSignin(type)) return Login(type, false);
    return FinishedJob<AuthResult>({LINKED_PLATFORM_ACCOUNT, "Already Logged Platform"});
}

AuthResult AuthAdapter::UnLinkAccount(PlatformServiceType type) {
    if (!IsSignin(type)) return {UNKNOWN_ERROR, "Unlinked Platform."};
    const auto would_stay = [type](PlatformServiceType other) {
        return other != type && other != PlatformServiceType::Guest;
    };
    if (std::ranges::none_of(m_cur_platform, would_stay)) return {NOT_ENOUGH_MULTI_ACCOUNT, "NOT_ENOUGH_MULTI_ACCOUNT"};
    Logout(type);
    return {};
}

bool AuthAdapter::ValidateIDToken(PlatformServiceType type) const {
    return !GetIdToken(type).empty() && Service(type).ValidateIDToken();
}

IPlatformService& AuthAdapter::Service(PlatformServiceType type) const {
    if (m_d_service_adapters.empty()) throw std::logic_error("Initialize first");
    if (!IsOpen(type)) throw std::logic_error(Text::Fill("s_d_service_adapters doesn't have key : {0}", type));
    return *m_d_service_adapters.at(type);
}

}  // namespace Larch::Auth
