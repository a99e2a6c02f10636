/*
 * Keeps the session's chat lines and channels, and passes requests on to a transport. OpenChatAuth
 * receives the channel's name, which SetChannelName splits and channelname joins again. ChatSend
 * adds nothing to the lists itself; lines enter them through UpdateChat, which sorts and trims
 * them. Lines to the whole or guild chat carry a running number, and NextSequence compares it with
 * the last one that came back. Answers that change this model go through a Ref, so a late one
 * finds out that the model is gone.
 */
#include "state/social/chat_mgr.h"

#include "base/log.h"
#include "base/record_json.h"
#include "base/texts.h"
#include "base/utility_time.h"
#include "state/remote_save_data.h"

REGISTER_COMPONENT(ChatMgr);

namespace {

constexpr UiText CHANNEL_ENTERED{2741};

// A list that reaches this length loses its oldest line.
constexpr size_t MAX_SAVE_CHAT_MSG_COUNT = 100;
constexpr int MAX_SEQUENCE_COUNT = 2;

std::string GuildChannel(int64_t number) {
    return Text::Fill("PRST/GUILD/{0}", number);
}

}  // namespace

std::string Chat::sendTime() const {
    const DateTime time = UtilityTime::ConvertFromUnixTimestamp(static_cast<double>(m_n_send_time));
    return Text::Fill("{0:00}:{1:00}", time.Hour(), time.Minute());
}

Chat ChatMgr::GetChatInstance(ChatType type, int64_t n_user_id, std::string nick_name, std::string msg,
                              int64_t n_send_time) {
    Chat c{.m_type = type, .m_msg = std::move(msg), .m_n_send_time = n_send_time};
    // A system line has no sender, so the id and name handed in are dropped.
    if (type != ChatType::SYSTEM) {
        c.m_n_user_id = n_user_id;
        c.m_nick_name = std::move(nick_name);
    }
    return c;
}

std::string ChatMgr::channelname() const {
    return m_channel_name_prefix.empty() ? std::string() : m_channel_name_prefix + Text::Format(m_n_channel_no);
}

void ChatMgr::SetChannelName(std::string_view name) {
    // Without a slash rfind gives npos, and adding 1 wraps it to 0, so the whole name is parsed as
    // the number. A name ending in "/12" gives 12 and keeps all up to the slash as prefix.
    const size_t prefix_length = name.rfind('/') + 1;
    const std::optional<int> number = Text::Parse<int>(name.substr(prefix_length));
    if (!number && !name.empty()) Log::Error("The chat channel {0} has no number", name);
    // A name without a number clears the prefix too, after which channelname is empty. An empty
    // name does the same without an error in the log.
    m_channel_name_prefix = name.substr(0, number ? prefix_length : 0);
    m_n_channel_no = number.value_or(0);
}

void ChatMgr::OpenChatAuth(ChatTransport::Done act_on_complete) {
    Transport().OpenChat([self = Ref(this), act_on_complete](const std::string& topic) {
        if (!self) return;
        self->m_b_chat_auth = !topic.empty();
        if (self->m_b_chat_auth) self->SetChannelName(topic);
        if (act_on_complete) act_on_complete(self->m_b_chat_auth);
    });
}

void ChatMgr::ChangeChannel(std::string move_channel_name, ChatTransport::Done act_on_complete) {
    // Captures a bare this, as do the steps for joining and leaving below. That holds only because
    // Then checks its Ref before it runs them.
    const auto enter = [this, move_channel_name](bool success) {
        if (!success) return;
        SetChannelName(move_channel_name);
        UpdateChat(ChatType::SYSTEM, CHANNEL_ENTERED(m_n_channel_no));
    };
    Transport().ChatChangeChnnl(channelname(), move_channel_name, Then(enter, std::move(act_on_complete)));
}

void ChatMgr::JoinGuildChannel(int64_t n_channel_no, ChatTransport::Done act_on_complete) {
    // A failed join leaves no guild channel, whereas a failed leave keeps the number and the
    // lines.
    const auto join = [this, n_channel_no](bool success) { m_n_guild_channel_no = success ? n_channel_no : 0; };
    Transport().ChatJoinChannel(GuildChannel(n_channel_no), Then(join, std::move(act_on_complete)));
}

void ChatMgr::LeaveGuildChannel(ChatTransport::Done act_on_complete) {
    const auto leave = [this](bool success) {
        if (!success) return;
        m_n_guild_channel_no = 0;
        ResetChatList(ChatType::GUILD);
    };
    Transport().ChatLeaveChannel(GuildChannel(m_n_guild_channel_no), Then(leave, std::move(act_on_complete)));
}

