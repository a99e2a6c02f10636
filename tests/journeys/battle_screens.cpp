// Set-ups for the battle's screens in the modes that no tap leads to. Most end in the party editor.
#include "features/party/door.h"
#include "flow/door.h"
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
