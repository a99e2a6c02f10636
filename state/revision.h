// The revision of the owned lists, by which a login knows whether the cached ones still hold.
#pragma once

#include <cstdint>

// An exchange has failed on its way, so the server may have made a change that the lists lack. No server has this one.
inline constexpr int64_t REVISION_IN_DOUBT = -1;

// A later change doesn't make up for one that was missed. Only the full lobby reply ends the doubt.
inline void FollowRevision(int64_t& held, int64_t told) {
    if (held != REVISION_IN_DOUBT) held = told;
}
