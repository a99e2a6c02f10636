// The player's account: checking in, the profile, and rewards that belong to no content.
#pragma once

#include <string>
#include <vector>

#include "net/request.h"
#include "protocol/account.h"

// What checking in has brought, by board.
struct AttendanceRewards {
    std::vector<protos::Item> from_open;
    std::vector<protos::Item> from_event;
    std::vector<protos::Item> from_normal;
};

// Checks in for today; the second as a returning player.
Request<AttendanceRewards> ReqAttendance();
Request<protos::InventoryDelta> ReqComeback();

// Chooses the portrait.
Request<> ReqAvatar(int char_no, int skin_id);
// Takes the free change if there is one, else pays in diamonds. Checking the name is the caller's work.
Request<> ReqChangeNickName(std::string nickname);
// Answers the chat server's address and a token for it.
Request<protos::GetChatServerResponse> ReqChatServerUrl();

// Collects a reward that is given once.
Request<> ReqOneTimeRewardCollect(int reward_id);
// Collects one step of a level-up package.
Request<protos::InventoryDelta> ReqLevelUpPackageReward(int step_id, std::string product_id);
// Fetches how often each character was gained, once a session.
Request<> ReqCharGains();

// Has the server start the account anew. The player's state stays as it is until the next login.
Request<> ReqResetMara();
