// Finding, founding, joining, using and running a guild.

#pragma once

#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/guild_records.h"
#include "protocol/party.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Founds a guild for diamonds.
struct GuildCreateRequest {
    MESSAGE(GuildCreateRequest);
    POSTED_TO("api/guild/create", GuildCreateResponse);
    std::string FIELD(guild_name, 1);
    int FIELD(guild_icon, 2);
    std::string FIELD(guild_description, 3);
    GuildJoinTerms FIELD(guild_join_terms, 4);
    int64_t FIELD(cost, 5);
    int64_t FIELD(has, 6);
};

// The reply: the guild's id and the diamonds left.
struct GuildCreateResponse {
    MESSAGE(GuildCreateResponse);
    ResultCode FIELD(result, 1);
    int64_t FIELD(remains, 2);
    int64_t FIELD(guild_id, 3);
    Optional<EventMissionDelta> FIELD(event_mission, 4);
};

// Searches guilds by name.
struct GuildSearchRequest {
    MESSAGE(GuildSearchRequest);
    POSTED_TO("api/guild/search", GuildSearchResponse);
    std::string FIELD(prefix, 1);
};

// The reply: the guilds found.
struct GuildSearchResponse {
    MESSAGE(GuildSearchResponse);
    ResultCode FIELD(result, 1);
    std::vector<Guild> FIELD(guilds, 2);
};

// Asks for guilds to join.
struct GuildRecommendListRequest {
    MESSAGE(GuildRecommendListRequest);
    POSTED_TO("api/guild/recommend", GuildRecommendListResponse);
};

// The reply: the guilds that the server suggests.
struct GuildRecommendListResponse {
    MESSAGE(GuildRecommendListResponse);
    ResultCode FIELD(result, 1);
    std::vector<Guild> FIELD(guilds, 2);
    Optional<Timestamp> FIELD(left, 3);  // when the player last left a guild
    Optional<Guild> FIELD(joining, 4);   // where an application is waiting
    int64_t FIELD(guild_id, 5);          // not 0 if the player has a guild already
    int FIELD(ttl, 6);
};

// Applies to a guild.
struct GuildJoinRequest {
    MESSAGE(GuildJoinRequest);
    POSTED_TO("api/guild/join", GuildJoinResponse);
    int64_t FIELD(guild_id, 1);
};

// The reply: the guild that took the player at once, or 0.
struct GuildJoinResponse {
    MESSAGE(GuildJoinResponse);
    ResultCode FIELD(result, 1);
    int64_t FIELD(guild_id, 2);
};

// Withdraws the application.
struct GuildJoinCancelRequest {
    MESSAGE(GuildJoinCancelRequest);
    POSTED_TO("api/guild/joincancel", GuildJoinCancelResponse);
};

// The reply: the guild that has taken the player meanwhile, or 0.
struct GuildJoinCancelResponse {
    MESSAGE(GuildJoinCancelResponse);
    ResultCode FIELD(result, 1);
    int64_t FIELD(guild_id, 2);
};

// Asks for the waiting applications.
struct GuildListJoinRequest {
    MESSAGE(GuildListJoinRequest);
    POSTED_TO("api/guild/joinlist", GuildListJoinResponse);
};

// The reply: the applications.
struct GuildListJoinResponse {
    // One application.
    struct Candidate {
        MESSAGE(Candidate);
        Optional<GuildCrew> FIELD(user, 1);
        Optional<Timestamp> FIELD(request_at, 2);
    };

    MESSAGE(GuildListJoinResponse);
    ResultCode FIELD(result, 1);
    std::vector<Candidate> FIELD(candidates, 2);
    int FIELD(ttl, 3);
};

// Accepts or rejects an application.
struct GuildProcessJoinRequest {
    // The decision.
    struct Process {
        MESSAGE(Process);
        int64_t FIELD(user_id, 1);
        bool FIELD(accept, 2);
    };

    MESSAGE(GuildProcessJoinRequest);
    POSTED_TO("api/guild/joinproc", GuildProcessJoinResponse);
    Optional<Process> FIELD(process, 1);
};

