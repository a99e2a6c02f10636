/*
 * Cuts versions out of longer texts and compares them part by part. Parts are compared as text,
 * with no conversion to numbers.
 */
#include "base/version.h"

#include <algorithm>

#include "base/text.h"

namespace Version {
namespace {

constexpr std::string_view DIGITS = "0123456789";

// At the end of the text the search gives npos, which is above any size, so min turns it into the
// size.
size_t EndOfNumber(std::string_view text, size_t start) {
    return std::min(text.find_first_not_of(DIGITS, start), text.size());
}

}  // namespace

size_t PartCount(std::string_view version) {
    return 1 + std::ranges::count(version, '.');
}

std::string_view FindIn(std::string_view text) {
    for (size_t start = text.find_first_of(DIGITS); start != std::string_view::npos;) {
        size_t end = EndOfNumber(text, start);
        // A point joins the run when a digit follows it, so "1.0." yields "1.0".
        while (end < text.size() && text[end] == '.' && EndOfNumber(text, end + 1) > end + 1) {
            end = EndOfNumber(text, end + 1);
        }
        const std::string_view run = text.substr(start, end - start);
        if (PartCount(run) > 1) return run;
        start = text.find_first_of(DIGITS, end);
    }
    return {};
}

bool SameLeadingParts(std::string_view a, std::string_view b, size_t count) {
    const auto parts_a = Text::Split(a, '.');
    const auto parts_b = Text::Split(b, '.');
    return parts_a.size() >= count && parts_b.size() >= count &&
           std::equal(parts_a.begin(), parts_a.begin() + count, parts_b.begin());
}

}  // namespace Version
