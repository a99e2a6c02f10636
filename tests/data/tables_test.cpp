// What rows derive from their cells, and what they answer. Plain columns are covered by the sample world's load.
#include <gtest/gtest.h>

#include "data/attack_area.h"
#include "tests/data/row_fixtures.h"
#include "tests/support/log_capture.h"

using namespace GameData;
using BattleEngine::BE_CHAR_SIDE;

namespace {

// Callers name Row themselves, since it can't be deduced. The outcome lists the given fields in
// order with blanks between them, and an outcome that starts with "!" stands for a failure to read
// the row.
template <class Row>
void ExpectRows(Cases cases, auto... fields) {
    for (const Case& one : cases) EXPECT_EQ(FieldsOfRow<Row>(one.text, fields...), one.outcome) << one.text;
}

// The same for the entries of a nested list, each written as JSON.
template <class Entry>
void ExpectEntries(Cases cases) {
    for (const Case& one : cases) {
        // The read happens inside the lambda, so that Outcome can turn a failure into text such as
        // "!Shape" instead of letting it end the test.
        EXPECT_EQ(Outcome([&] { return Cells(Cell::Text(one.text), false).As<Entry>(); }), one.outcome) << one.text;
    }
}

// One slot of a skill tree, with a mark for each of the nine awakenings.
std::string Branch(std::string_view slot, std::string_view marks) {
    // Doubled braces give a literal one. Branch("SKILL_1", "-O") returns
    // {"skill_type":"SKILL_1","s1":"-","s2":"O"}.
    std::string json = Text::Fill(R"({{"skill_type":"{0}")", slot);
    // Marks are numbered from 1, and as many are written as the string has, which lets a test pass
    // too few.
    for (size_t i = 0; i < marks.size(); ++i) json += Text::Fill(R"(,"s{0}":"{1}")", i + 1, marks.substr(i, 1));
    return json + "}";
}

// Only the id and the type vary. The other members are there because a skin is read from a whole
// entry.
std::string Skin(int id, std::string_view type) {
    return Text::Fill(
        R"({{"skin_id":{0},"char_prf_motion_id":"","type":"{1}","skin_terms":"NONE","skin_terms_value":""}})", id,
        type);
}

TEST(Constants, ConvertWhatTheSheetGivesInOtherUnits) {
    using Row = JoConstDataRow;
    // The hours come out sorted, with midnight counted as the end of the day: 12, 0, 6 becomes 6,
    // 12, 24.
    ExpectRows<Row>({{"LIMIT_SHOP_TIME=[12,0,6]", "[6,12,24]"}, {"LIMIT_SHOP_TIME=", "!Shape"}}, &Row::limit_shop_time);
    // The ticket time is multiplied by 60, so 30 becomes 1800, while the stamina time of 300 is
    // taken as it stands.
    ExpectRows<Row>({{"EXP_TICKET_COOL_TIME=30|STAMINA_COOL_TIME=300", "1800 300"}, {"STAMINA_COOL_TIME=", "!Row"}},
                    &Row::daily_exp_ticket_cool_time, &Row::staminaReChargeDuration);
    // One cell fills four separate limits.
    ExpectRows<Row>({{"MAX_ITEM=999", "999 999 999 999"}}, &Row::arenaticketHardLimit, &Row::raid_ticket_hard_limit,
                    &Row::daily_exp_ticket_hard_limit, &Row::daily_star_ticket_hard_limit);

    std::vector<int> counts(28);
    // Without the flag the count is not taken, and all 28 entries stay 0. With it, the 3 for
    // CHAR_THUMB lands at index 1.
    EXPECT_EQ(RowOf<Row>("CHAR_THUMB_atlas_count=3").arr_max_atlas_count, counts);
    counts[1] = 3;
    EXPECT_EQ(RowOf<Row>("CHAR_THUMB_atlas_count=3", true).arr_max_atlas_count, counts);
}

TEST(Characters, ReadAreasBattleTypesAndSkins) {
    using Row = JoCharAllyMasterRow;
    // Two ally areas also switch on use_ally_aoe_on_gui, and an empty cell leaves it off. A list
    // with a single enemy area is refused.
    ExpectRows<Row>(
        {{"aoe_ally_id:AOE=[5,6]", "[5,6] True"}, {"aoe_ally_id:AOE=", "[] False"}, {"aoe_enemy_id:AOE=[5]", "!Row"}},
        &Row::aoe_to_ally_ids, &Row::use_ally_aoe_on_gui);
    // UNKNOWN takes up no slot, so BACK_ATTACK moves up to become the second type.
    ExpectRows<Row>({{"battle_type=", "NONE NONE"},
                     {"battle_type=[BACK_ATTACK]", "BACK_ATTACK NONE"},
                     {"battle_type=[JUMP_ATTACK,UNKNOWN,BACK_ATTACK]", "JUMP_ATTACK BACK_ATTACK"}},
                    &Row::battle_type1, &Row::battle_type2);
    // A row without battle types must not count as having the type NONE, or each character would
    // match it.
    EXPECT_FALSE(Row().HasBattleType(CharBattleType::NONE));

    const Row row =
        RowOf<Row>("skin_data=[" + Skin(1, "MODEL") + "," + Skin(2, "COLOR") + "," + Skin(3, "MODEL") + "]");
    ASSERT_EQ(row.l_skin.size(), 3u);
    // The COLOR skin moves to the front, and the MODEL skins 1 and 3 keep their order behind it.
    EXPECT_EQ(Show(std::vector{row.l_skin[0].skin_id, row.l_skin[1].skin_id, row.l_skin[2].skin_id}), "[2,1,3]");
}

TEST(Characters, GrowWithASinglePrecisionRate) {
    const auto constants = RowOf<JoConstDataRow>("STAR_UP_STAT=10%");
    const auto row = RowOf<JoCharAllyMasterRow>("base_ap=100|lv_up_ap_delta=10|base_hp=500|lv_up_hp_delta=7");
    EXPECT_EQ(row.GetAtk(1, 1, constants), 100);
    // Ten levels add 10 each, which makes 200. Two star steps of 10% would give exactly 242, but
    // 1.1 in single precision lies slightly above 1.1, and rounding up turns the excess into 243.
    EXPECT_EQ(row.GetAtk(11, 3, constants), 243);
    // Level 3 is two steps of 7 above 500, and a single star adds nothing.
    EXPECT_EQ(row.GetHp(3, 1, constants), 514);
}

TEST(Characters, ShowASkinsPictureOnlyWhereItHasOne) {
    JoCharAllyMasterRow row{.id = 12, .thumb_atlas_name = "thumbs", .illust_atlas_name = "portraits"};
    // The entry with id 0 is a trap: its atlas name must not turn up, because 0 asks for the
    // character without a skin.
    row.l_skin = {{.skin_id = 4, .thumb_atlas_name = "skin_thumbs"}, {.skin_id = 0, .thumb_atlas_name = "never"}};
    const auto picture = [&](SpriteType type, int skin) {
        return row.GetAtlasName(type, skin) + "/" + row.GetSpriteName(type, skin);
    };
    EXPECT_EQ(picture(SpriteType::CHAR_THUMB, 4), "skin_thumbs/char_thumb_12_4");
    // Skin 4 has no portrait atlas, so both the atlas and the sprite name fall back to the
    // character's own, without the "_4".
    EXPECT_EQ(picture(SpriteType::CHAR_ILLUST, 4), "portraits/char_illust_12");
    EXPECT_EQ(picture(SpriteType::CHAR_THUMB, 0), "thumbs/char_thumb_12");
    // A skin that the character doesn't have falls back in the same way.
    EXPECT_EQ(picture(SpriteType::CHAR_THUMB, 9), "thumbs/char_thumb_12");
    // A type that is no character picture gives two empty names, which leaves just the slash.
    EXPECT_EQ(picture(SpriteType::ITEM, 4), "/");
}

TEST(SkillTree, FollowsItsMarks) {
    const std::string cell = "[" + Branch("SKILL_1", "-O-PO----") + "," + Branch("ACTIVE_SKILL", "O-------O") + "]";
    const SkillTree tree = RowOf<JoCharAllyMasterRow>("skill_tree=" + cell).skill_tree;
    // The masks have bit n set for awakening n. ACTIVE_SKILL has marks at 1 and 9, so 2 + 512 =
    // 514. SKILL_1 has marks at 2, 4 and 5, so 4 + 16 + 32 = 52. The -1 has all bits set.
    EXPECT_EQ(Show(tree), "{-1,514,4,52,0,0,0}");

    // The answers for awakenings 0 to 7 are strung together, one digit each, so position n in the
    // string is awakening n. Answers above 9 would break that.
    const auto by_awakening = [](const auto& ask) {
        std::string digits;
        for (int awaken = 0; awaken <= 7; ++awaken) digits += std::to_string(ask(awaken));
        return digits;
    };
    // The sheet's SKILL_1 is SKILL_0 in code. Its count rises at 2, 4 and 5, where O and P both
    // count as reinforcements.
    EXPECT_EQ(by_awakening([&](int n) { return tree.GetTotalReinforcementCount(SkillIndex::SKILL_0, n); }), "00112333");
    EXPECT_EQ(by_awakening([&](int n) { return tree.GetTotalReinforcementCount(SkillIndex::AWAKEN, n); }), "01234567");
    EXPECT_EQ(by_awakening([&](int n) { return tree.IsReinforcementAwaken(SkillIndex::SKILL_0, n); }), "00101100");
    const auto upgrades = [&](SkillIndex slot, Rarity rarity) {
        return by_awakening([&](int n) { return tree.GetUpgradeCount(slot, n, rarity); });
    };
    // Only the P at awakening 4 is an upgrade. The active skill has nothing but O marks and so has
    // none.
    EXPECT_EQ(upgrades(SkillIndex::SKILL_0, Rarity::N), "00001111");
    EXPECT_EQ(upgrades(SkillIndex::ACTIVE, Rarity::SSR), "00000000");
    // The awakening skill doesn't take its upgrades from marks but by rarity: SSR at 3 and 6, SR
    // at 3 only, R not at all.
    EXPECT_EQ(upgrades(SkillIndex::AWAKEN, Rarity::SSR), "00011122");
    EXPECT_EQ(upgrades(SkillIndex::AWAKEN, Rarity::SR), "00011111");
    EXPECT_EQ(upgrades(SkillIndex::AWAKEN, Rarity::R), "00000000");

    const auto areas = [&](int period) {
        return by_awakening([&](int n) { return AreaIdAt(std::array{1, 2}, {.aoe_awaken_period = period}, n); });
    };
    // With a period of 3 the second area applies from awakening 3. At 6 it stays the last one,
    // instead of running past the end of the array.
    EXPECT_EQ(areas(3), "11122222");
    // A period of 0 means that the area stays the first one.
    EXPECT_EQ(areas(0), "11111111");

    // Eight marks instead of nine make the whole row fail.
    EXPECT_THROW(RowOf<JoCharAllyMasterRow>("skill_tree=[" + Branch("SKILL_1", "OOOOOOOO") + "]"), GameDataException);
}

TEST(Motions, HaveDefaultsForEmptySlots) {
    using Row = MotionInfo;
    // Each empty slot has a default of its own, WEAPON_WHATEVER for the projectile and FOOT for
    // the source effect. Names are matched by case, so "active" fails.
    ExpectRows<Row>({{"(key)=ACTIVE", "ACTIVE None WEAPON_WHATEVER FOOT"},
                     {"(key)=DOT|prj_motion_slot=HEAD|src_eff_motion_slot=HEAD", "DOT None HEAD HEAD"},
                     {"(key)=active", "!Name"}},
                    &Row::m_skill_type, &Row::prj_motion_type, &Row::prj_motion_slot, &Row::src_eff_motion_slot);
}

TEST(Skills, CompactTheirArgumentsAndFindThoseWithAText) {
    using Row = JoSkillDataRow;
    // Unused arguments are dropped, so arg_1, arg_3 and arg_7 become entries 0, 1 and 2. The
    // second list holds positions in that compacted list, and STUN at 1 is left out. A number
    // needs its delta, even if it is 0, while words and lists do without.
    ExpectRows<Row>({{"arg_1=12.5%|arg_1_delta_by_awaken=2%|arg_3=STUN|arg_7=[1, 2]",
                      "[{12.5,2,FLOAT},{STUN,,INTEGER},{1,2,,LIST}] [0,2]"},
                     {"arg_0=5|arg_0_delta_by_awaken=0", "[{5,0,INTEGER}] [0]"},
                     {"arg_0=5|arg_0_delta_by_awaken=", "!Row"},
                     {"arg_0=x%", "!Row"}},
                    &Row::arr_args, &Row::arr_can_be_locale_arg_idx);
    // The flag is off at 10000 and 20000 and on at 10001 and 19999. A given logic_script is kept,
    // and an empty one is filled in for ACTIVE_2 and 128 but stays empty for ON_HIT.
    ExpectRows<Row>({{"id=10000|skill_type=ACTIVE_2", "False BeActive_Basic"},
                     {"id=10001|skill_type=128", "True BeNormal_Ap"},
                     {"id=19999|skill_type=ON_HIT", "True "},
                     {"id=20000|skill_type=ACTIVE|logic_script=Own", "False Own"}},
                    &Row::m_b_is_awaken_skill, &Row::logic_script_name);
}

// Growth is the delta times the steps, and with is_awaken each mismatch adds half a step. For
// 2.5%, one step and three mismatches that is 2.5 × 2.5 = 6.25. Whole numbers are cut towards
// zero, so -2.5 becomes -2, and 3 - 2 gives 1.
TEST(Skills, ShowBaseGrowthOrBoth) {
    const struct {
        const char* amount;
        const char* delta;
        int steps;
        bool is_awaken;
        // This counts only with is_awaken: the first case has 5 here and still grows by just 3 ×
        // 2%.
        int mismatches;
        // The three texts follow the order of the SKILL_SHOW_TYPE values. With is_awaken and no
        // steps the base shows as 0, and with a delta of 0 the growth shows the amount itself.
        const char* base_growth_both;
    } cases[] = {
        {"10%", "2%", 3, false, 5, "10% 6% 16%"},
        {"10%", "2.5%", 1, true, 3, "10% 6.25% 16.25%"},
        {"10%", "2%", 0, true, 1, "0% 1% 1%"},
        {"12.5%", "0", 3, false, 0, "12.5% 12.5% 12.5%"},
        {"3", "2", 2, false, 5, "3 4 7"},
        {"3", "1", 0, true, 3, "0 1 1"},
        {"3", "-1", 1, true, 3, "3 -2 1"},
        {"3", "0", 0, true, 3, "0 3 0"},
        {"[1, 2]", "9", 3, false, 0, "1,2 1,2 1,2"},
    };
    for (const auto& one : cases) {
        // The word stands first but isn't listed as shown, so at(0) below has to be the amount,
        // which proves that the list of shown positions is followed.
        const JoSkillDataRow skill{
            .arr_args = {SkillArg::FromCells("word", ""), SkillArg::FromCells(one.amount, one.delta)},
            .arr_can_be_locale_arg_idx = {1}};
        std::vector<std::string> shown;
        for (SKILL_SHOW_TYPE type : ValuesOf<SKILL_SHOW_TYPE>()) {
            shown.push_back(
                skill.GetAllArgWithDeltaByAwakenString(one.steps, one.is_awaken, one.mismatches, type).at(0));
        }
        EXPECT_EQ(Text::Join(shown, " "), one.base_growth_both) << one.amount << " + " << one.delta;
    }
}

TEST(BattleTables, StatusesAndAreas) {
    // Buffs and debuffs are shortened, "MEZ_" is cut off and BAN names stay whole. An unknown
    // status becomes NONE without a failure.
    ExpectRows<JoAlteredStatusRow>({{"name=BUFF_INCREASE_AP", "INC_AP"},
                                    {"name=DEBUFF_DECREASE_DP", "DEC_DP"},
                                    {"name=MEZ_STUN", "STUN"},
                                    {"name=BAN_DOT_BURN_ALL", "BAN_DOT_BURN_ALL"},
                                    {"name=BUFF_SOMETHING", "NONE"}},
                                   &JoAlteredStatusRow::type);
    using Row = JoAoeRow;
    // The size covers the points together with the origin, is odd and is at least 3. The point -3
    // spans four cells up to 0, so it needs 5. Coordinates that are no numbers count as 0, and
    // entries that are no lists are dropped.
    ExpectRows<Row>({{"points=[[0,0],[1,0],[2,0]]", "[{0,0},{1,0},{2,0}] 3 -1 0"},
                     {"points=[[-3,0]]", "[{-3,0}] 5 1 0"},
                     {"points=[[a,b],7,[c,-2]]", "[{0,0},{0,-2}] 3 0 1"},
                     {"points=[]", "[] 3 0 0"},
                     {"points=", "!Row"},
                     {"points=[[1]]", "!Row"}},
                    &Row::points, &Row::need_area, &Row::center_delta_x, &Row::center_delta_y);
}

TEST(BattleTables, Enemies) {
    // Attack orders are stored one lower, so 1 becomes 0 and an empty one -1. "[80,90]" is in
    // hundredths, joined battle types become one value, and "3_7_9" keeps just 3 and 7. The last
    // case has one entry too few.
    ExpectEntries<EnemyInfo>({
        {R"(["7","101","1","1","1_2","[80,90]","0","501","0","502","","0","503","\"JUMP_ATTACK\"+BACK_ATTACK","3_7_9","","44","2"])",
         "{101,True,0,{1,2},{0.8,0.9},[0,501,502,503],10,[3,7],[],44,2}"},
        {R"(["7","101","","","1_2","","","","","","","","","","","","",""])",
         "{101,False,-1,{1,2},{0,0},[0],NONE,[],[],0,0}"},
        {R"(["7","101","","","1_2","","","","","","","","","JUMP","","","",""])", "!Name"},
        {R"(["7","101","","","1_2","","","","","","","","","","","",""])", "!Shape"},
    });
}

