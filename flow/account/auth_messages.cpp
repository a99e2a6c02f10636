#include "flow/account/auth_messages.h"

#include "base/json.h"
#include "net/send.h"

using namespace protos;

namespace {

AppleAuthRequest AppleCredential(const std::string& token) {
    const Json json = Json::Parse(token).value_or(Json());
    return {.public_key_url = json["public_key_url"].AsText(),
            .signature = json["signature"].AsText(),
            .salt = json["salt"].AsText(),
            .timestamp = Text::Parse<int64_t>(json["timestamp"].AsText()).value_or(0),
            .player_id = json["player_id"].AsText()};
}

}  // namespace

PlatformServiceType GetPlatformServiceType(LoginPlatform platform) {
    switch (platform) {
        case LoginPlatform::GuestPlatform: return PlatformServiceType::Guest;
        case LoginPlatform::FacebookPlatform: return PlatformServiceType::Facebook;
        case LoginPlatform::GooglePlayPlatform: return PlatformServiceType::GooglePlay;
        case LoginPlatform::AppleGameCenterPlatform: return PlatformServiceType::AppleGameCenter;
        default: return PlatformServiceType::None;
    }
}

PlatformLinkRequest::Auth GetLinkRequestBlock(PlatformServiceType type, const std::string& token) {
    using enum LoginPlatform;
    switch (type) {
        case PlatformServiceType::Guest: return {.platform = GuestPlatform, .guest = GuestAuthRequest{.id = token}};
        case PlatformServiceType::Facebook:
            return {.platform = FacebookPlatform, .facebook = FacebookAuthRequest{.access_token = token}};
        case PlatformServiceType::GooglePlay:
            return {.platform = GooglePlayPlatform, .google = GoogleAuthRequest{.id_token = token}};
        case PlatformServiceType::AppleGameCenter:
            return {.platform = AppleGameCenterPlatform, .apple = AppleCredential(token)};
        default: return {};
    }
}

Request<AuthResponse> ReqAuth(std::string_view server, PlatformServiceType type, const std::string& token) {
    const PlatformLinkRequest::Auth block = GetLinkRequestBlock(type, token);
    if (block.guest) return SendTo(server, *block.guest);
    if (block.facebook) return SendTo(server, *block.facebook);
    if (block.google) return SendTo(server, *block.google);
    if (block.apple) return SendTo(server, *block.apple);
    return Request<AuthResponse>::Refused(ResultCode::BAD_REQUEST, "auth");
}
