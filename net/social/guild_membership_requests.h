// Who belongs to a guild: founding, finding, joining and leaving one, and deciding on its members.
#pragma once

#include <cstdint>
#include <string>

#include "net/request.h"
#include "state/social/guild_state.h"

// Founds a guild for diamonds, with the player as its master.
Request<> ReqGuildCreate(const std::string& guild_name, int n_icon_id);
// Fetches the guilds whose name begins like this.
Request<> ReqGuildSearch(const std::string& prefix);
// Fetches the recommended guilds, unless they are still fresh. Answers with the guild that the player turns out to
// belong to already, or 0.
Request<int64_t> ReqGuildRecommendList();
// Applies to a guild of a list. Answers with its id if it took the player at once, and with 0 if the application
// waits. A guild that refuses leaves the list.
Request<int64_t> ReqGuildJoin(GuildList list, int64_t n_guild_id);
// Withdraws the application. Answers with the guild that has taken the player meanwhile, or 0.
Request<int64_t> ReqGuildJoinCancle();

// Both leave the guild in place until the next lobby reply.
Request<> ReqGuildQuit();
Request<> ReqGuildDelete();

// Fetches the waiting applications. Answers with the seconds for which they are fresh.
Request<int> ReqGuildListJoin();
// Accepts or rejects one. It also leaves the list when the server says that it is void.
Request<> ReqGuildProcessJoin(int64_t n_user_id, bool b_accept);
// Gives a member another rank; a master who names a new one becomes a plain member. Here and with a ban, a member
// whom the server doesn't know leaves the list.
Request<> ReqGuildAuthorityChange(int64_t n_user_id, const std::string& nickname, GuildPosition position);
Request<> ReqGuildBan(int64_t n_user_id, const std::string& nickname);
// Claims the place of a master who has been away for too long.
Request<> ReqGuildMasterTakeOver();
