// The arguments of skills, and when hooks and on-hit skills run.
#include "tests/battle/engine/engine_test.h"

namespace BattleEngine {
namespace {

// The tests follow a skill from its table row to its effect. First the argument readers are called
// directly on rows made here, then a skill reads its arguments through its awakenings when it is
// opened, and last whole battles show when hooks, on-hit skills and active skills run and what
// their shared descriptors contain.
class Skills : public EngineTest {
protected:
    // A row with one argument, in the cells of the sheet.
    static GameData::JoSkillDataRow Row(std::string_view base, std::string_view growth) {
        GameData::JoSkillDataRow row;
        row.id = 7;
        row.arr_args = {GameData::SkillArg::FromCells(base, growth)};
        return row;
    }
};

TEST_F(Skills, GrowByReinforcementOrByArtifacts) {
    using namespace SkillArguments;
    // Reinforcement adds whole growth steps to the base: 10 + 3 x 4 = 22.
    EXPECT_EQ(ReadNumber(Row("10", "4"), 0, {.reinforce_count = 3}), 22);
    // For an awakening skill a non-match counts half a step, and without any match the base is
    // left out: 4 x 1.5 = 6. With two matches and one non-match the base is back: 10 + 4 x 2.5 =
    // 20.
    EXPECT_EQ(ReadNumber(Row("10", "4"), 0, {.non_match_count = 3, .is_awaken_skill = true}), 6);
    EXPECT_EQ(ReadNumber(Row("10", "4"), 0, {.match_count = 2, .non_match_count = 1, .is_awaken_skill = true}), 20);
    // The number is cut towards zero, so -2.7 gives -2 and not -3. A blank growth adds nothing.
    EXPECT_EQ(ReadNumber(Row("-2.7", ""), 0, {.reinforce_count = 3}), -2);
    EXPECT_FLOAT_EQ(ReadPercentage(Row("30%", "2%"), 0, {.reinforce_count = 3}), 0.36f);
    // Places are counted from 1, so "[1, 3]" sets the first and third flags.
    EXPECT_THAT(ReadPlaces(Row("[1, 3]", ""), 0, 5), ElementsAre(true, false, true, false, false));
}

TEST_F(Skills, ReadWhatTheyCanOfABadArgument) {
    using namespace SkillArguments;
    EXPECT_EQ(ReadNumber(Row("30%", "2%"), 0, {}), 0);
    EXPECT_THAT(TakeErrors(),
                ElementsAre("Can't Set Skill Arg, It is Not Integer value\nID:7, Index:0, Arg:30, Arg_Delta:2"));

    // A bad growth keeps the base, whereas a bad base gives 0 even though the growth is readable.
    EXPECT_EQ(ReadNumber(Row("5", "much"), 0, {.reinforce_count = 3}), 5);
    EXPECT_EQ(ReadNumber(Row("much", "5"), 0, {.reinforce_count = 3}), 0);
    EXPECT_EQ(ReadNumber(Row("5", "0"), 1, {}), 0);
    EXPECT_EQ(ReadNumber(Row("5", "0"), -1, {}), 0);
    EXPECT_EQ(ReadPercentage(Row("30%", ""), 0, {.reinforce_count = 3}), 0.3f);
    // The last argument is the highest place allowed. Place 2 is set, 4 is too high, and the 1
    // after it is not read any more. Five flags come back whatever the limit is.
    EXPECT_THAT(ReadPlaces(Row("[2,4,1]", ""), 0, 3), ElementsAre(false, true, false, false, false));
    EXPECT_THAT(ReadPlaces(Row("[0]", ""), 0, 3), testing::Each(false));
    // The seven reads since the last TakeErrors log seven errors between them.
    EXPECT_EQ(TakeErrors().size(), 7u);
}

TEST_F(Skills, ReadLaterArgumentsOnlyWithTheirAwakening) {
    struct Gated : BeSkillBase {
        // The references are bound while the skill is constructed, before it knows its row. Open
        // fills in the values behind them, and an argument whose awakening is missing stays zero.
        const int& always = Number(0);
        const float& first = Percentage(1, From::FirstAwakening);
        const AoeFlags& second = Columns(2, From::SecondAwakening);
    };
    tables.AddSkill(7, Trigger::ON_BIRTH, "", {"5", "50%", "[2]"});
    // Columns count from the front line of each side. Column 2 is therefore X 3 for the allies and
    // X 6 for the enemies, where 1 and 101 stand, while 102 at X 5 is in column 1.
    Open({{.at = {3, 0}}}, {{.at = {6, 2}}, {.at = {5, 1}}});
    for (int awakenings : {0, 1, 2}) {
        Gated& skill = caster.pool().Make<Gated>();
        skill.Open(caster, Char(1),
                   {.lgd_id = 7, .is_first_awaken = awakenings > 0, .is_second_awaken = awakenings > 1});
        EXPECT_EQ(skill.always, 5);
        EXPECT_EQ(skill.first, awakenings > 0 ? 0.5f : 0);
        EXPECT_EQ(skill.CheckXAoePosition(skill.second, Char(1)), awakenings > 1);
        EXPECT_EQ(skill.CheckXAoePosition(skill.second, Char(101)), awakenings > 1);
        EXPECT_FALSE(skill.CheckXAoePosition(skill.second, Char(102)));
    }
}

TEST_F(Skills, HooksWorkOnTheNormalAttackOfAnOwnerThatIsNotSilenced) {
    tables.AddSkill(1, Trigger::BEFORE_NORMAL, "Trial_Sharpen", {"50%"});
    AddTrialSkill(tables, 2, Trigger::AFTER_NORMAL, "Trial_Inflict", Status::BLIND, 0, 1);
    OpenDuel({.skills = {0, 1, 2}}, {.dp = 100});
    // The enemy's defence of 100 halves the blow to 50, and the 50% hook adds 25 to that.
    EXPECT_EQ(RunUntil("1 casts"), "1 casts NORMAL 0: hit(101 75 added=25) after{+BLIND@101}");
    // The same blow struck as an active skill gets no hook and stays at 50.
    EXPECT_EQ(Strike(1, 101, {.base = 100}, Trigger::ACTIVE), "hit(101 50)");
    // ELECTRIC_SHOCK silences the owner, so the next normal attack loses both the added damage and
    // the blindness.
    Give(1, Status::ELECTRIC_SHOCK, 1);
    EXPECT_EQ(RunUntil("1 casts"), "1 casts NORMAL 0: hit(101 50)");
}

TEST_F(Skills, OnHitSkillsAnswerOnlyFoesThatAllowIt) {
    struct Case {
        int attacker;
        Trigger hit;
        int holder;
        Status status;
        bool answers;
    };
    // A stunned owner still answers. The two bans work from opposite ends: BAN_COUNTER_ENEMY
    // silences its own holder's answer, while BAN_COUNTER stops an answer only when the attacker
    // holds it.
    const Case cases[] = {
        {1, Trigger::ACTIVE, 101, Status::STUN, true},
        {102, Trigger::NORMAL, 101, Status::BERSERKER, false},
        {1, Trigger::DOT, 101, Status::BERSERKER, false},
        {1, Trigger::ON_DEATH, 101, Status::BERSERKER, false},
        {1, Trigger::NORMAL, 101, Status::CHARM, false},
        {1, Trigger::NORMAL, 101, Status::BAN_COUNTER_ENEMY, false},
        {1, Trigger::NORMAL, 1, Status::BAN_COUNTER, false},
        {1, Trigger::NORMAL, 101, Status::BAN_COUNTER, true},
    };
    tables.AddSkill(1, Trigger::ON_HIT, "Trial_Counter", {"10%"});
    for (const Case& c : cases) {
        // Each case opens a new battle, so neither the status nor the phase of the one before can
        // decide it. The second enemy is there to strike 101 from its own side.
        Open({{.at = {4, 1}}}, {{.at = {5, 1}, .skills = {0, 1}}, {.at = {6, 1}}});
        Give(c.holder, c.status);
        Strike(c.attacker, 101, {.base = 1}, c.hit);
        // The phase changes during the strike itself, so no step is needed before reading it. The
        // case is held by reference, which lets its address give its index.
        EXPECT_EQ(Char(101).m_phase == BE_CHAR_PHASE::ON_HIT_SKILL, c.answers) << "case " << &c - cases;
    }
}

TEST_F(Skills, OnHitSkillsShareADescriptorUntilOneDropsIt) {
    AddTrialSkill(tables, 1, Trigger::ON_HIT, "Trial_Bless", Status::INC_AP, 100, 9);
    tables.AddSkill(2, Trigger::ON_HIT, "Trial_Counter", {"100%"});
    AddTrialSkill(tables, 3, Trigger::ON_HIT, "Trial_Bless", Status::BERSERKER, 0, 9);
    OpenDuel({}, {.skills = {0, 1, 2, 3}});
    // All three skills end up in one cast under the id of the first. The counter deals 200 and not
    // 100 because the blessing before it has already raised the attack.
    EXPECT_EQ(RunUntil("101 casts"), "101 casts ON_HIT 1: hit(1 200 COUNTER) +INC_AP@101 +BERSERKER@101");

    // The second counter finds the attacker dead and returns nothing.
    OpenDuel({.hp = 1}, {.skills = {0, 2, 2, 3}});
    // That empty return drops the shared descriptor with the first counter's hit in it, so the
    // last skill starts a new one under its own id.
    EXPECT_EQ(RunUntil("101 casts"), "101 casts ON_HIT 3: +BERSERKER@101");
}

TEST_F(Skills, OnHitSkillsAreEachAskedWhenTheirTurnComes) {
    // Fires only while its owner is not berserk, and makes it so.
    struct Once : BePSkillBase {
        // Both copies would fire if they were asked together beforehand. As the first applies its
        // status at once, the second finds its owner berserk and stays out.
        bool IsEmittable() const override { return !m_src->ExistsAlteredStatus(Status::BERSERKER); }
        MSkillDesc* Emit(MSkillDesc& desc) override {
            AddAlteredStatusDesc(*m_src, Status::BERSERKER, 0, WHOLE_BATTLE, desc);
            return &desc;
        }
    };
    OpenDuel();
    for (int i = 0; i < 2; ++i) {
        Once& skill = caster.pool().Make<Once>();
        skill.Open(caster, Char(101), {.type = Trigger::ON_HIT});
        Char(101).RegistSkill(skill);
    }
    EXPECT_EQ(RunUntil("101 casts"), "101 casts ON_HIT 0: +BERSERKER@101");
}

TEST_F(Skills, AnActiveSkillsDescriptorIsEmptiedForEachCast) {
    AddTrialSkill(tables, 1, Trigger::ACTIVE, "Trial_Strike", Status::BLIND, 0, 1);
    OpenDuel({}, {.skills = {1}});
    for (int cast = 0; cast < 2; ++cast) {
        // A descriptor that kept its contents would show the hit and the blindness twice in the
        // second cast.
        EXPECT_EQ(RunUntil("101 casts ACTIVE"), "101 casts ACTIVE 1: hit(1 100) after{+BLIND@1}");
    }
}

}  // namespace
}  // namespace BattleEngine
