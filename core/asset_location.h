// Where assets come from.
#pragma once

#include "base/enum.h"

namespace Kiln {

// The built-in resources; bundles copied from the application's package; bundles fetched from the patch server.
ENUM(AssetLocation, Resources, LocalAssetBundle, RemoteAssetBundle);

}  // namespace Kiln
