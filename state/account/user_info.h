// Who the player is.
#pragma once

#include <cstdint>
#include <string>

#include "protocol/common.h"
#include "state/goods/stamina.h"
#include "state/goods/wallet.h"

// The name, the level and what follows from it.
struct UserProfile {
    RECORD(UserProfile);

    // The stamina limit of the present level.
    int CalculateSoftLimit() const;

    std::string FIELD(nickname);
    int FIELD(level);
    int64_t FIELD(exp);
    // How many characters and runes there is room for.
    int FIELD(m_n_total_char_inven_count);
    int FIELD(m_n_total_rune_inven_count);
    Own::Stamina FIELD(stamina);
    protos::Avatar FIELD(avatar);
    int FIELD(register_time);  // Unix seconds
    bool FIELD(m_b_free_change_nick);
};

// The account. Its password is kept nowhere.
struct UserInfo {
    RECORD(UserInfo);

    std::string FIELD(m_login_id);
    int64_t FIELD(userid);
    Own::Wallet FIELD(wallet);
    UserProfile FIELD(profile);
};
