/*
 * Runs a folding menu of sort radios and remembers for each option which way its next tap goes. A
 * tap and a call of Choose take the same path: the opposite direction is stored for next time,
 * Show updates the radios and the button, and on_chosen tells the host. It listens for clicks
 * anywhere only while it is enabled, and folds on those outside itself.
 */
#include "features/common/sort_drop_down.h"

#include "platform/input/input.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SortDropDown);

namespace {

constexpr float UNAVAILABLE_ALPHA = 0.35f;

Ref<Label> LabelOf(const Toggle& radio, std::string_view name) {
    const Ref<Node> node = radio.GetNode().FindChild(name);
    return node ? node->Get<Label>() : nullptr;
}

}  // namespace

void SortDropDown::Init() {
    m_ascends_next.assign(m_radios.size(), false);
}

void SortDropDown::OnEnableProcess() {
    Fold();
    Input::OnAnyClick().Add(this, &SortDropDown::OnAnyClick);
}

void SortDropDown::OnDisableProcess() {
    Input::OnAnyClick().Remove(this);
}

void SortDropDown::OnAnyClick(Ref<Node> clicked) {
    // A click on no node counts as outside. One on the menu's own button must not fold it here, as
    // that button does its own toggling.
    if (!clicked || !clicked->IsWithin(&GetNode())) Fold();
}

void SortDropDown::Choose(SortChoice choice) {
    m_ascends_next.at(choice.option) = !choice.ascending;
    Show(choice);
    on_chosen.Run(choice);
}

void SortDropDown::Show(SortChoice choice) {
    // Each radio is its own group, so the others have to be switched off by hand.
    for (int i = 0; i < std::ssize(m_radios); ++i) m_radios[i]->SetSilently(i == choice.option);
    const Toggle& radio = *m_radios.at(choice.option);
    SetText(m_name, LabelOf(radio, "lbl_sort")->GetText());

    const Ref<Label> arrow = LabelOf(radio, "lbl_sort_arrow");
    ShowText(m_arrow, !arrow ? "" : choice.ascending ? "▼" : "▲");
    if (arrow) SetText(arrow, m_arrow->GetText());
}

void SortDropDown::FlipDirections() {
    m_ascends_next.flip();
}

void SortDropDown::SetAvailable(int option, bool available) {
    Toggle& radio = *m_radios.at(option);
    radio.SetEnabled(available);
    radio.GetNode().Get<Sprite>()->SetAlpha(available ? 1 : UNAVAILABLE_ALPHA);
}

// Each radio is a group of its own, so one that goes off by itself was tapped a second time.
void SortDropDown::OnToggle_rdb_sort_(int option, Toggle& radio) {
    // Without an arrow the stored direction is ignored, and the choice goes out as not ascending.
    Choose({option, LabelOf(radio, "lbl_sort_arrow") && m_ascends_next.at(option)});
}