TEST(BattleTables, AClashInTheAttackOrderIsLoggedAndKept) {
    const auto enemy = [](int id, int order, int column) {
        return Text::Fill(R"(["7","{0}","","{1}","{2}_1","","","","","","","","","","","","",""])", id, order, column);
    };
    const LogCapture log;
    // Enemies 101 and 102 share order 1, while 9 has an order to itself and so stays out of the
    // message. The log shows the stored order, 0.
    const auto group = RowOf<JoEnemyGroupRow>("id=7|enemy_data=[" + enemy(101, 1, 1) + "," + enemy(9, 2, 0) + "," +
                                              enemy(102, 1, 2) + "]");
    EXPECT_EQ(group.m_l_enemies.size(), 3u);
    EXPECT_EQ(Show(log.errors), "[7 Collapsed AttackOrder = [101 | 0 | (1, 1)],[102 | 0 | (2, 1)]]");
}

TEST(BattleTables, TheEnemySideIsMirrored) {
    const EnemyInfo enemy{.m_position = {1, 2}};
    // The enemy side mirrors the column as 9 - x and keeps the row: 1 becomes 8. In the formation
    // below, column 0 becomes 9.
    EXPECT_EQ(enemy.GetPosition(BE_CHAR_SIDE::ENEMY), NPoint(8, 2));
    EXPECT_EQ(enemy.GetPosition(BE_CHAR_SIDE::ALLY), NPoint(1, 2));

    const JoFormationRow formation = JoFormation().m_rows.at(0);
    EXPECT_EQ(formation.GetPosition(6, BE_CHAR_SIDE::ENEMY), NPoint(9, 0));
    // Slot 6 still exists and 7 does not. A negative index has to be caught as well, not only one
    // that is too large.
    EXPECT_EQ(MessageOf([&] { formation.GetPosition(7, BE_CHAR_SIDE::ALLY); }),
              "JoFormation Index is Out of Range, id : 1, index : 7");
    EXPECT_THROW(formation.GetPosition(-1, BE_CHAR_SIDE::ALLY), std::out_of_range);
}

