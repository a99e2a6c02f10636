/*
 * Turns text into Base64 and back by way of the bytes of the chosen encoding.
 */
#include "core/dormant/larch_common.h"

#include <stdexcept>

#include "base/base64.h"
#include "core/utility/text_bytes.h"

namespace Larch::Common::Base64Util {

std::string Encoding(std::string_view EncodingText, TextEncoding encode_type) {
    if (encode_type == TextEncoding::Utf8) return Base64::Encode(EncodingText);
    // "A" gives "QQ==" as Utf8, but "QQA=" as Utf16, where a zero byte follows the letter. Both
    // sides must therefore use the same encoding.
    return Base64::Encode(Kiln::Utility::GetBytes(EncodingText));
}

std::string Decoding(std::string_view DecodingText, TextEncoding encode_type) {
    const std::optional<std::string> bytes = Base64::Decode(DecodingText);
    if (!bytes) throw std::invalid_argument("The text is not Base64");
    return encode_type == TextEncoding::Utf8 ? *bytes : Kiln::Utility::GetString(*bytes);
}

}  // namespace Larch::Common::Base64Util
