// Life in the player's own guild: its description, members and board, the attendance and the weekly quests.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "net/request.h"
#include "state/social/guild_records.h"

// Fetches the description, the history and the board, unless they are still fresh. Once the player's last attendance
// is known this also empties the list of members, so fetch that afterwards.
Request<> ReqGuildInfo();
// Fetches when the guild was last promoted and when it last banned.
Request<> ReqGuildAdminInfo(int64_t n_guild_id);
// Fetches the members. Answers with the seconds for which they are fresh.
Request<int> ReqGuildCrewList();
// Fetches a player with the defence party, and keeps it in that member's or applicant's record.
Request<protos::ArenaUser> ReqGuildUserDetail(int64_t n_user_id);

// Posts on the board. GUILD_NOT_YET moves the time of the next post too.
Request<> ReqGuildWriteNotice(const std::string& msg);
// Changes name and icon for diamonds.
Request<> ReqChangeProfile(const std::string& str_name, int n_spr_icon, int n_cost);
// Changes who may join, and the introduction. A refusal too may tell when the next change is allowed.
Request<> ReqGuildConfig(JoinCondition cond, const std::string& intro);
// Promotes the guild.
Request<> ReqGuildAdvertisement();

// Attends for today. Answers with the reward.
Request<protos::InventoryDelta> ReqGuildAttendance();
// Fetches the week's quests, unless any reply has brought them.
Request<> ReqGuildQuestInfo();
// Collects a quest's reward. Answers with its items.
Request<std::vector<protos::Item>> ReqGuildCollect(int n_quest_id);
