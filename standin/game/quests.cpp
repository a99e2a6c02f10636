// Collecting the rewards of quests.
#include <algorithm>

#include "data/local_game_data.h"
#include "protocol/quest.h"
#include "standin/game/quest_book.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

constexpr int MEAL_HOURS = 2;
constexpr int HOURS_PER_DAY = 24;

// A daily or weekly quest pays once, when its count is there. One without any count is from an earlier day or week.
void TakeOnce(Call& call, QuestBook::Entry& entry, int goal) {
    Require(!entry.collected, ResultCode::QUEST_ALREADY_COLLECTED);
    Require(entry.count >= goal, entry.count == 0 ? ResultCode::QUEST_OLD_RECORD : ResultCode::QUEST_NOT_SCHEDULED);
    entry.collected = true;
    entry.last = call.now;
}

// The quests of a chain are collected in the order of their ids.
void TakeTurn(int& collected_until, int first_id, int quest_id) {
    Require(quest_id > collected_until, ResultCode::QUEST_ALREADY_COLLECTED);
    Require(quest_id == std::max(collected_until + 1, first_id), ResultCode::QUEST_NOT_SCHEDULED);
    collected_until = quest_id;
}

// Meals, and the quest without a term, ask for nothing but the player's presence.
void CollectDaily(Call& call, int quest_id, QuestCollectRewardResponse& reply) {
    const GameData::JoQuestDailyRow& quest = Require(call.tables.GetDailyQuest(quest_id));
    const bool is_meal = quest.m_clear_term >= QuestEventID::Q_MEAL_1 && quest.m_clear_term <= QuestEventID::Q_MEAL_4;
    const int64_t hours_open = (call.now / SECONDS_PER_HOUR - quest.m_n_time_set) % HOURS_PER_DAY;
    Require(!is_meal || hours_open < MEAL_HOURS, ResultCode::QUEST_NOT_SCHEDULED);

    const bool is_gift = is_meal || quest.m_clear_term == QuestEventID::Q_NULL;
    TakeOnce(call, QuestBook::Of(call).daily[quest_id], is_gift ? 0 : quest.m_n_clear_terms_value);
    call.Grant(quest.m_clear_reward, reply.drops);
    call.CountQuest(QuestEventID::Q_DAILY_QUEST_CLEAR, 1, reply.quest);
}

void CollectWeekly(Call& call, int quest_id, QuestCollectRewardResponse& reply) {
    const GameData::JoQuestWeeklyRow& quest = Require(call.tables.GetWeeklyQuest(quest_id));
    TakeOnce(call, QuestBook::Of(call).weekly[quest_id], quest.m_n_clear_terms_value);
    call.Grant(quest.m_arr_clear_reward, reply.drops);
}

void CollectMain(Call& call, int quest_id, QuestCollectRewardResponse& reply) {
    const std::vector<GameData::JoQuestMainRow>& rows = call.tables.m_quest_main.Rows();
    const auto quest = std::ranges::find(rows, quest_id, &GameData::JoQuestMainRow::m_n_id);
    Require(quest != rows.end());
    QuestBook::Chain& chain = QuestBook::Of(call).main[quest->m_clear_term];
    TakeTurn(chain.collected_until, call.tables.GetMainQuest(quest->m_clear_term)->m_n_id, quest_id);
    Require(chain.count >= quest->m_n_clear_terms_value, ResultCode::QUEST_NOT_SCHEDULED);
    call.Grant(quest->m_arr_clear_reward, reply.drops);
}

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
    TakeTurn(QuestBook::Of(call).guide_collected_until, 1, quest_id);
    GrantAndShow(call, quest.m_arr_reward, reply.from_clear, reply.drops);

    const int step = call.tables.GetQuestGuideStep(quest_id);
    const auto* step_reward = call.tables.GetQuestGuideReward(step);
    if (!step_reward || call.tables.GetQuestGuideInfos(step).back().m_n_id != quest_id) return;
    GrantAndShow(call, {step_reward->m_main_reward}, reply.from_step, reply.drops);
    GrantAndShow(call, step_reward->m_arr_sub_reward, reply.from_step, reply.drops);
}

void Collect(Call& call, const QuestCollectRewardRequest& request, QuestCollectRewardResponse& reply) {
    switch (request.typ) {
        using enum QuestCollectRewardRequest::QuestType;
        case Daily: return CollectDaily(call, request.quest_id, reply);
        case Main: return CollectMain(call, request.quest_id, reply);
        case Weekly: return CollectWeekly(call, request.quest_id, reply);
        case Guide: return CollectGuide(call, request.quest_id, reply);
    }
}

const Routes ROUTES(Collect);

}  // namespace
}  // namespace StandIn
