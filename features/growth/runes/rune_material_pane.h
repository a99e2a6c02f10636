// The choice of the rune that an awakening uses up.
#pragma once

#include <functional>
#include <vector>

#include "state/characters/rune.h"
#include "ui/assistant_widget.h"

class RuneFilterBar;
class UICustomWrap;

// Lists a rune's twins, of which a spare one can be chosen. Sign and order are kept from one rune to the next.
class RuneMaterialPane : public AssistantWidget {
public:
    COMPONENT(RuneMaterialPane, AssistantWidget);

    // It begins with none chosen.
    void UpdateView(RuneRef rune);
    // Lists them anew. A choice that is no longer among them ends.
    void Refill();
    const RuneRef& Chosen() const { return m_chosen; }

    // The choice may have changed.
    std::function<void()> on_chosen;

private:
    void Init() override;
    void Choose(RuneRef twin);

    Ref<RuneFilterBar> NODE(m_filter, "grp_filter");
    Ref<UICustomWrap> NODE(m_list, "scv_rune_list/grid");

    RuneRef m_rune;
    std::vector<RuneRef> m_twins;
    RuneRef m_chosen;
};
