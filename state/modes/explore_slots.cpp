/*
 * Keeps the expedition slots and the away marks of their members in step. Reset lays out free
 * slots and passes each running expedition through Begin, and End frees a slot again. Whether a
 * slot is running depends on its explore_id alone, so whoever changes that must change the marks
 * too. Before the first Reset there are no slots, and Find logs any id it is given.
 */
#include "state/modes/explore_slots.h"

#include <algorithm>

#include "base/log.h"
#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "state/remote_save_data.h"

namespace {

bool IsSearching(const ExploreSlots::Slot& slot) {
    return slot.explore_id != 0;
}

void MarkMembers(const ExploreSlots::Slot& slot, bool is_away) {
    for (const int64_t inst_id : slot.member) {
        // A member that has left the roster is passed over.
        if (const CharRef member = Player().roster.Find(inst_id)) member->m_b_explore = is_away;
    }
}

}  // namespace

int ExploreSlots::explorePartyMaxCount() {
    const GameData::JoConstDataRow& constants = Tables().ConstData();
    const int level = Player().profile().level;
    // Each comparison adds 0 or 1. With a start of 2 and extensions at levels 20 and 40, level 25
    // gives 3.
    return constants.start_party_count + (level >= constants.extension_party_count_lv_1) +
           (level >= constants.extension_party_count_lv_2);
}

bool ExploreSlots::existSearchingExplore() const {
    return std::ranges::any_of(m_l_explore, IsSearching);
}

ExploreSlots::Slot* ExploreSlots::Find(int party_id) {
    const auto slot = std::ranges::find(m_l_explore, party_id, &Slot::party_id);
    if (slot != m_l_explore.end()) return &*slot;
    Log::Error("There is no explore party {0}", party_id);
    return nullptr;
}

ExploreSlots::Slot* ExploreSlots::FirstFree() {
    const auto slot = std::ranges::find_if_not(m_l_explore, IsSearching);
    return slot != m_l_explore.end() ? &*slot : nullptr;
}

bool ExploreSlots::IsHome(const Slot& slot) {
    return IsSearching(slot) && UtilityTime::curUnixTime() >= SecondsOf(slot.finish_at);
}

ExploreSlots::Slot* ExploreSlots::FirstDue() {
    if (UtilityTime::curUnixTime() < m_n_next_collect_time) return nullptr;
    const auto slot = std::ranges::find_if(m_l_explore, IsHome);
    return slot != m_l_explore.end() ? &*slot : nullptr;
}

void ExploreSlots::Reset(const std::vector<Slot>& running) {
    // The marks of the whole roster go first, because the old member lists are lost with the
    // slots.
    for (const CharRef& character : Player().roster.m_l_own_char_info) character->m_b_explore = false;
    m_l_explore.clear();
    for (int party_id = 1; party_id <= SLOT_COUNT; ++party_id) {
        m_l_explore.push_back(
            {.party_id = party_id, .start_at = protos::Timestamp(), .finish_at = protos::Timestamp()});
    }
    for (const Slot& expedition : running) Begin(expedition);
}

void ExploreSlots::Begin(const Slot& expedition) {
    Slot* slot = Find(expedition.party_id);
    if (!slot) return;
    slot->explore_id = expedition.explore_id;
    slot->start_at = OrEmpty(expedition.start_at);
    slot->finish_at = OrEmpty(expedition.finish_at);
    slot->member = expedition.member;
    if (IsSearching(*slot)) MarkMembers(*slot, true);
}

ExploreSlots::Slot* ExploreSlots::End(int party_id) {
    Slot* slot = Find(party_id);
    // Only a slot that was running clears marks. A free one still lists its last members, who may
    // by now be away with another party.
    if (slot && std::exchange(slot->explore_id, 0) != 0) MarkMembers(*slot, false);
    return slot;
}
