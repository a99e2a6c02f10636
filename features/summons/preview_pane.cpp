/*
 * Runs the preview summons: a tab selects a preview, a roll is revealed, and the player rolls
 * again or keeps it. PreviewId, Row and Info go by m_n_selected_tab_idx, so what uses them needs a
 * selected tab. The rolls and their counts live in the player's data, not in the pane, and are
 * read anew through Info after a request. A preview found to have expired leads to the screen's
 * timeout refresh.
 */
#include "features/summons/preview_pane.h"

#include "battle/view/figure/u_char_mgr.h"
#include "features/common/lessons.h"
#include "features/summons/gacha_preview_list_panel.h"
#include "features/summons/summon_panel.h"
#include "features/summons/summon_rules.h"
#include "net/characters/summon_requests.h"
#include "protocol/result_codes.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/pictures.h"
#include "ui/room_checks.h"
#include "ui/screen.h"

REGISTER_COMPONENT(PreviewPane);

using GameData::GachaPreviewType;
using GameData::TutorialType;
using namespace SummonRules;

namespace {

constexpr UiText SELECT_SUMMON{3243};
constexpr UiText FIRST_TITLE{3317};
constexpr UiText SECOND_TITLE{3318};
constexpr UiText THIRD_TITLE{3545};
constexpr UiText MONTHLY_TITLE{3319};
constexpr UiText SECOND_IS_LOCKED{3300};
constexpr UiText THIRD_IS_LOCKED{3546};
constexpr UiText EXPLANATION{3321};
constexpr UiText ROLL{5106};
constexpr UiText SEE_ROLL{5116};
constexpr UiText KEPT_ALREADY{3246};
constexpr UiText NO_ROLLS_LEFT{3250};
constexpr UiText ROLL_AGAIN{3248};
constexpr UiText REALLY_ROLL_AGAIN{3249};
constexpr UiText REALLY_KEEP{3252};
constexpr UiText KEPT_FREE{1000};
constexpr UiText KEPT_MONTHLY{3350};

constexpr const char* GACHA_BANNER_ATLAS_NAME = "atl_gacha_banner_char";
constexpr const char* GACHA_BANNER_SPRITE = "gacha_banner_char_1";

BannerLook LookOf(int preview_id) {
    BannerLook look{GACHA_BANNER_ATLAS_NAME, GACHA_BANNER_SPRITE, MONTHLY_TITLE};
    // The lock is asked for whichever preview it is; the switch then changes the title, or sets
    // the dot for one that is not among the three named.
    look.is_locked = IsPreviewLocked(preview_id);
    switch (preview_id) {
        case FIRST_PREVIEW: look.title = FIRST_TITLE; break;
        case SECOND_PREVIEW: look.title = SECOND_TITLE; break;
        case THIRD_PREVIEW: look.title = THIRD_TITLE; break;
        default: look.has_dot = Player().m_summons.m_b_gacha_preview_reddot;
    }
    return look;
}

bool HasMonthTurned() {
    // Compares the month of the stored preview records with the present one, so it turns true
    // while the pane is open if the month ends.
    return !UtilityTime::CheckInMonth(Player().m_summons.m_n_gacha_preview_info_time);
}

std::string RollsLeft(const Summons::GachaPreviewInfo& info) {
    // With 10 rolls of which 3 are used, this reads 7/10.
    return Text::Fill("{0}/{1}", info.m_n_roll_max - info.m_n_roll_used, info.m_n_roll_max);
}

}  // namespace

void PreviewPane::Init() {
    m_strip->on_tapped = [this](int tab) { UpdatePreviewGachaInfo(tab); };
}

// What has ended before it was shown needs no notice.
void PreviewPane::UpdateView() {
    // Must come before the listing, so that the tabs are made from the refreshed records.
    if (HasMonthTurned()) RefreshPreviews();
    m_l_preview_id = ListedPreviews();
    // The old index may lie beyond the new list, so the selection is dropped before anything is
    // drawn from it.
    m_n_selected_tab_idx = BannerStrip::NO_TAB;
    UpdateTabs();
    UpdateBottomButtonsPreview();
    // The buttons are hidden by now, as no tab is selected. Going on would make at() throw on the
    // empty list.
    if (m_l_preview_id.empty()) return Screen().ShowHost(0);
    UpdatePreviewGachaInfo(0);
}

void PreviewPane::Resume() {
    // Unlike UpdateView, this keeps the list and the selected tab, and draws them again from the
    // present state.
    UpdateTabs();
    UpdateBottomButtonsPreview();
    Screen().ShowHost(PreviewId());
}

