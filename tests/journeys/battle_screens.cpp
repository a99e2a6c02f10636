// Set-ups for the battle's screens in the modes that no tap leads to. Most end in the party editor.
#include "features/party/door.h"
#include "flow/door.h"
#include "protocol/arena.h"
#include "protocol/crusade.h"
#include "state/arena_party.h"
#include "state/auto_party.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "tests/drive/driver.h"

namespace {

// The player's three weakest, as another player's party.
protos::ArenaUser Rival() {
    std::vector<CharRef> members;
    for (const int char_no : {1, 7, 17}) members.push_back(Player().roster.FindByNumber(char_no));
    PartyInfo party;
    SeatParty(party, ChooseSeats(members));
    protos::ArenaUser rival{.nickname = "Rival"};
    rival.score = 1040;
    rival.avatar.emplace().char_no = 7;
    rival.party.emplace() = GetArenaPartyFromPartyInfo(party);
    return rival;
}

void Await(Driver& driver, const Job<bool>& job) {
    driver.RunUntil([&] { return job.IsDone(); }, 10);
}

}  // namespace

// The server answers two matches, and one report with a score of 1130.
SET_UP(arena_match) {
    StandIn::Game& server = driver.local.server.game;
    protos::ArenaMatchResponse match{.rand_seed = 99};
    match.opponent.emplace() = Rival();
    for (int time = 0; time < 2; ++time) server.Script<protos::ArenaMatchRequest>(match);
    server.Script<protos::ArenaExitRequest>({.score = 1130, .point = 2000});

    GameStates::Get().CurState = GAME_STATE_TYPE::ArenaState;
    Player().m_arena.m_n_current_score = 1080;
    Await(driver, Flow::FindArenaMatch());
    Party::OpenEditor(PartyType::ARENA_ATK, Flow::EnemyParty());
}

// A past battle of the rival's party against itself. It begins without the editor.
SET_UP(arena_replay) {
    Arena::Replay& replay = Player().m_arena.m_replay;
    replay.mine.m_l_bchar_params = GetBCharOpenParamsFromArenaParty(*Rival().party, false);
    replay.enemy.m_l_bchar_params = GetBCharOpenParamsFromArenaParty(*Rival().party, true);
    GameStates::Get().CurState = GAME_STATE_TYPE::ArenaState;
    Flow::StartReplayBattle(5, false);
    driver.Run(1);
}

SET_UP(raid_boss) {
    SoloRaid& raid = Player().m_solo_raid;
    raid.m_n_season_id = SoloRaid::GetSeasonId(driver.local.Now());
    raid.m_n_season_boss_id = 5001;
    raid.m_n_ticket = 2;
    raid.m_n_clear_boss_lv = 59;
    raid.m_n_buff_count = 1;
    Flow::ForwardState(GAME_STATE_TYPE::SoloRaidPartyEditState);
}

// The server refuses the first report of a win, and takes the second.
SET_UP(crusade_fight) {
    StandIn::Game& server = driver.local.server.game;
    protos::CrusadeContinueResponse step;
    step.step.emplace() = {.nth = 1, .cards = {protos::CrusadeState::Card::EncounterUser}, .opponents = {Rival()}};
    server.Script<protos::CrusadeContinueRequest>(step);
    driver.Fail("api/crusade/battle", "BAD_REQUEST");
    server.Script<protos::CrusadeBattleReportRequest>({});

    GameStates::Get().CurState = GAME_STATE_TYPE::CrusadeState;
    Await(driver, Flow::ContinueCrusade());
    Player().m_crusade.UpdateEnemyChar(0);
    Party::OpenEditor(PartyType::CRUSADE, Flow::EnemyParty());
}
