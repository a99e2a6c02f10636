/*
 * Spreads a vector of names over a fixed set of radios, counted from the bottom, and folds them
 * away under a label with the choice.
 */
#include "flow/title/radio_list.h"

#include "platform/controls/toggle.h"
#include "platform/input/hit_area.h"
#include "platform/widgets/label.h"
#include "ui/nodes.h"

REGISTER_COMPONENT(RadioList);

void RadioList::Fill(const std::vector<std::string>& names, int chosen) {
    m_count = static_cast<int>(names.size());
    Unfold(false);
    // An index equal to the count means no choice: the label is empty and no radio is ticked. A
    // negative index is not allowed.
    SetText(m_choice, chosen < m_count ? names[chosen] : "");
    int number = 0;
    for (const Ref<Toggle> radio : m_list->GetAllBelow<Toggle>()) {
        // With three names radios 1, 2 and 3 carry entries 2, 1 and 0; a fourth gets -1 and is
        // hidden.
        const int entry = EntryOf(++number);
        SetShown(radio, entry >= 0);
        radio->SetSilently(entry == chosen);
        // A tap on the present choice only folds the list.
        radio->GetNode().Get<HitArea>()->SetEnabled(entry != chosen);
        if (entry < 0) continue;
        for (const Ref<Label> label : radio->GetNode().GetAllBelow<Label>()) SetText(label, names[entry]);
    }
}

void RadioList::Unfold(bool is_open) const {
    SetShown(m_list, is_open);
}

bool RadioList::IsUnfolded() const {
    return m_list->IsActiveSelf();
}
