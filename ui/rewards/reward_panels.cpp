/*
 * Fills the reward panels and answers their buttons. UpdateView gives the items to the strip and
 * keeps the process in the panel, where the confirm button later finds the claim. Empty confirm
 * words switch from one button to OK and Cancel. Close(1) reports consent, and Close() without a
 * number a cancel.
 */
#include "ui/rewards/reward_panels.h"

#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/rewards.h"
#include "ui/room_checks.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(RewardStrip);
REGISTER_COMPONENT(ReceiveReward1Panel);
REGISTER_COMPONENT(ReceiveReward2Panel);
REGISTER_COMPONENT(RewardToastPopupPanel);

namespace {

constexpr UiText SCORE{1062};
constexpr float TOAST_SECONDS = 1.8f;

}  // namespace

void RewardStrip::Init() {
    m_list->Initialize<ThumbBasicWdgt>(
        [this](ThumbBasicWdgt& thumb, int index) { thumb.UpdateViewForItem(m_items[index]); });
}

void RewardStrip::UpdateView(std::vector<ItemInfo> items) {
    // The items must be replaced before the refresh, since the callback from Init reads them by
    // index.
    m_items = std::move(items);
    m_list->Refresh(m_items.size(), true);
}

void ReceiveReward1Panel::UpdateView(std::vector<ItemInfo> items, RewardProcess process) {
    m_reward_process = std::move(process);
    m_strip->UpdateView(std::move(items));
    SetText(m_title, m_reward_process.title);
    ShowText(m_note, m_reward_process.note);
    SetText(m_confirm_words, m_reward_process.confirm);
    SetShown(m_confirm, !m_reward_process.confirm.empty());
    SetShown(m_ok_and_cancel, m_reward_process.confirm.empty());
}

std::function<void()> ReceiveReward1Panel::Remember() {
    // Items and process are copied, because the next UpdateView overwrites both. The panel may be
    // gone when the action runs, hence the test.
    return [self = Ref(this), items = m_strip->Items(), process = m_reward_process] {
        if (self) self->UpdateView(items, process);
    };
}

// It takes a reward, and declines a question.
void ReceiveReward1Panel::OnClickBack() {
    if (m_ok_and_cancel->IsActive()) return OnClick_btn_cancel();
    Start(*this, OnClick_btn_confirm());
}

// Whoever has asked for the reward may have left the loading screen up.
void ReceiveReward1Panel::OnEnableProcess() {
    HideLoading().Then(KUCamera::ClearIgnoreAllEvents);
}

Routine ReceiveReward1Panel::OnClick_btn_confirm() {
    // The room is checked before the claim, so a player who refuses to lose the surplus closes the
    // panel with nothing claimed. A failed claim leaves it open, and the button can be pressed
    // again. Without a claim it closes at once.
    if (m_reward_process.claim) {
        if (!co_await CheckMaxItemCountPopup(m_strip->Items())) co_return Close();
        if (!co_await m_reward_process.claim()) co_return;
    }
    Close(1);
}

void ReceiveReward2Panel::ShowStanding(const SeasonStanding& standing) {
    m_badge->SetSpriteName(GetRewardTierSpriteName(standing.tier));
    SetText(m_tier, GetRewardTierName(standing.tier, standing.tier_level));
    SetText(m_score, SCORE(standing.score));
}

void RewardToastPopupPanel::UpdateView(std::vector<ItemInfo> items, std::string_view message) {
    m_strip->UpdateView(std::move(items));
    SetText(m_message, message);
}

Routine RewardToastPopupPanel::CloseSoon() {
    // The hold must be a named local: it lasts as long as the routine, and so blocks input until
    // the toast has closed.
    const InputHold hold;
    co_await Wait::Seconds(TOAST_SECONDS);
    Close(1);
}
