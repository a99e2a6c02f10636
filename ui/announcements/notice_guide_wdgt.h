// The banner that announces a quest.
#pragma once

#include "ui/assistant_widget.h"

class AlphaTween;
class PositionTween;
struct QuestNotice;

// Slides in with the icon of the quest's kind, a title and a message, and fades away. GuideNoticeMgr drives it.
class NoticeGuideWdgt : public AssistantWidget {
public:
    COMPONENT(NoticeGuideWdgt, AssistantWidget);

    // Shows one notice after a delay, and ends when that has faded.
    Routine CoNotice(QuestNotice notice, float delay);

private:
    Ref<PositionTween> NODE(m_tween_pos, "grp_info");
    Ref<Label> NODE(m_title, "lbl_title");
    Ref<Label> NODE(m_message, "lbl_msg");
    Ref<Sprite> NODE(m_icon, "spr_icon");
    Ref<Sprite> NODE(m_disc, "spr_disc");
};
