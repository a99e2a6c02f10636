/*
 * Gathers log entries through the listener and draws them in a window. The lines and their running
 * length change together in LogCallBack and Clear, and must stay in step.
 */
#include "tools/hub/console.h"

namespace {

constexpr std::string_view NOISE = "audio listeners";
// Only the sizes of these marks are used, 20 here and 29 for plain lines: a plain message of 10
// characters counts as 39.
constexpr std::string_view FAILURE_MARKS = "<color=red></color>\n";
constexpr std::string_view PLAIN_MARKS = "<b><color=white></color></b>\n";
constexpr float CLEAR_WIDTH = 100;

}  // namespace

void Console::Clear() {
    m_lines.clear();
    m_length = 0;
}

void Console::LogCallBack(const Log::Entry& entry) {
    if (entry.kind == Log::Kind::Warning || entry.kind == Log::Kind::Assertion) return;
    if (entry.message.find(NOISE) != std::string::npos) return;
    const bool is_failure = Log::IsFailure(entry.kind);
    m_lines.push_back({entry.message, is_failure});
    m_length += Text::Utf16Length(entry.message) + (is_failure ? FAILURE_MARKS : PLAIN_MARKS).size();
    // The entry that passes the limit is dropped along with the rest.
    if (m_length > LONGEST) Clear();
}

void Console::Draw(Gui::Area area) {
    {
        const Gui::Window window("Log", area);
        const Gui::ScrollView view(true);
        for (const Line& line : m_lines) Gui::Label(line.text, line.is_failure ? Gui::RED : Gui::WHITE);
    }
    const Gui::Window corner("Clear", {area.x + area.width - CLEAR_WIDTH, area.y, CLEAR_WIDTH, 0}, Gui::Window::BAR);
    if (Gui::Button("Clear", {.width = Gui::WIDE, .is_red = true})) Clear();
}
