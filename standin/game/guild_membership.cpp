// Finding, founding, joining and leaving a guild.
#include "protocol/publisher.h"
#include "standin/game/guilds.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

// Moves a player in and out of guilds and keeps two sides in step: the player's GuildLife, where a
// guild_id of 0 means no guild, and the list of guild records. Create and an open Join go in
// through EnterGuild; Quit and Dissolve change the record first and then call NoteGuildLeft. A
// master can only leave by dissolving a guild with no other member, or by ceasing to be master
// first. The lobby share reports the result and also repairs times that lie in the future.
constexpr int REJOIN_SECONDS = 3600;
constexpr int64_t FOUNDED_GUILD_ID = 100;

void RequireNoGuild(Call& call) {
    Require(call.Part<GuildLife>().guild_id == 0, ResultCode::GUILD_ALREADY_CREW);
}

void Recommend(Call& call, const GuildRecommendListRequest&, GuildRecommendListResponse& reply) {
    const GuildLife& life = call.Part<GuildLife>();
    reply.guild_id = life.guild_id;
    reply.left = Stamp(life.left_at);
    reply.ttl = GUILD_LIST_TTL;
    // A member gets only the fields above; the list is for players without a guild.
    if (life.guild_id != 0) return;
    for (const GuildRecord& guild : AllGuilds(call)) reply.guilds.push_back(guild.Description());
    // Left out when there is no application or the guild has since been dissolved.
    if (const GuildRecord* wanted = FindGuild(call, life.applied_to)) reply.joining = wanted->Description();
}

void Search(Call& call, const GuildSearchRequest& request, GuildSearchResponse& reply) {
    for (const GuildRecord& guild : AllGuilds(call)) {
        // Compares exactly, upper and lower case included, and from the start of the name only.
        if (guild.info.name.starts_with(request.prefix)) reply.guilds.push_back(guild.Description());
    }
}

void Create(Call& call, const GuildCreateRequest& request, GuildCreateResponse& reply) {
    const int cost = call.tables.ConstData().m_n_guild_create_cost;
    // Comes before the payment, so a player who already has a guild loses no diamonds.
    RequireNoGuild(call);
    Require(request.cost == cost && request.has == call.Amount("DIA:0"));
    reply.remains = PayForProfile(call, request.guild_name, request.guild_icon, cost);

    std::vector<GuildRecord>& guilds = AllGuilds(call);
    // Founded guilds are numbered from 100: after a last id of 7 comes 100, after 100 comes 101.
    // The list must not be empty, since back() reads its last entry.
    reply.guild_id = std::max(guilds.back().info.id + 1, FOUNDED_GUILD_ID);
    // Growing the list can move the records, so references to guilds taken before this line may be
    // stale.
    GuildRecord& guild = guilds.emplace_back();
    guild.info = {.id = reply.guild_id,
                  .name = request.guild_name,
                  .icon = request.guild_icon,
                  .description = request.guild_description,
                  .join_terms = request.guild_join_terms,
                  .level = 1,
                  .created_at = Stamp(call.now)};
    // The founder has to be a member first, because OwnMember looks for that entry when the rank
    // is given.
    EnterGuild(call, guild);
    guild.Appoint(call, OwnMember(call), GuildAuthority::Boss);
}

// An application takes the place of an earlier one.
void Join(Call& call, const GuildJoinRequest& request, GuildJoinResponse& reply) {
    GuildLife& life = call.Part<GuildLife>();
    RequireNoGuild(call);
    // The hour must have passed completely: after leaving at 1000, 4600 is still too early and
    // 4601 is enough.
    Require(call.now > life.left_at + REJOIN_SECONDS, ResultCode::GUILD_NOT_YET);
    GuildRecord& guild = Require(FindGuild(call, request.guild_id), ResultCode::GUILD_DISABLED);
    const GuildJoinTerms terms = guild.info.join_terms;
    // Terms that name no level ask for 0.
    const int least_level = terms == GuildJoinTerms::LEVEL40 ? 40 : terms == GuildJoinTerms::LEVEL60 ? 60 : 0;
    Require(terms != GuildJoinTerms::CLOSED, ResultCode::GUILD_CLOSED);
    Require(!guild.IsFull(), ResultCode::GUILD_FULL);
    Require(call.account.profile.level >= least_level, ResultCode::GUILD_TOO_LOW_USER_LEVEL);

    // There is one field for the application, so a new one overwrites it. Unless the terms are
    // AUTO, the guild_id in the reply is still 0, which shows that the player is waiting.
    life.applied_to = guild.info.id;
    if (terms == GuildJoinTerms::AUTO) EnterGuild(call, guild);
    reply.guild_id = life.guild_id;
}

void Withdraw(Call& call, const GuildJoinCancelRequest&, GuildJoinCancelResponse& reply) {
    GuildLife& life = call.Part<GuildLife>();
    life.applied_to = 0;
    reply.guild_id = life.guild_id;
}

void Quit(Call& call, const GuildQuitRequest&, GuildQuitResponse&) {
    // Asked first, because the next line needs the caller to be a member.
    Require(call.Part<GuildLife>().guild_id != 0, ResultCode::GUILD_AUTH_FAILED);
    Require(OwnMember(call).auth != GuildAuthority::Boss, ResultCode::GUILD_BOSS_CANNOT_QUIT);
    OwnGuild(call).Remove(call, call.account.user_id, GuildTimelineEvent::QUIT);
    NoteGuildLeft(call);
}

// A master would leave the guild without one.
void AllowReset(Call& call, const BrightvaleResetMaraRequest&, BrightvaleResetMaraResponse&) {
    // The reply stays untouched; this can only refuse, and a player without a guild passes.
    if (call.Part<GuildLife>().guild_id == 0) return;
    Require(OwnMember(call).auth != GuildAuthority::Boss, ResultCode::GUILD_BOSS_CANNOT_QUIT);
}

void Dissolve(Call& call, const GuildDeleteRequest&, GuildDeleteResponse&) {
    Require(OwnMember(call).auth == GuildAuthority::Boss, ResultCode::GUILD_AUTH_FAILED);
    Require(OwnGuild(call).members.size() == 1, ResultCode::GUILD_NOT_EMPTY);
    // The id is copied because the erase moves records about, and a reference to the guild would
    // not hold during it.
    const int64_t id = OwnGuild(call).info.id;
    std::erase_if(AllGuilds(call), [id](const GuildRecord& guild) { return guild.info.id == id; });
    NoteGuildLeft(call);
}

// When the machine's clock has been set back, nothing is to wait for the moments that lie ahead now.
void TellGuild(Call& call, const LobbyRequest&, LobbyResponse& reply) {
    GuildLife& life = call.Part<GuildLife>();
    // A time ahead of the clock is brought back to now: left_at 5000 with the clock at 3000
    // becomes 3000, so Join waits an hour at most.
    for (int64_t* moment : {&life.left_at, &life.last_attendance, &life.last_post})
        *moment = std::min(*moment, call.now);
    LobbyResponse::Guild& told = Made(reply.guild2);
    told.joined = JoinedGuildOf(call);
    told.last_attendance = Stamp(life.last_attendance);
    // The order matters: without a guild the test ends before the rank or OwnGuild is reached.
    // Plain crew get no mark, since they cannot decide on applicants.
    told.reddot_joinlist =
        told.joined && told.joined->auth != GuildAuthority::Crew && !OwnGuild(call).applicants.empty();
}

const Routes ROUTES(Recommend, Search, Create, Join, Withdraw, Quit, AllowReset, Dissolve);
const Shares SHARES(TellGuild);

}  // namespace
}  // namespace StandIn
