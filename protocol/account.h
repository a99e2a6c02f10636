// The player's profile and settings on the game server, and what the server tells about itself.

#pragma once

#include "protocol/deltas.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Chooses the portrait.
struct AvatarRequest {
    MESSAGE(AvatarRequest);
    POSTED_TO("api/avatar", AvatarResponse);
    int FIELD(char_no, 1);
    int FIELD(skin_id, 2);
};

// The reply: whether it was taken.
struct AvatarResponse {
    MESSAGE(AvatarResponse);
    ResultCode FIELD(result, 1);
};

// Changes the nickname.
struct ChangeNickRequest {
    MESSAGE(ChangeNickRequest);
    POSTED_TO("api/nick/change", ChangeNickResponse);
    std::string FIELD(new_nick, 1);
    bool FIELD(want_free, 2);
    std::string FIELD(old_nick, 3);
};

// The reply: what the change left of diamonds and free changes.
struct ChangeNickResponse {
    MESSAGE(ChangeNickResponse);
    ResultCode FIELD(result, 1);
    std::string FIELD(new_nick, 2);
    int FIELD(remain_dia, 3);
    int FIELD(remain_free, 4);
    Optional<EventMissionDelta> FIELD(event_mission, 13);
};

// Asks where the chat server is.
struct GetChatServerRequest {
    MESSAGE(GetChatServerRequest);
    POSTED_TO("api/chat/server", GetChatServerResponse);
};

// The reply: its address, and a token to log in there.
struct GetChatServerResponse {
    MESSAGE(GetChatServerResponse);
    ResultCode FIELD(result, 1);
    std::string FIELD(address, 2);
    std::string FIELD(token, 3, SECRET);
};

// No path: gives or withdraws consent to notifications.
struct PushAgreeRequest {
    MESSAGE(PushAgreeRequest);
    bool FIELD(push, 1);
    bool FIELD(night_push, 2);
};

// The reply: whether it was noted.
struct PushAgreeResponse {
    MESSAGE(PushAgreeResponse);
    ResultCode FIELD(result, 1);
};

// No path: asks which build the server runs.
struct AboutRequest {
    MESSAGE(AboutRequest);
};

// The reply: the build's revision.
struct AboutResponse {
    MESSAGE(AboutResponse);
    ResultCode FIELD(result, 1);
    std::string FIELD(gitsha1, 2);
};

// No path: asks for a pause.
struct SleepRequest {
    MESSAGE(SleepRequest);
    int FIELD(secs, 1);
};

// The reply: its length.
struct SleepResponse {
    MESSAGE(SleepResponse);
    ResultCode FIELD(result, 1);
    int FIELD(secs, 2);
};

// The paths that a server has switched off. No message carries it.
struct Feature {
    MESSAGE(Feature);
    std::vector<std::string> FIELD(disabled_url_prefixes, 1);
};

}  // namespace protos
