/*
 * Holds requests of several unrelated kinds, from a login to shop counts and story rewards. Some
 * check local state or the tables first and may end without sending, while others are thin fronts
 * for a fuller request of the same family. Where a reply changes the player's state, this happens
 * in its handler, so a refused request leaves that state as it was.
 */
#include "net/dormant/requests.h"

#include "base/log.h"
#include "base/numbers.h"
#include "core/settings/current_bundle_version.h"
#include "data/local_game_data.h"
#include "net/deltas.h"
#include "net/goods/shop_requests.h"
#include "net/http_req_mgr.h"
#include "net/send.h"
#include "platform/device/prefs.h"
#include "protocol/login.h"
#include "protocol/progress.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"

using namespace protos;
using GameData::ShopType;
using enum GameData::ShopType;

namespace {

constexpr ShopType STANDARD_SHOPS[] = {SHOP_DIAMOND, SHOP_ARTI_P, SHOP_ARENA, SHOP_ARENA_SKIN, SHOP_CRUSADE};
// With the counts of so many shops at hand, the standard ones are taken to be among them.
constexpr size_t ENOUGH_KNOWN_SHOPS = 6;

constexpr std::string_view GAME_SERVER_URL_KEY = "GAME_SERVER_URL";

}  // namespace

Request<int64_t> ReqLogin(std::string login_id, std::string password) {
    // Cookies are cleared before sending, so that none from the former session go along with the
    // login.
    Http::ClearCookies();
    const LoginGlobalRequest request{.loginid = login_id,
                                     .password = std::move(password),
                                     .version = std::string(CurrentBundleVersion::bundleVersion)};
    return Send(request, [login_id](LoginGlobalResponse& reply) {
        // The session is opened before the login id and nickname are written, so that they land in
        // the new user's state.
        GlobalApp::inst()->OpenSession(reply.userid);
        LocalData().m_login_id = Player().m_user_info.m_login_id = login_id;
        LocalData().Save();
        Player().profile().nickname = reply.nick;
        Prefs::SetText(GAME_SERVER_URL_KEY, Player().m_server_urls.GameServerUrl());
        HttpReqMgr::inst()->m_b_req_full_lobby = false;
        GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_FIRST_LOGIN, true);
        return reply.userid;
    });
}

Request<bool> ReqCheckMail() {
    return Send(LobbyRequest{.quick = true}, [](LobbyResponse& reply) {
        // One kind of mail is enough. A reply without news is read as an empty one and answers
        // false.
        return OrEmpty(reply.news).normal > 0 || OrEmpty(reply.news).permanent > 0;
    });
}

Request<> ReqShopInfo() {
    ShopCounts& counts = Player().m_shop;
    std::vector<ShopType> unknown;
    for (const ShopType type : STANDARD_SHOPS) {
        if (!counts.Find(type)) unknown.push_back(type);
    }
    // Just the missing types are asked for: with four shops known and SHOP_ARENA missing, that one
    // alone is sent. With six or more counts held nothing is sent, even if a type was not found.
    if (unknown.empty() || counts.m_l_bought_info.size() >= ENOUGH_KNOWN_SHOPS) return Request<>::Done();
    return ReqShopInfo(std::move(unknown));
}

Request<> ReqLimitShopReset(LimitShopType shop, int dia, int has_dia) {
    const auto apply = [=](LimShopResetResponse& reply) {
        Player().m_shop.SetLimitShop(shop, OrEmpty(reply.info));
        Player().wallet().ApplyRemainDia(reply.dia);
    };
    // A refusal is logged with its result, and neither the shop nor the wallet is touched.
    const auto refused = [](const LimShopResetResponse& reply) {
        Log::Error("ReqLimitShopReset Error, Result : {0}", reply.result);
    };
    return Send(LimShopResetRequest{.limshop_id = NumberOf(shop), .dia = dia, .has_dia = has_dia}, apply, refused);
}

Request<InventoryDelta> ReqStoryComplete(std::string_view story_id) {
    const int save_point = Tables().GetStorySavePoint(story_id);
    // Save point 0 means that the story has none. The refusal names the path that the request
    // would have used, as if the server had turned it down.
    if (save_point == 0) return Request<InventoryDelta>::Refused(ResultCode::BAD_REQUEST, StoryRewardRequest::PATH);
    return Send(StoryRewardRequest{.id = save_point}, [=](StoryRewardResponse& reply) {
        ApplyDeltas(reply, reply.reward);
        Player().m_save_points.UpdateStoryId(save_point);
        // Read after the deltas were applied, so the answer holds the goods as cut to the room
        // there was.
        return OrEmpty(reply.reward);
    });
}

Request<BlobRecords> ReqBlobReadOnlyOne(std::string key) {
    // The single key becomes a list of one, so the caller gets the same kind of records as for
    // several keys.
    return ReqBlobReadOnlyMultiple({std::move(key)});
}
