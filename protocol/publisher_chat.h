// The publisher's chat service, which is reached through the game server's address.

#pragma once

#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// "brightvale/chat/auth": logs in to the chat.
struct BrightvaleChatAuthRequest {
    MESSAGE(BrightvaleChatAuthRequest);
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

// "brightvale/chat/dummy": asks for the stand-by chat.
struct BrightvaleChatForDummyRequest {
    MESSAGE(BrightvaleChatForDummyRequest);
};

// The reply: its address.
struct BrightvaleChatForDummyResponse {
    MESSAGE(BrightvaleChatForDummyResponse);
    ResultCode FIELD(result, 1);
    std::string FIELD(addr, 2);
};

// "brightvale/chat/join": joins a channel.
struct BrightvaleChatJoinRequest {
    MESSAGE(BrightvaleChatJoinRequest);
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

// "brightvale/chat/move": moves from one channel to another.
struct BrightvaleChatMoveRequest {
    MESSAGE(BrightvaleChatMoveRequest);
    std::string FIELD(channel_from, 1);
    std::string FIELD(channel_to, 2);
};

// The reply: whether the player was moved.
struct BrightvaleChatMoveResponse {
    MESSAGE(BrightvaleChatMoveResponse);
    ResultCode FIELD(result, 1);
    int FIELD(error_code, 2);
};

// "brightvale/chat/leave": leaves a channel.
struct BrightvaleChatLeaveRequest {
    MESSAGE(BrightvaleChatLeaveRequest);
    std::string FIELD(channel, 1);
};

// The reply: whether it was left.
struct BrightvaleChatLeaveResponse {
    MESSAGE(BrightvaleChatLeaveResponse);
    ResultCode FIELD(result, 1);
    int FIELD(error_code, 2);
};

// "brightvale/chat/channel": says something in a channel.
struct BrightvaleChatChannelRequest {
    MESSAGE(BrightvaleChatChannelRequest);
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

// "brightvale/chat/whisper": says something to one player.
struct BrightvaleChatWhisperRequest {
    MESSAGE(BrightvaleChatWhisperRequest);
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
