// The requests that change characters, artifacts, runes and items.
#include "net/characters/character_requests.h"
#include "net/characters/rune_requests.h"
#include "net/goods/item_requests.h"
#include "protocol/artifact.h"
#include "protocol/item.h"
#include "protocol/rune.h"
#include "tests/support/game/game_test.h"

namespace {

using namespace protos;
using GameData::ArtifactType;
using testing::Contains;

// Checks that growing, locking, equipping, recycling, using and selling send the right request and
// leave the player's state as the reply says. A test scripts a reply, awaits the request, then
// looks at the body that was sent and at the roster, runes, inventory and wallet. Balances in
// replies are new totals, while inventory changes are lists of what came and went. A reply may
// leave its gold at 0, so several tests check when the wallet may believe that number. The
// starting gold is the base of these sums.
constexpr int64_t GOLD = 1000;

// The tests share two characters, 901 to be changed and 902 to be used up, and two runes of the
// same number.
class GrowthRequests : public GameTest {
protected:
    // The lobby has to be entered first, because its reply fills the same wallet and lists that
    // are set up here.
    GrowthRequests() {
        EnterLobby();
        Player().wallet().SetGold(GOLD);
        wren = Player().roster.CreateCharInfo(1, 901, false, 1, 0);
        Player().roster.CreateCharInfo(3, 902, true, 1, 0);
        for (int id : {41, 42}) Player().runes.AddInvenRune({.id = id, .no = 11, .stat = Rune::Stat::AP_PER});
    }

    static InventoryDelta Taken(const char* rcode, int quantity) {
        return {.item_removed = {{.item_id = rcode, .quantity = quantity}}};
    }
    static Own::Wallet& Wallet() { return Player().wallet(); }

