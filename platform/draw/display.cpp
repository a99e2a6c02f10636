#include "platform/draw/display.h"

#include <stdexcept>
#include <utility>

#include <SDL.h>

#include "base/files.h"
#include "base/log.h"
#include "platform/draw/camera.h"
#include "platform/draw/canvas.h"
#include "platform/input/input_feed.h"
#include "platform/loop/loop.h"

namespace {

constexpr int LEAST_WIDTH = 320;
constexpr int LEAST_HEIGHT = 180;

SDL_Window* window = nullptr;
// A window that nobody sees, there only to own a renderer. It is slow to make, so it outlives the layer.
bool is_window_hidden = false;
bool draws_pixels = false;
// The size that the window was last given or has last reported.
PixelRect window_area;
// Stands in for the screen while a picture of it is taken.
CanvasTexture capture_target;

PixelRect ScreenArea() {
    return {0, 0, Device::ScreenWidth(), Device::ScreenHeight()};
}

void CloseWindow() {
    if (!window) return;
    Canvas::Close();
    SDL_DestroyWindow(std::exchange(window, nullptr));
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void OpenWindow(bool hidden) {
    CloseWindow();
    is_window_hidden = hidden;
    window_area = ScreenArea();
    if (hidden) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    // Without a window nobody reads SDL's events, so it must not turn signals into them.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, hidden ? "1" : "0");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
        window = SDL_CreateWindow("Thornwake", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, window_area.width,
                                  window_area.height, hidden ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE);
    }
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    if (!window || !Canvas::Open(window))
        throw std::runtime_error(Text::Fill("Nothing can be drawn: {0}", SDL_GetError()));

    SDL_SetWindowMinimumSize(window, LEAST_WIDTH, LEAST_HEIGHT);
    Device::ReportGraphics(std::string(Canvas::DriverName()), Canvas::DriverName() == "software");
}

bool HasVisibleWindow() {
    return window && !is_window_hidden;
}

void TakeWindowEvent(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            window_area = {0, 0, event.data1, event.data2};
            return Device::SetResolution(event.data1, event.data2);
        case SDL_WINDOWEVENT_MINIMIZED: return Loop::Raise(AppEvent::Pause);
        case SDL_WINDOWEVENT_MAXIMIZED:
        case SDL_WINDOWEVENT_RESTORED: return Loop::Raise(AppEvent::Resume);
        case SDL_WINDOWEVENT_FOCUS_GAINED: return Loop::Raise(AppEvent::FocusGained);
        case SDL_WINDOWEVENT_FOCUS_LOST: return Loop::Raise(AppEvent::FocusLost);
    }
}

void TakeEvent(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT: return Loop::Quit();
        case SDL_APP_WILLENTERBACKGROUND: return Loop::Raise(AppEvent::Pause);
        case SDL_APP_DIDENTERFOREGROUND: return Loop::Raise(AppEvent::Resume);
        case SDL_WINDOWEVENT: TakeWindowEvent(event.window);
    }
    InputFeed::TakeSdlEvent(event);
}

void DrawScreen() {
    Display::Aim(ScreenArea());
    Canvas::Fill({0, 0, 0, 255});
    Camera::DrawAll(true);
}

void Open() {
    if (Device::IsHeadless()) return;
    OpenWindow(false);
    draws_pixels = true;
}

void TakeEvents() {
    if (!HasVisibleWindow()) return;
    if (window_area != ScreenArea()) {
        window_area = ScreenArea();
        SDL_SetWindowSize(window, window_area.width, window_area.height);
    }
    for (SDL_Event event; SDL_PollEvent(&event);) TakeEvent(event);
}

void DrawFrame() {
    if (!HasVisibleWindow()) return Camera::DrawAll(false);
    DrawScreen();
    Display::Aim(ScreenArea());
    Canvas::Present();
}

void Close() {
    draws_pixels = false;
    if (HasVisibleWindow()) CloseWindow();
}

const PhaseHook OPEN(Phase::Open, Open);
const PhaseHook EVENTS(Phase::Events, TakeEvents);
const PhaseHook DRAW(Phase::Draw, DrawFrame);
const PhaseHook CLOSE(Phase::Close, Close);

}  // namespace

namespace Display {

bool DrawsPixels() {
    return draws_pixels;
}

void WantPixels() {
    if (!window) OpenWindow(true);
    draws_pixels = true;
}

Image Capture() {
    WantPixels();
    const PixelRect area = ScreenArea();
    capture_target = CanvasTexture(area.width, area.height);
    DrawScreen();
    const CanvasTexture drawn = std::move(capture_target);
    return Canvas::Read(drawn, area.width, area.height);
}

bool SaveScreenshot(const std::filesystem::path& file) {
    const std::error_code error = Files::Write(file, Capture().ToPng());
    if (error) Log::Error("The screenshot {0} can't be written: {1}", file.string(), error.message());
    return !error;
}

void Aim(PixelRect area) {
    Canvas::Aim(capture_target ? &capture_target : nullptr, area);
}

}  // namespace Display
