// Error reports for the developers' group chat.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/log.h"
#include "base/record.h"

namespace Kiln {

// One titled section of a report.
struct JandiDesc {
    RECORD(JandiDesc);

    std::string FIELD(title);
    std::string FIELD(description);
};

// One report, as the chat's webhook takes it.
struct JandiMsg {
    RECORD(JandiMsg);

    // The report of a log entry, with what there is to know of the build and the device.
    static JandiMsg Of(const Log::Entry& entry);

    std::string FIELD(body);
    std::string FIELD(connectColor);
    std::vector<JandiDesc> FIELD(connectInfo);
};

// Posts log entries to the webhooks of the settings and waits for no answer. Exceptions have one webhook and all other
// entries another; without it nothing is sent.
class ErrorReporter {
public:
    // Sends an entry, unless the last one that was sent came from the same place. Exceptions must also be the same.
    void Report(const Log::Entry& entry);

private:
    std::optional<size_t> m_last_stacktrash_hash;
};

}  // namespace Kiln
