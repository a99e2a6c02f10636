/*
 * Checks three small calculations of the shop: how many of a product one purchase may take, how
 * long its count lasts, and what a discounted offer costs. They need no screen; products are
 * filled in by hand.
 */
#include "features/common/shop_goods.h"

#include "features/shop/limit_offer_slot.h"
#include "tests/state/player_test.h"

namespace {

using ShopGoodsTest = PlayerTest;

TEST_F(ShopGoodsTest, OnePurchaseTakesWhatIsLeftAndCanBePaid) {
    const struct {
        int price, limit, bought, balance, most;
    } CASES[] = {{10, 5, 2, 100, 3}, {10, 5, 2, 19, 1}, {10, 0, 7, 125, 12}, {0, 5, 2, 0, 3}, {0, 0, 0, 100, 1}};
    // With 5 allowed and 2 bought, 3 are left, but a balance of 19 pays for one. A limit of 0
    // means no limit, so 125 buys 12. A free product has no price to divide by: it gives the 3
    // that are left, or one if nothing limits it.
    for (const auto& [price, limit, bought, balance, most] : CASES) {
        ShopProduct product;
        product.price = price;
        product.limit = limit;
        product.bought = bought;
        EXPECT_EQ(product.MostToBuy(balance), most) << price << " " << limit << " " << balance;
    }
}

// The counts are dropped by the month, so an earlier end would raise its notice for ever.
TEST_F(ShopGoodsTest, EveryLongPeriodCountsDownToTheEndOfTheMonth) {
    ShopProduct product;
    product.last_bought_time = UtilityTime::ConvertToUnixTimestamp(DateTime(2026, 3, 2));
    product.reset = ResetTimeType::MONTHLY;
    const int64_t monthly = product.TimeToReset().Days();
    for (const ResetTimeType reset :
         {ResetTimeType::HALF_MONTHLY, ResetTimeType::HALF_MONTH, ResetTimeType::ONE_WEEK}) {
        product.reset = reset;
        EXPECT_EQ(product.TimeToReset().Days(), monthly);
    }
}

TEST(LimitOffer, ADiscountIsRoundedDown) {
    // For 37 at 30 percent off the exact cost is 25.9, and 25 is charged.
    EXPECT_EQ(GetDiscountCost(1000, 15), 850);
    EXPECT_EQ(GetDiscountCost(37, 30), 25);
    EXPECT_EQ(GetDiscountCost(37, 0), 37);
    EXPECT_EQ(GetDiscountCost(37, 100), 0);
}

}  // namespace
