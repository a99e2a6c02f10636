// Putting texts on the device's clipboard.
#pragma once

#include <string>

#include "platform/native/clipboard.h"

// The clipboard of one kind of device.
class IKUBoard {
public:
    virtual ~IKUBoard() = default;
    virtual void SetText(const std::string& str) = 0;
};

// The back end that hands the text to the platform.
class AndroidBoard : public IKUBoard {
public:
    void SetText(const std::string& text) override { Clipboard::SetText(text); }
};

namespace KUClipboard {

// This device's back end.
inline IKUBoard& board() {
    static AndroidBoard only;
    return only;
}

inline void SetText(const std::string& str) {
    board().SetText(str);
}

}  // namespace KUClipboard
