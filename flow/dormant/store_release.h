// What a release in a store would ask for.
#pragma once

#include "flow/account/platform_mgr.h"

// Whether the store is looking at the build for a country. Then some things had better not be shown.
bool IsReview(const PlatformMgr& platform, Country country);
// The first start after the installation is over.
inline constexpr SwitchPref hasInstalled{"Installed"};