TEST(GrowthTables, SlotsStepsAndStatChanges) {
    // The slots run together in order, and the items of one cell keep the order in which they are
    // written, C before B. A -1 adds nothing.
    ExpectRows<JoCharGradeRow>(
        {{R"(grade_slot1:ITEM_INFO=-1|grade_slot3:ITEM_INFO={"A":1}|grade_slot5:ITEM_INFO={"C":2,"B":3})",
          "[A*1,C*2,B*3]"},
         {"grade_slot2:ITEM_INFO=7", "!Shape"}},
        &JoCharGradeRow::l_item);
    // A percentage becomes a fraction with four decimals, 0.12345 to 0.1235, and sets the flag. A
    // plain number stays as it is.
    ExpectRows<JoCharArtifactArmorStatRow>(
        {{R"(delta_match={"AP":"12.345%","HP":200})", "[{AP,True,0.1235},{HP,False,200}]"}, {"delta_match=", "!Shape"}},
        &JoCharArtifactArmorStatRow::m_l_delta_match);
    using Feed = JoArtifactExpSacrificeRow;
    // The code must have exactly two parts around one colon.
    ExpectRows<Feed>({{"r_code=ARTIFACT_EXP:7", "ARTIFACT_EXP:7 ARTIFACT_EXP 7"},
                      {"r_code=ARTIFACT_EXP", "!Shape"},
                      {"r_code=GOLD:1:2", "!Row"}},
                     &Feed::rcode, &Feed::category, &Feed::id);
    // Without an item the amount isn't read, so the x does no harm.
    ExpectRows<JoCharEquipLvUpRow>(
        {{"level_up_item:ITEM_INFO=|amount=x", "*0"}, {"level_up_item:ITEM_INFO=GRA:5|amount=3", "GRA:5*3"}},
        &JoCharEquipLvUpRow::material);
    ExpectRows<JoCharEquipEnchantRow>(
        {{R"(enchant=[{"a":{"gold_cost":"5","equip_max_lv":"10"}},{"b":{"gold_cost":"","equip_max_lv":"20"}}])",
          "[{5,10},{0,20}]"},
         {"enchant=[1]", "!Shape"}},
        &JoCharEquipEnchantRow::l_enchant_info);
    // The ending decides whether the value is a percentage, so a name without _PER or _VAL is
    // refused.
    ExpectRows<JoRuneGrowRow>({{"stat_type=CRI_DMG_PER", "CRI_DMG True"},
                               {"stat_type=CRI_DMG_VAL", "CRI_DMG False"},
                               {"stat_type=AP", "!Shape"}},
                              &JoRuneGrowRow::stat_type, &JoRuneGrowRow::b_is_percent);

    // The stat is JSON written as a string inside JSON, hence the escaped quotes.
    const char* equips =
        R"(equips=[{"0":{"equip_1_spr_name":"a","equip_1_atlas":"A","equip_1_stat":"","equip_2_spr_name":"b","equip_2_atlas":"B","equip_2_stat":"{\"HP\":\"5%\"}"}}])";
    EXPECT_EQ(Show(RowOf<JoCharEquipStatRow>(equips, true).l_equip), "[{[a,b],[A,B],[HP 5%]}]");
    // Without the flag only the atlas names are left out.
    EXPECT_EQ(Show(RowOf<JoCharEquipStatRow>(equips, false).l_equip), "[{[a,b],[],[HP 5%]}]");
}

