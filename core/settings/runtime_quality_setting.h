// How much a device can do.
#pragma once

#include <string_view>

#include "base/enum.h"

namespace Kiln {

// BROKEN marks devices that draw the interface's characters wrongly, and those that no rule knows.
ENUM(QUALITY_LV, BROKEN, LOW, MID, HI);

// The families of graphics chips, each from its weakest member to its strongest.
ENUM(MALI, _55, _200, _300, _400, _450, _470, _604, _658, _622, _624, _628, _678, _720, _760, _820, _830, _860, _880,
     _G51, _G71, _G72, max);
ENUM(ADRENO, _130, _200, _203, _205, _220, _225, _302, _304, _305, _306, _308, _320, _330, _405, _418, _420, _430, _505,
     _506, _510, _530, _540, max);
ENUM(POWERVR_SGX, _520, _530, _531, _535, _540, _545, _543, _544, max);

// Puts the device into a class by the name of its model or, failing that, of its graphics chip. The class picks the
// player's first quality option, and screens ask it before they do what is costly.
class RuntimeQualitySetting {
public:
    // Classifies this device.
    void Open();

    QUALITY_LV qualityLv() const { return m_lv; }
    void SetQualityLvOnForce(QUALITY_LV lv) { m_lv = lv; }

    // The rule for the few models that their chip would misjudge. True when it has decided.
    bool AndroidSetLvByDeviceModel(std::string_view model);
    // The rule for chips. One of a known family but of no known number is taken for new, and so for strong.
    void AndroidSetLvByGPU(std::string_view chip);

private:
    QUALITY_LV m_lv = QUALITY_LV::BROKEN;
};

}  // namespace Kiln
