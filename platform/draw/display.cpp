#include "platform/draw/display.h"

#include <cstdlib>
#include <stdexcept>
#include <utility>
#include <vector>

#include <SDL.h>
#include <SDL_opengl.h>
#include <dlfcn.h>

#include "base/files.h"
#include "base/log.h"
#include "platform/debug/debug_view.h"
#include "platform/draw/camera.h"
#include "platform/draw/canvas.h"
#include "platform/input/input_feed.h"
#include "platform/loop/loop.h"

namespace {

// It draws with OpenGL where Mesa is installed, also without a graphics card, and else with SDL's own coarser code.
constexpr std::string_view UNSEEN_DRIVER = "offscreen";
constexpr int LEAST_WIDTH = 320;
constexpr int LEAST_HEIGHT = 180;

// Graphics drivers are slow to load and don't unload cleanly, so the window lasts as long as the process. Without a
// display it is never shown, and only there to own the renderer.
SDL_Window* window = nullptr;
bool is_shown = false;
bool draws_pixels = false;
// The size that the window was last given or has last reported.
PixelRect window_area;
// Stands in for the screen while a picture of it is taken.
CanvasTexture capture_target;

PixelRect ScreenArea() {
    return {0, 0, Device::ScreenWidth(), Device::ScreenHeight()};
}

// The graphics card, or what stands in for it.
std::string GraphicsName() {
    const auto get_string = reinterpret_cast<decltype(&glGetString)>(SDL_GL_GetProcAddress("glGetString"));
    const GLubyte* name = get_string ? get_string(GL_RENDERER) : nullptr;
    return name ? reinterpret_cast<const char*>(name) : std::string(Canvas::DriverName());
}

void MakeWindow() {
    if (window) return;
    if (Device::IsHeadless()) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, UNSEEN_DRIVER.data(), SDL_HINT_OVERRIDE);
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    window_area = ScreenArea();
    SDL_Window* made = nullptr;
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
        made = SDL_CreateWindow("Thornwake", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, window_area.width,
                                window_area.height, SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE);
    }
    if (!made || !Canvas::Open(made)) throw std::runtime_error(Text::Fill("Nothing can be drawn: {0}", SDL_GetError()));

    window = made;
    SDL_SetWindowMinimumSize(window, LEAST_WIDTH, LEAST_HEIGHT);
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
        case SDL_WINDOWEVENT: return TakeWindowEvent(event.window);
    }
}

void DrawScreen() {
    Display::Aim(ScreenArea());
    Canvas::Fill({0, 0, 0, 255});
    Camera::DrawAll(true);
    PaintDebugViews();
}

// When the X server goes away, its library ends the process as soon as this returns.
int QuitWithDisplay(void*) {
    Loop::Raise(AppEvent::Quit);
    return 0;
}

// SDL has loaded that library if it uses it.
void MindXServer() {
    using Handler = int (*)(void*);
    void* const library = dlopen("libX11.so.6", RTLD_LAZY | RTLD_NOLOAD);
    void* const set_handler = library ? dlsym(library, "XSetIOErrorHandler") : nullptr;
    if (set_handler) reinterpret_cast<Handler (*)(Handler)>(set_handler)(QuitWithDisplay);
}

void Open() {
    if (Device::IsHeadless()) return;
    Display::WantPixels();
    Device::ReportGraphics(GraphicsName(), Canvas::DriverName() == "software");
    // SDL falls back on that driver unasked, and then nobody would see the window or could close it.
    if (SDL_GetCurrentVideoDriver() == UNSEEN_DRIVER && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
        throw std::runtime_error("There is no display for a window. Use --headless to run without one.");
    }
    SDL_ShowWindow(window);
    is_shown = true;
    MindXServer();
}

void TakeEvents() {
    if (!is_shown) return;
    if (window_area != ScreenArea()) {
        window_area = ScreenArea();
        SDL_SetWindowSize(window, window_area.width, window_area.height);
    }
    std::vector<SDL_Event> events;
    for (SDL_Event event; SDL_PollEvent(&event); events.push_back(event)) TakeEvent(event);
    InputFeed::TakeSdlEvents(events);
    InputFeed::FollowFocus();
}

void DrawFrame() {
    if (!is_shown) return Camera::DrawAll(false);
    DrawScreen();
    Display::Aim(ScreenArea());
    Canvas::Present();
}

void Close() {
    draws_pixels = false;
    if (std::exchange(is_shown, false)) SDL_HideWindow(window);
}

const PhaseHook OPEN(Phase::Open, Open);
const PhaseHook EVENTS(Phase::Events, TakeEvents);
const PhaseHook DRAW(Phase::Draw, DrawFrame);
const PhaseHook CLOSE(Phase::Close, Close);

}  // namespace

namespace Display {

bool IsAvailable() {
    for (const char* name : {"DISPLAY", "WAYLAND_DISPLAY"}) {
        if (const char* value = std::getenv(name); value && *value) return true;
    }
    return false;
}

bool DrawsPixels() {
    return draws_pixels;
}

void WantPixels() {
    MakeWindow();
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
