#include "features/arena/door.h"

#include "ui/dialog.h"

namespace Arenas {

Job<> PresentMatch() {
    const Job<> passed_over;
    passed_over.Finish();
    return passed_over;
}

Job<bool> Prepare() {
    Dialog::TellNotReady();
    const Job<bool> prepared;
    prepared.Finish(false);
    return prepared;
}

void RefreshTickets() {}

}  // namespace Arenas
