// Texts that several rooms show, so that each has one name.
#pragma once

#include "base/texts.h"

inline constexpr UiText AT_LEVEL{2704};
inline constexpr UiText RANK_NUMBER{1930};
inline constexpr UiText SEASON_ENDS{3395};
inline constexpr UiText NOT_OPEN{2069};
inline constexpr UiText DUNGEON_IS_CLOSED{2829};
inline constexpr UiText EVENT_HAS_ENDED{3188};
inline constexpr UiText EVENT_IS_OVER{2635};
inline constexpr UiText ONE_MUST_STAY{2586};
inline constexpr UiText QUEST_RESET_TITLE{3447};
inline constexpr UiText QUESTS_WERE_RESET{3448};
