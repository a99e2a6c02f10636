// The manager of the quest notices.
#pragma once

#include <deque>

#include "core/single_ton.h"
#include "platform/routine/routine.h"
#include "state/hooks.h"

class NoticeGuideWdgt;

// Shows the notices that the player's state raises in one banner, one at a time and in their order.
class GuideNoticeMgr : public Kiln::SingleTon<GuideNoticeMgr> {
public:
    COMPONENT(GuideNoticeMgr, SingleTon);

    void Notice(const QuestNotice& notice);
    // For the full loading screen: drops the notice on show and holds the others back; goes on with those.
    void StopNotice();
    void ResumeNotice();

private:
    void OnStart() override;
    Routine ShowQueued(float delay);
    void PutBannerAway();

    std::deque<QuestNotice> m_q_msg;
    Ref<NoticeGuideWdgt> m_wdgt_notices;
    RoutineHandle m_run;
};
