// The ID tokens of Google Play Games.
#pragma once

#include <cstdint>
#include <string_view>

// Whether a token is well formed and has not expired at a moment in Unix seconds. Nothing else is read from it, and
// only the authentication server checks its signature. A malformed one is logged, without any of its text.
bool IsIdTokenValid(std::string_view token, int64_t now);
