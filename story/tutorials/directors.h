// The parts of a tutorial's step.
#pragma once

#include <vector>

#include "data/tutorial_script.h"
#include "platform/routine/routine.h"

namespace Tutorial {

// Starts the directors of a package, side by side. They belong to the manager. One that can't work is logged, and ends
// at once.
std::vector<RoutineHandle> StartDirectors(const DirectorPkg& package);

}  // namespace Tutorial
