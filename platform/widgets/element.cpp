#include "platform/widgets/element.h"

#include <algorithm>
#include <vector>

#include "platform/loop/loop.h"
#include "platform/scene/node.h"
#include "platform/widgets/bounds.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/root.h"
#include "platform/widgets/widget.h"

REGISTER_COMPONENT(Element);

namespace {

// Those that may have an anchor to follow at the next layout.
std::vector<Ref<Element>> anchored;
uint64_t last_pass = 0;

const PhaseHook LAYOUT(Phase::Layout, Element::UpdateAllAnchors);
const PhaseHook CLOSE(Phase::Close, [] { anchored.clear(); });

Element* AsElement(Component* component) {
    return component->Is(TagOf<Element>()) ? static_cast<Element*>(component) : nullptr;
}

// The rectangle that a node offers to anchors, in its own space.
Rect AnchorRectOf(const Node& target) {
    if (const Ref<Widget> widget = target.Get<Widget>()) return widget->LocalRect();
    if (const Ref<Panel> panel = target.Get<Panel>()) return panel->LocalRect();
    if (const Ref<Camera> camera = target.Get<Camera>()) return Bounds::OfView(camera, target);
    if (const Ref<Root> root = target.Get<Root>()) return Bounds::OfView(root->GetCamera(), target);
    return {};
}

}  // namespace

Ref<Camera> Element::GetCamera() const {
    const Ref<Panel> panel = Panel::Of(GetNode());
    return Camera::OfLayer((panel ? panel->GetNode() : GetNode()).Layer());
}

void Element::SetAlpha(float alpha) {
    alpha = std::clamp(alpha, 0.0f, 1.0f);
    if (std::exchange(m_alpha, alpha) != alpha) RedrawBelow(GetNode());
}

float Element::FinalAlpha() const {
    float alpha = 1;
    for (const Node* node = &GetNode(); node; node = node->Parent()) {
        for (Component* component : node->Components()) {
            if (const Element* element = AsElement(component)) alpha *= element->m_alpha;
        }
    }
    return alpha;
}

void Element::SetAnchor(Node* target, Edges offsets) {
    SetAnchor(target, offsets, {0, 0, 1, 1});
}

void Element::SetAnchor(Node* target, Edges offsets, Edges shares) {
    m_anchor = target;
    m_anchor_offsets = offsets;
    m_anchor_shares = shares;
    UpdateAnchors();
    Watch();
}

void Element::UpdateAnchors() {
    if (!m_anchor) return;
    m_anchor_due = true;
    Settle(++last_pass);
}

void Element::UpdateAllAnchors() {
    ++last_pass;
    for (size_t i = 0; i < anchored.size(); ++i) {
        if (anchored[i] && anchored[i]->IsLive()) anchored[i]->Settle(last_pass);
    }
    std::erase_if(anchored, [](Ref<Element> element) {
        if (!element) return true;
        element->m_listed =
            element->IsLive() && element->m_anchor && element->m_anchor_update == AnchorUpdate::EveryFrame;
        return !element->m_listed;
    });
}

void Element::RedrawBelow(const Node& node) {
    if (!node.IsActive()) return;
    for (Component* component : node.Components()) {
        if (Element* element = AsElement(component)) element->Redraw();
    }
    for (const Node* child : node.Children()) RedrawBelow(*child);
}

void Element::OnEnable() {
    if (m_anchor_update != AnchorUpdate::OnStart) UpdateAnchors();
    Watch();
}

void Element::OnStart() {
    UpdateAnchors();
}

void Element::OnParentChanged() {
    m_anchor_due = true;
    Watch();
}

// It may be on its way out, and then its alpha no longer counts for those below it.
void Element::TakeBackAlpha() {
    if (m_alpha != 1) RedrawBelow(GetNode());
}

void Element::Watch() {
    if (m_anchor && IsLive() && !std::exchange(m_listed, true)) anchored.push_back(this);
}

// What it stands on and what it is tied to move first, so that a chain of anchors is right within one frame.
void Element::Settle(uint64_t pass) {
    if (std::exchange(m_settled_pass, pass) == pass) return;
    for (const Ref<Node> node : {GetNode().Parent(), m_anchor}) {
        if (const Ref<Element> element = node ? node->GetAbove<Element>() : nullptr) element->Settle(pass);
    }
    if (std::exchange(m_anchor_due, false) || m_anchor_update == AnchorUpdate::EveryFrame) FollowAnchor();
}

void Element::FollowAnchor() {
    if (!m_anchor) return;
    // While a pop-up is scaled to nothing there is no way back from the world into its space.
    const Node& node = GetNode();
    const Matrix& to_world = node.ToWorld();
    if (Cross(to_world.x_axis, to_world.y_axis) == Vec3()) return;

    const Rect target = Bounds::Mapped(AnchorRectOf(*m_anchor), node.ToLocal() * m_anchor->ToWorld());
    const Edges& shares = m_anchor_shares;
    const Edges& offsets = m_anchor_offsets;
    Occupy(Rect::FromCorners(
        target.Min() + target.Size() * Vec2(shares.left, shares.bottom) + Vec2(offsets.left, offsets.bottom),
        target.Min() + target.Size() * Vec2(shares.right, shares.top) + Vec2(offsets.right, offsets.top)));
}
