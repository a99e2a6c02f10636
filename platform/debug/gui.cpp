/*
 * Draws the windows and controls that debug views describe, by means of Dear ImGui. Scopes open
 * library state in their constructors and close it in their destructors. A control first finds its
 * place through MakeRoom, is then handed to the library, and is last noted in a list that Controls
 * gives out. Open rows, the limit of a snug window and that list are shared by the whole file, so
 * drawing must stay between the library's NewFrame and Render, with ForgetControls before it.
 */
#include "platform/debug/gui.h"

#include <algorithm>
#include <utility>

#include <imgui.h>
#include <imgui_internal.h>

#include "base/text.h"
#include "platform/debug/gui_frame.h"

namespace Gui {
namespace {

// The size that the usual text is said to have. The face's lines are far higher than its letters.
constexpr float USUAL_FONT_SIZE = 11;
// Of a control, with the gap below it.
constexpr float ROW_HEIGHT = 23;
// Under this name a window remembers what its scroll view would take.
constexpr const char* NEEDED_HEIGHT = "needed height";
// A click must not reorder the windows, since BeginWindow settles their order anew in every frame.
constexpr ImGuiWindowFlags FIXED = ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoResize | ImGuiWindowFlags_NoCollapse |
                                   ImGuiWindowFlags_NoFocusOnAppearing | ImGuiWindowFlags_NoBringToFrontOnFocus |
                                   ImGuiWindowFlags_NoNav;

constexpr float SHEER_ALPHA = 0.78f;
constexpr Color GROUND = Color::FromBytes(20, 26, 36, 250);
constexpr Color WELL = Color::FromBytes(44, 54, 70);
constexpr Color TITLE = Color::FromBytes(34, 66, 62);
constexpr Color QUIET = Color::FromBytes(62, 78, 100);
constexpr Color LIT = Color::FromBytes(88, 110, 138);
constexpr Color CHOSEN = Color::FromBytes(168, 120, 44);
constexpr Color DANGER = Color::FromBytes(160, 56, 56);
constexpr Color VEIL = Color::FromBytes(0, 0, 0, 130);

std::vector<Control> controls;
// The rows that are open, and whether the line in hand has a control yet.
int open_rows = 0;
bool is_line_begun = false;
// Where the controls of a snug window must end; 0 in any other.
float snug_end = 0;

ImVec4 Theirs(Color color) {
    return {color.r, color.g, color.b, color.a};
}

// Replaces one library colour until its scope ends. Several in one scope are undone in reverse
// order, as the library's stack demands.
class Tint : Scope {
public:
    Tint(ImGuiCol part, Color color) { ImGui::PushStyleColor(part, Theirs(color)); }
    ~Tint() { ImGui::PopStyleColor(); }
};

Rect AsTouchesCount(const ImRect& rect) {
    // The library counts y down from the top, touches count up from the bottom, so the lower edge
    // becomes y. On a screen 1000 high, a control from 100 to 120 gets y 880 and height 20.
    return {rect.Min.x, Screen().y - rect.Max.y, rect.GetWidth(), rect.GetHeight()};
}

// Notes the control that was drawn last.
void Note(Control::Kind kind, const std::string& caption, std::string value = {}, Color color = WHITE) {
    // Reads the library's record of the last item, so it must run before another item replaces
    // that.
    const ImGuiContext& context = *ImGui::GetCurrentContext();
    controls.push_back({kind, caption, std::move(value), color, AsTouchesCount(context.LastItemData.Rect),
                        AsTouchesCount(context.CurrentWindow->InnerRect),
                        !(context.CurrentItemFlags & ImGuiItemFlags_Disabled)});
}

float WidthOf(const std::string& text) {
    return ImGui::CalcTextSize(text.c_str()).x;
}

// In a row, goes back beside the last control if there is room for so much.
void MakeRoom(float width) {
    // In a row the exchange marks the line as begun, so its first control stays put and later ones
    // go beside the last. If 60 pixels are left there and the control needs 80, NewLine takes it
    // to the next line.
    if (open_rows == 0 || !std::exchange(is_line_begun, true)) return;
    ImGui::SameLine();
    if (width > ImGui::GetContentRegionAvail().x) ImGui::NewLine();
}

// Draws the caption before a control, and gives the control's id.
std::string Lead(const std::string& caption, float width) {
    // WIDE counts as -1 here, so such a control asks for little more than its caption and then
    // takes the rest of the line.
    MakeRoom(WidthOf(caption) + ImGui::GetStyle().ItemSpacing.x + width);
    if (!caption.empty()) {
        ImGui::AlignTextToFramePadding();
        ImGui::TextUnformatted(caption.c_str());
        ImGui::SameLine();
    }
    ImGui::SetNextItemWidth(width);
    // What follows ## counts for the id but isn't shown, so the caption doesn't appear again
    // behind the control. Equal captions in one window need an Id scope.
    return "##" + caption;
}

bool DrawButton(const std::string& caption, ButtonLook look, Color ground) {
    MakeRoom(look.width == 0 ? WidthOf(caption) + 2 * ImGui::GetStyle().FramePadding.x : look.width);
    const Tint ground_tint(ImGuiCol_Button, ground), text_tint(ImGuiCol_Text, look.text);
    const Tint hover_tint(ImGuiCol_ButtonHovered, (ground * 1.3f).WithAlpha(1));
    const bool is_clicked = ImGui::Button(caption.c_str(), {look.width, look.height});
    Note(Control::BUTTON, caption, {}, look.text);
    return is_clicked;
}

void BeginWindow(const std::string& name, Area area, ImGuiWindowFlags flags) {
    ImGui::SetNextWindowPos({area.x, area.y});
    ImGui::SetNextWindowSize({area.width, area.height});
    ImGui::Begin(name.c_str(), nullptr, FIXED | flags);
    // The order of drawing alone decides what is in front: a veil covers the windows begun before
    // it and lies behind its modal one.
    ImGui::BringWindowToDisplayFront(ImGui::GetCurrentWindow());
}

void DrawVeil() {
    const Tint tint(ImGuiCol_WindowBg, VEIL);
    // This empty window lies under the pointer everywhere, which keeps presses beside the modal
    // one from earlier windows and from the game.
    BeginWindow("veil", {0, 0, Screen().x, Screen().y}, ImGuiWindowFlags_NoDecoration);
    ImGui::End();
}

}  // namespace

Vec2 Screen() {
    return {ImGui::GetIO().DisplaySize.x, ImGui::GetIO().DisplaySize.y};
}

Window::Window(const std::string& title, Area area, Kind kind, const std::string& id) {
    if (kind == MODAL) DrawVeil();
    if (kind == SHEER || kind == SNUG) ImGui::SetNextWindowBgAlpha(SHEER_ALPHA);
    // Keeps the given height as a limit and passes on 0, with which the library fits the window to
    // its content. With y 40, height 200 and a padding of 5, controls must end at 235.
    if (kind == SNUG) snug_end = area.y + std::exchange(area.height, 0) - ImGui::GetStyle().WindowPadding.y;
    // Only the part from ### on makes the id, so a window whose title changes keeps its state.
    const std::string name = title + "###" + (id.empty() ? title : id);
    BeginWindow(name, area, kind == BAR ? ImGuiWindowFlags_NoDecoration : 0);
    if (kind != BAR) Note(Control::TEXT, title);
}

Window::~Window() {
    // The library wants an End for each Begin, whatever that returned.
    ImGui::End();
    snug_end = 0;
}

Row::Row() {
    // Only the outermost row starts a line; one inside it, such as that of Choice, goes on in the
    // line at hand.
    if (open_rows++ == 0) is_line_begun = false;
}

Row::~Row() {
    --open_rows;
}

Id::Id(int id) {
    ImGui::PushID(id);
}

Id::~Id() {
    ImGui::PopID();
}

EnabledIf::EnabledIf(bool condition) {
    ImGui::BeginDisabled(!condition);
}

EnabledIf::~EnabledIf() {
    ImGui::EndDisabled();
}

ScrollView::ScrollView(bool follows_end) {
    float height = 0;
    // A snug window's view is as high as its content was in the last frame, but ends at snug_end:
    // 300 needed, with the cursor at 60 and the end at 235, gives 175. Before anything is noted 1
    // stands in, as 0 would take all the room.
    if (snug_end > 0) {
        const float needed = ImGui::GetStateStorage()->GetFloat(ImGui::GetID(NEEDED_HEIGHT), 1);
        height = std::min(needed, snug_end - ImGui::GetCursorScreenPos().y);
    }
    ImGui::BeginChild("view", {0, height});
    // The library cuts the wish down to what there is, once it has seen the new lines.
    if (follows_end && ImGui::GetScrollY() >= ImGui::GetScrollMaxY()) ImGui::SetScrollY(1e6f);
}

ScrollView::~ScrollView() {
    // Counts from the top of the content even when scrolled, less the gap below the last line. It
    // must be read inside the child but stored after EndChild, in the parent's storage, where the
    // constructor looks.
    const float needed = ImGui::GetCursorPosY() - ImGui::GetStyle().ItemSpacing.y;
    ImGui::EndChild();
    ImGui::GetStateStorage()->SetFloat(ImGui::GetID(NEEDED_HEIGHT), needed);
}

void Label(const std::string& text, Color color, float font_size) {
    MakeRoom(WidthOf(text));
    const Tint tint(ImGuiCol_Text, color);
    if (open_rows > 0) ImGui::AlignTextToFramePadding();
    // Size 22 gives a scale of 2. The scale belongs to the window, so it is set back to 1 below,
    // or later controls would grow too.
    ImGui::SetWindowFontScale(font_size > 0 ? font_size / USUAL_FONT_SIZE : 1);
    ImGui::PushTextWrapPos(0);
    ImGui::TextUnformatted(text.data(), text.data() + text.size());
    ImGui::PopTextWrapPos();
    ImGui::SetWindowFontScale(1);
    Note(Control::TEXT, text, {}, color);
}

void Gap(float length) {
    MakeRoom(0);
    ImGui::Dummy(open_rows > 0 ? ImVec2(length, 0) : ImVec2(0, length));
}

void NewLine() {
    // The next MakeRoom then leaves out SameLine. Outside a row this changes nothing.
    is_line_begun = false;
}

bool Button(const std::string& caption, ButtonLook look) {
    return DrawButton(caption, look, look.is_red ? DANGER : QUIET);
}

bool Toggle(const std::string& caption, bool& value, Color color) {
    MakeRoom(ImGui::GetFrameHeight() + WidthOf(caption));
    const Tint tint(ImGuiCol_Text, color);
    // The suffix keeps the id apart from that of a button with the same caption.
    const bool has_changed = ImGui::Checkbox((caption + "##toggle").c_str(), &value);
    Note(Control::BUTTON, caption, Text::Format(value), color);
    return has_changed;
}

bool Choice(std::span<const std::string> captions, int& chosen, int columns) {
    const float gap = ImGui::GetStyle().ItemSpacing.x;
    // Three columns have two gaps, so one gap is added before dividing and taken off each share:
    // (300 + 4) / 3 - 4 is 97.3, cut to 97. Rounded up to 98, the buttons would need 302 and the
    // last would wrap.
    const float width = columns > 0 ? std::floor((ImGui::GetContentRegionAvail().x + gap) / columns - gap) : 0;
    const int before = chosen;
    const Row row;
    for (int i = 0; i < std::ssize(captions); ++i) {
        // Compares with `before`, because a click on an earlier button changes `chosen` and would
        // leave none lit in this draw.
        if (DrawButton(captions[i], {.width = width}, i == before ? CHOSEN : QUIET)) chosen = i;
    }
    return chosen != before;
}

bool ComboBox(const std::string& caption, std::span<const std::string> items, int& chosen, float width) {
    const int before = chosen;
    const std::string shown = chosen >= 0 && chosen < std::ssize(items) ? items[chosen] : "";
    if (ImGui::BeginCombo(Lead(caption, width).c_str(), shown.c_str())) {
        for (int i = 0; i < std::ssize(items); ++i) {
            // Items with equal texts would otherwise share an id.
            const Id id(i);
            if (ImGui::Selectable(items[i].c_str(), i == before)) chosen = i;
            Note(Control::BUTTON, items[i]);
        }
        ImGui::EndCombo();
    }
    Note(Control::BUTTON, caption, shown);
    return chosen != before;
}

bool Slider(const std::string& caption, float& value, float least, float most, float width) {
    // Whole numbers are told by their range.
    const char* format = most - least > 10 ? "%.0f" : "%.2f";
    const bool has_changed =
        ImGui::SliderFloat(Lead(caption, width).c_str(), &value, least, most, format, ImGuiSliderFlags_AlwaysClamp);
    Note(Control::SLIDER, caption, Text::Format(value));
    return has_changed;
}

bool TextField(const std::string& caption, std::string& text, float width, int most_bytes) {
    std::string buffer = text;
    // The library edits this buffer in place. It has room for the longer of limit and present
    // text, plus the closing zero: 1200 bytes under a limit of 1000 get 1201, so nothing is cut.
    buffer.resize(std::max<size_t>(most_bytes, text.size()) + 1);
    const bool has_changed =
        ImGui::InputText(Lead(caption, width).c_str(), buffer.data(), buffer.size(), ImGuiInputTextFlags_AutoSelectAll);
    if (has_changed) text = buffer.c_str();
    Note(Control::FIELD, caption, text);
    return has_changed;
}

const std::vector<Control>& Controls() {
    return controls;
}

}  // namespace Gui

