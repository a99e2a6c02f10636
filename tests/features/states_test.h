// The fixture for tests of the states that the features give the game.
#pragma once

#include <gmock/gmock.h>

#include "base/utility_time.h"
#include "battle/view/battle_mgr.h"
#include "data/local_game_data.h"
#include "features/common/states/passage.h"
#include "state/game_states.h"
#include "state/party/arena_party.h"
#include "state/party/auto_party.h"
#include "state/remote_save_data.h"
#include "tests/drive/driver.h"

// The whole client of a veteran, in the lobby on Wednesday, 6 March 2024.
class StatesTest : public testing::Test {
protected:
    using State = GAME_STATE_TYPE;
    using BattleOpenParam = BattleEngine::BattleOpenParam;

    StatesTest() { player.Enter("veteran"); }
    void TearDown() override { player.CheckSoFar(); }

    void Forward(State state) {
        ForwardState(state);
        player.Run(0.1);
        player.Settle();
    }
    // Has a state be the current one without opening its screen.
    static void PoseAs(State state) { GameStates::Get().CurState = state; }
    void SkipTo(DateTime server_time) { player.local.Skip((server_time - player.local.Now()).TotalSeconds() / 3600); }
    static void SeatOwnParty(PartyType kind) {
        SeatParty(Player().parties.GetPartyInfo(kind), ChooseSeats(Player().roster.m_l_own_char_info));
    }
    // A player whose party is the player's own best.
    static protos::ArenaUser Rival() {
        protos::ArenaUser rival{.nickname = "Rival"};
        rival.party.emplace() = MirrorParty();
        return rival;
    }
    static protos::ArenaParty MirrorParty() {
        PartyInfo party;
        SeatParty(party, ChooseSeats(Player().roster.m_l_own_char_info));
        return GetArenaPartyFromPartyInfo(party);
    }
    template <class Value>
    Value Await(const Job<Value>& job) {
        EXPECT_TRUE(player.RunUntil([&] { return job.IsDone(); }, 10)) << player.Look();
        return job.Result();
    }
    // Answers the dialog that holds this text.
    void Confirm(const std::string& text) { player.Play("expect text \"" + text + "\" \n tap btn_confirm"); }

    // Opens the current state's battle, and gives its record once it is loaded.
    BattleOpenParam OpenBattle() {
        ForwardState(State::StageState);
        EXPECT_TRUE(player.RunUntil([] { return BattleMgr::inst()->IsLoadComplete(); }, 10));
        return BattleMgr::inst()->m_last_battle_param;
    }
    void CloseBattle() {
        BattleMgr::inst()->CloseBattle();
        EXPECT_TRUE(player.RunUntil([] { return GameStates::Get().CurState != State::StageState; }, 10));
        player.Run(0.1);
        player.Settle();
    }

    Driver player;
    StandIn::Game& server = player.local.server.game;
};
