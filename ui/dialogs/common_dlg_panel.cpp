/*
 * Fills the common dialog from a record, runs its timers and turns a click into one outcome and
 * one action. The derived ShowDialog methods wrap the shared one and end with FitWindow, because
 * the window's height depends on the text just set. Clicks, the back key and the automatic yes all
 * end in Answer, which lets only the first of them through. The timers start in ShowDialog and
 * stop with the answer or when the panel is disabled.
 */
#include "ui/dialogs/common_dlg_panel.h"

#include "base/utility_time.h"
#include "platform/controls/scroll_view.h"
#include "platform/routine/finished_job.h"
#include "platform/widgets/bounds.h"
#include "platform/widgets/label.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/sprite.h"
#include "platform/widgets/stack.h"
#include "ui/count_chooser.h"
#include "ui/dialogs/answer_buttons.h"
#include "ui/input_lock.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/manager/gui_mgr.h"
#include "ui/top_bar/common_top_bar_panel.h"

REGISTER_COMPONENT(CommonDlgPanel);
REGISTER_COMPONENT(CommonDlg1Panel);
REGISTER_COMPONENT(CommonDlg2Panel);

namespace {

constexpr UiText TERMS_LINK{2525};
constexpr int AUTO_OK_SECONDS = 3;

// Where the short message and the well of the long one begin below the upper edge.
constexpr float MESSAGE_TOP = 210;
constexpr float WELL_TOP = 84;
constexpr float MAX_WELL_HEIGHT = 588;
constexpr float WELL_PADDING = 24;
// The room before what follows the message, and that which the buttons take.
constexpr float GAP = 30;
constexpr float FOOT_HEIGHT = 180;

std::string_view IconOf(NOTICE_TYPE type) {
    switch (type) {
        case NOTICE_TYPE::ERROR:
        case NOTICE_TYPE::WARNING: return "grp_warning";
        case NOTICE_TYPE::NOTICE: return "grp_noti";
        case NOTICE_TYPE::HELP: return "grp_help";
        case NOTICE_TYPE::CELEBRATION: return "grp_celebration";
        case NOTICE_TYPE::PURCHASE: return "grp_purchase";
        case NOTICE_TYPE::EXIT: return "grp_exit";
        default: return {};
    }
}

}  // namespace

void CommonDlgPanel::ShowDialog(const DialogParam& param) {
    // The panel may be shown again with a new record, into which a timer of the old one must not
    // tick.
    StopTimers();
    m_param = param;
    // If the current panel is already leaving, the dialog starts out as answered, and Answer then
    // drops clicks and the automatic yes.
    m_is_answered = GuiMgr::inst()->GetCurrentPanelParam()->is_leaving;
    SetText(m_title, param.title.empty() ? DEFAULT_TITLE() : param.title);
    ShowMessage(param.msg);
    ShowText(m_warning, param.warning);
    ShowText(m_offer, param.offer);
    for (Node* icon : m_icons->Children()) icon->SetActive(icon->Name() == IconOf(param.icon));
    m_foot->UpdateView(m_param);

    // A timer also runs once when it is added.
    m_seconds_shown = -1;
    // Counting from -1, the immediate run gives 0 and the three that follow give 1, 2 and 3, so
    // the yes comes after three full seconds.
    if (param.auto_ok) m_auto_ok.Start();
    if (param.end_time != 0) m_countdown.Start();
    // The larger of the two depths is taken, so a dialog that already lies higher isn't lowered.
    if (param.icon == NOTICE_TYPE::ERROR || param.stays_on_top)
        SetDepthRecursive(std::max(LoadingImgMgr::inst()->uiPanel()->Depth(), Depth()));
}

void CommonDlgPanel::OnClickBack() {
    // With SETTING the yes/no group is hidden, so the back key confirms with outcome 1 and doesn't
    // run `act_no`.
    m_foot->OffersNo() ? OnClick_btn_cancel() : OnClick_btn_confirm();
}

// The action is a copy, since closing may bring up a dialog below, with its own record.
void CommonDlgPanel::Answer(int outcome, std::function<void()> action) {
    // A second click, or the automatic yes just after a click, finds the flag set and does
    // nothing.
    if (std::exchange(m_is_answered, true)) return;
    StopTimers();
    Close(outcome);
    if (action) action();
}

