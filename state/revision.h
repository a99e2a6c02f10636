// The revision of the owned lists, by which a login knows whether the cached ones still hold.
#pragma once

#include <cstdint>

// The lists may lack something: they are those of a new player or of other tables, or an exchange has failed on its
// way, and the server may have made its change. A server that is told this sends them whole.
inline constexpr int64_t REVISION_IN_DOUBT = 0;

// A later change doesn't make up for one that was missed. Only the full lobby reply ends the doubt.
inline void FollowRevision(int64_t& held, int64_t told) {
    if (held != REVISION_IN_DOUBT) held = told;
}
