// For the folders that stand on data/: the game tables and the base under them.
#pragma once

#include "base/date_time.h"
#include "base/log.h"
#include "base/numbers.h"
#include "base/record.h"
#include "base/text.h"
#include "cmake/precompiled/standard.h"
#include "data/local_game_data.h"