TEST(Chapters, ReadKindsStagesAndRewards) {
    using Row = JoChapterMasterRow;
    ExpectRows<Row>({{"dungeon_type=OPEN_HELL|reset_type=WEEK", "EVENT_HELL WEEK"},
                     {"dungeon_type=SPECIAL|reset_type=x", "NONE NONE"}},
                    &Row::m_type, &Row::m_reset_type);
    // Reading stops at the first empty stage, so 103 behind the gap is not taken.
    ExpectRows<Row>({{"stage1_id:CHAPTER_STAGE=101|stage2_id:CHAPTER_STAGE=|stage3_id:CHAPTER_STAGE=103", "[101]"}},
                    &Row::m_l_stage_ids);
    // Of several rewards in one cell the last is kept, B*2. An empty object still holds its place
    // as *0, so the rewards stay in step with the star counts.
    ExpectRows<Row>(
        {{R"(clear_star_reward0={"A":1,"B":2}|reward0_star_count=10|clear_star_reward2={}|reward2_star_count=30)",
          "[10,30] [B*2,*0]"}},
        &Row::m_l_clear_star_count, &Row::l_clear_star_rewards);

    using Stage = JoChapterStageRow;
    ExpectRows<Stage>(
        {{"stage_clear_terms=[5,10]", "5 10"}, {"stage_clear_terms=", "0 0"}, {"stage_clear_terms=[5]", "!Row"}},
        &Stage::m_n_two_star_clear_condition, &Stage::m_n_three_star_clear_condition);
    // Classes combine as bits: TANKER is 4, as the expedition terms show, which leaves 2 for
    // DEALER. Blanks between the numbers don't matter.
    ExpectRows<Stage>({{"xy_limit= [ [0,1], [2,0] ] |class_limit=[DEALER,TANKER]", "[{0,1},{2,0}] 6"},
                       {"xy_limit=[]", "[] NONE"},
                       {"xy_limit=[[1]]", "!Row"}},
                      &Stage::m_xy_limit, &Stage::m_class_limit);
}

