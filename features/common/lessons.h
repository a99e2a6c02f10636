// The lessons of the first hour, and when each is due.
#pragma once

#include <optional>

#include "data/enums.h"

// Where a lesson begins.
enum class LessonPlace { TITLE, LOBBY, CHAPTER_MAP, PARTY_EDITOR, RESULT, PREVIEWS };

// The tutorial that is due at a place, if one is. The stage is the last of the story that was cleared; in the editor
// and on the result, the one that is entered or was just played.
std::optional<GameData::TutorialType> DueLesson(LessonPlace place, int stage);
std::optional<GameData::TutorialType> DueLesson(LessonPlace place);
