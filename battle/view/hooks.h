// What the view of a battle asks of the rooms above it.
#pragma once

#include <functional>

#include "base/hook.h"
#include "data/enums.h"
#include "data/npoint.h"
#include "platform/routine/routine.h"
#include "platform/scene/ref.h"

class Element;

namespace BattleHooks {

// The result screen: loading the picture of one ally.
inline constinit Hook<void(int char_no, int skin_id)> prepare_result;

// The party editor: what stands for the character on a cell, put into its plain state, or none. The view lifts, fades
// and hides it. The editor's panel is switched off and hidden by its kind.
inline constinit Hook<Ref<Element>(NPoint point)> editor_figure;

// The developer tools: a skill's motion has ended; a battle that leads to no state has been closed.
inline constinit Hook<void()> on_skill_motion_end;
inline constinit Hook<void()> on_tools_battle_closed;

}  // namespace BattleHooks
