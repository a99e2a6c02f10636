// What the other rooms may ask of stories and tutorials.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "platform/routine/routine.h"
#include "state/game_state_type.h"

namespace GameData {
enum class HardCodingGuideQuest : int32_t;
enum class TutorialType : int32_t;
}  // namespace GameData

namespace Stories {

// Opens the menu of the stories that have been told.
void OpenMenu();
// For each login: loads the tutorials, unless the first hour is behind.
void LoadTutorials();
// Starts a tutorial, which has the input from then on.
void PlayTutorial(GameData::TutorialType type);
// Ends the one that plays, if any, unsaved: the game is being left for another place.
void AbandonTutorial();

// Plays the story that is due on entering the current stage of the world or an event, if one is, and ends with it.
RoutineHandle PlayEntryStory();
// Plays those that follow a stage of the world or an event that was won, if any are due.
Routine PlayStoriesOfVictory(GAME_STATE_TYPE state);
// Shows a manual over the panel on top. The first form only if it has not been seen, which it then reports, and
// ends when the manual is closed, or at once.
RoutineHandle PlayManualOnce(GameData::TutorialType type);
void PlayManual(GameData::TutorialType type);
// For whoever comes to a content: plays its manual unless that has been seen, and then gives its guide quest's notice.
void Teach(GameData::TutorialType manual, GameData::HardCodingGuideQuest quest);

// For the story editor: plays any story; the step of the one that plays, or none; and a press of its skip button.
void PlayStory(std::string id);
std::optional<int> StoryStep();
void SkipStory();

}  // namespace Stories
