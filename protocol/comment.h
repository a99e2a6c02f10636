// The players' comment boards. A `subject` names a board by kind and id, as in "CHAR_1001".

#pragma once

#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Asks for a page of a board.
struct CommentListRequest {
    MESSAGE(CommentListRequest);
    POSTED_TO("api/comment/list", CommentListResponse);
    std::string FIELD(subject, 1);
    int FIELD(page, 2);
};

// The reply: the comments, in the order to show them.
struct CommentListResponse {
    // One comment.
    struct comment {
        MESSAGE(comment);
        int64_t FIELD(comment_id, 1);
        int64_t FIELD(user_id, 2);
        std::string FIELD(nickname, 3);
        std::string FIELD(comment_, 4);
        int64_t FIELD(ctime, 5);  // Unix time
        int FIELD(likes, 6);
        int FIELD(dislikes, 7);
    };

    MESSAGE(CommentListResponse);
    ResultCode FIELD(result, 1);
    std::vector<comment> FIELD(comments, 2);
    int FIELD(ttl, 3);
    std::vector<int64_t> FIELD(i_likes, 4);
    std::vector<int64_t> FIELD(i_dislikes, 5);
};

// Asks for the player's own comment on a board.
struct CommentMineRequest {
    MESSAGE(CommentMineRequest);
    POSTED_TO("api/comment/mine", CommentMineResponse);
    std::string FIELD(subject, 1);
};

// The reply: that comment, if there is one.
struct CommentMineResponse {
    MESSAGE(CommentMineResponse);
    ResultCode FIELD(result, 1);
    Optional<CommentListResponse::comment> FIELD(comment_, 2);
};

// Posts a comment.
struct CommentAddRequest {
    MESSAGE(CommentAddRequest);
    POSTED_TO("api/comment/add", CommentAddResponse);
    std::string FIELD(subject, 1);
    std::string FIELD(comment, 2);
};

// The reply: whether it was posted.
struct CommentAddResponse {
    MESSAGE(CommentAddResponse);
    ResultCode FIELD(result, 1);
};

// Deletes the player's own comment.
struct CommentDeleteRequest {
    MESSAGE(CommentDeleteRequest);
    POSTED_TO("api/comment/delete", CommentDeleteResponse);
    std::string FIELD(subject, 1);
    int64_t FIELD(comment_id, 2);
};

// The reply: whether it was deleted.
struct CommentDeleteResponse {
    MESSAGE(CommentDeleteResponse);
    ResultCode FIELD(result, 1);
};

// Votes on a comment.
struct CommentVoteRequest {
    MESSAGE(CommentVoteRequest);
    POSTED_TO("api/comment/vote", CommentVoteResponse);
    std::string FIELD(subject, 1);
    int64_t FIELD(comment_id, 2);
    int FIELD(score, 3);  // 1 for, -1 against
};

// The reply: whether the vote was counted.
struct CommentVoteResponse {
    MESSAGE(CommentVoteResponse);
    ResultCode FIELD(result, 1);
};

}  // namespace protos
