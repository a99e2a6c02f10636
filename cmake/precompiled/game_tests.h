// For the tests of the folders above core/.
#pragma once

#include "cmake/precompiled/game.h"
#include "cmake/precompiled/tests.h"
