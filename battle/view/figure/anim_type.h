// The motions of a figure.
#pragma once

#include "base/enum.h"

// Each is played by the state of its own name; idle_ui by "idle".
ENUM(ANIM_TYPE, idle, hit_weak, hit_strong, dead, normalattack, active, emotion, active2, active3, active4,
     normalattack2, normalattack3, appear, feedback_1, feedback_2, win, lose, idle_ui, emotion_ui, active_cutin);
