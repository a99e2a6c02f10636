// Main targets, areas, and hits that go to someone else.
#include "tests/battle/engine/engine_test.h"

namespace BattleEngine {
namespace {

// The plain flags belong to an attacker, the DEFENCE ones to an enemy that stops such an attack.
// They are bits, so one fighter can carry both JUMPS and BACKSTABS.
constexpr auto JUMPS = CharBattleType::JUMP_ATTACK;
constexpr auto STOPS_JUMPS = CharBattleType::JUMP_ATTACK_DEFENCE;
constexpr auto BACKSTABS = CharBattleType::BACK_ATTACK;
constexpr auto STOPS_BACKSTABS = CharBattleType::BACK_ATTACK_DEFENCE;

// Null becomes 0, so a search that finds nobody can be compared like one that finds somebody.
int IdOf(const BeChar* bchar) {
    return bchar ? bchar->instanceId : 0;
}

// Instance ids follow the order in which fighters are listed: allies count from 1 and enemies from
// 101. The expectations rely on this, so moving a fighter in a list changes who is who.
class Targeting : public EngineTest {
protected:
    // Ally 1 strikes whole rows. The enemies 101, 102 and 103 stand one behind the other in its row, 104 aside.
    void OpenRow() {
        // The second coordinate is the row and the first the column; allies stand in the low
        // columns and enemies in the high ones, so 101 in column 5 is the foremost enemy.
        Open({{.at = {3, 1}, .area = WHOLE_ROW, .ally_area = WHOLE_ROW}, {.at = {4, 1}}},
             {{.at = {5, 1}}, {.at = {6, 1}}, {.at = {7, 1}}, {.at = {5, 0}}});
    }

    int MainTargetOf(int inst_id) { return IdOf(caster.Rule().FindMainTarget(Char(inst_id))); }

    std::string Attack() {
        // The skill is emitted directly instead of through the steps of a turn, so the target that
        // the rule finds is stored first.
        Char(1).m_last_target = caster.Rule().FindMainTarget(Char(1));
        return Describe(*Char(1).EmitNormalSkill());
    }

