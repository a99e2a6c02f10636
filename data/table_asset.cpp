// The container as the asset "dat_game": its JSON, enciphered.
#include <optional>
#include <utility>

#include "base/crypto.h"
#include "base/log.h"
#include "base/record_json.h"
#include "data/cell_error.h"
#include "data/local_game_data.h"

namespace GameData {

std::string LocalGameData::ToAsset() const {
    return Crypto::AESEncrypt256(ToJson(*this));
}

std::optional<LocalGameData> LocalGameData::FromAsset(std::string_view asset) {
    std::string why = "it can't be deciphered";
    std::optional<std::string> text = Crypto::AESDecrypt256(asset);
    std::optional<LocalGameData> data = text ? FromJson<LocalGameData>(std::move(*text), &why) : std::nullopt;
    // The other data assets are enciphered JSON too, and would read as a hundred empty tables.
    if (data && !data->m_b_load_complete) {
        why = "it holds no finished tables";
        data.reset();
    }
    try {
        if (data) data->BuildLookups();
    } catch (const GameDataException& error) {
        why = error.what();
        data.reset();
    }
    if (!data) Log::Error("The game data is damaged: {0}", why);
    return data;
}

}  // namespace GameData
