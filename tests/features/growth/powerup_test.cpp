// The growth of characters and artifacts on both sides, with the band of the account "trainer".
#include "features/growth/artifacts/artifact_rules.h"
#include "features/growth/characters/level_plan.h"
#include "features/growth/characters/star_plan.h"
#include "net/characters/character_requests.h"
#include "net/modes/arena_requests.h"
#include "tests/support/game/game_test.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum GameData::ArtifactType;
using enum LevelPlan::Goal;

// These are instance ids in this account's roster, not character numbers, so two characters of one
// kind have different ids.
constexpr int64_t WREN = 1, ODILE = 2, TANSY = 9;
constexpr int64_t PIP = 3, OTHER_PIP = 4, RAISED = 5, LOCKED = 6, FRESH = 7, STARSEED = 8;

class Powerup : public GameTest {
protected:
    // The helpers below read the player's state, so the account has to be in the lobby before a
    // test body starts.
    Powerup() { EnterLobby("trainer"); }

    static CharRef Own(int64_t id) { return Player().roster.Find(id); }
    static int64_t Gold() { return Player().wallet().gold(); }
    // Keeps the order of the list, so that a comparison with ElementsAre checks the sorting as
    // well as the contents.
    static std::vector<int64_t> Ids(const std::vector<CharRef>& characters) {
        std::vector<int64_t> ids;
        for (const CharRef& character : characters) ids.push_back(character->m_n_inst_id);
        return ids;
    }
};

TEST_F(Powerup, JumpsTakeTheSmallestPotionsThatAreLeft) {
    // Row 0 is Wren and row 1 Odile. Both draw on the same stock of potions.
    LevelPlan plan({Own(WREN), Own(ODILE)});
    // From level 10 to 11 it is 500, and the next 550 begin right at the border.
    EXPECT_TRUE(plan.Jump(1, NEXT_LEVEL));
    // The five numbers are counts by potion kind, from the smallest up. Ten of the smallest cover
    // the first 500, which uses up that kind, so the next jump has to take three of the second.
    EXPECT_THAT(plan.Rows()[1].potions, ElementsAre(10, 0, 0, 0, 0));
    EXPECT_TRUE(plan.Jump(1, NEXT_LEVEL));
    EXPECT_THAT(plan.Rows()[1].potions, ElementsAre(10, 3, 0, 0, 0));
    EXPECT_EQ(plan.Rows()[1].ProjectedLevel(), 12);
    EXPECT_EQ(plan.Cost(), 10 * 25 + 3 * 100);
    // Wren's row holds no potions yet, and a row without any sends no order.
    EXPECT_EQ(plan.Orders().size(), 1u);
    // Odile's row has taken the last of the smallest potions, so Wren's can't add one, although
    // nothing has been sent yet.
    EXPECT_FALSE(plan.CanAdd(0, 0));

    EXPECT_TRUE(plan.Jump(0, MAX_LEVEL));
    EXPECT_EQ(plan.Rows()[0].potions[1], 3);
    EXPECT_EQ(plan.Rows()[0].ProjectedLevel(), plan.Rows()[0].MaxLevel());
    // At the highest projected level a jump reports false, and no further potion is accepted, even
    // of a kind that may be left.
    EXPECT_FALSE(plan.Jump(0, MAX_LEVEL));
    EXPECT_FALSE(plan.CanAdd(0, 3));
}

TEST_F(Powerup, PotionsBeyondTheCapStayWithThePlayer) {
    LevelPlan plan({Own(RAISED)});
    // Five potions of kind 3 are more than the level cap of 15 can take in. Two are used and three
    // come back, which leaves 8 of the 10 in stock.
    plan.Set(0, 3, 5);
    // The request carries the cost and the gold as the client knows them. The server refuses when
    // either is off by one, so both must be read anew just before sending.
    EXPECT_FALSE(Await(ReqCharExpUp(plan.Orders(), plan.Cost() - 1, Gold())));
    EXPECT_FALSE(Await(ReqCharExpUp(plan.Orders(), plan.Cost(), Gold() + 1)));
    const auto fed = Await(ReqCharExpUp(plan.Orders(), plan.Cost(), Gold()));
    ASSERT_TRUE(fed);
    EXPECT_EQ(fed->at(0).returned.at(0).quantity, 3);
    EXPECT_EQ(LevelPlan::Owned(3), 8);
    EXPECT_EQ(Own(RAISED)->m_n_level, 15);
    EXPECT_THAT(local.Differences(), IsEmpty());
}

