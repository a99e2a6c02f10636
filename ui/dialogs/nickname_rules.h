// What the client asks of a nickname before the server sees it.
#pragma once

#include <string_view>

enum class NicknameFault { None, Empty, TooShort, HasSpace, BadCharacter };

// The first rule of form that a name breaks. Forbidden words are another matter.
NicknameFault FaultOfNickname(std::string_view name);
