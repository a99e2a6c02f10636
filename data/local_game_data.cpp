// The container's life. It is filled in table_loading.cpp, shipped in table_asset.cpp and asked in lookups/.
#include "data/local_game_data.h"

namespace GameData {

LocalGameData::LocalGameData() = default;
LocalGameData::LocalGameData(LocalGameData&& other) noexcept = default;
LocalGameData& LocalGameData::operator=(LocalGameData&& other) noexcept = default;
LocalGameData::~LocalGameData() = default;

}  // namespace GameData
