// Data assets: records that travel as enciphered JSON in a text asset.
#pragma once

#include <optional>
#include <string>

#include "base/crypto.h"
#include "base/record_json.h"
#include "platform/content/text_asset.h"

namespace Kiln {

// Takes the record out of a data asset and releases the asset. None when it is missing, no text, or damaged.
template <Record T>
std::optional<T> TakeDataAsset(const AssetRef<Asset>& asset) {
    const AssetRef<TextAsset> text = asset.As<TextAsset>();
    if (!text) return std::nullopt;
    std::optional<std::string> json = Crypto::AESDecrypt256(text->Contents());
    text->Release();
    return json ? FromJson<T>(std::move(*json)) : std::nullopt;
}

}  // namespace Kiln
