// The enciphered files in which the client keeps its two records between runs.
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Kiln::LocalCacher {

// Replaces a file of the data folder; only its owner may read it. A failure is logged and leaves the old file whole.
void Save(std::string_view file_name, std::string_view plain);

// Turns plain bytes, which end in zeros, into a record. False when they are damaged; the text then tells why.
using Reader = std::function<bool(std::string plain, std::string* why)>;

// Hands a file's plain bytes to `read`. False for a file that is missing, or damaged, which is logged once.
bool Load(std::string_view file_name, const Reader& read);

}  // namespace Kiln::LocalCacher
