// The scene and its routines, for platform/ and what stands on it.
#pragma once

#include "base/log.h"
#include "base/numbers.h"
#include "base/text.h"
#include "cmake/precompiled/standard.h"
#include "platform/routine/routine.h"
#include "platform/scene/node.h"
