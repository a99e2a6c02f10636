// The way in and out that the inventory and the combine screen share.
#pragma once

#include "ui/assistant_panel.h"

// A screen whose basic tweens slide its groups in together with the top bar, and out again before a blur covers its
// going.
class SlidingScreen : public AssistantPanel {
public:
    COMPONENT(SlidingScreen, AssistantPanel);

protected:
    // All stands in its place, and the input is free.
    virtual void OnArrived() {}

private:
    void StartBeginDirect() final;
    void StartEndDirect(std::function<void()> action) final;

    Routine CoStartIntro();
    Routine CoStartEndDirect(std::function<void()> action);
};
