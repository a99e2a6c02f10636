// The log on the screen.
#pragma once

#include <string>
#include <vector>

#include "base/log.h"
#include "platform/debug/gui.h"

// Collects plain messages, errors and exceptions for as long as it lives, whether it is drawn or not. When it has
// grown too long it empties itself.
class Console {
public:
    struct Line {
        std::string text;
        bool is_failure = false;
    };

    // In characters, with the colour marks that each line would have as rich text.
    static constexpr size_t LONGEST = 15'000;

    const std::vector<Line>& Lines() const { return m_lines; }
    void Clear();
    // Its window, with the button that clears it.
    void Draw(Gui::Area area);

private:
    void LogCallBack(const Log::Entry& entry);

    std::vector<Line> m_lines;
    size_t m_length = 0;
    Log::Listener m_listener{[this](const Log::Entry& entry) { LogCallBack(entry); }};
};
