// For the folders above ui/, where most files are those of a screen.
#pragma once

#include "cmake/precompiled/game.h"
#include "ui/screen.h"