TEST_F(Powerup, TargetsOfOneStarShareTheirCandidates) {
    StarPlan plan({Own(PIP), Own(OTHER_PIP)});
    // Neither target is offered as material. LOCKED and ODILE are listed at the end although they
    // can't be picked.
    EXPECT_THAT(Ids(plan.Candidates(1)), ElementsAre(STARSEED, FRESH, RAISED, WREN, LOCKED, ODILE));
    // One material fills a row. Fill passes over STARSEED, though it heads the list, and takes
    // FRESH.
    EXPECT_EQ(plan.Fill(0), Filling::ADDED);
    EXPECT_EQ(plan.Fill(0), Filling::FULL_ALREADY);
    // FRESH already belongs to row 0 and can't serve twice; the other two can't be picked at all.
    // Refused flips change nothing, so the cost stays at the 2000 of one filled row.
    for (const int64_t refused : {FRESH, LOCKED, ODILE}) plan.Flip(1, Own(refused));
    EXPECT_EQ(plan.Cost(), 2000);
    EXPECT_FALSE(plan.SpendsRaised());

    // The order matters: RAISED takes the only place in row 1, so STARSEED finds it full and is
    // left out.
    for (const int64_t id : {RAISED, STARSEED}) plan.Flip(1, Own(id));
    EXPECT_THAT(Ids(plan.Rows()[1].materials), ElementsAre(RAISED));
    EXPECT_EQ(plan.Cost(), 4000);
    EXPECT_TRUE(plan.SpendsRaised());
}

TEST_F(Powerup, PartyMembersAreChosenLast) {
    // Sitting in a saved preset moves STARSEED from first to fourth, behind the free characters
    // but still ahead of those that can't be picked.
    PartyInfo& preset = Player().parties.GetPartyInfo(PartyType::PRESET, 3);
    preset.JoinParty(Own(STARSEED), {1, 1});
    preset.SaveParty();
    EXPECT_THAT(Ids(StarPlan({Own(PIP), Own(OTHER_PIP)}).Candidates(1)),
                ElementsAre(FRESH, RAISED, WREN, STARSEED, LOCKED, ODILE));
}

TEST_F(Powerup, OnlyCommonCharactersBelowTheirCapAreChosenForThePlayer) {
    // With these two away, STARSEED and WREN remain, but Fill picks neither by itself. It reports
    // that there is no material rather than spending them.
    for (const int64_t id : {RAISED, FRESH}) Own(id)->m_b_explore = true;
    EXPECT_EQ(StarPlan({Own(PIP)}).Fill(0), Filling::NO_MATERIALS);
}

TEST_F(Powerup, TheServerRefusesWhatTheScreensDontOffer) {
    // RAISED would otherwise be valid material. The party has to reach the server first, or the
    // refusal below would not come from its place in the defence.
    Player().parties.GetPartyInfo(PartyType::ARENA_DEF).JoinParty(Own(RAISED), {1, 1});
    ASSERT_TRUE(Await(ReqArenaDefPartyRefresh()));
    for (const int64_t victim : {PIP, TANSY, ODILE, LOCKED, RAISED})
        EXPECT_FALSE(Await(ReqCharStarUp(PIP, 2, true, {victim})));
    // Each of these differs in one point from a request that fits: one material too many here, and
    // a star skipped in the next line.
    EXPECT_FALSE(Await(ReqCharStarUp(PIP, 2, true, {FRESH, STARSEED})));
    EXPECT_FALSE(Await(ReqCharStarUp(PIP, 3, true, {FRESH})));
    EXPECT_FALSE(Await(ReqCharStarUp(FRESH, 2, true, {STARSEED})));

    for (const int level : {1, 6}) EXPECT_FALSE(Await(ReqArtifactLvUp(WREN, Weapon, level)));
    EXPECT_FALSE(Await(ReqArtifactStarUp(WREN, Weapon, 2)));
    for (const char* piece : {"ARTI_WPN:12", "ARTI_WPN:7", "ARTI_ARM:1", ""})
        EXPECT_FALSE(Await(ReqArtifactMount(WREN, Weapon, 0, 0, piece))) << piece;
    EXPECT_FALSE(Await(ReqArtifactMount(ODILE, Weapon, 0, 0)));
    EXPECT_THAT(local.Differences(), IsEmpty());
}

TEST_F(Powerup, MatchingPiecesLeadAndStacksComeBeforeWornOnes) {
    std::string listed;
    // A "w" marks a worn piece. Pieces of Wren's own number, 1, come first, and within each half
    // the stack precedes the worn one, so 17 stands before 7w despite the higher number.
    for (const Piece& piece : PiecesFor(*Own(WREN), Weapon))
        listed += Text::Fill("{0}{1} ", piece.char_no, piece.wearer ? "w" : "");
    EXPECT_EQ(listed, "1 1w 17 7w ");
    EXPECT_THAT(PiecesFor(*Own(PIP), Weapon), IsEmpty());
}

TEST_F(Powerup, ASetBonusJoinsOnlyItsOwnStat) {
    // Odile is a tanker: each piece gives 2% of health, the first also 5 defence, and the third 3% more health.
    EXPECT_EQ(ArmorGain(*Own(ODILE), true, 1).size(), 2u);
    EXPECT_FLOAT_EQ(ArmorGain(*Own(ODILE), true, 1).at(0).m_f_value, 0.02f);
    // The third piece's 3% is added to the health entry, 0.02 + 0.03 = 0.05, and doesn't become an
    // entry of its own.
    EXPECT_FLOAT_EQ(ArmorGain(*Own(ODILE), true, 3).at(0).m_f_value, 0.05f);
    // With false a piece gives only 0.01, and a count of three brings no set bonus.
    EXPECT_FLOAT_EQ(ArmorGain(*Own(ODILE), false, 3).at(0).m_f_value, 0.01f);
}

}  // namespace
