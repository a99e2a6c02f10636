// The fixture for tests of the player's state.
#pragma once

#include <gmock/gmock.h>

#include "base/server_clock.h"
#include "base/utility_time.h"
#include "core/assets/asset_mgr.h"
#include "data/local_game_data.h"
#include "state/global_app.h"
#include "state/hooks.h"
#include "state/remote_save_data.h"
#include "tests/support/platform_test.h"

// A player who has just logged in and owns nothing, the sample world's tables, and a clock that stands still.
class PlayerTest : public PlatformTest {
protected:
    static constexpr int64_t USER_ID = 77;
    static constexpr char MANAGERS[] = "all AssetMgr LocaleMgr NotificationMgr PoolMgr ScheduleMgr SoundMgr GlobalApp";

    PlayerTest() {
        ServerClock::Reset([this] { return now; });
        for (const char* name : {"Android.dna", "dat_game.bndl", "dat_locale.bndl", "dat_slang.bndl"}) {
            std::filesystem::copy(BuildDir() / "share/bundles" / name, data.Path());
        }
        Kiln::AssetMgr::inst()->Open();
        app->Open();
        app->LoadLocalGameData();
        app->OpenSession(USER_ID);
    }
    ~PlayerTest() override { ServerClock::Reset(); }

    // Gives the player a character.
    static CharRef Gain(int char_no, int64_t inst_id, int level = 1) {
        return Player().roster.CreateCharInfo(char_no, inst_id, false, level, 0);
    }

    // Server time: a Wednesday noon. Tests move it.
    DateTime now{2024, 3, 6, 12};
    Ref<GlobalApp> app = Build(MANAGERS)->Get<GlobalApp>();
};
