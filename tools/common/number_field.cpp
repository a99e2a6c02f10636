/*
 * Shows a number as text and, after an edit, turns the text back into a number within the caller's
 * rule.
 */
#include "tools/common/number_field.h"

#include "base/text.h"
#include "platform/debug/gui.h"

bool NumberField(const std::string& caption, int& value, NumberRule rule) {
    std::string text = value < rule.floor ? "" : Text::Format(value);
    if (!Gui::TextField(caption, text, rule.width, rule.most_digits)) return false;
    // With otherwise 0 and least 1, an empty text gives 0 and then 1.
    value = std::max(rule.least, Text::Parse<int>(text).value_or(rule.otherwise.value_or(value)));
    return true;
}
