// Collecting the rewards of quests.
#include "data/local_game_data.h"
#include "protocol/quest.h"
#include "standin/game/quest_book.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

// Grants goods, and lists them for the pop-up that shows them.
void GrantAndShow(Call& call, const std::vector<ItemInfo>& goods, std::vector<Item>& shown,
                  Optional<InventoryDelta>& drops) {
    call.Grant(goods, drops);
    for (const ItemInfo& one : goods) {
        if (one.m_n_quantity > 0) shown.push_back(ItemOf(one));
    }
}

// The client recognises a guide quest's deed, so only the order can be checked.
void CollectGuide(Call& call, int quest_id, QuestCollectRewardResponse& reply) {
    const GameData::GuideInfo& quest = Require(call.tables.GetQuestGuideInfo(quest_id));
    Require(quest_id == ++QuestBook::Of(call).guide_collected_until);
    GrantAndShow(call, quest.m_arr_reward, reply.from_clear, reply.drops);

    const int step = call.tables.GetQuestGuideStep(quest_id);
    const auto* step_reward = call.tables.GetQuestGuideReward(step);
    if (!step_reward || call.tables.GetQuestGuideInfos(step).back().m_n_id != quest_id) return;
    GrantAndShow(call, {step_reward->m_main_reward}, reply.from_step, reply.drops);
    GrantAndShow(call, step_reward->m_arr_sub_reward, reply.from_step, reply.drops);
}

void Collect(Call& call, const QuestCollectRewardRequest& request, QuestCollectRewardResponse& reply) {
    Require(request.typ == QuestCollectRewardRequest::QuestType::Guide);
    CollectGuide(call, request.quest_id, reply);
}

const Routes ROUTES(Collect);

}  // namespace
}  // namespace StandIn
