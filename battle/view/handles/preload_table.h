// What is made ahead of a battle, so that nothing is loaded while it plays.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "battle/view/handles/collect_motion_handle.h"

namespace GameData {
struct MotionInfo;
}

// Effects, sounds and projectiles by name, each with the number that can be needed at once. What the switches of the
// skill motion manager leave out is not listed.
class PreloadTable {
public:
    struct Entry {
        std::string name;
        int count = 0;
    };

    // No count goes above `most`.
    explicit PreloadTable(int most) : m_most(most) {}
    // For a battle that has been heard, between so many allies and enemies.
    static PreloadTable Of(const BattleEngine::CollectMotionHandle& battle, int allies, int enemies);

    // In the order of their first mention.
    const std::vector<Entry>& Entries() const { return m_entries; }

    // Of two counts for one name the larger holds, or with `sums` their sum. The empty name is passed over.
    void AddAssetNameInList(std::string_view name, int count = 1, bool sums = false);
    // What one motion of a character needs when it hits so many targets.
    void AddMotion(const GameData::MotionInfo& motion, int targets);

private:
    void AddSkill(const BattleEngine::CollectMotionHandle::SkillHistory& skill);

    std::vector<Entry> m_entries;
    int m_most;
};
