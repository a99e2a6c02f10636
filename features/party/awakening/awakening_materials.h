// What a character can be awakened with.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct CharInfo;

// A copy of the character, or one skill book. A copy is known by its id, as it is gone before its cell is.
struct AwakeningMaterial {
    int64_t copy_id = 0;
    std::string book{};
    // It is shown, but can't be chosen.
    bool is_busy = false;

    bool operator==(const AwakeningMaterial&) const = default;
};

// The free copies, the books, then the busy copies. Copies run from the highest level down; the character's own books
// come before those of its rarity.
std::vector<AwakeningMaterial> AwakeningMaterialsOf(const CharInfo& character);
