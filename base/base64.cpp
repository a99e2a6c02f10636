/*
 * Converts between bytes and Base64 text, three bytes to four digits, by way of a 24-bit group.
 * Decode first tries the text as it stands and copies it without blanks only if that fails. Both
 * tries go through DecodeDense, which looks digits up in PLACE_VALUES and gathers errors in one
 * bit that it tests at the end.
 */
#include "base/base64.h"

#include <array>
#include <cstdint>

namespace Base64 {
namespace {

constexpr std::string_view ALPHABET = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr std::string_view BLANKS = " \t\r\n";
// The bit just above a group's 24. It survives the OR of the four places, and PutBytes does not
// write it out.
constexpr uint32_t NO_DIGIT = 1u << 24;

// For each place in a group of four digits: what a character adds to the group's 24 bits. The game tables pass through
// here at every start, so a whole group takes four look-ups and no branch.
constexpr auto PLACE_VALUES = [] {
    std::array<std::array<uint32_t, 256>, 4> values{};
    for (uint32_t place = 0; place < 4; ++place) {
        values[place].fill(NO_DIGIT);
        // The places are shifted by 18, 12, 6 and 0 bits. "TWFu" has the digits 19, 22, 5 and 46,
        // which join to 0x4D616E, the bytes of "Man".
        for (uint32_t digit = 0; digit < 64; ++digit) values[place][ALPHABET[digit]] = digit << (18 - 6 * place);
    }
    return values;
}();

uint32_t GroupValue(const char* digits) {
    // A char may be signed, and without the cast one above 127 could be a negative index.
    const auto value = [digits](int place) { return PLACE_VALUES[place][static_cast<uint8_t>(digits[place])]; };
    return value(0) | value(1) | value(2) | value(3);
}

void PutBytes(uint32_t group, char* out) {
    out[0] = static_cast<char>(group >> 16);
    out[1] = static_cast<char>(group >> 8);
    out[2] = static_cast<char>(group);
}

// Decodes a text that holds nothing but digits and the closing "=".
std::optional<std::string> DecodeDense(std::string_view text) {
    if (text.empty()) return std::string();
    if (text.size() % 4 != 0) return std::nullopt;

    std::string last_group(text.substr(text.size() - 4));
    const size_t fill = last_group.ends_with("==") ? 2 : last_group.ends_with('=') ? 1 : 0;
    // "A" stands for 0, so the last group can be decoded like the rest: "TQ==" becomes "TQAA" and
    // gives "M" and two zero bytes, which the resize cuts off. An "=" anywhere else is no digit
    // and fails the text.
    last_group.replace(4 - fill, fill, fill, ALPHABET[0]);

    std::string bytes(text.size() / 4 * 3, '\0');
    char* out = bytes.data();
    uint32_t seen = 0;
    const auto take = [&](const char* digits) {
        const uint32_t group = GroupValue(digits);
        seen |= group;
        PutBytes(group, out);
        out += 3;
    };
    // The last group is left out here, because it is taken from the altered copy.
    for (size_t at = 0; at + 4 < text.size(); at += 4) take(text.data() + at);
    take(last_group.data());

    if (seen & NO_DIGIT) return std::nullopt;
    bytes.resize(bytes.size() - fill);
    return bytes;
}

}  // namespace

std::string Encode(std::string_view bytes) {
    // Filled with "=" from the start, so the places without a digit are right already. The size is
    // rounded up to whole groups: 4 bytes take 8 characters.
    std::string text((bytes.size() + 2) / 3 * 4, '=');
    char* out = text.data();
    for (size_t at = 0; at < bytes.size(); at += 3, out += 4) {
        const std::string_view taken = bytes.substr(at, 3);
        uint32_t group = 0;
        for (size_t i = 0; i < taken.size(); ++i) group |= uint32_t{static_cast<uint8_t>(taken[i])} << (16 - 8 * i);
        // One digit more than there are bytes: a single byte fills two digits and leaves "==".
        for (size_t i = 0; i <= taken.size(); ++i) out[i] = ALPHABET[group >> (18 - 6 * i) & 63];
    }
    return text;
}

std::optional<std::string> Decode(std::string_view text) {
    // For a text of blanks alone the search gives npos, and adding 1 wraps to 0, which leaves the
    // empty text.
    text = text.substr(0, text.find_last_not_of(BLANKS) + 1);
    if (std::optional<std::string> bytes = DecodeDense(text)) return bytes;

    std::string dense(text);
    std::erase_if(dense, [](char c) { return BLANKS.find(c) != std::string_view::npos; });
    return DecodeDense(dense);
}

}  // namespace Base64
