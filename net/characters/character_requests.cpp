/*
 * Sends the requests that raise, lock and recycle characters and fit out their artifacts, then
 * brings roster, inventory, wallet and quests into line with the reply. Nothing is changed before
 * the server accepts. Gold and points in a reply are new balances, so they are set and not added.
 * ReqArtifactMount alone looks into the roster first and can refuse without sending.
 */
#include "net/characters/character_requests.h"

#include "net/deltas.h"
#include "net/send.h"
#include "protocol/artifact.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"
#include "state/revision.h"

using namespace protos;
using GameData::ArtifactType;
using GameData::ItemCategory;

namespace {

// The server's numbers for the types lie one above the enum's: a type numbered 0 here is sent as
// 1.
int OnWire(ArtifactType type) {
    return NumberOf(type) + 1;
}

// An awakening and an artifact's level and star have replies of one shape.
template <class Reply>
void ApplyGrowth(Reply& reply) {
    ApplyDelta(reply.inven);
    Player().roster.ApplyCharDelta(reply.updated);
    ApplyDelta(reply.quest);
}

}  // namespace

Request<std::vector<CharExpUpResponse::Verbose>> ReqCharExpUp(std::vector<CharExpUpRequest::Param> params,
                                                              int64_t need_gold, int64_t has_gold) {
    const CharExpUpRequest message{.param_ = std::move(params), .gold = need_gold, .has = has_gold};
    return Send(message, [need_gold](CharExpUpResponse& reply) {
        ApplyDelta(reply.inven);
        for (const CharExpUpResponse::Verbose& raised : reply.verbose) Player().roster.ApplyCharDelta(raised.char_);
        ApplyDelta(reply.quest);
        // Without a cost the wallet is left alone and the reply's gold is not read.
        if (need_gold > 0) Player().wallet().SetGold(reply.gold);
        // Moved out last, because the loop above still reads the list.
        return std::move(reply.verbose);
    });
}

Request<> ReqCharStarUp(int64_t target_id, int want_star, bool b_use_gold, std::vector<int64_t> victim_ids) {
    const CharStarUpRequest message{.char_id = target_id, .want = want_star, .victims = std::move(victim_ids)};
    return Send(message, [b_use_gold](CharStarUpResponse& reply) {
        // The caller says whether gold was spent; the request itself doesn't carry it.
        if (b_use_gold) Player().wallet().SetGold(reply.gold);
        ApplyDelta(reply.removed);
        Player().roster.ApplyCharDelta(reply.upgraded);
        ApplyDelta(reply.quest);
        GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_FIRST_CHAR_STARUP, true);
    });
}

Request<> ReqCharAwaken(int64_t main_id, int next_awaken, int64_t victim_id, std::string rcode) {
    CharAwakenRequest::Param param{.char_id = main_id, .want = next_awaken, .victim = victim_id};
    // An awakening uses up either another character or an item, and a victim of 0 stands for the
    // item. With victim_id 0 the rcode is sent; with victim_id 7001 the rcode is ignored.
    if (victim_id == 0) param.item = std::move(rcode);
    return Send(CharAwakenRequest{.param_ = std::move(param)}, ApplyGrowth<CharAwakenResponse>);
}

Request<> ReqCharLock(const std::vector<int64_t>& to_lock, const std::vector<int64_t>& to_unlock) {
    CharLockRequest message;
    for (int64_t id : to_lock) message.param_.push_back({.char_id = id, .locked = true});
    for (int64_t id : to_unlock) message.param_.push_back({.char_id = id, .locked = false});
    // Both lists are copied into the handler, since the caller's vectors may be gone when the
    // reply comes. The locks are set from them, while the reply gives the new inventory revision.
    return Send(message, [to_lock, to_unlock](CharLockResponse& reply) {
        FollowRevision(Player().m_inven_revision, reply.inven_rev);
        Player().roster.UpdateCharLock(to_lock, true);
        Player().roster.UpdateCharLock(to_unlock, false);
    });
}

Request<> ReqRecycleChar(std::vector<int64_t> char_ids) {
    return Send(CharRecycleRequest{.char_ids = std::move(char_ids)}, [](CharRecycleResponse& reply) {
        ApplyDelta(reply.quest);
        Player().wallet().SetCharStone(reply.point);
        ApplyDelta(reply.inven);
    });
}

Request<> ReqArtifactLvUp(int64_t char_id, ArtifactType type, int want_level) {
    return Send(CharArtiLevelUpRequest{.char_id = char_id, .arti = OnWire(type), .want = want_level},
                ApplyGrowth<CharArtiLevelUpResponse>);
}

Request<> ReqArtifactStarUp(int64_t char_id, ArtifactType type, int want_star) {
    return Send(CharArtiStarUpRequest{.char_id = char_id, .arti = OnWire(type), .want = want_star},
                ApplyGrowth<CharArtiStarUpResponse>);
}

Request<> ReqArtifactMount(int64_t char_id, ArtifactType type, int slot, int gold_cost, const std::string& rcode) {
    const CharRef wearer = Player().roster.Find(char_id);
    // The wearer is tested first, as the slot count is read through it. Slots count from 0 here:
    // with three of them, 0 to 2 pass, while -1 and 3 are refused.
    if (!wearer || slot < 0 || slot >= std::ssize(wearer->GetArtifactByType(type).m_l_slots)) {
        return Request<>::Refused(ResultCode::UNKNOWN_ERROR, CharArtiMountRequest::PATH);
    }
    // Any type other than Weapon is treated as armour.
    const ItemCategory category = type == ArtifactType::Weapon ? ItemCategory::ARTI_WPN : ItemCategory::ARTI_ARM;
    const int old_piece = wearer->GetArtifactByType(type).m_l_slots[slot];
    // The server counts slots from 1 and knows pieces by item code, while the slot holds a bare
    // number, 0 when empty. For slot 2 holding 0, slot_no is 3 and item_old is empty. The gold
    // held is sent only if the change costs some.
    const CharArtiMountRequest message{
        .char_id = char_id,
        .arti = OnWire(type),
        .slot_no = slot + 1,
        .item_old = old_piece == 0 ? "" : ItemInfo(category, std::to_string(old_piece), 1).m_rcode,
        .item_new = rcode,
        .gold = gold_cost,
        .has = gold_cost == 0 ? 0 : Player().wallet().gold()};
    // An empty rcode takes the piece out. Only putting one in refreshes the marks, and that comes
    // after the inventory has followed the reply.
    return Send(message, [category, gold_cost, is_put_in = !rcode.empty()](CharArtiMountResponse& reply) {
        ApplyDelta(reply.inven);
        Player().roster.ApplyCharDelta(reply.mounted);
        if (is_put_in) Player().inventory.RefreshArtifactMark(category);
        if (gold_cost != 0) Player().wallet().SetGold(reply.gold);
    });
}

// A count of 0 recycles whole stacks; any other count applies to each stack separately. For a
// stack of 12, count 0 sends howmany 12 and count 5 sends 5, with has 12 both times.
Request<> ReqArtiRecycle(const std::vector<ItemInfo>& held, int count) {
    CharArtiRecycleRequest message;
    for (const ItemInfo& pieces : held) {
        message.param_.push_back({.item_id = pieces.m_rcode,
                                  .howmany = count != 0 ? count : pieces.m_n_quantity,
                                  .has = pieces.m_n_quantity});
    }
    return Send(message, [](CharArtiRecycleResponse& reply) {
        Player().wallet().m_artifact_point = reply.point;
        ApplyDeltas(reply, reply.removed);
    });
}
