// A panel's way to its place.
#include "platform/controls/panel_spring.h"

#include <algorithm>
#include <cmath>

#include "platform/loop/clock.h"
#include "platform/scene/node.h"
#include "platform/widgets/panel.h"

REGISTER_COMPONENT(PanelSpring);

namespace {

// Nearer than this, in units, it is there.
constexpr float LEAST_DISTANCE = 0.25f;

}  // namespace

void PanelSpring::Scroll(Panel& panel, Vec3 position) {
    Node& node = panel.GetNode();
    const Matrix to_parent = Matrix::Placing({}, node.LocalRotation(), node.LocalScale());
    const Vec3 amount = to_parent.Inverse().Direction(position - node.LocalPosition());
    node.SetLocalPosition(position);
    panel.SetClipOffset(panel.ClipOffset() - amount.XY());
}

HandlerList<>& PanelSpring::Begin(Vec3 position, float strength) {
    m_position = position;
    m_strength = std::max(strength, 1.0f);
    m_on_finished.Clear();
    SetEnabled(true);
    return m_on_finished;
}

void PanelSpring::Finish() {
    // A handler may begin the next spring.
    const HandlerList<> on_finished = m_on_finished;
    Stop();
    on_finished.Run();
}

void PanelSpring::Stop() {
    m_on_finished.Clear();
    SetEnabled(false);
}

void PanelSpring::OnFrame() {
    Panel* panel = GetNode().Get<Panel>();
    if (!panel) return Finish();
    const Vec3 goal = m_position;
    const Vec3 now = GetNode().LocalPosition();
    const Vec3 next = goal + (now - goal) * std::exp(-m_strength * Clock::RealDelta());
    // Far out in a long list the last steps are too small for a real.
    const bool arrives = (next - goal).Length() < LEAST_DISTANCE || (next == now && Clock::RealDelta() > 0);
    Scroll(*panel, arrives ? goal : next);
    if (arrives && goal == m_position) Finish();
}
