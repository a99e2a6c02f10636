#include "features/crusade/crusade_state.h"

#include "battle/view/content_state.h"
#include "features/common/states/game_state_mgr.h"
#include "protocol/result_codes.h"
#include "tests/features/states_test.h"

using namespace BattleEngine;
using GameData::Stat;
using CrusadeStateTest = StatesTest;

TEST_F(CrusadeStateTest, TheCrusadeScalesItsOpponentsOnceAndCarriesWoundsAndMana) {
    SeatOwnParty(PartyType::CRUSADE);
    PoseAs(State::CrusadeState);
    protos::ArenaUser rival = Rival();
    rival.party->characters[0].stats[NumberOf(ArenaPartyStat::AP)] = 101;
    using Card = protos::CrusadeState::Card;
    protos::CrusadeContinueResponse reply;
    reply.step.emplace() = {
        .nth = 1, .cards = {Card::EncounterUser, Card::Heal, Card::Mana}, .opponents = {rival, rival}};
    server.Script<protos::CrusadeContinueRequest>(reply);
    ASSERT_TRUE(Await(ContinueCrusade()));
    Crusade& run = Player().m_crusade;
    run.UpdateEnemyChar(0);
    ASSERT_TRUE(Await(ContinueCrusade()));
    EXPECT_TRUE(Await(SelectCrusadeCard(0, false)));
    EXPECT_EQ(player.TimesSent("api/crusade/select/card"), 0) << "its card was turned already";
    run.UpdateEnemyChar(0);
    const CharRef enemy = run.m_enemy_party.GetInSlotChar(0);
    EXPECT_EQ(enemy->GetTotalStat(Stat::AP), 57) << "101 x 70% x 80%, rounded up";

    const CharRef ally = Player().parties.GetPartyInfo(PartyType::CRUSADE).Members().front();
    const Crusade::CharHealth own[] = {{.char_id = ally->m_n_inst_id, .char_no = ally->m_n_db_id, .health = 0.5}};
    const Crusade::CharHealth theirs[] = {{.char_no = enemy->m_n_db_id, .health = 0.25}};
    run.UpdateContinueState(own, theirs, 3);
    const BattleOpenParam battle = OpenBattle();
    const auto share_of = [](const SharedList<BCharOpenParam>& side, const CharRef& character) {
        return std::ranges::find(*side, character->m_n_inst_id, &BCharOpenParam::m_n_inst_id)->m_f_cur_hp_perc;
    };
    EXPECT_EQ(share_of(battle.l_allies_param, ally), 0.5f);
    EXPECT_EQ(share_of(battle.l_enemies_param, enemy), 0.25f);
    EXPECT_EQ(battle.allyManaStartCount, 3);
    CloseBattle();

    const auto share_in_next_battle = [&] {
        const Ref<ContentState> state = GameStateMgr::inst()->GetStateBase(State::CrusadeState).As<ContentState>();
        return share_of(state->MakeBattle().l_enemies_param, enemy);
    };
    player.Play("expect panel CRUSADE_EXPLORE \n tap btn_card_0 \n tap grp_opponent_0/btn_fight");
    player.Play("expect panel PARTY_EDIT");
    EXPECT_EQ(share_in_next_battle(), 0.25f) << "he was only chosen again";
    run.m_step.cards[0] = Card::EncounterFiend;
    EXPECT_EQ(share_in_next_battle(), 1);
}

TEST_F(CrusadeStateTest, ACardIsAskedForUntilOneIsTurned) {
    Player().m_crusade.m_step = {.nth = 1, .cards = {protos::CrusadeState::Card::EncounterUser}};
    Player().m_crusade.m_step.selected_card = Crusade::NONE_CHOSEN;
    player.Fail("api/crusade/select/card", "BAD_REQUEST");
    const Job<bool> refused = SelectCrusadeCard(0, false);
    Confirm("did not work");
    EXPECT_FALSE(Await(refused));

    Player().m_crusade.m_step.selected_card = 0;
    EXPECT_TRUE(Await(SelectCrusadeCard(0, false)));
    EXPECT_EQ(Player().m_crusade.m_process_type, Crusade::ProcessType::SELECTED);
    EXPECT_EQ(player.TimesSent("api/crusade/select/card"), 1);
}

TEST_F(CrusadeStateTest, TheCrusadeGoesOnWhileSomebodyLivesOrHasNotFought) {
    Crusade& run = Player().m_crusade;
    std::vector<Crusade::CharHealth>& fallen = run.m_user.party.emplace().char_health;
    EXPECT_TRUE(run.CheckInPartyEdit());
    for (const CharRef& owned : Player().roster.m_l_own_char_info) {
        if (owned->m_char_type == GameData::CharType::NORMAL) fallen.push_back({.char_no = owned->m_n_db_id});
    }
    EXPECT_FALSE(run.CheckInPartyEdit());
    fallen.back().health = 0.1;
    EXPECT_TRUE(run.CheckInPartyEdit());
}
