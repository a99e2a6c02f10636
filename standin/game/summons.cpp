// The normal summons with their free pulls, and the previews, which are rolled until the player keeps a roll.
#include <algorithm>

#include "standin/game/routes.h"
#include "standin/game/summon_pool.h"

namespace StandIn {
namespace {

using GameData::GachaPickupData;
using GameData::GachaPreviewType;
using GameData::GachaType;
using GameData::JoCharAllyMasterRow;
using GameData::JoGachaPreviewRow;
using GameData::JoGachaRow;

constexpr int PULLS_OF_A_SET = 10;
constexpr int ROLLS_OF_A_PREVIEW = 5;

// What the account remembers of its summons. Reach the counts through FreePullsUsed and the
// previews through PreviewOf, which first drop what is out of date.
struct SummonRecord {
    RECORD(SummonRecord);

    // By row: the free pulls that were used on that game day.
    using Counts = std::map<int, int>;
    Counts FIELD(free_pulls);
    // The game day that free_pulls belongs to.
    int64_t FIELD(day);

    using Previews = std::map<int, GachaPreviewInfo>;
    // By the id of the preview row.
    Previews FIELD(previews);
};

int& FreePullsUsed(Call& call, int row_id) {
    SummonRecord& record = call.Part<SummonRecord>();
    // The exchange stores today and hands back the day before it, so the counts are cleared once,
    // on the first call of a new game day. If the day weren't stored here, each later call would
    // clear them again.
    if (std::exchange(record.day, GameDay(call.now)) != GameDay(call.now)) record.free_pulls.clear();
    // A row without a count starts at 0. Buy raises the count through this reference.
    return record.free_pulls[row_id];
}

GachaNormalInfo InfoOf(Call& call, const JoGachaRow& row) {
    return {.id = row.m_n_id, .free_count = FreePullsUsed(call, row.m_n_id), .free_max = row.m_n_daily_free};
}

const JoGachaRow& SummonRow(const Call& call, int id) {
    const auto& rows = call.tables.m_gacha.Rows();
    const auto row = std::ranges::find(rows, id, &JoGachaRow::m_n_id);
    Require(row != rows.end(), ResultCode::GACHA_NORMAL_NO_GACHA);
    return *row;
}

// None for a standard summon. A pickup summon exists only while it features somebody.
const GachaPickupData* PickupOf(const Call& call, const JoGachaRow& row) {
    if (row.m_pickup_type == GameData::GachaPickupType::NONE) return nullptr;
    // Moving the clock back by the change hour makes the date turn when the game day does: a
    // moment before that hour still belongs to the date before.
    const DateTime today =
        UtilityTime::ConvertFromUnixTimestamp(call.now - UtilityTime::DAY_CHANGE_HOUR * SECONDS_PER_HOUR);
    return &Require(call.tables.GetGachaPickupInfo(row.m_pickup_type, today), ResultCode::GACHA_NORMAL_NO_GACHA);
}

SummonPool PoolOf(const Call& call, const JoGachaRow& row) {
    const ItemCategory category = row.m_gacha_type == GachaType::CHAR       ? ItemCategory::CHAR
                                  : row.m_gacha_type == GachaType::ARTI_WPN ? ItemCategory::ARTI_WPN
                                                                            : ItemCategory::ARTI_ARM;
    const GachaPickupData* pickup = PickupOf(call, row);
    // The list may be a temporary that lives only until the pool is built. That is enough, since
    // the constructor counts in it and keeps no view of it.
    return {call, category, &JoCharAllyMasterRow::m_b_drop_check, pickup ? pickup->m_arr_char : std::vector<int>()};
}

void Info(Call& call, const GachaNormalInfoRequest& request, GachaNormalInfoResponse& reply) {
    // One unknown id refuses the whole request.
    for (const int id : request.ids) reply.gachas.push_back(InfoOf(call, SummonRow(call, id)));
    reply.when = Stamp(call.now);
}

// Stones pay for every pull, whatever currency its row names.
void Buy(Call& call, const GachaNormalBuyRequest& request, GachaNormalBuyResponse& reply) {
    const JoGachaRow& row = SummonRow(call, request.id);
    const GachaPickupData* pickup = PickupOf(call, row);
    // The client names the pickup it was shown, or 0 for a standard summon. If another pickup has
    // begun since, the purchase is refused rather than drawn from a different pool.
    Require(request.pickup_id == (pickup ? pickup->m_n_id : 0), ResultCode::GACHA_NORMAL_WRONG_PICKUP_ID);
    const std::string stones = row.m_gacha_type == GachaType::CHAR ? "GACHA_CHAR:0" : "P_CHAR:0";
    // The balance that the client believes in must be the real one, for free pulls too.
    Require(request.has == call.Amount(stones));

    // A cost of 0 is how the client asks for a free pull.
    if (request.cost == 0) {
        // Counted first and compared after: with one free pull a day the first makes 1 and passes,
        // the second makes 2 and is refused. A row without free pulls refuses at once.
        Require(++FreePullsUsed(call, row.m_n_id) <= row.m_n_daily_free);
        call.CountQuest(QuestEventID::Q_GACHA_FREE, 1, reply.quest);
    } else {
        Require(request.cost == row.m_n_cost, ResultCode::SHOP_WRONG_COST);
        call.Pay({stones, row.m_n_cost}, ResultCode::SHOP_NOT_ENOUGH_COST);
    }
    // Read after the payment, so the reply shows what is left.
    reply.remains = call.Amount(stones);
    const int pulls = row.m_b_single_gacha ? 1 : PULLS_OF_A_SET;
    // Goes on with the same reply.quest, which may already hold the count of the free pull.
    GrantPulled(call, PoolOf(call, row).Draw(call, pulls), reply.drops, reply.quest);
}

void Odds(Call& call, const GachaNormalProbabilityRequest& request, GachaNormalProbabilityResponse& reply) {
    // The same PoolOf as in Buy, so a running pickup shows in the odds as well.
    reply.probs = PoolOf(call, SummonRow(call, request.id)).Odds();
}

const JoGachaPreviewRow& PreviewRow(const Call& call, int id) {
    return Require(call.tables.GetGachaPreviewRow(id), ResultCode::GACHA_NORMAL_NO_GACHA);
}

// A free preview is given once; the others start again every game month.
GachaPreviewInfo& PreviewOf(Call& call, const JoGachaPreviewRow& row) {
    GachaPreviewInfo& preview = call.Part<SummonRecord>().previews[row.m_n_id];
    const bool is_past = preview.last_roll && GameMonth(preview.last_roll->seconds) != GameMonth(call.now);
    // The reset has to come before the id and the limit are filled in, since it wipes the whole
    // entry. It also drops a roll of last month that was never collected.
    if (is_past && row.m_preview_type != GachaPreviewType::FREE) preview = {};
    preview.id = row.m_n_id;
    preview.roll_max = ROLLS_OF_A_PREVIEW;
    return preview;
}

// Previews give characters only. The type of the row chooses the mark that admits them, and only
// the free one draws as a gift.
SummonPool PoolOf(const Call& call, const JoGachaPreviewRow& row) {
    if (row.m_preview_type != GachaPreviewType::FREE)
        return {call, ItemCategory::CHAR, &JoCharAllyMasterRow::m_b_preview_limit_check};
    return {call, ItemCategory::CHAR, &JoCharAllyMasterRow::m_b_preview_free_check, {}, SummonPool::Kind::GIFT};
}

void Roll(Call& call, const GachaPreviewRollRequest& request, GachaPreviewRollResponse& reply) {
    const JoGachaPreviewRow& row = PreviewRow(call, request.id);
    GachaPreviewInfo& preview = PreviewOf(call, row);
    // Nothing can be rolled after collecting. The client also sends how many rolls it knows of, so
    // a request that is repeated finds a higher count and is refused: after two rolls it sends 2,
    // and the same request again meets 3.
    Require(preview.collect_count == 0 && request.roll_count == preview.roll_count);
    // The fifth roll makes 5 and passes; a sixth would make 6 and is refused.
    Require(++preview.roll_count <= preview.roll_max);
    preview.last_roll = Stamp(call.now);
    // Replaces the roll before it. Nothing is granted until Collect.
    preview.preview = PoolOf(call, row).Draw(call, row.m_n_gacha_count);
    reply.info = preview;
}

void Collect(Call& call, const GachaPreviewCollectRequest& request, GachaPreviewCollectResponse& reply) {
    GachaPreviewInfo& preview = PreviewOf(call, PreviewRow(call, request.id));
    // Empty before the first roll, and again after collecting.
    Require(!preview.preview.empty(), ResultCode::GACHA_PREVIEW_NO_PREVIEW);
    // The exchange empties the stored roll as it hands it over, so the same roll can't be
    // collected twice.
    GrantPulled(call, std::exchange(preview.preview, {}), reply.drops, reply.quest);
    // From here on Roll refuses, until PreviewOf resets the entry; a free preview is never reset.
    ++preview.collect_count;
    reply.info = preview;
}

void PreviewOdds(Call& call, const GachaPreviewProbabilityRequest& request, GachaPreviewProbabilityResponse& reply) {
    reply.probs = PoolOf(call, PreviewRow(call, request.id)).Odds();
}

// Adds to the lobby reply the summons that have free pulls and all previews. Going through InfoOf
// and PreviewOf also brings outdated counts up to date.
void TellSummons(Call& call, const LobbyRequest& request, LobbyResponse& reply) {
    if (request.quick) return;
    for (const JoGachaRow& row : call.tables.m_gacha.Rows()) {
        if (row.m_n_daily_free > 0) reply.gacha_normal_infos.push_back(InfoOf(call, row));
    }
    for (const JoGachaPreviewRow& row : call.tables.m_gacha_preview.Rows())
        reply.gacha_preview_infos.push_back(PreviewOf(call, row));
}

// preview ID [rolls=N] [collected=1]
void Preview(Call& call, const Words& words) {
    GachaPreviewInfo& preview = PreviewOf(call, PreviewRow(call, words.Number(0)));
    // Dated now, so that PreviewOf takes the counts below for this month's and keeps them. The
    // rolled characters stay as they were.
    preview.last_roll = Stamp(call.now);
    preview.roll_count = words.Option("rolls", 0);
    preview.collect_count = words.Option("collected", 0);
}

const Routes ROUTES(Info, Buy, Odds, Roll, Collect, PreviewOdds);
const Shares SHARES(TellSummons);
const Verb PREVIEW("preview", Preview);

}  // namespace
}  // namespace StandIn
