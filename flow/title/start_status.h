// How the start goes, for a run that nobody watches.
#pragma once

#include "platform/routine/routine.h"

namespace StartStatus {

// Ends when the logo is over and the client has for a while waited for nothing but the player.
Routine WaitUntilAsked();
// Whether the last thing that happened on the way to the title was a refusal or a failure.
bool HasFailed();
void SetFailed(bool has_failed);

}  // namespace StartStatus
