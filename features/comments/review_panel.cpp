/*
 * Runs a comment board with two views, all comments and the player's own, over the data held in
 * Player().m_comments. UpdateCommentList fetches when needed and then calls UpdateList, which sets
 * the view, the rows and the labels of both buttons. Voting, posting and deleting each send a
 * request, tell of a refusal, and on success return to the full list by that same path.
 */
#include "features/comments/review_panel.h"

#include "base/utility_time.h"
#include "features/comments/si_review_wdgt.h"
#include "net/social/comment_requests.h"
#include "protocol/result_codes.h"
#include "state/remote_save_data.h"
#include "ui/dialogs/common_textinput_panel.h"
#include "ui/refusals.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(ReviewPanel);

namespace {

constexpr UiText CLOSE{1055};
constexpr UiText ALL_COMMENTS{1651};
constexpr UiText LIKED{2801};
constexpr UiText DISLIKED{2802};
constexpr UiText VOTED_ALREADY{2803};
constexpr UiText WRITE{3014};
constexpr UiText POSTED{3016};
constexpr UiText REALLY_DELETE{3019};
constexpr UiText MY_COMMENT{3521};
constexpr UiText DELETE{3523};
constexpr UiText POSTED_ALREADY{3530};
constexpr UiText CANNOT_DELETE{3531};

constexpr int RANKED_COMMENTS = 3;

}  // namespace

void ReviewPanel::Init() {
    m_wrap->Initialize<SiReviewWdgt>([this](SiReviewWdgt& row, int index) {
        const CommentBoard& board = Player().m_comments;
        // The only row of this view, and it has no rank.
        if (m_view_type == ViewType::MINE) return row.UpdateView(board.m_my_comment, 0);
        if (index >= std::ssize(board.m_l_comment)) return;
        // Index 2 gets rank 3, while index 3 and beyond get 0, which is none.
        row.UpdateView(board.m_l_comment[index], index < RANKED_COMMENTS ? index + 1 : 0);
    });
}

void ReviewPanel::UpdateView(std::string subject_id, const std::string& title) {
    m_subject_id = std::move(subject_id);
    // The board was fetched just before opening, so its age counts from here and the first refresh
    // needn't ask again.
    m_n_last_req_list_time = UtilityTime::curUnixTime();
    SetText(m_title, title);
    UpdateList(ViewType::ALL, true);
}

void ReviewPanel::OnClickBack() {
    // From the player's own comment, going back leads to the full list; only from there does it
    // close the panel.
    if (m_view_type == ViewType::ALL) return Close();
    Start(*this, UpdateCommentList(ViewType::ALL));
}

Routine ReviewPanel::UpdateCommentList(ViewType type) {
    const bool is_mine = type == ViewType::MINE;
    // The player's own comment is fetched each time, the full list only once it has outlived its
    // ttl. Until then the held list is simply drawn again.
    if (is_mine || UtilityTime::CheckSecondsOver(m_n_last_req_list_time, Player().m_comments.m_n_comment_list_ttl)) {
        const auto fetched = co_await Busy(ReqGetComment(m_subject_id, is_mine));
        // The held list will do: a refusal must not keep the player with their own comment, which may be gone.
        if (!fetched) co_return UpdateList(ViewType::ALL);
        // A fetch of the player's own comment must not renew the list's age, or a stale list would
        // be kept longer.
        if (!is_mine) m_n_last_req_list_time = UtilityTime::curUnixTime();
    }
    UpdateList(type);
}

void ReviewPanel::UpdateList(ViewType type, bool b_need_move_first) {
    const CommentBoard& board = Player().m_comments;
    const bool is_mine = type == ViewType::MINE;
    m_view_type = type;
    // HasOwn serves as the row count here: 1 with a comment, 0 without.
    m_wrap->Refresh(is_mine ? board.HasOwn() : board.m_l_comment.size(), b_need_move_first);
    SetText(m_back_label, is_mine ? ALL_COMMENTS : CLOSE);
    SetText(m_action_label, is_mine ? DELETE : board.HasOwn() ? MY_COMMENT : WRITE);
}

Routine ReviewPanel::OnClick_btn_02() {
    // The button follows the label that UpdateList gave it: delete in the player's own view,
    // otherwise go to that view if a comment exists, otherwise write one.
    if (m_view_type == ViewType::MINE) co_return co_await CoDeleteComment();
    if (Player().m_comments.HasOwn()) co_return co_await UpdateCommentList(ViewType::MINE);

    // The text may come back after this panel has gone, so the callback holds a Ref and checks it
    // before starting the routine.
    const auto post = [board = Ref(this)](std::string text) {
        if (board) Start(*board, board->CoAddComment(std::move(text)));
    };
    OpenPanel<CommonTextinputPanel>(As::POP_UP, [post](auto& input) { input.UpdateViewForReview(post); });
}

Routine ReviewPanel::CoVote(int64_t comment_id, bool b_like) {
    const auto voted = co_await Busy(ReqVoteComment(m_subject_id, comment_id, b_like).Quietly());
    if (!voted) co_return TellRefusal(voted, {ToastFor(ResultCode::ALREADY_DONE_ERROR, VOTED_ALREADY)});
    Toast(b_like ? LIKED : DISLIKED);
    co_await UpdateCommentList(ViewType::ALL);
}

Routine ReviewPanel::CoAddComment(std::string context) {
    const auto added = co_await Busy(ReqAddComment(m_subject_id, context).Quietly());
    if (!added) co_return TellRefusal(added, {ToastFor(ResultCode::ALREADY_DONE_ERROR, POSTED_ALREADY)});
    Toast(POSTED);
    co_await UpdateCommentList(ViewType::ALL);
}

Routine ReviewPanel::CoDeleteComment() {
    if (!co_await Dialog::AskGravely(NOTICE_TITLE, REALLY_DELETE)) co_return;
    const auto deleted =
        co_await Busy(ReqDeleteComment(m_subject_id, Player().m_comments.m_my_comment.m_n_comment_id).Quietly());
    if (!deleted) co_return TellRefusal(deleted, {ToastFor(ResultCode::BAD_REQUEST, CANNOT_DELETE)});
    // The player's own view would have nothing left to show, so this returns to the full list.
    co_await UpdateCommentList(ViewType::ALL);
}
