/*
 * Appends marked log entries to the file that StartLog chose last, through a listener that lives
 * from enabling to disabling.
 */
#include "battle/view/dormant/battle_logger.h"

#include "base/files.h"
#include "base/text.h"
#include "platform/device/device.h"

REGISTER_COMPONENT(BattleLogger);

void BattleLogger::OnEnable() {
    m_listener.emplace([this](const Log::Entry& entry) { StoreLog(entry); });
}

void BattleLogger::StartLog() {
    // The count begins at 0 with each new logger, so names recur. An older file is deleted because
    // StoreLog appends.
    m_log_file_path = Text::Fill("{0}/{1}_{2}.txt", Device::DataFolder(), m_log_file_name, m_battle_count++);
    if (const auto error = Files::Delete(m_log_file_path)) Log::Warning("{0}: {1}", m_log_file_path, error.message());
}

void BattleLogger::StoreLog(const Log::Entry& entry) const {
    const bool is_marked = entry.kind == Log::Kind::Information && entry.message.starts_with('!');
    if (!is_marked || entry.message.size() == 1 || !fileMode || m_log_file_path.empty()) return;
    std::string bytes;
    for (const char16_t unit : Text::ToUtf16(entry.message.substr(1) + '\n')) {
        // Low byte first: "A", 0x0041, is written as 41 00.
        bytes += {static_cast<char>(unit), static_cast<char>(unit >> 8)};
    }
    if (const auto error = Files::Append(m_log_file_path, bytes)) {
        // A warning is not of the plain kind, so it fails the test above and can't lead back into
        // a further write.
        Log::Warning("{0}: {1}", m_log_file_path, error.message());
    }
}