// A free one waits until it is taken.
bool PreviewPane::CheckTimeExpired() const {
    return HasMonthTurned() && Row().m_preview_type != GachaPreviewType::FREE;
}

void PreviewPane::DropStale() {
    RefreshPreviews();
}

// A tutorial that has led here goes on by itself.
void PreviewPane::AfterIntro() {
    // Without a selected tab there is no preview to teach about.
    if (m_n_selected_tab_idx == BannerStrip::NO_TAB || GameStates::Get().IsTutorialPlaying()) return;
    if (const auto lesson = DueLesson(LessonPlace::PREVIEWS)) Stories::PlayTutorial(*lesson);
}

void PreviewPane::UpdateTabs() {
    const int count = static_cast<int>(m_l_preview_id.size());
    m_strip->SetCount(count);
    for (int tab = 0; tab < count; ++tab) m_strip->Draw(tab, LookOf(m_l_preview_id[tab]));
    SetShown(m_none, count == 0);
}

void PreviewPane::UpdatePreviewGachaInfo(int tab) {
    const int preview_id = m_l_preview_id.at(tab);
    // A locked preview may be looked at but not selected. If tab 0 is selected and the locked tab
    // 1 is tapped, the host of tab 1 appears with a notice, while the mark and the buttons stay
    // with tab 0.
    Screen().ShowHost(preview_id);
    if (IsPreviewLocked(preview_id)) {
        Toast(preview_id == SECOND_PREVIEW ? SECOND_IS_LOCKED : THIRD_IS_LOCKED);
    } else {
        m_n_selected_tab_idx = tab;
    }
    m_strip->Mark(m_n_selected_tab_idx);
    UpdateBottomButtonsPreview();
}

void PreviewPane::UpdateBottomButtonsPreview() {
    const bool has_selection = m_n_selected_tab_idx != BannerStrip::NO_TAB;
    SetShown(m_roll_group, has_selection);
    SetShown(m_book, has_selection);
    // Row and Info below look up the selected tab, so nothing past this line may run without one.
    if (!has_selection) return;

    // Open until its characters have been collected; after that the button is drawn as closed and
    // the rolls left are no longer shown.
    const bool is_open = Info().m_n_collect_count < 1;
    Screen().Reveal().opens_details = Row().m_preview_type != GachaPreviewType::ARTI;
    SetText(m_explanation, EXPLANATION(Row().m_n_gacha_count));
    SetButtonState(*m_roll, is_open);
    // A roll that waits for a decision is shown again by the same button, without using another
    // one.
    SetText(m_roll_word, Info().m_l_preview.empty() ? ROLL : SEE_ROLL);
    SetShown(m_roll_dot, is_open && Row().m_preview_type == GachaPreviewType::LIMIT);
    ShowText(m_rolls_left, is_open ? RollsLeft(Info()) : "");
}

void PreviewPane::UpdateResultButtons() {
    // SlideResultButtons calls this before the buttons slide in, so the count already includes the
    // roll just revealed.
    SetText(m_replays_left, RollsLeft(Info()));
    SetShown(m_monthly_mark, Row().m_preview_type != GachaPreviewType::FREE);
}

const GameData::JoGachaPreviewRow& PreviewPane::Row() const {
    return *Tables().GetGachaPreviewRow(PreviewId());
}

// A lobby reply may have replaced the records since they were listed.
const Summons::GachaPreviewInfo& PreviewPane::Info() const {
    // Static, because a reference to it is returned. Its empty list of characters makes callers
    // take the preview as not yet rolled.
    static const Summons::GachaPreviewInfo NONE;
    const Summons::GachaPreviewInfo* info = Player().m_summons.GetGachaPreviewInfo(PreviewId());
    return info ? *info : NONE;
}

bool PreviewPane::RefreshesIfExpired() {
    if (!CheckTimeExpired()) return false;
    Screen().PopupTimeoutAndRefresh();
    return true;
}

Routine PreviewPane::OnClick_btn_preview() {
    UCharMgr::inst()->StopCharSound();
    // Checked at the tap, since the month may have turned after the pane was drawn.
    if (RefreshesIfExpired()) co_return;
    if (Info().m_n_collect_count > 0) {
        Dialog::Tell(NOTICE_TITLE, KEPT_ALREADY);
    } else if (Info().m_l_preview.empty()) {
        co_await CoPreviewSummonProcess(false);
    } else {
        co_await Screen().CoShowAgain(Prizes::Rolled(Info().m_l_preview));
    }
}

