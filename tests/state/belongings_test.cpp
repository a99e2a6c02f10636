// Items, characters and runes, and the stats that follow from them.
#include "protocol/deltas.h"
#include "state/characters/char_stats.h"
#include "state/dormant/records.h"
#include "tests/state/player_test.h"

namespace {

using namespace GameData;
using protos::InventoryDelta;
using testing::ElementsAre;
using testing::SizeIs;
using RuneStat = protos::Rune::Stat;

constexpr int WREN = 1, BRAM = 3, THORNLING = 101;
constexpr int ARIES_R = 11, ARIES_SR = 12, ARIES_SSR = 13, TAURUS_R = 21;

std::vector<protos::Item> Items(std::initializer_list<ItemInfo> amounts) {
    std::vector<protos::Item> items;
    for (const ItemInfo& one : amounts) items.push_back({.item_id = one.m_rcode, .quantity = one.m_n_quantity});
    return items;
}

class Belongings : public PlayerTest {
protected:
    // Takes a copy and returns it as ApplyInvenDelta left it, since that call cuts the delta down
    // to what was really gained.
    static InventoryDelta Apply(InventoryDelta delta) {
        Player().ApplyInvenDelta(delta);
        return delta;
    }
    static int Held(std::string_view rcode) { return Player().inventory.GetInvenItemAmount(rcode); }
    // Wren with these pieces and runes. At level 1 with one star she has 110 AP and 620 HP.
    static protos::Character Wren(std::vector<int> armor = {}, std::vector<int64_t> runes = {}) {
        // The id is 5 each time, so applying another Wren changes the one already in the roster.
        // The first artifact is her weapon and the second her armour, whose slots take character
        // numbers. Runes are given by instance id, with 0 for an empty place.
        return {.id = 5,
                .no = WREN,
                .level = 1,
                .star = 1,
                .artifacts = {{.id = 1, .lv = 1, .star = 1}, {.id = 2, .lv = 1, .star = 1, .slots = armor}},
                .runes = runes};
    }
};

TEST_F(Belongings, ADeltaReachesWalletCountersItemsSkinsRunesAndCharacters) {
    std::vector<ItemCategory> told;
    StateHooks::on_currency_changed.Add(app.Get(), [&](ItemCategory currency) { told.push_back(currency); });
    Player().m_inven_revision = 3;
    Apply({.revision = 4,
           .item_added = Items({{"GOLD:0", 100},
                                {"P_GUILD:0", 7},
                                {"STAMINA:0", 5},
                                {"GRA:1", 2},
                                {"SKIN:501", 1},
                                {"DIA:0", 9},
                                {"CHAR:1", 1},
                                {"NONSENSE:1", 1}}),
           .item_removed = Items({{"GOLD:0", 30}}),
           .char_added = {{.char_no = BRAM, .char_id = 8, .star = 6, .level = 1},
                          {.char_no = THORNLING, .char_id = 9, .level = 1}},
           .rune_added = {{.id = 40, .no = ARIES_R, .stat = RuneStat::AP_PER}},
           .tl_addremoved = {{.item = protos::Item{.item_id = "TL_SOUL:0"}, .after = 3}}});
    EXPECT_EQ(Player().m_inven_revision, 4);
    // GOLD is told twice, as it is both added and removed. DIA comes first although it was sent
    // after GOLD, so the order of the delta is not the order of the calls.
    EXPECT_THAT(told, ElementsAre(ItemCategory::DIA, ItemCategory::GOLD, ItemCategory::GOLD));
    EXPECT_EQ(Player().HeldAmount("GOLD:0"), 70);
    EXPECT_EQ(Player().wallet().m_guild_point, 7);
    EXPECT_EQ(Player().wallet().m_soul_point.m_n_point, 3);
    EXPECT_EQ(Player().stamina().m_n_server_last_value, 5);
    // Only GRA:1 ends up in the item list. Currencies and points have their own counters, the skin
    // goes to the skins, and the other codes add no item.
    EXPECT_THAT(Player().inventory.m_l_inven_items, SizeIs(1));
    EXPECT_TRUE(Player().inventory.m_b_material_noti_mark && Player().runes.m_b_rune_mark && Player().skins.Owns(501));
    // The star is the table's, and what is not in the album is gained but not listed.
    EXPECT_EQ(Player().roster.Find(8)->m_n_star, 2);
    EXPECT_TRUE(Player().roster.FindCharGain(THORNLING) && !Player().roster.Find(9));
}

TEST_F(Belongings, TheDeltaShowsOnlyWhatThereWasRoomFor) {
    Apply({.item_added = Items({{"GRA:1", 9990}})});
    // An item stops at 9999, so 9990 leaves room for 9 of the 20, and the delta is changed to say
    // so. Once full, the next entry is dropped from the delta altogether.
    EXPECT_EQ(Apply({.item_added = Items({{"GRA:1", 20}})}).item_added.at(0).quantity, 9);
    EXPECT_TRUE(Apply({.item_added = Items({{"GRA:1", 5}})}).item_added.empty());
    EXPECT_EQ(Held("GRA:1"), 9999);
}

TEST_F(Belongings, TakingNeverGives) {
    // Takes 5 of 2, and a potion and a skin that aren't held. The amount stops at nothing instead
    // of going below zero, and two of the three takings are reported.
    Apply({.item_added = Items({{"GRA:1", 2}}),
           .item_removed = Items({{"GRA:1", 5}, {"POTION_EXP:1", 1}, {"SKIN:501", 1}})});
    EXPECT_THAT(TakeErrors(), SizeIs(2));
    EXPECT_TRUE(Player().inventory.m_l_inven_items.empty() && Player().skins.m_l_own_skin.empty());
}

TEST_F(Belongings, TheSoulStoneMarkFollowsTheRecipe) {
    // A reference to the live mark, so each check below sees its present value.
    const bool& mark = Player().inventory.m_b_soulstone_noti_mark;
    // 29 stones are one short. The next one makes 30 and sets the mark, and taking them away
    // clears it again.
    Apply({.item_added = Items({{"CHAR_S:20", 29}, {"ARTIFACT_EXP:1", 2}})});
    EXPECT_FALSE(mark);
    Apply({.item_added = Items({{"CHAR_S:20", 1}})});
    EXPECT_TRUE(mark);
    Apply({.item_removed = Items({{"CHAR_S:20", 30}})});
    EXPECT_FALSE(mark);
}

TEST_F(Belongings, ASkinIsWornByAllOfAKindAlsoThoseWhoComeLater) {
    Player().skins.Add(501);
    const CharRef first = Gain(WREN, 5);
    // The last argument tells whether the skin is taken off: false puts it on, and true brings the
    // id back to 0.
    Player().skins.ApplySkin(WREN, 501, false);
    // Gained after the skin was put on, yet wears it from the start. The roster lists the newest
    // first.
    const CharRef second = Gain(WREN, 6);
    EXPECT_THAT(Player().roster.m_l_own_char_info, ElementsAre(second, first));
    EXPECT_TRUE(first->m_n_applied_skin_id == 501 && second->m_n_applied_skin_id == 501);
    Player().skins.ApplySkin(WREN, 501, true);
    EXPECT_EQ(second->m_n_applied_skin_id, 0);
}

TEST_F(Belongings, ArtifactsAndFateAddToTheStats) {
    const CharRef wren = Player().roster.CreateCharInfo(Wren());
    const int bare_score = wren->m_n_battle_score;
    // 2% for the star and 0.5% for the level, toward zero.
    EXPECT_EQ(wren->GetAddedStat(Stat::AP), 2);
    // 2.5% of 620 HP is 15.5, cut to 15. Likewise 2.5% of 110 AP is 2.75, cut to 2.
    EXPECT_EQ(wren->GetAddedStat(Stat::HP), 15);

    // The same id as before, so wren stays valid and shows the new values after ApplyCharDelta.
    protos::Character grown = Wren({WREN, BRAM, 0, WREN, 0, 0});
    grown.awaken = 6;
    Player().roster.ApplyCharDelta(grown);
    EXPECT_THAT(GetArtifactDelta(*wren), SizeIs(2));
    // The 31 is 5% of 620 HP. It may be off by one, as the parts are rounded separately.
    EXPECT_NEAR(wren->GetAddedStat(Stat::HP), 15 + 31, 1);
    EXPECT_EQ(wren->GetAddedStat(Stat::DP), 5);
    // The fate of six awakenings is 2%, rounded up.
    EXPECT_EQ(wren->GetAddedStat(Stat::AP), 2 + 3);
    EXPECT_THAT(wren->m_b_char_fate, ElementsAre(false, true, false, false, false, false));
    EXPECT_GT(wren->m_n_battle_score, bare_score);
    EXPECT_THAT(wren->ArtifactSlotOrder(ArtifactType::Armor), ElementsAre(3, 0, 1, 2, 4, 5));
    EXPECT_TRUE(wren->CheckCharBusy(false));

    // Nothing else changes here, so it was the filled slots that made her busy.
    grown.artifacts.clear();
    Player().roster.ApplyCharDelta(grown);
    EXPECT_FALSE(wren->CheckCharBusy(false));
}

TEST_F(Belongings, RunesGiveMainStatsSubStatsAndSets) {
    // Runes 1 and 2 are TAURUS and the other four ARIES, which makes two sets. Only rune 3 is
    // awakened.
    for (int id = 1; id <= 6; ++id) {
        Player().runes.AddInvenRune(
            {.id = id, .no = id <= 2 ? TAURUS_R : ARIES_R, .stat = RuneStat::HP_PER, .awaken = id == 3 ? 3 : 0});
    }
    const CharRef wren = Player().roster.CreateCharInfo(Wren({}, {1, 2, 3, 4, 5, 6}));
    ASSERT_THAT(wren->m_l_rune_set, SizeIs(2));
    EXPECT_EQ(wren->m_l_rune_set[0].m_category, RuneCategory::ARIES);
    EXPECT_EQ(wren->m_n_set_skill, 30001);
    // The weapon, the first sub stat of the awakened rune, and the set.
    EXPECT_EQ(wren->GetAddedStat(Stat::AP), 2 + 3 + 6);
    // The armour, five runes of 2%, one of 4.4%, and the set.
    EXPECT_EQ(wren->GetAddedStat(Stat::HP), 15 + 5 * 13 + 28 + 31);
    EXPECT_EQ(wren->GetTotalStatString(Stat::CRI), "18%");
    EXPECT_EQ(wren->GetAddedStat(Stat::DP), 0);

    // Rune 6 moves to the first place, and 1, 2 and 5 come off. Three ARIES runes are too few for
    // the set skill.
    Player().roster.ApplyCharDelta(Wren({}, {6, 0, 3, 4, 0, 0}));
    EXPECT_EQ(wren->m_n_set_skill, 0);
    EXPECT_TRUE(Player().runes.Find(6)->m_b_is_equiped);
    EXPECT_FALSE(Player().runes.Find(1)->m_b_is_equiped);
}

TEST_F(Belongings, AFixedPointMainStatRoundsHalfToEven) {
    Player().runes.AddInvenRune({.id = 1, .no = ARIES_R, .stat = RuneStat::CRI_PER});
    const CharRef wren = Player().roster.CreateCharInfo(Wren({}, {1}));
    // Both values are exact in binary and fall halfway when multiplied by 10,000: 312.5 goes down
    // to 312 and 937.5 up to 938. It takes both, as rounding halves up would fail on the first and
    // cutting them off on the second.
    for (const auto& [value, added] : {std::pair(0.03125f, 312), std::pair(0.09375f, 938)}) {
        Player().runes.Find(1)->m_f_main_stat_value = value;
        // The value was set directly on the rune, so her stats have to be worked out again by
        // hand.
        UpdateCharAddStatData(*wren);
        EXPECT_EQ(wren->GetAddedStat(Stat::CRI), added);
    }
}

TEST_F(Belongings, ARaisedRuneRaisesItsWearer) {
    using enum Own::Rune::Potential;
    protos::Rune sent{.id = 1, .no = ARIES_R, .stat = RuneStat::BP_INC_PER, .enchant = 4, .potential = "A"};
    Player().runes.AddInvenRune(sent);
    const RuneRef rune = Player().runes.Find(1);
    const CharRef wren = Player().roster.CreateCharInfo(Wren({}, {1}));
    const int before = wren->GetAddedStat(Stat::AP);

    sent.enchant = 5;
    // The S counts only from enchant 6 on, though it is sent at 5 already. The unknown letter
    // gives NONE both times.
    sent.potential = "AS?";
    Player().runes.ApplyRuneDelta(sent);
    EXPECT_THAT(rune->m_arr_potential, ElementsAre(A, NONE, NONE));
    sent.enchant = 6;
    Player().runes.ApplyRuneDelta(sent);
    EXPECT_THAT(rune->m_arr_potential, ElementsAre(A, S, NONE));
    EXPECT_FLOAT_EQ(rune->m_f_main_stat_value, 0.02f + 0.012f + 0.02f + 4 * 0.004f);
    // ApplyRuneDelta passes the change on to the wearer, with no call to UpdateCharAddStatData
    // here.
    EXPECT_GT(wren->GetAddedStat(Stat::AP), before);
}

TEST_F(Belongings, RunesSortByTheirOrders) {
    Player().runes.Rebuild({{.id = 1, .no = ARIES_SSR, .stat = RuneStat::AP_PER, .locked = true},
                            {.id = 2, .no = TAURUS_R, .stat = RuneStat::AP_PER, .enchant = 1},
                            {.id = 3, .no = ARIES_SR, .stat = RuneStat::AP_PER, .awaken = 1},
                            {.id = 4, .no = ARIES_R, .stat = RuneStat::AP_PER, .enchant = 1}});
    using enum RuneSortType;
    // By rarity, 1 is SSR, 3 is SR, and 4 and 2 are both R. That tie stays 4 before 2 in both
    // directions. With locks_last, the locked rune 1 goes to the end whatever the order.
    const std::tuple<RuneSortType, bool, std::string> cases[] = {
        {RARE_DESC, false, "1342"},  {RARE_DESC, true, "3421"}, {RARE_ASC, false, "4231"}, {ENCHANT_ASC, false, "1342"},
        {AWAKE_DESC, false, "3142"}, {GET_DESC, false, "4321"}, {GET_ASC, true, "2341"}};
    const auto ids_of = [](const std::vector<RuneRef>& runes) {
        std::string ids;
        for (const RuneRef& rune : runes) ids += std::to_string(rune->m_n_inst_id);
        return ids;
    };
    std::vector<RuneRef> runes;
    for (const auto& [type, locks_last, expected] : cases) {
        // Starts again from the player's own list, so no case depends on the one before.
        runes = Player().runes.m_l_own_rune;
        SortRunes(runes, type, locks_last);
        EXPECT_EQ(ids_of(runes), expected) << NameOf(type);
    }
    std::ranges::sort(runes, [](const RuneRef& lhs, const RuneRef& rhs) {
        // The result of the lock comparison is handed to the default one, and a negative number
        // puts lhs first. The locked rune 1 ends up last.
        return SortDefaultFunction(SortEquipLockFunction(*lhs, *rhs), *lhs, *rhs) < 0;
    });
    EXPECT_EQ(ids_of(runes), "3241");
}

TEST_F(Belongings, WhatTheTablesLackIsSkippedAndTheRestApplied) {
    Apply({.item_added = Items({{"GRA:1", 1}, {"GRA:999", 1}}),
           .char_added = {{.char_no = 9999, .char_id = 1}, {.char_no = WREN, .char_id = 2, .level = 1}},
           .rune_added = {{.id = 1, .no = 9999}}});
    // One error each for the item, the character and the rune that the tables lack. The known
    // character comes after the unknown one, so a bad entry doesn't end the list.
    EXPECT_THAT(TakeErrors(), SizeIs(3));
    EXPECT_TRUE(Held("GRA:1") == 1 && Player().roster.Find(2));
}

TEST_F(Belongings, EveryCharacterOfTheSampleWorldHasItsStats) {
    for (const JoCharAllyMasterRow& row : Tables().m_char_ally_master.Rows()) {
        const CharRef character = MakeCharInfo(row.id);
        // These characters wear no runes, so what is added stays small: at most a tenth of the
        // basic HP, rounded down.
        EXPECT_LE(character->GetAddedStat(Stat::HP), character->GetBasicStat(Stat::HP) / 10) << row.id;
    }
}

}  // namespace
