/*
 * Exchanges comments with the server and keeps the held page and the player's own comment in step
 * with it. Fetching replaces what is held from the reply, whereas adding, deleting and voting
 * repeat the change locally from the values that were sent.
 */
#include "net/social/comment_requests.h"

#include "base/log.h"
#include "base/utility_time.h"
#include "net/send.h"
#include "state/remote_save_data.h"

using namespace protos;

Request<> ReqGetCommentList(const std::string& subject, int n_page) {
    return Send(CommentListRequest{.subject = subject, .page = n_page},
                [](CommentListResponse& reply) { Player().m_comments.SetPage(reply, Player().m_user_info.userid); });
}

Request<> ReqGetCommentMine(const std::string& subject) {
    return Send(CommentMineRequest{.subject = subject}, [](CommentMineResponse& reply) {
        if (reply.comment_)
            Player().m_comments.m_my_comment = Comment::From(*reply.comment_, Player().m_user_info.userid);
    });
}

Request<> ReqGetComment(const std::string& subject, bool b_mine) {
    // Pages count from 0.
    return b_mine ? ReqGetCommentMine(subject) : ReqGetCommentList(subject, 0);
}

Request<> ReqAddComment(const std::string& subject, const std::string& message) {
    return Send(CommentAddRequest{.subject = subject, .comment = message}, [message](CommentAddResponse&) {
        // The reply isn't read: the comment is put together from the sent message, the device's
        // view of the time and the present nickname.
        Player().m_comments.AddOwn({.m_n_regist_time = UtilityTime::curUnixTime(),
                                    .m_nickname = Player().profile().nickname,
                                    .m_message = message,
                                    .m_b_mine = true});
    });
}

Request<> ReqDeleteComment(const std::string& subject, int64_t n_comment_id) {
    return Send(CommentDeleteRequest{.subject = subject, .comment_id = n_comment_id}, [=](CommentDeleteResponse&) {
        Player().m_comments.DelCommentData(n_comment_id);
        // The own comment is held apart from the page, so it has to be emptied as well.
        Player().m_comments.m_my_comment = {};
    });
}

Request<> ReqVoteComment(const std::string& subject, int64_t n_comment_id, bool b_like) {
    const CommentVoteRequest vote{.subject = subject, .comment_id = n_comment_id, .score = b_like ? 1 : -1};
    return Send(vote, [=](CommentVoteResponse&) {
        // Looked up when the reply comes, since another page may be held by then. If the comment
        // is missing, that is logged and the request still succeeds.
        if (Comment* comment = Player().m_comments.Find(n_comment_id)) {
            // The choice yields the counter itself: a like turns 7 likes into 8 and leaves the
            // dislikes alone.
            ++(b_like ? comment->m_n_like : comment->m_n_dis_like);
        } else {
            Log::Error("ReqVoteComment - Can't find [RemoteSaveData.Comment], {0} {1} {2}", subject, n_comment_id,
                       b_like);
        }
    });
}
