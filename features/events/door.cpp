#include "features/events/door.h"

#include "ui/dialog.h"

namespace Events {

void OpenQuests() {
    Dialog::TellNotReady();
}

Job<int> ShowGuideQuests() {
    const Job<int> passed_over;
    passed_over.Finish();
    return passed_over;
}

Job<int> ShowAttendance(Board, std::optional<std::vector<protos::Item>>) {
    const Job<int> passed_over;
    passed_over.Finish();
    return passed_over;
}

void OpenEventChoice() {
    Dialog::TellNotReady();
}

void OpenEvents(BannerType) {
    Dialog::TellNotReady();
}

void OpenFestival(GameData::EventSheetType) {
    Dialog::TellNotReady();
}

void OpenHotTime() {
    Dialog::TellNotReady();
}

void OpenBook() {
    Dialog::TellNotReady();
}

void OpenGuideAt(int) {
    Dialog::TellNotReady();
}

void OpenGuide() {
    Dialog::TellNotReady();
}

void OpenDungeonQuests(int) {
    Dialog::TellNotReady();
}

}  // namespace Events
