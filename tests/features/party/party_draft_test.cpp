/*
 * Puts characters into party drafts and checks who stays, where they stand and in which order they
 * act. A draft starts from the saved party of its mode, works on its own copy called mine, and
 * writes back on Commit. The fixture supplies eight owned characters and sets the global state and
 * stage from which a mode takes its limits. The last tests leave the draft aside and check the
 * automatic seating and the sorting of character lists.
 */
#include "features/party/party_edit/party_draft.h"

#include "battle/view/battle_mode.h"
#include "features/common/char_orders.h"
#include "state/game_states.h"
#include "state/party/auto_party.h"
#include "tests/state/player_test.h"

namespace {

using enum PartyDraft::Placing;
using GameData::ClassType;
using testing::ElementsAre;

// Stage 6 takes five and blocks (4, 0) and (4, 2); stage 8 bars supporters.
class PartyDraftTest : public PlayerTest {
protected:
    PartyDraftTest() {
        // The instance id is the index plus one, so owned[0] is instance 1; the expected lists of
        // ids below rest on this.
        for (const int char_no : {12, 19, 3, 22, 25, 20, 37, 1}) owned.push_back(Gain(char_no, owned.size() + 1));
    }

    // The state and the stage are global, so a test is done with one draft before it calls this
    // for the next.
    static const BattleMode& AtStage(int stage_id, GAME_STATE_TYPE state = GAME_STATE_TYPE::WorldState) {
        GameStates::Get().CurState = state;
        GameStates::Get().DungeonOf(state).m_n_current_stage_id = stage_id;
        return ModeOf(state);
    }

    // Puts the first so many owned characters into a party, on the two back lines and in that order.
    void Fill(PartyInfo& party, int count) const {
        for (int i = 0; i < count; ++i) {
            // Index 4 stands on (1, 1) and acts fifth. A seventh character, index 6, already
            // reaches (2, 0).
            party.JoinParty(owned[i], {i / 3, i % 3});
            party.ChangeAttackOrder(i, i + 1);
        }
    }

