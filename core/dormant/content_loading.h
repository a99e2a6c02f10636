// Ways to load content that nobody takes today.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/effects/eff_prf_data.h"
#include "platform/routine/routine.h"

namespace Kiln {

// What PoolMgr's PreSpawn does, over frames.
Routine CoPrespawnAsync(std::string name, int cnt = 1);
// All assets of one bundle file, without its dependencies.
std::vector<AssetRef<Asset>> GetAssets(std::string_view bundle_name);

// The settings that an effect's template carries, or none. They are those of an idle instance; nothing is shown.
Ref<EffPrfDataOn3D> GetEffectPrfData(std::string_view str_name);
// Whether an effect of the interface begins anew when it is over.
void SetLoop(const EffPrfDataOn2D& effect, bool b_loop);
// Scales its systems. One whose parent has the same scale moves in by as much, and so keeps its place.
void SetScale(const EffPrfDataOn2D& effect, float f_scale);

}  // namespace Kiln
