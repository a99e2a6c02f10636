// The pacts: handing in their terms, and claiming their characters.
#include <algorithm>

#include "protocol/quest.h"
#include "standin/game/quest_book.h"
#include "standin/game/roster.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

using GameData::JoPactRow;
using GameData::TermInfo;

struct PactRecord {
    RECORD(PactRecord);

    using ById = std::map<int, LobbyResponse::Pact>;
    ById FIELD(pacts);
};

// An entry that the map has just made does not know its pact yet, so the id is written on each
// call. The entry can then be sent to the lobby as it is.
LobbyResponse::Pact& StateOf(Call& call, const JoPactRow& pact) {
    LobbyResponse::Pact& state = call.Part<PactRecord>().pacts[pact.m_n_id];
    state.id = pact.m_n_id;
    return state;
}

void Complete(Call& call, const PactCompleteRequest& request, PactCompleteResponse& reply) {
    const JoPactRow& pact = Require(call.tables.GetPactRow(request.pact_id));
    const auto term = std::ranges::find(pact.m_l_terms, request.term_id, &TermInfo::m_n_id);
    std::vector<int>& completed = StateOf(call, pact).completed_terms;
    // The end is tested first because the term is read below. With unknown and repeated terms kept
    // out, the length of the completed list tells how many of the pact's terms are done, which
    // Reward relies on.
    Require(term != pact.m_l_terms.end() && std::ranges::count(completed, request.term_id) == 0);

    // A term without a deed is paid for in goods, and the others are judged by the main quests'
    // count, which is not used up.
    if (term->m_clear_term == QuestEventID::Q_NULL) {
        // The request must name exactly the goods and the number that the term asks for; handing
        // in more is refused as well.
        Require(request.item_id == term->m_gift_rcode && request.howmany == term->m_n_term_value);
        // The amount the client believes it holds must match the account before the payment.
        Require(request.has == call.Amount(request.item_id));
        call.Pay({request.item_id, request.howmany}, ResultCode::ITEM_NOT_ENOUGH_ITEM, reply.consumed);
    } else {
        Require(QuestBook::Of(call).main[term->m_clear_term].count >= term->m_n_term_value);
    }
    // Noted last, so a payment that is refused does not complete the term.
    completed.push_back(request.term_id);
}

// Its reply has no place for quests, so it is no summon to them.
void Reward(Call& call, const PactRewardRequest& request, PactRewardResponse& reply) {
    const JoPactRow& pact = Require(call.tables.GetPactRow(request.id));
    LobbyResponse::Pact& state = StateOf(call, pact);
    Require(!std::exchange(state.rewarded, true) && state.completed_terms.size() == pact.m_l_terms.size());
    Require(HasRosterRoom(call));
    call.Grant({Text::Fill("{0}:{1}", ItemCategory::CHAR, pact.m_n_char_no), 1}, reply.drops);
}

void TellPacts(Call& call, const LobbyRequest& request, LobbyResponse& reply) {
    if (request.quick) return;
    // Untouched pacts are told too, with no completed terms.
    for (const JoPactRow& pact : call.tables.m_pact.Rows()) reply.pacts.push_back(StateOf(call, pact));
}

const Routes ROUTES(Complete, Reward);
const Shares SHARES(TellPacts);

}  // namespace
}  // namespace StandIn
