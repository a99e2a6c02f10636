// The pop-up for something that a won battle has opened.
#pragma once

#include "ui/assistant_panel.h"

class ClipPlayer;

namespace GameData {
enum class DataDungeonType : int32_t;
}

// Announces a content or a harder difficulty. It takes no touch until its lock has sprung open.
class OpenContentsPanel : public AssistantPanel {
public:
    COMPONENT(OpenContentsPanel, AssistantPanel);

    // NONE stands for the content that the current stage opens.
    void UpdateView(GameData::DataDungeonType difficulty);

private:
    Routine CoEnter() override;

    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<ClipPlayer> NODE(m_opening, "wdgt_center_center");
    Ref<Label> NODE(m_title, "lbl_difficulty");
    Ref<Label> NODE(m_opened, "lbl_open_loc");
    Ref<Label> NODE(m_note, "lbl_noti");
    std::vector<Ref<Sprite>> NODE(m_icons, "spr_difficult_*");
};
