// How a stage's terms are told, in the editor's corner and in the winning condition's pop-up.
#pragma once

#include <string>
#include <vector>

#include "base/texts.h"
#include "data/tables/chapter_tables.h"
#include "platform/scene/ref.h"

class Sprite;

// So many seats or cells are taken away.
inline constexpr UiText FEWER{3104};

// How it is won, in a few words.
std::string ClearTermText(const GameData::JoChapterStageRow& stage);
// In the order dealer, tanker, supporter.
std::vector<GameData::ClassType> BarredClasses(const GameData::JoChapterStageRow& stage);
// Gives each icon one of them, and hides the rest.
void ShowBarredClasses(const std::vector<Ref<Sprite>>& icons, const GameData::JoChapterStageRow& stage);

// The manual that explains the world's current stage, or NONE.
GameData::TutorialType GetStageTutorialType();
