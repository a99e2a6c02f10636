/*
 * Answers every call with the same not-ready notice; the arguments are ignored and the callbacks
 * never run, so a caller must not wait for them.
 */
#include "features/growth/equipment_door.h"

#include "ui/dialog.h"

namespace Growth {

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
