// An aid for looking into battles.
#pragma once

#include <optional>
#include <string>

#include "base/log.h"
#include "core/single_ton.h"

// While it is enabled it copies the plain entries of the log that begin with "!" into "battle_0.txt", "battle_1.txt"
// and so on in the data folder, as UTF-16.
class BattleLogger : public Kiln::SingleTon<BattleLogger> {
public:
    COMPONENT(BattleLogger, SingleTon);

    // Begins the next file. Before the first, marked entries are dropped.
    void StartLog();

    bool FIELD_DEFAULT(fileMode, true);

private:
    void OnEnable() override;
    void OnDisable() override { m_listener.reset(); }

    void StoreLog(const Log::Entry& entry) const;

    std::string FIELD_DEFAULT(m_log_file_name, "battle");
    std::string m_log_file_path;
    int m_battle_count = 0;
    std::optional<Log::Listener> m_listener;
};
