// The comment board that was last looked at.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "protocol/comment.h"

// What a player has written about a character, a stage or a raid.
struct Comment {
    // A comment as the server lists it, for the player with this user id.
    static Comment From(const protos::CommentListResponse::comment& listed, int64_t own_user_id);

    int m_n_like = 0;
    int m_n_dis_like = 0;
    // 0 for one that was just posted: only the next list tells its id.
    int64_t m_n_comment_id = 0;
    int64_t m_n_regist_time = 0;
    std::string m_nickname;
    std::string m_message;
    bool m_b_mine = false;
};

// One page of a board and the player's own comment on it. Posting, deleting and voting change it in place, so that the
// page need not be fetched again.
class CommentBoard {
public:
    // Replaces the page, and takes the player's own comment from it.
    void SetPage(const protos::CommentListResponse& page, int64_t own_user_id);
    // Puts the player's new comment right behind the best ones.
    void AddOwn(Comment comment);
    // Takes the player's comment off the page. One that is not there is logged.
    void DelCommentData(int64_t comment_id);
    // The comment with this id on the page, or none.
    Comment* Find(int64_t comment_id);
    // Whether the player's own comment is known by its id.
    bool HasOwn() const;

    std::vector<Comment> m_l_comment;
    // An empty record while the player has written none.
    Comment m_my_comment;
    // For how many seconds the page may be shown again.
    int m_n_comment_list_ttl = 0;
};