// The reply: whether the decision was taken.
struct GuildProcessJoinResponse {
    MESSAGE(GuildProcessJoinResponse);
    ResultCode FIELD(result, 1);
};

// Leaves the guild.
struct GuildQuitRequest {
    MESSAGE(GuildQuitRequest);
    POSTED_TO("api/guild/quit", GuildQuitResponse);
};

// The reply: whether the player has left.
struct GuildQuitResponse {
    MESSAGE(GuildQuitResponse);
    ResultCode FIELD(result, 1);
};

// Disbands a guild whose master is alone.
struct GuildDeleteRequest {
    MESSAGE(GuildDeleteRequest);
    POSTED_TO("api/guild/delete", GuildDeleteResponse);
};

// The reply: whether it is disbanded.
struct GuildDeleteResponse {
    MESSAGE(GuildDeleteResponse);
    ResultCode FIELD(result, 1);
};

// Asks for the player's guild.
struct GuildInfoRequest {
    MESSAGE(GuildInfoRequest);
    POSTED_TO("api/guild/info", GuildInfoResponse);
    bool FIELD(quick, 1);  // the last attendance is known already
};

// The reply: the guild and its board.
struct GuildInfoResponse {
    MESSAGE(GuildInfoResponse);
    ResultCode FIELD(result, 1);
    std::vector<GuildTimeline> FIELD(timelines, 2);
    int FIELD(attendances, 3);
    Optional<Guild> FIELD(info, 4);
    Optional<Timestamp> FIELD(last_attendance, 5);
    Optional<Timestamp> FIELD(last_boss_active, 6);
    int FIELD(ttl, 7);
};

// Asks for the members.
struct GuildCrewListRequest {
    MESSAGE(GuildCrewListRequest);
    POSTED_TO("api/guild/crewlist", GuildCrewListResponse);
};

// The reply: the members.
struct GuildCrewListResponse {
    MESSAGE(GuildCrewListResponse);
    ResultCode FIELD(result, 1);
    std::vector<GuildCrew> FIELD(crews, 2);
    int FIELD(ttl, 3);
};

// Asks about a member or an applicant.
struct GuildUserDetailRequest {
    MESSAGE(GuildUserDetailRequest);
    POSTED_TO("api/guild/userdetail", GuildUserDetailResponse);
    int64_t FIELD(userid, 1);
};

// The reply: that player with the defence party.
struct GuildUserDetailResponse {
    MESSAGE(GuildUserDetailResponse);
    ResultCode FIELD(result, 1);
    Optional<ArenaUser> FIELD(arena, 2);
    int FIELD(ttl, 3);
};

// Posts on the board.
struct GuildWriteNoticeRequest {
    MESSAGE(GuildWriteNoticeRequest);
    POSTED_TO("api/guild/write", GuildWriteNoticeResponse);
    std::string FIELD(contents, 1);
};

// The reply: whether it was posted.
struct GuildWriteNoticeResponse {
    MESSAGE(GuildWriteNoticeResponse);
    ResultCode FIELD(result, 1);
    Optional<Timestamp> FIELD(next, 2);  // with GUILD_NOT_YET: the time that the cool-down runs from
};

// Checks in at the guild for today.
struct GuildAttendanceRequest {
    MESSAGE(GuildAttendanceRequest);
    POSTED_TO("api/guild/attendance", GuildAttendanceResponse);
};

// The reply: the reward, and the guild's growth.
struct GuildAttendanceResponse {
    MESSAGE(GuildAttendanceResponse);
    ResultCode FIELD(result, 1);
    int64_t FIELD(contribution, 2);
    int FIELD(guild_exp, 3);
    int FIELD(guild_lv, 4);
    Optional<InventoryDelta> FIELD(drops, 5);
    Optional<GuildQuestDelta> FIELD(guild_quest, 6);
};

// Asks for the guild quests.
struct GuildQuestInfoRequest {
    MESSAGE(GuildQuestInfoRequest);
    POSTED_TO("api/guild/quest/info", GuildQuestInfoResponse);
};

