#include "features/raid/door.h"

#include "ui/dialog.h"

namespace RaidScreens {

Job<bool> Prepare() {
    Dialog::TellNotReady();
    const Job<bool> prepared;
    prepared.Finish(false);
    return prepared;
}

}  // namespace RaidScreens
