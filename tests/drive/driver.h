// The real client, without a window, against the stand-in in the same process, on a stepped clock.
#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "base/locale_data.h"
#include "base/registry.h"
#include "platform/input/key.h"
#include "standin/patch_server.h"
#include "tests/drive/eyes.h"
#include "tests/support/game/local_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_dir.h"
#include "ui/panel_kind.h"

// A player for journeys, and the fixture of C++ tests that need the whole client. What can't be done raises a
// StepFailure. There is one at a time.
//
//     Driver player;
//     player.Play("account veteran \n tap btn_mail");
//     EXPECT_EQ(Player().m_mail...);
//     player.Finish();
class Driver {
public:
    struct Setup {
        uint32_t seed = 1;
        Kiln::LANG language = Kiln::LANG::eng;
        // Where pictures go. Each kind of panel leaves one when it first comes to rest. Without a folder nothing is
        // drawn, which is much quicker.
        std::filesystem::path out = {};
        int screen_width = 1280;
        int screen_height = 720;
        // Every frame is drawn into a window, as for a player.
        bool has_window = false;
    };

    // A patched one has all its data, and its player has agreed to the terms.
    enum class Installation { FRESH, PATCHED };

    Driver() : Driver(Setup{}) {}
    explicit Driver(Setup setup);
    ~Driver();

    // Does the steps of a script; README.md beside this file has the verbs.
    void Play(std::string_view script);
    // The checks with which every journey ends.
    void Finish();

    // Starts the client for a player who begins with a named account, and goes as far as the lobby.
    void Enter(const std::string& account);
    // Quits, starts again on the same data folder, and goes as far as the lobby.
    void Restart();
    // Starts it in a scene of the tools. A restart then leads there again.
    void EnterScene(const std::string& name, Installation installation);
    // The steps of the first two: a new data folder and a new account; a start, up to the logo's end; the taps from the
    // login or the title to the lobby.
    void Install(const std::string& account, Installation installation);
    void Start();
    void GoToLobby();
    const TempDir& DataFolder() const { return m_data.value(); }

    // Runs so many seconds, whatever happens in them.
    void Run(double seconds);
    // Runs until something holds; false when it doesn't within so many seconds.
    bool RunUntil(const std::function<bool()>& holds, double seconds);
    // Runs until the client is ready for the player again.
    void Settle();
    // Whether it takes input and waits for nothing.
    bool IsReady() const;

    // The finger, at points of the screen. Each takes a frame.
    void Press(Vec2 point);
    void MoveTo(Vec2 point);
    void Lift();
    // Presses a key and lets it go.
    void Strike(Key key);

    // Lets the next request to a path fail, and excuses what the client logs of it.
    void Fail(const std::string& path, const std::string& how);
    // From now on about one in so many requests of the game fails, in one way or another.
    void FailAtRandom(int one_in);
    // From now on the game's replies take up to so many seconds, and most of them less than half of that.
    void DelayAtRandom(double seconds);
    // Takes the logged errors that hold a text, and tells whether there was one.
    bool TakeErrors(std::string_view part);
    // How often a server was asked for a path since the account was chosen.
    int TimesSent(std::string_view path);

    void SavePicture(const std::filesystem::path& file) const;
    // The panels that are open, what can be tapped, and the texts shown.
    std::string Look() const;
    const std::set<GAME_PANEL_TYPE>& PanelsSeen() const { return m_panels_seen; }
    // Looks for texts that are missing or cut, as it does whenever the client has settled.
    void NoteTexts();
    // Raises what has gone wrong so far: an error that nothing explains, or a text that is missing or cut.
    void CheckSoFar();
    // Raises where the client's goods differ from the server's, unless it knows that it may have missed a change.
    void CompareSides();

    // The machine's own network is out of reach: whatever no server below answers fails at once.
    LocalServer elsewhere{"http", [](auto&) { return LocalReply{.response = {}, .is_cut = true}; }};
    LocalGame local;
    PatchServer patch;
    // The client has been started, and has not had its first frame.
    HandlerList<> on_launch;
    // A frame has ended.
    HandlerList<> on_frame;

private:
    void Frame();
    void Launch();
    void Quit();
    void NotePanel();

    Setup m_setup;
    InProcess m_patch_link;
    LogCapture m_log;
    std::optional<TempDir> m_data;
    Installation m_installation = Installation::PATCHED;
    std::string m_scene;
    bool m_is_running = false;
    bool m_is_entering = false;
    std::optional<Vec2> m_finger;
    std::vector<std::string> m_sent;
    std::set<std::string> m_failed_paths;
    std::set<std::string> m_bad_texts;
    std::set<GAME_PANEL_TYPE> m_panels_seen;
};

// Defines what the verb `open NAME` does, for a panel that no tap leads to. It stands in a source file of
// tests/journeys/.
//
//     SET_UP(stat_help) { ShowPopUp<HelpPanel>(); }
#define SET_UP(name)                                                        \
    static void SetUp_##name(Driver&);                                      \
    static const bool IS_SET_UP_##name = SetUps().Add(#name, SetUp_##name); \
    static void SetUp_##name([[maybe_unused]] Driver& driver)

Registry<void (*)(Driver&)>& SetUps();
