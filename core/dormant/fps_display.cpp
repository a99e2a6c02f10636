/*
 * Measures the frame rate in an endless routine and writes it into a label. Open builds one node
 * with panel, label and counter, and joins them through OnFPSUpdate, so the counter knows nothing
 * of the display. The panel's reference is the state that the static functions share: Open refuses
 * while it is set, and Toggle refuses until it is.
 */
#include "core/dormant/fps_display.h"

#include <stdexcept>

#include "base/numbers.h"
#include "base/text.h"
#include "platform/loop/clock.h"
#include "platform/routine/wait.h"
#include "platform/scene/node.h"
#include "platform/widgets/label.h"
#include "platform/widgets/panel.h"

namespace Kiln {

REGISTER_COMPONENT(FPSCounter);
REGISTER_COMPONENT(FPSDisplay);
namespace {

constexpr int ORDER = 150;
constexpr int FONT_SIZE = 40;
constexpr float WIDTH = 120;
constexpr float HEIGHT = 60;

// Becomes null when the panel goes with its parent, after which Open may be called again.
Ref<Panel> s_current_display_panel;

Ref<Panel> MakePanel(Node& node) {
    const Ref<Panel> panel = node.Add<Panel>();
    panel->SetDepth(ORDER);
    panel->SetSortingOrder(ORDER);
    panel->SetUsesSortingOrder(true);
    return panel;
}

Ref<Label> MakeLabel(const AssetRef<Font>& font, Node& display) {
    const Ref<Label> label = Node::Create("FPSCounterLabel", &display)->Add<Label>();
    label->SetFont(font);
    label->SetFontSize(FONT_SIZE);
    label->SetOutlineWidth(2);
    label->SetColor({1, 0, 0, 1});
    label->SetPivot(Pivot::TopLeft);
    label->SetOverflow(Overflow::Clamp);
    // All four edges hang on the top left corner, from which the label reaches 120 to the right
    // and 60 down.
    label->SetAnchor(&display, {0, -HEIGHT, WIDTH, 0}, {0, 1, 0, 1});
    return label;
}

}  // namespace

Routine FPSCounter::Count() {
    for (;;) {
        const int64_t first_frame = Clock::Frame();
        const double first_time = Clock::RealTime();
        co_await Wait::RealSeconds(m_f_interval);
        const double frames = static_cast<double>(Clock::Frame() - first_frame);
        // The wait ends on a frame and so runs a little over; dividing by the measured time evens
        // that out. 30 frames in 0.512 seconds give 58.6, reported as 59.
        m_frames_per_second = RoundHalfEven(frames / (Clock::RealTime() - first_time));
        OnFPSUpdate.Run(m_frames_per_second);
    }
}

void FPSDisplay::Open(const AssetRef<Font>& font, Node* tf_parent) {
    if (!font) throw std::logic_error("FPSDisplay Need UIFont!!");
    if (!tf_parent) throw std::logic_error("FPSDisplay Need Transform For Parent!!");
    if (s_current_display_panel) throw std::logic_error("FPSDisplay Already Exists!!");

    const Ref<Node> node = Node::Create("FPSCounter", tf_parent);
    node->SetLayer(Layers::UI);
    node->Add<FPSDisplay>();
    s_current_display_panel = MakePanel(*node);
    Label* label = MakeLabel(font, *node);
    node->Add<FPSCounter>()->OnFPSUpdate.Add(label, [label](int rate) { label->SetText(Text::Format(rate)); });
}

void FPSDisplay::Toggle(bool b_on) {
    if (!s_current_display_panel) throw std::logic_error("FPSDisplay.Open First!!");
    // Switches the panel and not the node, so the counter keeps running while hidden.
    s_current_display_panel->SetEnabled(b_on);
}

}  // namespace Kiln
