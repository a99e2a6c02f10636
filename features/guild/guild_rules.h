// The rules of a guild that the client knows by itself.
#pragma once

#include <string_view>
#include <vector>

#include "net/request.h"
#include "state/social/guild_state.h"

namespace GuildRules {

inline constexpr int MAX_MEMBERS = 20;

// The player's place among the guilds, and the player's guild.
GuildState& State();
RegisterGuild& OwnGuild();
// Whether the player is the master or a sub-master.
bool IsManager();
// Brings the guild's members up to date, unless those that are held are still fresh.
Request<int> FetchMembers();

// Whether a guild may bear this name. If not, the player is told why.
bool VerifyName(std::string_view typed);
// Whether a member of this rank may claim the place of a master who has been away for so many game days.
bool CheckDelegateBoss(GuildPosition position, int days_away);
// How far a guild is on the way to its next level. At the last level it is 1.
float ExpShare(int level, int exp);
// The level from which a player may apply.
int RequiredLevel(JoinCondition condition);

// That of the crew list, and the two of the management tab.
enum class MemberOrder { CREW, POSITION, CONTRIBUTION };
std::vector<GuildMember> Sorted(std::vector<GuildMember> members, MemberOrder order);

}  // namespace GuildRules
