// The words that several of the guild's screens share.
#pragma once

#include <functional>

#include "base/texts.h"
#include "state/social/guild_records.h"
#include "ui/refusals.h"

inline constexpr UiText HAS_FORBIDDEN_WORD{16};
inline constexpr UiText IS_IN_A_GUILD{2856};
inline constexpr UiText POSITION_TITLE{2921};
inline constexpr UiText TERMS_CHANGED_LATELY{2978};

// The name of a rank, and of the terms on which a guild takes members.
UiText GetLocaleByPosition(GuildPosition position);
UiText GetConditionLocale(JoinCondition condition);

// The refusals that come when the guild, or the player's rank in it, is not what the client holds.
RefusalNotice GuildIsGone(std::function<void()> on_ok);
RefusalNotice LacksAuthority(std::function<void()> on_ok);
