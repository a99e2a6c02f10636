// The statuses of one character.
#pragma once

#include <vector>

#include "battle/view/on_show.h"
#include "ui/assistant_widget.h"

class ScrollView;
class SiStatusIconWdgt;

// A row of icons that scrolls. It makes as many as it has ever needed.
class StatusStrip : public AssistantWidget {
public:
    COMPONENT(StatusStrip, AssistantWidget);

    // Null has none.
    void UpdateView(const BeChar* bchar);
    void ScrollToStart() const;

private:
    Ref<ScrollView> NODE(m_scroll, "scv_status");
    Ref<Node> NODE(m_row, "grid");

    std::vector<Ref<SiStatusIconWdgt>> m_icons;
};
