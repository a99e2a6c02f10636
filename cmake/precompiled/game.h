// What the folders above core/ stand on, and what seldom changes: the scene, routines, the tables and the player.
#pragma once

#include "base/date_time.h"
#include "base/log.h"
#include "base/numbers.h"
#include "base/record.h"
#include "base/text.h"
#include "cmake/precompiled/standard.h"
#include "core/single_ton.h"
#include "data/local_game_data.h"
#include "platform/routine/job.h"
#include "platform/routine/routine.h"
#include "platform/scene/node.h"
#include "protocol/deltas.h"
#include "protocol/result_code.h"
#include "state/remote_save_data.h"
