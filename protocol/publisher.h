// The publishers' services: notices, web pages, reports about the installation, and the account reset.

#pragma once

#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Asks for the notices.
struct BrightvaleNoticeListRequest {
    MESSAGE(BrightvaleNoticeListRequest);
    POSTED_TO("brightvale/notice/list", BrightvaleNoticeListResponse);
    std::string FIELD(os, 1);
    std::string FIELD(lang, 2);
    std::string FIELD(lang_culture, 3);
    std::string FIELD(timezone_id, 4);
    int FIELD(timezone_offsetsec, 5);
};

// The reply: the notices as JSON.
struct BrightvaleNoticeListResponse {
    MESSAGE(BrightvaleNoticeListResponse);
    ResultCode FIELD(result, 1);
    std::string FIELD(json, 2);
};

// Asks for the coupon page.
struct BrightvaleInGameCouponURLRequest {
    MESSAGE(BrightvaleInGameCouponURLRequest);
    POSTED_TO("brightvale/coupon/url", BrightvaleInGameCouponURLResponse);
    std::string FIELD(os, 1);
    std::string FIELD(lang_culture, 2);
};

// The reply: its address.
struct BrightvaleInGameCouponURLResponse {
    MESSAGE(BrightvaleInGameCouponURLResponse);
    ResultCode FIELD(result, 1);
    std::string FIELD(url, 2);
};

// Asks for the customer service page.
struct BrightvaleInGameCustomerServiceURLRequest {
    MESSAGE(BrightvaleInGameCustomerServiceURLRequest);
    POSTED_TO("brightvale/ingamecs/url", BrightvaleInGameCustomerServiceURLResponse);
    std::string FIELD(os, 1);
    std::string FIELD(clientVersion, 2);
    std::string FIELD(lang_culture, 3);
};

// The reply: its address.
struct BrightvaleInGameCustomerServiceURLResponse {
    MESSAGE(BrightvaleInGameCustomerServiceURLResponse);
    ResultCode FIELD(result, 1);
    std::string FIELD(url, 2);
};

// Resets the account.
struct BrightvaleResetMaraRequest {
    MESSAGE(BrightvaleResetMaraRequest);
    POSTED_TO("platform/resetmara", BrightvaleResetMaraResponse);
};

// The reply: whether it was reset.
struct BrightvaleResetMaraResponse {
    MESSAGE(BrightvaleResetMaraResponse);
    ResultCode FIELD(result, 1);
};

// Reports an installation.
struct BrightvaleInstallRequest {
    MESSAGE(BrightvaleInstallRequest);
    POSTED_TO("brightvale/installed", BrightvaleInstallResponse);
    std::string FIELD(install_uuid, 1, SECRET);
    std::string FIELD(os, 2);
    std::string FIELD(lang, 3);
    std::string FIELD(v, 4);
    std::string FIELD(iv, 5, SECRET);
    std::string FIELD(sk, 6, SECRET);
    std::string FIELD(country, 7);
    std::string FIELD(country_usim, 8);
};

// The reply: whether it was noted.
struct BrightvaleInstallResponse {
    MESSAGE(BrightvaleInstallResponse);
    ResultCode FIELD(result, 1);
};

// No path: reports what the player has agreed to.
struct BrightvaleAgreeRequest {
    MESSAGE(BrightvaleAgreeRequest);
    std::string FIELD(session_token, 1, SECRET);
    bool FIELD(terms, 2);
    bool FIELD(privacy, 3);
    bool FIELD(push, 4);
    bool FIELD(night_push, 5);
};

// The reply: whether it was noted.
struct BrightvaleAgreeResponse {
    MESSAGE(BrightvaleAgreeResponse);
    ResultCode FIELD(result, 1);
};

// No path: passes a call on to the banner service.
struct BrightvaleBannerForwardRequest {
    MESSAGE(BrightvaleBannerForwardRequest);
    std::string FIELD(path, 1);
    Optional<Bytes> FIELD(param, 2);
};

// The reply: that service's answer.
struct BrightvaleBannerForwardResponse {
    MESSAGE(BrightvaleBannerForwardResponse);
    ResultCode FIELD(result, 1);
    Optional<Bytes> FIELD(response, 2);
};

// No path: passes a call on to the board service.
struct BrightvaleBBSForwardRequest {
    MESSAGE(BrightvaleBBSForwardRequest);
    std::string FIELD(path, 1);
    Optional<Bytes> FIELD(param, 2);
};

// The reply: that service's answer.
struct BrightvaleBBSForwardResponse {
    MESSAGE(BrightvaleBBSForwardResponse);
    ResultCode FIELD(result, 1);
    Optional<Bytes> FIELD(response, 2);
};

// No path: names the player's account with the second publisher.
struct TillonizeRequest {
    MESSAGE(TillonizeRequest);
    std::string FIELD(tilloid, 1);
};

// The reply: whether it was noted.
struct TillonizeResponse {
    MESSAGE(TillonizeResponse);
    ResultCode FIELD(result, 1);
};

}  // namespace protos
