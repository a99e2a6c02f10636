// A crusade's fights: lost, continued, begun again and given up.
#include "state/modes/crusade.h"

#include "state/party/arena_party.h"
#include "tests/state/player_test.h"

namespace {

using testing::ElementsAre;

// The run and the party are references into the player's state, so a call on the run can change
// the party that the tests read.
class CrusadeFight : public PlayerTest {
protected:
    // Two in the party, of whom the first is wounded already, against the second of two opponents.
    CrusadeFight() {
        Join(wounded, {0, 0});
        Join(fresh, {1, 0});
        // Member 12 has no saved share and therefore stands at 1.
        run.m_user = {.mana = 40, .party = Crusade::Party{.char_health = {Health(11, 1, 0.5)}}};
        Crusade::ApplyCrusadeParty(*run.m_user.party);
        run.m_step.opponents = {{}, {.party = TwoEnemies()}};
        run.UpdateEnemyChar(1);
        // Taken last, so that the state to go back to holds the 0.5 share, the mana of 40 and the
        // chosen opponent.
        run.UpdateCrusadeOrigin();
    }

    static protos::ArenaParty TwoEnemies() {
        PartyInfo enemies;
        for (const int number : {3, 12}) {
            const CharRef enemy = CharInfoFromTable(number, 1);
            // The reports in Lose give their enemies id 0, so an enemy is matched by its number
            // and not by this id.
            enemy->m_n_inst_id = 900 + number;
            enemies.JoinParty(enemy, {number == 3, 0});
        }
        return GetArenaPartyFromPartyInfo(enemies);
    }
    static Crusade::CharHealth Health(int64_t id, int no, double share) {
        return {.char_id = id, .char_no = no, .health = share};
    }
    void Join(const CharRef& character, NPoint point) { party.JoinParty(character, point); }
    void Lose() {
        // Enemy 3 is not reported and keeps its full share, 12 falls to 0.75, and 99 matches
        // nobody.
        run.UpdateContinueState(std::vector{Health(11, 1, 0), Health(12, 7, 0.25)},
                                std::vector{Health(0, 12, 0.75), Health(0, 99, 0)}, 5);
    }
    // The shares of the two of ours and the two of theirs, and the mana.
    std::vector<float> Standing() const {
        // The shares used are exact binary fractions, which makes plain equality good enough.
        return {wounded->m_f_crusade_hp_perc, fresh->m_f_crusade_hp_perc,
                run.m_arr_enemy_char_info[0]->m_f_crusade_hp_perc, run.m_arr_enemy_char_info[1]->m_f_crusade_hp_perc,
                static_cast<float>(run.m_user.mana)};
    }

    Crusade& run = Player().m_crusade;
    PartyInfo& party = Player().parties.GetPartyInfo(PartyType::CRUSADE);
    CharRef wounded = Gain(1, 11);
    CharRef fresh = Gain(7, 12);
};

TEST_F(CrusadeFight, GoesBackToHowItStoodBeforeTheFirstStart) {
    Lose();
    EXPECT_THAT(Standing(), ElementsAre(0, 0.25, 1, 0.75, 5));

    // The second start has another party, and that is the one to come back.
    party.OutParty(*wounded);
    // Called while member 12 is alone in the party. It renews the party to come back, yet the
    // shares and the mana still return to those of the first start, 0.5 and 40.
    run.UpdateCrusadeOrigin();
    Join(Gain(3, 13), {2, 0});
    run.UpdateResetState();
    EXPECT_THAT(Standing(), ElementsAre(0.5, 1, 1, 1, 40));
    EXPECT_THAT(party.MemberIds(), ElementsAre(12));
    EXPECT_EQ(run.m_n_opponent_idx, 1);

    run.UpdateCrusadeOrigin();
    Lose();
    EXPECT_FALSE(run.m_b_reset_type) << "the fight that was lost is no longer one that was reset";
    // Unlike the reset, this gives back our shares and mana but leaves the enemy at 0.75, and it
    // ends with no opponent chosen.
    run.UpdateCommonState();
    EXPECT_THAT(Standing(), ElementsAre(0.5, 1, 1, 0.75, 40));
    EXPECT_EQ(run.m_n_opponent_idx, -1);
}

TEST_F(CrusadeFight, BringsNoRecycledMemberBack) {
    // The kept party still names 11, but a member gone from the roster is skipped on the way back.
    Player().roster.ApplyRemovedChar(11);
    run.UpdateCommonState();
    EXPECT_THAT(party.MemberIds(), ElementsAre(12));
}

TEST_F(CrusadeFight, HasNothingToGoBackToOnceTheDayHasTurned) {
    Lose();
    run.UpdateContinueInfoReset(true);
    EXPECT_FALSE(run.IsInEncounter());
    run.UpdateCommonState();
    // There are two opponents, so index 2 is out of range. This call and the one before it leave
    // two errors and change neither the mana nor the opponent.
    run.UpdateEnemyChar(2);
    EXPECT_EQ(TakeErrors().size(), 2u);
    EXPECT_EQ(run.m_user.mana, 5);
    EXPECT_EQ(run.m_n_opponent_idx, -1);
}

}  // namespace
