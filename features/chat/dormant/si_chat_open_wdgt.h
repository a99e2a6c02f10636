// A row for a list of chat lines.
#pragma once

#include "state/social/chat_mgr.h"
#include "ui/base/ui_base.h"

class Label;
class Sprite;

// One line with its kind, its sender and its time. The player's own stand out.
class SiChatOpenWdgt : public Kiln::UiBase {
public:
    COMPONENT(SiChatOpenWdgt, UiBase);

    // Shows a line of the system's list for SYSTEM, and of the public one for any other type. 0 is the oldest.
    void UpdateView(ChatType type, int n_idx) const;

private:
    Ref<Label> NODE(m_kind, "grp_info/lbl_ch");
    Ref<Label> NODE(m_sender, "grp_info/lbl_name");
    Ref<Label> NODE(m_text, "lbl_chat");
    Ref<Sprite> NODE(m_ground, "spr_bg");
    Ref<Label> NODE(m_time, "lbl_time");
};
