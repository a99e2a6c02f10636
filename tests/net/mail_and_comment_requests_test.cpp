// The mailbox and the comment boards, answered from a script.
#include "net/lobby/lobby_modes.h"
#include "net/social/comment_requests.h"
#include "net/social/mail_requests.h"
#include "tests/support/game/game_test.h"

namespace {

using namespace protos;
using testing::ElementsAre;
using testing::IsEmpty;

class MailAndComments : public GameTest {
protected:
    MailAndComments() { SignIn(); }

    static Mail Letter(int64_t id, std::string_view attachments = {}, int age_in_hours = 0) {
        const int sent = static_cast<int>(UtilityTime::curUnixTime()) - age_in_hours * 3600;
        return {.id = id,
                .attachments = Bytes(attachments.begin(), attachments.end()),
                .ctime = Timestamp{.seconds = sent}};
    }
    const std::vector<MailInfo>& List(MailType type, std::vector<Mail> mails) {
        game.Script<MailListRequest>({.mails = std::move(mails)});
        Await(RequestMailList(type));
        return Player().m_mail.Box(type);
    }
};

TEST_F(MailAndComments, NormalMailIsCutTo99BeforeTheExpiredIsDropped) {
    std::vector<Mail> mails{Letter(1, "", 7 * 24 + 1), Letter(2, "", 7 * 24 - 1)};
    while (mails.size() < 150) mails.push_back(Letter(mails.size() + 1));
    EXPECT_EQ(List(MailType::Permanent, mails).size(), 150u);
    EXPECT_EQ(List(MailType::Normal, mails).front().m_id, 2);
    EXPECT_EQ(Player().m_mail.m_news.normal, 98);
}

TEST_F(MailAndComments, AMailWithUnreadableAttachmentsIsKeptWithoutThem) {
    const auto& box =
        List(MailType::Normal, {Letter(1, "[{"), Letter(2, R"([{"r":"GOLD:0","q":1},{"r":"DIA:0"}])"), Letter(3, "{}"),
                                Letter(4, R"([{"r":"GOLD:0","q":5},{"r":"DIA:0","q":"7"}])")});
    EXPECT_EQ(TakeErrors().size(), 3u);
    ASSERT_EQ(box.size(), 4u);
    EXPECT_THAT(box[1].m_l_attachments, IsEmpty());
    EXPECT_THAT(box[3].m_l_attachments, ElementsAre(ItemInfo("GOLD:0", 5), ItemInfo("DIA:0", 7)));
}

TEST_F(MailAndComments, AMailsTitleMayNameAServerText) {
    for (const std::string title : {"", "plain", "a@b", "@x@", "@-1@", "@1@2@", "re: @1@!"}) {
        MailInfo mail;
        mail.m_title = title;
        EXPECT_EQ(mail.GetTitle(), title.starts_with("re") ? "Welcome to Hedgeham" : title);
    }
}

TEST_F(MailAndComments, OnlyMailThatTheServerNamesIsCollected) {
    const auto& box = List(MailType::Normal, {Letter(1), Letter(2), Letter(3), Letter(4)});
    const auto collect = [&](std::vector<int64_t> named) {
        MailCollectResponse reply;
        const InventoryDelta gold{.item_added = {{.item_id = "GOLD:0", .quantity = 1}}};
        for (const int64_t id : named) reply.collects.push_back({.mailid = id, .inven = gold});
        game.Script<MailCollectRequest>(reply);
        return Await(ReqMailReceive(MailType::Normal, {1, 2, 3, 4}))->position;
    };
    EXPECT_EQ(collect({3}), 2);
    EXPECT_EQ(collect({9}), -1);
    EXPECT_EQ(collect({2, 4}), 0);
    EXPECT_EQ(box.size(), 1u);
    EXPECT_EQ(Player().wallet().gold(), 4);

    for (const int waiting : {1, 2}) {
        FillRsdNewsValue({.news = News{.normal = waiting}});
        EXPECT_EQ(Player().m_mail.m_b_mail_noti_mark, waiting == 2);
    }
    // They have been seen, and expire.
    Player().m_mail.m_b_mail_noti_mark = false;
    FillRsdNewsValue({});
    EXPECT_FALSE(Player().m_mail.m_b_mail_noti_mark);
}

TEST_F(MailAndComments, TheBoardFollowsPostsVotesAndDeletionsWithoutANewList) {
    CommentBoard& board = Player().m_comments;
    CommentListResponse page;
    for (int id = 1; id <= 5; ++id) page.comments.push_back({.comment_id = id, .user_id = -1, .likes = 3});
    page.comments[1].user_id = Player().m_user_info.userid;
    game.Script<CommentListRequest>(page);
    Await(ReqGetComment("CHAR_1", false));
    game.Script<CommentMineRequest>({});
    Await(ReqGetComment("CHAR_1", true));
    EXPECT_EQ(board.m_my_comment.m_n_comment_id, 2);

    game.Script<CommentDeleteRequest>({});
    Await(ReqDeleteComment("CHAR_1", 2));
    EXPECT_FALSE(board.m_my_comment.m_b_mine);
    game.Script<CommentAddRequest>({});
    Await(ReqAddComment("CHAR_1", "Sturdy"));
    ASSERT_EQ(board.m_l_comment.size(), 5u);
    EXPECT_EQ(std::pair(board.m_l_comment[3].m_message, board.m_l_comment[3].m_n_like),
              std::pair(std::string("Sturdy"), 0));

    for (const int id : {5, 2}) {
        game.Script<CommentVoteRequest>({});
        EXPECT_TRUE(Await(ReqVoteComment("CHAR_1", id, false)));
    }
    EXPECT_EQ(Sent<CommentVoteRequest>().score, -1);
    EXPECT_EQ(board.Find(5)->m_n_dis_like, 1);
    EXPECT_THAT(TakeErrors(), ElementsAre("ReqVoteComment - Can't find [RemoteSaveData.Comment], CHAR_1 2 False"));
}

}  // namespace