void GuiFrame::SetStyle() {
    using namespace Gui;
    ImGuiStyle& style = ImGui::GetStyle();
    style.WindowPadding = {8, 5};
    style.WindowMinSize = {ROW_HEIGHT, ROW_HEIGHT};
    style.FramePadding = {5, 1};
    // A framed control is 19 + 2 * 1 = 21 high, so a gap of 2 completes the row of 23.
    // FramePadding must be set before this.
    style.ItemSpacing = {4, ROW_HEIGHT - LINE_HEIGHT - 2 * style.FramePadding.y};
    style.FrameBorderSize = 1;
    style.WindowRounding = style.FrameRounding = style.GrabRounding = 3;
    const auto paint = [&](Color color, std::initializer_list<ImGuiCol> parts) {
        for (const ImGuiCol part : parts) style.Colors[part] = Theirs(color);
    };
    paint(WHITE, {ImGuiCol_Text});
    paint(YELLOW, {ImGuiCol_CheckMark});
    paint(GROUND, {ImGuiCol_WindowBg, ImGuiCol_PopupBg});
    paint(TITLE, {ImGuiCol_TitleBg, ImGuiCol_TitleBgActive});
    paint(WELL, {ImGuiCol_FrameBg});
    paint(QUIET, {ImGuiCol_Button, ImGuiCol_FrameBgHovered, ImGuiCol_FrameBgActive, ImGuiCol_Border});
    paint(LIT, {ImGuiCol_ButtonHovered, ImGuiCol_HeaderHovered});
    paint(CHOSEN, {ImGuiCol_ButtonActive, ImGuiCol_Header, ImGuiCol_HeaderActive, ImGuiCol_SliderGrab,
                   ImGuiCol_SliderGrabActive});
}

void GuiFrame::ForgetControls() {
    Gui::controls.clear();
}

void GuiFrame::RaiseOpenLists() {
    for (const ImGuiPopupData& list : ImGui::GetCurrentContext()->OpenPopupStack) {
        // The stack runs from outer to inner, so an inner list ends up on top. An entry has no
        // window until its list is first drawn.
        if (list.Window) ImGui::BringWindowToDisplayFront(list.Window);
    }
}
