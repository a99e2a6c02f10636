/*
 * Each log entry passes from the listener through Hear to Store, which merges repeats, then to
 * Write, which appends it to the file, and to Keep, which holds the latest in memory. Repeats are
 * only counted until a different entry comes or the component is disabled.
 */
#include "core/diagnostics/logger.h"

#include <utility>

#include "base/date_time.h"
#include "base/files.h"
#include "core/utility/text_bytes.h"
#include "platform/device/device.h"

namespace Kiln {

REGISTER_COMPONENT(Logger);
namespace {

constexpr std::string_view BYTE_ORDER_MARK = "\uFEFF";
constexpr size_t LONGEST_FILE = 10'000'000;
constexpr std::string_view FULL = "The log is full.\n";
// In 16-bit units.
constexpr size_t LONGEST_TEXT = 100'000;

// A text of any length must leave room for those that follow.
std::string LineOf(std::string_view text) {
    // The prefix is measured in 16-bit units, but both views are in bytes of the same text, so
    // comparing their sizes shows whether something was cut.
    const std::string_view start = Text::Utf16Prefix(text, LONGEST_TEXT);
    return std::string(start) + (start.size() < text.size() ? " (cut off)\n" : "\n");
}

}  // namespace

void Logger::Open(std::string file_path) {
    m_log_file_path = file_path.empty() ? Device::DataFolder() + Device::SEPARATOR + m_log_file_name : file_path;
    std::error_code ignored;
    std::filesystem::remove(m_log_file_path, ignored);
    m_file_room = LONGEST_FILE;
    m_last_entry.clear();
    m_repeats = 0;
    m_l_stored_log.clear();
    m_current_log_length = 0;

    if (m_time_write) Store(Text::Fill("==========({0})==========\n", Device::LocalTime().ToString()));
    // The listener comes last, when the state is reset. A second Open replaces it, so no entry is
    // heard twice.
    m_listener.emplace([this](const Log::Entry& entry) { Hear(entry); });
}

void Logger::OnDisable() {
    m_listener.reset();
    // A count still pending would otherwise be lost.
    TellRepeats();
}

void Logger::Hear(const Log::Entry& entry) {
    if (entry.kind == Log::Kind::Assertion) return;
    if (!Log::IsFailure(entry.kind)) return Store(entry.message);
    Store(entry.message, entry.stack);
    // This runs even when file mode is off, since only Store looks at it.
    m_act_callback.Run(entry);
}

void Logger::Store(std::string_view message, std::string_view stack) {
    if (!m_file_save) return;
    std::string entry;
    for (const std::string_view text : {message, stack}) {
        if (!text.empty()) entry += LineOf(text);
    }
    if (entry == m_last_entry) {
        ++m_repeats;
        return;
    }
    // A, A, A, B is written as A, "(and 2 times more)", B.
    TellRepeats();
    m_last_entry = entry;
    Write(std::move(entry));
}

void Logger::TellRepeats() {
    if (m_repeats > 0) Write(Text::Fill("(and {0} times more)\n", std::exchange(m_repeats, 0)));
}

void Logger::Write(std::string entry) {
    if (m_file_room > 0) {
        // Untouched room means that nothing has been written yet, so the mark stands only at the
        // start.
        const std::string mark(m_file_room == LONGEST_FILE ? BYTE_ORDER_MARK : "");
        const std::string bytes = Utility::GetBytes(mark + entry);
        // An entry that would fill the room exactly no longer fits. The note takes its place, the
        // room drops to zero, and later entries go to memory only.
        const bool has_room = bytes.size() < m_file_room;
        m_file_room -= has_room ? bytes.size() : m_file_room;
        if (Files::Append(m_log_file_path, has_room ? bytes : Utility::GetBytes(FULL))) m_file_save = false;
    }
    Keep(std::move(entry));
}

// When there is no room, the oldest tenth goes.
void Logger::Keep(std::string entry) {
    m_current_log_length += Text::Utf16Length(entry);
    if (std::cmp_greater(m_current_log_length, m_max_line)) {
        // Of 50 entries 5 go, of fewer than ten none, so the limit is approximate.
        for (size_t left = m_l_stored_log.size() / 10; left > 0; --left) {
            m_current_log_length -= Text::Utf16Length(m_l_stored_log.front());
            m_l_stored_log.pop_front();
        }
    }
    m_l_stored_log.push_back(std::move(entry));
}

}  // namespace Kiln
