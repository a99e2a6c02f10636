// The publisher's chat service, which is reached through the game server's address.

#pragma once

#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Logs in to the chat.
struct BrightvaleChatAuthRequest {
    MESSAGE(BrightvaleChatAuthRequest);
    POSTED_TO("brightvale/chat/auth", BrightvaleChatAuthResponse);
    std::string FIELD(nid_token, 1, SECRET);
    std::string FIELD(nickname, 2);
};

// The reply: where to listen.
struct BrightvaleChatAuthResponse {
    MESSAGE(BrightvaleChatAuthResponse);
    ResultCode FIELD(result, 1);
    std::string FIELD(host, 2);
    int FIELD(port, 3);
    std::string FIELD(public_topic, 4);
    std::string FIELD(private_topic, 5);
    int FIELD(error_code, 6);
};

// Asks for the stand-by chat.
struct BrightvaleChatForDummyRequest {
    MESSAGE(BrightvaleChatForDummyRequest);
    POSTED_TO("brightvale/chat/dummy", BrightvaleChatForDummyResponse);
};

// The reply: its address.
struct BrightvaleChatForDummyResponse {
    MESSAGE(BrightvaleChatForDummyResponse);
    ResultCode FIELD(result, 1);
    std::string FIELD(addr, 2);
};

// Joins a channel.
struct BrightvaleChatJoinRequest {
    MESSAGE(BrightvaleChatJoinRequest);
    POSTED_TO("brightvale/chat/join", BrightvaleChatJoinResponse);
    std::string FIELD(channel, 1);
    bool FIELD(history, 2);
};

// The reply: what was said there before.
struct BrightvaleChatJoinResponse {
    MESSAGE(BrightvaleChatJoinResponse);
    ResultCode FIELD(result, 1);
    int FIELD(error_code, 2);
    std::vector<std::string> FIELD(histories, 3);
};

// Moves from one channel to another.
struct BrightvaleChatMoveRequest {
    MESSAGE(BrightvaleChatMoveRequest);
    POSTED_TO("brightvale/chat/move", BrightvaleChatMoveResponse);
    std::string FIELD(channel_from, 1);
    std::string FIELD(channel_to, 2);
};

// The reply: whether the player was moved.
struct BrightvaleChatMoveResponse {
    MESSAGE(BrightvaleChatMoveResponse);
    ResultCode FIELD(result, 1);
    int FIELD(error_code, 2);
};

// Leaves a channel.
struct BrightvaleChatLeaveRequest {
    MESSAGE(BrightvaleChatLeaveRequest);
    POSTED_TO("brightvale/chat/leave", BrightvaleChatLeaveResponse);
    std::string FIELD(channel, 1);
};

// The reply: whether it was left.
struct BrightvaleChatLeaveResponse {
    MESSAGE(BrightvaleChatLeaveResponse);
    ResultCode FIELD(result, 1);
    int FIELD(error_code, 2);
};

// Says something in a channel.
struct BrightvaleChatChannelRequest {
    MESSAGE(BrightvaleChatChannelRequest);
    POSTED_TO("brightvale/chat/channel", BrightvaleChatChannelResponse);
    std::string FIELD(msg, 1);
    std::string FIELD(channel, 2);
    std::string FIELD(raw_msg, 3);
};

// The reply: whether it was delivered.
struct BrightvaleChatChannelResponse {
    MESSAGE(BrightvaleChatChannelResponse);
    ResultCode FIELD(result, 1);
    int FIELD(error_code, 2);
};

// Says something to one player.
struct BrightvaleChatWhisperRequest {
    MESSAGE(BrightvaleChatWhisperRequest);
    POSTED_TO("brightvale/chat/whisper", BrightvaleChatWhisperResponse);
    std::string FIELD(nid, 1);
    std::string FIELD(msg, 2);
    std::string FIELD(raw_msg, 3);
};

// The reply: whether it was delivered.
struct BrightvaleChatWhisperResponse {
    MESSAGE(BrightvaleChatWhisperResponse);
    ResultCode FIELD(result, 1);
    int FIELD(error_code, 2);
};

}  // namespace protos
