/*
 * Decides whether the story of the current stage is due, and notes it as told before playing it.
 * Both functions build the same id from the story type and the stage, and compare it with the last
 * one told or store it there. That record lies in the local save data, one for the world and one
 * for each event schedule.
 */
#include "story/scenes/stage_stories.h"

#include "base/text.h"
#include "data/local_game_data.h"
#include "state/game_states.h"
#include "state/local_save_data.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "story/scenes/story_mgr.h"

namespace {

using GAME_STATE_TYPE::EventState;
using GAME_STATE_TYPE::WorldState;

bool HasStories(GAME_STATE_TYPE state) {
    return state == WorldState || state == EventState;
}

std::string IdOf(StoryType type, GAME_STATE_TYPE state) {
    return Text::Fill("{0}:stage_{1}", type, GameStates::Get().DungeonOf(state).m_n_current_stage_id);
}

bool IsStageCleared(GAME_STATE_TYPE state) {
    const GameStates::Dungeon& dungeon = GameStates::Get().DungeonOf(state);
    DungeonProgress& progress = Player().m_dungeons;
    // The world compares stage ids, while an event compares a place within its chapter.
    if (state == WorldState) return dungeon.m_n_current_stage_id <= progress.m_n_last_dungeon_stage_id;
    const ChapterInfo* chapter = progress.GetChapterInfo(dungeon.m_n_current_chapter_id);
    // The index counts from 0: with 3 stages cleared, 0 to 2 are cleared and 3 is not. An event
    // chapter without progress counts as not cleared.
    return chapter && dungeon.m_n_current_stage_index < chapter->m_n_clear_stage_num;
}

bool IsReplayed(GAME_STATE_TYPE state) {
    return state == EventState && LocalData().m_b_replay_event_story;
}

// Each event has its own; it is empty before the first.
std::string& LastTold(GAME_STATE_TYPE state) {
    LocalSaveData& local = LocalData();
    if (state == WorldState) return local.m_last_played_dungeon_story_id;
    return local.m_d_last_played_event_dungeon_story_id[GameStates::Get().event.m_n_select_schedule_id];
}

}  // namespace

bool CheckDungeonStory(StoryType type, GAME_STATE_TYPE state) {
    if (GameStates::Get().IsTutorialPlaying() || !HasStories(state)) return false;
    const std::string id = IdOf(type, state);
    return Tables().ExistStory(id) && (IsReplayed(state) || (!IsStageCleared(state) && id != LastTold(state)));
}

RoutineHandle PlayDungeonStory(StoryType type, GAME_STATE_TYPE state) {
    if (!HasStories(state)) return StoryMgr::inst()->Play("");
    const std::string id = IdOf(type, state);
    // The replay of an old story must not make the newest due again.
    std::string& last = LastTold(state);
    // If the last one told is BATTLE_CLEAR:stage_7, a replay of the cleared stage 3 leaves it
    // there. An empty record is filled even by a replay.
    if (last.empty() || !IsReplayed(state) || !IsStageCleared(state)) last = id;
    LocalData().Save();
    return StoryMgr::inst()->Play(id);
}
