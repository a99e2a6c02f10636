/*
 * Sums the experience steps of accounts and guilds in 64 bits, over rows in table order.
 */
#include "data/tables/account_tables.h"

#include "data/tables/shared_forms.h"

namespace GameData {

void JoUserInfo::Complete() {
    m_l_accumulate_exp = RunningSums<int64_t>(m_rows, &Row::user_exp);
}

void JoGuildInfo::Complete() {
    m_l_accumulate_exp = RunningSums<int64_t>(m_rows, &Row::m_n_exp);
}

}  // namespace GameData
