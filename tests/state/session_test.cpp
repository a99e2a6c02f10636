// Sessions, the two cache files, and the counters that run on the server's clock.
#include <csignal>

#include <sys/wait.h>
#include <unistd.h>

#include "base/files.h"
#include "base/record_graph.h"
#include "base/record_json.h"
#include "base/record_tools.h"
#include "battle/engine/battle_types.h"
#include "platform/native/notifier.h"
#include "protocol/deltas.h"
#include "state/local_cacher.h"
#include "tests/state/player_test.h"

namespace {

using BattleEngine::BATTLE_TYPE;
using testing::ElementsAre;

// Adds to the player's fixture a filled state, a second run of the client on the same files, and a
// way to let time pass.
class Session : public PlayerTest {
protected:
    // Something in each stored area, and an option.
    static void Play() {
        Player().m_inven_revision = 9;
        Player().wallet().SetGold(500);
        Player().inventory.Add({"GRA:1", 3});
        Player().skins.Add(501);
        // The order matters: the rune exists before the character that wears it, and the character
        // before the party it joins.
        Player().runes.AddInvenRune({.id = 40, .no = 11, .stat = protos::Rune::Stat::AP_PER, .potential = "A"});
        const CharRef wren = Player().roster.CreateCharInfo({.id = 5, .no = 1, .level = 7, .star = 2, .runes = {40}});
        Player().parties.GetPartyInfo(PartyType::NORMAL_DUNGEON).JoinParty(wren, {4, 1});
        // Puts the party into its stored form, which is what the cache file keeps.
        Player().parties.AddRemoteSaveParty(PartyType::NORMAL_DUNGEON);
        LocalData().m_b_snd_bgm = true;
        LocalData().m_n_recent_entrance_chapter_id = 2;
    }

    // A second run of the client, whose login comes before its tables.
    void ColdStart(int64_t user_id = USER_ID) {
        // LoadLocalGameData is left out here, so tests can look at the state before the tables are
        // known and load them when they wish.
        Restart();
        app = Build(MANAGERS)->Get<GlobalApp>();
        Kiln::AssetMgr::inst()->Open();
        app->Open();
        app->OpenSession(user_id);
    }

