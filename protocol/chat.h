// The chat server's protocol. Its messages travel inside a ChatEnvelope, on no path: the client has no connection for
// them.

#pragma once

#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// A number for each message. No field carries it into the schema, so it enters by itself.
ENUM(ChatMessageType, MT_ChatLoginRequest = 2000, MT_ChatLoginResponse, MT_ChatJoinChannelRequest = 2010,
     MT_ChatJoinChannelResponse, MT_ChatPartChannelRequest, MT_ChatPartChannelResponse, MT_ChatMessageRequest = 2020,
     MT_ChatMessageResponse, MT_ChatMessageNotification, MT_ChatSystemNotification = 2030);
inline void Enter(ChatMessageType) {
    EnterInSchema<ChatMessageType>();
}

// A channel as the server describes it.
struct ChatChannel {
    MESSAGE(ChatChannel);
    std::string FIELD(channel_id, 1);
    std::string FIELD(name, 2);
    std::string FIELD(type, 3);
};

// Logs in with the token that the game server gave.
struct ChatLoginRequest {
    MESSAGE(ChatLoginRequest);
    std::string FIELD(token, 1, SECRET);
};

// Whether the login was taken.
struct ChatLoginResponse {
    MESSAGE(ChatLoginResponse);
    ResultCode FIELD(result, 1);
};

// Joins a channel.
struct ChatJoinChannelRequest {
    MESSAGE(ChatJoinChannelRequest);
    bool FIELD(auto_, 1);
    std::string FIELD(channel_id, 2);
};

// The channel that was joined.
struct ChatJoinChannelResponse {
    MESSAGE(ChatJoinChannelResponse);
    ResultCode FIELD(result, 1);
    std::string FIELD(channel_id, 2);
    Optional<ChatChannel> FIELD(joined, 3);
};

// Leaves a channel.
struct ChatPartChannelRequest {
    MESSAGE(ChatPartChannelRequest);
    std::string FIELD(channel_id, 1);
};

// The channel that was left.
struct ChatPartChannelResponse {
    MESSAGE(ChatPartChannelResponse);
    ResultCode FIELD(result, 1);
    std::string FIELD(channel_id, 2);
};

// Says something in a channel.
struct ChatMessageRequest {
    MESSAGE(ChatMessageRequest);
    std::string FIELD(channel_id, 1);
    std::string FIELD(msg, 2);
};

// What was said.
struct ChatMessageResponse {
    MESSAGE(ChatMessageResponse);
    ResultCode FIELD(result, 1);
    std::string FIELD(channel_id, 2);
    std::string FIELD(msg, 3);
};

// A player has said something.
struct ChatMessageNotification {
    MESSAGE(ChatMessageNotification);
    std::string FIELD(channel_id, 1);
    int64_t FIELD(userid, 2);
    std::string FIELD(nickname, 3);
    std::string FIELD(msg, 4);
};

// The server has something to say.
struct ChatSystemNotification {
    MESSAGE(ChatSystemNotification);
    std::string FIELD(channel_id, 1);
    std::string FIELD(msg, 2);
};

// Carries the message of type N in field N + 1. Nothing checks that the two agree.
struct ChatEnvelope {
    // Which message the envelope carries.
    NESTED_ENUM(Type, NIL, LOGIN_REQUEST, LOGIN_RESPONSE, JOIN_CHANNEL_REQUEST, JOIN_CHANNEL_RESPONSE,
                PART_CHANNEL_REQUEST, PART_CHANNEL_RESPONSE, MESSAGE_REQUEST, MESSAGE_RESPONSE, MESSAGE_NOTIFICATION,
                SYSTEM_NOTIFICATION);

    MESSAGE(ChatEnvelope);
    Type FIELD(type, 1);
    Optional<ChatLoginRequest> FIELD(login_reqeust, 2);  // the server's spelling
    Optional<ChatLoginResponse> FIELD(login_response, 3);
    Optional<ChatJoinChannelRequest> FIELD(join_channel_request, 4);
    Optional<ChatJoinChannelResponse> FIELD(join_channel_response, 5);
    Optional<ChatPartChannelRequest> FIELD(part_channel_request, 6);
    Optional<ChatPartChannelResponse> FIELD(part_channel_response, 7);
    Optional<ChatMessageRequest> FIELD(message_request, 8);
    Optional<ChatMessageResponse> FIELD(message_response, 9);
    Optional<ChatMessageNotification> FIELD(message_notification, 10);
    Optional<ChatSystemNotification> FIELD(system_notification, 11);
};

}  // namespace protos
