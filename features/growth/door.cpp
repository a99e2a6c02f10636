#include "features/growth/door.h"

#include "ui/dialog.h"

namespace Growth {

void LevelUp(CharRef, std::function<void()>) {
    Dialog::TellNotReady();
}

void StarUp(CharRef, std::function<void()>) {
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

}  // namespace Growth
