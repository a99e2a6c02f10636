// Expeditions. A party is away for the table's time; the three grades come in turn, and each pays half as much again.
#include "protocol/explore.h"

#include <algorithm>
#include <optional>
#include <set>

#include "standin/game/explore_record.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

using GameData::ExploreInfo;
using GameData::Terms;
using GameData::TermsInfo;
using Slot = LobbyResponse::Explore;

// Slots go by 1 to 4. How many may be busy at once is for UsableSlots to say.
constexpr int SLOT_COUNT = 4;
constexpr size_t LARGEST_PARTY = 4;
constexpr int GRADE_COUNT = 3;

const ExploreInfo& Expedition(Call& call, int explore_id) {
    // Only a test, so that an unknown id is refused before the lookup below.
    Require(call.tables.GetExploreInfoUseListId(explore_id));
    return call.tables.GetExploreIdInfo(explore_id);
}

int UsableSlots(const Call& call) {
    const GameData::JoConstDataRow& constants = call.tables.ConstData();
    const int level = call.account.profile.level;
    // Each level reached adds one: starting with 2, and with extensions at levels 10 and 20, level
    // 15 has 3 slots.
    return constants.start_party_count + (level >= constants.extension_party_count_lv_1) +
           (level >= constants.extension_party_count_lv_2);
}

bool Passes(const Call& call, const Character& member, const TermsInfo& terms) {
    const GameData::JoCharAllyMasterRow& row = Require(call.tables.GetCharAllyData(member.no));
    if (terms.m_terms == Terms::CLASS) return NumberOf(row.class_type) == terms.m_n_datail;
    // Any terms but CLASS and STAR are read as rarity. Stars and rarity are minimums, while a
    // class must match exactly.
    return (terms.m_terms == Terms::STAR ? member.star : NumberOf(row.rarity)) >= terms.m_n_datail;
}

void CheckParty(Call& call, const std::vector<int64_t>& members, const ExploreInfo& expedition) {
    Require(!members.empty() && members.size() <= LARGEST_PARTY);
    std::set<int> kinds;
    // The set holds character numbers, so neither the same member twice nor two copies of one
    // character can go together.
    for (const int64_t id : members) Require(!IsExploring(call, id) && kinds.insert(call.OwnCharacter(id).no).second);
    for (const TermsInfo& terms : expedition.m_l_terms) {
        const auto passes = [&](int64_t id) { return Passes(call, call.OwnCharacter(id), terms); };
        // Each of the terms is counted alone: one member may serve several.
        Require(std::ranges::count_if(members, passes) >= terms.m_n_party_count);
    }
}

// Frees a slot, and gives what was in it.
std::optional<Slot> TakeSlot(Call& call, int party_id) {
    std::vector<Slot>& slots = call.Part<ExploreRecord>().slots;
    const auto found = std::ranges::find(slots, party_id, &Slot::party_id);
    if (found == slots.end()) return std::nullopt;
    // Copied first, since erasing invalidates the iterator.
    const Slot slot = *found;
    slots.erase(found);
    return slot;
}

// A client names only a slot that it takes for free, so one that is not is the rest of a start whose reply was lost.
void Start(Call& call, const ExploreStartRequest& request, ExploreStartResponse& reply) {
    // Comes before the checks, or the leftover's members would count as away and its slot as busy.
    TakeSlot(call, request.party);
    const ExploreInfo& expedition = Expedition(call, request.explore_id);
    std::vector<Slot>& slots = call.Part<ExploreRecord>().slots;
    Require(request.party >= 1 && request.party <= SLOT_COUNT && std::ssize(slots) < UsableSlots(call));
    Require(call.account.profile.level >= expedition.m_n_open_lv);
    CheckParty(call, request.member, expedition);

    reply.start = Stamp(call.now);
    reply.finish = Stamp(call.now + expedition.m_n_explore_time);
    slots.push_back({.party_id = request.party,
                     .explore_id = request.explore_id,
                     .start_at = reply.start,
                     .finish_at = reply.finish,
                     .member = request.member});
}

void Cancel(Call& call, const ExploreCancelRequest& request, ExploreCancelResponse&) {
    // An empty slot is no error here.
    TakeSlot(call, request.party);
}

void Finish(Call& call, const ExploreFinishRequest& request, ExploreFinishResponse& reply) {
    const std::optional<Slot> slot = TakeSlot(call, request.party);
    // The slot is already taken at this point. Too early a finish is refused, the call is dropped,
    // and the party stays away.
    Require(slot && call.now >= SecondsOf(slot->finish_at));
    const ExploreInfo& expedition = Expedition(call, slot->explore_id);
    // Counted over all parties: finished at 0, 1, 2, 3 gives quality 0, 1, 2, 0.
    reply.quality = call.Part<ExploreRecord>().finished++ % GRADE_COUNT;
    // 100 becomes 100, 150 or 200. The division drops halves: 25 at quality 1 is 25 + 12 = 37.
    const auto graded = [&](int amount) { return amount + amount * reply.quality / 2; };

    call.Grant(ItemInfo("GOLD:0", graded(expedition.m_n_get_gold)), reply.drops);
    call.Grant(expedition.m_drop_reward, reply.drops);
    for (const int64_t id : slot->member) {
        Character& member = call.OwnCharacter(id);
        const int before = member.exp;
        call.GrantExp(member, graded(expedition.m_n_get_exp));
        // Measured from what was really added, which may be less than asked. Of 150 asked on a
        // base of 100, a gain of 150 splits into 100 and 50, a gain of 60 into 60 and 0.
        const int base = std::min(member.exp - before, expedition.m_n_get_exp);
        reply.char_.push_back({.char_ = member, .base = base, .bonus = member.exp - before - base});
    }
    call.CountQuest(QuestEventID::Q_EXPLORE, 1, reply.quest);
}

// Who has left later than now, since the machine's clock has been set back, leaves now.
void TellParties(Call& call, const LobbyRequest&, LobbyResponse& reply) {
    for (Slot& slot : call.Part<ExploreRecord>().slots) {
        // A start at 1000 and a finish at 4600 become, at 400, 400 and 4000: both move by 600, so
        // the duration stays.
        const int ahead = std::max(SecondsOf(slot.start_at) - static_cast<int>(call.now), 0);
        slot.start_at = Stamp(SecondsOf(slot.start_at) - ahead);
        slot.finish_at = Stamp(SecondsOf(slot.finish_at) - ahead);
    }
    reply.explore = call.Part<ExploreRecord>().slots;
}

const Routes ROUTES(Start, Cancel, Finish);
const Shares SHARES(TellParties);

}  // namespace
}  // namespace StandIn
