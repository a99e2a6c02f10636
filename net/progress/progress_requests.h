// What the server remembers of tutorials, stories and skins.
#pragma once

#include <cstdint>
#include <string_view>

#include "net/request.h"
#include "protocol/deltas.h"

// Fetches the tutorials' save points, in place of all that are known.
Request<> ReqTutorialInfo();
// Reports one of them as passed.
Request<> ReqTutorialComplete(int save_point);

// Puts a skin on all characters of a kind, or takes it off them.
Request<> ReqSkinApply(int char_no, int skin_id, bool b_want_dis_apply);
// Claims a skin that a character has earned.
Request<> ReqSkinReward(int64_t char_inst_id, int skin_id);
