// The statuses that one character holds.
#pragma once

#include <array>
#include <vector>

#include "battle/engine/statuses/altered_status.h"

namespace BattleEngine {

// Some of a character's statuses at one moment, good for the current step.
using StatusSnapshot = PoolList<AlteredStatus*>;

// Statuses in the order in which they were taken, which is the order of their effects. The rules ask very often
// whether a type is held, so it keeps a count for each beside the list. Adding and removing here runs no rule.
class StatusList {
public:
    int size() const { return static_cast<int>(m_statuses.size()); }
    bool empty() const { return m_statuses.empty(); }
    auto begin() const { return m_statuses.begin(); }
    auto end() const { return m_statuses.end(); }
    AlteredStatus* operator[](int index) const { return m_statuses[index]; }

    int Count(AlteredStatusType type) const { return m_counts[static_cast<size_t>(type)]; }

    void Append(AlteredStatus& status) {
        m_statuses.emplace_back(&status);
        ++m_counts[static_cast<size_t>(status.m_type)];
    }

    // Does nothing for a status that has left already.
    void Remove(AlteredStatus& status) {
        if (std::erase(m_statuses, &status) > 0) --m_counts[static_cast<size_t>(status.m_type)];
    }

    void Clear() {
        m_statuses.clear();
        m_counts = {};
    }

private:
    std::vector<Kept<AlteredStatus>> m_statuses;
    std::array<int, static_cast<size_t>(AlteredStatusType::MAX) + 1> m_counts{};
};

}  // namespace BattleEngine
