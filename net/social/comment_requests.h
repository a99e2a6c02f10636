// The comment boards. A subject names a board by kind and id: "CHAR_1001".
#pragma once

#include <cstdint>
#include <string>

#include "net/request.h"

// Fetches a page of a board.
Request<> ReqGetCommentList(const std::string& subject, int n_page);
// Fetches the player's own comment. If there is none, the one that is held stays.
Request<> ReqGetCommentMine(const std::string& subject);
// The player's own comment, or the first page.
Request<> ReqGetComment(const std::string& subject, bool b_mine);

// These three change the page that is held, without fetching it again.
Request<> ReqAddComment(const std::string& subject, const std::string& message);
Request<> ReqDeleteComment(const std::string& subject, int64_t n_comment_id);
Request<> ReqVoteComment(const std::string& subject, int64_t n_comment_id, bool b_like);