TEST(Chapters, SchedulesDeriveTheirDates) {
    using Row = JoChapterScheduleRow;
    // The end is the next 1st or 16th after the start. The reward date is one month after the
    // start, cut to the month's last day: January 31 leads to February 29 in 2020.
    ExpectRows<Row>({{"start_date=2020-01-01", "{2020,1,16} {2020,2,1}"},
                     {"start_date=2020-12-20", "{2021,1,1} {2021,1,20}"},
                     {"start_date=2020-01-31", "{2020,2,1} {2020,2,29}"},
                     {"start_date=", "{0,0,0} {0,0,0}"},
                     {"start_date=2020-02-30", "!Row"}},
                    &Row::m_end_time, &Row::m_reward_time);

    Row opening;
    opening.UpdateStartDateTime({2020, 1, 10, 13}, true, 7);
    // The hour of the opening is dropped. The dates are 7, 30 and 45 days after January 10:
    // January 17, February 9 and February 24.
    EXPECT_EQ(Show(opening), "{0,{2020,1,17},{2020,1,10},{2020,2,9},{2020,2,24},,True}");
    EXPECT_FALSE(opening.CheckChapterAvailable({2020, 1, 9}, false, true, false));
    // With the second flag off, a day before the start is accepted too.
    EXPECT_TRUE(opening.CheckChapterAvailable({2020, 1, 9}, false, false, false));
    EXPECT_TRUE(opening.CheckChapterAvailable({2020, 1, 10}, false, true, false));
    EXPECT_TRUE(opening.CheckChapterAvailable({2020, 2, 8, 23}, false, true, false));
    // The end is exclusive: February 8 at 23 hours is still open and February 9 is not. The first
    // flag keeps the chapter available beyond it.
    EXPECT_FALSE(opening.CheckChapterAvailable({2020, 2, 9}, false, true, false));
    EXPECT_TRUE(opening.CheckChapterAvailable({2020, 2, 9}, true, true, false));
    // The last flag closes the chapter on the seventh day, although the first would keep it open.
    EXPECT_FALSE(opening.CheckChapterAvailable({2020, 1, 17}, true, true, true));
}

