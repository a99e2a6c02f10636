// The warning before a guest's sign-in.
#pragma once

#include "ui/assistant_panel.h"

// Tells that a guest's progress hangs on this device. It closes with 1 when the player goes on all the same.
class GuestNoticePanel : public AssistantPanel {
public:
    COMPONENT(GuestNoticePanel, AssistantPanel);

private:
    HANDLER(OnClick_btn_yes)() { Close(1); }
    HANDLER(OnClick_btn_cancel)() { Close(); }
};
