// The authentication server's messages: proving who the player is, and linking one more sign-in service.

#pragma once

#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// A sign-in service. The client's own service flags have another order.
ENUM(LoginPlatform, NullPlatform, GuestPlatform, GooglePlayPlatform, AppleGameCenterPlatform, FacebookPlatform);

// Signs in as a guest.
struct GuestAuthRequest {
    MESSAGE(GuestAuthRequest);
    POSTED_TO("auth/guest", AuthResponse);
    std::string FIELD(id, 1, SECRET);  // the device id
};

// Signs in with a Facebook account.
struct FacebookAuthRequest {
    MESSAGE(FacebookAuthRequest);
    POSTED_TO("auth/facebook", AuthResponse);
    std::string FIELD(access_token, 1, SECRET);
};

// Signs in with a Google Play account.
struct GoogleAuthRequest {
    MESSAGE(GoogleAuthRequest);
    POSTED_TO("auth/google", AuthResponse);
    std::string FIELD(id_token, 1, SECRET);
};

// Signs in with a Game Center account.
struct AppleAuthRequest {
    MESSAGE(AppleAuthRequest);
    POSTED_TO("auth/apple", AuthResponse);
    std::string FIELD(public_key_url, 1);
    std::string FIELD(signature, 2, SECRET);
    std::string FIELD(salt, 3, SECRET);
    int64_t FIELD(timestamp, 4);
    std::string FIELD(player_id, 5);
};

// The reply on all four "auth/" paths.
struct AuthResponse {
    MESSAGE(AuthResponse);
    ResultCode FIELD(result, 1);
    Optional<Bytes> FIELD(token, 2, SECRET);  // for the login at the game server
    std::string FIELD(account_id, 3);
    std::vector<LoginPlatform> FIELD(linked, 4);
};

// Links one more service to the account.
struct PlatformLinkRequest {
    // A service with its credential: the one record that belongs to `platform`.
    struct Auth {
        MESSAGE(Auth);
        LoginPlatform FIELD(platform, 1);
        Optional<GuestAuthRequest> FIELD(guest, 2);
        Optional<AppleAuthRequest> FIELD(apple, 3);
        Optional<FacebookAuthRequest> FIELD(facebook, 4);
        Optional<GoogleAuthRequest> FIELD(google, 5);
    };

    MESSAGE(PlatformLinkRequest);
    POSTED_TO("link", PlatformLinkResponse);
    std::string FIELD(account_id, 1);
    Optional<Auth> FIELD(current, 2);
    Optional<Auth> FIELD(link, 3);
};

// The reply: whether the service is linked.
struct PlatformLinkResponse {
    MESSAGE(PlatformLinkResponse);
    ResultCode FIELD(result, 1);
    LoginPlatform FIELD(expired_platform, 2);
};

}  // namespace protos
