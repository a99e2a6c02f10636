// The weekly quests that a guild shares.
#pragma once

#include <optional>
#include <vector>

#include "protocol/deltas.h"
#include "protocol/guild_records.h"
#include "state/progress/quests.h"

// The progress in one of them. Several quests may count the same event.
struct QuestGuild : RecurringQuest {
    protos::GuildEventID m_event_id{};
};

// This week's guild quests, as the server has told them and as deltas have advanced them since.
class GuildQuests {
public:
    // The record of a quest, or none.
    QuestGuild* Find(int quest_id);

    // Counts the events, and announces the quests that they have cleared.
    void ApplyGuildQuestDelta(const Optional<protos::GuildQuestDelta>& delta);
    // Takes the server's records in place of ours. Those of an earlier week are dropped.
    void ApplyGuildQuestInfo(const std::vector<protos::GuildQuestInfo>& quests);
    // Whether the records are from an earlier game week.
    bool CheckGuildQuestWeekOver() const;

    // None until the server has told anything of them.
    std::optional<std::vector<QuestGuild>> m_l_guild_quest;

private:
    void Count(protos::GuildEventID event_id, int amount);
};
