// The word that a skill has grown.
#pragma once

#include "ui/assistant_panel.h"

// Stays for two seconds, takes no input meanwhile, and closes itself. Its words are its template's.
class ToastSkillPanel : public AssistantPanel {
public:
    COMPONENT(ToastSkillPanel, AssistantPanel);

private:
    void OnEnableProcess() override { Start(*this, Stay()); }
    Routine Stay();
};
