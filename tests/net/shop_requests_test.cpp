// The requests of the shops and of the stores that events open.
#include "net/goods/shop_requests.h"

#include "net/dormant/requests.h"
#include "net/events/event_store_requests.h"
#include "protocol/dungeon.h"
#include "tests/net/scripted_test.h"

namespace {

using namespace protos;
using testing::ElementsAre;
using ShopRequests = ScriptedTest;
using enum GameData::COST_TYPE;
using enum GameData::ShopType;

// Rows of the sample's schedule.
constexpr int PACKAGES = 6;
constexpr int LEVEL_UP_PACKAGE = 10;
constexpr int HOT_DEALS = 7;

TEST_F(ShopRequests, CountsAreFetchedOnceAndRaisedByPurchases) {
    // The ages lie on both sides of the daily reset: 15 hours ago still belongs to the current
    // day, 17 hours ago to the day before. Product 1 therefore keeps its 2 purchases, while the 4
    // of product 2 count as 0.
    const ShopInfoResponse counts{
        .details = {{.prod_id = 1, .bought = 2, .last = HoursAgo(15), .shop_id = "SHOP_DIAMOND"},
                    {.prod_id = 2, .bought = 4, .last = HoursAgo(17), .shop_id = "SHOP_DIAMOND"},
                    {.prod_id = 7, .bought = 1, .last = HoursAgo(1), .shop_id = "SHOP_ARENA"}}};
    Exchange(ASK(ReqShopInfo(SHOP_DIAMOND)), ShopInfoRequest{.shop_ids = {"SHOP_DIAMOND"}}, counts);
    // Asking with a list sends again although the counts have just come. The form for a single
    // shop, further down, is then a short cut.
    Exchange(ASK(ReqShopInfo(std::vector{SHOP_DIAMOND})), ShopInfoRequest{.shop_ids = {"SHOP_DIAMOND"}}, counts);
    EXPECT_EQ(Player().m_shop.Find(SHOP_DIAMOND)->BoughtCount(1), 2);
    EXPECT_EQ(Player().m_shop.Find(SHOP_DIAMOND)->BoughtCount(2), 0) << "that was yesterday";
    EXPECT_TRUE(IsShortCut(ReqShopInfo(SHOP_DIAMOND)));
    // SHOP_DIAMOND is left out because it has been fetched. SHOP_ARENA is still asked for,
    // although a row of it came with the first reply: a shop counts as fetched once it was asked
    // for, not because a row mentions it.
    Exchange(ASK(ReqShopInfo()),
             ShopInfoRequest{.shop_ids = {"SHOP_ARTI_P", "SHOP_ARENA", "SHOP_ARENA_SKIN", "SHOP_CRUSADE"}});
    // The last reply was empty, so a shop without rows must also be remembered as fetched, or this
    // call would send again.
    EXPECT_TRUE(IsShortCut(ReqShopInfo()));

    // The caller passes the 100 diamonds held, but not the price. The message carries the price of
    // a single piece, so 3 pieces at 30 take 90 and leave the 10 of the reply.
    Exchange(ASK(ReqShopBuy(SHOP_DIAMOND, 1, 100, DIA, 3)),
             ShopBuyRequest{.shop_id = "SHOP_DIAMOND", .prod_id = 1, .cost = 30, .has = 100, .howmany = 3},
             {.bought = Gift("GOLD:0", 5), .remains = 10});
    // The 2 fetched purchases and the 3 new ones make 5. The reply brings no count, so the client
    // must add them up itself.
    EXPECT_EQ(Player().m_shop.Find(SHOP_DIAMOND)->BoughtCount(1), 5);
    EXPECT_EQ(std::tuple(Purse().gold(), Purse().diamondTotal()), std::tuple(5, 10));
}

TEST_F(ShopRequests, APurchaseInAShopWhoseCountsAreUnknownIsStillApplied) {
    const GuildQuestDelta joined{.count = {{.event = GuildEventID::G_ARENA_JOIN, .count = 1}}};
    // No counts of SHOP_GUILD are held, so there is no entry to raise. The new balance and the
    // quest progress in the reply must be applied all the same.
    Exchange(ASK(ReqShopBuy(SHOP_GUILD, 11, 150, P_GUILD, 1)),
             ShopBuyRequest{.shop_id = "SHOP_GUILD", .prod_id = 11, .cost = 100, .has = 150, .howmany = 1},
             {.remains = 50, .guild_quest = joined});
    EXPECT_EQ(Purse().m_guild_point, 50);
    EXPECT_TRUE(Player().m_guild_quests.Find(2));
    EXPECT_FALSE(Player().m_shop.Find(SHOP_GUILD)) << "the counts are still to be fetched";
}

TEST_F(ShopRequests, ALimitedShopKeepsItsOffersAndTellsAllOfTheGold) {
    const LimShopInfo offers{.products = {{.product_id = 4}}};
    Exchange(ASK(ReqLimitShopInfo(LimitShopType::GOLD)), LimShopInfoRequest{.limshop_id = 2}, {.info = offers});
    EXPECT_EQ(Player().m_shop.GetLimitShop(LimitShopType::GOLD)->products.size(), 1u);

    const Item product{.item_id = "GRA:1", .quantity = 2};
    // The offer's values travel from the caller into the message, both the full and the reduced
    // price among them. The currency is not sent; it decides which balance the reply's remainder
    // replaces.
    Exchange(ASK(ReqLimitShopBuy(LimitShopType::GOLD, {4, product, 100, 80, 900, GOLD, 1})),
             LimShopBuyRequest{.limshop_id = 2,
                               .product_id = 4,
                               .product = product,
                               .fullcost = 100,
                               .cost = 80,
                               .has = 900,
                               .howmany = 1},
             {.remains = 5'000'000'000});
    // Five billion doesn't fit into 32 bits, so this fails if the balance is narrowed anywhere
    // between the reply and the purse.
    EXPECT_EQ(Purse().gold(), 5'000'000'000);

    Exchange(ASK(ReqLimitShopReset(LimitShopType::GOLD, 20, 50)),
             LimShopResetRequest{.limshop_id = 2, .dia = 20, .has_dia = 50}, {.dia = 30});
    EXPECT_EQ(Purse().diamondTotal(), 30);
    // A reset drops the old offers, and the reply brings no new ones, so the list stays empty
    // until the shop is fetched again.
    EXPECT_TRUE(Player().m_shop.GetLimitShop(LimitShopType::GOLD)->products.empty());

    ExpectRefusal("api/limshop/info", ASK(ReqLimitShopInfo(LimitShopType::DIA)));
    // Besides the code that its caller gets, this refusal leaves a line among the errors, which is
    // taken out here.
    EXPECT_THAT(TakeErrors(), ElementsAre("ReqLimitShopInfo Error, Result : EXPIRE_ERROR"));
}

TEST_F(ShopRequests, AnEventDungeonsShopIsPaidInItsPoints) {
    Player().m_dungeons.GetEventDungeonInfo(1).m_n_point = 90;
    Exchange(ASK(ReqDungeonShopInfo(1)), DungeonShopInfoRequest{.schedule_id = 1},
             {.shop = DungeonShopInfoResponse::Shop{.products = {{.id = 2, .buy = 1}}}});
    EXPECT_TRUE(IsShortCut(ReqDungeonShopInfo(1)));
    // The points held are no argument: the request reads the 90 from the dungeon's record.
    Exchange(ASK(ReqDungeonShopBuy(1, 2, 3, 20)),
             DungeonShopBuyRequest{.schedule_id = 1, .product_id = 2, .howmany = 3, .cost = 20, .has = 90},
             {.point = DungeonPoint{.point = 31}});
    // By the price, 90 - 3 * 20 would leave 30. The reply says 31, which shows that the server's
    // number is stored and not one the client has worked out.
    EXPECT_EQ(Player().m_dungeons.GetEventDungeonInfo(1).m_n_point, 31);
    EXPECT_EQ(Player().m_shop.Find(SHOP_EVENT, 1)->BoughtCount(2), 4);
}

TEST_F(ShopRequests, AnEventsShopTellsTheBalanceOfItsOwnCurrenciesOnly) {
    Exchange(ASK(ReqEventShopInfo({4})), EventShopInfoRequest{.schedule_id = {4}},
             {.bought = {{.schedule_id = 4, .shop_id = 1, .count = 1}}});
    // Each reply says that 7 remain, but that is stored just for the event currency that was
    // really paid with. A cost of 0 leaves the balance alone, and so does a payment in diamonds,
    // which this reply must not overwrite.
    const std::tuple<GameData::COST_TYPE, int, int> cases[] = {{P_EVENT_2, 60, 7}, {P_EVENT_3, 0, 0}, {DIA, 60, 0}};
    for (const auto& [currency, cost, balance] : cases) {
        Exchange(ASK(ReqEventShopBuy(4, 1, cost, 99, currency, 2)),
                 EventShopBuyRequest{.schedule_id = 4, .shop_id = 1, .cost = cost, .has = 99, .howmany = 2},
                 {.remains = 7});
        EXPECT_EQ(Purse().Balance(currency), balance) << NameOf(currency);
    }
    // The one fetched purchase and three times 2 make 7: the count rises even in the cases where
    // no balance was stored.
    EXPECT_EQ(Player().m_stores.ShopDeal(4, 1).m_n_count, 7);
}

TEST_F(ShopRequests, ATradeNamesWhatIsHeldOfEachMaterial) {
    Player().inventory.Add({"GRA:1", 9});
    // The amounts of the materials are those of a single trade and are not multiplied by the 3
    // trades. What is held is looked up in the inventory, so a material that the player lacks goes
    // out with the default of 0.
    Exchange(ASK(ReqEventTradeBuy(4, 1, {{"GRA:1", 2}, {"EVENT_ITEM:1", 5}}, 3)),
             EventTradeBuyRequest{
                 .schedule_id = 4,
                 .trade_id = 1,
                 .items = {{.item_id = "GRA:1", .howmany = 2, .has = 9}, {.item_id = "EVENT_ITEM:1", .howmany = 5}},
                 .howmany = 3});
    EXPECT_EQ(Player().m_stores.TradeDeal(4, 1).m_n_count, 3);
    Exchange(ASK(ReqEventTradeInfo({4})), EventTradeInfoRequest{.schedule_id = {4}},
             {.traded = {{.schedule_id = 4, .trade_id = 1, .count = 1}}});
    // A fetched count replaces the one kept by the client: 1, not 3 + 1.
    EXPECT_EQ(Player().m_stores.TradeDeal(4, 1).m_n_count, 1);
}

TEST_F(ShopRequests, ThePopUpStoresAreCountedPackagesFirst) {
    EventStores& stores = Player().m_stores;
    // This purchase is known to the client alone. The refresh must drop it, as the list of counts
    // below shows.
    stores.CountPurchase(PACKAGES, "stale");
    // Schedule rows are numbered from 1, the vector from 0. The daily reset is what makes the
    // package bought 17 hours ago count as 0 below.
    Tables().m_event_schedule.Rows()[PACKAGES - 1].reset_type = ResetTimeType::DAILY;

    // One refresh sends two messages. Exchange scripts and checks the second, so the reply to the
    // first has to be ready before it.
    game.Script<PackageShopInfoRequest>(
        {.bought = {{.schedule_id = PACKAGES, .package = "today", .bought = 1, .last_bought_at = HoursAgo(15)},
                    {.schedule_id = PACKAGES, .package = "yesterday", .bought = 1, .last_bought_at = HoursAgo(17)}}});
    Exchange(ASK(RefreshPopupStoreBuyCount()), HotdealShopInfoRequest{.schedule_ids = {HOT_DEALS}},
             {.bought = {{.schedule_id = HOT_DEALS, .product_id = 305, .bought = 2}}});
    EXPECT_THAT(Sent<PackageShopInfoRequest>().schedule_ids, ElementsAre(PACKAGES, LEVEL_UP_PACKAGE));
    std::vector<std::string> counts;
    for (const auto& entry : stores.m_l_bought_package_infos)
        counts.push_back(Text::Fill("{0} {1}", entry.package, entry.bought));
    // A package whose count has lapsed stays listed with 0, and a hot deal is listed under its
    // product number written as text.
    EXPECT_THAT(counts, ElementsAre("today 1", "yesterday 0", "305 2"));

    ExpectRefusal(PackageShopInfoRequest::PATH, ASK(RefreshPopupStoreBuyCount()));
    // When the packages are refused, the hot deals are not asked for any more, so a single request
    // has gone out.
    EXPECT_EQ(http.TakeRequests().size(), 1u);
    // After 31 days there is no pop-up store left to ask about, and the refresh succeeds without
    // sending.
    local.Skip(31 * 24);
    EXPECT_TRUE(IsShortCut(RefreshPopupStoreBuyCount()));
}

TEST_F(ShopRequests, AnOfferCostsDiamondsGoldOrElseArenaPoints) {
    Purse().ApplyRemainDia(300);
    Purse().m_arena_point = 40;
    // The replies bring no balance, so the second round again sends 300 as held. The count reaches
    // 2 although both replies say 1 in cur: purchases are added up.
    for (int time = 0; time < 2; ++time) {
        Exchange(ASK(ReqPackageBuy(PACKAGES, "box", 200, DIA)),
                 PackageShopBuyRequest{.schedule_id = PACKAGES, .package = "box", .cost = 200, .has = 300}, {.cur = 1});
    }
    EXPECT_EQ(Player().m_stores.FindPackage("box")->bought, 2);

    const Item cost{.item_id = "P_GUILD", .quantity = 15};
    // P_GUILD is neither diamonds nor gold, so the 40 arena points are sent as what is held, and
    // the 25 that remain are stored there too.
    Exchange(ASK(ReqHotDealBuy(HOT_DEALS, 305, cost, P_GUILD)),
             HotdealShopBuyRequest{.schedule_id = HOT_DEALS, .product_id = 305, .cost = cost, .has = 40},
             {.remains = 25});
    EXPECT_EQ(Purse().m_arena_point, 25);
    EXPECT_EQ(Player().m_stores.FindPackage("305")->bought, 1);
}

TEST_F(ShopRequests, EachTellsItsCallerOfARefusal) {
    // The purse is filled before the first refusal because each check compares the player before
    // and after. With nothing in it, a balance wrongly set to 0 would go unnoticed.
    Purse().ApplyRemainDia(300);
    Purse().SetGold(300);
    ExpectRefusal("api/shop/info", ASK(ReqShopInfo()));
    ExpectRefusal("api/shop/buy", ASK(ReqShopBuy(SHOP_DIAMOND, 1, 300, DIA, 1)));
    ExpectRefusal("api/dungeon/shop/info", ASK(ReqDungeonShopInfo(1)));
    ExpectRefusal("api/dungeon/shop/buy", ASK(ReqDungeonShopBuy(1, 2, 1, 20)));
    ExpectRefusal("api/event/shop/event/buy", ASK(ReqEventShopBuy(4, 1, 60, 300, GOLD, 1)));
    ExpectRefusal("api/event/trade/buy", ASK(ReqEventTradeBuy(4, 1, {}, 1)));
    ExpectRefusal("api/event/shop/package/buy", ASK(ReqPackageBuy(PACKAGES, "box", 200, GOLD)));
    ExpectRefusal("api/event/shop/hotdeal/buy", ASK(ReqHotDealBuy(HOT_DEALS, 1, {}, GOLD)));
    EXPECT_TRUE(Player().m_shop.m_l_bought_info.empty() && Player().m_stores.m_l_bought_package_infos.empty());
}

}  // namespace
