/*
 * Keeps the flags in the pact table's rows in step with the player's progress. Reset sets them all
 * from the server's list, and RefreshPactInfo later looks again only at terms touched by a change.
 * The table rows themselves hold this state, so Reset must go over every row to clear what an
 * earlier list left there.
 */
#include "state/characters/pacts.h"

#include <algorithm>

#include "data/local_game_data.h"
#include "state/remote_save_data.h"

using GameData::HardCodingGuideQuest;
using GameData::JoPactRow;
using GameData::TermInfo;
using protos::QuestEventID;

namespace {

bool IsItemTerm(const TermInfo& term) {
    // A term without a deed asks for an item, so m_clear_term decides which other fields are read.
    return term.m_clear_term == QuestEventID::Q_NULL;
}

bool IsReached(const TermInfo& term) {
    const int64_t count = IsItemTerm(term) ? Player().HeldAmount(term.m_gift_rcode)
                                           : Player().m_quests.GetMainQuest(term.m_clear_term).m_n_count;
    return count >= term.m_n_term_value;
}

bool IsTouched(const TermInfo& term, std::span<const QuestEventID> events, std::span<const protos::Item> items) {
    return IsItemTerm(term) ? std::ranges::count(items, term.m_gift_rcode, &protos::Item::item_id) > 0
                            : std::ranges::count(events, term.m_clear_term) > 0;
}

// `told` is what the server says of the pact, if anything.
void ResetPact(JoPactRow& pact, const protos::LobbyResponse::Pact* told) {
    pact.m_b_summoned = told && told->rewarded;
    for (TermInfo& term : pact.m_l_terms) {
        term.m_b_cleared = pact.m_b_summoned || IsReached(term);
        // If the server says nothing of the pact, the received flags keep their values. A summoned
        // pact counts all its terms as received.
        if (told) term.m_b_received = pact.m_b_summoned || std::ranges::count(told->completed_terms, term.m_n_id) > 0;
    }
}

void NoteSummoned(JoPactRow& pact) {
    pact.m_b_summoned = true;
    GuideQuests& guide = Player().m_guide;
    const GameData::GuideInfo* next = Tables().GetQuestGuideInfo(guide.m_n_guide_quest_id_collected + 1);
    // The guide's next quest is the one after the last collected: after 4 it is 5. The notice
    // appears only if that quest asks for this very pact.
    if (next && next->m_quest_id == HardCodingGuideQuest::GQ_PACT && next->m_n_clear_terms_value == pact.m_n_id) {
        guide.ShowGuideNoticeMsg(HardCodingGuideQuest::GQ_PACT);
    }
}

void Reconsider(TermInfo& term, bool b_show_notice) {
    // The old value is needed to raise a notice only on the change to cleared. An item term can
    // fall back when the amount drops, and may then raise its notice again.
    const bool was_cleared = std::exchange(term.m_b_cleared, IsReached(term));
    if (term.m_b_cleared && !was_cleared && !term.m_b_received) {
        ShowQuestNoticeMsg(term.m_n_id, GameData::QuestType::PACT, b_show_notice);
    }
}

}  // namespace

void Pacts::Reset(const std::vector<protos::LobbyResponse::Pact>& pacts) {
    for (JoPactRow& pact : Tables().m_pact.m_rows) {
        const auto told = std::ranges::find(pacts, pact.m_n_id, &protos::LobbyResponse::Pact::id);
        ResetPact(pact, told != pacts.end() ? &*told : nullptr);
    }
    // Without arguments no term is touched, so this only works out m_b_active_pact_btn.
    RefreshPactInfo();
}

void Pacts::RefreshPactInfo(int summoned_pact_id, std::span<const QuestEventID> events,
                            std::span<const protos::Item> items, bool b_show_notice) {
    m_b_active_pact_btn = false;
    for (JoPactRow& pact : Tables().m_pact.m_rows) {
        // This comes before the check below, so a pact summoned just now no longer keeps the
        // button active.
        if (pact.m_n_id == summoned_pact_id) NoteSummoned(pact);
        if (pact.m_b_summoned) continue;
        m_b_active_pact_btn = true;
        for (TermInfo& term : pact.m_l_terms) {
            if (IsTouched(term, events, items)) Reconsider(term, b_show_notice);
        }
    }
}
