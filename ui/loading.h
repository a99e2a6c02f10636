// The screens that cover the game while work is under way. A request needs none of this: see busy.h.
#pragma once

#include "base/enum.h"
#include "platform/routine/job.h"

// From the strongest to the weakest. While one is up, only a stronger one replaces it.
ENUM(LoadingImgType, loading, loading_blur_force, loading_blur, TransitionFade, TransitionWave, TransitionShutter,
     wait_battle, Progress);

// Counts a show, which holds the input lock. The job ends when the screen is up.
Job<> ShowLoading(LoadingImgType type = LoadingImgType::Progress);
// Counts a hide, which gives one hold back. The job ends when the screen is gone, or at once when others still need it.
Job<> HideLoading();
// The same for a screen that a dialog may have taken away already: a hide without a show would give back another's
// hold.
Job<> HideLoadingIfUp();
