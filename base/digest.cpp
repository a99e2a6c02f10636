/*
 * Feeds a file to OpenSSL's MD5 in pieces of 256 KiB, so that memory use doesn't grow with the
 * file, and spells the result as text.
 */
#include "base/digest.h"

#include <fstream>
#include <memory>
#include <span>
#include <stdexcept>
#include <string_view>
#include <vector>

#include <openssl/evp.h>

std::string Md5Of(const std::filesystem::path& path) {
    constexpr std::string_view DIGITS = "0123456789abcdef";
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    if (!EVP_DigestInit_ex(context.get(), EVP_md5(), nullptr)) throw std::runtime_error("MD5 is not available");

    std::ifstream file(path, std::ios::binary);
    for (std::vector<char> piece(256 * 1024); file;) {
        file.read(piece.data(), std::ssize(piece));
        EVP_DigestUpdate(context.get(), piece.data(), file.gcount());
    }
    // A file that never opened, or a read that broke off, leaves the end-of-file flag unset, so a
    // partial digest is not returned.
    if (!file.eof()) return {};

    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    EVP_DigestFinal_ex(context.get(), digest, &length);
    std::string text;
    // The high half goes first: 0x3f becomes "3f".
    for (const unsigned char byte : std::span(digest, length)) text += {DIGITS[byte >> 4], DIGITS[byte & 15]};
    return text;
}
