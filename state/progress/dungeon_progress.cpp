/*
 * Keeps the player's progress by chapter and by event schedule, and updates it from what the
 * server reports. A quest delta first adds its counts, creating records where needed, then marks
 * the cleared quests, and last recomputes the flag for waiting rewards. Both maps keep their
 * elements in place when others are added, but quest records sit in a vector, so a pointer from
 * FindQuest is good only until the next one is added.
 */
#include "state/progress/dungeon_progress.h"

#include <algorithm>

#include "base/log.h"
#include "base/numbers.h"
#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "protocol/dungeon.h"
#include "state/present.h"
#include "state/progress/quests.h"

using namespace GameData;

namespace {

constexpr std::pair<int, std::string_view> NUMERALS[] = {{10, "X"}, {9, "IX"}, {5, "V"}, {4, "IV"}, {1, "I"}};

}  // namespace

void ChapterInfo::UpdateStarCount(int stage_idx, int star_count) {
    int& stars = m_arr_star_count_each_stage.at(stage_idx);
    // The total grows by the difference alone: going from 1 star to 3 adds 2. An equal or lower
    // result changes nothing.
    if (star_count > stars) m_n_total_star_count += star_count - std::exchange(stars, star_count);
}

QuestEventDungeon* EventDungeonInfo::FindQuest(int quest_id) {
    const auto quest = std::ranges::find(m_l_quest, quest_id, &QuestEventDungeon::m_n_id);
    return quest == m_l_quest.end() ? nullptr : &*quest;
}

bool EventDungeonInfo::CheckQuestReddot() const {
    return std::ranges::any_of(m_l_quest, [](const auto& quest) { return quest.m_b_cleared && !quest.m_b_rewarded; });
}

ChapterInfo* DungeonProgress::GetChapterInfo(int n_chapter_id) {
    const auto chapter = m_d_dungeon_infos.find(n_chapter_id);
    return chapter == m_d_dungeon_infos.end() ? nullptr : &chapter->second;
}

ChapterInfo* DungeonProgress::CreateChapterInfo(int n_chapter_id) {
    const JoChapterMasterRow* row = Tables().GetChapterMasterData(n_chapter_id);
    if (!row) {
        Log::Error("There is no chapter {0}", n_chapter_id);
        return nullptr;
    }
    ChapterInfo& chapter = m_d_dungeon_infos[n_chapter_id];
    // Assigns over a record that already exists, so its progress is reset while its address stays.
    chapter = {.m_n_id = n_chapter_id, .m_arr_star_count_each_stage = std::vector<int>(row->m_l_stage_ids.size())};
    return &chapter;
}

EventDungeonInfo& DungeonProgress::GetEventDungeonInfo(int n_schedule_id) {
    return m_d_event_dungeon_infos[n_schedule_id];
}

void DungeonProgress::RefreshDungeonQuestReddot() {
    m_b_event_quest_reddot =
        std::ranges::any_of(m_d_event_dungeon_infos, [](const auto& entry) { return entry.second.CheckQuestReddot(); });
}

void DungeonProgress::ApplyEventDungeonQuestDelta(const protos::DungeonQuestDelta& delta) {
    EventDungeonInfo& dungeon = GetEventDungeonInfo(delta.schedule_id);
    for (const protos::DungeonQuestCount& deed : delta.counts) {
        for (const QuestData& row : Tables().GetEventDungeonQuestData(delta.schedule_id)) {
            // One deed may count for several quests, as each row with this clear term takes it.
            if (row.m_clear_term != deed.id) continue;
            QuestEventDungeon* quest = dungeon.FindQuest(row.m_n_id);
            if (!quest) quest = &dungeon.m_l_quest.emplace_back(QuestEventDungeon{row.m_n_id});
            quest->m_n_count = WrapAdd(quest->m_n_count, deed.count);
        }
    }
    for (const int id : delta.cleared) {
        QuestEventDungeon* quest = dungeon.FindQuest(id);
        // A cleared quest without a record is passed over without a notice, so the counts above
        // must be applied first.
        if (!quest) continue;
        quest->m_b_cleared = true;
        ShowQuestNoticeMsg(id, QuestType::EVENT);
    }
    // Has to follow the loop, because the flag depends on which quests are cleared.
    RefreshDungeonQuestReddot();
}

bool CheckEventDungeonEmpty() {
    return std::ranges::none_of(Tables().m_chapter_schedule.Rows(), [](const JoChapterScheduleRow& schedule) {
        return schedule.CheckChapterAvailable(UtilityTime::GamedayNow(), true, true, false);
    });
}

std::string ConvertNumToRome(int n_chpt_idx) {
    std::string text;
    for (const auto& [value, numeral] : NUMERALS) {
        // Takes the largest value that still fits, again and again: 8 becomes V, I, I, I, and 14
        // becomes X, IV. Having 9 and 4 in the list avoids four equal signs in a row. Zero or less
        // gives an empty text.
        for (; n_chpt_idx >= value; n_chpt_idx -= value) text += numeral;
    }
    return text;
}
