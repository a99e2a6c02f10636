// The chat's lines and channels.
#include "state/dormant/records.h"
#include "tests/state/player_test.h"

namespace {

using testing::ElementsAre;

// Writes down what is asked of it.
struct NotedTransport : ChatTransport {
    // Answers within the call, so OpenChatAuth has its public channel by the time it returns.
    void OpenChat(std::function<void(const std::string&)> done) override { done("PUB/12"); }
    void ChatSend(const std::string& message, const std::string& raw, const std::string& channel, Sent) override {
        // Sent lines and losses share one list, which lets a test check their order.
        calls.push_back(channel + ' ' + message);
        last_raw = raw;
    }
    void ChatJoinChannel(const std::string&, Done done) override { done(works); }
    void ChatLeaveChannel(const std::string&, Done done) override { done(works); }
    void ChatChangeChnnl(const std::string&, const std::string&, Done done) override { done(works); }
    void NoteLostLine() override { calls.push_back("lost"); }

    bool works = true;
    std::vector<std::string> calls;
    std::string last_raw;
};

class Chatting : public PlayerTest {
protected:
    // The transport must be set before the chat opens, because opening asks it for the channel.
    Chatting() {
        chat->SetTransport(&transport);
        chat->OpenChatAuth();
    }

    NotedTransport transport;
    Ref<ChatMgr> chat = Build("chat ChatMgr")->Get<ChatMgr>();
};

TEST_F(Chatting, KeepsTheNewestLinesUnderTheNewestNickname) {
    chat->UpdateChat(ChatType::GUILD, "hi", 7, "Al");
    EXPECT_FALSE(IsInRefreshChatType(*chat, ChatType::WHOLE | ChatType::SYSTEM));
    // These 99 lines and the system line make one more than the list keeps, so "1" drops out and
    // "2" leads. The last nickname, "Bo", also replaces "Al" on the older lines of user 7 here,
    // but not in the guild list.
    for (int i = 1; i < 100; ++i) chat->UpdateChat(ChatType::WHOLE, Text::Format(i), 7, i < 99 ? "Al" : "Bo");
    chat->UpdateChat(ChatType::SYSTEM, "news", 7, "Al", 3660);

    ASSERT_EQ(chat->m_l_chat_whole.size(), 99u);
    EXPECT_EQ(chat->m_l_chat_whole.front().m_msg, "2");
    EXPECT_EQ(chat->m_l_chat_whole.front().m_nick_name, "Bo");
    EXPECT_EQ(chat->m_l_chat_guild.front().m_nick_name, "Al");
    EXPECT_EQ(chat->m_l_chat_whole.back().m_n_user_id, 0);
    // 3660 seconds are one hour and one minute.
    EXPECT_EQ(chat->m_l_chat_system.at(0).sendTime(), "01:01");
}

TEST_F(Chatting, NumbersItsLinesAndNoticesThoseThatDontComeBack) {
    // The transport never hands a line back. A loss is noted after "a" and after "b", but no more
    // after "c" and "d".
    for (const char* line : {"a", "b", "c", "d"}) chat->ChatSend(ChatType::WHOLE, line);
    EXPECT_THAT(transport.calls, ElementsAre("PUB/12 a", "lost", "PUB/12 b", "lost", "PUB/12 c", "PUB/12 d"));

    transport.calls.clear();
    // An own line coming back with its sequence number counts as an answer, and the two sends that
    // follow note no loss.
    chat->UpdateChat({.m_type = ChatType::WHOLE, .m_n_sequence = 1, .m_n_user_id = USER_ID});
    chat->JoinGuildChannel(5);
    chat->ChatSend(ChatType::GUILD, "e");
    chat->ChatSend(ChatType::SYSTEM, "f");
    // A system line goes out on the public channel with an empty message, and its text travels in
    // the raw JSON alone.
    EXPECT_THAT(transport.calls, ElementsAre("PRST/GUILD/5 e", "PUB/12 "));
    EXPECT_EQ(transport.last_raw, R"({"m_type":2,"m_n_sequence":0,"m_n_user_id":0,"m_nick_name":"","m_msg":"f",)"
                                  R"("m_n_send_time":1709726400})");
}

TEST_F(Chatting, ChangesChannelsOnlyWhenTheTransportSucceeds) {
    app->LoadLocaleData(Kiln::LANG::eng);
    chat->JoinGuildChannel(5);
    chat->UpdateChat(ChatType::GUILD, "hi", 7, "Al");
    // The failing pass comes first and must leave the channel, the guild number and the guild
    // lines as they were.
    for (const bool works : {false, true}) {
        transport.works = works;
        chat->ChangeChannel("PUB/5");
        Player().m_guilds.JoinGuild({.guild_id = 5});
        Player().m_guilds.LeaveGuild();
        EXPECT_EQ(chat->channelname(), works ? "PUB/5" : "PUB/12");
        EXPECT_EQ(chat->guildChannelNo(), works ? 0 : 5);
        EXPECT_EQ(chat->m_l_chat_guild.empty(), works);
    }
    // Two changes were asked for, but only the one that succeeded is announced.
    ASSERT_EQ(chat->m_l_chat_system.size(), 1u);
    EXPECT_EQ(chat->m_l_chat_system[0].m_msg, "You have entered channel 5.");
}

}  // namespace
