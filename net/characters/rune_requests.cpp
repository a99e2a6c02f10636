/*
 * Sends the rune requests and writes their outcome into the player's runes, roster, wallet and
 * inventory revision when the reply is handled. Enchanting and locking first read the runes held
 * locally to build their message, while the other requests send their arguments nearly as given.
 * No handler keeps a rune reference across the wait: runes are found again by id or updated
 * through a delta.
 */
#include "net/characters/rune_requests.h"

#include "data/local_game_data.h"
#include "net/deltas.h"
#include "net/send.h"
#include "protocol/rune.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"
#include "state/revision.h"

using namespace protos;

Request<> ReqRuneMount(int64_t char_id, int socket_no, int64_t rune_id, bool b_want_equip) {
    // Id 0 asks for an empty socket, so `rune_id` is dropped when nothing is to be equipped.
    const RuneMountRequest message{.char_id = char_id, .sock_no = socket_no, .rune_id = b_want_equip ? rune_id : 0};
    return Send(message, [b_want_equip](RuneMountResponse& reply) {
        FollowRevision(Player().m_inven_revision, reply.inven_rev);
        Player().roster.ApplyCharDelta(reply.char_);
        if (b_want_equip) GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_FIRST_EQUIP_RUNE, true);
    });
}

Request<> ReqRuneAwake(int64_t target_id, int64_t victim_id, int want_awaken) {
    const RuneAwakenRequest message{.target = target_id, .victim = victim_id, .want = want_awaken};
    return Send(message, [](RuneAwakenResponse& reply) {
        ApplyDelta(reply.consumed);
        if (reply.rune) Player().runes.ApplyRuneDelta(*reply.rune);
        ApplyDelta(reply.quest);
    });
}

Request<> ReqRuneEnchant(int64_t rune_id) {
    const RuneRef rune = Player().runes.Find(rune_id);
    // The row is that of the next level: a rune at 4 looks up row 5, which gives the wanted level
    // and both prices. Null stands for a missing rune as well as a missing row.
    const GameData::JoRuneEnchantRow* next =
        rune ? Tables().GetRuneEnchantCostInfo(rune->m_n_enchant_value + 1) : nullptr;
    if (!next) return Request<>::Refused(ResultCode::UNKNOWN_ERROR, RuneEnchantRequest::PATH);
    const RuneEnchantRequest message{.target = rune_id,
                                     .want = next->rune_enchant,
                                     .need_gold = next->cost.gold_cost,
                                     .need_point = next->cost.rune_point};
    return Send(message, [](RuneEnchantResponse& reply) {
        if (reply.rune) Player().runes.ApplyRuneDelta(*reply.rune);
        // Points and gold are replaced by the reply's balances, not lowered by the price that was
        // sent.
        Player().wallet().m_rune_point = reply.point;
        Player().wallet().SetGold(reply.gold);
        FollowRevision(Player().m_inven_revision, reply.inven_rev);
        ApplyDelta(reply.quest);
    });
}

Request<> ReqRuneLock(const std::vector<int64_t>& rune_ids) {
    RuneLockRequest message;
    for (int64_t id : rune_ids) {
        if (const RuneRef rune = Player().runes.Find(id)) {
            // The wanted state is fixed at the call, and unknown ids are left out. The rune itself
            // stays unchanged until the reply, so an unlocked one that is listed twice is sent
            // twice as locked, not locked and unlocked again.
            message.params_.push_back({.id = id, .locked = !rune->m_b_is_locked});
        }
    }
    // The new lock states are taken from what was sent, so the handler needs its own copy of the
    // params.
    return Send(message, [sent = message.params_](RuneLockResponse& reply) {
        FollowRevision(Player().m_inven_revision, reply.inven_rev);
        for (const RuneLockRequest::Param& lock : sent) {
            // A rune may have gone while the request was under way, hence the second lookup.
            if (const RuneRef rune = Player().runes.Find(lock.id)) rune->m_b_is_locked = lock.locked;
        }
    });
}

Request<> ReqRuneRecycle(std::vector<int64_t> rune_ids) {
    return Send(RuneRecycleRequest{.ids = std::move(rune_ids)}, [](RuneRecycleResponse& reply) {
        ApplyDelta(reply.removed);
        Player().wallet().m_rune_point = reply.point;
    });
}