    // A negative age gives a reading from the future, as when the server's clock is ahead.
    Optional<protos::Stamina> Reading(int value, int seconds_ago) const {
        return protos::Stamina{.when = UtilityTime::curUnixTime() - seconds_ago, .val = value};
    }
    void Pass(int seconds) {
        // The server's clock and the loop move together, one second at a time, so timers see every
        // second pass.
        for (int i = 0; i < seconds; ++i) {
            now = now.AddSeconds(1);
            StepSeconds(1);
        }
    }
};

TEST_F(Session, AColdStartFindsWhatWasSaved) {
    Play();
    // A copy by value, since the restart does away with the roster it came from.
    const CharInfo wren = *Player().roster.Find(5);
    Player().m_chat_token = "chat-token";
    LocalData().m_d_last_played_event_dungeon_story_id[1] = "for this run";
    app->SaveData();
    ColdStart();
    // A pause during the patch must not spoil the files.
    app->SaveData();
    ColdStart();
    // The session was opened without tables; what depends on them is completed here.
    ASSERT_TRUE(app->LoadLocalGameData());

    EXPECT_EQ(Player().m_inven_revision, 9);
    EXPECT_EQ(Player().wallet().gold(), 500);
    EXPECT_EQ(Player().inventory.GetInvenItemAmount("GRA:1"), 3);
    EXPECT_TRUE(Player().skins.Owns(501));
    EXPECT_EQ(Player().runes.Find(40)->m_n_equip_char_inst_id, 5);
    EXPECT_EQ(Dump(*Player().roster.Find(5)), Dump(wren));
    // The file holds the parties in their stored form, so they must be rebuilt before a slot can
    // be read.
    Player().parties.ApplyRemoteParties();
    EXPECT_EQ(Player().parties.GetPartyInfo(PartyType::NORMAL_DUNGEON).GetInSlotChar(0), Player().roster.Find(5));
    EXPECT_TRUE(LocalData().m_b_snd_bgm);
    EXPECT_EQ(LocalData().m_n_recent_entrance_chapter_id, 2);
    // This and the chat token belong to one run and must not come back from the files.
    EXPECT_TRUE(LocalData().m_d_last_played_event_dungeon_story_id.empty());
    EXPECT_EQ(Player().m_chat_token, "");

    using std::filesystem::perms;
    for (const char* name : {"rsd.dat", "lsd.dat"}) {
        // The owner may read and write the files, and nobody else may do either.
        EXPECT_EQ(std::filesystem::status(data / name).permissions(), perms::owner_read | perms::owner_write);
    }
}

TEST_F(Session, OtherTablesOutdateTheListsButKeepTheParties) {
    Play();
    Player().m_gamedata_version = "older";
    app->SaveData();
    ColdStart();
    // The version can't be compared until the tables are loaded, so the old revision is still
    // there. Loading them sets it to 0 and keeps the stored party.
    EXPECT_EQ(Player().m_inven_revision, 9);
    app->LoadLocalGameData();
    EXPECT_EQ(Player().m_inven_revision, 0);
    EXPECT_EQ(Player().parties.m_l_remote_party.size(), 1u);
}

TEST_F(Session, AnotherUserKeepsOnlyTheDevicesOptionsAndTheAddresses) {
    Play();
    Player().m_server_urls.SetGameServerUrl("http://game");
    Player().m_server_urls.ChattingServerUrl = "chat";
    app->SaveData();
    app->OpenSession(USER_ID + 1);
    EXPECT_EQ(Player().roster.GetOwnCharCount(), 0);
    EXPECT_EQ(Player().m_user_info.userid, USER_ID + 1);
    // The setter adds the closing slash. The game server's address outlives the change of user,
    // the chat server's doesn't.
    EXPECT_EQ(Player().m_server_urls.GameServerUrl(), "http://game/");
    EXPECT_EQ(Player().m_server_urls.ChattingServerUrl, "");
    EXPECT_TRUE(LocalData().m_b_snd_bgm);
    EXPECT_EQ(LocalData().m_n_recent_entrance_chapter_id, -1);
}

TEST_F(Session, AnotherDeviceOrVersionStartsAfresh) {
    for (const bool is_version : {false, true}) {
        Play();
        app->SaveData();
        if (is_version) {
            --Player().m_n_version;
            --LocalData().m_n_version;
        } else {
            Player().m_device_id = LocalData().m_device_id = "elsewhere";
        }
        // Written straight to the cache with the altered device or version, in the form each file
        // has: a graph for the player, JSON for the options.
        Kiln::LocalCacher::Save("rsd.dat", ToGraph(Player()));
        Kiln::LocalCacher::Save("lsd.dat", ToJson(LocalData()));

        app->Open();
        EXPECT_FALSE(app->LoadLocalSaveData());
        // After a version change the user id is still taken over; on another device nothing is, so
        // it is 0.
        EXPECT_EQ(LocalData().m_user_id, is_version ? USER_ID : 0);
        EXPECT_FALSE(LocalData().m_b_snd_bgm);
        app->OpenSession(USER_ID);
        EXPECT_EQ(Player().m_inven_revision, 0);
    }
}

TEST_F(Session, NothingIsWrittenBeforeALoadWasTried) {
    app->Open();
    app->SaveData();
    // A save that comes before any load would put an empty state over the files, so it has to
    // write nothing.
    EXPECT_TRUE(Files::IsMissing(data / "rsd.dat") && Files::IsMissing(data / "lsd.dat"));
}

TEST_F(Session, AFileThatCantBeWrittenStaysWholeAndSparesTheOther) {
    Play();
    app->SaveData();
    Player().wallet().SetGold(1);
    LocalData().m_b_snd_efx = true;
    // A directory where the draft should go makes the writing fail before the real file is
    // touched. The old 500 gold must survive, and the options must still be saved.
    std::filesystem::create_directory(data / "rsd.dat.writing");
    app->SaveData();
    EXPECT_THAT(TakeErrors(), ElementsAre(testing::HasSubstr("Can't Save Data!!")));
    app->OpenSession(USER_ID);
    EXPECT_EQ(Player().wallet().gold(), 500);
    EXPECT_TRUE(LocalData().m_b_snd_efx);
}

TEST_F(Session, AKillDuringSavingLeavesAWholeFile) {
    // Each content is a single letter, a mebibyte long, so a file mixed from two saves or cut
    // short starts with neither.
    const std::string contents[] = {std::string(1 << 20, 'a'), std::string(1 << 20, 'b')};
    const auto is_whole = [&](const std::string& plain, std::string*) {
        return std::ranges::any_of(contents, [&](const std::string& content) { return plain.starts_with(content); });
    };
    Kiln::LocalCacher::Save("rsd.dat", contents[0]);
    const std::filesystem::path draft = data / "rsd.dat.writing";
    for (int kills = 0; kills < 10; ++kills) {
        const pid_t writer = fork();
        if (writer == 0) {
            // The child saves without end, changing the content each time, until it is killed.
            for (int save = 0;; ++save) Kiln::LocalCacher::Save("rsd.dat", contents[save % 2]);
        }
        while (Files::IsMissing(draft)) std::this_thread::yield();
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        ASSERT_TRUE(Kiln::LocalCacher::Load("rsd.dat", is_whole)) << "after kill " << kills;
        // A draft left behind would end the next round's wait before its own child had begun to
        // save.
        std::filesystem::remove(draft);
    }
}

TEST_F(Session, AFileThatIsCutOrDamagedAtAnyByteGivesOneLineAndAFreshState) {
    Play();
    app->SaveData();
    int lines = 0;
    const Log::Listener listener([&](const Log::Entry&) { ++lines; });
    const std::pair<const char*, bool (*)()> files[] = {
        {"rsd.dat", [] { return RemoteSaveData::Load(USER_ID)->m_user_info.wallet.gold() == 0; }},
        {"lsd.dat", [] { return !LocalSaveData().Load(); }}};
    for (const auto& [name, is_fresh] : files) {
        const std::string whole = Files::Read(data / name).value();
        // The undamaged file has to load first, or the loop below would prove nothing.
        ASSERT_FALSE(is_fresh());
        for (size_t at = 0; at < whole.size(); ++at) {
            std::string flipped = whole;
            flipped[at] ^= 1;
            // One copy has a single bit flipped, the other ends before this byte; at 0 that is an
            // empty file.
            for (const std::string& damaged : {flipped, whole.substr(0, at)}) {
                // Append adds to what is there, so the previous round's file has to go.
                std::filesystem::remove(data / name);
                ASSERT_FALSE(Files::Append(data / name, damaged));
                lines = 0;
                ASSERT_TRUE(is_fresh()) << name << " at " << at;
                ASSERT_EQ(lines, 1);
            }
        }
    }
}

TEST_F(Session, ACounterStartsFromTheServersValueAndTime) {
    const struct {
        int value, seconds_ago, expected, left, until_full;
    } cases[] = {{5, 650, 7, 250, 850}, {5, -30, 5, 330, 1530}, {12, 650, 12, 0, 0}, {5, 9000, 10, 300, 0}};
    // With a limit of 10 and 300 seconds a point, 650 seconds give two points and 50 towards the
    // next: 7, with 250 left, and 250 + 2 * 300 = 850 until full. A reading 30 seconds ahead waits
    // 330. A value of 12 is over the limit and stays, and 9000 seconds fill up to 10 and no
    // further.
    for (const auto& one : cases) {
        const Own::Stamina counter(Reading(one.value, one.seconds_ago), 10, 20, 300);
        EXPECT_THAT((std::array{counter.value(), counter.m_n_left_time, counter.GetFullChargeTime()}),
                    ElementsAre(one.expected, one.left, one.until_full));
    }
}

TEST_F(Session, CountersTickOnceASecondAcrossLoginsAndCatchUpAfterAPause) {
    app->RegistTicketTimers();
    // Registering twice and logging in again must not double the ticking: ten seconds take the
    // stamina from 300 to 290, not to 280.
    app->RegistTicketTimers();
    app->OpenSession(USER_ID);
    Player().stamina() = {Reading(5, 0), 10, 20, 300};
    // Five seconds short of a ticket, so the second one arrives during the ten seconds below.
    Player().m_arena_ticket = {Reading(1, 1795), 5, 20, 1800};
    Pass(10);
    EXPECT_NEAR(Player().stamina().m_n_left_time, 290, 1);
    EXPECT_EQ(Player().m_arena_ticket.value(), 2);

    Loop::Raise(AppEvent::Pause);
    now = now.AddHours(1);
    Loop::Raise(AppEvent::Resume);
    EXPECT_EQ(Player().stamina().value(), 10);
    // 1795 + 10 + 3600 = 5405 seconds hold three spans of 1800, so 1 becomes 4. The stamina would
    // gain twelve points but stops at its limit of 10.
    EXPECT_EQ(Player().m_arena_ticket.value(), 4);
}

TEST_F(Session, ALevelRaisesTheStaminaLimitOnce) {
    int notices = 0;
    StateHooks::on_level_changed.Add(app.Get(), [&] { ++notices; });
    Player().profile().level = 10;
    Player().ApplyExpDelta({.exp_after = 900, .lv_after = 11});
    EXPECT_EQ(Player().stamina().value(), 71);
    // The level is the same as before, so there is no second notice and the value stays at 71
    // despite the reading of 3, while the experience still moves on.
    Player().ApplyExpDelta({.exp_after = 950, .lv_after = 11, .stamina = Reading(3, 0)});
    EXPECT_EQ(Player().stamina().value(), 71);
    EXPECT_EQ(Player().profile().exp, 950);
    EXPECT_EQ(notices, 1);
}

TEST_F(Session, TheTicketReminderWaitsForTheLastTicket) {
    Player().m_arena_ticket = {Reading(3, 0), 5, 20, 1800};
    LocalData().ReserveTicketLocalPush(LocalPushType::ARENA_TICKET);
    // Two tickets are missing at 1800 seconds each, which makes one hour.
    EXPECT_THAT(Notifier::Scheduled(), ElementsAre(testing::Field(&LocalNotification::delay, TimeSpan::FromHours(1))));
    Player().m_arena_ticket.Add(2);
    // With all five tickets there, reserving again also has to withdraw the reminder set before.
    LocalData().ReserveTicketLocalPush(LocalPushType::ARENA_TICKET);
    EXPECT_TRUE(Notifier::Scheduled().empty());
}

TEST_F(Session, BattleOptionsHaveDefaultsAndKeepTheReasonsToStop) {
    const auto options = [](BATTLE_TYPE type) -> ChainOption& {
        // A reference into the saved options, so the assignments below change them directly.
        return LocalData().GetSavedChainState(type)->m_options;
    };
    EXPECT_EQ(NumberOf(options(BATTLE_TYPE::ARENA)), 538);
    EXPECT_EQ(NumberOf(options(BATTLE_TYPE::EXERCISE)), 1560);
    for (BATTLE_TYPE type : {BATTLE_TYPE::ARENA, BATTLE_TYPE::RUNE_DUNGEON}) {
        options(type) = ChainOption::ENTRANCE_TIME | ChainOption::MAX_COUNT;
    }
    EXPECT_EQ(NumberOf(options(BATTLE_TYPE::ARENA)), 24);
    // The two flags alone make 24. Asking for the rune dungeon's options adds 1574 in further
    // flags, the reasons to stop, while the arena's stay as they were set.
    EXPECT_EQ(NumberOf(options(BATTLE_TYPE::RUNE_DUNGEON)), 1598);
    EXPECT_FALSE(LocalData().GetSavedChainState(BATTLE_TYPE::RAID));
    EXPECT_FALSE(LocalData().GetSavedBattleStat(GAME_STATE_TYPE::StageState));
    EXPECT_EQ(LocalData().GetSavedBattleStat(GAME_STATE_TYPE::LaneBattleState)->m_n_game_speed, 2);
}

}  // namespace
