// What the editor asks of rooms that are still being built. Their own definitions overrule these.
#include "flow/door.h"
#include "ui/dialog.h"

namespace {

bool Refuse() {
    Dialog::TellNotReady();
    return false;
}

Job<bool> Refused() {
    const Job<bool> job;
    job.Finish(Refuse());
    return job;
}

}  // namespace

namespace Flow {

[[gnu::weak]] bool VerifyEnterDungeon(OnClosed) {
    return Refuse();
}
[[gnu::weak]] bool VerifyRaidTicket() {
    return Refuse();
}
[[gnu::weak]] bool CheckCrusadeDaySpan(std::function<void()>) {
    return !Refuse();
}
[[gnu::weak]] Job<bool> ContinueCrusade(std::function<void()>) {
    return Refused();
}
[[gnu::weak]] bool VerifyEnterArena() {
    return Refuse();
}
[[gnu::weak]] Job<bool> CheckTimeArenaClosed() {
    return Refused();
}
[[gnu::weak]] Job<bool> FightArenaMatch() {
    return Refused();
}

}  // namespace Flow