    std::vector<CharRef> owned;
};

TEST_F(PartyDraftTest, ADropJoinsMovesSwapsReplacesOrIsRefused) {
    // The same kind as owned[0] under another instance id.
    const CharRef copy = Gain(12, 50);
    PartyDraft draft(AtStage(6), nullptr);
    for (int i = 0; i < 5; ++i) EXPECT_EQ(draft.Place(owned[i], {i, 1}), DONE);

    EXPECT_EQ(draft.Place(owned[5], {0, 0}), FULL);
    // The party is full here as well, so a blocked cell is reported ahead of a full party.
    EXPECT_EQ(draft.Place(owned[5], {4, 0}), BLOCKED);
    EXPECT_EQ(draft.Place(owned[5], {5, 0}), NOTHING);
    // Replacing owned[1] would leave owned[0] and its copy in one party. On (0, 1) the copy
    // replaces owned[0] itself, which is allowed even in a full party.
    EXPECT_EQ(draft.Place(copy, {1, 1}), SAME_KIND);

    EXPECT_EQ(draft.Place(copy, {0, 1}), DONE);
    EXPECT_EQ(draft.Place(owned[1], {3, 1}), DONE);
    EXPECT_EQ(draft.CharacterAt({1, 1}), owned[3]);
    draft.Remove(owned[2]);
    // The copy took over the first place from instance 1, the swap changed no places, and removing
    // instance 3 closed the gap: 50, 2, 3, 4, 5 became 50, 2, 4, 5.
    EXPECT_THAT(draft.mine.m_arr_attack_order, ElementsAre(50, 2, 4, 5, -1, -1, -1));
}

TEST_F(PartyDraftTest, OnlyACommitReachesTheSavedParty) {
    PartyInfo& saved = Player().parties.GetPartyInfo(PartyType::NORMAL_DUNGEON);
    PartyDraft draft(AtStage(1), nullptr);
    draft.Place(owned[0], {2, 1});
    draft.Place(owned[1], {4, 0});
    draft.Place(owned[2], {4, 2});
    draft.ClearPlaces();
    draft.GiveNextPlace(owned[0]);
    EXPECT_EQ(saved.GetPartyCharCount(), 0);

    draft.Commit();
    // Instance 1 was given the first place by hand. The commit fills in the other two, and 3 on
    // (4, 2) comes before 2 on (4, 0), although it joined later.
    EXPECT_THAT(saved.m_arr_attack_order, ElementsAre(1, 3, 2, -1, -1, -1, -1));
}

TEST_F(PartyDraftTest, LimitsBindOnlyInTheWorld) {
    Fill(Player().parties.GetPartyInfo(PartyType::NORMAL_DUNGEON), 7);
    Fill(Player().parties.GetPartyInfo(PartyType::RUNE_DUNGEON), 7);
    EXPECT_THAT(PartyDraft(AtStage(6), nullptr).mine.MemberIds(), ElementsAre(1, 2, 3, 4, 5));

    // The stage number is the same, but outside the world it neither blocks (4, 0) nor stops at
    // five; seven is still the most.
    PartyDraft elsewhere(AtStage(6, GAME_STATE_TYPE::RuneState), nullptr);
    EXPECT_EQ(elsewhere.mine.GetPartyCharCount(), 7);
    EXPECT_EQ(elsewhere.Place(owned[0], {4, 0}), DONE);
    EXPECT_EQ(elsewhere.Place(owned[7], {3, 0}), FULL);

    PartyDraft barred(AtStage(8), nullptr);
    ASSERT_TRUE(barred.FillAutomatically());
    for (const CharRef& member : barred.mine.Members()) EXPECT_NE(member->m_class_type, ClassType::SUPPORTER);
}

TEST_F(PartyDraftTest, APresetWithGapsLosesNobodyWhoFits) {
    PartyInfo& preset = Player().parties.GetPartyInfo(PartyType::PRESET, 3);
    Fill(preset, 7);
    preset.OutParty(0);
    // Instance 1 has left and instance 2 now stands outside the field. The five who remain fill
    // the stage's limit exactly, so counting the two lost slots would wrongly cost 6 and 7 their
    // seats.
    preset.ChangeFormationPos({7, 1}, 1);

    PartyDraft draft(AtStage(6), nullptr);
    draft.LoadPreset(3);
    EXPECT_THAT(draft.mine.MemberIds(), ElementsAre(3, 4, 5, 6, 7));
    // Places 0 to 4 are taken without a gap.
    EXPECT_EQ(draft.mine.GetEmptyAttackOrder(), 5);
}

TEST_F(PartyDraftTest, ACrusadeOffersOneOfEachKindAndDropsTheFallen) {
    // A second character of kind 19, beside the fallen instance 2. The offer shows the fallen one,
    // which loses its seat in the party but not its place in the list.
    Gain(19, 60);
    Fill(Player().parties.GetPartyInfo(PartyType::CRUSADE), 2);
    owned[1]->m_f_crusade_hp_perc = 0;
    Player().m_crusade.m_user.party.emplace().char_health = {{.char_id = 2, .char_no = 19, .health = 0},
                                                             {.char_id = 99, .char_no = 3, .health = 0.5}};

    const PartyDraft draft(ModeOf(GAME_STATE_TYPE::CrusadeState), nullptr);
    EXPECT_THAT(draft.mine.MemberIds(), ElementsAre(1));
    EXPECT_EQ(draft.Offered().size(), owned.size() - 1);
    EXPECT_EQ(draft.Offered().front(), owned[1]);
}

TEST_F(PartyDraftTest, AHighTierHidesSomeOpponents) {
    PartyInfo opponents(PartyType::ENEMY);
    Fill(opponents, 6);
    Player().m_arena.m_n_current_rank = 1;
    const int wanted = Tables().ConstData().arena_unknown_champion;
    // With nobody to hide, the count below would prove nothing.
    ASSERT_GT(wanted, 0);

    const PartyDraft draft(ModeOf(GAME_STATE_TYPE::ArenaState), &opponents);
    EXPECT_TRUE(draft.HidesEnemies());
    EXPECT_EQ(std::ranges::count_if(owned, [&](const CharRef& one) { return draft.IsHidden(one); }),
              std::min(wanted, 6));
}

CharRef Bare(int id, ClassType class_type) {
    CharInfo character(id, 1, 1);
    character.m_n_inst_id = id;
    character.m_class_type = class_type;
    return CharRef(character);
}

// Nine candidates make a party of seven: the second instance 1 is a duplicate, and supporter 9
// finds no seat. Tankers 1 to 3 take the front and the last three turns, while 4 and 5 act right
// after the dealer.
TEST_F(PartyDraftTest, TankersSitInFrontAndActLast) {
    std::vector<CharRef> candidates{Bare(8, ClassType::SUPPORTER), Bare(9, ClassType::SUPPORTER)};
    for (int id = 1; id <= 5; ++id) candidates.push_back(Bare(id, ClassType::TANKER));
    candidates.push_back(Bare(1, ClassType::TANKER));
    candidates.push_back(Bare(6, ClassType::DEALER));

    PartyInfo party;
    SeatParty(party, ChooseSeats(candidates));
    EXPECT_THAT(party.MemberIds(), ElementsAre(1, 2, 3, 6, 4, 5, 8));
    EXPECT_THAT(party.m_arr_attack_order, ElementsAre(6, 4, 5, 8, 1, 2, 3));
}

TEST_F(PartyDraftTest, MaterialsSortLastEitherWay) {
    const CharRef material = Gain(901, 70);
    // The highest score of the three, so a plain sort by power would put the material first when
    // descending. By age it gets no such treatment, and its id of 70 makes it the newest.
    material->m_n_battle_score = 1'000'000;
    owned[4]->m_n_battle_score = 900'000;
    std::vector<CharRef> list{material, owned[0], owned[4]};

    SortChars(list, CharOrders::ByPower(false));
    EXPECT_THAT(list, ElementsAre(owned[4], owned[0], material));
    SortChars(list, CharOrders::ByPower(true));
    EXPECT_THAT(list, ElementsAre(owned[0], owned[4], material));
    SortChars(list, CharOrders::NewestFirst());
    EXPECT_EQ(list.front(), material);
}

}  // namespace