TEST(Modes, ExpeditionsTiersAndRaids) {
    // The terms come out as rarity, class and star, whatever the order of the cells. An empty list
    // is no term, but a list with one element is refused.
    ExpectRows<ExploreInfo>(
        {{"terms_star=[3,2]|terms_class=[TANKER,1]|terms_rarity=[SR,1]", "[{RARITY,2,1},{CLASS,4,1},{STAR,3,2}]"},
         {"terms_star=[]", "[]"},
         {"terms_star=[3]", "!Shape"},
         {"get_gold=", "!Shape"}},
        &ExploreInfo::m_l_terms);
    ExpectRows<JoArenaRewardRow>({{"tier=DIAMOND_3", "DIAMOND 3"},
                                  {"tier=CHAMPION", "CHAMPION 0"},
                                  {"tier=GOLD_1_X", "!Row"},
                                  {"tier=GOLD_", "!Row"}},
                                 &JoArenaRewardRow::tier, &JoArenaRewardRow::n_tier_level);

    using Reign = JoSoloRaidRotationRow;
    // Dates become seconds from the start of a year of 365 days: January 15 is 14 × 86400 =
    // 1209600. The end is a month later, so January 31 fails for want of a February 31. An empty
    // date counts as January 1.
    ExpectRows<Reign>({{"start_date=01-15", "1209600 3888000"},
                       {"start_date=12-01", "28857600 31536000"},
                       {"start_date=", "0 2678400"},
                       {"start_date=01-31", "!Row"}},
                      &Reign::m_n_start_date, &Reign::m_n_end_date);
    using Season = JoSoloRaidSeasonRow;
    // Columns are mirrored as 9 - x. The extreme case pins that the subtraction wraps around: 9 +
    // 2147483648 becomes -2147483639.
    ExpectRows<Season>(
        {{"hit_aoe=[[0,1],5,[2,0]]|boss_pos=[3,1]|passive_skill_2=7", "[{9,1},{7,0}] {6,1} [0,7,0,0,0,0]"},
         {"hit_aoe=[]|boss_pos=[-2147483648,0]", "[] {-2147483639,0} [0,0,0,0,0,0]"},
         {"active_skill_4=", "!Row"}},
        &Season::m_l_hit_aoe, &Season::m_boss_pos, &Season::m_passive_skill_ids);
    // An empty cell means no reward, but an object must hold exactly one.
    ExpectRows<JoSoloRaidBossStatRow>({{"clear_reward=", "*0"},
                                       {R"(clear_reward={"A":1})", "A*1"},
                                       {R"(clear_reward={"A":1,"B":1})", "!Row"},
                                       {"clear_reward={}", "!Row"}},
                                      &JoSoloRaidBossStatRow::m_clear_reward);
}

