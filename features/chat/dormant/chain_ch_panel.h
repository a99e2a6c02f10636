// The channel changer.
#pragma once

#include "ui/assistant_panel.h"

class TextInput;

// Asks for the number of a public chat channel, and moves there.
class ChainChPanel : public AssistantPanel {
public:
    COMPONENT(ChainChPanel, AssistantPanel);

private:
    void OnEnableProcess() override;

    HANDLER(OnClick_btn_stop)() { Close(); }
    CO_HANDLER(OnClick_btn_confirm)();

    Ref<TextInput> NODE(m_input, "grp_enter");
    Ref<Label> NODE(m_range, "lbl_noti");
    Ref<Label> NODE(m_current, "grp_ch_now/lbl_notic");
};
