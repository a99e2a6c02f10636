/*
 * Has the server answer twice with offers whose refresh time is already a second past, and counts
 * the requests. Only one may have gone out after five seconds, and three after thirty: stale
 * offers are asked for again, but not in a tight loop.
 */
#include <gtest/gtest.h>

#include "base/utility_time.h"
#include "protocol/result_codes.h"
#include "protocol/shop.h"
#include "tests/drive/driver.h"

TEST(LimitShop, OffersThatAreOldAsTheyComeAreAskedForAgainAfterAWhile) {
    Driver player;
    player.Enter("veteran");
    const protos::Timestamp past{.seconds = static_cast<int>(UtilityTime::curUnixTime()) - 1};
    for (int i = 0; i < 2; ++i) {
        player.local.server.game.Script<protos::LimShopInfoRequest>(
            {.info = protos::LimShopInfo{.next_refresh = past}});
    }
    player.Play(R"(tap btn_shop
                   tap btn_limited
                   wait 5
                   expect sent api/limshop/info times 1
                   wait 25
                   expect sent api/limshop/info times 3
                   tap grp_goods_0/btn_buy
                   expect text "Buy "
                   tap btn_cancel)");
    player.Finish();
}
