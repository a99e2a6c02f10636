/*
 * Turns table rows and the player's records into the entries that quest lists draw. Each builder
 * walks its table rows, finds the record that belongs to each, derives a state and settles the
 * order. The builders of the board also write to the player's quests: each sets its own tab's
 * mark, and the daily and weekly ones set the rewardable flags of records. Whoever shows a mark
 * should therefore build that tab's list first; the marks of the other tabs stay as they were.
 */
#include "features/events/quest_lists.h"

#include <algorithm>

#include "base/locale_ruler.h"
#include "base/texts.h"
#include "data/local_game_data.h"
#include "state/remote_save_data.h"

using protos::GuildEventID;
using protos::QuestEventID;
using State = QuestEntry::State;

namespace QuestLists {

namespace {

using enum LocaleSheet;

// What the rows of the daily, weekly, main and guild tables tell alike.
template <class Row>
QuestEntry EntryOf(const Row& row, LocaleSheet names, LocaleSheet texts) {
    // Count, state and rewards keep their defaults here, since the tables differ in their rewards
    // and the rest comes from the player's record. The caller fills them in.
    return {.id = row.m_n_id,
            .icon = std::string(NameOf(row.m_clear_term)),
            .name = LocaleText(names, row.m_n_id),
            .description = LocaleText(texts, row.m_n_id),
            .goal = row.m_n_clear_terms_value,
            .can_move = true,
            .target = row.m_goto};
}

// Orders by a pair whose first half is false for a collectable quest, and false sorts before true.
// The second half is the member passed in. With ids 1 and 3 under way and 2 collectable, sorting
// by id gives 2, 1, 3.
template <class Key>
std::vector<QuestEntry> CollectableFirst(std::vector<QuestEntry> quests, Key QuestEntry::* then_by) {
    std::ranges::stable_sort(
        quests, {}, [&](const QuestEntry& quest) { return std::pair(!quest.IsCollectable(), quest.*then_by); });
    return quests;
}

// Enough for a tab's mark where the list holds every quest that could be collected, as the weekly
// and main lists do.
bool AnyCollectable(const std::vector<QuestEntry>& quests) {
    return std::ranges::any_of(quests, &QuestEntry::IsCollectable);
}

// Rows that count the same event share the record of the first, and are shown as that one.
std::vector<QuestEntry> Daily() {
    Quests& quests = Player().m_quests;
    std::vector<QuestEntry> list;
    for (const GameData::JoQuestDailyRow& listed : Tables().m_quest_daily.Rows()) {
        // The record is found by event, and its id then picks the row that is shown. The opening
        // hours are still those of the listed row. Both lookups are dereferenced at once, so each
        // listed event needs a record, and each record's id a row.
        RecurringQuest& record = *quests.GetDailyQuest(listed.m_clear_term);
        const GameData::JoQuestDailyRow& row = *Tables().GetDailyQuest(record.m_n_id);
        // A gift asks for no counting: it can be collected as soon as it is listed, and its row
        // shows no progress.
        const bool is_gift = Quests::IsMeal(row) || row.m_clear_term == QuestEventID::Q_NULL;
        const bool is_listed = !record.m_b_rewarded && !IsOutOfHours(listed);
        // Set before the row is skipped, so that a quest already collected, or a meal out of
        // hours, loses its flag. The mark below is read from these flags, and a leftover one would
        // keep it lit. For a goal of 3, a count of 2 gives false and 3 gives true.
        record.m_b_rewardable = is_listed && (is_gift || record.m_n_count >= row.m_n_clear_terms_value);
        if (!is_listed) continue;

        QuestEntry& entry = list.emplace_back(EntryOf(row, QUEST_DAILY_NAME, QUEST_DAILY_TEXT));
        entry.event_id = row.m_clear_term;
        entry.rewards = {row.m_clear_reward};
        entry.count = record.m_n_count;
        entry.state = QuestEntry::StateOf(record.m_b_rewardable);
        entry.shows_progress = !is_gift;
        // A shortcut to the daily board would lead back to this very list, so such a quest gets
        // none.
        entry.can_move = row.m_goto != GameData::ContentsType::QUEST_DAILY;
    }
    quests.m_b_daily_quest_noti_mark = std::ranges::any_of(quests.m_l_daily_quest, &RecurringQuest::m_b_rewardable);
    return CollectableFirst(std::move(list), &QuestEntry::id);
}

std::vector<QuestEntry> Weekly() {
    Quests& quests = Player().m_quests;
    std::vector<QuestEntry> list;
    for (const GameData::JoQuestWeeklyRow& listed : Tables().m_quest_weekly.Rows()) {
        RecurringQuest& record = *quests.GetWeeklyQuest(listed.m_clear_term);
        // A collected quest is passed over before its flag is touched. That flag keeps its old
        // value, which is why the mark below is taken from the list and not from the records as in
        // Daily.
        if (record.m_b_rewarded) continue;
        record.m_b_rewardable = record.m_n_count >= listed.m_n_clear_terms_value;

        const GameData::JoQuestWeeklyRow& row = *Tables().GetWeeklyQuest(record.m_n_id);
        QuestEntry& entry = list.emplace_back(EntryOf(row, QUEST_WEEK_NAME, QUEST_WEEK_TEXT));
        entry.event_id = row.m_clear_term;
        entry.rewards = row.m_arr_clear_reward;
        entry.count = record.m_n_count;
        entry.state = QuestEntry::StateOf(record.m_b_rewardable);
    }
    quests.m_b_weekly_quest_noti_mark = AnyCollectable(list);
    return CollectableFirst(std::move(list), &QuestEntry::id);
}

// Each chain shows the quest after the last that was collected.
std::vector<QuestEntry> Main() {
    Quests& quests = Player().m_quests;
    std::vector<QuestEntry> list;
    for (const GameData::JoQuestMainRow& row : Tables().m_quest_main.Rows()) {
        if (!Quests::IsQuestMain(row.m_clear_term)) continue;
        const QuestMain& chain = quests.GetMainQuest(row.m_clear_term);
        // With nothing collected, the chain begins at the row the lookup returns. The two are
        // compared by address, so the loop must go through the table's own rows and not copies.
        // Later the ids decide: after 12 was collected, row 13 is next. If the term has no row
        // with that id, the chain shows nothing.
        const bool is_next = chain.m_n_rewarded_until == 0 ? &row == Tables().GetMainQuest(row.m_clear_term)
                                                           : row.m_n_id - 1 == chain.m_n_rewarded_until;
        if (!is_next) continue;

        QuestEntry& entry = list.emplace_back(EntryOf(row, QUEST_MAIN_NAME, QUEST_MAIN_TEXT));
        entry.event_id = row.m_clear_term;
        entry.rewards = row.m_arr_clear_reward;
        entry.count = chain.m_n_count;
        entry.state = QuestEntry::StateOf(entry.count >= entry.goal);
        // Level-ups are counted, but levels are shown.
        if (row.m_clear_term == QuestEventID::Q_USER_LEVEL_UP) {
            // 9 of 10 level-ups read as level 10 of 11. Raising both sides by one leaves the state
            // set above correct.
            ++entry.count;
            ++entry.goal;
        }
    }
    quests.m_b_main_quest_noti_mark = AnyCollectable(list);
    // Sorted by event and not by id, so a chain keeps its place among its equals when its next
    // quest has a higher id.
    return CollectableFirst(std::move(list), &QuestEntry::event_id);
}

// Guide quests form one sequence by id. If 5 was the last collected and 6 is next, then 5 and
// below are done, 6 is under way or collectable, and 7 onwards are locked.
State StateOfGuideQuest(int quest_id) {
    const GuideQuests& guide = Player().m_guide;
    if (quest_id <= guide.m_n_guide_quest_id_collected) return State::DONE;
    if (quest_id != guide.GetNextGuideQuestId()) return State::LOCKED;
    return QuestEntry::StateOf(guide.guideQuestRewardable());
}

}  // namespace

std::vector<QuestEntry> OfBoard(Quests::Board board) {
    if (board == Quests::Board::Daily) return Daily();
    return board == Quests::Board::Weekly ? Weekly() : Main();
}

std::vector<QuestEntry> OfGuideStep(int step) {
    std::vector<QuestEntry> list;
    for (const GameData::GuideInfo& quest : Tables().GetQuestGuideInfos(step)) {
        const State state = StateOfGuideQuest(quest.m_n_id);
        // There is no counter for a guide quest here, so its progress is all or nothing: the
        // comparison yields 0 or 1 against a goal of 1.
        list.push_back({.id = quest.m_n_id,
                        .icon = std::string(NameOf(quest.m_quest_id)),
                        .name = LocaleText(QUEST_GUIDE_NAME, quest.m_n_id),
                        .rewards = quest.m_arr_reward,
                        .count = state == State::COLLECTABLE || state == State::DONE,
                        .goal = 1,
                        .state = state,
                        .can_move = true,
                        .target = quest.m_goto});
    }
    return list;
}

std::vector<QuestEntry> OfEventDungeon(int schedule_id) {
    std::vector<QuestEntry> list;
    for (const GameData::QuestData& quest : Tables().GetEventDungeonQuestData(schedule_id)) {
        const QuestEventDungeon* known = Player().m_dungeons.GetEventDungeonInfo(schedule_id).FindQuest(quest.m_n_id);
        // A quest without a record falls back on a default one, so it is listed all the same.
        const QuestEventDungeon record = known ? *known : QuestEventDungeon{};
        list.push_back({.id = quest.m_n_id,
                        .icon = std::string(NameOf(quest.m_clear_term)),
                        .name = LocaleText(QUEST_EVENT_NAME, quest.m_n_id),
                        .description = LocaleText(QUEST_EVENT_TEXT, quest.m_n_id),
                        .rewards = quest.m_arr_reward,
                        .count = record.m_n_count,
                        .goal = quest.m_n_term_value,
                        .state = record.m_b_rewarded ? State::DONE : QuestEntry::StateOf(record.m_b_cleared)});
    }
    // Quests that are done get no place of their own at the end. With 1 done, 2 under way and 3
    // collectable, the order is 3, 1, 2.
    return CollectableFirst(std::move(list), &QuestEntry::id);
}

std::vector<QuestEntry> OfGuild() {
    std::vector<QuestEntry> list;
    for (const GameData::JoQuestGuildWeekRow& row : Tables().GetQuestGuildDatas()) {
        const QuestGuild* known = Player().m_guild_quests.Find(row.m_n_id);
        const QuestGuild record = known ? *known : QuestGuild{};
        if (record.m_b_rewarded) continue;

        QuestEntry& entry = list.emplace_back(EntryOf(row, QUEST_GUILD_NAME, QUEST_GUILD_TEXT));
        entry.rewards = row.m_arr_clear_reward;
        entry.count = record.m_n_count;
        // Taken from the record's flag, not worked out from count and goal as on the weekly and
        // main tabs.
        entry.state = QuestEntry::StateOf(record.m_b_rewardable);
        // EntryOf gives every row a shortcut; these two events take it back.
        entry.can_move = row.m_clear_term != GuildEventID::G_QUEST_GUILD_CLEAR &&
                         row.m_clear_term != GuildEventID::G_ATTENDANCE_GUILD_REWARD;
    }
    return CollectableFirst(std::move(list), &QuestEntry::id);
}

// A quest that is not a meal is never out of hours. The board asks again when a reward is tapped,
// since a meal may end while its row is on show.
bool IsOutOfHours(const GameData::JoQuestDailyRow& quest) {
    return Quests::IsMeal(quest) && !Quests::IsServed(quest);
}

QuestEntry::State StateOf(const EventEntry& goal) {
    switch (goal.m_state) {
        case EventEntry::EventState::RECEIVE: return QuestEntry::State::COLLECTABLE;
        case EventEntry::EventState::ING: return QuestEntry::State::UNDER_WAY;
        case EventEntry::EventState::COMPLETE: return QuestEntry::State::DONE;
        default: return QuestEntry::State::IDLE;
    }
}

std::vector<QuestEntry> OfMissions(int group_no) {
    // Copies, so that sorting leaves the player's own list as it is. Missions without a record are
    // left out.
    std::vector<EventEntry> records;
    for (const GameData::MissionData& mission : Tables().GetEventMissionDatas(group_no)) {
        if (const EventEntry* record = FindEntry(Player().m_missions.m_l_total_mission_infos, mission.id))
            records.push_back(*record);
    }
    // The order follows the numeric values of EventState, so rearranging that enum rearranges this
    // list. Within a state, the lower id comes first.
    std::ranges::stable_sort(records, {}, [](const EventEntry& one) { return std::pair(one.m_state, one.m_n_id); });

    std::vector<QuestEntry> entries;
    for (const EventEntry& record : records) {
        const GameData::MissionData mission = Tables().GetEventMissionRowData(record.m_n_id);
        // The count belongs to the clear term and the banner, not to the single mission: missions
        // that share both show the same count against their own goals.
        entries.push_back(
            {.id = mission.id,
             .icon = std::string(NameOf(mission.event_terms_id)),
             .name = TextKey{LocaleSheet::EVENT_TEXT, mission.locale_id}(mission.terms_value),
             .rewards = mission.rewards,
             .count = Player().m_missions.GetEventMission(mission.event_terms_id, record.m_n_banner_id).m_n_count,
             .goal = mission.terms_value,
             .state = StateOf(record)});
    }
    return entries;
}

std::vector<QuestEntry> OfLevelUpPackage(std::string_view product_id) {
    const GameData::JoLevelUpPackageRow* package = Tables().GetLevelUpPackageRow(product_id);
    if (!package) return {};
    // The id of the last collected step, where 0 means none. The comparisons below need step ids
    // that rise one by one.
    const int collected = Player().m_levelup_packages.GetLevelUpPackageProgress(product_id).m_n_rewarded_id;
    const bool is_bought = Player().m_stores.FindPackage(product_id);
    const int level = Player().profile().level;

    std::vector<QuestEntry> entries;
    for (const GameData::LevelUpPackage& step : package->l_package_data) {
        // Only one step can be collectable at a time, even when the level is enough for several.
        // With 3 collected, step 4 is next, and step 5 stays under way until 4 is collected.
        // Before the package is bought, no step gets that far: all are idle.
        const bool is_next = step.m_n_id == (collected == 0 ? package->l_package_data.front().m_n_id : collected + 1);
        entries.push_back({.id = step.m_n_id,
                           .icon = std::string(NameOf(protos::EventClearTermID::E_CHAR_LEVEL_UP)),
                           .name = TextKey{LocaleSheet::EVENT_TEXT, package->loc_event}(step.m_n_require_level),
                           .rewards = step.m_reward,
                           .count = level,
                           .goal = step.m_n_require_level,
                           .state = !is_bought ? QuestEntry::State::IDLE
                                    : step.m_n_id <= collected
                                        ? QuestEntry::State::DONE
                                        : QuestEntry::StateOf(is_next && level >= step.m_n_require_level)});
    }
    // False sorts first and the sort is stable, so both halves keep the package's order. With
    // steps 1 to 4 and 2 collected, the list reads 3, 4, 1, 2.
    std::ranges::stable_sort(entries, {}, [collected](const QuestEntry& step) { return step.id <= collected; });
    return entries;
}

}  // namespace QuestLists
