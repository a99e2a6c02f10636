// The levels of a player's account and of a guild, and the guilds' emblems.
#pragma once

#include <string>
#include <vector>

#include "data/table.h"

namespace GameData {

struct JoUserInfoRow {
    RECORD(JoUserInfoRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    int FIELD(user_level, KEY, Column("user_level", StrictInt));
    int FIELD(user_exp, Column("user_exp", StrictInt));  // of the step to this level
    std::vector<int> FIELD(arr_star_skill_gold);
    int FIELD(gem_socket_exp);
    int FIELD(artifact_exp);
    int FIELD(class_equip_lvup_gold_cost);
};

struct JoUserInfo : Table<JoUserInfoRow> {
    RECORD(JoUserInfo, Table<JoUserInfoRow>);

    void Complete();

    std::vector<int64_t> FIELD(m_l_accumulate_exp);  // entry i sums rows 0 to i
};

struct JoGuildInfoRow {
    RECORD(JoGuildInfoRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    int FIELD(m_n_lv, KEY, Column("guild_lv"));
    int FIELD(m_n_exp, Column("guild_exp_delta"));  // of the step to this level
    std::vector<ItemInfo> FIELD(m_arr_rewards, Column("guild_attendance_reward", Required));
};

struct JoGuildInfo : Table<JoGuildInfoRow> {
    RECORD(JoGuildInfo, Table<JoGuildInfoRow>);

    void Complete();

    std::vector<int64_t> FIELD(m_l_accumulate_exp);  // entry i sums rows 0 to i
};

struct JoGuildIconRow {
    RECORD(JoGuildIconRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    int FIELD(m_n_id, KEY, Column("id"));
    std::string FIELD(m_spr_name, Column("spr_name"));
};
using JoGuildIcon = Table<JoGuildIconRow>;

}  // namespace GameData
