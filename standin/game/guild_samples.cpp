// The guilds that every world begins with: one for each of the join terms, a full one, and one without its master.
#include "standin/game/arena_rivals.h"
#include "standin/game/guilds.h"

namespace StandIn {
namespace {

// Builds the starting guilds from the SAMPLES table and lends each listed nickname the level and
// avatar of an arena rival. SampleGuilds walks the table in order and numbers members and
// applicants alike with one running counter, so a user id depends on where the name stands in the
// table. Seat derives rank, contribution, attendance and timeline from how many members already
// sit in the guild, so members must be seated in table order. SamplePlayer finds the likeness of
// an id again by the same arithmetic.
constexpr int64_t FIRST_USER_ID = 7000;
constexpr int DAYS_PER_LEVEL = 20;
constexpr int POINTS_PER_PLACE = 40;

using Names = std::vector<const char*>;

struct Sample {
    const char* name;
    const char* introduction;
    GuildJoinTerms terms;
    int icon;
    int level;
    // The master, a sub-master, and the others.
    Names members;
    Names applicants = {};
    int days_without_master = 0;
};

// The order counts: it gives the guilds their ids and the players theirs. Bracken is 7000 and
// Tawny 7006, so a name put in the middle shifts the ids and looks of all that follow.
const std::vector<Sample> SAMPLES = {
    // clang-format off
    {"Mosslight", "All are welcome at our fire.", GuildJoinTerms::AUTO, 1, 3,
     {"Bracken", "Linnet", "Sorrel", "Pipit", "Tansy", "Alder"}},
    {"Owlwood", "Night owls. Knock first.", GuildJoinTerms::FREE, 2, 5, {"Tawny", "Hazel", "Merlin", "Sedge"}},
    {"Lantern", "We keep a light on for you.", GuildJoinTerms::FREE, 4, 2,
     {"Mallow", "Wren", "Clover", "Fennel", "Rook"}, {"Juniper", "Siskin", "Comfrey"}, 7},
    {"Beehive", "Always busy, always full.", GuildJoinTerms::AUTO, 5, 7,
     {"Queenie", "Borage", "Thyme", "Heather", "Lupin", "Vetch", "Poppy", "Aster", "Catkin", "Bramble", "Willow",
      "Sage", "Thrift", "Ivy", "Daisy", "Privet", "Lime", "Mint", "Teal", "Furze"}},
    {"Ironbark", "Seasoned blades only.", GuildJoinTerms::LEVEL40, 6, 8, {"Holm", "Flint"}},
    {"Highthorn", "The top of the hedge.", GuildJoinTerms::LEVEL60, 7, 10, {"Kestrel", "Gorse"}},
    {"Rosegate", "Old friends, closed gate.", GuildJoinTerms::CLOSED, 3, 4, {"Damask", "Eglantine", "Briar"}},
    // clang-format on
};

// What the first members have written.
constexpr const char* POSTS[] = {"Check in every day, it all adds up!", "The raid boss is weak to fire.",
                                 "Thanks for having me."};

// They borrow their looks and parties from the arena's players.
const ArenaUser& Likeness(const std::vector<ArenaUser>& rivals, int64_t user_id) {
    // The remainder wraps around when there are fewer rivals than players: with 10 rivals, id 7012
    // gets the one at index 2. The id must not be below FIRST_USER_ID, and the list must not be
    // empty.
    return rivals[(user_id - FIRST_USER_ID) % std::ssize(rivals)];
}

// Of every three, two have attended today; the last member never has.
void Seat(const Call& call, GuildRecord& guild, const Sample& sample, GuildCrew member) {
    // The members seated so far give this one's place, so the push_back has to stay at the end.
    const int place = static_cast<int>(guild.members.size());
    const int behind = static_cast<int>(sample.members.size()) - place - 1;
    // In a guild of six, place 2 came two days ago and places 1, 3 and 4 today. Place 5 would be
    // five days ago, but nobody is behind it, so its stamp is 0.
    const int days_ago = place == 0 ? sample.days_without_master : place % 3 == 2 ? place : 0;
    member.auth = place == 0 ? GuildAuthority::Boss : place == 1 ? GuildAuthority::ViceBoss : GuildAuthority::Crew;
    // Those after the master get 40 points for each member behind them: of six, place 1 has 160
    // and the last has 0.
    member.contribution = place == 0 ? POINTS_PER_PLACE : behind * POINTS_PER_PLACE;
    member.last_attendance = Stamp(behind == 0 ? 0 : call.now - days_ago * SECONDS_PER_DAY);

    // Each place joined 67 minutes before the next, so the entries go in oldest first, as AddEntry
    // needs. An absent master moves them all back, so that nobody joins after he was last seen.
    const int64_t when =
        call.now - sample.days_without_master * SECONDS_PER_DAY - (behind + 1) * (SECONDS_PER_HOUR + 420);
    guild.AddEntry({.when = Stamp(when),
                    .event = GuildTimeline::Event{.event = GuildTimelineEvent::NEWBIE, .args = {member.nickname}}});
    if (place < std::ssize(POSTS))
        guild.AddEntry({.when = Stamp(when),
                        .notice = GuildTimeline::Notice{
                            .nickname = member.nickname, .auth = member.auth, .contents = POSTS[place]}});
    // Moved only now, because the entries above still read the nickname.
    guild.members.push_back(std::move(member));
}

}  // namespace

std::vector<GuildRecord> SampleGuilds(const Call& call) {
    const std::vector<ArenaUser> rivals = Rivals(call.tables);
    int64_t next_user_id = FIRST_USER_ID;
    // The look is fetched before the last field raises the counter, so both belong to the same id.
    const auto player_called = [&](const char* nickname) {
        const ArenaUser& look = Likeness(rivals, next_user_id);
        return GuildCrew{.level = look.level,
                         .nickname = nickname,
                         .avatar = look.avatar,
                         .last_attendance = Stamp(0),
                         .user_id = next_user_id++};
    };

    std::vector<GuildRecord> guilds;
    for (const Sample& sample : SAMPLES) {
        GuildRecord& guild = guilds.emplace_back();
        // Half of the next step is added to the level's own total: with 1000 and 400 from the
        // tables, the guild starts at 1200.
        const int64_t exp =
            call.tables.GetGuildAccumulateExp(sample.level) + call.tables.GetGuildDeltaExp(sample.level + 1) / 2;
        // The new record is already in the list, so ids start at 1 and 0 stays free for no guild.
        guild.info = {.id = std::ssize(guilds),
                      .name = sample.name,
                      .icon = sample.icon,
                      .description = sample.introduction,
                      .join_terms = sample.terms,
                      .level = sample.level,
                      .exp = static_cast<int>(exp),
                      .created_at = Stamp(call.now - sample.level * DAYS_PER_LEVEL * SECONDS_PER_DAY)};
        if (sample.days_without_master > 0)
            guild.master_last_seen = call.now - sample.days_without_master * SECONDS_PER_DAY;
        // Seats them without Admit, which would date every entry now and close a full guild.
        // Beehive thus keeps AUTO with its 20 members.
        for (const char* nickname : sample.members) Seat(call, guild, sample, player_called(nickname));
        // The list grows with each applicant, so the first asked just now, the second a day ago
        // and the third two days ago.
        for (const char* nickname : sample.applicants)
            guild.applicants.push_back(
                {.user = player_called(nickname),
                 .request_at = Stamp(call.now - std::ssize(guild.applicants) * SECONDS_PER_DAY)});
    }
    return guilds;
}

// Also serves ids that no sample has, such as those of the strangers from 8001 on.
ArenaUser SamplePlayer(const Call& call, int64_t user_id) {
    return Likeness(Rivals(call.tables), user_id);
}

}  // namespace StandIn
