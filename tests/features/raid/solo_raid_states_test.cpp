/*
 * Enters the solo raid once with a refusing server, which must end in the lobby, and once with a
 * raid record filled in by hand, which must end in a boss battle. The ticket check and the
 * battle's parameters both draw on that record, so it is complete before the party is seated and
 * the editor opened.
 */
#include "features/raid/solo_raid_states.h"

#include "tests/features/states_test.h"

using namespace BattleEngine;
using GameData::Stat;
using SoloRaidStatesTest = StatesTest;

TEST_F(SoloRaidStatesTest, ARefusedRaidLeadsBackToTheLobby) {
    player.Fail("api/soloraid/info", "SOLORAID_NOT_NOW");
    Forward(State::SoloRaidState);
    player.Play("tap btn_confirm \n wait 1 \n expect panel LOBBY");
    EXPECT_EQ(GameStates::Get().CurState, State::LobbyState);
}

TEST_F(SoloRaidStatesTest, TheRaidIsFoughtAgainstTheNextLevelOfItsBoss) {
    SoloRaid& raid = Player().m_solo_raid;
    // The season has to be set first, since Season() on the next line is asked for its boss.
    raid.m_n_season_id = SoloRaid::GetSeasonId(UtilityTime::GamedayNow());
    raid.m_n_season_boss_id = raid.Season()->m_n_boss_id;
    // One level is cleared, so the boss must have the hit points of level 2.
    raid.m_n_clear_boss_lv = 1;
    raid.m_n_buff_count = 2;
    raid.m_n_random_seed = 8;
    raid.m_n_ticket = 0;
    raid.m_n_enter_time = UtilityTime::curUnixTime();
    EXPECT_FALSE(VerifyRaidTicket());
    Confirm("no entries");
    raid.m_n_ticket = 1;
    EXPECT_TRUE(VerifyRaidTicket());

    SeatOwnParty(PartyType::SOLO_RAID);
    Forward(State::SoloRaidPartyEditState);
    player.Play("expect panel PARTY_EDIT");
    const BattleOpenParam battle = OpenBattle();
    const BCharOpenParam& boss = battle.l_enemies_param->at(0);
    EXPECT_TRUE(boss.m_b_is_raid_boss);
    EXPECT_EQ(boss.GetIntStat(Stat::HP), Tables().GetSoloRaidBoss(raid.m_n_season_boss_id, 2)->m_n_hp);
    // The buff count of 2 comes back as the boss's try count, and the seed passes through
    // unchanged.
    EXPECT_EQ(std::tuple(battle.rule, battle.randomSeed, battle.m_n_raid_boss_try_count, battle.state_after_battle),
              std::tuple(BattleRule::RAID, 8, 2, State::SoloRaidState));
}
