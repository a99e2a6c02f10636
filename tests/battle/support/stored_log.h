// Event logs that are kept in the repository, so that no build, compiler or change alters a battle unnoticed.
#pragma once

#include <string>
#include <string_view>

namespace BattleEngine {

// Compares a text with the file at this path below tests/battle/. Empty when they are equal; else the first line that
// differs. With THORNWAKE_REWRITE_LOGS=1 in the environment it writes the file instead: read the diff before you
// commit.
std::string DifferenceFromStoredLog(std::string_view path, std::string_view text);

}  // namespace BattleEngine
