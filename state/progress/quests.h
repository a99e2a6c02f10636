// The player's daily, weekly and main quests.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/tables/quest_tables.h"
#include "protocol/quest.h"

// The progress in a quest that starts anew every game day or week.
struct RecurringQuest {
    int m_n_id = 0;
    // Unix seconds of the last change.
    int64_t m_n_last = 0;
    int64_t m_n_count = 0;
    bool m_b_rewarded = false;
    bool m_b_rewardable = false;
};

// The progress in the chain of main quests that count one event. The chain's rows have consecutive ids.
struct QuestMain {
    protos::QuestEventID m_event_id{};
    int64_t m_n_count = 0;
    // The last row whose reward was collected, and the last whose term is reached; 0 for none.
    int m_n_rewarded_until = 0;
    int m_n_completed_until = 0;
    bool m_b_rewardable = false;
};

// Turns the quest events that replies report into progress on the three boards. It raises a board's mark when there is
// something to collect; the boards lower them.
class Quests {
public:
    using Board = protos::QuestCollectRewardRequest::QuestType;

    // Whether an event counts on that board.
    static bool IsQuestMain(protos::QuestEventID event_id);
    static bool IsQuestDaily(protos::QuestEventID event_id);
    static bool IsQuestWeekly(protos::QuestEventID event_id);
    // Whether a daily quest is a meal, and whether a meal's two hours are now.
    static bool IsMeal(const GameData::JoQuestDailyRow& quest);
    static bool IsServed(const GameData::JoQuestDailyRow& meal);

    // Each makes the record when it is missing, which moves the board's other records. Those of an earlier day or week
    // begin anew.
    QuestMain& GetMainQuest(protos::QuestEventID event_id);
    RecurringQuest& GetDailyQuest(int quest_id);
    RecurringQuest& GetWeeklyQuest(int quest_id);
    // The same for the first quest that counts an event. None when no quest does.
    RecurringQuest* GetDailyQuest(protos::QuestEventID event_id);
    RecurringQuest* GetWeeklyQuest(protos::QuestEventID event_id);

    // Counts the events, and has the guide, the opening festival and the pacts follow.
    void ApplyQuestDelta(const Optional<protos::QuestDelta>& delta, bool b_show_notice = true);
    // Notes a collected reward. The event matters for a main quest only.
    void ApplyQuestReceive(Board board, int quest_id, protos::QuestEventID event_id);

    std::vector<RecurringQuest> m_l_daily_quest;
    std::vector<RecurringQuest> m_l_weekly_quest;
    std::vector<QuestMain> m_l_main_quest;
    bool m_b_daily_quest_noti_mark = false;
    bool m_b_weekly_quest_noti_mark = false;
    bool m_b_main_quest_noti_mark = false;

private:
    void CountMain(protos::QuestEventID event_id, int64_t amount, bool b_show_notice);
    void CountDaily(protos::QuestEventID event_id, int64_t amount, bool b_show_notice);
    void CountWeekly(protos::QuestEventID event_id, int64_t amount, bool b_show_notice);
};

// Tells the player that the term of a quest of any kind is reached.
void ShowQuestNoticeMsg(int quest_id, GameData::QuestType type, bool b_show_notice = true);
// The two texts of that notice.
std::string GetQuestTitleLocale(GameData::QuestType type);
std::string GetQuestMsgLocale(GameData::QuestType type, int quest_id);
