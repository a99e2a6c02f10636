// The log file.
#pragma once

#include <deque>
#include <optional>
#include <string>
#include <string_view>

#include "base/log.h"
#include "platform/scene/component.h"
#include "platform/scene/handler_list.h"

namespace Kiln {

// Mirrors the log of this run into a file, from Open until it is disabled. The file is UTF-16, least byte first, after
// a byte-order mark. Errors and exceptions come with their stacks, and assertions are left out. Overlong texts
// are cut, equal entries in a row are written once and counted, and a file that has grown to 10 MB takes no more.
class Logger : public Component {
public:
    COMPONENT(Logger, Component);

    // Begins the file anew. An empty path means its usual place in the data folder.
    void Open(std::string file_path);

    // Whether entries are kept and written. The first failure to write switches this off, silently.
    bool fileMode() const { return m_file_save; }
    void SetFileMode(bool on) { m_file_save = on; }
    // The last entries as they were written, oldest first.
    const std::deque<std::string>& StoredLog() const { return m_l_stored_log; }

    // Hears every error and exception.
    HandlerList<const Log::Entry&> m_act_callback;

private:
    void OnDisable() override;

    void Hear(const Log::Entry& entry);
    void Store(std::string_view message, std::string_view stack = {});
    void TellRepeats();
    void Write(std::string entry);
    void Keep(std::string entry);

    std::string FIELD_DEFAULT(m_log_file_name, "log.dat");
    // About how many characters are kept in memory.
    int FIELD_DEFAULT(m_max_line, 10000);
    // Whether the file opens with the time of the start.
    bool FIELD_DEFAULT(m_time_write, true);
    bool FIELD_DEFAULT(m_file_save, true);

    std::string m_log_file_path;
    // How many more bytes the file takes.
    size_t m_file_room = 0;
    std::string m_last_entry;
    int m_repeats = 0;
    std::deque<std::string> m_l_stored_log;
    size_t m_current_log_length = 0;
    std::optional<Log::Listener> m_listener;
};

}  // namespace Kiln
