// Short messages that need no answer.
#pragma once

#include <string>

#include "platform/routine/job.h"

// Shows one line for a moment, without taking input. The job ends with it, or at once when that text is already up.
Job<> Toast(std::string text);
