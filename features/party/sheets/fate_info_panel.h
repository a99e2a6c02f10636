// The sheet of a character's fates.
#pragma once

#include "state/characters/char_info.h"
#include "ui/assistant_panel.h"

class FateList;

// Lists all six, as the fate tab of the details does.
class FateInfoPanel : public AssistantPanel {
public:
    COMPONENT(FateInfoPanel, AssistantPanel);

    void UpdateView(CharRef character);

private:
    void Init() override { m_b_use_fade_motion = false; }

    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<FateList> NODE(m_fates, "grp_fates");
};
