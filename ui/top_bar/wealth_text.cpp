/*
 * Shortens large amounts to a number and a unit name.
 */
#include "ui/top_bar/wealth_text.h"

#include "base/texts.h"

namespace {

constexpr UiText MILLIONS{3303};
constexpr UiText BILLIONS{3304};
constexpr int64_t MILLION = 1'000'000;
constexpr int64_t BILLION = 1'000'000'000;

std::string ConvertWealth(int64_t amount, int64_t unit, TextKey name) {
    // Counts whole tenths of the unit, cutting the rest: 1,250,000 in millions gives 12, shown as
    // 1.2, and 2,000,000 gives 20, shown as 2.
    const int64_t tenths = amount / (unit / 10);
    return Text::Fill(tenths % 10 == 0 ? "{0}{2}" : "{0}.{1}{2}", tenths / 10, tenths % 10, name());
}

}  // namespace

std::string ChooseConvertWealth(int64_t amount) {
    if (amount >= BILLION) return ConvertWealth(amount, BILLION, BILLIONS);
    return amount >= MILLION ? ConvertWealth(amount, MILLION, MILLIONS) : Text::Format(amount);
}
