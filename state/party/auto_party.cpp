/*
 * Picks characters for an automatic party, seats them and sets who acts first. ChooseSeats only
 * decides who gets which seat; SeatParty then puts the seats into a PartyInfo, where seat, slot
 * and standard cell share one index. OrderByPosition works on any party and goes by the cells
 * alone.
 */
#include "state/party/auto_party.h"

#include <algorithm>
#include <deque>
#include <set>

#include "data/local_game_data.h"
#include "state/present.h"

namespace {

using GameData::ClassType;
using Queue = std::deque<CharRef>;

constexpr int FRONT_SEATS = 3;
constexpr std::array ACTING_ORDER{3, 4, 5, 6, 0, 1, 2};

// Gives null when both queues are empty.
CharRef TakeNext(Queue& first_choice, Queue& second_choice) {
    Queue& queue = first_choice.empty() ? second_choice : first_choice;
    if (queue.empty()) return nullptr;
    const CharRef next = queue.front();
    queue.pop_front();
    return next;
}

}  // namespace

Seats ChooseSeats(const std::vector<CharRef>& candidates) {
    Queue all, tankers, dealers, others;
    std::set<int> kinds;
    for (const CharRef& candidate : candidates) {
        if (!kinds.insert(candidate->m_n_db_id).second) continue;
        const ClassType type = candidate->m_class_type;
        (type == ClassType::TANKER ? tankers : type == ClassType::DEALER ? dealers : others).push_back(candidate);
        all.push_back(candidate);
    }

    Seats seats;
    // One tanker T, one other O and five dealers D1 to D5 give T, O, empty in front and D1 to D4
    // behind. The last loop then puts D5 in the gap.
    for (int i = 0; i < PartyInfo::SIZE; ++i) {
        seats[i] = i < FRONT_SEATS ? TakeNext(tankers, others) : TakeNext(dealers, tankers);
    }
    // Everybody is also in `all`, so those already seated must go, or the gaps would seat them
    // twice.
    std::erase_if(all, [&](const CharRef& character) { return std::ranges::count(seats, character) > 0; });
    for (CharRef& seat : seats) {
        if (!seat) seat = TakeNext(all, all);
    }
    return seats;
}

void SeatParty(PartyInfo& party, const Seats& seats, int max_members, std::span<const NPoint> blocked) {
    const std::vector<NPoint>& cells = Tables().GetDefaultFormationData()->l_formation;
    for (int i = 0; i < PartyInfo::SIZE && party.GetPartyCharCount() < max_members; ++i) {
        if (seats[i] && std::ranges::count(blocked, cells.at(i)) == 0) party.JoinParty(seats[i], cells.at(i), i);
    }
    // Counts only filled slots, so the places have no gaps: with slots 0, 1, 3 and 4 filled, the
    // order is 3, 4, 0, 1.
    int place = 0;
    for (const int slot : ACTING_ORDER) {
        if (const CharRef& member = party.GetInSlotChar(slot)) party.ChangeAttackOrder(place++, member->m_n_inst_id);
    }
}

void OrderByPosition(PartyInfo& party, bool keeps_places) {
    std::vector<int64_t> members = party.MemberIds();
    // Sorts by falling X, then falling Y. The cells (2,0), (1,2), (2,1) come out as (2,1), (2,0),
    // (1,2). Enemies face the other way, so their X is negated and the smallest comes first.
    std::ranges::stable_sort(members, std::greater<>(), [&](int64_t id) {
        const NPoint cell = *party.GetPosition(id);
        return std::pair(party.m_type == PartyType::ENEMY ? -cell.X : cell.X, cell.Y);
    });
    for (int i = 0; i < std::ssize(members); ++i) {
        if (!keeps_places) {
            party.ChangeAttackOrder(i, members[i]);
        } else if (party.GetAttackOrder(members[i]) == PartyInfo::NONE) {
            party.ChangeAttackOrder(party.GetEmptyAttackOrder(), members[i]);
        }
    }
}
