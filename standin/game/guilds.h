// What the stand-in keeps of the guilds. Every account has a world of its own, whose other players do nothing unless a
// line of an account's text makes them.
#pragma once

#include "protocol/guild.h"
#include "standin/game/call.h"

namespace StandIn {

// For how many seconds the client may keep a list or a player's details.
inline constexpr int GUILD_LIST_TTL = 60;

struct GuildRecord {
    RECORD(GuildRecord);
    static constexpr int MAX_MEMBERS = 20;

    // With the count of its members.
    Guild Description() const;
    bool IsFull() const { return std::ssize(members) >= MAX_MEMBERS; }
    GuildCrew* FindMember(int64_t user_id);
    // Each of these writes its event.
    void Admit(const Call& call, GuildCrew user);
    void Appoint(const Call& call, GuildCrew& member, GuildAuthority rank);
    void Remove(const Call& call, int64_t user_id, GuildTimelineEvent how, GuildAuthority by = {});
    void AddEvent(const Call& call, GuildTimeline::Event event);
    // Only the newest entries are kept.
    void AddEntry(GuildTimeline entry);

    Guild FIELD(info);
    std::vector<GuildCrew> FIELD(members);
    std::vector<GuildListJoinResponse::Candidate> FIELD(applicants);
    std::vector<GuildTimeline> FIELD(timeline);
    // 0 while the master comes every day.
    int64_t FIELD(master_last_seen);
    int64_t FIELD(last_promotion);
    int64_t FIELD(last_ban);
    int64_t FIELD(next_config_change);
};

// The player's side.
struct GuildLife {
    RECORD(GuildLife);

    // Each is 0 for none.
    int64_t FIELD(guild_id);
    int64_t FIELD(applied_to);
    int64_t FIELD(left_at);
    int64_t FIELD(last_attendance);
    int64_t FIELD(last_post);
};

// The guilds that a world begins with, and the arena party of one of their players.
std::vector<GuildRecord> SampleGuilds(const Call& call);
ArenaUser SamplePlayer(const Call& call, int64_t user_id);

std::vector<GuildRecord>& AllGuilds(Call& call);
// The guild of an id or a name, or none.
GuildRecord* FindGuild(Call& call, int64_t id);
GuildRecord* FindGuild(Call& call, std::string_view name);
// The player's guild and record in it. All refuse a player who has none, and the last a plain member too.
GuildRecord& OwnGuild(Call& call);
GuildCrew& OwnMember(Call& call);
GuildRecord& ManagedGuild(Call& call);
// The player's guild as others see it, or none.
Optional<JoinedGuild> JoinedGuildOf(Call& call);

// Makes the player a plain member, which ends an application.
void EnterGuild(Call& call, GuildRecord& guild);
// Ends the membership, and begins the hour in which no guild can be joined.
void NoteGuildLeft(Call& call);
// Refuses a name or an icon that no guild may take, and takes the diamonds. Gives those that are left.
int PayForProfile(Call& call, const std::string& name, int icon, int cost);

// Counts a member's deed for the week's quests, and tells it in the delta.
void CountGuildQuest(Call& call, GuildEventID event, int count, Optional<GuildQuestDelta>& delta);

}  // namespace StandIn
