// Feeds the debug interface from the layer's own input.
#include <algorithm>
#include <utility>

#include <imgui.h>
#include <imgui_internal.h>

#include "platform/debug/gui_frame.h"
#include "platform/device/device.h"
#include "platform/input/input_overlay.h"
#include "platform/input/touch.h"
#include "platform/native/clipboard.h"

namespace {

// Gives the debug windows the first pick of the input while they are open. Presses of buttons and
// keys are collected in switches, which FeedInput copies to the library once a frame; pointer,
// wheel and typed text go there at once. The Take methods answer whether the windows keep an
// event. OpenInput needs a current context, and CloseInput must run before that is destroyed.
constexpr std::pair<ImGuiKey, Key> EDITING_KEYS[] = {
    {ImGuiKey_Tab, Key::Tab},
    {ImGuiKey_LeftArrow, Key::Left},
    {ImGuiKey_RightArrow, Key::Right},
    {ImGuiKey_Home, Key::Home},
    {ImGuiKey_End, Key::End},
    {ImGuiKey_Delete, Key::Delete},
    {ImGuiKey_Backspace, Key::Backspace},
    {ImGuiKey_Enter, Key::Enter},
    {ImGuiKey_Escape, Key::Escape},
    {ImGuiKey_A, Key::A},
    {ImGuiKey_C, Key::C},
    {ImGuiKey_V, Key::V},
    {ImGuiKey_X, Key::X},
    {ImGuiKey_Z, Key::Z},
};

// The library looks once a frame, and must also see a press that was over by then.
struct Switch {
    void Press() { is_down = went_down = true; }
    // The exchange stands first so that it runs even while the key is held; otherwise a long press
    // would count for one frame after its lift.
    bool Read() { return std::exchange(went_down, false) || is_down; }

    bool is_down = false;
    bool went_down = false;
};

// The right and the middle button work no control.
bool IsPrimary(int id) {
    return id >= Touch::LEFT_BUTTON;
}

class GuiInput final : public InputOverlay {
public:
    void Feed() {
        ImGuiIO& io = ImGui::GetIO();
        io.MouseDown[ImGuiMouseButton_Left] = m_button.Read();
        for (int key = 0; key < KEY_COUNT; ++key) io.KeysDown[key] = m_keys[key].Read();
        io.KeyCtrl = io.KeysDown[NumberOf(Key::Control)];
        io.KeyShift = io.KeysDown[NumberOf(Key::Shift)];
    }

private:
    // A press beside an open list only closes that.
    static bool IsPointerTaken() {
        // Judges by the windows as last drawn and the pointer as last noted, which is why
        // TakePress notes the move first.
        const ImGuiContext& context = *ImGui::GetCurrentContext();
        return !context.OpenPopupStack.empty() || std::ranges::any_of(context.Windows, [&](const ImGuiWindow* window) {
            return window->Active && window->OuterRectClipped.Contains(context.IO.MousePos);
        });
    }

    bool TakePress(int id, Vec2 position) override {
        NoteMove(position);
        // Noted even if no window takes the press, so that one beside them all can end the editing
        // of a text.
        if (IsPrimary(id)) m_button.Press();
        return IsPointerTaken();
    }

    bool TakeWheel(float notches) override {
        ImGui::GetIO().MouseWheel += notches;
        return IsPointerTaken();
    }

    bool TakeKeyDown(Key key) override {
        m_keys[NumberOf(key)].Press();
        // The library's answer dates from its last frame. While no text is edited, keys reach both
        // the library and the game.
        return ImGui::GetIO().WantTextInput;
    }

    bool TakeText(const std::string& text) override {
        ImGui::GetIO().AddInputCharactersUTF8(text.c_str());
        return ImGui::GetIO().WantTextInput;
    }

    void NoteMove(Vec2 position) override {
        ImGui::GetIO().MousePos = {position.x, Device::ScreenHeight() - position.y};
    }

    void NoteLift(int id, Vec2 position) override {
        NoteMove(position);
        // Leaves went_down alone, so a tap shorter than a frame is still read once.
        if (IsPrimary(id)) m_button.is_down = false;
    }

    void NoteKeyUp(Key key) override { m_keys[NumberOf(key)].is_down = false; }

    void NoteCancel() override {
        NoteMove({-1, -1});
        *this = {};
    }

    Switch m_button;
    Switch m_keys[KEY_COUNT];
};

GuiInput input;

}  // namespace

void GuiFrame::OpenInput() {
    ImGuiIO& io = ImGui::GetIO();
    for (const auto& [theirs, ours] : EDITING_KEYS) io.KeyMap[theirs] = NumberOf(ours);
    io.SetClipboardTextFn = [](void*, const char* text) { Clipboard::SetText(text); };
    io.GetClipboardTextFn = [](void*) {
        // Static because the library uses the pointer after this function has returned.
        static std::string text;
        return (text = Clipboard::GetText()).c_str();
    };
    input = {};
    InputOverlay::Set(&input);
}

void GuiFrame::CloseInput() {
    InputOverlay::Set(nullptr);
}

void GuiFrame::FeedInput() {
    input.Feed();
}
