// Texts as bytes.
#pragma once

#include <string>
#include <string_view>

namespace Kiln::Utility {

// A text as 16-bit units, least byte first, and back. An odd number of bytes raises std::invalid_argument.
std::string GetBytes(std::string_view str);
std::string GetString(std::string_view bytes);

}  // namespace Kiln::Utility
