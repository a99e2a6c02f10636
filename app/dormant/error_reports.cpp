#include "app/dormant/error_reports.h"

#include "core/diagnostics/error_reporter.h"

void OnErrorCatchForJandi(const Log::Entry& entry) {
    // A repetition is dropped also when something of the other kind came between.
    static Kiln::ErrorReporter errors, exceptions;
    (entry.kind == Log::Kind::Exception ? exceptions : errors).Report(entry);
}
