/*
 * Shows one comment and passes votes on it to the board. UpdateView keeps the comment's id and
 * whether it is the player's own, because the vote buttons need both later; the row itself sends
 * no request.
 */
#include "features/comments/si_review_wdgt.h"

#include "base/utility_time.h"
#include "features/comments/review_panel.h"
#include "platform/device/device.h"
#include "state/social/comments.h"
#include "ui/color_preset.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SiReviewWdgt);

namespace {

constexpr UiText NOT_ON_YOUR_OWN{3035};

}  // namespace

void SiReviewWdgt::UpdateView(const Comment& comment, int rank) {
    m_n_comment_id = comment.m_n_comment_id;
    m_b_mine = comment.m_b_mine;
    m_rank_plate->SetColor(rank > 0 ? ColorPreset::ranker : ColorPreset::not_ranker);
    // A comment outside the ranking shows a dash in place of a number.
    SetText(m_rank, rank > 0 ? std::to_string(rank) : "-");
    SetText(m_author, comment.m_nickname);
    SetText(m_message, comment.m_message);
    const DateTime posted = UtilityTime::ConvertTimeToShowTime(static_cast<double>(comment.m_n_regist_time));
    SetText(m_date, Device::ShortDate(posted));
    SetText(m_likes, std::to_string(comment.m_n_like));
    SetText(m_dislikes, std::to_string(comment.m_n_dis_like));
}

void SiReviewWdgt::OnRequestVote(bool b_like) const {
    // A vote on the player's own comment ends here with a toast, without a request.
    if (m_b_mine) {
        Toast(NOT_ON_YOUR_OWN);
    } else {
        // The panel is used unchecked, so this row must live on an open ReviewPanel.
        FindPanel<ReviewPanel>()->Vote(m_n_comment_id, b_like);
    }
}
