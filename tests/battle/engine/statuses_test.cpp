// How statuses are taken, counted down and ended, and what the kinds with rules of their own do.
#include "tests/battle/engine/engine_test.h"

namespace BattleEngine {
namespace {

// The tests give statuses to characters directly through the fixture and then watch three things:
// the list the holder carries, the extra stats that must rise and fall with it, and the text of
// the steps in which statuses tick, run out or act. Most cases depend on the order in which
// statuses are given, and on 1000 turns meaning that a status does not run out. Unless a test
// names another giver, character 1 gives them.
class AlteredStatuses : public EngineTest {
protected:
    // Two against two, too weak to matter.
    void OpenPairs() {
        Open({{.at = {4, 1}, .ap = 1}, {.at = {3, 1}, .ap = 1}}, {{.at = {5, 1}, .ap = 1}, {.at = {6, 1}, .ap = 1}});
    }

    AlteredStatus& New(Status type, const Loan& numbers) { return SkillOf(1).NewStatus(type, numbers); }
};

TEST_F(AlteredStatuses, EachTypeHasItsClassAndTakesBackWhatItDid) {
    OpenPairs();
    // The tuple gathers each extra stat a status may touch, so a change to a stat that was not
    // expected fails as well.
    const auto extras = [c = &Char(101)] {
        return std::tuple(c->m_stat_extra_AP, c->m_stat_extra_DP, c->m_stat_extra_DP_P, c->m_stat_extra_CRI,
                          c->m_stat_extra_CRI_DMG, c->m_stat_extra_DMG_INC, c->m_stat_extra_DMG_DEC);
    };
    using Extras = decltype(extras());
    // Amounts use the value 8 and ratios the percentage 2, so the two cannot be mistaken for each
    // other. A type that is not listed must change none of these stats.
    const std::map<Status, Extras> changes = {
        {Status::INC_AP, {8, 0, 0, 0, 0, 0, 0}},        {Status::DEC_AP, {-8, 0, 0, 0, 0, 0, 0}},
        {Status::INC_DP, {0, 8, 0, 0, 0, 0, 0}},        {Status::DEC_DP, {0, -8, 0, 0, 0, 0, 0}},
        {Status::INC_DP_P, {0, 0, 8, 0, 0, 0, 0}},      {Status::DEC_DP_P, {0, 0, -8, 0, 0, 0, 0}},
        {Status::INC_CRI, {0, 0, 0, 2, 0, 0, 0}},       {Status::DEC_CRI, {0, 0, 0, -2, 0, 0, 0}},
        {Status::INC_CRI_DMG, {0, 0, 0, 0, 2, 0, 0}},   {Status::DEC_CRI_DMG, {0, 0, 0, 0, -2, 0, 0}},
        {Status::INC_DMG_INC, {0, 0, 0, 0, 0, 2, 0}},   {Status::DEC_DMG_INC, {0, 0, 0, 0, 0, -2, 0}},
        {Status::INC_DMG_DEC, {0, 0, 0, 0, 0, 0, 2}},   {Status::DEC_DMG_DEC, {0, 0, 0, 0, 0, 0, -2}},
        {Status::PETRIFICATION, {0, 8, 0, 0, 0, 0, 0}}, {Status::PARALYSIS, {0, 0, 0, 0, 0, 0, -2}},
        {Status::IRON_WALL, {-8, 0, 0, 0, 0, 0, 0}},    {Status::LINK_MAIN, {0, 0, 0, 0, 0, 0, 2}},
    };
    for (Status type : ValuesOf<Status>()) {
        SCOPED_TRACE(NameOf(type));
        // These three have no class of their own, so making one is an error of the caller and
        // throws.
        if (type == Status::NONE || type == Status::COUNTER_INC_AP_ENEMY || type == Status::DISREGARD) {
            EXPECT_THROW(SkillOf(1).NewStatus(type), std::logic_error);
            continue;
        }
        AlteredStatus& status = SkillOf(1).NewStatus(type);
        // Set before the status is given, because the stats change at the moment of giving.
        status.m_f_percentage_value = 2;
        ASSERT_EQ(Give(101, status, 8, 3)->m_type, type);
        EXPECT_EQ(extras(), changes.contains(type) ? changes.at(type) : Extras());
        Char(101).DelAlteredStatus(type);
        // Deletion must bring each stat back to zero, or the next type in the loop would start
        // from a wrong base.
        EXPECT_EQ(extras(), Extras());
        EXPECT_EQ(Statuses(101), "");
    }
    // Of the 39 skills that statuses lend, the trial skills stand in for one.
    EXPECT_EQ(TakeErrors().size(), 38u);
}

TEST_F(AlteredStatuses, AreKeptAwayByBansButInfiniteOnesOnlyByTheirOwn) {
    struct Case {
        Status ban;
        Status offered;
        bool bans_infinite;
    };
    // Bans on a whole category turn away statuses with a limited time only, while a ban on one
    // particular kind turns away the infinite ones too.
    const Case cases[] = {
        {Status::BAN_BUFF, Status::INC_AP, false},
        {Status::BAN_DEBUFF, Status::DEC_AP, false},
        {Status::BAN_DOT, Status::POISON, false},
        {Status::BAN_HEAL, Status::HEAL, false},
        {Status::BAN_MEZ, Status::SLEEP, false},
        {Status::ALL_BAN_IMMUNITY, Status::BAN_BUFF, false},
        {Status::BAN_BLIND, Status::BLIND, true},
        {Status::BAN_CHARM, Status::CHARM, true},
        {Status::BAN_SILENCE, Status::SILENCE, true},
        {Status::BAN_STUN, Status::STUN, true},
        {Status::BAN_DOT_BURN_ALL, Status::BURN_EX, true},
        {Status::BAN_DEC_DOT_IMMUNITY, Status::DEC_DOT_IMMUNITY, true},
        {Status::IMMORTAL, Status::IRONBLOOD_WILL, true},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(NameOf(c.ban));
        OpenDuel();
        Give(101, c.ban);
        // The same status is given to someone without the ban first, which shows that the refusals
        // below come from the ban and not from the status.
        EXPECT_TRUE(Give(1, c.offered));
        // 999 turns is the longest time that still counts as limited, and 1000 is the first that
        // counts as infinite.
        EXPECT_FALSE(Give(101, c.offered, 0, 999));
        EXPECT_EQ(Give(101, c.offered, 0, 1000) == nullptr, c.bans_infinite);
    }
}

TEST_F(AlteredStatuses, WithoutATableRowAreLoggedAndNotGiven) {
    // The row has to go before the battle opens. The gift then returns null and leaves an error
    // instead of throwing.
    tables.RemoveStatus(Status::STUN);
    OpenDuel();
    EXPECT_FALSE(Give(101, Status::STUN, 0, WHOLE_BATTLE));
    EXPECT_THAT(TakeErrors(), ElementsAre("Status STUN of skill 0 is not in the status table"));
}

TEST_F(AlteredStatuses, ReplaceThoseOfTheSameGiverAndSkill) {
    OpenPairs();
    Give(101, Status::INC_AP, 10, 3);
    Give(101, Status::INC_AP, 20, 3, 2);
    // Made only now, so it records the third gift alone, in which 40 pushes out the 10 of the same
    // giver.
    MSkillDesc& current = NewDesc();
    Give(101, Status::INC_AP, 40, 3);
    EXPECT_EQ(Describe(current), "after{x:INC_AP@101}");
    // The 80 pushes out the limited 20 of giver 2, but the 160 does not push out the 80, because
    // an infinite status is not replaced.
    Give(101, Status::INC_AP, 80, 1000, 2);
    Give(101, Status::INC_AP, 160, 1000, 2);
    EXPECT_EQ(Statuses(101), "INC_AP(40)x3 INC_AP(80)x1000 INC_AP(160)x1000");
    // 40 + 80 + 160 = 280, so the 10 and the 20 were taken back from the stat when they were
    // replaced.
    EXPECT_EQ(Char(101).m_stat_extra_AP, 280);
}

TEST_F(AlteredStatuses, AreRefusedAsRepeatsOnlyWhenTheHeldOneBeganInTurnZero) {
    OpenPairs();
    BeSkillBase& active = SkillOf(1, Trigger::ACTIVE);
    MSkillDesc& desc = NewDesc();
    EXPECT_TRUE(active.AddAlteredStatusDesc(Char(101), Status::INC_AP, 10, 3, desc));
    // The second gift lasts 3 turns like the one already held and is refused, even though its
    // value differs. The third lasts 4 turns, is accepted, and replaces the first.
    EXPECT_FALSE(active.AddAlteredStatusDesc(Char(101), Status::INC_AP, 20, 3, desc));
    EXPECT_TRUE(active.AddAlteredStatusDesc(Char(101), Status::INC_AP, 30, 4, desc));
    EXPECT_EQ(Describe(desc), "+INC_AP@101 +INC_AP@101 after{x:INC_AP@101}");
    EXPECT_EQ(desc.m_l_altered_status[1].m_applied_index, 1);
}

TEST_F(AlteredStatuses, CountFromTheTurnAfterTheOneThatGaveThem) {
    OpenPairs();
    RunUntil("1 casts");
    // Given in the middle of a turn, so the end of that same turn must not count it down.
    Give(101, Status::STUN, 0, 2);
    Give(101, Status::BERSERKER, 0, 1000);
    RunUntil("1 ends");
    EXPECT_EQ(Statuses(101), "STUN()x2 BERSERKER()x1000");
    EXPECT_THAT(NextSteps(2), ElementsAre("101 begins", "101 ends"));
    // The count falls at the end of each character's turn and not only the holder's: the turn of
    // 101 takes it from 2 to 1, and the turn of 2 ends it. The infinite one is not counted.
    EXPECT_EQ(Statuses(101), "STUN()x1 BERSERKER()x1000");
    RunUntil("2 ends");
    EXPECT_EQ(Statuses(101), "BERSERKER()x1000");
    // The redraw for the ended stun comes just before the event that ends the turn.
    EXPECT_EQ(log.events.end()[-2].text, "redraw@101");
}

TEST_F(AlteredStatuses, AreDeletedWithOneRecordForEachCharacterAndInfiniteOnesStay) {
    OpenPairs();
    AlteredStatus* infinite = Give(101, Status::INC_AP, 1, 1000);
    for (Status type : {Status::INC_DP, Status::STUN, Status::INC_DP_P}) Give(101, type, 1, 5);
    MSkillDesc& desc = NewDesc();
    // This takes both limited buffs but leaves the stun, which is no buff, and the infinite one.
    // Character 102 holds nothing and so gets no record below.
    SkillOf(1).AddDeleteAlteredStatusDesc(Char(101), AlteredStatusCategory::BUFF, desc);
    SkillOf(1).AddDeleteAlteredStatusDesc(Char(102), AlteredStatusCategory::BUFF, desc);
    // Removing an infinite status is described but not carried out, as the list below still shows
    // it.
    SkillOf(1).AddRemoveAlteredStatusDesc(Char(101), *infinite, desc);
    EXPECT_EQ(Describe(desc), "x:all-BUFF@101 -INC_AP@101 after{x:INC_DP_P@101}");
    EXPECT_EQ(Statuses(101), "INC_AP(1)x1000 STUN(1)x5");

    // Death clears the stun as well, and even then the infinite status stays.
    Strike(1, 101, {.base = 9999});
    RunUntil("gone");
    EXPECT_EQ(Statuses(101), "INC_AP(1)x1000");
}

TEST_F(AlteredStatuses, TickInEveryonesTurnsAndDrainOnceMoreAfterTheirEnd) {
    Open({{.at = {4, 1}, .ap = 1, .dmg_inc = 1}}, {{.at = {5, 1}, .dp = 400}});
    Give(101, New(Status::BURN, {.amount = 100}), 60, 3);
    // Given after the burn, so the ticks do not feel it. They fit the boost of 1 that the giver
    // had before: 60 doubled, against a defence of 300, is 30.
    Give(1, Status::INC_DMG_INC, 5.0f);
    EXPECT_EQ(RunUntil("ticks"), "ticks hit(101 30 BURN)");
    EXPECT_EQ(RunUntil("ticks"), "ticks hit(101 40 BURN)");
    EXPECT_EQ(RunUntil("ticks"), "ticks hit(101 30 BURN) redraw@101");
    // The burn has ended with the third tick, so this step hurts nobody, yet the defence is still
    // 100 lower afterwards.
    EXPECT_EQ(RunUntil("ticks"), "ticks");
    EXPECT_EQ(Char(101).m_stat_extra_DP, -100);
}

TEST_F(AlteredStatuses, MissATickWhenAnEarlierOneIsDeletedUnderThePass) {
    OpenPairs();
    Give(101, Status::SLEEP);
    Give(101, Status::BLEEDING, 10, 5);
    Give(101, New(Status::POISON, {.amount = 7}), 20, 5);
    // The bleeding wakes the sleeper, and deleting SLEEP from the front of the list moves the
    // poison into a place the pass has already left behind. The poison therefore keeps its 5 turns
    // until the next pass.
    EXPECT_EQ(RunUntil("ticks"), "ticks hit(101 10 BLEEDING)");
    EXPECT_EQ(Statuses(101), "BLEEDING(10)x4 POISON(20)x5");
    EXPECT_EQ(RunUntil("ticks"), "ticks hit(101 10 BLEEDING) hit(101 20 POISON)");
    // The poison drains 7 for each tick, so one drain confirms that the first tick was missed.
    EXPECT_EQ(Char(101).m_stat_extra_AP, -7);
}

TEST_F(AlteredStatuses, TickAccordingToTheirKindAndTheHoldersOtherStatuses) {
    struct Case {
        Status held;
        float share;
        Status ticking;
        std::string tick;
        int hp;
    };
    // The holder has 500 of 1000 hit points and a defence that halves 100 to 50. EX_BURN passes
    // the defence, and INFECTION passes the shield. With 0.2 more it is 121 and not 120, because
    // 0.2f lies slightly above 0.2 and damage is rounded up. A stun raises the bleeding by half,
    // to 75. INC_RECOVERY heals 150 although the text says 100, and DEATH_HEAL turns the healing
    // into damage.
    const Case cases[] = {
        {Status::BERSERKER, 0, Status::BURN_EX, "hit(101 100 EX_BURN)", 400},
        {Status::SHIELD_COUNT, 0, Status::ELECTRIC_SHOCK, "hit(101 0 SHOCK guarded)", 500},
        {Status::SHIELD_COUNT, 0, Status::INFECTION, "hit(101 50 INFECTION)", 450},
        {Status::DEC_DOT_IMMUNITY, 0.2f, Status::BURN_EX, "hit(101 121 EX_BURN)", 379},
        {Status::STUN, 0, Status::BLEEDING, "hit(101 75 BLEEDING)", 425},
        {Status::TARGET_ONLY, 0, Status::BLEEDING, "hit(101 0 BLEEDING)", 500},
        {Status::ACTIVE_ONLY, 0, Status::BLEEDING, "hit(101 50 BLEEDING)", 450},
        {Status::BAN_DOT, 0, Status::BLEEDING, "", 500},
        {Status::BAN_DOT_BURN_ALL, 0, Status::BURN, "", 500},
        {Status::INC_RECOVERY, 1.5f, Status::HEAL, "heal(101 100)", 650},
        {Status::DEATH_HEAL, 0, Status::HEAL, "hit(101 50 DEATH_HEAL)", 450},
        {Status::BAN_HEAL, 0, Status::HEAL, "", 500},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(&c - cases);
        OpenDuel({}, {.dp = 100, .hp_share = 0.5f});
        // The ticking status goes first, since a ban already in place would refuse it. The bans
        // are thus tested for silencing a tick.
        AlteredStatus* ticking = Give(101, c.ticking, 100);
        Give(101, c.held, c.share);
        const std::optional<MDamageDesc> tick = ticking->OnTurnStart();
        EXPECT_EQ(tick ? Describe(*tick) : "", c.tick);
        EXPECT_EQ(Char(101).m_stat_cur_HP, c.hp);
    }
}

TEST_F(AlteredStatuses, OfDamageOverTimeGetTheGiversBoosts) {
    OpenPairs();
    Give(1, Status::INC_DOT_DMG, 0.2f);
    Give(1, Status::INC_DOT_TIME, 2);
    Give(101, Status::BLEEDING, 100, 3);
    Give(101, Status::HEAL, 100, 3);
    // The bleeding gets 20% more, rounded up to 121, and two more turns. Healing over time gets
    // neither.
    EXPECT_EQ(Statuses(101), "BLEEDING(121)x5 HEAL(100)x3");
}

TEST_F(AlteredStatuses, StillHurtTheirFirstHolderWhenTheyAreStolen) {
    OpenPairs();
    AlteredStatus& bleeding = *Give(101, Status::BLEEDING, 10, 3);
    SkillOf(2).AddRemoveAlteredStatusDesc(Char(101), bleeding, NewDesc());
    // The status is taken from its old holder, reset for the new one and only then given again.
    // The tick still strikes 101, while the turns are counted in the list of 2.
    bleeding.Reset(Char(2), 1, 0);
    SkillOf(2).AddAlteredStatusDesc(Char(2), bleeding, NewDesc());
    EXPECT_EQ(RunUntil("ticks"), "ticks hit(101 10 BLEEDING)");
    EXPECT_EQ(Statuses(2), "BLEEDING(10)x2");
}

TEST_F(AlteredStatuses, CurseHurtsWhenItRunsOutAndMovesOn) {
    // Three enemies leave two candidates when the curse moves on, so a draw is really needed.
    Open({{.at = {4, 1}, .ap = 1}},
         {{.at = {5, 1}, .ap = 1, .dp = 300}, {.at = {6, 1}, .ap = 1}, {.at = {7, 1}, .ap = 1}});
    Give(101, Status::SHIELD_COUNT, 9);
    Give(101, New(Status::CURSE, {.share = 0.25f}), 200, 1);
    EXPECT_EQ(RunUntil("1 ends"), "1 ends");
    // The first draw of seed 1 picks the first of two.
    EXPECT_EQ(RunUntil("101 ends"), "101 ends hit(101 200 +CURSE@102)");
    EXPECT_EQ(caster.DrawCount(), 1);
    EXPECT_EQ(Statuses(102), "CURSE(200)x1");
    EXPECT_THAT(RunUntil("102 ends"), testing::StartsWith("102 ends hit(102 200 +CURSE@101)"));
}

TEST_F(AlteredStatuses, CurseFallsBackOnItsGiverWhenItsHolderCasts) {
    AddTrialSkill(tables, 1, Trigger::ACTIVE, "Trial_Strike", Status::NONE, 0, 0);
    OpenDuel({.dp = 100}, {.skills = {1}});
    Give(101, New(Status::CURSE, {.share = 0.25f}), 200, 9);
    // The strike is halved by the defence to 50. The curse then deals a quarter of 1000 hit
    // points, which the defence does not lessen, and leaves its holder.
    EXPECT_EQ(RunUntil("101 casts"), "101 casts ACTIVE 1: hit(1 50) after{hit(1 250) -CURSE@101}");
    EXPECT_EQ(Statuses(101), "");
}

TEST_F(AlteredStatuses, HideNeverCoversAWholeSide) {
    OpenDuel();
    // The only member of a side cannot hide at all, so the gift itself is refused.
    EXPECT_FALSE(Give(1, Status::HIDE));

    OpenPairs();
    Give(1, Status::HIDE, 0, 1000);
    Give(2, Status::HIDE, 0, 9);
    Give(101, Status::HIDE, 0, 1000);
    Give(102, Status::HIDE, 0, 1000);
    // The first step settles sides that are wholly hidden. Among the allies the limited one gives
    // way and the infinite one stays, but where both are infinite, as with the enemies, both go.
    Step();
    EXPECT_EQ(Statuses(1), "HIDE()x1000");
    EXPECT_EQ(Statuses(2) + Statuses(101) + Statuses(102), "");
}

TEST_F(AlteredStatuses, CounterLendsItsSkillWhileItLasts) {
    OpenDuel();
    // The holder gives it to itself. The lent skill answers with half of the attack of 100.
    Give(101, Status::COUNTER_ATTACK, 0.5f, 2, 101);
    EXPECT_EQ(RunUntil("101 casts"), "101 casts ON_HIT 20005: hit(1 50 COUNTER)");
    RunUntil("round 3");
    // By round 3 the status has run out and its skill has gone with it, so the turn ends straight
    // after the attack.
    EXPECT_THAT(NextSteps(3), ElementsAre("1 begins", "1 casts NORMAL 0: hit(101 100)", "1 ends"));
}

TEST_F(AlteredStatuses, ResurrectionWorksOnceForEachGiver) {
    OpenDuel({.ap = 9999});
    // One comes from each giver, because a second from the same giver would not add another life.
    // They are used in the order given, with 250 hit points first and 500 after that.
    Give(101, Status::RESURRECTION, 0.25f, 1000, 1);
    Give(101, Status::RESURRECTION, 0.5f, 1000, 101);
    for (int hp : {250, 500}) {
        EXPECT_EQ(RunUntil("101 casts ON_DEATH"), "101 casts ON_DEATH 20017: revive(101)");
        EXPECT_EQ(Char(101).m_stat_cur_HP, hp);
    }
    // With both used up the third death is final. An empty string means that the battle ended
    // before such a cast came.
    EXPECT_EQ(RunUntil("101 casts ON_DEATH"), "");
    EXPECT_EQ(caster.m_result(), BATTLE_RESULT::WIN);
}

}  // namespace
}  // namespace BattleEngine
