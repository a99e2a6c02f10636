// The records of the guilds, and the lines with which an account's text sets them up or acts as another member.
#include "standin/game/guilds.h"

#include <algorithm>

#include "standin/game/routes.h"

namespace StandIn {
namespace {

// Holds the guilds of an account's world and the rules for entering, ranking and leaving them. The
// records are filled from SampleGuilds on first use, while GuildLife keeps the player's side,
// above all the guild_id that ties the player to one record. OwnGuild follows that id and
// refreshes the player's entry on the way. Record and guild_id must change together: EnterGuild
// does both, while a Remove that hits the player has to be followed by NoteGuildLeft.
constexpr size_t TIMELINE_LENGTH = 60;
// What their user ids follow.
constexpr int64_t FIRST_STRANGER = 8000;

struct GuildWorld {
    RECORD(GuildWorld);

    std::vector<GuildRecord> FIELD(guilds);
};

GuildAuthority RankCalled(const std::string& name) {
    const std::optional<GuildAuthority> rank = ParseEnum<GuildAuthority>(name);
    Require(rank.has_value());
    return *rank;
}

// Searches the player's own guild only and gives the first match. The reference points into the
// vector of members, so it ends with the next admission or removal.
GuildCrew& MemberCalled(Call& call, const std::string& nickname) {
    std::vector<GuildCrew>& members = OwnGuild(call).members;
    const auto member = std::ranges::find(members, nickname, &GuildCrew::nickname);
    Require(member != members.end());
    return *member;
}

// guild NAME: that guild takes the player.
void Join(Call& call, const Words& words) {
    // Without this, the player would stay listed in the former guild while guild_id names the new
    // one.
    Require(call.Part<GuildLife>().guild_id == 0);
    EnterGuild(call, Require(FindGuild(call, words.Text(0))));
}

// guild-rank NICKNAME Crew|ViceBoss|Boss: the master appoints a member.
void Rank(Call& call, const Words& words) {
    OwnGuild(call).Appoint(call, MemberCalled(call, words.Text(0)), RankCalled(words.Text(1)));
}

// guild-remove NICKNAME: a sub-master removes a member, who may be the player.
void Remove(Call& call, const Words& words) {
    // The id is copied because Remove erases the member to which the reference points.
    const int64_t user_id = MemberCalled(call, words.Text(0)).user_id;
    OwnGuild(call).Remove(call, user_id, GuildTimelineEvent::BAN, GuildAuthority::ViceBoss);
    // Comes after the removal, since OwnGuild needs the guild_id that this clears.
    if (user_id == call.account.user_id) NoteGuildLeft(call);
}

// guild-fill COUNT: strangers join until the guild has so many members.
void Fill(Call& call, const Words& words) {
    GuildRecord& guild = OwnGuild(call);
    // The size of the guild decides when to stop, and number only makes names and ids. With 4
    // members and a COUNT of 6, Stranger1 and Stranger2 join as 8001 and 8002. A COUNT already
    // reached adds nobody, and one above 20 ends in the refusal by Admit.
    for (int64_t number = 1; std::ssize(guild.members) < words.Number(0); ++number) {
        const ArenaUser look = SamplePlayer(call, FIRST_STRANGER + number);
        guild.Admit(call, {.level = look.level,
                           .nickname = Text::Fill("Stranger{0}", number),
                           .avatar = look.avatar,
                           .last_attendance = Stamp(0),
                           .user_id = FIRST_STRANGER + number});
    }
}

// guild-post NICKNAME TEXT
void Post(Call& call, const Words& words) {
    // The notice takes the rank as it is now, and a later Appoint does not touch entries already
    // written.
    const GuildCrew& author = MemberCalled(call, words.Text(0));
    OwnGuild(call).AddEntry(
        {.when = Stamp(call.now),
         .notice = GuildTimeline::Notice{.nickname = author.nickname, .auth = author.auth, .contents = words.Text(1)}});
}

// guild-master-away DAYS
void MasterAway(Call& call, const Words& words) {
    // DAYS of 0 stores the present time, which is not the same as the 0 of a master who comes
    // every day.
    OwnGuild(call).master_last_seen = call.now - words.Number(0) * SECONDS_PER_DAY;
}

const Verb JOIN("guild", Join);
const Verb RANK("guild-rank", Rank);
const Verb REMOVE("guild-remove", Remove);
const Verb FILL("guild-fill", Fill);
const Verb POST("guild-post", Post);
const Verb MASTER_AWAY("guild-master-away", MasterAway);

}  // namespace

Guild GuildRecord::Description() const {
    // The count goes into the copy only. Nothing here writes it to info, so a reply that shows the
    // count needs this copy.
    Guild description = info;
    description.crew_count = static_cast<int>(members.size());
    return description;
}

// The pointer is good only until a member is added or removed.
GuildCrew* GuildRecord::FindMember(int64_t user_id) {
    const auto member = std::ranges::find(members, user_id, &GuildCrew::user_id);
    return member == members.end() ? nullptr : &*member;
}

void GuildRecord::Admit(const Call& call, GuildCrew user) {
    // Checked before anything is written, so a refused user leaves neither an event nor a record.
    Require(!IsFull(), ResultCode::GUILD_FULL);
    // Written before the push, which moves the nickname away.
    AddEvent(call, {.event = GuildTimelineEvent::NEWBIE, .args = {user.nickname}});
    members.push_back(std::move(user));
    // The twentieth member closes the guild. Remove leaves the terms as they are, so a free place
    // alone does not open it again.
    if (IsFull()) info.join_terms = GuildJoinTerms::CLOSED;
}

// A new master makes the former one a plain member.
void GuildRecord::Appoint(const Call& call, GuildCrew& member, GuildAuthority rank) {
    if (rank == GuildAuthority::Boss) {
        for (GuildCrew& other : members) {
            if (other.auth == GuildAuthority::Boss) other.auth = GuildAuthority::Crew;
        }
        master_last_seen = 0;
    }
    // Set after the loop, so that a master who is appointed master again is first demoted and then
    // restored.
    member.auth = rank;
    AddEvent(call, {.event = GuildTimelineEvent::AUTH_CHANGE, .args = {member.nickname}, .auth = rank});
}

// Changes the guild's side only and checks no rights: by merely goes into the event. The caller
// decides who may do this.
void GuildRecord::Remove(const Call& call, int64_t user_id, GuildTimelineEvent how, GuildAuthority by) {
    // The event comes first because it needs the nickname, and because an unknown id is refused
    // here before anything is erased.
    AddEvent(call,
             {.event = how, .args = {Require(FindMember(user_id), ResultCode::GUILD_NO_USER).nickname}, .auth = by});
    std::erase_if(members, [&](const GuildCrew& member) { return member.user_id == user_id; });
}

void GuildRecord::AddEvent(const Call& call, GuildTimeline::Event event) {
    AddEntry({.when = Stamp(call.now), .event = std::move(event)});
}

void GuildRecord::AddEntry(GuildTimeline entry) {
    timeline.push_back(std::move(entry));
    // Entries come one at a time, so dropping one is enough to stay at 60. The front is the oldest
    // only if they are added in order of time.
    if (timeline.size() > TIMELINE_LENGTH) timeline.erase(timeline.begin());
}

std::vector<GuildRecord>& AllGuilds(Call& call) {
    std::vector<GuildRecord>& guilds = call.Part<GuildWorld>().guilds;
    // An empty list means a new world. FindGuild hands out pointers into this vector, so adding or
    // erasing a guild would invalidate them.
    if (guilds.empty()) guilds = SampleGuilds(call);
    return guilds;
}

GuildRecord* FindGuild(Call& call, int64_t id) {
    for (GuildRecord& guild : AllGuilds(call)) {
        if (guild.info.id == id) return &guild;
    }
    return nullptr;
}

GuildRecord* FindGuild(Call& call, std::string_view name) {
    for (GuildRecord& guild : AllGuilds(call)) {
        if (guild.info.name == name) return &guild;
    }
    return nullptr;
}

// The player's record in it follows the profile.
GuildRecord& OwnGuild(Call& call) {
    // A player without a guild has guild_id 0, which no sample guild bears, so the search finds
    // none and the call is refused.
    GuildRecord& guild = Require(FindGuild(call, call.Part<GuildLife>().guild_id), ResultCode::GUILD_NOT_FOUND);
    GuildCrew& own = Require(guild.FindMember(call.account.user_id), ResultCode::GUILD_NOT_FOUND);
    own.nickname = call.account.profile.nickname;
    own.level = call.account.profile.level;
    own.avatar = call.account.profile.avatar;
    return guild;
}

GuildCrew& OwnMember(Call& call) {
    // Needs no check for null, since OwnGuild has just found this member or refused.
    return *OwnGuild(call).FindMember(call.account.user_id);
}

GuildRecord& ManagedGuild(Call& call) {
    Require(OwnMember(call).auth != GuildAuthority::Crew, ResultCode::GUILD_AUTH_FAILED);
    return OwnGuild(call);
}

Optional<JoinedGuild> JoinedGuildOf(Call& call) {
    // Asked first, because OwnGuild would refuse the call where having no guild is an ordinary
    // answer.
    if (call.Part<GuildLife>().guild_id == 0) return {};
    const Guild& guild = OwnGuild(call).info;
    return JoinedGuild{.guild_id = guild.id,
                       .auth = OwnMember(call).auth,
                       .guild_name = guild.name,
                       .guild_icon = guild.icon,
                       .guild_level = guild.level};
}

void EnterGuild(Call& call, GuildRecord& guild) {
    // Level and avatar are left out here: OwnGuild copies them from the profile whenever it
    // fetches the record.
    guild.Admit(
        call,
        {.nickname = call.account.profile.nickname, .last_attendance = Stamp(0), .user_id = call.account.user_id});
    // The player's side changes only after Admit, which may refuse a full guild.
    GuildLife& life = call.Part<GuildLife>();
    life.guild_id = guild.info.id;
    life.applied_to = 0;
}

void NoteGuildLeft(Call& call) {
    GuildLife& life = call.Part<GuildLife>();
    life.guild_id = life.last_post = 0;
    life.left_at = call.now;
}

int PayForProfile(Call& call, const std::string& name, int icon, int cost) {
    const GuildRecord* namesake = FindGuild(call, name);
    Require(!name.empty() && call.tables.GetGuildIconRow(icon));
    // A guild may keep its own name, so only a namesake with another id is a duplicate. For a
    // player without a guild, the name of any sample guild is taken.
    Require(!namesake || namesake->info.id == call.Part<GuildLife>().guild_id, ResultCode::GUILD_NAME_DUPLICATED);
    // Paid last, so a refused name or icon costs nothing.
    return call.Pay({"DIA:0", cost}, ResultCode::BAD_REQUEST);
}

}  // namespace StandIn
