/*
 * Rethrows the exception being handled to learn its type; outside a catch block that would
 * terminate.
 */
#include "platform/scene/guarded.h"

#include "base/log.h"

void LogCurrentException() {
    try {
        throw;
    } catch (const std::exception& error) {
        Log::Exception(error);
    } catch (...) {
        Log::Write(Log::Kind::Exception, "An error of an unknown kind was raised.");
    }
}
