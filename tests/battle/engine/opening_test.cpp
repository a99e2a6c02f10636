// The open record at the door, what a battle is opened with, and what is left when it is closed.
#include <functional>

#include "tests/battle/engine/engine_test.h"

namespace BattleEngine {
namespace {

using Opening = EngineTest;

// These tests hold the caster to its contract at the start and end of a battle. A record goes in
// through Open or GetOnlyResult, and the tests then read the caster's state, the logged events and
// the log lines that come out. Most of them fill the tables first, because skills, areas and
// bosses are looked up while the battle opens. The later ones close the battle or change its
// characters midway. In this first one each case breaks one thing in an otherwise good duel and
// names the complaint expected for it.
TEST_F(Opening, RefusesABadRecordBeforeAnythingHappens) {
    // The two bosses are broken in their tables and not in the record: 900 has an active skill but
    // no area for it, and 901 lists a hit cell at column 4, where the allies stand.
    tables.AddRaidBoss(900, {{6, 1}}).m_active_skill_ids = {1};
    tables.AddRaidBoss(901, {{4, 1}});
    using Spoil = std::function<void(BattleOpenParam&, BCharOpenParam & ally, BCharOpenParam & enemy)>;
    // Replaces the whole enemy record, since a boss differs from a plain fighter in more than one
    // field. The id is captured by value because the returned function outlives this call.
    const auto boss = [](int id) -> Spoil {
        return [id](auto&, auto&, auto& enemy) {
            enemy = Fighter{.at = {7, 1}, .id = id, .is_raid_boss = true}.ToRecord();
        };
    };
    // The good duel has the ally at column 4 and the enemy at column 5, so moving either one
    // column forward puts it on the other side's ground. Rows 3 and -1 lie just past the three
    // rows. The huge counts of 1 << 30 must be refused as they come in, before any arithmetic is
    // done with them.
    const std::pair<Spoil, std::string> cases[] = {
        {[](auto&, auto& ally, auto&) { ally.m_pos.X = 5; }, "character 1 in slot 0 of side ALLY stands outside"},
        {[](auto&, auto& ally, auto&) { ally.m_pos.X = -1; }, "stands outside"},
        {[](auto&, auto&, auto& enemy) { enemy.m_pos.X = 4; }, "side ENEMY stands outside"},
        {[](auto&, auto&, auto& enemy) { enemy.m_pos.X = 10; }, "stands outside"},
        {[](auto&, auto&, auto& enemy) { enemy.m_pos.Y = 3; }, "stands outside"},
        {[](auto&, auto&, auto& enemy) { enemy.m_pos.Y = -1; }, "stands outside"},
        {[](auto&, auto&, auto& enemy) { enemy.m_l_arti_param.clear(); }, "no artifact counts"},
        {[](auto&, auto&, auto& enemy) { enemy.m_enemy_aoe_id = {1}; }, "two areas"},
        {[](auto&, auto&, auto& enemy) { enemy.m_enemy_aoe_id[1] = 77; }, "not in the area table"},
        {[](auto&, auto&, auto& enemy) { enemy.m_ally_aoe_id.assign(2, 77); }, "not in the area table"},
        {[](auto&, auto&, auto& enemy) { enemy.m_n_awaken = 1 << 30; }, "absurd"},
        {[](auto&, auto&, auto& enemy) { enemy.m_l_arti_param[0].m_n_match = 1 << 30; }, "absurd"},
        {[](auto&, auto&, auto& enemy) { enemy.m_l_arti_param[0].m_n_mis_match = -(1 << 30); }, "absurd"},
        {[](auto&, auto&, auto& enemy) { enemy.m_l_skill_id.resize(9999); }, "too many skills"},
        {[](auto& p, auto&, auto&) { p.battleFieldHeight = 1 << 30; }, "does not fit the grid"},
        {[](auto&, auto&, auto& enemy) { enemy.m_n_db_id = 77; }, "not in the character table"},
        {[](auto& p, auto&, auto& enemy) { p.l_enemies_param = Share(std::vector(17, enemy)); }, "too many"},
        {[](auto& p, auto&, auto&) { p.rule = BattleRule::RAID; }, "no raid boss"},
        {[](auto& p, auto&, auto&) { p.battle_type = BATTLE_TYPE::EVENT_DUNGEON; }, "not in the stage table"},
        {[](auto& p, auto&, auto&) { p.game_data = nullptr; }, "no tables"},
        {boss(DEALER), "without a season"},
        {boss(900), "active skill without area"},
        {boss(901), "hit cell outside"},
    };
    for (const auto& [spoil, complaint] : cases) {
        // Both parties are built anew for each case. The record holds them through pointers, so a
        // copy of the record alone would carry one case's damage into the next.
        BattleOpenParam bad = param;
        bad.game_data = &tables.Data();
        bad.l_allies_param = Party({{.at = {4, 1}}});
        bad.l_enemies_param = Party({{.at = {5, 1}}});
        spoil(bad, bad.l_allies_param->front(), bad.l_enemies_param->front());
        // Both ways into the caster must refuse with the same complaint, so a check made in only
        // one of them fails here.
        const auto refused = testing::ThrowsMessage<BadOpenRecord>(HasSubstr(complaint));
        EXPECT_THAT([&] { caster.Open(bad); }, refused);
        EXPECT_THAT([&] { caster.GetOnlyResult(bad); }, refused);
    }
    // No event and no ally after all the refusals means that the record is checked completely
    // before the caster changes anything.
    EXPECT_THAT(log.events, IsEmpty());
    EXPECT_THAT(caster.m_l_allies(), IsEmpty());
}

// The middle ally has id 0 and a position off the grid, yet the battle opens, so an empty slot is
// not checked. It still uses up its number, which makes the next ally 3 and not 2.
TEST_F(Opening, SkipsEmptySlotsButCountsThem) {
    Open({{.at = {4, 0}}, {.at = {-1, 9}, .id = 0}, {.at = {4, 2}, .hp_share = 0.3331f}},
         {{.at = {5, 1}, .hp_share = 1.5f}});
    // Hit points come from the share of 1000, rounded up and capped: 0.3331 gives 333.1 and so
    // 334, while 1.5 stays at 1000.
    EXPECT_EQ(log.events.back().text, "open 1=1000/1000 3=334/1000 101=1000/1000");
    // The whole text is a single log entry, because the adjacent literals join into one string.
    // The empty slot leaves no line in it.
    EXPECT_THAT(log.logged, ElementsAre("[BEWORLD]STAGE_ID : 0, IS_AUTO : False, SEED : 1, FIRST_TURN : ALLY, "
                                        "ALLY_MANA : 0, ENEMY_MANA : 0, RULE : LANE\n"
                                        "[BeChar : [ALLY] inst id [1] DB id[1] Position (4, 0) ]\n"
                                        "[BeChar : [ALLY] inst id [3] DB id[1] Position (4, 2) ]\n"
                                        "[BeChar : [ENEMY] inst id [101] DB id[1] Position (5, 1) ]\n"));
}

TEST_F(Opening, HeedsTheRecordsManaCapOnlyForABareResult) {
    // The same record is used twice: Open keeps the maximum at 10 in spite of the 3, and after
    // GetOnlyResult the mana stands at 3.
    param.manaMaxCount = 3;
    OpenDuel();
    EXPECT_EQ(caster.m_n_max_mana(), 10);
    caster.GetOnlyResult(param);
    EXPECT_EQ(caster.m_n_cur_mana(), 3);
}

TEST_F(Opening, RaisesSkillsByAwakeningAndAwakeningSkillsByArtifacts) {
    tables.AddSkill(5, Trigger::ON_HIT, "Trial_Counter", {"10%+2%"});
    tables.AddSkill(10001, Trigger::ON_HIT, "Trial_Counter", {"10%+2%"});
    const std::vector skills = {0, 5, 0, 10001};
    Open({{.at = {4, 0}, .awaken = 3, .artifacts = {.m_n_mis_match = 1, .m_n_match = 6}, .skills = skills}},
         {{.at = {5, 0}, .skills = skills}});

    // The sizes are asserted first because the lines below index into the lists.
    ASSERT_EQ(Char(1).m_l_bepskill.size(), 3u);
    const BePSkillBase& reinforced = *Char(1).m_l_bepskill[1];
    const BePSkillBase& awakened = *Char(1).m_l_bepskill[2];
    // Three awakenings add three growth steps: 10% + 3 x 2% = 16%. They bring the first awakening
    // but not the second.
    EXPECT_FLOAT_EQ(reinforced.GetPercentageFromArg(0), 0.16f);
    EXPECT_TRUE(reinforced.isFirstAwaken && !reinforced.isSecondAwaken);
    // The awakening skill ignores the three awakenings and grows by artifacts, where a mismatch
    // counts half a step: 10% + 2% x (6 + 0.5) = 23%.
    EXPECT_FLOAT_EQ(awakened.GetPercentageFromArg(0), 0.23f);
    EXPECT_TRUE(awakened.isSecondAwaken);
    // Without artifacts the enemy does not get skill 10001 at all, so its list is one shorter.
    ASSERT_EQ(Char(101).m_l_bepskill.size(), 2u);
    EXPECT_FALSE(Char(101).m_l_bepskill[1]->isFirstAwaken);
}

TEST_F(Opening, WidensAreasWithTheirAwakening) {
    param.game_data = &tables.Data();
    param.l_allies_param = Party({{.at = {4, 0}, .awaken = 2}, {.at = {4, 1}, .awaken = 3}});
    // Both characters get the same pair of areas, so only the awakening can tell them apart: at 2
    // the first area is used, at 3 the second.
    for (BCharOpenParam& record : *param.l_allies_param) record.m_enemy_aoe_id = {ONE_CELL, CROSS};
    caster.Open(param);
    EXPECT_EQ(SkillOf(1).enemyAoeId(), ONE_CELL);
    EXPECT_EQ(SkillOf(2).enemyAoeId(), CROSS);
}

TEST_F(Opening, LeavesOutSkillsThatTheDataCannotBuild) {
    tables.AddSkill(1, Trigger::ACTIVE, "Trial_Counter", {"1%"});
    tables.AddSkill(2, Trigger::ON_HIT, "Unheard_Of");
    tables.AddSkill(3, Trigger::ON_HIT, "Trial_Sharpen", {"1%"});
    tables.AddSkill(4, Trigger::ON_HIT, "");
    OpenDuel({.skills = {1, 2, 3, 4, 99}});

    // The active skill stands first in the list but its error comes last, so the order here also
    // fixes the order of building. Skill 4, with its empty script name, is only logged and is no
    // error.
    EXPECT_THAT(TakeErrors(),
                ElementsAre("스킬 스크립트의 이름이 잘못 되어 있습니다. Unheard_Of",
                            "The class of skill 3 cannot run as ON_HIT", HasSubstr("SKILL ID : 99"),
                            HasSubstr("액티브 스킬 스크립트의 이름이 잘못 되어 있습니다. Trial_Counter\n")));
    EXPECT_THAT(log.logged, Contains("CharId : 1  SkillData id : 4 ScriptName is EMpty"));
    EXPECT_EQ(RunToEnd(), BATTLE_RESULT::WIN);
}

TEST_F(Opening, KeepsTheBirthSkillsThatHaveSomethingToShow) {
    // Skill 1 gives a status and skill 2 gives none, so only the former leaves a descriptor. The
    // ally holds both, with the empty one first.
    AddTrialSkill(tables, 1, Trigger::ON_BIRTH, "Trial_Bless", Status::INC_AP, 50, 3);
    AddTrialSkill(tables, 2, Trigger::ON_BIRTH, "Trial_Bless", Status::NONE, 0, 0);
    param.firstTurn = FirstTurn::ENEMY;
    OpenDuel({.skills = {0, 2, 1}}, {.skills = {0, 1}});

    // The descriptors are taken out before the battle runs on and read only afterwards, so they
    // must outlive the steps in between. The ally's comes first although the enemy has the first
    // turn.
    const std::vector<Kept<MSkillDesc>> births = caster.Rule().TakeBirthAppearSkillDescs();
    RunUntil("1 ends");
    ASSERT_EQ(births.size(), 2u);
    EXPECT_EQ(Describe(*births[0]), "+INC_AP@1");
    EXPECT_EQ(Describe(*births[1]), "+INC_AP@101");
    EXPECT_THAT(caster.Rule().m_l_birth_appear_skill_desc, IsEmpty());
}

TEST_F(Opening, LetsGoOfTheCallersUsersWhenItCloses) {
    const auto user = std::make_shared<BeUser>();
    user->m_side = ENEMY;
    user->m_b_is_ai = true;
    param.l_users = Share(std::vector{user});
    OpenDuel();
    // The caster hands back the caller's own object and not a copy, which is why closing can be
    // seen to change it below.
    EXPECT_EQ(caster.GetUserBySide(ENEMY), user.get());
    EXPECT_EQ(caster.GetUserBySide(ALLY), nullptr);

    caster.Close();
    // Closing empties the caller's list of users and resets the user's flag, but leaves the list
    // of characters alone, so the record can still describe the fighters.
    EXPECT_THAT(*param.l_users, IsEmpty());
    EXPECT_FALSE(user->m_b_is_ai);
    EXPECT_EQ(param.l_allies_param->size(), 1u);
}

TEST_F(Opening, ForgetsAJudgementThatCameAfterTheLastBattle) {
    OpenDuel();
    caster.Close();
    // The judgement arrives while no battle is open, and opening again must clear it, or the new
    // battle would begin already won.
    caster.ApplyJudgeGame(BATTLE_RESULT::WIN);
    caster.Open(param);
    EXPECT_EQ(caster.m_result(), BATTLE_RESULT::NONE);
}

TEST_F(Opening, LetsToolsPlaceAndRemoveCharacters) {
    AddTrialSkill(tables, 1, Trigger::ACTIVE, "Trial_Strike", Status::NONE, 0, 0);
    OpenDuel({}, {.skills = {1}});
    RunUntil("1 casts");
    // The newcomer is placed before the old enemy is removed, so the enemy side has someone in it
    // throughout. Its 150 hit points outlast one hit of 100 but not two.
    caster.PlaceChar(102, Fighter{.at = {6, 1}, .hp = 150}.ToRecord(), ENEMY);
    caster.RemoveChar(Char(101));
    EXPECT_THAT(NextSteps(3), ElementsAre("1 ends", "102 begins", "102 casts NORMAL 0: hit(1 100)"));
    EXPECT_EQ(RunToEnd(), BATTLE_RESULT::WIN);
}

}  // namespace
}  // namespace BattleEngine