TEST(Summons, KindsAndPickups) {
    // For CHAR the weapon chance isn't read, so the x passes. Otherwise the chance decides between
    // weapon and armour. An amount of 1 makes a single draw.
    ExpectRows<JoGachaRow>({{"gacha_type=CHAR|arti_wpn_prob=x|goods_amount=1", "CHAR True NONE"},
                            {"gacha_type=ARTI|arti_wpn_prob=100|goods_amount=10", "ARTI_WPN False NONE"},
                            {"gacha_type=char|pickup_type=CHAR_2", "ARTI_ARM False CHAR_2"}},
                           &JoGachaRow::m_gacha_type, &JoGachaRow::m_b_single_gacha, &JoGachaRow::m_pickup_type);
    // The entries come out with the latest date first, and the id 205 goes ahead of the list
    // 101_102. Months need two digits, so "3-16" fails.
    ExpectRows<JoGachaPickupRow>(
        {{R"(pickup_data=[["1","03-01","","ONE_MONTH","101_102","205","s"],["2","04-01","","NONE","","",""],["3","04-16","","NONE","","",""]])",
          "[{3,4,16,NONE,[],,},{2,4,1,NONE,[],,},{1,3,1,ONE_MONTH,[205,101,102],s,}]"},
         {R"(pickup_data=[["1","3-16","","NONE","","",""]])", "!Row"}},
        &JoGachaPickupRow::m_l_data);
}

TEST(Events, SchedulesAndBanners) {
    using Row = JoEventScheduleRow;
    // The 14 days are kept as a bare day count and not yet added to the start. An enable of 0
    // still leaves b_active on, and only the empty cell turns it off.
    ExpectRows<Row>({{"start_date=2021-07-01|available_date=14|enable=0", "{2021,7,1} {0,0,14} {0,0,14} False True"},
                     {"start_date=|enable=", "{0,0,0} {0,0,0} {0,0,0} True False"}},
                    &Row::start_time, &Row::end_time, &Row::reward_time, &Row::b_open_event, &Row::b_active);
    // Banners follow a fixed order, not that of the cells, and empty ones are left out.
    ExpectRows<JoEventBannerRow>({{"notice=n|event_story=s", "[{EVENT_DUNGEON,s},{NOTICE,n}]"}},
                                 &JoEventBannerRow::m_l_lobby_banner_info);
    // No days means ALL. The hours may be an empty list but not an empty cell.
    ExpectEntries<HotTime>(
        {{R"(["1","DOUBLE_ARENA_POINT","[1,3]","[[12,2],[20,1]]"])", "{1,DOUBLE_ARENA_POINT,266,[{12,2},{20,1}]}"},
         {R"(["1","DOUBLE_ARENA_POINT","","[]"])", "{1,DOUBLE_ARENA_POINT,ALL,[]}"},
         {R"(["1","DOUBLE_ARENA_POINT","",""])", "!Shape"}});
}

TEST(Events, OffersAndMissionsKeepTheirItems) {
    // The objects are flattened into one list in the order written. An empty price is 0 in GOLD.
    ExpectEntries<EventShop>(
        {{R"(["1","5","P_EVENT_2","30",["{\"A\":1,\"B\":2}","{\"C\":3}"]])", "{1,5,P_EVENT_2,30,[A*1,B*2,C*3]}"},
         {R"(["1","","","30",[]])", "{1,0,GOLD,30,[]}"}});
    // The last object becomes a field of its own and those before it form the list, so at least
    // one is needed.
    ExpectEntries<EventTrade>(
        {{R"(["1","5",["{\"A\":1}","{\"B\":2}","{\"C\":3}"]])", "{1,5,C*3,[A*1,B*2]}"}, {R"(["1","5",[]])", "!Shape"}});
    // Rewards may be left off entirely, and empty ones between others are skipped.
    ExpectEntries<MissionData>(
        {{R"(["1","E_AWAKEN","7","3","{\"A\":1}","","{\"B\":2}"])", "{1,E_AWAKEN,7,3,[A*1,B*2]}"},
         {R"(["1","E_AWAKEN","7","3"])", "{1,E_AWAKEN,7,3,[]}"},
         {R"(["1","E_NOTHING","7","3"])", "!Name"}});
}

