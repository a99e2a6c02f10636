/*
 * Queues the quest notices and plays them through one banner, which lives as long as a run of
 * ShowQueued. Notice starts a run when nothing is running or waiting; a run in progress picks up
 * later notices by itself. StopNotice cuts the run but leaves the queue, from which ResumeNotice
 * starts a new one.
 */
#include "ui/announcements/guide_notice_mgr.h"

#include "ui/announcements/notice_guide_wdgt.h"
#include "ui/panels.h"

REGISTER_COMPONENT(GuideNoticeMgr);

namespace {

constexpr float FIRST_MSG_DELAY_TIME = 0.13f;
constexpr float NOTICE_POSITION_Y = 100;

}  // namespace

void GuideNoticeMgr::OnStart() {
    StateHooks::on_quest_notice.Add(this, &GuideNoticeMgr::Notice);
}

// Notices that wait without a run are held back, and a new one waits with them.
void GuideNoticeMgr::Notice(const QuestNotice& notice) {
    // Taken before the push, after which the queue is never empty.
    const bool is_quiet = !m_run.IsRunning() && m_q_msg.empty();
    m_q_msg.push_back(notice);
    if (is_quiet) m_run = Start(*this, ShowQueued(FIRST_MSG_DELAY_TIME));
}

void GuideNoticeMgr::StopNotice() {
    m_run.Stop();
    // A stopped run doesn't reach its own clean-up, so the banner is put away here.
    PutBannerAway();
}

void GuideNoticeMgr::ResumeNotice() {
    if (!m_run.IsRunning() && !m_q_msg.empty()) m_run = Start(*this, ShowQueued(0));
}

Routine GuideNoticeMgr::ShowQueued(float delay) {
    m_wdgt_notices = CreateWidget<NoticeGuideWdgt>("wdgt_notice_guide", &GetNode());
    // The queue must not stay filled here: with waiting notices and no run, Notice would start
    // none again.
    if (!m_wdgt_notices) co_return m_q_msg.clear();
    m_wdgt_notices->GetNode().SetLocalPosition({0, NOTICE_POSITION_Y, 0});
    // The delay holds for the first notice of a run; the step sets it to 0 for those after it.
    for (; !m_q_msg.empty(); delay = 0) {
        QuestNotice notice = std::move(m_q_msg.front());
        m_q_msg.pop_front();
        co_await m_wdgt_notices->CoNotice(std::move(notice), delay);
    }
    PutBannerAway();
}

void GuideNoticeMgr::PutBannerAway() {
    // The reference is emptied as the banner goes, so a second call does nothing.
    if (m_wdgt_notices) DespawnWidget(std::exchange(m_wdgt_notices, nullptr));
}