Routine PreviewPane::OnClick_btn_preview_replay() {
    // The limit is tested before the question, so the player isn't asked about a roll that can't
    // be had.
    if (Info().m_n_roll_used >= Info().m_n_roll_max) {
        Dialog::Tell(NOTICE_TITLE, NO_ROLLS_LEFT);
    } else if (co_await Dialog::Ask(ROLL_AGAIN, REALLY_ROLL_AGAIN)) {
        // The old result is folded away before the request. If that fails, CoPreviewSummonProcess
        // unfolds it again or has the screen refreshed.
        Screen().FoldResult();
        co_await CoPreviewSummonProcess(true);
    }
}

Routine PreviewPane::CoPreviewSummonProcess(bool is_replay) {
    // The number of rolls used so far goes along with the id.
    const auto rolled = co_await Busy(ReqGachaPreviewRoll(PreviewId(), Info().m_n_roll_used));
    if (rolled) {
        // The characters are read from the player's data and not from the reply, so the request
        // must have stored them there by the time it ends.
        co_await Screen().CoReveal(Prizes::Rolled(Info().m_l_preview), false, is_replay);
    } else if (rolled.Take(ResultCode::GACHA_NORMAL_NO_GACHA)) {
        Screen().PopupTimeoutAndRefresh();
    } else {
        // Brings back the result that a replay folded away, so the player can still decide on the
        // earlier roll.
        Screen().UnfoldResult();
    }
}

Routine PreviewPane::OnClick_btn_decide() {
    // Expiry comes first, and the room check is skipped if it holds. Room is needed for
    // CONTINUOUS_GACHA_NUM characters, as a roll is taken whole.
    if (RefreshesIfExpired() || CheckMaxCharCountPopup(CONTINUOUS_GACHA_NUM) != InventoryUsage::ENOUGH) co_return;
    co_await CoProcessCollect();
}

Routine PreviewPane::CoProcessCollect() {
    // Settled before the waits, so that the question and the ending follow the same type.
    const bool is_free = Row().m_preview_type == GachaPreviewType::FREE;
    if (is_free && !co_await Dialog::Ask(SELECT_SUMMON, REALLY_KEEP)) co_return;
    const auto kept = co_await Busy(ReqGachaPreviewCollect(PreviewId()));
    // This code is handled by a refresh. It is still a failure, so the next line ends the routine
    // for it as for the others.
    if (kept.Take(ResultCode::GACHA_NORMAL_NO_GACHA)) Screen().PopupTimeoutAndRefresh();
    if (!kept) co_return;
    if (is_free) {
        co_await CoEndFreePreview(PreviewId());
    } else {
        co_await Dialog::Show({.icon = NOTICE_TYPE::PURCHASE, .title = SELECT_SUMMON, .msg = KEPT_MONTHLY});
        // The notice is awaited first, so the result stays up until it has been closed.
        Screen().ExitResultState();
    }
}

// The characters are the player's whether or not the tutorial's step reaches the server: the next login reports it.
Routine PreviewPane::CoEndFreePreview(int preview_id) {
    const Request<> report = UpdateGachaPreviewTutorial().Quietly();
    // A report that is done at once needs no wait. If the player gives up on it, neither the
    // tutorial nor the notice follows and the screen stays open.
    if (!report.IsDone() && (co_await Busy(report)).IsGivenUp()) co_return;
    if (preview_id == SECOND_PREVIEW) {
        Stories::PlayTutorial(TutorialType::GACHA_1_10_SELECT);
        // PlayTutorial returns while the tutorial is still running, so the routine waits for its
        // end before showing the notice.
        co_await Wait::Until([] { return !GameStates::Get().IsTutorialPlaying(); });
    }
    co_await Dialog::Tell(SELECT_SUMMON, KEPT_FREE);
    Screen().Close();
}

void PreviewPane::OnClick_btn_after() {
    Screen().ExitResultState();
}

// The details that the list leads to take the viewer for themselves.
Routine PreviewPane::OnClick_btn_book() {
    // The popup is opened first and its closing awaited below. Until then the pane's figure is
    // cleared from the viewer; afterwards the texture and the host of the selected preview are set
    // again.
    const WhenClosed list = ShowPopUp<GachaPreviewListPanel>(Row().m_preview_type);
    Screen().Reveal().Figures().ShowOnly(0);
    co_await list;
    Screen().UpdateMainTexture();
    Screen().ShowHost(PreviewId());
}

Routine PreviewPane::OnClick_btn_gacha_value() {
    // Hands back the routine of CoShowOdds instead of being a coroutine itself. The type is CHAR
    // whatever the preview, so the panel is titled for characters.
    return CoShowOdds(ReqGachaPreviewProbability(PreviewId()), GameData::GachaType::CHAR);
}
