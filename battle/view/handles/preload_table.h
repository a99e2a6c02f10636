// What is made ahead of a battle, so that nothing is loaded while it plays.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "battle/view/handles/collect_motion_handle.h"

namespace BattleEngine {
class BeSkillBase;
struct BCharOpenParam;
}  // namespace BattleEngine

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
    // Without a battle to go by: all that a character's motions can need, and gives the size of its area; and the
    // effects of all statuses that a skill can give.
    int RegisterAssetNames(const BattleEngine::BCharOpenParam& record);
    void RegisterSkillASNames(const BattleEngine::BeSkillBase& skill);

private:
    void AddSkill(const BattleEngine::CollectMotionHandle::SkillHistory& skill);
    void AddMotion(const GameData::MotionInfo& motion, int targets);

    std::vector<Entry> m_entries;
    int m_most;
};
