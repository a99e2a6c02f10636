// The revision of the owned lists, by which a login knows whether the cached ones still hold.
#pragma once

#include <cstdint>

// The lists may lack something: they are those of a new player or of other tables, an exchange has failed for good,
// though the server may have made its change, or another device has made one. A server that is told this sends them
// whole.
inline constexpr int64_t REVISION_IN_DOUBT = 0;

// Each change raises the revision by one. A reply may repeat its own, or leave it at 0 and say nothing. A wider step
// means that a change was missed, and no later one makes up for it. Only the full lobby reply ends the doubt.
inline void FollowRevision(int64_t& held, int64_t told) {
    if (told == 0) return;
    const bool is_own_step = held != REVISION_IN_DOUBT && (told == held || told == held + 1);
    held = is_own_step ? told : REVISION_IN_DOUBT;
}
