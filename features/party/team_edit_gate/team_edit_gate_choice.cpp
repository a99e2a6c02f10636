/*
 * Keeps the marks that a player sets in one mode of the roster, and answers what they amount to.
 * Flip changes the marks after asking Accepts, and the other methods read them. The marks are bare
 * instance ids; the characters are looked up in the player's roster at each question. An id that
 * the roster no longer finds therefore drops out of the points, the warning and the lock changes,
 * though it still counts among the marks.
 */
#include "features/party/team_edit_gate/team_edit_gate_choice.h"

#include <algorithm>

#include "data/local_game_data.h"
#include "features/common/level_cap.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "ui/room_checks.h"

namespace {

bool IsValuable(const CharRef& character) {
    return HasAllStars(*character) || character->m_n_awaken > 0 || character->m_rarity > GameData::Rarity::N ||
           character->CheckEquipArtifact() || character->CheckEquipRune();
}

}  // namespace

bool TeamEditGateChoice::Accepts(const CharInfo& character) const {
    switch (m_mode) {
        case GateType::RECYCLE: return !character.CheckCharBusy(true);
        // The growth modes share no character: below the maximum level one fits LEVELUP, at the
        // maximum it fits STARUP if it lacks stars.
        case GateType::STARUP: return !HasAllStars(character) && IsAtMaxLevel(character);
        case GateType::LEVELUP: return !IsAtMaxLevel(character);
        default: return true;
    }
}

bool TeamEditGateChoice::Flip(const CharInfo& character) {
    // The mark is taken back before anything else is asked, so a full choice can still be reduced.
    // A character that the mode refuses also gives true, which leaves false to mean a full choice.
    if (std::erase(m_marked, character.m_n_inst_id) > 0 || !Accepts(character)) return true;
    if (IsForGrowth(m_mode) && std::ssize(m_marked) >= MOST_TO_GROW) return false;
    m_marked.push_back(character.m_n_inst_id);
    return true;
}

bool TeamEditGateChoice::IsMarked(const CharInfo& character) const {
    return std::ranges::count(m_marked, character.m_n_inst_id) > 0;
}

bool TeamEditGateChoice::WillBeLocked(const CharInfo& character) const {
    // In LOCK a mark means "change it": unlocked and marked gives true, locked and marked gives
    // false. Elsewhere the lock shows as it is.
    return character.m_b_lock != (m_mode == GateType::LOCK && IsMarked(character));
}

int TeamEditGateChoice::StarPoints() const {
    int points = 0;
    for (const CharRef& character : Characters()) points += GetCharRecyclePoint(*character);
    return points;
}

bool TeamEditGateChoice::HasValuable() const {
    return std::ranges::any_of(Characters(), IsValuable);
}

std::vector<CharRef> TeamEditGateChoice::Characters() const {
    std::vector<CharRef> characters;
    for (const int64_t id : m_marked) {
        if (const CharRef character = Player().roster.Find(id)) characters.push_back(character);
    }
    return characters;
}

std::vector<int64_t> TeamEditGateChoice::MarkedWithLock(bool is_locked) const {
    std::vector<int64_t> ids;
    for (const CharRef& character : Characters()) {
        if (character->m_b_lock == is_locked) ids.push_back(character->m_n_inst_id);
    }
    return ids;
}
