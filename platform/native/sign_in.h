// The services with which a player signs in.
#pragma once

#include <functional>
#include <string>

#include "base/enum.h"
#include "platform/routine/job.h"

ENUM(SignInService, Guest, Facebook, GooglePlay);

struct SignInResult {
    bool success = false;
    std::string error = {};
    // A credential: never log or show it.
    std::string token = {};
};

// A guest is known by the device's identifier. The other two services fail unless a counterpart has been given.
namespace SignIn {

// Whether anybody can sign in with it here.
bool IsAvailable(SignInService service);
// Signs in, without showing anything if `silent`. It answers at the start of the next frame.
Job<SignInResult> Begin(SignInService service, bool silent);
// The token of the last sign-in; empty when that failed and after a sign-out.
std::string Token(SignInService service);
void SignOut(SignInService service);

// Names what answers for a service: a device's own kit, or a test.
void SetCounterpart(SignInService service, std::function<SignInResult(bool silent)> counterpart);

}  // namespace SignIn
