/*
 * Keeps the progress of the guild's weekly quests from two sources: a full list, which replaces
 * all records, and deltas, which add counts and mark quests as cleared. Both make sure that the
 * optional vector exists before they fill it. They also keep one week to a list: the full list
 * leaves out old records, and a delta that meets an old list starts an empty one.
 */
#include "state/social/guild_quests.h"

#include <algorithm>

#include "base/log.h"
#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "state/remote_save_data.h"

QuestGuild* GuildQuests::Find(int quest_id) {
    if (!m_l_guild_quest) return nullptr;
    const auto quest = std::ranges::find(*m_l_guild_quest, quest_id, &QuestGuild::m_n_id);
    return quest == m_l_guild_quest->end() ? nullptr : &*quest;
}

void GuildQuests::ApplyGuildQuestDelta(const Optional<protos::GuildQuestDelta>& delta) {
    if (!delta) return;
    if (!m_l_guild_quest || CheckGuildQuestWeekOver()) m_l_guild_quest.emplace();
    // Counting comes first because it adds missing records; a cleared quest without a record is
    // passed over below, with no announcement.
    for (const protos::GuildQuestDelta::Count& entry : delta->count) Count(entry.event, entry.count);
    for (const int quest_id : delta->cleared) {
        QuestGuild* quest = Find(quest_id);
        if (!quest) continue;
        quest->m_b_rewardable = true;
        ShowQuestNoticeMsg(quest_id, GameData::QuestType::GUILD);
    }
}

void GuildQuests::ApplyGuildQuestInfo(const std::vector<protos::GuildQuestInfo>& quests) {
    m_l_guild_quest.emplace();
    for (const protos::GuildQuestInfo& info : quests) {
        const int last = SecondsOf(info.update);
        if (!UtilityTime::CheckInWeek(last)) continue;
        const GameData::JoQuestGuildWeekRow* row = Tables().GetQuestGuildData(info.id);
        if (!row) {
            Log::Error("There is no guild quest {0}", info.id);
            continue;
        }
        // With a clear value of 10, a count of 12 is rewardable until it is collected, and a count
        // of 9 is not.
        const bool is_rewardable = !info.collected && info.count >= row->m_n_clear_terms_value;
        m_l_guild_quest->push_back({{info.id, last, info.count, info.collected, is_rewardable}, row->m_clear_term});
    }
}

bool GuildQuests::CheckGuildQuestWeekOver() const {
    // The first record speaks for all, since a list holds one week. An empty list doesn't count as
    // over.
    return m_l_guild_quest && !m_l_guild_quest->empty() && !UtilityTime::CheckInWeek(m_l_guild_quest->front().m_n_last);
}

void GuildQuests::Count(protos::GuildEventID event_id, int amount) {
    // The event's quests are added only when no record counts it yet, so a second delta for the
    // same event adds no duplicates.
    if (std::ranges::count(*m_l_guild_quest, event_id, &QuestGuild::m_event_id) == 0) {
        for (const GameData::JoQuestGuildWeekRow* row : Tables().GetQuestGuildDatas(event_id)) {
            m_l_guild_quest->push_back({{row->m_n_id, UtilityTime::curUnixTime()}, event_id});
        }
    }
    for (QuestGuild& quest : *m_l_guild_quest) {
        if (quest.m_event_id == event_id) quest.m_n_count += amount;
    }
}
