// The log, for tests that expect entries.
#pragma once

#include <string>
#include <vector>

#include "base/log.h"

// Collects the entries made while it lives, and keeps them off the screen.
class LogCapture {
public:
    ~LogCapture() { Log::SetEcho(m_echoed); }

    // Every message so far.
    std::vector<std::string> all;
    // The messages of errors, assertions and exceptions.
    std::vector<std::string> errors;

private:
    bool m_echoed = Log::SetEcho(false);
    Log::Listener m_listener{[this](const Log::Entry& entry) {
        all.push_back(entry.message);
        if (Log::IsFailure(entry.kind)) errors.push_back(entry.message);
    }};
};
