// The points, quests and shop of the event dungeons. The points of every event are the wallet's first event currency.
#include "standin/game/event_dungeons.h"

#include "base/utility_time.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

constexpr std::string_view POINTS = "P_EVENT_1:0";

struct EventDungeonRecord {
    RECORD(EventDungeonRecord);

    // By quest: how far it has come, and 1 once it is collected. By product: how many were bought.
    using ById = std::map<int, int>;
    ById FIELD(counts);
    ById FIELD(collected);
    ById FIELD(bought);
};

// Reads the balance as it is now, so it has to be called after goods are paid or granted.
DungeonPoint PointsOf(const Call& call, int schedule_id) {
    return {.schedule_id = schedule_id, .point = static_cast<int>(call.Amount(POINTS))};
}

// Adds to every quest of the schedule that waits for this deed. Several calls may share one delta:
// each appends its own count. A count of 0 or less leaves the delta unmade.
void CountDeed(Call& call, int schedule_id, DungeonEventID deed, int count, Optional<DungeonQuestDelta>& delta) {
    if (count <= 0) return;
    DungeonQuestDelta& told = Made(delta);
    told.schedule_id = schedule_id;
    told.counts.push_back({.id = deed, .count = count});
    for (const GameData::QuestData& quest : call.tables.GetEventDungeonQuestData(schedule_id)) {
        if (quest.m_clear_term != deed) continue;
        int& done = call.Part<EventDungeonRecord>().counts[quest.m_n_id];
        // Tells a quest as cleared only on the step that reaches its goal: with a goal of 3, going
        // from 2 to 4 does, and going from 4 to 5 doesn't. The count itself goes on past the goal.
        if (done < quest.m_n_term_value && done + count >= quest.m_n_term_value) told.cleared.push_back(quest.m_n_id);
        done += count;
    }
}

// Checks first, then marks, then grants. Collecting is a deed in its own right, so the last line
// may clear a further quest that waits for it.
void CollectQuest(Call& call, const DungeonQuestRewardRequest& request, DungeonQuestRewardResponse& reply) {
    const auto& quest = Require(call.tables.GetEventDungeonQuestData(request.schedule_id, request.quest_id));
    Require(IsEventOpen(call, request.schedule_id, true), ResultCode::DUNGEON_NOT_NOW);
    EventDungeonRecord& record = call.Part<EventDungeonRecord>();
    Require(record.counts[quest.m_n_id] >= quest.m_n_term_value, ResultCode::DUNGEON_NOT_COLLECTABLE);
    // Marks the quest and tells whether it was marked before. An entry in this map is kept only if
    // the request succeeds, so QuestsOf can go by its presence alone.
    Require(std::exchange(record.collected[quest.m_n_id], 1) == 0, ResultCode::DUNGEON_ALREADY_COLLECTED);
    call.Grant(quest.m_arr_reward, reply.drops);
    CountDeed(call, request.schedule_id, DungeonEventID::D_EVENT_DUNGEON_QUEST_CLEAR, 1, reply.dungeon_quest);
}

void ShopInfo(Call& call, const DungeonShopInfoRequest& request, DungeonShopInfoResponse& reply) {
    DungeonShopInfoResponse::Shop& shop = Made(reply.shop);
    shop.schedule_id = request.schedule_id;
    for (const GameData::JoShopEventRow* product : call.tables.GetShopEventDatas(request.schedule_id)) {
        // Looking up a product that was not bought yet adds an entry of 0, which means the same as
        // none.
        shop.products.push_back(
            {.id = product->m_n_id, .buy = call.Part<EventDungeonRecord>().bought[product->m_n_id]});
    }
}

