// The records that describe a guild. The guild's messages carry them, and so does whatever shows a player's guild.

#pragma once

#include "protocol/common.h"
#include "protocol/wire/message.h"

namespace protos {

// A member's rank. The player's state has a type of its own for it, with one value more.
ENUM(GuildAuthority, Crew, ViceBoss, Boss);

// Who may join. The player's state has join conditions of its own, in another order.
ENUM(GuildJoinTerms, CLOSED, AUTO, FREE, LEVEL40, LEVEL60);

// What happened, in an event on the guild's board.
ENUM(GuildTimelineEvent, AUTH_CHANGE, NEWBIE, QUIT, BAN, LEVEL_UP, NAME_CHANGE);

// The guild that a player belongs to, as shown beside the name.
struct JoinedGuild {
    MESSAGE(JoinedGuild);
    int64_t FIELD(guild_id, 1);  // 0 for none
    GuildAuthority FIELD(auth, 2);
    std::string FIELD(guild_name, 3);
    int FIELD(guild_icon, 4);
    int FIELD(guild_level, 5);
};

// A guild as the list, the search and the hall show it.
struct Guild {
    MESSAGE(Guild);
    int64_t FIELD(id, 1);
    std::string FIELD(name, 2);
    int FIELD(icon, 3);
    std::string FIELD(description, 4);
    GuildJoinTerms FIELD(join_terms, 5);
    int FIELD(crew_count, 6);
    int FIELD(level, 7);
    int FIELD(exp, 8);
    Optional<Timestamp> FIELD(created_at, 9);
    Optional<Timestamp> FIELD(last_boss_active, 10);
};

// A member or an applicant.
struct GuildCrew {
    MESSAGE(GuildCrew);
    int FIELD(level, 1);
    std::string FIELD(nickname, 2);
    int FIELD(contribution, 3);
    GuildAuthority FIELD(auth, 4);
    Optional<Avatar> FIELD(avatar, 5);
    Optional<Timestamp> FIELD(last_attendance, 6);  // 0 seconds for never
    int64_t FIELD(user_id, 7);
};

// An entry on the guild's board: a notice if it has one, otherwise an event.
struct GuildTimeline {
    // A member's post.
    struct Notice {
        MESSAGE(Notice);
        std::string FIELD(nickname, 1);
        GuildAuthority FIELD(auth, 2);
        std::string FIELD(contents, 3);
    };

    // Something that happened in the guild.
    struct Event {
        MESSAGE(Event);
        GuildTimelineEvent FIELD(event, 1);
        std::vector<std::string> FIELD(args, 2);  // what fills the places of the event's text
        GuildAuthority FIELD(auth, 3);
    };

    MESSAGE(GuildTimeline);
    Optional<Timestamp> FIELD(when, 1);
    Optional<Notice> FIELD(notice, 2);
    Optional<Event> FIELD(event, 3);
};

// The state of one weekly guild quest.
struct GuildQuestInfo {
    MESSAGE(GuildQuestInfo);
    int FIELD(id, 1);
    Optional<Timestamp> FIELD(update, 2);  // of the last progress
    int FIELD(count, 3);
    bool FIELD(collected, 4);
};

}  // namespace protos
