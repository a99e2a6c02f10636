/*
 * Checks whether a label's text fits and, if not, scrolls two copies of it through a clipping
 * panel. Init measures the text, moves it from the label into the copies and restarts the pass.
 * OnFrame calls Init again when the label's text changes, and otherwise counts the pause and
 * shifts the copies.
 */
#include "ui/widgets/ku_marquee_effect.h"

#include "platform/loop/clock.h"
#include "platform/scene/scene.h"
#include "platform/widgets/label.h"
#include "platform/widgets/panel.h"
#include "ui/base/layering.h"
#include "ui/nodes.h"

REGISTER_COMPONENT(KUMarqueeEffect);

void KUMarqueeEffect::Init() {
    Label& label = *GetNode().Get<Label>();
    // While scrolling, an empty label is this component's own doing, so the stored text is kept.
    if (!label.GetText().empty() || !m_scrolls) m_org_text = label.GetText();
    label.SetText(m_org_text);
    m_scrolls = label.GetOverflow() == Overflow::Clamp
                    ? label.ShownText().size() < m_org_text.size()
                    : std::cmp_greater(Text::Utf16Length(m_org_text), m_n_text_max_count);
    m_waited = m_moved = 0;
    if (m_scrolls && !m_generated_panel) MakeWindow();
    SetShown(m_generated_panel, m_scrolls);
    if (!m_scrolls) return;

    Layering::PlaceWithinOuterPanel(m_generated_panel->GetNode());
    m_generated_panel->SetBaseRegion(label.LocalRect().Center(), label.Size());
    for (const Ref<Label> copy : m_copies) copy->SetText(m_org_text);
    label.SetText({});
    PlaceCopies();
}

void KUMarqueeEffect::MakeWindow() {
    const Ref<Node> window = Node::Create("pnl_marquee_clip");
    for (Ref<Label>& copy : m_copies) {
        const Ref<Node> node = GetNode().Copy(window, false);
        // Removed before the node is switched on, as a copy with a marquee of its own would start
        // scrolling in turn.
        node->Get<KUMarqueeEffect>()->Destroy();
        node->SetName(&copy == m_copies ? "lbl_marquee_1" : "lbl_marquee_2");
        node->SetActive(true);
        copy = node->Get<Label>();
        // The copy must be as wide as its text, because its width sets the length of a pass.
        copy->SetOverflow(Overflow::Grow);
        copy->SetPivot(Pivot::Left);
    }
    window->SetParentKeepingLocal(&GetNode());
    window->SetLayerOfSubtree(GetNode().Layer());
    m_generated_panel = window->Add<Panel>();
    m_generated_panel->SetClips(true);
}

void KUMarqueeEffect::OnFrame() {
    // A scrolling label is kept empty, so any text in it is new.
    if (const std::string& text = GetNode().Get<Label>()->GetText(); m_scrolls ? !text.empty() : text != m_org_text)
        Init();
    if (!m_scrolls || (m_waited += Clock::Delta()) <= m_f_wait_seconds) return;
    // At the end of a pass the second copy stands where the first began.
    if ((m_moved += m_f_speed) >= m_copies[0]->Width() + m_n_space_size) m_waited = m_moved = 0;
    PlaceCopies();
}

// With a text 300 wide and a gap of 96, the second copy starts 396 to the right of the first. At 3
// units a frame it reaches the first one's starting place after 132 frames.
void KUMarqueeEffect::PlaceCopies() const {
    const Rect window = m_generated_panel->BaseRegion();
    const Vec3 first(window.Left() - m_moved, window.Center().y, 0);
    m_copies[0]->GetNode().SetLocalPosition(first);
    m_copies[1]->GetNode().SetLocalPosition(first + Vec3(m_copies[0]->Width() + m_n_space_size, 0, 0));
}

void KUMarqueeEffect::ChangeSubLabelColor(Color color) {
    for (const Ref<Label> copy : m_copies) {
        if (copy) copy->SetColor(color);
    }
}

void KUMarqueeEffect::ToggleActivePanels(bool on) {
    for (const Ref<KUMarqueeEffect> marquee : Scene::GetAll<KUMarqueeEffect>()) {
        SetShown(marquee->m_generated_panel, on && marquee->m_scrolls);
    }
}
