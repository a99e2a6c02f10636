// What the bootstrap server tells of the game's servers.
#pragma once

#include <string>
#include <vector>

#include "base/date_time.h"
#include "state/global_app.h"

// The servers of one country. Addresses end in "/", but for the patch server's, which may not.
struct AddressInfo {
    Country country = Country::NONE;
    bool m_b_need_update = false;
    std::string m_patch_addr;
    std::string m_game_addr;
    std::string m_auth_addr;
    bool m_b_maintenance = false;
    // When the maintenance is expected to end, in UTC.
    DateTime m_maybe_done_at;
    // To be shown in place of any login.
    std::string m_force_error_msg;
    // This device may play during a maintenance.
    bool m_b_white_user = false;
    // The store is looking at this build.
    bool m_b_review = false;
};

// Whether a bootstrap reply is one, and no network's own page in its place.
bool HasAddressInfos(const std::string& reply);
// The entries of a bootstrap reply, in its order. One that is incomplete, or the second of its country, is logged and
// skipped.
std::vector<AddressInfo> ParseAddressInfos(std::string reply);
