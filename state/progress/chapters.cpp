/*
 * Does the arithmetic on chapter and stage ids that decides what the player may enter. For the
 * story, everything follows from one number, the last stage cleared in order, and from the fixed
 * steps between difficulties. For events it follows from the chosen schedule, whose first chapter,
 * hardest kind and furthest chapter are kept in the event state. ChooseSchedule fills these in, so
 * it has to run before the event branches of the other functions give a meaningful answer.
 */
#include "state/progress/chapters.h"

#include <algorithm>

#include "data/local_game_data.h"
#include "state/game_states.h"
#include "state/local_save_data.h"
#include "state/remote_save_data.h"

using GameData::ContentsType;

namespace Chapters {
namespace {

// Relies on the event kinds standing next to each other in the enum, from the easiest to the
// hardest.
bool IsEvent(DataDungeonType type) {
    return type >= DataDungeonType::EVENT && type <= DataDungeonType::EVENT_HELL_HARD;
}

DataDungeonType Easiest(DataDungeonType type) {
    if (type == DataDungeonType::RUNE) return type;
    return IsEvent(type) ? DataDungeonType::EVENT : DataDungeonType::NORMAL;
}

// The next stage of the story that can be played, also when that begins a difficulty; at its end the last one.
int FurthestStage() {
    constexpr int STAGES_PER_DIFFICULTY = IDS_PER_DIFFICULTY * STAGES_PER_CHAPTER;
    const int cleared = Player().m_dungeons.m_n_last_dungeon_stage_id;
    // With 20 chapters to a difficulty, stage 200 ends the first one, and (200 / 1000 + 1) * 1000
    // + 1 gives 1001, the first stage of chapter 101. Elsewhere the next id follows directly.
    const int next =
        IsLastOfDifficulty(cleared) ? (cleared / STAGES_PER_DIFFICULTY + 1) * STAGES_PER_DIFFICULTY + 1 : cleared + 1;
    return Tables().GetChapterStageData(next) ? next : cleared;
}

// The id of the last story chapter that is cleared to its end.
int FinishedChapter() {
    // The division drops a chapter that is only begun: stage 37 gives 3, stage 40 gives 4.
    return Player().m_dungeons.m_n_last_dungeon_stage_id / STAGES_PER_CHAPTER;
}

int EventChapter(DataDungeonType type) {
    return GameStates::Get().event.m_n_schedule_normal_chapter_id + DifficultyOf(type);
}

}  // namespace

ContentsType ContentOf(DataDungeonType type) {
    if (type == DataDungeonType::RUNE) return ContentsType::RUNE_DUNGEON;
    return IsEvent(type) ? ContentsType::EVENT_DUNGEON : ContentsType::CHAPTER;
}

GAME_STATE_TYPE StateOf(DataDungeonType type) {
    if (type == DataDungeonType::RUNE) return GAME_STATE_TYPE::RuneState;
    return IsEvent(type) ? GAME_STATE_TYPE::EventState : GAME_STATE_TYPE::WorldState;
}

PartyType PartyOf(GAME_STATE_TYPE state) {
    if (state == GAME_STATE_TYPE::RuneState) return PartyType::RUNE_DUNGEON;
    return state == GAME_STATE_TYPE::EventState ? PartyType::EVENT_DUNGEON : PartyType::NORMAL_DUNGEON;
}

int DifficultyOf(DataDungeonType type) {
    const int steps = NumberOf(type) - NumberOf(Easiest(type));
    // A kind outside the four steps counts as difficulty 0 instead of giving an offset that would
    // spoil the chapter ids built on it.
    return steps > 0 && steps < DIFFICULTY_COUNT ? steps : 0;
}

DataDungeonType AtDifficulty(DataDungeonType type, int difficulty) {
    return static_cast<DataDungeonType>(NumberOf(Easiest(type)) + difficulty);
}

int DifficultyCount(DataDungeonType type) {
    if (type == DataDungeonType::RUNE) return 0;
    // While the event state holds no event kind here, the full count is given.
    const DataDungeonType hardest = GameStates::Get().event.m_max_difficult_type;
    return IsEvent(type) && IsEvent(hardest) ? DifficultyOf(hardest) + 1 : DIFFICULTY_COUNT;
}

int ChaptersPerDifficulty() {
    return Tables().ConstData().dungeon_enter_limit - 1;
}

bool IsLastOfChapter(const GameStates::Dungeon& choice) {
    const auto* chapter = Tables().GetChapterMasterData(choice.m_n_current_chapter_id);
    // A chapter without a row counts as ended, so nobody steps on to a stage that can't be looked
    // up.
    return !chapter || choice.m_n_current_stage_index + 1 >= std::ssize(chapter->m_l_stage_ids);
}

bool IsLastOfDifficulty(int stage_id) {
    // The remainder removes the difficulty: with 20 chapters, stages 200 and 1200 both leave 200.
    return stage_id % (IDS_PER_DIFFICULTY * STAGES_PER_CHAPTER) == ChaptersPerDifficulty() * STAGES_PER_CHAPTER;
}

bool HasNextStage(int stage_id) {
    return !IsLastOfDifficulty(stage_id) && Tables().GetChapterStageData(stage_id + 1);
}

int ShownNumber(const GameData::JoChapterMasterRow& chapter) {
    return ContentOf(chapter.m_type) == ContentsType::CHAPTER ? chapter.m_n_id % IDS_PER_DIFFICULTY : 1;
}

void ReserveStage(int stage_id) {
    GameStates::Get().world.m_n_goto_quest_stage = std::min(stage_id, FurthestStage());
}

bool CheckGoWantChapter(DataDungeonType type) {
    if (IsEvent(type)) return GameStates::Get().event.m_n_last_event_dungeon_chapter_id >= EventChapter(type);
    const int difficulty = DifficultyOf(type);
    // A harder story difficulty needs the one before it finished. With 20 chapters, difficulty 1
    // asks for chapter 20 and difficulty 2 for chapter 120; difficulty 0 asks for chapter 1.
    return FinishedChapter() >= (difficulty == 0 ? 1 : (difficulty - 1) * IDS_PER_DIFFICULTY + ChaptersPerDifficulty());
}

int GetDungeonTypeLastChapterId(DataDungeonType type) {
    if (IsEvent(type)) return EventChapter(type);
    const int base = DifficultyOf(type) * IDS_PER_DIFFICULTY;
    const int finished = FinishedChapter();
    // With 20 chapters, difficulty 1 has base 100. Finished chapter 120 or beyond stays at 120,
    // finished chapter 20 leads to 101, the start of the new difficulty, and finished chapter 105
    // leads to 106.
    if (finished >= base + ChaptersPerDifficulty()) return base + ChaptersPerDifficulty();
    return finished % IDS_PER_DIFFICULTY == ChaptersPerDifficulty() ? base + 1 : finished + 1;
}

DataDungeonType GetDifficultyOpen(DataDungeonType type) {
    for (const DifficultyOpenData& open : LocalData().m_l_difficulty_open) {
        // An event's record counts only for the selected schedule, as several schedules share the
        // same kinds.
        const bool is_chosen = !IsEvent(type) || open.m_n_schedule_id == GameStates::Get().event.m_n_select_schedule_id;
        if (Easiest(open.m_type) == Easiest(type) && DifficultyOf(open.m_type) > 0 && is_chosen) return open.m_type;
    }
    return DataDungeonType::NONE;
}

bool CheckTodayEntrance(int chapter_id) {
    const GameData::JoChapterMasterRow* chapter = Tables().GetChapterMasterData(chapter_id);
    return chapter && HasAny(chapter->m_day_of_week, Week::ALL | UtilityTime::NowDayOfWeek());
}

bool CheckEventEntrance(bool b_include_reward_time) {
    const auto* schedule = Tables().GetChapterScheduleInfo(GameStates::Get().event.m_n_select_schedule_id);
    return schedule && schedule->CheckChapterAvailable(UtilityTime::GamedayNow(), b_include_reward_time, false, false);
}

void ChooseSchedule(int schedule_id) {
    GameStates::Event& event = GameStates::Get().event;
    const auto chapters = Tables().GetChapterMasterDataBySchedule(schedule_id);
    event.m_n_select_schedule_id = schedule_id;
    // No stage is chosen yet; -1 makes the index after it 0, the first stage.
    event.m_n_current_stage_index = -1;
    // A schedule without chapters leaves the chapter ids and the hardest kind as they were.
    if (chapters.empty()) return;
    event.m_n_schedule_normal_chapter_id = event.m_n_last_event_dungeon_chapter_id = chapters.front()->m_n_id;
    event.m_max_difficult_type = chapters.back()->m_type;
    for (const GameData::JoChapterMasterRow* chapter : chapters) {
        const ChapterInfo* progress = Player().m_dungeons.GetChapterInfo(chapter->m_n_id);
        const bool is_cleared = progress && progress->m_b_is_stage_all_clear;
        // Counts up from the first chapter, which relies on ids in a row. With ids 501 to 504 and
        // the first two cleared, it ends at 503. The hardest is not counted, or clearing all four
        // would lead to 505.
        if (is_cleared && chapter->m_type != event.m_max_difficult_type) ++event.m_n_last_event_dungeon_chapter_id;
    }
}

bool CheckHaveDungeonTypeForEvent(DataDungeonType type) {
    return Player().m_dungeons.GetChapterInfo(EventChapter(type)) != nullptr;
}

}  // namespace Chapters
