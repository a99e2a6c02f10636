// Translates the window's events for the input feed.
#include <algorithm>
#include <deque>
#include <memory>
#include <optional>
#include <utility>

#include <SDL.h>

#include "base/numbers.h"
#include "base/text.h"
#include "platform/device/device.h"
#include "platform/input/input.h"
#include "platform/input/input_feed.h"
#include "platform/input/input_overlay.h"
#include "platform/input/touch.h"
#include "platform/native/clipboard.h"
#include "platform/scene/node.h"
#include "platform/widgets/element.h"

namespace {

// No field of the client takes more, and the clipboard may hold a whole book.
constexpr size_t LONGEST_PASTE = 1000;
constexpr int MOST_FINGERS = 10;

constexpr std::pair<SDL_Keycode, Key> NAMED_KEYS[] = {
    {SDLK_ESCAPE, Key::Escape}, {SDLK_AC_BACK, Key::Escape},
    {SDLK_RETURN, Key::Enter},  {SDLK_KP_ENTER, Key::Enter},
    {SDLK_TAB, Key::Tab},       {SDLK_SPACE, Key::Space},
    {SDLK_DELETE, Key::Delete}, {SDLK_BACKSPACE, Key::Backspace},
    {SDLK_LEFT, Key::Left},     {SDLK_RIGHT, Key::Right},
    {SDLK_UP, Key::Up},         {SDLK_DOWN, Key::Down},
    {SDLK_HOME, Key::Home},     {SDLK_END, Key::End},
    {SDLK_PAGEUP, Key::PageUp}, {SDLK_PAGEDOWN, Key::PageDown},
    {SDLK_LSHIFT, Key::Shift},  {SDLK_RSHIFT, Key::Shift},
    {SDLK_LCTRL, Key::Control}, {SDLK_RCTRL, Key::Control},
    {SDLK_LALT, Key::Alt},      {SDLK_RALT, Key::Alt},
};

// The system's id of each finger that is down, under our number for it.
std::optional<SDL_FingerID> fingers[MOST_FINGERS];

std::optional<Key> KeyOf(SDL_Keycode code) {
    const auto after = [](Key first, int steps) { return static_cast<Key>(NumberOf(first) + steps); };
    if (code >= SDLK_a && code <= SDLK_z) return after(Key::A, code - SDLK_a);
    if (code >= SDLK_0 && code <= SDLK_9) return after(Key::Digit0, code - SDLK_0);
    if (code >= SDLK_F1 && code <= SDLK_F12) return after(Key::F1, code - SDLK_F1);
    for (const auto& [named, key] : NAMED_KEYS) {
        if (named == code) return key;
    }
    return std::nullopt;
}

// The box of a text field, counted from the top left.
SDL_Rect PlaceOf(const Node& field) {
    const Ref<Element> box = field.GetBelow<Element>();
    const Ref<Camera> camera = box ? box->GetCamera() : nullptr;
    if (!camera) return {};
    const Matrix& to_world = box->GetNode().ToWorld();
    const auto to_pixels = [&](Vec2 corner) { return camera->WorldToScreen(to_world.Point(Vec3(corner))); };
    const Vec3 low = to_pixels(box->LocalRect().Min()), high = to_pixels(box->LocalRect().Max());
    return {RoundDown(low.x), Device::ScreenHeight() - RoundUp(high.y), RoundUp(high.x - low.x),
            RoundUp(high.y - low.y)};
}

// The middle of a pixel that counts from the top left.
Vec2 ScreenPoint(int x, int y) {
    return {x + 0.5f, Device::ScreenHeight() - y - 0.5f};
}

void Paste() {
    InputFeed::Type(std::string(Text::Utf16Prefix(Clipboard::GetText(), LONGEST_PASTE)));
}

void TakeKey(const SDL_KeyboardEvent& event) {
    const std::optional<Key> key = KeyOf(event.keysym.sym);
    if (!key) return;
    if (event.type == SDL_KEYUP) return InputFeed::ReleaseKey(*key);
    InputFeed::PressKey(*key);
    if (key == Key::V && (event.keysym.mod & KMOD_CTRL)) Paste();
}

void TakeButton(const SDL_MouseButtonEvent& event) {
    if (event.which == SDL_TOUCH_MOUSEID || event.button > SDL_BUTTON_RIGHT) return;
    int id = Touch::LEFT_BUTTON;
    if (event.button == SDL_BUTTON_RIGHT) id = Touch::RIGHT_BUTTON;
    if (event.button == SDL_BUTTON_MIDDLE) id = Touch::MIDDLE_BUTTON;
    (event.type == SDL_MOUSEBUTTONDOWN ? InputFeed::Press : InputFeed::Lift)(id, ScreenPoint(event.x, event.y));
}

void TakeMotion(const SDL_MouseMotionEvent& event) {
    if (event.which != SDL_TOUCH_MOUSEID) InputFeed::Move(Touch::LEFT_BUTTON, ScreenPoint(event.x, event.y));
}

void TakeFinger(const SDL_TouchFingerEvent& event) {
    if (SDL_GetTouchDeviceType(event.touchId) != SDL_TOUCH_DEVICE_DIRECT || event.touchId == SDL_MOUSE_TOUCHID) return;
    const std::optional<SDL_FingerID> wanted =
        event.type == SDL_FINGERDOWN ? std::nullopt : std::optional(event.fingerId);
    const auto slot = std::ranges::find(fingers, wanted);
    if (slot == std::end(fingers)) return;

    const int id = static_cast<int>(slot - fingers);
    const Vec2 position(event.x * Device::ScreenWidth(), (1 - event.y) * Device::ScreenHeight());
    if (event.type == SDL_FINGERMOTION) return InputFeed::Move(id, position);
    *slot = event.type == SDL_FINGERDOWN ? std::optional(event.fingerId) : std::nullopt;
    (event.type == SDL_FINGERDOWN ? InputFeed::Press : InputFeed::Lift)(id, position);
}

void TakeWindowEvent(const SDL_WindowEvent& event) {
    if (event.event == SDL_WINDOWEVENT_FOCUS_LOST) InputFeed::Cancel();
    // A mouse that has left hovers over nothing, but a drag goes on outside the window.
    if (event.event == SDL_WINDOWEVENT_LEAVE && SDL_GetMouseState(nullptr, nullptr) == 0) {
        InputFeed::Move(Touch::LEFT_BUTTON, {-1, -1});
    }
}

void TakeEvent(const SDL_Event& event) {
    switch (event.type) {
        case SDL_KEYDOWN:
        case SDL_KEYUP: return TakeKey(event.key);
        case SDL_TEXTINPUT: return InputFeed::Type(event.text.text);
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: return TakeButton(event.button);
        case SDL_MOUSEMOTION: return TakeMotion(event.motion);
        case SDL_MOUSEWHEEL: return InputFeed::TurnWheel(event.wheel.preciseY);
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: return TakeFinger(event.tfinger);
        case SDL_WINDOWEVENT: return TakeWindowEvent(event.window);
    }
}

// What an input method is composing, if the event tells of that. A long text comes in memory that is ours to free.
std::optional<std::string> TakeComposition(const SDL_Event& event) {
    if (event.type == SDL_TEXTEDITING) return event.edit.text;
    if (event.type != SDL_TEXTEDITING_EXT) return std::nullopt;
    const std::unique_ptr<char, decltype(&SDL_free)> text(event.editExt.text, SDL_free);
    return text ? text.get() : "";
}

// Whether an event is a key that types a text. SDL tells of that right behind it.
bool IsTypingKey(const SDL_Event& event) {
    if (event.type != SDL_KEYDOWN || (event.key.keysym.mod & KMOD_CTRL)) return false;
    const std::optional<Key> key = KeyOf(event.key.keysym.sym);
    return !key || key == Key::Space || (key >= Key::A && key <= Key::Digit9);
}

// Takes events up to the next text, or all.
void TakeUpToText(std::deque<SDL_Event>& events) {
    for (bool is_text = false; !events.empty() && !is_text; events.pop_front()) {
        is_text = events.front().type == SDL_TEXTINPUT;
        TakeEvent(events.front());
    }
}

}  // namespace

