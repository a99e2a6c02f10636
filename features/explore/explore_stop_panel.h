// The question before an expedition is stopped.
#pragma once

#include <vector>

#include "state/modes/explore_slots.h"
#include "ui/assistant_panel.h"

class ThumbBasicWdgt;

// Shows a party that is away, and calls it back without a reward if the player says so.
class ExploreStopPanel : public AssistantPanel {
public:
    COMPONENT(ExploreStopPanel, AssistantPanel);

    void UpdateView(const ExploreSlots::Slot& slot);

private:
    CO_HANDLER(OnClick_btn_yes)();
    HANDLER(OnClick_btn_cancel)() { Close(); }

    std::vector<Ref<Node>> NODE(m_places, "dummy_thumb_*");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_arr_char, "dummy_thumb_*");

    int m_n_party_id = 0;
};
