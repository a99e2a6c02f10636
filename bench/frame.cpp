// What a frame of 5,000 widgets costs, against what SDL needs to draw the same quads alone. Without a display it draws
// into a window that nobody sees.
#include <cstdlib>

#include <benchmark/benchmark.h>

#include "base/text.h"
#include "platform/content/template.h"
#include "platform/draw/display.h"
#include "platform/loop/loop.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/sprite.h"
#include "tests/support/paths.h"
#include "tests/support/temp_dir.h"

namespace {

constexpr int COLUMNS = 100;
constexpr int ROWS = 50;
constexpr int CHANGING = 50;
constexpr double FRAME_SECONDS = 0.02;

// A screen full of sprites, one row to a node, on one panel.
class FullScreen {
public:
    explicit FullScreen(bool headless = false) {
        // A frame that draws nothing would look very quick.
        if (!Loop::Open(
                {.headless = headless, .data_folder = m_data.Path(), .builtin_folder = BuildDir() / "share/builtin"})) {
            std::exit(EXIT_FAILURE);
        }
        std::string text = "root Root layer=UI\n  camera Camera interface\n  panel Panel\n";
        for (int row = 0; row < ROWS; ++row) {
            text += Text::Fill("    row @0,{0}\n", row * 21 - 515);
            for (int column = 0; column < COLUMNS; ++column) {
                text += Text::Fill("      star Sprite 18x18 $atl_common:star @{0},0\n", column * 19 - 940);
            }
        }
        const Ref<Node> root = Template::FromText(text)->Instantiate();
        panel = root->GetBelow<Panel>();
        view = root->GetBelow<Camera>()->GetView();
        m_sprites = root->GetAllBelow<Sprite>();
        Loop::Step(FRAME_SECONDS);
    }
    ~FullScreen() { Loop::Close(); }

    // Moves and tints some sprites all over the screen, others each time.
    void Change() {
        for (int i = 0; i < CHANGING; ++i, ++m_changes) {
            Sprite& sprite = *m_sprites[m_changes * 101 % m_sprites.size()];
            const float swing = m_changes % 7 / 7.0f;
            sprite.GetNode().SetLocalPosition({sprite.GetNode().LocalPosition().x, swing});
            sprite.SetColor({1, swing, 0.5f});
        }
    }

    Ref<Panel> panel;
    View view;

private:
    TempDir m_data;
    std::vector<Ref<Sprite>> m_sprites;
    size_t m_changes = 0;
};

void SdlAlone(benchmark::State& state) {
    FullScreen screen;
    const Mesh quads = screen.panel->MeshFor(screen.view);
    for (auto _ : state) {
        Display::Aim({0, 0, Device::ScreenWidth(), Device::ScreenHeight()});
        Canvas::Fill({0, 0, 0, 255});
        quads.Draw();
        Canvas::Present();
    }
    state.counters["quads"] = quads.Vertices().size() / 4;
}

void Frame(benchmark::State& state, bool headless, bool shown, bool changing) {
    FullScreen screen(headless);
    screen.panel->GetNode().SetActive(shown);
    for (auto _ : state) {
        if (changing) screen.Change();
        Loop::Step(FRAME_SECONDS);
    }
}

// The panel's own share of a frame: all but handing its quads to SDL.
void Placing(benchmark::State& state, void (*change)(FullScreen&)) {
    FullScreen screen(true);
    for (auto _ : state) {
        change(screen);
        benchmark::DoNotOptimize(&screen.panel->MeshFor(screen.view));
    }
}

void Fade(FullScreen& screen) {
    screen.panel->SetAlpha(screen.panel->Alpha() == 1 ? 0.5f : 1);
}

BENCHMARK(SdlAlone);
BENCHMARK_CAPTURE(Frame, FiftyChange, false, true, true);
BENCHMARK_CAPTURE(Frame, Unchanged, false, true, false);
BENCHMARK_CAPTURE(Frame, Hidden, false, false, true);
BENCHMARK_CAPTURE(Frame, Headless, true, true, true);
BENCHMARK_CAPTURE(Placing, Unchanged, [](FullScreen&) {});
BENCHMARK_CAPTURE(Placing, FiftyChange, [](FullScreen& screen) { screen.Change(); });
BENCHMARK_CAPTURE(Placing, AllChange, Fade);

}  // namespace

int main(int argc, char** argv) {
    if (!Display::IsAvailable()) setenv("SDL_VIDEODRIVER", "offscreen", false);
    setenv("SDL_AUDIODRIVER", "dummy", false);
    benchmark::Initialize(&argc, argv);
    benchmark::SetDefaultTimeUnit(benchmark::kMicrosecond);
    benchmark::RunSpecifiedBenchmarks();
}
