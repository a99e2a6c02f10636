// Preferences that are a yes or a no.
#pragma once

#include <string_view>

#include "platform/device/prefs.h"

// Only a stored 1 is a yes.
struct SwitchPref {
    bool Get() const { return Prefs::GetInt(key) == 1; }
    void Set(bool on) const {
        if (!Prefs::Has(key) || Prefs::GetInt(key) != on) Prefs::SetInt(key, on);
    }

    std::string_view key;
};