// The reply: their progress.
struct GuildQuestInfoResponse {
    MESSAGE(GuildQuestInfoResponse);
    ResultCode FIELD(result, 1);
    std::vector<GuildQuestInfo> FIELD(quests, 2);
};

// Collects a guild quest's reward.
struct GuildQuestCollectRequest {
    MESSAGE(GuildQuestCollectRequest);
    POSTED_TO("api/guild/quest/collect", GuildQuestCollectResponse);
    int FIELD(quest_id, 1);
};

// The reply: the reward.
struct GuildQuestCollectResponse {
    MESSAGE(GuildQuestCollectResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
    Optional<GuildQuestDelta> FIELD(guild_quest, 3);
};

// Asks what the guild's managers did last.
struct GuildAdminInfoRequest {
    MESSAGE(GuildAdminInfoRequest);
    POSTED_TO("api/guild/info/admin", GuildAdminInfoResponse);
    int64_t FIELD(guild_id, 1);
};

// The reply: the last promotion and the last ban.
struct GuildAdminInfoResponse {
    MESSAGE(GuildAdminInfoResponse);
    ResultCode FIELD(result, 1);
    Optional<Timestamp> FIELD(last_advertisement, 2);
    Optional<Timestamp> FIELD(last_ban, 3);
};

// Promotes the guild.
struct GuildAdvertisementRequest {
    MESSAGE(GuildAdvertisementRequest);
    POSTED_TO("api/guild/advertisement", GuildAdvertisementResponse);
};

// The reply: whether it is promoted.
struct GuildAdvertisementResponse {
    MESSAGE(GuildAdvertisementResponse);
    ResultCode FIELD(result, 1);
};

// Gives a member another rank.
struct GuildAuthorityChangeRequest {
    MESSAGE(GuildAuthorityChangeRequest);
    POSTED_TO("api/guild/change/auth", GuildAuthorityChangeResponse);
    int64_t FIELD(target, 1);
    GuildAuthority FIELD(auth, 2);
};

// The reply: whether it was given.
struct GuildAuthorityChangeResponse {
    MESSAGE(GuildAuthorityChangeResponse);
    ResultCode FIELD(result, 1);
};

// Removes a member.
struct GuildBanRequest {
    MESSAGE(GuildBanRequest);
    POSTED_TO("api/guild/ban", GuildBanResponse);
    int64_t FIELD(target, 1);
};

// The reply: whether the member is removed.
struct GuildBanResponse {
    MESSAGE(GuildBanResponse);
    ResultCode FIELD(result, 1);
};

// Changes name and icon for diamonds.
struct GuildChangeProfileRequest {
    MESSAGE(GuildChangeProfileRequest);
    POSTED_TO("api/guild/change/profile", GuildChangeProfileResponse);
    std::string FIELD(name, 1);
    int FIELD(icon, 2);
    int64_t FIELD(cost, 3);
    int64_t FIELD(has, 4);
};

// The reply: the diamonds left.
struct GuildChangeProfileResponse {
    MESSAGE(GuildChangeProfileResponse);
    ResultCode FIELD(result, 1);
    int64_t FIELD(remains, 2);
    Optional<EventMissionDelta> FIELD(event_mission, 3);
};

// Changes the join terms and the introduction.
struct GuildConfigRequest {
    MESSAGE(GuildConfigRequest);
    POSTED_TO("api/guild/change/config", GuildConfigResponse);
    GuildJoinTerms FIELD(terms, 1);
    std::string FIELD(description, 2);
};

// The reply: when the next change is allowed, whatever the result.
struct GuildConfigResponse {
    MESSAGE(GuildConfigResponse);
    ResultCode FIELD(result, 1);
    Optional<Timestamp> FIELD(next, 2);
};

// Takes over the master's place.
struct GuildTakeOverRequest {
    MESSAGE(GuildTakeOverRequest);
    POSTED_TO("api/guild/takeover", GuildTakeOverResponse);
};

// The reply: whether the player is master now.
struct GuildTakeOverResponse {
    MESSAGE(GuildTakeOverResponse);
    ResultCode FIELD(result, 1);
};

}  // namespace protos
