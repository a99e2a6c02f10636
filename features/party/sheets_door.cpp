// The part of the door that opens the pop-ups about one character.
#include "features/party/door.h"
#include "ui/dialog.h"

namespace Party {

void ShowSkills(CharRef, bool, bool) {
    Dialog::TellNotReady();
}

void ShowStats(CharRef) {
    Dialog::TellNotReady();
}

void ShowFates(CharRef) {
    Dialog::TellNotReady();
}

void PreviewAwakenings(CharRef) {
    Dialog::TellNotReady();
}

void PreviewArtifacts(CharRef) {
    Dialog::TellNotReady();
}

void ShowIllustration(int, int) {
    Dialog::TellNotReady();
}

void ShowBossIllustration(int) {
    Dialog::TellNotReady();
}

Job<int> ShowOpenedSkill(CharRef, GameData::SkillIndex) {
    Dialog::TellNotReady();
    Job<int> closed;
    closed.Finish();
    return closed;
}

}  // namespace Party