// Clears the lists at once and waits for no answer, unlike LeaveGuildChannel.
void ChatMgr::LeaveChat() {
    for (const ChatType type : {ChatType::SYSTEM, ChatType::WHOLE, ChatType::GUILD}) ResetChatList(type);
    m_n_guild_channel_no = 0;
    Transport().DisconnectMQTTServer();
}

void ChatMgr::ChatSend(ChatType type, const std::string& msg, ChatTransport::Sent act_on_complete) {
    // A system line carries its text in the raw form, every other beside it.
    const bool is_system = type == ChatType::SYSTEM;
    const auto& user = Player().m_user_info;
    Chat c =
        GetChatInstance(type, user.userid, user.profile.nickname, is_system ? msg : "", UtilityTime::curUnixTime());
    if (type == ChatType::WHOLE || type == ChatType::GUILD) c.m_n_sequence = NextSequence();

    const std::string channel = type == ChatType::GUILD ? GuildChannel(m_n_guild_channel_no) : channelname();
    // This callback touches no member, so it needs no Ref and reports to the caller even when the
    // model is gone.
    Transport().ChatSend(is_system ? "" : msg, ToJson(c), channel, [act_on_complete](bool connected, bool sent) {
        if (act_on_complete) act_on_complete(connected, sent);
    });
}

void ChatMgr::UpdateChat(const Chat& c) {
    // An own line has come back, which tells NextSequence that it was not lost.
    if (c.m_n_user_id == Player().m_user_info.userid) m_n_last_received_msg_sequence = c.m_n_sequence;

    const ChatType list_type = c.m_type == ChatType::GUILD ? ChatType::GUILD : ChatType::WHOLE;
    Append(list_type, c);
    // A system line stands in both the whole list and its own. It returns here because it has no
    // sender whose older lines could take a new name.
    if (c.m_type == ChatType::SYSTEM) return Append(ChatType::SYSTEM, c);
    for (Chat& line : *ListOf(list_type)) {
        if (line.m_n_user_id == c.m_n_user_id) line.m_nick_name = c.m_nick_name;
    }
}

void ChatMgr::UpdateChat(ChatType type, std::string msg, int64_t n_user_id, std::string nick_name,
                         int64_t n_send_time) {
    if (n_send_time == 0) n_send_time = UtilityTime::curUnixTime();
    UpdateChat(GetChatInstance(type, n_user_id, std::move(nick_name), std::move(msg), n_send_time));
}

void ChatMgr::ResetChatList(ChatType type) {
    if (std::deque<Chat>* list = ListOf(type)) list->clear();
}

ChatTransport& ChatMgr::Transport() const {
    // Stands in while no transport is set, so that callers need no null check.
    static ChatTransport unconnected;
    return m_transport ? *m_transport : unconnected;
}

std::deque<Chat>* ChatMgr::ListOf(ChatType type) {
    switch (type) {
        case ChatType::SYSTEM: return &m_l_chat_system;
        case ChatType::WHOLE: return &m_l_chat_whole;
        case ChatType::GUILD: return &m_l_chat_guild;
        default: return nullptr;
    }
}

void ChatMgr::Append(ChatType list_type, const Chat& c) {
    // The type must be SYSTEM, WHOLE or GUILD, as UpdateChat ensures; for others ListOf gives
    // null.
    std::deque<Chat>& list = *ListOf(list_type);
    list.push_back(c);
    // The 100th line pushes out the oldest, so a list rests at 99 lines at most.
    if (list.size() >= MAX_SAVE_CHAT_MSG_COUNT) list.pop_front();
    AddRefreshChatType(list_type);
}

int ChatMgr::NextSequence() {
    if (m_n_current_msg_sequence != m_n_last_received_msg_sequence) Transport().NoteLostLine();
    // The numbers run 0, 1, 2 and then 0 again.
    return m_n_current_msg_sequence = (m_n_current_msg_sequence + 1) % (MAX_SEQUENCE_COUNT + 1);
}

// A completion for the transport that first changes this model, if it is still there, and then tells the caller.
ChatTransport::Done ChatMgr::Then(std::function<void(bool)> apply, ChatTransport::Done act_on_complete) {
    return [self = Ref(this), apply, act_on_complete](bool success) {
        if (!self) return;
        apply(success);
        if (act_on_complete) act_on_complete(success);
    };
}
