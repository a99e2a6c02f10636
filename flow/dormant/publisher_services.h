// The publisher's requests. Those of the chat stand in ChatTransport.
#pragma once

#include <string>

#include "net/request.h"
#include "protocol/login.h"
#include "protocol/publisher.h"
#include "protocol/publisher_chat.h"

namespace Publisher {

// Requests by way of the chosen game server, for a client with the publisher's chat and accounts. Each succeeds with
// the reply, whatever its result.
Request<protos::BrightvaleChatAuthResponse> BHReqChatAuth(std::string nidtoken, std::string nickname);
Request<protos::BrightvaleChatForDummyResponse> BHReqChatAuthDummy();
Request<protos::BrightvaleChatWhisperResponse> BHReqChatWhisper(std::string nid, std::string msg);
Request<protos::BrightvaleChatChannelResponse> BHReqChatChannel(std::string msg, std::string raw_msg,
                                                                std::string channel);
Request<protos::BrightvaleChatMoveResponse> BHReqChatMoveChannel(std::string channel_fr, std::string channel_to);
Request<protos::BrightvaleChatJoinResponse> BHReqChatJoinChannel(std::string channel);
Request<protos::BrightvaleChatLeaveResponse> BHReqChatLeaveChannel(std::string channel);
Request<protos::QuitResponse> BHReqQuitUser();
Request<protos::UnquitResponse> BHReqUnquitUser();
Request<protos::BrightvaleNoticeListResponse> BHReqNoticeList(std::string lang, std::string os);
Request<protos::BrightvaleInstallResponse> BHReqInstall();

}  // namespace Publisher
