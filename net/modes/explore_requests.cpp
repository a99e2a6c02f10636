/*
 * Sends parties on expeditions, calls them back and collects what they found, while the slots in
 * the player's explore record and the reminders on the device are kept in step. ReqStartExplore
 * picks a free slot itself, and from then on the slot's party id names the expedition for
 * cancelling and finishing. The same id decides which reminder belongs to it.
 */
#include "net/modes/explore_requests.h"

#include "base/numbers.h"
#include "base/text.h"
#include "base/texts.h"
#include "net/deltas.h"
#include "net/send.h"
#include "platform/native/notifier.h"
#include "protocol/explore.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"

using namespace protos;

namespace {

constexpr UiText RETURN_TITLE{109};
constexpr UiText RETURN_TEXT{110};

// The expeditions of one area.
constexpr int MAX_EXPLORE_STAGE_NUM = 4;

// Party ids count from 1: party 1 uses EXPLORE_ONE itself and party 2 the number after it.
// Starting and cancelling both go through here, so they mean the same reminder.
int NotificationOf(int party_id) {
    return NumberOf(LocalPushType::EXPLORE_ONE) + party_id - 1;
}

void AnnounceReturn(const ExploreSlots::Slot& slot) {
    if (LocalData().m_b_not_push_explore) return;
    // Expedition ids run through the areas from 1 on, four to each. Id 7 gives 6 / 4 + 1 = area 2
    // and 6 % 4 + 1 = number 3; taking 1 off first keeps id 4 in area 1.
    const int area = (slot.explore_id - 1) / MAX_EXPLORE_STAGE_NUM + 1;
    const int number = (slot.explore_id - 1) % MAX_EXPLORE_STAGE_NUM + 1;
    // The delay is the length of the expedition by the server's two times, so a device clock that
    // is set wrong doesn't shift it.
    LocalData().Remind(NotificationOf(slot.party_id), WrapSub(SecondsOf(slot.finish_at), SecondsOf(slot.start_at)),
                       RETURN_TITLE, RETURN_TEXT(area, number));
}

}  // namespace

Request<> ReqStartExplore(int n_explore_db_id, std::vector<int64_t> l_party_char) {
    const ExploreSlots::Slot* free_slot = Player().m_explore.FirstFree();
    // Without a free slot nothing is sent, and the caller gets an ordinary refusal.
    if (!free_slot) return Request<>::Refused(ResultCode::BAD_REQUEST, ExploreStartRequest::PATH);

    const ExploreStartRequest request{
        .party = free_slot->party_id, .member = std::move(l_party_char), .explore_id = n_explore_db_id};
    // The request is captured because the reply is read for the two times only; party, expedition
    // and members come from what was sent.
    return Send(request, [request](ExploreStartResponse& reply) {
        const ExploreSlots::Slot slot{.party_id = request.party,
                                      .explore_id = request.explore_id,
                                      .start_at = reply.start,
                                      .finish_at = reply.finish,
                                      .member = request.member};
        Player().m_explore.Begin(slot);
        AnnounceReturn(slot);
        GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_FIRST_EXPLORE, true);
    });
}

Request<> ReqStartExplore(int n_explore_db_id, std::span<const CharRef> l_party_char) {
    std::vector<int64_t> members;
    for (const CharRef& member : l_party_char) {
        // Empty places in the party are left out, so five places with two empty ones send three
        // ids.
        if (member) members.push_back(member->m_n_inst_id);
    }
    return ReqStartExplore(n_explore_db_id, std::move(members));
}

Request<> ReqCancleExplore(int n_explore_party_id) {
    return Send(ExploreCancelRequest{.party = n_explore_party_id}, [=](ExploreCancelResponse&) {
        if (ExploreSlots::Slot* slot = Player().m_explore.End(n_explore_party_id)) slot->finish_at.emplace();
        Notifier::Cancel(NotificationOf(n_explore_party_id));
    });
}

Request<ExploreResult> ReqFinishExplore(int n_explore_party_id) {
    const ExploreSlots::Slot* slot = Player().m_explore.Find(n_explore_party_id);
    // Read before sending, as the slot is ended by the time the result is put together. An unknown
    // party gives 0.
    const int explore_id = slot ? slot->explore_id : 0;
    const auto apply = [=](ExploreFinishResponse& reply, const Request<ExploreResult>& request) {
        ApplyDeltas(reply, reply.drops);
        Player().m_explore.End(n_explore_party_id);
        // Answers when the goods are applied and the slot is ended, but before the characters'
        // experience is, so the caller can still see their old levels.
        request.Succeed(
            {explore_id, n_explore_party_id, ExploreReward{reply.quality}, OrEmpty(reply.drops), reply.char_});
        for (const CharacterExpUpVerbose& member : reply.char_) {
            if (member.char_) Player().roster.ApplyCharDelta(*member.char_);
        }
    };
    return SendInSteps<ExploreResult>(ExploreFinishRequest{.party = n_explore_party_id}, apply);
}
