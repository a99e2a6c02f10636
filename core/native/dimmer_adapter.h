// The screen's brightness.
#pragma once

#include "platform/scene/component.h"

namespace Larch::Dimmer {

// Lets the game dim the screen, and gives the device its own brightness back while the game is out of focus.
class DimmerAdapter {
public:
    // Reads the device's brightness and begins to watch the focus.
    static void Open();
    // Reads the device's brightness afresh.
    static void InitBrightness();
    static void ChangeBrightness(float f, bool b_change_last = true);

    // What the device had at the last reading, and what the game has last set.
    static float GetInitialBrightness() { return m_initial_brightness; }
    static float GetLastBrightness() { return m_last_brightness; }

    // When the focus returns, a brightness that the player has changed meanwhile is taken over. Without this flag the
    // darker of the device's and the game's counts.
    static inline bool unconditionalChangeBrightness = false;

private:
    static inline float m_initial_brightness = 0;
    static inline float m_last_brightness = 0;
};

// Watches the focus for the adapter.
class DimmerBehaviour : public Component {
public:
    COMPONENT(DimmerBehaviour, Component);

private:
    void OnWake() override;
};

}  // namespace Larch::Dimmer
