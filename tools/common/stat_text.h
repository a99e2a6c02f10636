// A battle character in words.
#pragma once

#include <string>

namespace BattleEngine {
class BeChar;
}

// Its stats by name, one "name : value" a line.
std::string StatText(const BattleEngine::BeChar& bchar);
// Its statuses with the turns that they have left, one a line.
std::string StatusText(const BattleEngine::BeChar& bchar);