void CommonDlgPanel::OnEnableProcess() {
    m_b_enable_topbar = KeepWalletOverShop();

    // A dialog may also come into sight again below another panel.
    const DialogParam* top = Dialog::OnTop();
    const bool spares_loading = top && top->stays_on_top;
    (spares_loading ? FinishedJob() : HideLoading()).Then(KUCamera::ClearIgnoreAllEvents);
}

void CommonDlgPanel::OnDisableProcess() {
    StopTimers();
    // The exchange resets the flag, so the plus buttons are returned once for each time the wallet
    // was kept.
    if (std::exchange(m_b_enable_topbar, false)) ReturnPlusButtons();
}

// The window's node is the middle of its upper edge.
void CommonDlgPanel::FitWindow(float message_end) const {
    // The stack has to be arranged before its bounds are measured.
    m_more->Arrange();
    const std::optional<Rect> more = Bounds::Local(m_more->GetNode());
    // A message that ends at 300 with 60 of further lines gives 300 + 30 + 60 + 180 = 570. Without
    // such lines the gap goes too, and it is 480.
    const int height = RoundUp(message_end + (more ? GAP + more->height : 0) + FOOT_HEIGHT);
    m_window->SetHeight(height);
    m_window->GetNode().SetLocalPosition(Vec3(0, height / 2, 0));
    m_more->GetNode().SetLocalPosition(Vec3(0, -message_end - GAP, 0));
    m_foot->GetNode().SetLocalPosition(Vec3(0, -height, 0));
}

void CommonDlgPanel::AutoOk() {
    if (++m_seconds_shown >= AUTO_OK_SECONDS) OnClick_btn_yes();
}

void CommonDlgPanel::UpdateRemainTime() {
    const TimeSpan left = UtilityTime::GetRemainTimeSpan(m_param.end_time);
    // The timer stops itself here, but this last run still writes the text for no time left.
    if (left.TotalSeconds() <= 0) m_countdown.Stop();
    // The text is filled from the record each time, since the label no longer holds the "{0}".
    ShowMessage(Text::Fill(m_param.msg, UtilityTime::GetRemainTime(left)));
}

void CommonDlgPanel::StopTimers() const {
    m_auto_ok.Stop();
    m_countdown.Stop();
}

void CommonDlgPanel::OnClick_btn_cancel() {
    Answer(0, m_param.act_no);
}

void CommonDlg1Panel::ShowDialog(const DialogParam& param) {
    const bool counts = param.buttons == BTN_TYPE::COUNT;
    SetShown(m_count, counts);
    if (counts) m_count->Open(param.max_count, param.max_count);
    SetShown(m_terms, param.act_terms != nullptr);
    if (param.act_terms) SetText(m_terms_caption, TERMS_LINK);
    CommonDlgPanel::ShowDialog(param);
    FitWindow(MESSAGE_TOP + m_message->TextSize().y);
}

int CommonDlg1Panel::OutcomeOfYes() const {
    // The yes button and the automatic yes come through here; the OK button answers with a plain
    // 1.
    return m_param.buttons == BTN_TYPE::COUNT ? m_count->Count() : 1;
}

void CommonDlg2Panel::ShowDialog(const DialogParam& param) {
    CommonDlgPanel::ShowDialog(param);
    // A text of 400 makes a well of 448. One of 560 would need 608, so the well stays at 588 and
    // the text scrolls.
    const float height = std::min(m_message->TextSize().y + 2 * WELL_PADDING, MAX_WELL_HEIGHT);
    m_well->SetHeight(RoundUp(height));
    m_well->GetNode().SetLocalPosition(Vec3(0, -WELL_TOP - height / 2, 0));
    const Ref<Panel> view = m_scroll->GetPanel();
    view->SetBaseRegion({}, {view->BaseRegion().width, height - WELL_PADDING});
    // An earlier text may have been left scrolled. The reset follows the new size of the view.
    m_scroll->ResetPosition();
    FitWindow(WELL_TOP + height);
}
