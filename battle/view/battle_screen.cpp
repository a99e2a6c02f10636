/*
 * Holds the one installed screen and lends out a shared do-nothing screen while there is none, so
 * callers need no check.
 */
#include "battle/view/battle_screen.h"

#include "platform/loop/loop.h"

namespace {

std::unique_ptr<BattleScreen> installed;

const PhaseHook FORGET(Phase::Close, [] { installed.reset(); });

}  // namespace

void BattleScreen::Install(std::unique_ptr<BattleScreen> screen) {
    installed = std::move(screen);
}

BattleScreen& BattleScreen::Get() {
    static BattleScreen none;
    return installed ? *installed : none;
}
