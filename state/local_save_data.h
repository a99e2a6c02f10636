// What the player has chosen on this device.
#pragma once

#include <string>
#include <vector>

#include "base/record.h"

// The player's quality option. NONE means that none has been chosen yet.
ENUM(DeviceQality, NONE, HIGH, MIDDLE, LOW);

// The settings that belong to the device and not to the account.
struct LocalSaveData {
    RECORD(LocalSaveData);

    DeviceQality FIELD(m_device_quality);
    bool FIELD(m_b_use_battery_save);
    // The one-time analytics events that have been sent.
    std::vector<std::string> FIELD(m_l_analytics_names);
};
