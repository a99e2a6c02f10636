// What the whole client costs a player: its frames against SDL's share of them, a long list against a short one, and
// its memory after hours of play against that after minutes. Without a display it draws into a window that nobody sees.
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <string>

#include "base/text.h"
#include "battle/view/figure/m_char_mgr.h"
#include "platform/draw/canvas.h"
#include "platform/draw/display.h"
#include "platform/loop/loop.h"
#include "tests/drive/driver.h"
#include "tests/drive/eyes.h"
#include "tests/drive/script.h"
#include "ui/panels.h"
#include "ui/widgets/ui_custom_wrap.h"

namespace {

constexpr double FRAME_SECONDS = 0.02;
constexpr int FRAMES = 300;
constexpr int WARM_ROUNDS = 10;

// From the lobby to each full screen. The back key leads home from all of them.
constexpr std::string_view WAYS[] = {
    "tap btn_image_adventure",
    "tap btn_image_arena",
    "tap btn_team_edit",
    "tap btn_team_edit \n tap btn_char",
    "tap btn_inventory \n tap btn_material",
    "tap btn_inventory \n tap btn_rune",
    "tap btn_inventory \n tap btn_combine",
    "tap btn_gacha \n tap btn_summons",
    "tap btn_gacha \n tap btn_wpn_summons",
    "tap btn_shop \n tap btn_dia",
    "tap btn_shop \n tap btn_limited",
    "tap btn_quest",
    "tap btn_info \n tap btn_book",
};

constexpr std::string_view INTO_STAGE = R"(
    server have STAMINA:0 200
    tap btn_image_adventure
    tap btn_chapter_select
    tap "The Hollow Wood"
    tap grp_stage_0/*/btn_stage
    tap btn_confirm
    tap btn_easy_set
    tap btn_type_0)";

constexpr std::string_view INTO_ARENA = R"(
    server arena-opponent Nightjar
    tap btn_image_arena
    tap btn_defence_party_edit
    back
    tap btn_matching
    tap btn_easy_set within 30
    hastily tap btn_type_1
    hastily expect node grp_auto_enemy within 60)";

double MillisecondsOf(const auto& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// A figure of /proc/self/status.
double Megabytes(std::string_view name) {
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;) {
        if (double kilobytes = 0; word == name && status >> kilobytes) return kilobytes / 1024;
    }
    return 0;
}

void Print(const char* name, double ours, double theirs, const char* unit) {
    std::printf("%s: %.2f\n    %.2f %s against %.2f\n", name, ours / theirs, ours, unit, theirs);
    std::fflush(stdout);
}

// Frames in turn: one is timed, and the next is recorded and then drawn again by SDL alone.
void CompareWithSdl(const char* name) {
    double ours = 0;
    double alone = 0;
    for (int i = 0; i < FRAMES; ++i) {
        ours += MillisecondsOf([] { Loop::Step(FRAME_SECONDS); });
        Canvas::Tape tape;
        Canvas::Record(&tape);
        Loop::Step(FRAME_SECONDS);
        Canvas::Record(nullptr);
        alone += MillisecondsOf([&] {
            for (const auto& call : tape) call();
            Canvas::Present();
        });
    }
    Print(name, ours / FRAMES, alone / FRAMES, "ms a frame");
}

void MeasureFrames() {
    Driver player({.has_window = true});
    player.Enter("veteran");
    CompareWithSdl("lobby_frame");
    player.Play(INTO_ARENA);
    if (MCharMgr::inst()->ActiveChars().size() != 14) throw StepFailure("the battle is not one of seven against seven");
    CompareWithSdl("battle_frame");
}

// Without a window, since drawing would hide our own share. Each frame brings a new row into view.
double ScrolledFrame(int runes) {
    Driver player({.wants_pixels = true});
    player.Enter("veteran");
    player.Play(Text::Fill("server give RUNE:11 {0} \n restart", runes));
    player.Play("tap btn_inventory \n tap btn_rune \n tap rdb_rune");
    const Ref<UICustomWrap> list = std::ranges::max(Eyes::AllLive<UICustomWrap>(), {}, &UICustomWrap::WrapDataCount);
    const int rows = list->WrapDataCount() - list->viewMinItemCount();
    const int frames = 10 * FRAMES;
    return MillisecondsOf([&] {
               for (int i = 0; i < frames; ++i) {
                   list->JumpToIndex(std::abs(i % (2 * rows) - rows));
                   Loop::Step(FRAME_SECONDS);
               }
           }) /
           frames;
}

void GoHome(Driver& player) {
    for (int tries = 0; CurrentPanelType() != GAME_PANEL_TYPE::LOBBY && tries < 5; ++tries) player.Play("back");
    player.Play("expect panel LOBBY");
}

// The first time, and then as a player meets it again.
void MeasureOpenings() {
    Driver player({.wants_pixels = true});
    player.Enter("veteran");
    std::printf("from a warm start to the lobby: %.0f ms\n", MillisecondsOf([&] { player.Restart(); }));

    double longest = 0;
    player.on_frame.Add([&](double milliseconds) { longest = std::max(longest, milliseconds); });
    for (const std::string_view way : WAYS) {
        longest = 0;
        player.Play(way);
        std::printf("longest frame on the way to %s: %.1f ms\n", std::string(NameOf(CurrentPanelType())).c_str(),
                    longest);
        GoHome(player);
    }
}

void MeasureMemory(int rounds) {
    Driver player({.wants_pixels = true});
    player.Enter("veteran");
    double warm = 0;
    for (int round = 1; round <= rounds; ++round) {
        for (const std::string_view way : WAYS) {
            player.Play(way);
            GoHome(player);
        }
        player.Play(INTO_STAGE);
        player.Play("expect no panel PARTY_EDIT within 30 \n expect no panel STAGE_BATTLE within 600");
        GoHome(player);
        if (round == WARM_ROUNDS) warm = Megabytes("VmRSS:");
    }
    Print("memory_growth", Megabytes("VmRSS:"), warm, "MB");
}

}  // namespace

// An argument gives another number of rounds for the memory than 200.
int main(int argc, char** argv) try {
    if (!Display::IsAvailable()) setenv("SDL_VIDEODRIVER", "offscreen", false);
    setenv("SDL_AUDIODRIVER", "dummy", false);
    MeasureFrames();
    MeasureOpenings();
    MeasureMemory(argc > 1 ? std::atoi(argv[1]) : 200);
    std::printf("peak memory, with the stand-in: %.0f MB\n", Megabytes("VmHWM:"));
    const double few = ScrolledFrame(50);
    Print("long_list", ScrolledFrame(5000), few, "ms a frame");
} catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return EXIT_FAILURE;
}
