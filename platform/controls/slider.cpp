// Between a bar's value and its place on the screen.
#include "platform/controls/slider.h"

#include <algorithm>
#include <cmath>

#include "platform/input/input.h"

// Keeps a bar's value, its filling and its thumb in step. Code and touches both go through
// SetValue, which clamps the value, lets NearestAllowed snap it, and only if it has changed draws
// it and calls OnChanged. A touch becomes a value by ValueAt, which undoes the placing that Show
// does.
REGISTER_COMPONENT(ProgressBar);
REGISTER_COMPONENT(Slider);

void ProgressBar::SetValue(float value) {
    // A share of nothing, 0 divided by 0, shows as empty.
    value = NearestAllowed(value > 0 ? std::min(value, 1.0f) : 0);
    if (std::exchange(m_value, value) == value) return;
    Show();
    OnChanged();
}

float ProgressBar::ValueAt(Vec3 point) const {
    const Sprite* fill = FillSprite();
    if (!fill || fill->LocalRect().IsEmpty()) return m_value;
    const Rect bar = fill->LocalRect();
    const Vec2 place = fill->GetNode().ToLocal().Point(point).XY() - bar.Min();
    return fill->GetFill() == Fill::Vertical ? place.y / bar.height : place.x / bar.width;
}

void ProgressBar::Show() {
    Sprite* fill = FillSprite();
    if (!fill) return;
    fill->SetFillShare(m_value);
    if (!m_thumb) return;

    const Rect bar = fill->LocalRect();
    const Vec2 shares = fill->GetFill() == Fill::Vertical ? Vec2(0.5f, m_value) : Vec2(m_value, 0.5f);
    // Leads from the filling's space up to this node and down into that of the thumb's parent,
    // where local positions count.
    const Matrix to_thumb = m_thumb->Parent()->ToAbove(GetNode()).Inverse() * fill->GetNode().ToAbove(GetNode());
    m_thumb->SetLocalPosition(to_thumb.Point(Vec3(bar.Min() + bar.Size() * shares)));
}

void Slider::SetPositions(int count) {
    m_positions = count;
    SetValue(Value());
}

float Slider::NearestAllowed(float value) const {
    // Five positions leave 4 gaps, so 0.6 becomes round(2.4) / 4 = 0.5. Below two positions
    // nothing is snapped, nor divided by zero.
    const float gaps = m_positions - 1;
    return gaps >= 1 ? std::round(value * gaps) / gaps : value;
}

void Slider::OnChanged() {
    if (!on_changed.IsRunning()) on_changed.Run(Value(), *this);
}

void Slider::FollowTouch() {
    if (!IsEnabled() || Input::IsSideButtonEvent()) return;
    SetValue(ValueAt(Input::CurrentTouch().PointOn(GetNode())));
}
