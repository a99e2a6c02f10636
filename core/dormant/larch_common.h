// The small things of the studio's utility library.
#pragma once

#include <string>
#include <string_view>

namespace Larch::Common {

namespace Meta {

// The library's version.
inline constexpr std::string_view version = "1.0.6";

}  // namespace Meta

// Which bytes stand for a text. Those of Utf16 have the least byte first.
enum class TextEncoding { Utf8, Utf16 };

namespace Base64Util {

// The bytes of a text as Base64.
std::string Encoding(std::string_view EncodingText, TextEncoding encode_type = TextEncoding::Utf8);
// The text back. What is not Base64 raises std::invalid_argument.
std::string Decoding(std::string_view DecodingText, TextEncoding encode_type = TextEncoding::Utf8);

}  // namespace Base64Util
}  // namespace Larch::Common
