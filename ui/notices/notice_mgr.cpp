/*
 * Runs each toast as a routine of its own, from the delay to the end action. Notice enters the
 * text in a list and starts Run, which makes the widget, slides the older ones up, waits for the
 * tweens and calls End. The text is the key by which Run and End find their entry, so it must be
 * unique in the list.
 */
#include "ui/notices/notice_mgr.h"

#include <algorithm>

#include "platform/tween/tweens.h"
#include "platform/widgets/label.h"
#include "platform/widgets/panel.h"
#include "ui/assistant_widget.h"
#include "ui/panels.h"
#include "ui/toast.h"

// One toast. Its template pops it up and fades it.
class NoticeMsgWdgt : public AssistantWidget {
public:
    COMPONENT(NoticeMsgWdgt, AssistantWidget);

    void Show(const std::string& text) {
        SetText(m_message, text);
        // The text must be set first, as the band follows its width: 300 gives 420 and so the
        // least width of 480, while 400 gives 520.
        m_band->SetWidth(std::max(LEAST_WIDTH, m_message->Width() + 2 * PADDING));
        SetShown(this, true);
    }

private:
    static constexpr int LEAST_WIDTH = 480;
    static constexpr int PADDING = 60;

    void OnDisableProcess() override { Tweens::KillOn(&GetNode()); }

    Ref<Widget> NODE(m_band, "spr_band");
    Ref<Label> NODE(m_message, "lbl_msg");
};

REGISTER_COMPONENT(NoticeMsgWdgt);
REGISTER_COMPONENT(NoticeMgr);

namespace {

constexpr float SLIDE_SECONDS = 0.2f;
// Of the first place above a new toast.
constexpr float FIRST_HEIGHT = 100;

}  // namespace

Job<> Toast(std::string text) {
    const Job<> job;
    NoticeMgr::inst()->Notice(std::move(text), [job] { job.Finish(); });
    return job;
}

void NoticeMgr::Notice(std::string str_msg, std::function<void()> act_on_end, float f_delay) {
    // Refusing during a clear also keeps end actions that post new toasts from prolonging the loop
    // in ClearAllNotice.
    if (m_b_in_clearing || std::ranges::count(m_l_active_notices, str_msg, &Entry::text)) {
        if (act_on_end) act_on_end();
        return;
    }
    // Entered before Run starts, because Run and End look the entry up without checking that it is
    // there.
    m_l_active_notices.push_back({str_msg, std::move(act_on_end), nullptr});
    Start(*this, Run(std::move(str_msg), f_delay));
}

void NoticeMgr::ClearAllNotice() {
    m_b_in_clearing = true;
    // Stopped first, so that no routine later calls End for an entry that the loop has removed.
    StopRoutines(*this);
    while (!m_l_active_notices.empty()) End(m_l_active_notices.front().text);
    m_b_in_clearing = false;
}

void NoticeMgr::ToggleNoticeMgr(bool b_on) const {
    GetNode().Get<Panel>()->SetAlpha(b_on ? 1 : 0);
}

Routine NoticeMgr::Run(std::string text, float delay) {
    if (delay > 0) co_await Wait::Seconds(delay);
    if (const Ref<NoticeMsgWdgt> widget = CreateWidget<NoticeMsgWdgt>("wdgt_notice_msg", &GetNode())) {
        // Comes before the new widget is entered: its entry still has none and is skipped, so the
        // new toast stays in place.
        SlideOlderToasts();
        std::ranges::find(m_l_active_notices, text, &Entry::text)->widget = widget;
        widget->Show(text);
        co_await Wait::RealSeconds(widget->GetMaxTweenDuration());
    }
    End(text);
}

void NoticeMgr::SlideOlderToasts() const {
    // Goes from the newest to the oldest. With two older toasts 80 high, the newer moves to 100
    // and the other to 180.
    float height = FIRST_HEIGHT;
    for (auto older = m_l_active_notices.rbegin(); older != m_l_active_notices.rend(); ++older) {
        if (!older->widget) continue;
        Tweens::MoveLocal(&older->widget->GetNode(), Vec3(0, height, 0), SLIDE_SECONDS)
            .SetEase(Ease::SineInOut)
            .SetRealTime();
        height += older->widget->uiWidget()->Size().y;
    }
}

void NoticeMgr::End(const std::string& text) {
    const auto found = std::ranges::find(m_l_active_notices, text, &Entry::text);
    // Moved out and erased before the action runs, so that the action can post the same text
    // again.
    const Entry ended = std::move(*found);
    m_l_active_notices.erase(found);
    DespawnWidget(ended.widget);
    if (ended.on_end) Guarded(ended.on_end);
}
