// Set-ups for the pop-ups about the raid's boss.
#include "features/party/door.h"
#include "tests/drive/driver.h"

namespace {

constexpr int BOSS = 5001;

}  // namespace

SET_UP(boss_skills) {
    Party::ShowSkills(MakeCharInfo(BOSS), true, true);
}

SET_UP(boss_illustration) {
    Party::ShowBossIllustration(BOSS);
}
