// The rewards that every player gets once.
#include <algorithm>

#include "data/local_game_data.h"
#include "protocol/progress.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

struct OneTimeRewards {
    RECORD(OneTimeRewards);

    // The ids of rewards already taken; Collect refuses an id that is in here.
    std::vector<int> FIELD(collected);
};

void Collect(Call& call, const OneTimeRewardCollectRequest& request, OneTimeRewardCollectResponse& reply) {
    // The request's id is used as the reward's type, and one without a row in the table is
    // refused.
    const auto& row = Require(call.tables.GetOnetimeReward(GameData::ONETIME_REWARD_TYPE{request.id}));
    std::vector<int>& collected = call.Part<OneTimeRewards>().collected;
    Require(std::ranges::count(collected, request.id) == 0);
    // Noted under the same id that the check above looks for, which makes a second claim fail.
    collected.push_back(request.id);
    call.Grant(row.reward, reply.drops);
}

const Routes ROUTES(Collect);

}  // namespace
}  // namespace StandIn
