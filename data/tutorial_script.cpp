/*
 * Turns the tutorial scenarios into enciphered JSON text and back; reading gives none when
 * deciphering fails, before any JSON is parsed.
 */
#include "data/tutorial_script.h"

#include "base/crypto.h"
#include "base/record_json.h"

namespace Tutorial {

std::optional<TutorialFileData> TutorialFileData::FromAsset(std::string_view text) {
    std::optional<std::string> json = Crypto::AESDecrypt256(text);
    return json ? FromJson<TutorialFileData>(std::move(*json)) : std::nullopt;
}

std::string TutorialFileData::ToAsset() const {
    return Crypto::AESEncrypt256(std::string_view(ToJson(*this)));
}

}  // namespace Tutorial
