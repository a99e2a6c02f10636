// The windows and controls of the debug interface, for DebugView::OnGui:
//
//     const Gui::Window window("Trial", {20, 40, 300, 200});
//     if (Gui::Button("Load")) Load();
//     const Gui::Row row;
//     Gui::TextField("Stage : ", m_stage, 100);
//
// Controls stand one below the other. What has a beginning and an end is a scope, so an error leaves nothing open.
// Texts are shown as they are. Lengths are pixels, and a width of 0 is what the control needs.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "platform/math/color.h"
#include "platform/math/rect.h"

namespace Gui {

constexpr Color WHITE = Color::FromBytes(238, 232, 216);
constexpr Color YELLOW = Color::FromBytes(250, 208, 90);
constexpr Color RED = Color::FromBytes(255, 110, 100);
// As a width: all that is left of the line.
constexpr float WIDE = -1;

// A part of the screen, counted from its top left.
struct Area {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;
};

// The screen's size.
Vec2 Screen();

class Scope {
public:
    Scope() = default;
    Scope(const Scope&) = delete;
    Scope& operator=(const Scope&) = delete;
};

// Holds the controls of its scope, and scrolls when they don't fit. A height of 0 is what they need.
class Window : Scope {
public:
    // The game shows through a sheer one. A snug one is sheer too, and only as high as its scroll view needs. A bar has
    // no title. A modal one dims all behind it and takes all input.
    enum Kind { TITLED, SHEER, SNUG, BAR, MODAL };

    // One whose title changes, or repeats, needs an id.
    Window(const std::string& title, Area area, Kind kind = TITLED, const std::string& id = {});
    ~Window();
};

// The controls of its scope stand side by side, and go on in the next line where the window ends.
class Row : Scope {
public:
    Row();
    ~Row();
};

// Tells the controls of its scope from others of the same captions in the window.
class Id : Scope {
public:
    explicit Id(int id);
    ~Id();
};

// The controls of its scope take input only if a condition holds.
class EnabledIf : Scope {
public:
    explicit EnabledIf(bool condition);
    ~EnabledIf();
};

// Takes what is left of the window, and scrolls by itself.
class ScrollView : Scope {
public:
    // One that follows its end stays there as it grows, unless it was scrolled away.
    explicit ScrollView(bool follows_end = false);
    ~ScrollView();
};

// Outside a row a label breaks its lines at the window's edge. A font size of 0 is the usual one.
void Label(const std::string& text, Color color = WHITE, float font_size = 0);
void Gap(float length);
// A row goes on in the next line.
void NewLine();

struct ButtonLook {
    float width = 0;
    float height = 0;
    Color text = WHITE;
    // On a red ground.
    bool is_red = false;
};

// Whether it was clicked.
bool Button(const std::string& caption, ButtonLook look = {});

// Each of these shows a value, and tells whether the developer has changed it in this draw.

bool Toggle(const std::string& caption, bool& value, Color color = WHITE);
// One of several, as buttons in a line: a tab bar. With `columns` they share the window's width as a grid.
bool Choice(std::span<const std::string> captions, int& chosen, int columns = 0);
// The captions of these three stand before them.
bool ComboBox(const std::string& caption, std::span<const std::string> items, int& chosen, float width = WIDE);
bool Slider(const std::string& caption, float& value, float least, float most, float width = WIDE);
bool TextField(const std::string& caption, std::string& text, float width = WIDE, int most_bytes = 1000);

// A control as the last frame has drawn it, for the hands and eyes of tests.
struct Control {
    enum Kind { TEXT, BUTTON, FIELD, SLIDER };

    Kind kind = TEXT;
    std::string caption;
    // What a toggle, a drop-down, a slider or a field shows.
    std::string value;
    Color color;
    // Where it stands, and the part of the screen through which it is scrolled; both as touches count.
    Rect place;
    Rect view;
    bool is_enabled = true;
};

// In the order of drawing. The titles of windows count as texts.
const std::vector<Control>& Controls();

}  // namespace Gui
