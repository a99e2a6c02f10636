/*
 * Signs a player in through a counterpart set for the service, or as a guest by the device's
 * identifier. Begin defers the work with Later, and its outcome replaces the token that Token
 * returns. The accounts, with counterparts and tokens, are dropped at closing.
 */
#include "platform/native/sign_in.h"

#include <map>

#include "base/text.h"
#include "platform/loop/loop.h"
#include "platform/routine/later.h"
#include "platform/scene/guarded.h"

namespace SignIn {
namespace {

struct Account {
    std::function<SignInResult(bool silent)> counterpart;
    std::string token;
};

std::map<SignInService, Account> accounts;

const PhaseHook CLOSE(Phase::Close, [] { accounts.clear(); });

// The result starts out as a failure, which stands when neither branch applies, as for a guest on
// a device with an empty identifier. A counterpart set for Guest goes before the identifier.
SignInResult Ask(SignInService service, bool silent) {
    SignInResult result{.error = Text::Fill("{0} is not available on this machine", service)};
    // This is a copy, so replacing the counterpart during its own call does not destroy the
    // running function.
    if (const auto counterpart = accounts[service].counterpart) {
        Guarded([&] { result = counterpart(silent); });
    } else if (service == SignInService::Guest && !Device::Identifier().empty()) {
        result = {.success = true, .token = Device::Identifier()};
    }
    return result;
}

}  // namespace

bool IsAvailable(SignInService service) {
    return service == SignInService::Guest || accounts[service].counterpart;
}

Job<SignInResult> Begin(SignInService service, bool silent) {
    return Later([service, silent] {
        SignInResult result = Ask(service, silent);
        // A failed attempt also wipes the token of an earlier success.
        accounts[service].token = result.success ? result.token : std::string();
        return result;
    });
}

std::string Token(SignInService service) {
    return accounts[service].token;
}

void SignOut(SignInService service) {
    accounts[service].token.clear();
}

void SetCounterpart(SignInService service, std::function<SignInResult(bool silent)> counterpart) {
    accounts[service].counterpart = std::move(counterpart);
}

}  // namespace SignIn
