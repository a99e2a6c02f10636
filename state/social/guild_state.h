// The player's place among the guilds.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "state/social/guild_records.h"

// The two lists from which a guild is joined.
enum class GuildList { Recommended, Searched };

// What a guild says of itself until its master writes something.
std::string DefaultGuildIntroduction();

// The player's guild and rank, the guilds on offer, and the times before which something need not or may not be asked
// again. All times are Unix seconds.
class GuildState {
public:
    RECORD(GuildState);

    // For how many seconds a player who has left a guild can't join another.
    static constexpr int REJOIN_DELAY = 3600;

    bool IsGuildExist() const { return m_guild.m_n_id != 0; }
    std::vector<Own::Guild>& List(GuildList list);

    // Enters a guild of which only the summary is known.
    void JoinGuild(const protos::JoinedGuild& joined);
    // Takes the guild's whole description. The player's rank is not part of it.
    void JoinGuild(const protos::Guild& guild, int64_t last_boss_active, bool keep_members);
    // Enters the guild that the player has just founded.
    void CreateGuild(int64_t id, std::string name, int icon);
    // Takes a new summary of the guild, and keeps all else that is known of it.
    void UpdateSummary(const protos::JoinedGuild& joined);
    // Forgets the guild, if there is one, and says so in a notice.
    void LeaveGuild();

    // Replaces the hits of a search: the guild of exactly that name first, the others by name.
    void SetSearchHits(const std::vector<protos::Guild>& guilds, std::string_view searched);
    // Replaces the recommendations. The guild that holds the player's application leads them.
    void SetRecommendations(const protos::GuildRecommendListResponse& reply);
    // Moves a guild to the top of a list, if it is in it.
    void MoveToTop(GuildList list, int64_t guild_id);

    // Its id is 0 while the player has none.
    RegisterGuild m_guild;
    GuildPosition m_guild_position = GuildPosition::CREW;
    // Applications are waiting for a decision.
    bool m_b_exist_join_guild = false;
    // The player has quit or dissolved the guild; it is forgotten with the next lobby reply.
    bool m_b_req_delete = false;

    // The guild that the player has applied to, or 0.
    int64_t m_n_request_guild_id = 0;
    std::vector<Own::Guild> m_l_search_guild;
    std::vector<Own::Guild> m_l_recommend_guild;

    // Until when the guild's description and the recommendations are fresh.
    int64_t m_n_next_guild_info_time = 0;
    int64_t m_n_next_recommand_time = 0;
    // From when the player may post again, change the guild's terms again, and join a guild again.
    int64_t m_n_next_guild_notice_time = 0;
    int64_t m_n_next_config_change_time = 0;
    int64_t m_n_last_leave_time = 0;
    // The last time of three things that are allowed once a game day.
    int64_t FIELD(m_n_last_guild_attend_time);
    int64_t m_n_last_promote_time = 0;
    int64_t m_n_last_ban_time = 0;
};