    // Has the main take the hits of the subs.
    void Link(int main_id, std::initializer_list<int> sub_ids) {
        // The main's status object is made first so that every sub can be entered in it, and it is
        // given to the main only once the list is complete. Each sub carries the main's id as the
        // value of its LINK_SUB. The 0.5 is the share by which the main's damage is cut, so a hit
        // of 100 arrives as 50.
        auto& link = static_cast<LinkMainStatus&>(SkillOf(main_id).NewStatus(Status::LINK_MAIN));
        for (int sub_id : sub_ids) {
            link.MakeLink(sub_id);
            Give(sub_id, Status::LINK_SUB, main_id, 99, main_id);
        }
        Give(main_id, link, 0.5f, 99, main_id);
    }
};

// The attacker's own row comes first, then the nearest column: in the first case 103 in column 6
// wins over 102 in column 8 and over those in column 5 of other rows. From an empty row 0, row 2
// is tried before row 1. A jump takes the second in the row, or the first if it stands alone or
// stops jumps. A backstab takes the rearmost unless one on the way stops it. With both traits, the
// jump decides.
TEST_F(Targeting, GoesByRowThenColumnAndJumpsOrSlipsPast) {
    struct Case {
        Fighter attacker;
        std::vector<Fighter> enemies;
        int target;
    };
    const Fighter front = {.at = {5, 1}}, middle = {.at = {6, 1}}, back = {.at = {8, 1}}, aside = {.at = {5, 0}};
    const Case cases[] = {
        {{.at = {3, 1}}, {aside, back, middle, {.at = {5, 2}}}, 103},
        {{.at = {3, 0}}, {front, {.at = {9, 2}}, {.at = {7, 2}}}, 103},
        {{.at = {3, 1}, .battle_type = JUMPS}, {front, middle, back}, 102},
        {{.at = {3, 1}, .battle_type = JUMPS}, {front, aside}, 101},
        {{.at = {3, 1}, .battle_type = JUMPS}, {{.at = {5, 1}, .battle_type = STOPS_JUMPS}, middle, back}, 101},
        {{.at = {3, 1}, .battle_type = BACKSTABS}, {front, middle, back, aside}, 103},
        {{.at = {3, 1}, .battle_type = BACKSTABS}, {front, {.at = {6, 1}, .battle_type = STOPS_BACKSTABS}, back}, 102},
        {{.at = {3, 1}, .battle_type = JUMPS | BACKSTABS}, {front, middle, back}, 102},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(&c - cases);
        Open({c.attacker}, c.enemies);
        EXPECT_EQ(MainTargetOf(1), c.target);
        // Although BACK is asked for, this search for an enemy ends at the main target too: the
        // first case gives 103 in column 6, not 102 in column 8.
        EXPECT_EQ(IdOf(caster.Rule().FindBestCandidateTarget(Char(1), ENEMY, TargetOrder::BACK, true)), c.target);
    }
}

// Front and rear depend on the side: the foremost ally has the highest column (4 before 2 and 0),
// the foremost enemy the lowest (5 before 7 and 9). The fourth of each side shares the foremost
// column but stands in another row and is not chosen.
TEST_F(Targeting, PicksTheForemostOrRearmostCompanionOnEitherSide) {
    Open({{.at = {2, 1}}, {.at = {4, 1}}, {.at = {0, 1}}, {.at = {4, 0}}},
         {{.at = {7, 1}}, {.at = {5, 1}}, {.at = {9, 1}}, {.at = {5, 0}}});
    for (int first : {1, 101}) {
        const auto best = [&](TargetOrder order) {
            return IdOf(caster.Rule().FindBestCandidateTarget(Char(first), ALLY, order, false));
        };
        EXPECT_EQ(best(TargetOrder::SELF), first);
        EXPECT_EQ(best(TargetOrder::FIRST), first + 1);
        EXPECT_EQ(best(TargetOrder::BACK), first + 2);
    }
}

TEST_F(Targeting, TurnsAreasAndKeepsThemOnTheirHalf) {
    OpenDuel();
    // Offsets are written as seen facing east: the first number goes forward, the second sideways.
    const NPoint hook[] = {{0, 0}, {1, 0}, {2, 1}};
    const auto cells = [&](NPoint center, CHAR_DIR dir) { return caster.GetAoeCoords(hook, center, dir); };
    EXPECT_THAT(cells({6, 1}, CHAR_DIR::EAST), ElementsAre(NPoint(6, 1), NPoint(7, 1), NPoint(8, 2)));
    // Facing west the last cell would fall in column 4, on the allies' half, and is dropped.
    EXPECT_THAT(cells({6, 1}, CHAR_DIR::WEST), ElementsAre(NPoint(6, 1), NPoint(5, 1)));
    // Facing south, forward becomes the row: {2, 1} turns into one column and two rows, so {1, 0}
    // leads to {2, 2}.
    EXPECT_THAT(cells({1, 0}, CHAR_DIR::SOUTH), ElementsAre(NPoint(1, 0), NPoint(1, 1), NPoint(2, 2)));
    EXPECT_THAT(cells({1, 2}, CHAR_DIR::NORTH), ElementsAre(NPoint(1, 2), NPoint(1, 1), NPoint(2, 0)));
    // Column 4 is the last of the allies' half. The other two cells would lie in columns 5 and 6,
    // so just the centre is left.
    EXPECT_THAT(cells({4, 7}, CHAR_DIR::EAST), ElementsAre(NPoint(4, 7)));
}

TEST_F(Targeting, PassesOverTheHiddenButAreasReachThem) {
    OpenRow();
    Give(101, Status::HIDE);
    EXPECT_EQ(MainTargetOf(1), 102);
    EXPECT_EQ(Attack(), "hit(101 100) hit(102 100) hit(103 100)");
    // Blindness shrinks an area to the one cell of the main target, which is still 102 because 101
    // stays hidden.
    Give(1, Status::BLIND);
    EXPECT_EQ(Attack(), "hit(102 100)");
    EXPECT_EQ(SkillOf(1).allyAoeId(), ONE_CELL);
    // Fighter 2 has no ally area, and blindness does not give it one: 0 stays 0.
    Give(2, Status::BLIND);
    EXPECT_EQ(SkillOf(2).allyAoeId(), 0);
    // The paralysed find no main target at all, which IdOf turns into 0.
    Give(1, Status::PARALYSIS);
    EXPECT_EQ(MainTargetOf(1), 0);
}

// Fighter 2 stands foremost in the row, so it is the target of 1 and of itself. The area then
// covers the attacker as well, and both hits of 100 are credited to 104, who cast the charm.
TEST_F(Targeting, TurnsTheCharmedOnTheirOwnSideExceptForActiveSkills) {
    OpenRow();
    Give(1, Status::CHARM, 0, 99, 104);
    Give(2, Status::CHARM, 0, 99, 104);
    EXPECT_EQ(MainTargetOf(1), 2);
    EXPECT_EQ(MainTargetOf(2), 2);
    EXPECT_EQ(Attack(), "hit(1 100) hit(2 100)");
    EXPECT_EQ(Char(104).totalDamage, 200);

    // A search that names the enemy side is not turned by the charm, unlike FindMainTarget.
    EXPECT_EQ(IdOf(caster.Rule().FindBestCandidateTarget(Char(1), ENEMY, TargetOrder::FIRST, true)), 101);
    // The active skill still counts the three enemies in the row. For the ON_HIT skill the sides
    // are swapped, so the same cells hold nobody as ENEMY and three as ALLY.
    EXPECT_EQ(SkillOf(1, Trigger::ACTIVE).GetAoeTargetsCount(WHOLE_ROW, ALLY, ENEMY, {5, 1}), 3);
    EXPECT_EQ(SkillOf(1, Trigger::ON_HIT).GetAoeTargetsCount(WHOLE_ROW, ALLY, ENEMY, {5, 1}), 0);
    EXPECT_EQ(SkillOf(1, Trigger::ON_HIT).GetAoeTargetsCount(WHOLE_ROW, ALLY, ALLY, {5, 1}), 3);
}

// 104 provokes too, but stands outside the row and draws nothing. A hit that is drawn away names
// its first target after "for"; the provoker's own hit carries no mark.
TEST_F(Targeting, DrawsEveryHitOfAnAreaToAVisibleProvokerInIt) {
    OpenRow();
    Give(101, Status::DMG_SPREAD);
    Give(103, Status::PROVOKE);
    Give(104, Status::PROVOKE);
    EXPECT_EQ(Attack(), "hit(103 100 PROVOKE for=101) hit(103 100 PROVOKE for=102) hit(103 100)");

    BeSkillBase& counter = SkillOf(1, Trigger::ON_HIT);
    MSkillDesc& desc = NewDesc();
    // The first target found is still 101. The hit moves to 103 only as its damage is added, so
    // code that builds a hit by hand is redirected as well.
    counter.AddDamageDesc(counter.GetSkillTargets(WHOLE_ROW, ALLY, ENEMY, {5, 1}).front(), {.base = 5}, desc);
    EXPECT_EQ(Describe(desc), "hit(103 5 COUNTER PROVOKE for=101)");

    Give(103, Status::HIDE);
    EXPECT_EQ(Attack(), "hit(101 100) hit(102 100) hit(103 100)");
}

// The partner is remembered between attacks. It changes from 101 to 102 when 101 hides, and does
// not change back when 101 can be seen again.
TEST_F(Targeting, SpreadsDamageToAPartnerThatIsKeptWhileItIsVisible) {
    OpenRow();
    Give(103, Status::DMG_SPREAD);
    EXPECT_THAT(Attack(), testing::EndsWith("hit(101 100 DMG_SPREAD for=103)"));
    AlteredStatus* hide = Give(101, Status::HIDE);
    EXPECT_THAT(Attack(), testing::EndsWith("hit(102 100 DMG_SPREAD for=103)"));
    Char(101).DelAlteredStatus(*hide, false, false);
    EXPECT_THAT(Attack(), testing::EndsWith("hit(102 100 DMG_SPREAD for=103)"));
}

TEST_F(Targeting, SendsTheHitsOnLinkedCharactersToTheirVisibleMain) {
    // 104 stands outside the row, so each hit that it takes here came through the link.
    OpenRow();
    Link(104, {101, 102});
    EXPECT_EQ(Attack(), "hit(104 50 LINK for=101) hit(104 50 LINK for=102) hit(103 100)");
    Give(104, Status::HIDE);
    EXPECT_EQ(Attack(), "hit(101 100) hit(102 100) hit(103 100)");
}

TEST_F(Targeting, EndsALinkWithItsLastSubOrItsMain) {
    OpenRow();
    Link(104, {101, 102});
    // With one sub left the main keeps its status. Removing the second ends it and must also take
    // back the damage reduction, or the main would stay protected for good.
    Char(101).DelAlteredStatus(Status::LINK_SUB);
    EXPECT_EQ(Statuses(104), "LINK_MAIN(0.5)x99");
    Char(102).DelAlteredStatus(Status::LINK_SUB);
    EXPECT_EQ(Statuses(104), "");
    EXPECT_EQ(Char(104).m_stat_extra_DMG_DEC, 0);

    Link(104, {101, 102});
    // Making the main 104 a sub of 103 ends its own link. The three texts are joined, so the
    // single LINK_SUB also shows that 101 and 102 were freed.
    Link(103, {104});
    EXPECT_EQ(Statuses(101) + Statuses(102) + Statuses(104), "LINK_SUB(103)x99");

    // The log is emptied so that it holds only what the reset causes: one redraw for the freed
    // sub, then one for the main.
    log.events.clear();
    Char(103).ResetAllAlteredStatus();
    EXPECT_EQ(Statuses(104), "");
    EXPECT_EQ(log.Text(), "  redraw@104 #0\n  redraw@103 #0\n");
}

// The second link replaces the first on the same main, so the reduction must be 0.5 and not 1.0,
// and one removal must bring it to 0. Fighter 101 keeps its LINK_SUB, since the status that is
// removed lists just 102.
TEST_F(Targeting, CountsTheBonusOfARenewedLinkOnce) {
    OpenRow();
    Link(104, {101});
    Link(104, {102});
    EXPECT_EQ(Char(104).m_stat_extra_DMG_DEC, 0.5f);
    // The new link knows nothing of the old one's sub.
    Char(104).DelAlteredStatus(Status::LINK_MAIN);
    EXPECT_EQ(Char(104).m_stat_extra_DMG_DEC, 0);
    EXPECT_EQ(Statuses(101) + Statuses(102), "LINK_SUB(104)x99");
}

}  // namespace
}  // namespace BattleEngine
