// What the stand-in keeps of a player's arena.
#pragma once

#include "protocol/arena.h"
#include "standin/game/call.h"

namespace StandIn {

// A battle that the player has had a part in. An old one has lost its replay.
struct ArenaBattle {
    RECORD(ArenaBattle);

    bool FIELD(is_attack);
    ArenaHistory FIELD(entry);
    Optional<ArenaReplay> FIELD(replay);
};

struct ArenaRecord {
    RECORD(ArenaRecord);
    static constexpr int FIRST_SCORE = 1000;

    ArenaParty FIELD(defence);

    // The game week that the score and the two counts belong to.
    int64_t FIELD(week);
    int FIELD_DEFAULT(score, FIRST_SCORE);
    ArenaInfoResponse::Statistics FIELD(attacks);
    ArenaInfoResponse::Statistics FIELD(defences);
    ArenaInfoResponse::RankReward FIELD(last_week);

    // The match under way, with the score before it. Its seed is 0 when there is none.
    int FIELD(seed);
    ArenaUser FIELD(opponent);
    int FIELD(score_before);
    int FIELD(matches);
    // The nickname of the only opponent who is to be found; empty for anybody.
    std::string FIELD(wanted);

    // Newest first.
    std::vector<ArenaBattle> FIELD(battles);
    int FIELD(last_replay_id);
};

// The record, moved on to the present week.
ArenaRecord& ArenaOf(Call& call);
// The rank that a score has. Below all rivals it is 0, for none.
int ArenaRank(const Call& call, int score);
// The player as others see them, with a party.
ArenaUser ArenaPlayer(Call& call, const ArenaParty& party);
// The rivals, with the ranks that the player leaves them.
std::vector<ArenaUser> RankedRivals(Call& call);
// Whether a character stands in the defence party.
bool IsDefending(Call& call, int64_t character_id);

}  // namespace StandIn
