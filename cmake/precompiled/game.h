// What the folders above core/ stand on, and what seldom changes: the tables, the scene and routines.
#pragma once

#include "cmake/precompiled/tables.h"
#include "core/single_ton.h"
#include "platform/routine/job.h"
#include "platform/routine/routine.h"
#include "platform/scene/node.h"
