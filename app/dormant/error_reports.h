// Error reports from players' devices.
#pragma once

#include "base/log.h"

// Reports an entry of the log to the developers. To have all of them, it is added to the logger's callback.
void OnErrorCatchForJandi(const Log::Entry& entry);
