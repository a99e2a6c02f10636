// What the folders above core/ stand on, and what seldom changes: the tables, the scene and routines.
#pragma once

#include "cmake/precompiled/scene.h"
#include "cmake/precompiled/tables.h"
#include "core/single_ton.h"
#include "platform/routine/job.h"

// Who plays builds everything once; who works on it builds what changed. So only an optimised build reads the player's
// state here, which half of the screens include and which changes with every message.
#ifdef NDEBUG
#include "state/remote_save_data.h"
#endif
