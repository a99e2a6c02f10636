// A battle character in words.
#pragma once

#include <string>

namespace BattleEngine {
class BeChar;
}

// The values that count in a battle, or all the parts from which they are worked out.
enum class StatList { TOTALS, PARTS };

// Its stats by name, one "name : value" a line.
std::string StatText(const BattleEngine::BeChar& bchar, StatList list = StatList::TOTALS);
// Its statuses with the turns that they have left, one a line.
std::string StatusText(const BattleEngine::BeChar& bchar);
