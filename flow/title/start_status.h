// How the start goes, for a run that nobody watches.
#pragma once

namespace StartStatus {

// Whether the logo is over and the client waits for nothing but the player.
bool IsPlayerAsked();
// Whether the last thing that happened on the way to the title was a refusal or a failure.
bool HasFailed();
void SetFailed(bool has_failed);

}  // namespace StartStatus
