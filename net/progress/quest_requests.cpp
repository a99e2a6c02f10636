/*
 * Collects rewards and hands in pact terms. Each reply's deltas are applied before the request
 * succeeds, so a caller that goes on after it finds the player's state up to date.
 */
#include "net/progress/quest_requests.h"

#include "net/deltas.h"
#include "net/send.h"
#include "state/remote_save_data.h"

using namespace protos;

Request<QuestCollectRewardResponse> ReqQuestReward(Quests::Board board, int quest_id, QuestEventID event_id) {
    return Send(QuestCollectRewardRequest{.typ = board, .quest_id = quest_id}, [=](QuestCollectRewardResponse& reply) {
        ApplyDeltas(reply, reply.drops);
        Player().m_quests.ApplyQuestReceive(board, quest_id, event_id);
        if (board == Quests::Board::Guide) Player().m_guide.NoteCollected(quest_id);
        // Answers a copy of the reply, made after its drops have been applied.
        return reply;
    });
}

Request<> ReqPactComplete(int pact_id, int term_id) {
    // An empty item and a count of 0 stand for a term without a gift.
    return ReqPactComplete(pact_id, term_id, {}, 0);
}

Request<> ReqPactComplete(int pact_id, int term_id, const ItemInfo& gift, int has) {
    const PactCompleteRequest message{
        .pact_id = pact_id, .term_id = term_id, .item_id = gift.m_rcode, .howmany = gift.m_n_quantity, .has = has};
    return Send(message, [](PactCompleteResponse& reply) { ApplyDeltas(reply, reply.consumed); });
}

Request<> ReqPactReward(int pact_id) {
    return Send(PactRewardRequest{.id = pact_id}, [=](PactRewardResponse& reply) {
        // The drops go in before the pact itself is refreshed.
        ApplyDeltas(reply, reply.drops);
        Player().m_pacts.RefreshPactInfo(pact_id, {}, {}, true);
    });
}
