// Amounts in the little room of the top bar.
#pragma once

#include <cstdint>
#include <string>

// The plain number up to 999999; from there millions or billions, cut off after one decimal.
std::string ChooseConvertWealth(int64_t amount);
