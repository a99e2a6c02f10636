// A text field over a whole number.
#pragma once

#include <climits>
#include <optional>
#include <string>

struct NumberRule {
    float width = 36;
    // A number below this shows as the empty text.
    int floor = INT_MIN;
    // What any other text gives. Without it the number stays as it was.
    std::optional<int> otherwise = 0;
    // A smaller number gives this one.
    int least = INT_MIN;
    int most_digits = 30;
};

// Whether the developer has typed into it in this draw.
bool NumberField(const std::string& caption, int& value, NumberRule rule = {});
