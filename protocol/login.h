// Logging in at the game server, and the making and ending of accounts.

#pragma once

#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Starts a session with the authentication server's token.
struct LoginPlatformRequest {
    MESSAGE(LoginPlatformRequest);
    POSTED_TO("kelv/login/platform", LoginPlatformResponse);
    Optional<Bytes> FIELD(token, 1, SECRET);
};

// The reply: the player's id; the session itself rides on cookies.
struct LoginPlatformResponse {
    MESSAGE(LoginPlatformResponse);
    ResultCode FIELD(result, 1);
    int64_t FIELD(userid, 2);
};

// The developers' login by name and password.
struct LoginGlobalRequest {
    // Describes the device. No field carries it.
    struct device {
        MESSAGE(device);
        std::string FIELD(os, 1);
        std::string FIELD(lang, 2);
        std::string FIELD(market_binary_version, 3);
        std::string FIELD(store, 4);
        std::string FIELD(device_model, 5);
        std::string FIELD(referrer, 6);
        std::string FIELD(adid, 7, SECRET);
        std::string FIELD(idfa, 8, SECRET);
        std::string FIELD(install_uuid, 9, SECRET);
        std::string FIELD(os_version, 10);
    };

    MESSAGE(LoginGlobalRequest);
    POSTED_TO("kelv/login/global", LoginGlobalResponse);
    std::string FIELD(loginid, 1);
    std::string FIELD(password, 2, SECRET);
    std::string FIELD(token, 3, SECRET);
    std::string FIELD(version, 4);
};

// The reply: the player's id and nickname.
struct LoginGlobalResponse {
    MESSAGE(LoginGlobalResponse);
    ResultCode FIELD(result, 1);
    int64_t FIELD(userid, 2);
    bool FIELD(first_login, 3);
    std::string FIELD(nick, 4);
};

// No path: a login by name and password.
struct LoginRequest {
    MESSAGE(LoginRequest);
    std::string FIELD(loginid, 1);
    std::string FIELD(password, 2, SECRET);
    std::string FIELD(token, 3, SECRET);
    std::string FIELD(version, 4);
};

// The reply: the player's id.
struct LoginResponse {
    MESSAGE(LoginResponse);
    ResultCode FIELD(result, 1);
    int64_t FIELD(userid, 2);
};

// No path: creates a player.
struct MakeNewUserRequest {
    // Describes the device.
    struct device {
        MESSAGE(device);
        std::string FIELD(os, 1);
        std::string FIELD(lang, 2);
        std::string FIELD(market_binary_version, 3);
        std::string FIELD(store, 4);
        std::string FIELD(device_model, 5);
        std::string FIELD(referrer, 6);
        std::string FIELD(adid, 7, SECRET);
        std::string FIELD(idfa, 8, SECRET);
        std::string FIELD(install_uuid, 9, SECRET);
        std::string FIELD(os_version, 10);
    };

    MESSAGE(MakeNewUserRequest);
    std::string FIELD(nickname, 1);
    bool FIELD(dry_run, 2);
    Optional<device> FIELD(device_info, 3);
    std::string FIELD(tillo_id, 4);
};

// The reply: the new player's id.
struct MakeNewUserResponse {
    MESSAGE(MakeNewUserResponse);
    ResultCode FIELD(result, 1);
    int64_t FIELD(userid, 2);
};

// Withdraws the account.
struct QuitRequest {
    MESSAGE(QuitRequest);
    POSTED_TO("brightvale/quit", QuitResponse);
};

// The reply: whether it is withdrawn.
struct QuitResponse {
    MESSAGE(QuitResponse);
    ResultCode FIELD(result, 1);
};

// Takes the withdrawal back.
struct UnquitRequest {
    MESSAGE(UnquitRequest);
    POSTED_TO("brightvale/unquit", UnquitResponse);
};

// The reply: whether the account is restored.
struct UnquitResponse {
    MESSAGE(UnquitResponse);
    ResultCode FIELD(result, 1);
};

// No path: resets the account.
struct ResetMaraPlatformRequest {
    MESSAGE(ResetMaraPlatformRequest);
};

// The reply: whether it was reset.
struct ResetMaraPlatformResponse {
    MESSAGE(ResetMaraPlatformResponse);
    ResultCode FIELD(result, 1);
};

}  // namespace protos
