// The device's clipboard.
#pragma once

#include <string>

#include "platform/native/clipboard.h"

namespace KUClipboard {

inline void SetText(const std::string& str) {
    Clipboard::SetText(str);
}

}  // namespace KUClipboard
