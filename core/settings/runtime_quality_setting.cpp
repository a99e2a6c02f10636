/*
 * Sets the quality class from names alone: first by a short table of models, then by the number in
 * the name of the graphics chip. MemberIn turns that number into a member of its family, and
 * LevelOf compares the member with limits, which relies on the order of the enum. A chip of none
 * of the three families leaves the class as it was.
 */
#include "core/settings/runtime_quality_setting.h"

#include <string>
#include <utility>

#include "base/text.h"
#include "platform/device/device.h"

namespace Kiln {
namespace {

using enum QUALITY_LV;

// The fragments must be in lower case, as the model's name is lowered before the search.
constexpr std::pair<std::string_view, QUALITY_LV> MODELS[] = {{"sm-g900", MID}, {"shv-e300", BROKEN}};

bool Holds(std::string_view text, std::string_view fragment) {
    return text.find(fragment) != text.npos;
}

// The first member whose number stands anywhere in a chip's name, or else `max`. The name is in lower case, so members
// with a capital are never found.
template <class Family>
Family MemberIn(std::string_view chip, bool needs_blank_before = false) {
    for (const Family member : ValuesOf<Family>()) {
        // Member `_530` is sought as "530" or, where a blank is needed, as "_530".
        if (Holds(chip, NameOf(member).substr(needs_blank_before ? 0 : 1))) return member;
    }
    return Family::max;
}

QUALITY_LV LevelOf(MALI chip) {
    if (chip <= MALI::_624) return LOW;
    return chip <= MALI::_860 ? MID : HI;
}

QUALITY_LV LevelOf(ADRENO chip) {
    if (chip <= ADRENO::_330) return LOW;
    // Has to come before the range below, which would make it MID.
    if (chip == ADRENO::_405) return BROKEN;
    return chip <= ADRENO::_510 ? MID : HI;
}

QUALITY_LV LevelOf(POWERVR_SGX chip) {
    return chip == POWERVR_SGX::max ? HI : LOW;
}

}  // namespace

void RuntimeQualitySetting::Open() {
    if (!AndroidSetLvByDeviceModel(Device::Model())) AndroidSetLvByGPU(Device::GraphicsName());
}

bool RuntimeQualitySetting::AndroidSetLvByDeviceModel(std::string_view model) {
    const std::string name = Text::Lower(model);
    for (const auto& [fragment, level] : MODELS) {
        if (!Holds(name, fragment)) continue;
        m_lv = level;
        return true;
    }
    return false;
}

void RuntimeQualitySetting::AndroidSetLvByGPU(std::string_view chip) {
    // "Adreno (TM) 530" becomes "adreno_(tm)_530", is found as `_530` and, being above `_510`,
    // gets HI.
    const std::string name = Text::Replace(Text::Lower(chip), " ", "_");
    if (Holds(name, "mali")) {
        m_lv = LevelOf(MemberIn<MALI>(name));
    } else if (Holds(name, "adreno")) {
        m_lv = LevelOf(MemberIn<ADRENO>(name));
    } else if (Holds(name, "powervr") && Holds(name, "sgx")) {
        m_lv = LevelOf(MemberIn<POWERVR_SGX>(name, true));
    }
}

}  // namespace Kiln
