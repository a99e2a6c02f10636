/*
 * Puts each sign-in service behind the same interface, with one adapter per service chosen by
 * Make. The Facebook and Google Play adapters start the native sign-in through Ask and turn its
 * raw result into an AuthResult with their own Judge function. The guest and Game Center adapters
 * answer at once with a finished job. Adapters hold no state: tokens are read anew from the native
 * side or the device on each call.
 */
#include "flow/account/platform_service.h"

#include "base/utility_time.h"
#include "flow/account/id_token.h"
#include "platform/device/device.h"
#include "platform/native/sign_in.h"
#include "platform/routine/finished_job.h"

namespace Larch::Auth {
namespace {

using enum ResultCode;

// The callback captures the job by value, so it can finish it after this function has returned.
// The adapter itself isn't captured, which is why judge is a plain function pointer.
Job<AuthResult> Ask(SignInService service, bool b_silent, AuthResult (*judge)(const SignInResult&)) {
    const Job<AuthResult> job;
    SignIn::Begin(service, b_silent).Then([job, judge](const SignInResult& result) { job.Finish(judge(result)); });
    return job;
}

// A guest is whoever holds this device.
class GuestAdapter final : public IPlatformService {
    // An empty AuthResult is used as a success, as there is nobody to ask.
    Job<AuthResult> Login(bool) override { return FinishedJob<AuthResult>({}); }
    std::string GetIDToken() const override { return Device::Identifier(); }
};

class FacebookAdapter final : public IPlatformService {
    static constexpr const char* SIGNED_IN = "Success Facebook Login";

    static AuthResult Judge(const SignInResult& result) {
        // The order matters: an error text outranks the success flag, and a sign-in that reports
        // success but brings no token still counts as cancelled.
        if (!result.error.empty()) return {UNKNOWN_ERROR, "Facebook Message : " + result.error};
        if (!result.success) return {UESR_CANCEL, "User cancelled login"};
        if (result.token.empty()) return {CANCELED, "Facebook login is cancelled"};
        return {SUCCESS, SIGNED_IN};
    }

    Job<AuthResult> Login(bool) override {
        // With a token at hand the native sign-in is skipped and success is reported at once.
        return GetIDToken().empty() ? Ask(SignInService::Facebook, false, Judge)
                                    : FinishedJob<AuthResult>({SUCCESS, SIGNED_IN});
    }
    void Logout() override { SignIn::SignOut(SignInService::Facebook); }
    std::string GetIDToken() const override { return SignIn::Token(SignInService::Facebook); }
};

class GPGSAdapter final : public IPlatformService {
    static bool IsValid(std::string_view token) { return IsIdTokenValid(token, UtilityTime::curUnixTime()); }

    static AuthResult Judge(const SignInResult& result) {
        if (!result.success) {
            // The native side tells a cancelled sign-in from a real failure only by this piece of
            // its error text, so the wording must match exactly.
            const bool is_cancelled = result.error.find("Authentication canceled") != std::string::npos;
            return {is_cancelled ? UESR_CANCEL : UNKNOWN_ERROR, result.error};
        }
        // Not final: on IDTOKEN_EMPTY the platform manager goes on polling for a token for a while
        // before it gives up.
        if (result.token.empty()) return {IDTOKEN_EMPTY, result.error};
        return {IsValid(result.token) ? SUCCESS : IDTOKEN_EXPIRED, result.error};
    }

    Job<AuthResult> Login(bool b_silent) override { return Ask(SignInService::GooglePlay, b_silent, Judge); }
    void Logout() override { SignIn::SignOut(SignInService::GooglePlay); }
    std::string GetIDToken() const override { return SignIn::Token(SignInService::GooglePlay); }
    bool ValidateIDToken() const override { return IsValid(GetIDToken()); }
    Job<> RefreshIDToken() override {
        const Job<> job;
        // Refreshes by signing in silently again. The job finishes whatever came of it, so a
        // caller learns nothing of a failure and has to read the token afterwards.
        SignIn::Begin(SignInService::GooglePlay, true).Then([job] { job.Finish(); });
        return job;
    }
};

// Its sign-in and its token come from a native part that this client doesn't have.
class AGCAdapter final : public IPlatformService {
    Job<AuthResult> Login(bool) override {
        return FinishedJob<AuthResult>({UNKNOWN_ERROR, "Game Center is not available"});
    }
    std::string GetIDToken() const override { return {}; }
};

}  // namespace

std::unique_ptr<IPlatformService> IPlatformService::Make(PlatformServiceType type) {
    switch (type) {
        case PlatformServiceType::Guest: return std::make_unique<GuestAdapter>();
        case PlatformServiceType::Facebook: return std::make_unique<FacebookAdapter>();
        case PlatformServiceType::GooglePlay: return std::make_unique<GPGSAdapter>();
        case PlatformServiceType::AppleGameCenter: return std::make_unique<AGCAdapter>();
        // Callers must check for null before they use the adapter.
        default: return nullptr;
    }
}

// For services without a refresh of their own; the finished job lets callers await it without
// telling services apart.
Job<> IPlatformService::RefreshIDToken() {
    return FinishedJob();
}

}  // namespace Larch::Auth
