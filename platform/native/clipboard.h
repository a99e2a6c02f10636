// The system's clipboard.
#pragma once

#include <string>

// Without a window there is no system clipboard, and the text stays inside the process.
namespace Clipboard {

void SetText(const std::string& text);
std::string GetText();

}  // namespace Clipboard
