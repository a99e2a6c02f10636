// A recycling under way.
#pragma once

#include "features/growth/recycling/recycling.h"
#include "ui/assistant_panel.h"

class ProgressBar;

// Sends an order ten entries at a time, and then gives way to the result. It can't be left; a failure ends it, and what
// was sent before that stays recycled.
class RecycleLoadingPanel : public AssistantPanel {
public:
    COMPONENT(RecycleLoadingPanel, AssistantPanel);

    void UpdateView(RecycleOrder order);
    void OnClickBack() override {}

private:
    void OnEnableProcess() override;
    Routine CoWaitDissolve(RecycleOrder order);
    void Abandon(const std::function<void()>& on_end);

    Ref<Label> NODE(m_help, "lbl_help");
    Ref<ProgressBar> NODE(m_progress, "prg_loading");

    // Until the sending begins.
    RecycleOrder m_order;
};
