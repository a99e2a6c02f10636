// What the player has marked in the roster, and who may be marked in each of its modes.
#pragma once

#include <cstdint>
#include <vector>

#include "state/characters/char_info.h"

// The roster's modes. In the first, a tap opens a character's details.
ENUM(GateType, NORMAL, LOCK, RECYCLE, STARUP, LEVELUP);

// Whether its picks go on to a level-up or a star-up.
inline bool IsForGrowth(GateType mode) {
    return mode == GateType::STARUP || mode == GateType::LEVELUP;
}

// It begins empty with each mode. Characters are known by their instance ids.
class TeamEditGateChoice {
public:
    // For a level-up or a star-up.
    static constexpr int MOST_TO_GROW = 10;

    explicit TeamEditGateChoice(GateType mode = GateType::NORMAL) : m_mode(mode) {}

    GateType Mode() const { return m_mode; }
    // Whether the mode takes this character.
    bool Accepts(const CharInfo& character) const;
    // Marks a character that it takes, or takes the mark back. False when there is no room for one more.
    bool Flip(const CharInfo& character);
    bool IsMarked(const CharInfo& character) const;
    // Its lock as it will be once the changes are sent.
    bool WillBeLocked(const CharInfo& character) const;

    // In the order of their marking: all, and the pending changes of locks.
    const std::vector<int64_t>& Marked() const { return m_marked; }
    std::vector<int64_t> ToLock() const { return MarkedWithLock(false); }
    std::vector<int64_t> ToUnlock() const { return MarkedWithLock(true); }

    // What recycling the marked ones brings, and whether the player might miss one of them.
    int StarPoints() const;
    bool HasValuable() const;

private:
    std::vector<CharRef> Characters() const;
    std::vector<int64_t> MarkedWithLock(bool is_locked) const;

    GateType m_mode;
    std::vector<int64_t> m_marked;
};
