/*
 * Builds one protocol message per publisher request and sends it to the game server's address
 * through BHReq. Nothing is kept between calls, and the reply goes to the caller as it comes.
 */
#include "flow/dormant/publisher_services.h"

#include "flow/account/platform_mgr.h"
#include "net/send.h"

namespace Publisher {
namespace {

using namespace protos;

// The address is read at each call, so a request follows a server chosen in the meantime. The
// reply type comes from the message type, which must fit the Request that the calling function
// declares.
auto BHReq(const auto& message) {
    return SendTo(PlatformMgr::inst()->gameAddress(), message);
}

}  // namespace

Request<BrightvaleChatAuthResponse> BHReqChatAuth(std::string nidtoken, std::string nickname) {
    return BHReq(BrightvaleChatAuthRequest{.nid_token = nidtoken, .nickname = nickname});
}

Request<BrightvaleChatForDummyResponse> BHReqChatAuthDummy() {
    return BHReq(BrightvaleChatForDummyRequest());
}

Request<BrightvaleChatWhisperResponse> BHReqChatWhisper(std::string nid, std::string msg) {
    return BHReq(BrightvaleChatWhisperRequest{.nid = nid, .msg = msg});
}

Request<BrightvaleChatChannelResponse> BHReqChatChannel(std::string msg, std::string raw_msg, std::string channel) {
    // The parameters stand in another order than the message's fields. All three are strings, so
    // the compiler wouldn't notice a mix-up; the field names keep them apart.
    return BHReq(BrightvaleChatChannelRequest{.msg = msg, .channel = channel, .raw_msg = raw_msg});
}

Request<BrightvaleChatMoveResponse> BHReqChatMoveChannel(std::string channel_fr, std::string channel_to) {
    return BHReq(BrightvaleChatMoveRequest{.channel_from = channel_fr, .channel_to = channel_to});
}

Request<BrightvaleChatJoinResponse> BHReqChatJoinChannel(std::string channel) {
    return BHReq(BrightvaleChatJoinRequest{.channel = channel});
}

Request<BrightvaleChatLeaveResponse> BHReqChatLeaveChannel(std::string channel) {
    return BHReq(BrightvaleChatLeaveRequest{.channel = channel});
}

Request<QuitResponse> BHReqQuitUser() {
    return BHReq(QuitRequest());
}

Request<UnquitResponse> BHReqUnquitUser() {
    return BHReq(UnquitRequest());
}

Request<BrightvaleNoticeListResponse> BHReqNoticeList(std::string lang, std::string os) {
    return BHReq(BrightvaleNoticeListRequest{.os = os, .lang = lang});
}

Request<BrightvaleInstallResponse> BHReqInstall() {
    return BHReq(BrightvaleInstallRequest());
}

}  // namespace Publisher
