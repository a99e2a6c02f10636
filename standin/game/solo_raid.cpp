// The battles of the solo raid. An entry gives a seed, and one report with that seed is taken.
#include "protocol/solo_raid.h"

#include <climits>
#include <utility>

#include "standin/game/routes.h"

namespace StandIn {
namespace {

struct RaidRecord {
    RECORD(RaidRecord);

    // Of the battle under way; 0 when there is none.
    int FIELD(seed);
};

void Enter(Call& call, const SoloRaidEnterRequest& request, SoloRaidEnterResponse& reply) {
    Require(!request.party.empty());
    for (const int64_t id : request.party) call.OwnCharacter(id);
    reply.rand_seed = call.Part<RaidRecord>().seed = 1 + call.Roll(INT_MAX);
}

void Exit(Call& call, const SoloRaidExitRequest& request, SoloRaidExitResponse& reply) {
    const int seed = std::exchange(call.Part<RaidRecord>().seed, 0);
    Require(seed != 0 && seed == request.rand_seed);
    reply.exit_at = Stamp(call.now);
}

const Routes ROUTES(Enter, Exit);

}  // namespace
}  // namespace StandIn
