#include "story/door.h"

#include "ui/dialog.h"

namespace Stories {
namespace {

Job<> PassedOver() {
    const Job<> job;
    job.Finish();
    return job;
}

}  // namespace

void OpenMenu() {
    Dialog::TellNotReady();
}

void PlayTutorial(GameData::TutorialType) {
    // Passed over.
}

Job<> PlayEntryStory() {
    return PassedOver();
}

Job<> PlayManualOnce(GameData::TutorialType) {
    return PassedOver();
}

void PlayManual(GameData::TutorialType) {
    Dialog::TellNotReady();
}

}  // namespace Stories
