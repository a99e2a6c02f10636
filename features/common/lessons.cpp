#include "features/common/lessons.h"

#include <algorithm>

#include "features/common/tutorials_done.h"
#include "state/remote_save_data.h"

namespace {

using enum GameData::TutorialType;
using enum LessonPlace;

constexpr int ANY = 1'000'000;

struct Lesson {
    LessonPlace place;
    GameData::TutorialType tutorial;
    // It is due until this one is done, from one stage to another.
    GameData::TutorialType until;
    int first_stage = 0;
    int last_stage = ANY;
};

// Of several at a place, the first that is due is meant.
constexpr Lesson LESSONS[] = {
    {TITLE, LOGIN, LOGIN},
    {TITLE, STORY_1_2, STORY_1_2},

    {LOBBY, FIRST_LOBBY, FIRST_LOBBY},
    {LOBBY, GACHA_POPUP_1_3, GACHA_POPUP_1_3},
    {LOBBY, CHAPTER, GACHA_1_3, 0, 2},
    {CHAPTER_MAP, STAGE, GACHA_1_3, 0, 2},
    {RESULT, RESULT_1_3, RESULT_1_3, 3, 3},
    {LOBBY, LOBBY_GACHA_1_3, LOBBY_GACHA_1_3},
    {PREVIEWS, GACHA_1_3, GACHA_1_3},

    {LOBBY, GACHA_POPUP_1_10, GACHA_POPUP_1_10},
    {LOBBY, CHAPTER, GACHA_1_10, 0, 3},
    {CHAPTER_MAP, STAGE_1_4, GACHA_1_10, 0, 3},
    {PARTY_EDITOR, PARTY_EDIT, PARTY_EDIT, 4, 4},
    {LOBBY, GUIDE_QUEST, GUIDE_QUEST, 4, 4},
    {LOBBY, GUIDE_NAVI, GUIDE_NAVI},
    // It has begun in the lobby, and goes on in the editor.
    {PARTY_EDITOR, GUIDE_NAVI, GUIDE_NAVI, 5, 5},

    {RESULT, RESULT_1_10, RESULT_1_10, 10, 10},
    {LOBBY, LOBBY_GACHA_1_10, LOBBY_GACHA_1_10, 10},
    {PREVIEWS, GACHA_1_10, GACHA_1_10, 10},
};

}  // namespace

std::optional<GameData::TutorialType> DueLesson(LessonPlace place, int stage) {
    const auto* due = std::ranges::find_if(LESSONS, [&](const Lesson& lesson) {
        return lesson.place == place && stage >= lesson.first_stage && stage <= lesson.last_stage &&
               !IsDone(lesson.until);
    });
    return due == std::end(LESSONS) ? std::nullopt : std::optional(due->tutorial);
}

std::optional<GameData::TutorialType> DueLesson(LessonPlace place) {
    return DueLesson(place, Player().m_dungeons.m_n_last_dungeon_stage_id);
}
