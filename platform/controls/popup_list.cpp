// Builds a popup list's menu and takes it down.
#include "platform/controls/popup_list.h"

#include "platform/controls/event_trigger.h"
#include "platform/input/hit_area.h"
#include "platform/input/input.h"

REGISTER_COMPONENT(PopupList);

namespace {

// Larger than any screen, in units.
constexpr Vec2 EVERYWHERE(20000, 20000);

}  // namespace

void PopupList::SetValue(std::string value) {
    if (value == m_value) return;
    m_value = std::move(value);
    if (m_label) m_label->SetText(m_value);
    // A handler that sets another value changes the text and the label, but that change is not
    // reported, which prevents endless recursion.
    if (!on_changed.IsRunning()) on_changed.Run(*this);
}

void PopupList::Open() {
    // With no items, size() - 1 below would wrap around.
    if (IsOpen() || !m_menu || !m_row || items.empty()) return;
    AddBackdrop();
    for (size_t index = 0; index < items.size(); ++index) {
        AddRow(items[index], static_cast<int>(index) * m_row->Height());
    }
    // The menu already has room for one row. Three items with a row height of 64 lie 0, 64 and 128
    // lower, and a menu of 80 grows by 128 to 208.
    Grow(static_cast<int>(items.size() - 1) * m_row->Height());
    m_menu->SetActive(true);
}

void PopupList::Close() {
    // The list is emptied before the nodes go, so IsOpen is already false while they are
    // destroyed.
    for (Node* node : std::exchange(m_opened.nodes, {})) {
        if (node) node->Destroy();
    }
    if (!m_menu) return;
    // This brings the added height back to 0, so closing a closed list leaves the menu's size
    // alone.
    Grow(-m_opened.height);
    m_menu->SetActive(false);
}

void PopupList::Additions::FollowCopies(const CopyMap& copies) {
    // The copy must name its own added nodes, or the Close in its OnCreate would destroy the rows
    // of its source.
    for (Ref<Node>& node : nodes) node = Ref<Node>::FromId(copies.Follow(node.Id()));
}

void PopupList::OnCreate() {
    if (m_label) m_label->SetText(m_value);
    if (m_row) m_row->GetNode().SetActive(false);
    Close();
}

void PopupList::OnClick() {
    if (IsEnabled() && !Input::IsSideButtonEvent()) Open();
}

// As the menu's first child it lies behind the rows.
void PopupList::AddBackdrop() {
    const Ref<Node> backdrop = m_opened.nodes.emplace_back(Node::Create("backdrop", m_menu));
    backdrop->SetSiblingIndex(0);
    backdrop->Add<HitBox>()->size = EVERYWHERE;
    backdrop->Add<EventTrigger>()->on_click.Add(this, &PopupList::Close);
}

void PopupList::AddRow(const std::string& item, int drop) {
    const Node& model = m_row->GetNode();
    // The copy starts inactive, so that nothing in it wakes before its text, place and handler are
    // set.
    const Ref<Node> row = m_opened.nodes.emplace_back(model.Copy(model.Parent(), false));
    row->SetName(item);
    row->SetLocalPosition(model.LocalPosition() - Vec3(0, drop));
    if (Label* label = row->GetBelow<Label>()) label->SetText(item);
    // The item is captured by value and does not depend on the list of items later. Closing comes
    // first, so handlers of on_changed find the menu shut and may open it again.
    row->GetOrAdd<EventTrigger>()->on_click.Add(this, [this, item] {
        Close();
        SetValue(item);
    });
    row->SetActive(true);
}

void PopupList::Grow(int units) {
    m_opened.height += units;
    if (Widget* ground = m_menu->Get<Widget>()) ground->SetHeight(ground->Height() + units);
}