// SDL first tells of the keys that an input method has left to us, and only then what the method has made of the
// others: a blank comes before the syllable that it has finished. So all else waits for the method's texts.
void InputFeed::TakeSdlEvents(const std::vector<SDL_Event>& events) {
    std::deque<SDL_Event> waiting;
    std::string composed;
    bool was_typing_key = false;
    bool has_finished = false;
    for (const SDL_Event& event : events) {
        const bool is_typed = std::exchange(was_typing_key, IsTypingKey(event));
        if (std::optional<std::string> text = TakeComposition(event)) {
            if (text->empty()) Compose({});
            // No syllable follows the finished one, so it was the next key in waiting that finished it.
            if (text->empty() && has_finished) TakeUpToText(waiting);
            has_finished = false;
            composed = std::move(*text);
        } else if (event.type == SDL_TEXTINPUT && !is_typed) {
            Type(event.text.text);
            composed.clear();
            has_finished = true;
        } else {
            waiting.push_back(event);
        }
    }
    for (const SDL_Event& event : waiting) TakeEvent(event);
    if (!composed.empty()) Compose(std::move(composed));
}

// From one field to the next it closes for a frame, in which an input method drops what it was composing.
void InputFeed::FollowFocus() {
    static Ref<Node> served;
    static SDL_Rect place;
    const Ref<Node> focus = Input::Focus();
    const bool has_moved = std::exchange(served, focus) != focus;
    const bool is_wanted = !has_moved && (focus || InputOverlay::IsSet());
    if (is_wanted != SDL_IsTextInputActive()) is_wanted ? SDL_StartTextInput() : SDL_StopTextInput();
    if (!focus) return;
    const SDL_Rect now = PlaceOf(*focus);
    if (!SDL_RectEquals(&now, &place)) SDL_SetTextInputRect(&(place = now));
}
