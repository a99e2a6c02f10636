// The channel changer and the chat's row, with a transport that obeys the test.
#include <gmock/gmock.h>

#include "features/chat/dormant/chain_ch_panel.h"
#include "features/chat/dormant/si_chat_open_wdgt.h"
#include "tests/drive/driver.h"
#include "ui/nodes.h"
#include "ui/panels.h"

namespace {

// The fixture is itself the transport, so whatever the chat sends out ends up in asked, and
// accepts decides the answer.
class Channels : public testing::Test, public ChatTransport {
protected:
    Channels() {
        player.Enter("veteran");
        ChatMgr::inst()->SetTransport(this);
        ChatMgr::inst()->SetChannelName("public/5");
        ShowPopUp<ChainChPanel>();
        player.Play("expect text \"You are in channel 5\"");
    }
    // The manager would otherwise keep a pointer to a fixture that is gone when the next test
    // starts.
    ~Channels() override { ChatMgr::inst()->SetTransport(nullptr); }

    // Answers within the call, so the outcome is on the screen without any waiting.
    void ChatChangeChnnl(const std::string&, const std::string& to, Done done) override {
        asked.push_back(to);
        done(accepts);
    }
    // Shares the list with the channel requests, so a stray message would also break the exact
    // comparison of asked.
    void ChatSend(const std::string&, const std::string& raw, const std::string&, Sent) override {
        asked.push_back(raw);
    }

    void Enter(std::string_view number) {
        player.Play(Text::Fill("type grp_enter \"{0}\" \n tap btn_confirm", number));
    }

    Driver player;
    std::vector<std::string> asked;
    bool accepts = false;
};

TEST_F(Channels, OnlyAnotherChannelInRangeIsAskedFor) {
    // The first four are turned down before the transport hears of them. 100 is still in range, so
    // it is asked for and fails because accepts is false.
    const std::pair<const char*, const char*> REFUSED[] = {{"0", "from 1 to 100"},
                                                           {"101", "from 1 to 100"},
                                                           {"x", "from 1 to 100"},
                                                           {"5", "in that channel already"},
                                                           {"100", "could not be changed"}};
    for (const auto& [number, text] : REFUSED) {
        Enter(number);
        player.Play(Text::Fill("expect panel COMMON_DLG_1 \n expect text \"{0}\" \n back", text));
    }
    accepts = true;
    // The text is sent as typed, which gives public/07, while the manager's own number becomes 7.
    Enter("07");
    player.Play("expect panel LOBBY");
    EXPECT_THAT(asked, testing::ElementsAre("public/100", "public/07"));
    EXPECT_EQ(ChatMgr::inst()->m_n_channel_no, 7);
    player.Finish();
}

TEST_F(Channels, ARowFollowsItsLineAndNotItsList) {
    // 3660 seconds are one hour and one minute, shown as 01:01.
    ChatMgr::inst()->UpdateChat(ChatType::WHOLE, "Hello", 7, "Al", 3660);
    ChatMgr::inst()->UpdateChat(ChatType::SYSTEM, "Rain tonight");
    const auto row = CreateWidget<SiChatOpenWdgt>("wdgt_si_chat_open", &FindPanel<ChainChPanel>()->GetNode());
    SetShown(row, true);
    row->UpdateView(ChatType::WHOLE, 0);
    player.Play("expect label lbl_ch Public \n expect label lbl_chat Hello \n expect label grp_char/lbl_time 01:01");
    // The second line of the WHOLE list is a system message, so the label must say System although
    // the list asked for is still WHOLE. The next call finds the same line at index 0 of its own
    // list.
    row->UpdateView(ChatType::WHOLE, 1);
    player.Play("expect label lbl_ch System");
    row->UpdateView(ChatType::SYSTEM, 0);
    player.Play("expect label lbl_chat \"Rain tonight\"");
}

}  // namespace
