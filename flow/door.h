// What the other rooms may ask of the game's start, from the title to the sign-in.
#pragma once

#include <string>
#include <string_view>

#include "platform/routine/job.h"
#include "protocol/result_code.h"
#include "state/account/sign_in_types.h"

namespace Flow {

// Plays the motion with which the title gives way to the lobby, or to the first tutorial.
RoutineHandle PlayTitleTweens(bool b_tutorial);
// Shows the operator's notices.
void ShowNotices();
// The same by itself: only when there are any. It ends when they are closed.
Routine CoShowNews();
// Has the logos and the title follow the device's two sound switches from the next start on.
void MirrorSoundSwitches();

// How a link has ended: with the service's sign-in, or after a good one with the server's answer.
struct LinkResult {
    AuthCode sign_in = AuthCode::SUCCESS;
    protos::ResultCode server{};
};

bool IsGuestAccount();
bool IsSignedIn(PlatformServiceType service);
// Ties one more service to the account; the next start signs in with it silently. Telling the player is up to the
// caller. No link can be undone.
Job<LinkResult> LinkAccount(PlatformServiceType service);
LinkResult UnlinkAccount(PlatformServiceType service);
// The next login asks for the terms again.
void ForgetTerms();
// The address of the game's web site, or of one of its pages: "policy", "privacy" or "contact".
std::string WebPageUrl(std::string_view page = {});
// The address of the game's page in the store; empty when it has none.
std::string StorePageUrl();

}  // namespace Flow
