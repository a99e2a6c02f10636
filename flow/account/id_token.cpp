#include "flow/account/id_token.h"

#include "base/base64.h"
#include "base/json.h"
#include "base/log.h"

namespace {

constexpr size_t TOKEN_PARTS = 3;

std::optional<std::string> DecodeBase64Url(std::string_view text) {
    if (text.size() % 4 == 1) return std::nullopt;
    std::string standard = Text::Replace(Text::Replace(text, "-", "+"), "_", "/");
    standard.append((4 - text.size() % 4) % 4, '=');
    return Base64::Decode(standard);
}

}  // namespace

bool IsIdTokenValid(std::string_view token, int64_t now) {
    if (token.empty()) return false;
    const auto parts = Text::Split(token, '.');
    if (parts.size() != TOKEN_PARTS) {
        Log::Error("Token must consist from 3 delimited by dot parts");
        return false;
    }
    const std::optional<std::string> payload = DecodeBase64Url(parts[1]);
    if (!payload) {
        Log::Error("Illegal base64url string!");
        return false;
    }
    const std::optional<int64_t> expiry = Json::Parse(*payload).value_or(Json())["exp"].AsNumber<int64_t>();
    return expiry && *expiry >= now;
}