    // Character 901, held from the start. Updates must go into this same object, or the tests
    // would go on reading old values.
    CharRef wren;
};

TEST_F(GrowthRequests, ACharacterGrowsAndGoldIsTakenOnlyWhenItWasAskedFor) {
    const Character raised{.id = 901, .level = 5, .exp = 300, .star = 1};
    // Both replies say 900 gold. At price 0 the wallet keeps its 1000, and at price 100 it takes
    // the 900.
    for (const int price : {0, 100}) {
        game.Script<CharExpUpRequest>({.verbose = {{.char_ = raised, .quality = 1}}, .gold = 900});
        EXPECT_EQ(Await(ReqCharExpUp({{.char_id = 901}}, price, GOLD))->at(0).quality, 1);
        EXPECT_EQ(Wallet().gold(), GOLD - price);
    }
    EXPECT_EQ(wren->m_n_level, 5);

    // The reply names no gold, and the 900 from before must stay. Character 902 is used up and has
    // to leave the roster.
    game.Script<CharStarUpRequest>(
        {.removed = InventoryDelta{.char_removed = {902}}, .upgraded = Character{.id = 901, .level = 1, .star = 2}});
    Await(ReqCharStarUp(901, 2, false, {902}));
    EXPECT_TRUE(wren->m_n_star == 2 && !Player().roster.Find(902) && Wallet().gold() == 900);
    EXPECT_THAT(LocalData().m_l_analytics_names, Contains("EVT_FIRST_CHAR_STARUP"));
}

TEST_F(GrowthRequests, AnAwakeningNamesAVictimOrAnItem) {
    // The item is passed in both rounds, but only one price may be sent: with victim 902 the item
    // goes out empty, and with victim 0 the item is named.
    for (const int64_t victim : {902, 0}) {
        game.Script<CharAwakenRequest>({.updated = Character{.id = 901, .star = 1, .awaken = 1}});
        Await(ReqCharAwaken(901, 1, victim, "CHAR_SKILL_BOOK:1"));
        EXPECT_EQ(Sent<CharAwakenRequest>().param_->victim, victim);
        EXPECT_EQ(Sent<CharAwakenRequest>().param_->item, victim ? "" : "CHAR_SKILL_BOOK:1");
    }
    EXPECT_EQ(wren->m_n_awaken, 1);
}

TEST_F(GrowthRequests, LocksChangeOnlyOnSuccess) {
    // A refusal must leave the lock as it was, so the flag may change only after the reply.
    game.Script<CharLockRequest>({.result = ResultCode::CHAR_OWNED});
    EXPECT_EQ(Await(ReqCharLock({901}, {902})).Code(), ResultCode::CHAR_OWNED);
    EXPECT_FALSE(wren->m_b_lock);
    // A reply may keep its revision to itself.
    Player().m_inven_revision = 6;
    game.Script<CharLockRequest>({});
    Await(ReqCharLock({901}, {902}));
    EXPECT_TRUE(wren->m_b_lock && !Player().roster.Find(902)->m_b_lock);

    game.Script<RuneLockRequest>({.inven_rev = 7});
    // The call names just the rune. The body has to say that it becomes locked, and rune 41 must
    // stay as it is.
    Await(ReqRuneLock({42}));
    EXPECT_TRUE(Sent<RuneLockRequest>().params_.at(0).locked);
    EXPECT_TRUE(Player().runes.Find(42)->m_b_is_locked && !Player().runes.Find(41)->m_b_is_locked);
    EXPECT_EQ(Player().m_inven_revision, 7);
}

TEST_F(GrowthRequests, APieceGoesIntoASlotAndOutAgain) {
    Player().inventory.ResetInvenLists();
    Player().inventory.Add({"ARTI_ARM:1", 1});
    game.Script<CharArtiMountRequest>(
        {.mounted = Character{.id = 901, .star = 1, .artifacts = {{.id = 2, .star = 1, .slots = {1, 0, 0, 0, 0, 0}}}},
         .inven = Taken("ARTI_ARM:1", 1)});
    Await(ReqArtifactMount(901, ArtifactType::Armor, 0, 0, "ARTI_ARM:1"));
    auto sent = Sent<CharArtiMountRequest>();
    // Slots count from 0 in the client and from 1 in the request, and armor is artifact 2. A free
    // mount sends 0 as the gold at hand, and the 0 gold in its reply is not taken over.
    EXPECT_EQ(std::tie(sent.arti, sent.slot_no, sent.item_old, sent.has), std::tuple(2, 1, "", 0));
    EXPECT_EQ(wren->GetArtiMatchCount(ArtifactType::Armor), 1);
    EXPECT_FALSE(Player().inventory.m_b_arti_arm_noti_mark);
    EXPECT_EQ(Wallet().gold(), GOLD);

    game.Script<CharArtiMountRequest>({.gold = 700});
    // Without a new piece the slot is emptied. The old piece is looked up on the character, and as
    // 300 is to be paid, the gold at hand is sent along.
    Await(ReqArtifactMount(901, ArtifactType::Armor, 0, 300));
    sent = Sent<CharArtiMountRequest>();
    EXPECT_EQ(std::tie(sent.item_old, sent.item_new, sent.has), std::tuple("ARTI_ARM:1", "", GOLD));
    EXPECT_EQ(Wallet().gold(), 700);
    // The slots run from 0 to 5, so index 6 fails with no reply scripted for it.
    EXPECT_FALSE(Await(ReqArtifactMount(901, ArtifactType::Armor, 6, 0)));
}

TEST_F(GrowthRequests, AnArtifactGainsALevelAndAStar) {
    game.Script<CharArtiLevelUpRequest>(
        {.updated = Character{.id = 901, .star = 1, .artifacts = {{.id = 1, .lv = 2, .star = 1}}}});
    Await(ReqArtifactLvUp(901, ArtifactType::Weapon, 2));
    // This reply lists the armor alone. The weapon must keep the level 2 that it has just gained.
    game.Script<CharArtiStarUpRequest>(
        {.updated = Character{.id = 901, .star = 1, .artifacts = {{.id = 2, .lv = 1, .star = 2}}}});
    Await(ReqArtifactStarUp(901, ArtifactType::Armor, 2));
    EXPECT_EQ(Sent<CharArtiLevelUpRequest>().arti, 1);
    EXPECT_TRUE(wren->m_weapon.m_n_level == 2 && wren->m_armor.m_n_star == 2);
}

TEST_F(GrowthRequests, ARuneIsMountedEnchantedAndAwakened) {
    game.Script<RuneMountRequest>({.char_ = Character{.id = 901, .star = 1, .runes = {41}}});
    Await(ReqRuneMount(901, 1, 41, true));
    // Taken after mounting, so that the later rise comes from the better rune and not from putting
    // it on.
    const int score = wren->m_n_battle_score;

    game.Script<RuneEnchantRequest>({.rune = Rune{.id = 41, .enchant = 1}, .point = 5, .gold = 800});
    Await(ReqRuneEnchant(41));
    const auto sent = Sent<RuneEnchantRequest>();
    // The call gives only the rune's id. The next step, 0 + 1, and the gold and points it needs
    // are worked out by the client.
    EXPECT_EQ(std::tie(sent.want, sent.need_gold, sent.need_point), std::tuple(1, 200, 10));
    EXPECT_TRUE(Wallet().m_rune_point == 5 && Wallet().gold() == 800);

    game.Script<RuneAwakenRequest>(
        {.consumed = InventoryDelta{.rune_removed = {42}}, .rune = Rune{.id = 41, .awaken = 2, .enchant = 1}});
    Await(ReqRuneAwake(41, 42, 2));
    EXPECT_GT(wren->m_n_battle_score, score);
    // Rune 42 was consumed by the awakening, so there is nothing left to enchant.
    EXPECT_FALSE(Await(ReqRuneEnchant(42)));

    game.Script<RuneMountRequest>({});
    Await(ReqRuneMount(901, 1, 41, false));
    // Taking a rune off is sent as rune 0, although the call still names 41.
    EXPECT_EQ(Sent<RuneMountRequest>().rune_id, 0);
}

// The replies hold new totals. The artifact points stay 13 after two replies of 13 and do not
// become 26.
TEST_F(GrowthRequests, RecyclingSetsThePoints) {
    game.Script<CharRecycleRequest>({.inven = InventoryDelta{.char_removed = {901}}, .point = 11});
    game.Script<RuneRecycleRequest>({.removed = InventoryDelta{.rune_removed = {41}}, .point = 12});
    Await(ReqRecycleChar({901}));
    Await(ReqRuneRecycle({41}));
    // A count of 0 stands for the whole stack, here 5, and any other count is sent as it is.
    for (const int count : {0, 3}) {
        game.Script<CharArtiRecycleRequest>({.point = 13});
        Await(ReqArtiRecycle({{"ARTI_WPN:1", 5}}, count));
        EXPECT_EQ(Sent<CharArtiRecycleRequest>().param_.at(0).howmany, count ? count : 5);
    }
    EXPECT_EQ(std::tuple(Wallet().charStone(), Wallet().m_rune_point, Wallet().m_artifact_point),
              std::tuple(11, 12, 13));
    EXPECT_FALSE(Player().roster.Find(901) || Player().runes.Find(41));
}

TEST_F(GrowthRequests, CombiningTakesTheVeryLastGoldToo) {
    // Both replies carry 0 gold. At price 200 that can't be the true rest of 1000, so the wallet
    // keeps its gold; at price 1000 the 0 is believed.
    for (const auto& [price, left] : {std::pair<int64_t, int64_t>(200, GOLD), {GOLD, 0}}) {
        game.Script<ItemCombineRequest>(
            {.delta = InventoryDelta{.item_added = {{.item_id = "ARTIFACT_EXP:2", .quantity = 3}}}});
        EXPECT_EQ(Await(ReqItemCombine(1, {{"ARTIFACT_EXP:1", 2}}, 3, price))->item_id, "ARTIFACT_EXP:2");
        EXPECT_EQ(Wallet().gold(), left);
    }
    // Each combining takes 2 items and 3 are made, so 6 are sent.
    EXPECT_EQ(Sent<ItemCombineRequest>().items.at(0).howmany, 6);
}

TEST_F(GrowthRequests, ItemsAreUsedAndSoldAndRoomIsBought) {
    Player().inventory.ResetInvenLists();
    Player().inventory.Add({"CHAR_SBOX:1", 3});
    game.Script<ItemUseRequest>({.delta = Taken("CHAR_SBOX:1", 2)});
    EXPECT_EQ(Await(ReqInvenItemUse("CHAR_SBOX:1", 2, "CHAR:3"))->item_removed.size(), 1u);
    const auto used = Sent<ItemUseRequest>();
    // The request states the stock before use, 3, next to the 2 used. After that one box is left,
    // and selling it must remove the entry.
    EXPECT_EQ(std::tie(used.has, used.howmany, used.want->quantity), std::tuple(3, 2, 1));

    game.Script<ItemSellRequest>({.selled = Taken("CHAR_SBOX:1", 1), .gold = 1050});
    Await(ReqItemSell("CHAR_SBOX:1", 1, 1));
    EXPECT_TRUE(Wallet().gold() == 1050 && !Player().inventory.GetInvenItem("CHAR_SBOX:1"));

    const int room = Player().profile().m_n_total_char_inven_count;
    game.Script<InventoryBuyRequest>({.dia = 4});
    Await(ReqInvenBuy(GameData::ContentsType::GATE, 2));
    EXPECT_EQ(Sent<InventoryBuyRequest>().cost, 50);
    // Two steps of room add 20 places, 10 for each.
    EXPECT_EQ(Player().profile().m_n_total_char_inven_count, room + 20);
    EXPECT_EQ(Wallet().diamondTotal(), 4);
}

}  // namespace
