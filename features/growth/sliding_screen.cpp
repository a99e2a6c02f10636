/*
 * Plays a screen's tweens forward on the way in and backward on the way out, holding input during
 * both.
 */
#include "features/growth/sliding_screen.h"

#include "ui/screen.h"

REGISTER_COMPONENT(SlidingScreen);

void SlidingScreen::StartBeginDirect() {
    m_b_enable_topbar = false;
    ResetBasicTween();
    Start(*this, CoStartIntro());
}

void SlidingScreen::StartEndDirect(std::function<void()> action) {
    StartFlow(CoStartEndDirect(std::move(action)));
}

// The route that has led here lifts its cover meanwhile.
Routine SlidingScreen::CoStartIntro() {
    {
        // The inner block ends the hold before OnArrived runs, so input is already free there.
        const InputHold hold;
        co_await Wait::NextFrame();
        co_await PlayBasicTween({.with_top_bar = true});
    }
    OnArrived();
}

Routine SlidingScreen::CoStartEndDirect(std::function<void()> action) {
    const InputHold hold;
    co_await PlayBasicTween({.forward = false, .with_top_bar = true});
    co_await ShowLoading(LoadingImgType::loading_blur_force);
    // Runs while the loading image covers the screen, which is lifted only afterwards.
    Guarded(action);
    HideLoading();
}
