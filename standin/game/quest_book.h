// The counters of a player's quests, which CountQuest raises.
#pragma once

#include "standin/game/call.h"

namespace StandIn {

struct QuestBook {
    // A daily or weekly quest.
    struct Entry {
        RECORD(Entry);
        int64_t FIELD(last);
        int FIELD(count);
        bool FIELD(collected);
    };

    // The main quests that count one deed.
    struct Chain {
        RECORD(Chain);
        int64_t FIELD(count);
        int FIELD(collected_until);
    };

    RECORD(QuestBook);

    // The account's book, without the entries of past days and weeks.
    static QuestBook& Of(Call& call);

    // By quest id.
    using Board = std::map<int, Entry>;
    Board FIELD(daily);
    Board FIELD(weekly);
    using Chains = std::map<QuestEventID, Chain>;
    Chains FIELD(main);
    int FIELD(guide_collected_until);
};

}  // namespace StandIn
