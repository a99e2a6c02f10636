/*
 * Enciphers and deciphers with AES-128 in CBC mode, for raw bytes and for texts carried as Base64.
 * The public functions each work on their own copy, which Enciphered or Decipher changes in place
 * through Transform. Padding is added and checked here and not by OpenSSL. Input that can't be
 * deciphered gives none, while a failure of the cipher itself raises std::runtime_error.
 */
#include "base/crypto.h"

#include <algorithm>
#include <memory>
#include <span>
#include <stdexcept>

#include <openssl/evp.h>

#include "base/base64.h"

namespace Crypto {
namespace {

constexpr size_t BLOCK_SIZE = 16;
// OpenSSL counts bytes in an int.
constexpr size_t LARGEST_RUN = size_t{1} << 30;

enum class Direction { Decipher, Encipher };

template <typename Buffer>
std::span<uint8_t> BytesOf(Buffer& buffer) {
    return {reinterpret_cast<uint8_t*>(buffer.data()), buffer.size()};
}

// The array has one place more than a block for the literal's closing zero, so a setting that is
// not 16 characters long does not compile.
consteval std::array<uint8_t, BLOCK_SIZE> BlockOf(const char (&setting)[BLOCK_SIZE + 1]) {
    std::array<uint8_t, BLOCK_SIZE> block{};
    std::copy_n(setting, BLOCK_SIZE, block.begin());
    return block;
}

// Works in place, so that the game tables are not copied on their way in.
void Transform(std::span<uint8_t> blocks, Direction direction, const Secret& secret) {
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  EVP_CIPHER_CTX_free);
    // With OpenSSL's padding off, whole blocks come out as they go in, none held back for a final
    // call. This lets input and output share a buffer, and it requires a length that is a multiple
    // of 16.
    bool ok = context &&
              EVP_CipherInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, secret.key.data(), secret.vector.data(),
                                direction == Direction::Encipher) &&
              EVP_CIPHER_CTX_set_padding(context.get(), 0);
    while (ok && !blocks.empty()) {
        // The largest run is itself a multiple of 16, so no block is split, and the context
        // carries the chaining from one run to the next.
        const size_t run = std::min(blocks.size(), LARGEST_RUN);
        int written = 0;
        ok = EVP_CipherUpdate(context.get(), blocks.data(), &written, blocks.data(), static_cast<int>(run));
        blocks = blocks.subspan(run);
    }
    if (!ok) throw std::runtime_error("The AES cipher is not available");
}

template <typename Buffer>
Buffer Enciphered(Buffer buffer, const Secret& secret) {
    // From 1 to 16, never 0: 20 bytes get 12 more, and 32 bytes get a whole block of 16. Decipher
    // can thus count on a last byte that tells the length.
    const size_t padding = BLOCK_SIZE - buffer.size() % BLOCK_SIZE;
    buffer.resize(buffer.size() + padding, static_cast<typename Buffer::value_type>(padding));
    Transform(BytesOf(buffer), Direction::Encipher, secret);
    return buffer;
}

bool Decipher(std::span<uint8_t> bytes, const Secret& secret) {
    // Even an empty plain text has one block of padding, so an empty cipher text is refused like a
    // broken length.
    if (bytes.empty() || bytes.size() % BLOCK_SIZE != 0) return false;
    Transform(bytes, Direction::Decipher, secret);

    // The last byte says how many bytes are padding, and all of those must hold the same number.
    // On a mismatch the buffer has been changed already, so the callers drop it.
    const uint8_t length = bytes.back();
    if (length == 0 || length > BLOCK_SIZE) return false;
    const std::span<uint8_t> padding = bytes.last(length);
    if (std::count(padding.begin(), padding.end(), length) != length) return false;
    std::fill(padding.begin(), padding.end(), 0);
    return true;
}

}  // namespace

const Secret& BuildSecret() {
    static constexpr Secret SECRET{BlockOf(THORNWAKE_AES_KEY), BlockOf(THORNWAKE_AES_VECTOR)};
    return SECRET;
}

Bytes AESEncrypt256(const Bytes& plain, const Secret& secret) {
    return Enciphered(plain, secret);
}

std::optional<Bytes> AESDecrypt256(const Bytes& cipher, const Secret& secret) {
    // Deciphering overwrites its input, so the caller's bytes are copied first.
    Bytes bytes = cipher;
    if (!Decipher(BytesOf(bytes), secret)) return std::nullopt;
    return bytes;
}

std::string AESEncrypt256(std::string_view plain, const Secret& secret) {
    return Base64::Encode(Enciphered(std::string(plain), secret));
}

std::optional<std::string> AESDecrypt256(std::string_view base64, const Secret& secret) {
    std::optional<std::string> text = Base64::Decode(base64);
    if (!text || !Decipher(BytesOf(*text), secret)) return std::nullopt;
    return text;
}

}  // namespace Crypto
