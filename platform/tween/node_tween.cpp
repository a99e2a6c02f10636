// The time of authored tweens, and what each kind writes.
#include "platform/tween/node_tween.h"

#include <algorithm>
#include <cmath>

#include "platform/loop/clock.h"
#include "platform/widgets/element.h"
#include "platform/widgets/widget.h"

REGISTER_COMPONENT(NodeTween);
REGISTER_COMPONENT(PositionTween);
REGISTER_COMPONENT(ScaleTween);
REGISTER_COMPONENT(AlphaTween);
REGISTER_COMPONENT(ColorTween);

namespace {

// Frame times never add up to a duration exactly, so a share this near to an end counts as there.
constexpr float TOLERANCE = 1e-4f;

std::vector<Ref<NodeTween>> Those(std::vector<Ref<NodeTween>> tweens, int group) {
    std::erase_if(tweens, [&](Ref<NodeTween> tween) { return tween->group != group; });
    return tweens;
}

}  // namespace

std::vector<Ref<NodeTween>> NodeTween::InGroup(const Node& node, int group) {
    return Those(node.GetAll<NodeTween>(), group);
}

std::vector<Ref<NodeTween>> NodeTween::InGroupBelow(const Node& node, int group) {
    return Those(node.GetAllBelow<NodeTween>(), group);
}

void NodeTween::Play(bool forward) {
    m_forward = forward;
    SetEnabled(true);
}

void NodeTween::Rewind() {
    GoToStart();
    Show();
}

void NodeTween::Replay(bool forward) {
    Play(forward);
    Rewind();
}

void NodeTween::OnDisable() {
    m_in_delay = true;
    m_waited = 0;
    m_shown = false;

    const bool was_hidden = IsEnabled();
    if (!was_hidden) return;
    if (style == TweenStyle::BackAndForth) m_forward = true;
    GoToStart();
}

void NodeTween::OnFrame() {
    const float seconds = AfterDelay(game_time ? Clock::Delta() : Clock::RealDelta());
    if (m_in_delay) return;
    if (duration <= 0) {
        Finish();
    } else if (seconds > 0) {
        Advance(seconds / duration);
    }
}

// A tween that waits, or that a routine has just shown, still has to be drawn with its own value.
void NodeTween::OnLateFrame() {
    if (!m_shown) Show();
}

void NodeTween::StopAt(float share) {
    Stop();
    m_share = share;
    Apply(share);
}

void NodeTween::GoToStart() {
    m_share = m_forward ? 0 : 1;
    m_in_delay = true;
    m_waited = 0;
}

// What the delay leaves of a frame's time.
float NodeTween::AfterDelay(float seconds) {
    if (!m_in_delay) return seconds;
    m_waited += seconds;
    m_in_delay = m_waited < delay;
    return std::min(m_waited - delay, seconds);
}

void NodeTween::Advance(float step) {
    // How far it has come in its direction; past 1 it has reached the end.
    float done = (m_forward ? m_share : 1 - m_share) + step;
    if (style == TweenStyle::Once && done + TOLERANCE >= 1) return Finish();

    const float passes = std::floor(done);
    done -= passes;
    if (style == TweenStyle::BackAndForth && std::fmod(passes, 2.0f) == 1) m_forward = !m_forward;
    m_share = m_forward ? done : 1 - done;
    Show();
}

void NodeTween::Show() {
    m_shown = IsLive();
    Apply(Eased(curve, m_share));
}

void NodeTween::Finish() {
    StopAt(m_forward ? 1 : 0);
    on_finished.Run();
}

void PositionTween::Apply(float share) {
    GetNode().SetLocalPosition(Lerp(from, to, share));
}

void ScaleTween::Apply(float share) {
    GetNode().SetLocalScale(Lerp(from, to, share));
}

void AlphaTween::Apply(float share) {
    if (Element* element = GetNode().Get<Element>()) element->SetAlpha(Lerp(from, to, share));
}

void ColorTween::Apply(float share) {
    if (Widget* widget = GetNode().Get<Widget>()) widget->SetColor(Lerp(from, to, share));
}
