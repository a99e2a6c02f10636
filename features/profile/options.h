// The options of this device, and what changing them sets off.
#pragma once

#include "core/settings/runtime_quality_setting.h"
#include "state/local_save_data.h"

// The options as the player sees them. Unlike the stored flags, each of these is true for "on".
struct DeviceOptions {
    // As they are in force.
    static DeviceOptions Current();
    // Puts them in force and stores them.
    void Apply() const;

    DeviceQality quality = DeviceQality::LOW;
    bool music = true;
    bool effects = true;

    // The notifications.
    bool stamina = true;
    bool explore = true;
    bool continuous_battle = true;
    bool remote = true;
    bool night = true;
    bool arena = true;
};

// Whether a device of that class can draw in that quality.
bool CanDraw(Kiln::QUALITY_LV device, DeviceQality quality);