TEST(Events, EachFestivalTakesItsDayAndItsOwnKindOfTerms) {
    // Both row types read this same cell. Each knows only its own kind of terms, so the other kind
    // ends as a null value without a failure. "Battle" doesn't match BATTLE and becomes NONE, and
    // of two rewards the first is kept.
    const char* day =
        R"(open_date=3|category={"BATTLE":[["1","E_USE_STAMINA","","7","2","5",""]],"Battle":[["2","Q_EXPLORE","","8","1","6","{\"A\":1,\"B\":2}"]]})";
    EXPECT_EQ(Show(RowOf<JoFestivalRow>(day)),
              "{3,[{BATTLE,[{1,7,Q_NULL,E_USE_STAMINA,2,5,*0}]},{NONE,[{2,8,Q_NULL,EVENT_NULL,1,6,A*1}]}]}");
    EXPECT_EQ(Show(RowOf<JoOpenFestivalRow>(day)),
              "{3,[{BATTLE,[{1,7,Q_NULL,EVENT_NULL,2,5,*0}]},{NONE,[{2,8,Q_EXPLORE,EVENT_NULL,1,6,A*1}]}]}");
}

TEST(Quests, KeepTheirRewardSlots) {
    // A slot without a reward stays in the list as *0, whatever its amount, so the second reward
    // keeps its position. An unknown goto turns into NONE, but an unknown clear_terms fails.
    ExpectRows<JoQuestMainRow>({{"amount1=9|clear_reward2=DIA:0|amount2=5|goto=nowhere", "[*0,DIA:0*5] NONE"},
                                {"clear_terms=Q_NOTHING", "!Name"}},
                               &JoQuestMainRow::m_arr_clear_reward, &JoQuestMainRow::m_goto);
    // One cell fills the three slots from the front, so a fourth reward has no room and fails.
    ExpectRows<JoQuestGuideStepRewardRow>({{R"(reward_2={"A":1})", "[A*1,*0,*0]"},
                                           {R"(reward_2={"A":1,"B":1,"C":1,"D":1})", "!Shape"},
                                           {"reward_2=", "!Shape"}},
                                          &JoQuestGuideStepRewardRow::m_arr_sub_reward);
    // The x stands beside an empty reward and so isn't read as an amount.
    ExpectEntries<GuideInfo>({{R"(["7","","GQ_ARENA","3","GOLD:0","500","","x","spr","ARENA"])",
                               "{7,GQ_ARENA,3,[GOLD:0*500,*0],,spr,ARENA}"}});
    // Groups keep the order in which they are written, 2 before 1. The lower-case "guild" becomes
    // NONE.
    ExpectRows<JoGuideRow>({{R"(menu_group={"2":[["1","","spr","link","GUILD"]],"1":[["2","","","","guild"]]})",
                             "[{2,[{1,spr,link,GUILD,}]},{1,[{2,,,NONE,}]}]"}},
                           &JoGuideRow::m_l_guide);
}

TEST(Items, SayWhereTheyComeFrom) {
    using Row = JoItemInfoRow;
    // The category is matched in any case, unlike the rcode, and of SELECT_3 only the kind is
    // kept. An item without a category is hidden.
    ExpectRows<Row>({{"rcode=DIA:0|category=material|bundle_check=SELECT_3", "DIA 0 MATERIAL SELECT"},
                     {"rcode=", "NONE  HIDE NONE"},
                     {"rcode=dia:0", "!Row"}},
                    &Row::item_category, &Row::unique_id, &Row::inven_category, &Row::m_check_type);
    // A goto is a text id, a content name or a list of stages. Each stage in a list needs its own
    // goto_stage_id, and its name must start with "N-".
    ExpectRows<Row>({{"goto=1234", "1234 NONE []"},
                     {"goto=ARENA", "0 ARENA []"},
                     {R"(goto=["N-1-2","N-3-4"]|goto_stage_id=[2,24])", "0 NONE [{1-2,1,2,2},{3-4,3,4,24}]"},
                     {R"(goto=["N-1-2","N-3-4"]|goto_stage_id=[2])", "!Row"},
                     {R"(goto=["1-2"]|goto_stage_id=[2])", "!Row"},
                     {"goto=arena", "!Row"}},
                    &Row::unobtainable_locale_id, &Row::content_type, &Row::arr_obtainable_dungeon);
    // Built from the name alone, the stage id counts ten stages to a chapter: (3 - 1) × 10 + 4 =
    // 24.
    EXPECT_EQ(ObtainableDungeon("N-3-4").m_n_stage_id, 24);
    // The empty second material is left out rather than ending the list. A named material needs an
    // amount, and the group must be a number.
    ExpectRows<JoItemCombineRow>({{"group=2|material1=A|amount1=1|material3=C|amount3=3", "SOULSTONE [A*1,C*3]"},
                                  {"material1=A|amount1=", "!Row"},
                                  {"group=COMBINE", "!Row"}},
                                 &JoItemCombineRow::m_group, &JoItemCombineRow::m_l_materials);
}

}  // namespace
