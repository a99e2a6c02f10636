/*
 * Converts between UTF-8 text and little-endian 16-bit units, two bytes each.
 */
#include "core/utility/text_bytes.h"

#include <stdexcept>

#include "base/text.h"

namespace Kiln::Utility {

std::string GetBytes(std::string_view str) {
    std::string bytes;
    for (const char16_t unit : Text::ToUtf16(str)) bytes += {static_cast<char>(unit), static_cast<char>(unit >> 8)};
    return bytes;
}

std::string GetString(std::string_view bytes) {
    if (bytes.size() % 2 != 0) throw std::invalid_argument("A text of 16-bit units has an even number of bytes");
    std::u16string units;
    for (size_t i = 0; i < bytes.size(); i += 2) {
        // Going through uint8_t keeps a byte above 0x7F from extending its sign over the other
        // half: E9 00 gives 0x00E9.
        units += static_cast<char16_t>(static_cast<uint8_t>(bytes[i]) | static_cast<uint8_t>(bytes[i + 1]) << 8);
    }
    return Text::FromUtf16(units);
}

}  // namespace Kiln::Utility
