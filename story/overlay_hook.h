// What stories and manuals need of the tutorials, which are built on them.
#pragma once

#include "ui/hooks.h"

// Takes the tutorial's overlay away, since the player is to tap what lies below it. The tutorial brings it back.
inline constinit Hook<void()> hide_tutorial_overlay;