void Buy(Call& call, const DungeonShopBuyRequest& request, DungeonShopBuyResponse& reply) {
    const auto& product = Require(call.tables.GetShopEventdata(request.product_id), ResultCode::SHOP_WRONG_ID);
    Require(product.m_n_schedule_id == request.schedule_id, ResultCode::SHOP_WRONG_ID);
    Require(IsEventOpen(call, request.schedule_id, true), ResultCode::SHOP_CLOSED);
    // The client sends the price of one piece, not of the whole purchase.
    Require(request.cost == product.m_n_cost, ResultCode::SHOP_WRONG_COST);
    // The count multiplies both the price and the goods below, so it must be above 0 and bounded
    // before it is used.
    Require(request.howmany > 0 && request.howmany <= call.tables.ConstData().max_item);
    // Counted before the limit is checked. With a limit of 5 and 4 bought, 2 more make 6: the
    // purchase is refused, and the kept count stays at 4. A limit of 0 or less means that there is
    // none.
    const int bought = call.Part<EventDungeonRecord>().bought[product.m_n_id] += request.howmany;
    Require(product.m_n_limit <= 0 || bought <= product.m_n_limit, ResultCode::SHOP_SOLD_OUT);

    const int price = product.m_n_cost * request.howmany;
    call.Pay({POINTS, price}, ResultCode::SHOP_NOT_ENOUGH_COST, reply.drops);
    call.Grant({product.m_product.m_rcode, product.m_product.m_n_quantity * request.howmany}, reply.drops);
    reply.point = PointsOf(call, request.schedule_id);
    // Points spent count as a deed by their number. A product that costs nothing counts for
    // nothing.
    CountDeed(call, request.schedule_id, DungeonEventID::D_EVENT_DUNGEON_POINT_USE, price, reply.dungeon_quest);
}

DungeonQuestInfo QuestsOf(Call& call, int schedule_id) {
    EventDungeonRecord& record = call.Part<EventDungeonRecord>();
    DungeonQuestInfo info{.schedule_id = schedule_id};
    // Counts are kept by quest but told by deed. Quests of one schedule that wait for the same
    // deed are counted together in CountDeed, so it doesn't matter which of them is written last.
    std::map<DungeonEventID, int> deeds;
    for (const GameData::QuestData& quest : call.tables.GetEventDungeonQuestData(schedule_id)) {
        if (record.counts.contains(quest.m_n_id)) deeds[quest.m_clear_term] = record.counts[quest.m_n_id];
        if (record.collected.contains(quest.m_n_id)) info.rewarded.push_back(quest.m_n_id);
    }
    for (const auto& [deed, count] : deeds) info.counts.push_back({.id = deed, .count = count});
    return info;
}

void TellEventDungeons(Call& call, const LobbyRequest& request, LobbyResponse& reply) {
    if (request.quick) return;
    // Goes through all the schedules, open or not. Each is told the same balance, since they share
    // one currency.
    for (const GameData::JoChapterScheduleRow& schedule : call.tables.m_chapter_schedule.Rows()) {
        reply.dungeon_points.push_back(PointsOf(call, schedule.m_n_id));
        reply.dungeon_quest.push_back(QuestsOf(call, schedule.m_n_id));
    }
}

const Routes ROUTES(CollectQuest, ShopInfo, Buy);
const Shares SHARES(TellEventDungeons);

}  // namespace

// The schedule without a start begins on the day on which the account was made.
bool IsEventOpen(const Call& call, int schedule_id, bool with_reward_time) {
    // A copy on purpose: the start is moved for this account alone, and the table's row must stay
    // as it is.
    GameData::JoChapterScheduleRow schedule = Require(call.tables.GetChapterScheduleInfo(schedule_id));
    if (schedule.m_start_time.year == 0 || schedule.m_b_open_dungeon) {
        schedule.UpdateStartDateTime(UtilityTime::ConvertFromUnixTimestamp(SecondsOf(call.account.profile.register_at)),
                                     true, 0);
    }
    // Midnight of the game day as a date, not the present moment, so events open and close when
    // the game day turns. At 21:00 UTC on 1 January 1970 the game day is 1, which gives 2 January.
    const DateTime today = UtilityTime::ConvertFromUnixTimestamp(0).AddDays(GameDay(call.now));
    return schedule.CheckChapterAvailable(today, with_reward_time, true, false);
}

// To be called after the drops are in the reply, since the points won are summed from them.
// Without drops or new stars, the counts are 0 and CountDeed passes over them.
void CountEventClear(Call& call, int schedule_id, int new_stars, DungeonExitResponse& reply) {
    int points = 0;
    for (const Item& item : OrEmpty(reply.drops).item_added) points += item.item_id == POINTS ? item.quantity : 0;
    CountDeed(call, schedule_id, DungeonEventID::D_EVENT_DUNGEON_CLEAR, 1, reply.dungeon_quest);
    CountDeed(call, schedule_id, DungeonEventID::D_EVENT_DUNGEON_STAR_GET, new_stars, reply.dungeon_quest);
    CountDeed(call, schedule_id, DungeonEventID::D_EVENT_DUNGEON_POINT_GET, points, reply.dungeon_quest);
    reply.point = PointsOf(call, schedule_id);
}

}  // namespace StandIn
