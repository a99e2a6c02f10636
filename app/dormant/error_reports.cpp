#include "app/dormant/error_reports.h"

#include "core/diagnostics/error_reporter.h"

void OnErrorCatchForJandi(const Log::Entry& entry) {
    static Kiln::ErrorReporter reporter;
    reporter.Report(entry);
}
