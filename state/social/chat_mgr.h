// The chat: its lines, and the channels that the player is in.
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <string>
#include <string_view>

#include "base/record.h"
#include "core/single_ton.h"

// The kinds of lines. They are bits, so that one value can name several lists.
FLAG_ENUM(ChatType, NONE = 0, SYSTEM = 2, WHOLE = 4, GUILD = 8);

// One line. As JSON it is the raw form that travels beside the plain text.
struct Chat {
    RECORD(Chat);

    // Hour and minute of the sending, in UTC: "01:05".
    std::string sendTime() const;

    ChatType FIELD(m_type);
    // Counts the lines that a client sends, from 0 to 2 and round again.
    int FIELD(m_n_sequence);
    // A system line has no sender.
    int64_t FIELD(m_n_user_id);
    std::string FIELD(m_nick_name);
    std::string FIELD(m_msg);
    int64_t FIELD(m_n_send_time);
};

// What carries the lines. This one is connected to nothing, so all that is asked of it fails at once.
class ChatTransport {
public:
    using Done = std::function<void(bool success)>;
    using Sent = std::function<void(bool connected, bool sent)>;

    virtual ~ChatTransport() = default;

    // Connects, and answers with the public channel to use, or with the empty text.
    virtual void OpenChat(std::function<void(const std::string& topic)> done) { done({}); }
    virtual void ChatSend(const std::string& /*message*/, const std::string& /*raw*/, const std::string& /*channel*/,
                          Sent done) {
        done(false, false);
    }
    virtual void ChatJoinChannel(const std::string& /*channel*/, Done done) { done(false); }
    virtual void ChatLeaveChannel(const std::string& /*channel*/, Done done) { done(false); }
    virtual void ChatChangeChnnl(const std::string& /*from*/, const std::string& /*to*/, Done done) { done(false); }
    virtual void DisconnectMQTTServer() {}
    // The player's last line has not come back, so the connection is no longer to be trusted.
    virtual void NoteLostLine() {}
};

// Keeps the newest system, public and guild lines for as long as the process runs, and sends through the transport
// that it is given. A line that is sent enters no list; it comes back through UpdateChat like anybody else's. Every
// completion may be left out.
class ChatMgr : public Kiln::SingleTon<ChatMgr> {
public:
    COMPONENT(ChatMgr, SingleTon);

    using ChatType = ::ChatType;
    using Chat = ::Chat;

    // A line of that kind. The sender of a system line is dropped.
    static Chat GetChatInstance(ChatType type, int64_t n_user_id, std::string nick_name, std::string msg,
                                int64_t n_send_time);

    // Whoever gives a transport takes it back, with none, before it goes.
    void SetTransport(ChatTransport* transport) { m_transport = transport; }

    // The public channel's name, a path that ends in its number; empty until one is known.
    std::string channelname() const;
    // A name that doesn't end in a number is logged and counts as none.
    void SetChannelName(std::string_view name);
    // 0 outside a guild channel.
    int64_t guildChannelNo() const { return m_n_guild_channel_no; }

    // Connects, and enters the public channel that the service names.
    void OpenChatAuth(ChatTransport::Done act_on_complete = {});
    // Moves to another public channel, and says so in a system line.
    void ChangeChannel(std::string move_channel_name, ChatTransport::Done act_on_complete = {});
    void JoinGuildChannel(int64_t n_channel_no, ChatTransport::Done act_on_complete = {});
    // The guild's lines go with it.
    void LeaveGuildChannel(ChatTransport::Done act_on_complete = {});
    // Drops all lines and disconnects. The public channel is remembered.
    void LeaveChat();

    // Sends a guild line to the guild's channel, and any other to the public one.
    void ChatSend(ChatType type, const std::string& msg, ChatTransport::Sent act_on_complete = {});
    // Adds a line that has arrived. The sender's older lines in its list take over the nickname.
    void UpdateChat(const Chat& c);
    // The same from its parts; the time 0 is now.
    void UpdateChat(ChatType type, std::string msg, int64_t n_user_id = 0, std::string nick_name = {},
                    int64_t n_send_time = 0);
    // Empties one list.
    void ResetChatList(ChatType type);
    // Marks a list as changed.
    void AddRefreshChatType(ChatType type) { m_refresh_chat_type |= type; }

    // Oldest first. A system line stands in the public list too.
    std::deque<Chat> m_l_chat_system;
    std::deque<Chat> m_l_chat_whole;
    std::deque<Chat> m_l_chat_guild;
    // The lists that are marked so. A view takes the marks off when it has caught up.
    ChatType m_refresh_chat_type = ChatType::NONE;
    // The name up to and including its last slash, and the number after it.
    std::string m_channel_name_prefix;
    int m_n_channel_no = 0;
    // The service has accepted the player.
    bool m_b_chat_auth = false;

private:
    ChatTransport& Transport() const;
    std::deque<Chat>* ListOf(ChatType type);
    void Append(ChatType list_type, const Chat& c);
    int NextSequence();
    ChatTransport::Done Then(std::function<void(bool)> apply, ChatTransport::Done act_on_complete);

    ChatTransport* m_transport = nullptr;
    int64_t m_n_guild_channel_no = 0;
    int m_n_current_msg_sequence = 0;
    int m_n_last_received_msg_sequence = 0;
};
