// The cipher of cache files and data assets: AES-128 in CBC mode with PKCS#7 padding.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "base/field_table.h"

// Bytes are enciphered as they are; texts travel as Base64. What is deciphered is as long as the cipher text was: the
// padding comes back as 1 to 16 zeros, which every reader skips.
namespace Crypto {

struct Secret {
    std::array<uint8_t, 16> key;
    std::array<uint8_t, 16> vector;
};

// The pair of this build, from the settings THORNWAKE_AES_KEY and THORNWAKE_AES_VECTOR.
const Secret& BuildSecret();

// The cipher text of some bytes.
Bytes AESEncrypt256(const Bytes& plain, const Secret& secret = BuildSecret());

// The plain bytes, or none when the length or the padding is wrong.
std::optional<Bytes> AESDecrypt256(const Bytes& cipher, const Secret& secret = BuildSecret());

// The cipher text of a text, as Base64.
std::string AESEncrypt256(std::string_view plain, const Secret& secret = BuildSecret());

// The plain text, or none when the Base64, the length or the padding is wrong.
std::optional<std::string> AESDecrypt256(std::string_view base64, const Secret& secret = BuildSecret());

}  // namespace Crypto
