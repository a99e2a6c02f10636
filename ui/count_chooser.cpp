/*
 * Keeps a count between two ends and moves it by taps and holds. Both go through Step, which
 * clamps, redraws and reports, while Open and SetRange redraw without reporting. A hold starts the
 * Repeat routine, and the two buttons share one handle for it, so at most one count runs at a
 * time.
 */
#include "ui/count_chooser.h"

#include <algorithm>

#include "platform/controls/hold_button.h"
#include "platform/input/hit_area.h"
#include "platform/routine/wait.h"
#include "platform/widgets/label.h"
#include "ui/color_preset.h"
#include "ui/nodes.h"

REGISTER_COMPONENT(CountChooser);

namespace {

constexpr float STEADY_SECONDS = 0.2f;
constexpr float QUICK_SECONDS = 0.1f;
// The leaping pace takes each frame for a fixed step of 0.02 s.
constexpr int FRAMES_PER_STEP = 5;
constexpr int FRAMES_PER_LEAP = 100;
constexpr int LARGE_STEP = 10;
constexpr int LARGE_COUNT = 100;

void SetUsable(HoldButton& button, bool usable) {
    button.SetEnabled(usable);
    button.GetNode().Get<HitArea>()->SetEnabled(usable);
    for (const Node* child : button.GetNode().Children()) {
        if (Widget* icon = child->Get<Widget>()) icon->SetColor(usable ? Color::White() : ColorPreset::gray);
    }
}

}  // namespace

void CountChooser::Open(int count, int max_count, int min_count) {
    m_repeat.Stop();
    m_count = count;
    SetRange(max_count, min_count);
}

void CountChooser::SetRange(int max_count, int min_count) {
    m_max_count = max_count;
    // std::clamp needs its ends in order. With a maximum of 0 and a minimum of 1, both become 0
    // and both buttons turn grey.
    m_min_count = std::min(min_count, max_count);
    m_count = std::clamp(m_count, m_min_count, m_max_count);
    Show();
}

void CountChooser::OnCreate() {
    Listen(*m_plus, +1);
    Listen(*m_minus, -1);
}

void CountChooser::Listen(HoldButton& button, int direction) {
    button.on_click.Add(this, [this, direction] { Step(direction); });
    button.on_hold.Add(this, [this, direction] {
        m_repeat.Stop();
        m_repeat = Start(*this, Repeat(direction));
    });
    button.on_hold_release.Add(this, [this] { m_repeat.Stop(); });
}

void CountChooser::Step(int amount) {
    const int before = m_count;
    // Added in 64 bits, so that a large step near the limit of int is clamped and doesn't
    // overflow.
    m_count = static_cast<int>(std::clamp<int64_t>(int64_t{m_count} + amount, m_min_count, m_max_count));
    Show();
    if (m_count != before) on_changed.Run(m_count);
}

void CountChooser::Show() const {
    SetText(m_label, m_count);
    SetUsable(*m_plus, m_count < m_max_count);
    SetUsable(*m_minus, m_count > m_min_count);
}

// A button that has turned grey reports no release.
Routine CountChooser::Repeat(int direction) {
    const Ref<HoldButton> held = direction > 0 ? m_plus : m_minus;
    for (int round = 1, size = 0, growth = 1; held->IsLive(); ++round) {
        if (m_pace == Pace::Leaping) {
            for (int frame = 0; frame < FRAMES_PER_STEP; ++frame) co_await Wait::NextFrame();
            const int frames = round * FRAMES_PER_STEP;
            // Rounds 1 to 20 step by 1. Round 21 makes 105 frames, and 105 / 100 * 10 is 10; from
            // round 40 it is 20.
            Step(direction * (frames > FRAMES_PER_LEAP ? frames / FRAMES_PER_LEAP * LARGE_STEP : 1));
        } else if (m_pace == Pace::Steady) {
            Step(direction);
            if (held->IsLive()) co_await Wait::Seconds(STEADY_SECONDS);
        } else {
            // Once raised, the growth stays. From 1, fourteen rounds reach 106; then the size goes
            // from 14 to 24 and 34, giving 130 and 164.
            if (m_count > LARGE_COUNT && (direction > 0 || m_pace == Pace::Growing)) growth = LARGE_STEP;
            Step(direction * (size += growth));
            if (held->IsLive()) co_await Wait::Seconds(QUICK_SECONDS);
        }
    }
}
