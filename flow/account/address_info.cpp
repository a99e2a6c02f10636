#include "flow/account/address_info.h"

#include <algorithm>

#include "base/json.h"
#include "base/log.h"
#include "base/utility_time.h"

namespace {

bool IsComplete(const Json& entry) {
    const auto is_text = [&](const char* key) { return entry[key].IsText(); };
    return std::ranges::all_of(std::array{"country", "patchAddress", "gameAddress", "authAddress"}, is_text) &&
           entry["needUpdate"].IsBool() && entry["isMaintenance"].IsBool();
}

std::optional<AddressInfo> ReadEntry(const Json& entry) {
    if (!IsComplete(entry)) return std::nullopt;
    const Country country = ParseEnum<Country>(entry["country"].AsText()).value_or(Country::NONE);
    if (country == Country::NONE || NameOf(country) != entry["country"].AsText()) return std::nullopt;
    // It comes as a number or as a text.
    const int32_t done_at = Text::Parse<int32_t>(entry["maybeDoneAt"].AsText()).value_or(0);
    return AddressInfo{.country = country,
                       .m_b_need_update = entry["needUpdate"].AsBool(),
                       .m_patch_addr = entry["patchAddress"].AsText(),
                       .m_game_addr = entry["gameAddress"].AsText(),
                       .m_auth_addr = entry["authAddress"].AsText(),
                       .m_b_maintenance = entry["isMaintenance"].AsBool(),
                       .m_maybe_done_at = UtilityTime::ConvertFromUnixTimestamp(done_at),
                       .m_force_error_msg = entry["forceErrorMessage"].AsText(),
                       .m_b_white_user = entry["isWhiteList"].AsBool(),
                       .m_b_review = entry["isReview"].AsBool()};
}

}  // namespace

bool HasAddressInfos(const std::string& reply) {
    return Json::Parse(reply).value_or(Json())["infos"].IsArray();
}

std::vector<AddressInfo> ParseAddressInfos(std::string reply) {
    const Json whole = Json::Parse(std::move(reply)).value_or(Json());
    std::vector<AddressInfo> infos;
    int useless = 0;
    for (const Json& entry : whole["infos"].Items()) {
        std::optional<AddressInfo> info = ReadEntry(entry);
        if (info && std::ranges::count(infos, info->country, &AddressInfo::country) == 0) {
            infos.push_back(std::move(*info));
        } else {
            ++useless;
        }
    }
    if (useless > 0) Log::Error("The bootstrap reply has {0} bad or double entries", useless);
    return infos;
}
