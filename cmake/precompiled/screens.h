// For the folders above ui/, where most files are those of a screen.
#pragma once

#include "cmake/precompiled/game.h"

// Only where everything is built once: a change of ui/assistant_panel.h would compile all these folders anew.
#ifdef NDEBUG
#include "ui/screen.h"
#endif
