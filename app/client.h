// The client from its first frame to its last.
#pragma once

#include "app/options.h"

// Opens the platform, runs the boot scene until the quit, and closes again. False when that could not be done as asked.
bool RunClient(const Options& options);
