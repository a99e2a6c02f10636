// A guild as the client knows it: in a list, and from within.
#pragma once

#include <cstdint>
#include <limits>
#include <string>
#include <vector>

#include "protocol/guild.h"

ENUM(GuildPosition, CREW, SUB_MASTER, MASTER, SYSTEM);
ENUM(JoinCondition, CLOSED, FREE, IMMEDIATELY, LEVEL_40, LEVEL_60);

// Between the wire's ranks and ours. SYSTEM is sent as a plain member.
GuildPosition ChangeAuthorityToPosition(protos::GuildAuthority authority);
protos::GuildAuthority AuthorityOf(GuildPosition position);
// Between the wire's join terms and ours, which are numbered differently.
JoinCondition GetGuildCondition(protos::GuildJoinTerms terms);
protos::GuildJoinTerms JoinTermsOf(JoinCondition condition);

// The key of a rank's name in UI_TEXT.
int GetPositionLocaleId(protos::GuildAuthority authority);
// The line that tells of an event. `args` are a nickname, or the level or name before and after; `authority` is the new
// rank, or that of who banned. A missing argument is empty, and an unknown event is logged and has no text.
std::string GuildEventText(protos::GuildTimelineEvent event, std::vector<std::string> args,
                           protos::GuildAuthority authority = {});

// A member's post on the board, or a line of the guild's history, which has no nickname.
struct GuildMsg {
    int64_t m_n_send_time = 0;
    std::string m_nick_name;
    std::string m_msg;
    GuildPosition m_position = GuildPosition::CREW;
};

// A player in one of the guild's two lists.
struct Member {
    int64_t UserId() const { return m_user_info.user_id; }

    // It has a party only after the details were fetched.
    protos::ArenaUser m_user_info;
    // Until when those details are fresh.
    int64_t m_n_user_detail_info_ttl = 0;
};

// A player who belongs to the guild.
struct GuildMember : Member {
    static constexpr int64_t NEVER_ATTENDED = std::numeric_limits<int32_t>::max();

    // Takes over a nickname; the empty one stands for the player's own.
    void CheckAndChangeNickname(const std::string& nickname = {});

    GuildPosition m_position = GuildPosition::CREW;
    int64_t m_n_last_attend_time = NEVER_ATTENDED;
    int m_n_contribution_point = 0;
};

// A player who asks to join.
struct RequestMember : Member {
    int64_t m_n_last_join_time = 0;
};

namespace Own {

// A guild as the search and the recommendations list it.
struct Guild {
    static Guild From(const protos::Guild& guild);

    // 0 for none.
    int64_t m_n_id = 0;
    int m_n_level = 0;
    std::string m_name{};
    int m_n_icon_id = 1;
    std::string m_introduction_msg;
    int m_n_total_member_count = 0;
    JoinCondition m_condition = JoinCondition::CLOSED;
};

}  // namespace Own

// The player's own guild. Its lists are rebuilt by replies, so remember a member by user id, not by address.
struct RegisterGuild : Own::Guild {
    static constexpr int MAX_SUB_MASTERS = 2;

    // Takes another description. Messages and applications go; the members stay if they are to.
    void SetGuildInfo(const Own::Guild& guild, bool keep_members);
    // The guild as it is shown beside a member's name, or none without a guild.
    Optional<protos::JoinedGuild> GetJoinedGuild() const;

    // The member or the applicant with that user id, or none.
    GuildMember* FindMember(int64_t user_id);
    RequestMember* FindRequestMember(int64_t user_id);

    // Replaces the members. A record without a user id is logged and skipped.
    void SetMembers(const std::vector<protos::GuildCrew>& crews);
    // Adds a member of the lowest rank who has never attended.
    GuildMember& JoinGuildMember(protos::ArenaUser user);
    // These two recount the sub-masters, and do nothing for a stranger.
    void ChangeMemberPosition(int64_t user_id, GuildPosition position);
    void OutGuildMember(int64_t user_id);

    // Brings the applications to the server's list. Those that are known keep their place and their details.
    void SetRequestMembers(const std::vector<protos::GuildListJoinResponse::Candidate>& candidates);
    void OutRequestMember(int64_t user_id);

    // Replaces the history and the board, each oldest first.
    void SetTimelines(const std::vector<protos::GuildTimeline>& timelines);
    // Adds a post to the board, or one without a nickname to the history.
    void AddGuildMsg(GuildMsg msg);
    // Adds to the history what has just happened; see GuildEventText.
    void AddEvent(protos::GuildTimelineEvent event, std::vector<std::string> args,
                  protos::GuildAuthority authority = {});

    int64_t m_n_creation_time = 0;
    int m_n_experience_point = 0;
    // When the master was last active.
    int64_t m_n_last_boss_attend = 0;
    int m_n_sub_master_count = 0;
    // How many have attended today.
    int m_n_attend_member_count = 0;
    std::vector<GuildMsg> m_l_notice_msgs;
    std::vector<GuildMsg> m_l_bulletin_board_msgs;
    std::vector<GuildMember> m_l_guild_members;
    std::vector<RequestMember> m_l_request_members;
    // Until when the last two are fresh. Whatever empties one makes it stale.
    int64_t m_n_next_member_req_time = 0;
    int64_t m_n_next_join_list_refesh_time = 0;

private:
    void UpdateSubMasterCount();
};
