// What this build of the application calls itself.
#pragma once

#include <string>
#include <string_view>

#include "platform/device/device.h"

namespace CurrentBundleVersion {

inline constexpr std::string_view productName = "Thornwake";
inline constexpr std::string_view bundleIdentifier = "com.kelvgames.corvane";
// The project's version, which patches are checked against.
inline const std::string bundleVersion = Device::ApplicationVersion();
inline constexpr std::string_view bundleVersionCode = "11";

}  // namespace CurrentBundleVersion
