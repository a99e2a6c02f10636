// The cipher and its Base64, against published vectors and damaged input.
#include "base/crypto.h"

#include <gtest/gtest.h>

#include "base/base64.h"

namespace {

using namespace std::string_literals;

TEST(Base64, SpeaksTheStandardForm) {
    const std::pair<std::string, std::string> cases[] = {
        {"", ""},
        {"f", "Zg=="},
        {"fo", "Zm8="},
        {"foo", "Zm9v"},
        {"foob", "Zm9vYg=="},
        {"foobar", "Zm9vYmFy"},
        {"\xfb\xff\0"s, "+/8A"},
    };
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(Base64::Encode(bytes), text);
        EXPECT_EQ(Base64::Decode(text), bytes);
    }
    EXPECT_EQ(Base64::Decode(" Zm9v\r\nYg==\n"), "foob");
    for (const char* text : {"Zg", "Zg=", "Z===", "====", "Zg==Zm9v", "Zm=v", "Zm9*", "\xc3\xa9m9Zm9v"}) {
        EXPECT_EQ(Base64::Decode(text), std::nullopt) << text;
    }
}

// The first CBC vector of NIST SP 800-38A. The second block is the padding.
TEST(Crypto, IsAes128InCbcMode) {
    const Crypto::Secret secret{
        {0x2b, 0x7e, 0x15, 0x16, 0x28, 0xae, 0xd2, 0xa6, 0xab, 0xf7, 0x15, 0x88, 0x09, 0xcf, 0x4f, 0x3c},
        {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15}};
    const std::string plain = "\x6b\xc1\xbe\xe2\x2e\x40\x9f\x96\xe9\x3d\x7e\x11\x73\x93\x17\x2a";
    EXPECT_EQ(Crypto::AESEncrypt256(plain, secret), "dkmrrIEZskbO6Y6bEukZfYlk4LFJwQt7aC5uOarrcxw=");
}

TEST(Crypto, GivesThePaddingBackAsZeros) {
    for (const size_t length : {0, 3, 15, 16, 17, 1000}) {
        const size_t padded = 16 * (length / 16 + 1);
        std::string text(length, 'x');
        Bytes bytes(length, 0x10);
        const std::string text_cipher = Crypto::AESEncrypt256(text);
        const Bytes bytes_cipher = Crypto::AESEncrypt256(bytes);
        text.resize(padded);
        bytes.resize(padded);
        EXPECT_EQ(Crypto::AESDecrypt256(text_cipher), text);
        EXPECT_EQ(Crypto::AESDecrypt256(bytes_cipher), bytes);
    }
}

TEST(Crypto, RefusesWrongLengthsAndPadding) {
    const Bytes cipher = Crypto::AESEncrypt256(Bytes(20, 'x'));
    EXPECT_FALSE(Crypto::AESDecrypt256(Bytes()));
    EXPECT_FALSE(Crypto::AESDecrypt256(Bytes(cipher.begin(), cipher.end() - 1)));
    EXPECT_FALSE(Crypto::AESDecrypt256("not Base64!"));

    // A bit flipped in the first block flips the same bit of the second, whose last 12 bytes are padding.
    const std::pair<size_t, uint8_t> flips[] = {{15, 12}, {15, 0x80}, {4, 1}};
    for (const auto& [at, bits] : flips) {
        Bytes damaged = cipher;
        damaged[at] ^= bits;
        EXPECT_FALSE(Crypto::AESDecrypt256(damaged)) << at;
    }
}

}  // namespace
