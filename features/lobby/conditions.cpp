/*
 * Works out what the lobby's buttons show from the player's saved state and the data tables,
 * without sending a request. ConditionOf is the core: it asks for the lock first and then for the
 * marks, and ConditionOfGroup adds up its answers. MarkServedMeal writes the same flag that the
 * dot of the daily quests is read from, so it has to run before the condition is taken. The
 * remaining functions derive times and weekday names for the views.
 */
#include "features/lobby/conditions.h"

#include <algorithm>

#include "base/texts.h"
#include "data/local_game_data.h"
#include "features/common/pact_rules.h"
#include "features/common/tutorials_done.h"
#include "state/present.h"
#include "state/progress/content_open.h"
#include "state/remote_save_data.h"

using GameData::ContentsType;

namespace Lobby {

namespace {

constexpr UiText EVERY_DAY{1842};
constexpr std::pair<Week, UiText> DAY_NAMES[] = {
    {Week::MON, UiText{1835}}, {Week::TUE, UiText{1836}}, {Week::WED, UiText{1837}}, {Week::THU, UiText{1838}},
    {Week::FRI, UiText{1839}}, {Week::SAT, UiText{1840}}, {Week::SUN, UiText{1841}},
};
constexpr int LIMIT_SHOP_HOURS = 6;

bool SomethingWaits(ContentsType content) {
    const RemoteSaveData& player = Player();
    switch (content) {
        case ContentsType::ARENA:
            return IsArenaWeekUnseen() || player.m_arena_ticket.m_n_last_value == player.m_arena_ticket.m_n_soft_limit;
        case ContentsType::CRUSADE: return player.m_crusade.m_b_crusade_red_dot;
        case ContentsType::EVENT_DUNGEON: return player.m_dungeons.m_b_event_quest_reddot;
        case ContentsType::GACHA_CHAR: return player.m_summons.m_b_gacha_char_reddot;
        case ContentsType::GUILD:
            return player.m_guilds.IsGuildExist() &&
                   UtilityTime::CheckDaysOver(player.m_guilds.m_n_last_guild_attend_time);
        case ContentsType::INVENTORY_COMBINE: return player.inventory.m_b_soulstone_noti_mark;
        case ContentsType::LIMIT_SHOP: return player.m_shop.m_b_limit_shop_reddot;
        case ContentsType::MAILBOX: return player.m_mail.m_b_mail_noti_mark;
        case ContentsType::PACT: return std::ranges::any_of(Tables().m_pact.Rows(), PactWaits);
        case ContentsType::QUEST_DAILY: return player.m_quests.m_b_daily_quest_noti_mark;
        case ContentsType::QUEST_MAIN: return player.m_quests.m_b_main_quest_noti_mark;
        case ContentsType::QUEST_WEEK: return player.m_quests.m_b_weekly_quest_noti_mark;
        case ContentsType::SOLO_RAID: return player.m_solo_raid.m_b_red_dot;
        default: return false;
    }
}

bool IsServedMeal(const RecurringQuest& quest) {
    const GameData::JoQuestDailyRow* row = Tables().GetDailyQuest(quest.m_n_id);
    // The quest may have no row in the table, so the null check has to stand before the two calls
    // that dereference it.
    return row && !quest.m_b_rewarded && Quests::IsMeal(*row) && Quests::IsServed(*row);
}

}  // namespace

ContentsCondition ConditionOf(ContentsType content) {
    // A locked content returns before the tutorial or the saved flags are looked at, so it has
    // neither mark, whatever waits there.
    if (!CheckContentOpen(content)) return {.is_locked = true};
    return {.is_new = !IsDone(GetTutorialType(content)), .has_red_dot = SomethingWaits(content)};
}

ContentsCondition ConditionOfGroup(std::span<const ContentsType> contents) {
    ContentsCondition sum;
    // The lock is left out of the sum on purpose of the group's rule; a locked content adds
    // nothing, since both its marks are false. An empty span gives a condition without marks.
    for (const ContentsType content : contents) {
        const ContentsCondition condition = ConditionOf(content);
        sum.is_new |= condition.is_new;
        sum.has_red_dot |= condition.has_red_dot;
    }
    return sum;
}

int OpeningStageOf(ContentsType content) {
    const GameData::TutorialType tutorial = GetTutorialType(content);
    if (tutorial == GameData::TutorialType::NONE) return 0;
    const GameData::JoContentOpenRow* row = Tables().GetContentOpenInfo(tutorial);
    // 0 comes back both for a content without a tutorial and for a tutorial without a row.
    return row ? row->m_n_open_stage_id : 0;
}

bool IsArenaWeekUnseen() {
    const Arena& arena = Player().m_arena;
    return arena.m_b_registered_arena_def_party && !UtilityTime::CheckInWeek(arena.m_n_last_entrance_time);
}

void MarkServedMeal() {
    Quests& quests = Player().m_quests;
    // This only raises the mark. When no meal is served, a mark that was set for another reason
    // stays.
    if (std::ranges::any_of(quests.m_l_daily_quest, IsServedMeal)) quests.m_b_daily_quest_noti_mark = true;
}

EventDungeonStatus EventDungeonsNow() {
    const DateTime now = UtilityTime::GamedayNow();
    EventDungeonStatus status;
    for (const GameData::JoChapterScheduleRow& row : Tables().m_chapter_schedule.Rows()) {
        if (!row.CheckChapterAvailable(now, true, true, false)) continue;
        status.is_open = true;
        const bool has_ended = !row.CheckChapterAvailable(now, false, true, false);
        const bool is_before_lock = row.m_b_open_dungeon && row.CheckChapterAvailable(now, false, false, true);
        // Such a row has already set is_open, but its time doesn't count. The status can therefore
        // be open with no time_left, and callers have to allow for that.
        if (has_ended || is_before_lock) continue;
        const TimeSpan left = EventSchedule::GetTime(row.m_end_time, true) - now;
        if (!status.time_left || left < *status.time_left) status.time_left = left;
    }
    return status;
}

// After the day's last hour the offers stay for as long as any.
DateTime NextLimitShopReset(DateTime now, std::span<const int> hours) {
    // Finds the first hour strictly later than the current one, which needs the hours in ascending
    // order. With 0, 6, 12 and 18, both 12:00 and 12:59 give 18:00 of the same day.
    const auto next = std::ranges::upper_bound(hours, now.Hour());
    if (next != hours.end()) return now.Date().AddHours(*next);
    // With 18 as the last hour, 20:00 gives 18 + 6 = 24 hours after the date, which is midnight of
    // the next day. Without hours the reset is counted from now, so it moves on with each call.
    return hours.empty() ? now.AddHours(LIMIT_SHOP_HOURS) : now.Date().AddHours(hours.back() + LIMIT_SHOP_HOURS);
}

std::string GetEntranceDay(Week days) {
    if (days == Week::ALL) return EVERY_DAY;
    std::string names;
    for (const auto& [day, name] : DAY_NAMES) {
        // The names follow the table, Monday first, however the days were combined. The slash goes
        // before each name but the first, and no days at all give an empty string.
        if (HasAny(days, day)) names += (names.empty() ? "" : "/") + name();
    }
    return names;
}

}  // namespace Lobby
