// The title's lists of servers and languages.
#pragma once

#include <string>
#include <vector>

#include "platform/scene/component.h"

class Label;
class Toggle;

// A label with the present choice, and a list of radios that unfolds upward from it. The radios are numbered from 1 at
// the bottom, so the last entry is on the first. Entries beyond its radios can't be chosen.
class RadioList : public Component {
public:
    COMPONENT(RadioList, Component);

    // Shows these entries, folded, with one of them as the choice.
    void Fill(const std::vector<std::string>& names, int chosen);
    void Unfold(bool is_open) const;
    bool IsUnfolded() const;
    // The index of the entry that a radio carries.
    int EntryOf(int radio_number) const { return m_count - radio_number; }

private:
    Ref<Label> FIELD(m_choice);
    Ref<Node> FIELD(m_list);

    int m_count = 0;
};
