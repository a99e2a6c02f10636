// The comment boards: one comment a player and subject, and one vote a comment. The other players are made up, and a
// board gets their comments when it is first asked for.
#include <algorithm>
#include <span>

#include "protocol/comment.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

using Posted = CommentListResponse::comment;

constexpr int FRESH_SECONDS = 60;
// Both bounds are inclusive and count UTF-16 units, so a character outside the basic plane counts
// as two.
constexpr size_t SHORTEST_COMMENT = 5;
constexpr size_t LONGEST_COMMENT = 150;

// The likes also set the age of the comment: BoardOf dates one with 48 likes 48 days back.
struct Sample {
    const char* nickname;
    const char* text;
    int likes;
    int dislikes;
};

constexpr Sample ON_CHARACTERS[] = {
    {"Nightjar", "Worth every potion. Awaken early, and the third skill does the rest.", 48, 3},
    {"Teasel",
     "I kept mine on the bench for weeks and I am sorry for it. Give them four runes of one set, stand them behind a "
     "tank, and watch the hedges fall over.",
     31, 2},
    {"Burdock", "Good in the story, a little slow in the arena.", 17, 5},
    {"Sorrel", "I only came for the hat.", 9, 1},
    {"Yarrow", "Overrated, if you ask me.", 2, 14},
};
constexpr Sample ON_STAGES[] = {
    {"Burdock", "Take the back row out first. The rest falls by itself.", 22, 1},
    {"Sorrel", "Three stars on the first try with a healer in the middle.", 12, 0},
};

struct Board {
    RECORD(Board);

    std::vector<Posted> FIELD(comments);
    // The ids of those that the player has voted on.
    std::vector<int64_t> FIELD(voted);
};

struct Boards {
    RECORD(Boards);

    using BySubject = std::map<std::string, Board>;
    BySubject FIELD(by_subject);
    // Shared by all the boards and raised before each use, so no two comments of an account have
    // the same id, whatever their subject. Deleting a comment doesn't free its id.
    int64_t FIELD(last_id);
};

// Nobody has a word to say about bosses and materials.
std::span<const Sample> SamplesFor(const Call& call, const std::string& subject) {
    // The number after the first underscore, so "STAGE_12" gives 12. Without an underscore, find
    // gives npos, which wraps to 0 when 1 is added, and the whole subject is parsed. A subject
    // without a number is refused.
    const std::optional<int> id = Text::Parse<int>(subject.substr(subject.find('_') + 1));
    Require(id.has_value());
    if (subject.starts_with("STAGE_")) return ON_STAGES;
    const auto* character = call.tables.GetCharAllyData(*id);
    if (character && character->in_album && character->char_type == GameData::CharType::NORMAL) return ON_CHARACTERS;
    return {};
}

Board& BoardOf(Call& call, const std::string& subject) {
    Boards& boards = call.Part<Boards>();
    // The entry is made before the subject is checked. If SamplesFor refuses, the whole account
    // copy is dropped and the empty board with it, so a later request doesn't take it for one
    // already filled.
    const auto [entry, is_new] = boards.by_subject.try_emplace(subject);
    if (!is_new) return entry->second;
    for (const Sample& sample : SamplesFor(call, subject)) {
        const int64_t id = ++boards.last_id;
        // Ids start above 0, so a made-up author's user_id differs from the player's. OwnComment
        // tells the player's comment by that alone.
        entry->second.comments.push_back({.comment_id = id,
                                          .user_id = call.account.user_id + id,
                                          .nickname = sample.nickname,
                                          .comment_ = sample.text,
                                          .ctime = call.now - sample.likes * SECONDS_PER_DAY,
                                          .likes = sample.likes,
                                          .dislikes = sample.dislikes});
    }
    return entry->second;
}

// The pointer leads into the board's vector and holds until a comment is added or erased. Null
// means that the player has not commented here.
const Posted* OwnComment(Call& call, const std::string& subject) {
    const std::vector<Posted>& comments = BoardOf(call, subject).comments;
    const auto own = std::ranges::find(comments, call.account.user_id, &Posted::user_id);
    return own == comments.end() ? nullptr : &*own;
}

// All fit on the first page.
void List(Call& call, const CommentListRequest& request, CommentListResponse& reply) {
    if (request.page == 0) reply.comments = BoardOf(call, request.subject).comments;
    // Sorts the reply's copy by dislikes minus likes, lowest first: 48 to 3 gives -45 and leads, 2
    // to 14 gives 12 and comes last. A comment without votes has 0 and stands between them. Equal
    // ones keep their order on the board.
    std::ranges::stable_sort(reply.comments, {}, [](const Posted& one) { return one.dislikes - one.likes; });
    reply.ttl = FRESH_SECONDS;
}

void Mine(Call& call, const CommentMineRequest& request, CommentMineResponse& reply) {
    if (const Posted* own = OwnComment(call, request.subject)) reply.comment_ = *own;
}

void Add(Call& call, const CommentAddRequest& request, CommentAddResponse&) {
    const size_t length = Text::Utf16Length(request.comment);
    Require(length >= SHORTEST_COMMENT && length <= LONGEST_COMMENT);
    // This call also fills a new board, so the player's comment goes behind the made-up ones.
    Require(!OwnComment(call, request.subject), ResultCode::ALREADY_DONE_ERROR);
    Board& board = BoardOf(call, request.subject);
    board.comments.push_back({.comment_id = ++call.Part<Boards>().last_id,
                              .user_id = call.account.user_id,
                              .nickname = call.account.profile.nickname,
                              .comment_ = request.comment,
                              .ctime = call.now});
}

void Delete(Call& call, const CommentDeleteRequest& request, CommentDeleteResponse&) {
    // The inner check refuses when the player has no comment here, the outer one when the id is of
    // another comment. Somebody else's comment can't be deleted this way.
    Require(Require(OwnComment(call, request.subject)).comment_id == request.comment_id);
    std::erase_if(BoardOf(call, request.subject).comments,
                  [&](const Posted& one) { return one.comment_id == request.comment_id; });
}

void Vote(Call& call, const CommentVoteRequest& request, CommentVoteResponse&) {
    Board& board = BoardOf(call, request.subject);
    const auto comment = std::ranges::find(board.comments, request.comment_id, &Posted::comment_id);
    Require(comment != board.comments.end() && comment->user_id != call.account.user_id);
    Require(request.score == 1 || request.score == -1);
    // A vote is final: a second one is refused even if it goes the other way. The iterator stays
    // good below, since the vote changes the list of voted ids and not the comments.
    Require(std::ranges::count(board.voted, request.comment_id) == 0, ResultCode::ALREADY_DONE_ERROR);
    board.voted.push_back(request.comment_id);
    ++(request.score > 0 ? comment->likes : comment->dislikes);
}

const Routes ROUTES(List, Mine, Add, Delete, Vote);

}  // namespace
}  // namespace StandIn
