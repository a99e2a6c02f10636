/*
 * Holds a copy of one page of comments and lets it be searched and changed in place. SetPage fills
 * the page and picks out the comment written by the given user; the other methods then work on
 * that copy, mostly by comment id. A pointer from Find leads into the page's vector, so it holds
 * only until the page is changed.
 */
#include "state/social/comments.h"

#include <algorithm>

#include "base/log.h"

namespace {

// A page begins with this many best comments.
constexpr size_t COMMENT_LIST_ORDER_COND = 3;

}  // namespace

Comment Comment::From(const protos::CommentListResponse::comment& listed, int64_t own_user_id) {
    return {.m_n_like = listed.likes,
            .m_n_dis_like = listed.dislikes,
            .m_n_comment_id = listed.comment_id,
            .m_n_regist_time = listed.ctime,
            .m_nickname = listed.nickname,
            .m_message = listed.comment_,
            .m_b_mine = listed.user_id == own_user_id};
}

// The reset comes first, so that an own comment from the last page doesn't outlive a new page that
// has none.
void CommentBoard::SetPage(const protos::CommentListResponse& page, int64_t own_user_id) {
    *this = {};
    m_n_comment_list_ttl = page.ttl;
    for (const auto& listed : page.comments) {
        const Comment& comment = m_l_comment.emplace_back(Comment::From(listed, own_user_id));
        if (comment.m_b_mine) m_my_comment = comment;
    }
}

void CommentBoard::AddOwn(Comment comment) {
    m_my_comment = std::move(comment);
    // A page of 10 takes it at index 3, a page of 2 at its end; without the minimum the iterator
    // would run past the end.
    m_l_comment.insert(m_l_comment.begin() + std::min(m_l_comment.size(), COMMENT_LIST_ORDER_COND), m_my_comment);
}

void CommentBoard::DelCommentData(int64_t comment_id) {
    const auto found = std::ranges::find(m_l_comment, comment_id, &Comment::m_n_comment_id);
    if (found == m_l_comment.end()) return Log::Error("Failed Delete [Comment] Data");
    m_l_comment.erase(found);
}

Comment* CommentBoard::Find(int64_t comment_id) {
    const auto found = std::ranges::find(m_l_comment, comment_id, &Comment::m_n_comment_id);
    return found != m_l_comment.end() ? &*found : nullptr;
}

// False for a comment that was just posted with the id 0, until SetPage brings its real id.
bool CommentBoard::HasOwn() const {
    return m_my_comment.m_n_comment_id > 0;
}
