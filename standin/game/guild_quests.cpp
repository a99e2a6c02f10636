// The weekly quests of a guild's member.
#include "protocol/arena.h"
#include "protocol/dungeon.h"
#include "protocol/shop.h"
#include "protocol/solo_raid.h"
#include "standin/game/guilds.h"
#include "standin/game/routes.h"
#include "standin/game/stage_record.h"

namespace StandIn {
namespace {

// Counts what a guild's member does in a week towards quests and pays for those that are complete.
// Handlers for stages, matches, raids and purchases report to CountGuildQuest, which raises each
// quest that listens for the event and tells which were just cleared. Collect then pays a cleared
// quest once and counts that as an event too. All of them reach the book through QuestsOf, which
// drops entries of other weeks.
struct GuildQuestBook {
    RECORD(GuildQuestBook);

    using ById = std::map<int, GuildQuestInfo>;
    // Keyed by the number of the quest's row. An entry exists only once something has been counted
    // for it.
    ById FIELD(quests);
};

// Those that have been counted this week.
GuildQuestBook::ById& QuestsOf(Call& call) {
    GuildQuestBook::ById& quests = call.Part<GuildQuestBook>().quests;
    // The new week needs no reset of its own: each access throws out what was last updated in
    // another week, collected or not.
    std::erase_if(quests,
                  [&](const auto& one) { return GameWeek(SecondsOf(one.second.update)) != GameWeek(call.now); });
    return quests;
}

void Info(Call& call, const GuildQuestInfoRequest&, GuildQuestInfoResponse& reply) {
    for (const auto& [id, quest] : QuestsOf(call)) reply.quests.push_back(quest);
}

void Collect(Call& call, const GuildQuestCollectRequest& request, GuildQuestCollectResponse& reply) {
    Require(call.Part<GuildLife>().guild_id != 0, ResultCode::GUILD_NOT_FOUND);
    const GameData::JoQuestGuildWeekRow& row = Require(call.tables.GetQuestGuildData(request.quest_id));
    // Asked before the brackets below, which would create an empty entry for a quest that was
    // never counted.
    Require(QuestsOf(call).contains(row.m_n_id), ResultCode::QUEST_OLD_RECORD);
    GuildQuestInfo& quest = QuestsOf(call)[row.m_n_id];
    Require(quest.count >= row.m_n_clear_terms_value, ResultCode::QUEST_NOT_SCHEDULED);
    // Marks and tests in one step, after the count was checked, so an unfinished quest is not
    // marked and a second request is refused.
    Require(!std::exchange(quest.collected, true), ResultCode::QUEST_ALREADY_COLLECTED);
    call.Grant(row.m_arr_clear_reward, reply.drops);
    // The collected quest is itself a deed and may clear another quest in the same reply.
    CountGuildQuest(call, GuildEventID::G_QUEST_GUILD_CLEAR, 1, reply.guild_quest);
}

void TellQuests(Call& call, const LobbyRequest& request, LobbyResponse& reply) {
    if (request.quick) return;
    // The guild's part is made inside the loop, so without counted quests this handler adds
    // nothing to the reply.
    for (const auto& [id, quest] : QuestsOf(call)) Made(reply.guild2).quests.push_back(quest);
}

void CountStage(Call& call, const DungeonExitRequest& request, DungeonExitResponse& reply) {
    // Rests on the order of the enum: the types before RUNE count as story. A type added there
    // changes what counts.
    const bool is_story = ChapterOfStage(call, request.stage_id).m_type < GameData::DataDungeonType::RUNE;
    if (is_story && request.star > 0) CountGuildQuest(call, GuildEventID::G_NORMAL_DUNGEON_CLEAR, 1, reply.guild_quest);
}

void CountMatch(Call& call, const ArenaMatchRequest&, ArenaMatchResponse& reply) {
    // The match itself counts, whatever its outcome.
    CountGuildQuest(call, GuildEventID::G_ARENA_JOIN, 1, reply.guild_quest);
}

void CountRaid(Call& call, const SoloRaidExitRequest&, SoloRaidExitResponse& reply) {
    CountGuildQuest(call, GuildEventID::G_SOLO_RAID_JOIN, 1, reply.guild_quest);
}

void CountPurchase(Call& call, const ShopBuyRequest& request, ShopBuyResponse& reply) {
    const GameData::JoShopRow& product = Require(call.tables.GetShopRow(request.prod_id));
    // Other currencies do not count. What is counted is the points spent, not the purchases: 3
    // pieces at 50 count 150.
    if (product.m_sell_cost_type != GameData::COST_TYPE::P_GUILD) return;
    CountGuildQuest(call, GuildEventID::G_GUILD_POINT_USE, product.m_n_sell_cost * request.howmany, reply.guild_quest);
}

// guild-deed EVENT COUNT: counts for the guild's quests.
void Deed(Call& call, const Words& words) {
    const std::optional<GuildEventID> event = ParseEnum<GuildEventID>(words.Text(0));
    // A line with an unknown event is refused.
    Require(event.has_value());
    Optional<GuildQuestDelta> untold;
    CountGuildQuest(call, *event, words.Number(1), untold);
}

const Routes ROUTES(Info, Collect);
const Shares SHARES(TellQuests, CountStage, CountMatch, CountRaid, CountPurchase);
const Verb DEED("guild-deed", Deed);

}  // namespace

void CountGuildQuest(Call& call, GuildEventID event, int count, Optional<GuildQuestDelta>& delta) {
    // Without a guild nothing is counted, and the delta stays as it was.
    if (call.Part<GuildLife>().guild_id == 0) return;
    // The event is told even when no quest listens for it.
    Made(delta).count.push_back({.event = event, .count = count});
    for (const GameData::JoQuestGuildWeekRow* row : call.tables.GetQuestGuildDatas(event)) {
        GuildQuestInfo& quest = QuestsOf(call)[row->m_n_id];
        // Remembered so that only the step across the goal is told: with a goal of 5, going from 4
        // to 6 clears the quest, and going on to 7 does not clear it again.
        const bool was_open = quest.count < row->m_n_clear_terms_value;
        // The new value is complete before it replaces the old one, so the old count can be read
        // here. Keeping collected stops further deeds from reopening the reward, and the fresh
        // time keeps the entry in this week.
        quest = {
            .id = row->m_n_id, .update = Stamp(call.now), .count = quest.count + count, .collected = quest.collected};
        if (was_open && quest.count >= row->m_n_clear_terms_value) delta->cleared.push_back(row->m_n_id);
    }
}

}  // namespace StandIn
