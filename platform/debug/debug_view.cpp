// The frame of the debug interface: the library's context, its font and its way to the canvas.
#include "platform/debug/debug_view.h"

#include <algorithm>
#include <bit>
#include <optional>
#include <vector>

#include <imgui.h>

#include "base/files.h"
#include "base/log.h"
#include "platform/debug/gui_frame.h"
#include "platform/draw/display.h"
#include "platform/draw/triangles.h"
#include "platform/loop/clock.h"
#include "platform/loop/loop.h"
#include "platform/scene/guarded.h"

// Runs the debug interface once a frame and later paints what it produced. In its phase RunFrame
// gathers the live views, feeds the input, lets each view describe its windows and has the library
// build draw lists, which PaintDebugViews turns into triangles on the canvas. The first frame with
// a live view opens the library's context and the first without one closes it. The font atlas
// outlives the contexts, but the texture made from it goes with each.
REGISTER_COMPONENT(DebugView);

namespace {

constexpr const char* FONT_FILE = "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc";
// Latin, Hangul letters, the triangles, and Hangul syllables.
constexpr ImWchar CHARACTERS[] = {0x20, 0xFF, 0x2010, 0x2027, 0x25B2, 0x25C1, 0x3131, 0x3163, 0xAC00, 0xD7A3, 0};
// The library refuses a frame that took no time.
constexpr float SHORTEST_FRAME = 0.001f;

// Also those of templates, which are never live.
std::vector<DebugView*> views;
// Set after Render and cleared with the context, so the painter never asks for draw data when no
// context exists.
bool has_windows = false;

// Some eleven thousand glyphs take a moment to draw, so they are kept as long as the process.
struct Lettering {
    Lettering() {
        ImFontConfig config;
        config.OversampleH = 1;
        config.PixelSnapH = true;
        config.RasterizerMultiply = 1.3f;
        if (Files::IsMissing(FONT_FILE)) {
            Log::Warning("Without {0} the tools can't show Korean.", FONT_FILE);
        } else {
            atlas.AddFontFromFileTTF(FONT_FILE, GuiFrame::LINE_HEIGHT, &config, CHARACTERS);
        }
        // Builds the atlas; if no font was added above, the library puts in its own small one. The
        // pixels belong to the atlas and survive ClearInputData, so ToImage can read them again
        // after each reopening.
        atlas.GetTexDataAsAlpha8(&coverage, &width, &height);
        atlas.ClearInputData();
    }

    Image ToImage() const {
        Image image(width, height);
        std::ranges::transform(std::span(coverage, width * height), image.Pixels().begin(),
                               [](uint8_t alpha) { return Pixel{255, 255, 255, alpha}; });
        return image;
    }

    ImFontAtlas atlas;
    unsigned char* coverage = nullptr;
    int width = 0;
    int height = 0;
};

CanvasTexture letters;

Lettering& TheLettering() {
    // Built at the first call, so a run without a live view never draws the glyphs.
    static Lettering lettering;
    return lettering;
}

void OpenContext() {
    ImGui::CreateContext(&TheLettering().atlas);
    ImGui::GetIO().IniFilename = nullptr;
    GuiFrame::SetStyle();
    GuiFrame::OpenInput();
}

void CloseContext() {
    has_windows = false;
    letters = {};
    if (!ImGui::GetCurrentContext()) return;
    // The input overlay writes into the current context, so it has to be detached before that is
    // destroyed.
    GuiFrame::CloseInput();
    GuiFrame::ForgetControls();
    ImGui::DestroyContext();
}

std::vector<Ref<DebugView>> LiveViewsBackToFront() {
    std::vector<Ref<DebugView>> live;
    // Holds references in a list of its own, since OnGui may create or destroy views and so change
    // `views`. Depths 0, 5 and -1 are drawn as 5, 0, -1; equal ones keep their order of creation.
    std::ranges::copy_if(views, std::back_inserter(live), &DebugView::IsLive);
    std::ranges::stable_sort(live, std::greater(), [](const Ref<DebugView>& view) { return view->GuiDepth(); });
    return live;
}

void RunFrame() {
    const std::vector<Ref<DebugView>> live = LiveViewsBackToFront();
    if (live.empty()) return CloseContext();
    if (!ImGui::GetCurrentContext()) OpenContext();
    ImGuiIO& io = ImGui::GetIO();
    io.DisplaySize = ImVec2(Device::ScreenWidth(), Device::ScreenHeight());
    io.DeltaTime = std::max(Clock::RealDelta(), SHORTEST_FRAME);
    GuiFrame::FeedInput();
    GuiFrame::ForgetControls();
    ImGui::NewFrame();
    for (const Ref<DebugView>& view : live) {
        // Asked again here because a view drawn earlier in this loop may have ended this one.
        if (view && view->IsLive()) Guarded([&] { view->OnGui(); });
    }
    // Has to follow all views, as each window they begin is raised above the lists, and precede
    // Render, which fixes the order.
    GuiFrame::RaiseOpenLists();
    ImGui::Render();
    has_windows = true;
}

void Paint(const ImDrawList& list) {
    std::vector<Vertex> vertices;
    for (const ImDrawVert& corner : list.VtxBuffer) {
        vertices.push_back(
            {{corner.pos.x, corner.pos.y}, std::bit_cast<Pixel>(corner.col), {corner.uv.x, corner.uv.y}});
    }
    for (const ImDrawCmd& command : list.CmdBuffer) {
        const auto [left, top, right, bottom] = command.ClipRect;
        if (right <= left || bottom <= top) continue;
        Display::Aim({int(left), int(top), int(right - left), int(bottom - top)});
        Canvas::DrawTriangles(vertices, {list.IdxBuffer.Data + command.IdxOffset, command.ElemCount}, letters);
    }
}

// That phase follows the per-frame calls, so what a tool changes is laid out and drawn in the same frame.
const PhaseHook FRAME(Phase::Tweens, RunFrame);
const PhaseHook CLOSE(Phase::Close, CloseContext);

}  // namespace

DebugView::DebugView() {
    views.push_back(this);
}

DebugView::~DebugView() {
    std::erase(views, this);
}

void PaintDebugViews() {
    if (!has_windows) return;
    if (!letters) letters = CanvasTexture(TheLettering().ToImage());
    const ImDrawData& data = *ImGui::GetDrawData();
    for (int i = 0; i < data.CmdListsCount; ++i) Paint(*data.CmdLists[i]);
}
