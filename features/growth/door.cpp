#include "features/growth/door.h"

#include "ui/dialog.h"

namespace Growth {

void LevelUp(CharRef, std::function<void()>) {
    Dialog::TellNotReady();
}

void StarUp(CharRef, std::function<void()>) {
    Dialog::TellNotReady();
}

void OpenCombine() {
    Dialog::TellNotReady();
}

void ShowRuneDrops(const std::vector<GameData::RuneCategory>&) {
    Dialog::TellNotReady();
}

void LevelUpEach(std::vector<int64_t>, std::function<void()>) {
    Dialog::TellNotReady();
}

void StarUpEach(std::vector<int64_t>, std::function<void()>) {
    Dialog::TellNotReady();
}

void GrowArtifact(CharRef, GameData::ArtifactType, Gain, std::function<void()>) {
    Dialog::TellNotReady();
}

void FuseArtifact(CharRef, GameData::ArtifactType, std::function<void()>) {
    Dialog::TellNotReady();
}

void GrowRune(CharRef, int, Gain, std::function<void()>) {
    Dialog::TellNotReady();
}

void EquipRune(CharRef, int, std::function<void()>, std::function<void(int)>) {
    Dialog::TellNotReady();
}

void ShowRuneSets() {
    Dialog::TellNotReady();
}

}  // namespace Growth
