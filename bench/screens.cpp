// What the whole client costs a player: its frames against SDL's share of them, a long list against a short one, and
// its memory after hours of play against that after minutes. Without a display it draws into a window that nobody sees.
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <fstream>
#include <string>
#include <utility>

#include "base/text.h"
#include "battle/view/figure/m_char_mgr.h"
#include "platform/draw/canvas.h"
#include "platform/draw/display.h"
#include "platform/loop/loop.h"
#include "state/global_app.h"
#include "tests/drive/driver.h"
#include "tests/drive/eyes.h"
#include "tests/drive/script.h"
#include "ui/panel_type.h"
#include "ui/panels.h"
#include "ui/widgets/ui_custom_wrap.h"

namespace {

constexpr double FRAME_SECONDS = 0.02;
constexpr int FRAMES = 100;
constexpr int REPEATS = 8;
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
    "tap btn_explore",
    "tap btn_gacha \n tap btn_arm_summons",
    "tap btn_pact",
    "tap btn_image_battle \n tap btn_raid",
    "tap btn_image_battle \n tap btn_crusade",
    "tap btn_guild",
    "tap btn_mail",
    "tap btn_user_info",
    "tap btn_info \n tap btn_story",
    "tap btn_info \n tap btn_book",
};

constexpr std::string_view ONTO_STAGE = R"(
    server have STAMINA:0 200
    tap btn_image_adventure
    tap btn_chapter_select
    tap "The Hollow Wood"
    tap grp_stage_0/*/btn_stage)";

constexpr std::string_view INTO_ARENA = R"(
    server arena-opponent Nightjar
    tap btn_image_arena
    tap btn_defence_party_edit
    back
    tap btn_matching
    tap btn_easy_set within 30
    hastily tap btn_type_1
    hastily expect node grp_auto_enemy within 60)";

// Times are those of the processors, which other programs disturb little. SDL may draw on threads of its own.
enum Counted : clockid_t { WITH_DRAWING = CLOCK_PROCESS_CPUTIME_ID, GAME_THREAD = CLOCK_THREAD_CPUTIME_ID };

double Milliseconds(Counted counted) {
    timespec time;
    clock_gettime(counted, &time);
    return time.tv_sec * 1e3 + time.tv_nsec / 1e6;
}

double MillisecondsOf(const auto& work, Counted counted = WITH_DRAWING) {
    const double start = Milliseconds(counted);
    work();
    return Milliseconds(counted) - start;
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
}

// The renderer works behind our back. Reading what was drawn last waits until it has done all.
void AwaitRenderer() {
    const CanvasTexture dot(1, 1);
    Canvas::Aim(&dot, {0, 0, 1, 1});
    Canvas::Fill({0, 0, 0, 255});
    Canvas::Read(dot, 1, 1);
    Canvas::Aim(nullptr, {0, 0, 1, 1});
}

// Frames in turn: one is timed, and the next is recorded and then drawn again by SDL alone.
void CompareWithSdl(const char* name) {
    double ours = 0;
    double alone = 0;
    for (int i = 0; i < FRAMES; ++i) {
        ours += MillisecondsOf([] {
            Loop::Step(FRAME_SECONDS);
            AwaitRenderer();
        });
        Canvas::Tape tape;
        Canvas::Record(&tape);
        Loop::Step(FRAME_SECONDS);
        Canvas::Record(nullptr);
        AwaitRenderer();
        alone += MillisecondsOf([&] {
            for (const auto& call : tape) call();
            Canvas::Present();
            AwaitRenderer();
        });
    }
    Print(name, ours / FRAMES, alone / FRAMES, "ms a frame");
}

void MeasureFrames() {
    Driver player({.has_window = true});
    // Frames that nobody sees would otherwise pile up in the renderer.
    player.on_frame.Add(AwaitRenderer);
    player.Enter("veteran");
    CompareWithSdl("lobby_frame");
    player.Play(INTO_ARENA);
    if (MCharMgr::inst()->ActiveChars().size() != 14) throw StepFailure("the battle is not one of seven against seven");
    GlobalApp::inst()->SetSettinsByDeviceQuality(DeviceQality::MIDDLE, false);
    CompareWithSdl("battle_frame");
    GlobalApp::inst()->SetSettinsByDeviceQuality(DeviceQality::HIGH, false);
    CompareWithSdl("battle_frame_with_finishing_touches");
}

// Without a window, since drawing would hide our own share. Each frame brings a new row into view.
double ScrolledFrame(int runes) {
    Driver player;
    player.Enter("veteran");
    player.Play(Text::Fill("server give RUNE:11 {0} \n restart", runes));
    player.Play("tap btn_inventory \n tap btn_rune \n tap rdb_rune");
    const Ref<UICustomWrap> list = std::ranges::max(Eyes::AllLive<UICustomWrap>(), {}, &UICustomWrap::WrapDataCount);
    const int rows = list->WrapDataCount() - list->viewMinItemCount();
    const int frames = 30 * FRAMES;
    const auto scroll = [&] {
        for (int i = 0; i < frames; ++i) {
            list->JumpToIndex(std::abs(i % (2 * rows) - rows));
            Loop::Step(FRAME_SECONDS);
        }
    };
    double best = MillisecondsOf(scroll);
    for (int i = 0; i < REPEATS; ++i) best = std::min(best, MillisecondsOf(scroll));
    return 1000 * best / frames;
}

// The crusade wants a defence party, which the first visit to the arena uploads. Battles bring companions, for whom
// there is to be room to the end.
void EnterEverywhere(Driver& player) {
    player.Play("account veteran \n tap btn_image_arena \n server character-room 15 \n restart");
}

void GoHome(Driver& player) {
    for (int tries = 0; CurrentPanelType() != GAME_PANEL_TYPE::LOBBY && tries < 5; ++tries) player.Play("back");
    player.Play("expect panel LOBBY");
}

// The longest frame on the game thread since it was last asked.
class FrameWatch {
public:
    FrameWatch(Driver& player, bool has_window) {
        player.on_frame.Add([this, has_window] {
            if (m_last > 0) m_longest = std::max(m_longest, Milliseconds(GAME_THREAD) - m_last);
            if (has_window) AwaitRenderer();
            m_last = Milliseconds(GAME_THREAD);
        });
    }

    double Take() {
        m_last = 0;
        return std::exchange(m_longest, 0);
    }

private:
    double m_last = 0;
    double m_longest = 0;
};

void PrintLongest(FrameWatch& watch, std::string_view moment) {
    std::printf("    %5.1f ms: %s\n", watch.Take(), std::string(moment).c_str());
}

// Each screen is opened for the first time. Without a window that is our own work alone; in one, SDL's and its driver's
// share comes on top.
void MeasureOpenings(bool has_window) {
    Driver player({.has_window = has_window});
    FrameWatch watch(player, has_window);
    EnterEverywhere(player);
    std::printf("from a warm start to the lobby: %.0f ms\n", MillisecondsOf([&] { player.Restart(); }, GAME_THREAD));

    std::printf("the longest frame%s on the way to\n", has_window ? ", drawn," : "");
    watch.Take();
    for (const std::string_view way : WAYS) {
        player.Play(way);
        PrintLongest(watch, NameOf(CurrentPanelType()));
        GoHome(player);
        watch.Take();
    }
    player.Play(INTO_ARENA);
    PrintLongest(watch, "a battle");
    player.Play("wait 40");
    PrintLongest(watch, "the end of its first 40 seconds");
}

// A tap chooses the stage, unless it is the chosen one. From the second time on the party is seated.
void PlayStage(Driver& player, bool is_first) {
    player.Play(ONTO_STAGE);
    if (CurrentPanelType() == GAME_PANEL_TYPE::CHAPTER_MAP) player.Play("tap btn_entrance");
    if (CurrentPanelType() == GAME_PANEL_TYPE::WINNING_CONDITION) player.Play("tap btn_confirm");
    if (is_first) player.Play("tap btn_easy_set");
    player.Play("tap btn_type_0 \n expect panel STAGE_BATTLE within 30 \n expect no panel STAGE_BATTLE within 600");
    player.Play("confirm");
}

void MeasureMemory(int rounds) {
    Driver player;
    EnterEverywhere(player);
    double warm = 0;
    for (int round = 1; round <= rounds; ++round) {
        for (const std::string_view way : WAYS) {
            player.Play(way);
            GoHome(player);
        }
        PlayStage(player, round == 1);
        GoHome(player);
        if (round <= WARM_ROUNDS) warm = Megabytes("VmRSS:");
    }
    Print("memory_growth", Megabytes("VmRSS:"), warm, "MB");
}

}  // namespace

// An argument gives another number of rounds for the memory than 200.
int main(int argc, char** argv) try {
    if (!Display::IsAvailable()) setenv("SDL_VIDEODRIVER", "offscreen", false);
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    setenv("SDL_AUDIODRIVER", "dummy", false);
    MeasureOpenings(false);
    MeasureMemory(argc > 1 ? std::atoi(argv[1]) : 200);
    std::printf("peak memory, with the stand-in and without drawing: %.0f MB\n", Megabytes("VmHWM:"));
    const double few = ScrolledFrame(50);
    Print("long_list", ScrolledFrame(5000), few, "microseconds a frame");
    MeasureOpenings(true);
    MeasureFrames();
    std::printf("peak memory, with the renderer's too: %.0f MB\n", Megabytes("VmHWM:"));
} catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return EXIT_FAILURE;
}
