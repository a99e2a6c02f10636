#include "features/crusade/door.h"

#include "ui/dialog.h"

namespace CrusadeScreens {

Job<bool> Prepare() {
    Dialog::TellNotReady();
    const Job<bool> prepared;
    prepared.Finish(false);
    return prepared;
}

void UpdateView() {}

void UpdateUserParty() {}

void NextProcess(bool, const Optional<protos::InventoryDelta>&) {}

}  // namespace CrusadeScreens
