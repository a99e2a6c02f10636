// The screens that cover the game while work is under way. A request needs none of this: see busy.h.
//
//     ShowLoadingUntil(work).Then(...);     // the screen of that work, which nobody else takes away
#pragma once

#include "base/enum.h"
#include "platform/routine/job.h"

// From the strongest to the weakest. While one is up, only a stronger one replaces it.
ENUM(LoadingImgType, loading, loading_blur_force, loading_blur, TransitionFade, TransitionWave, TransitionShutter,
     wait_battle, Progress);

// Covers the screen until some work has ended. The job ends when the screen is gone, or at once when others need it.
Job<> ShowLoadingUntil(const Job<>& end, LoadingImgType type = LoadingImgType::Progress);

// For a cover that one place puts up and another takes away. Each show holds the input lock until a hide takes it back,
// whoever sends that. The jobs end when the screen is up; and when it is gone, or at once when others need it.
Job<> ShowLoading(LoadingImgType type = LoadingImgType::Progress);
Job<> HideLoading();
// Takes back all of these shows.
Job<> ClearLoading();
