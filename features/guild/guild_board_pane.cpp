/*
 * Draws the bulletin board from a copy sorted by time, and sends the player's own messages. Init
 * ties the rows to that copy, Reset takes over the posting time held in the shared state, and
 * UpdateView sorts and redraws. Two times gate the buttons, one for posting and one for
 * refreshing. A refresh fetches the whole guild and comes back to UpdateView by way of the hall's
 * main tab.
 */
#include "features/guild/guild_board_pane.h"

#include <algorithm>

#include "base/utility_time.h"
#include "features/guild/guild_panel.h"
#include "features/guild/guild_texts.h"
#include "features/guild/message_rows.h"
#include "net/social/guild_requests.h"
#include "platform/controls/text_input.h"
#include "protocol/result_codes.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(GuildBoardPane);

using namespace GuildRules;
using UtilityTime::curUnixTime;

namespace {

constexpr UiText SEND{2735};
constexpr UiText REFRESH{1450};
constexpr UiText POSTED_LATELY{2736};
constexpr UiText POST_IS_EMPTY{2737};
constexpr UiText TOO_EARLY{1944};

// A button's word gives way to the seconds for which it must wait.
void ShowCountdown(Label* label, int64_t until, UiText word) {
    // With an end at 100, the time 97 shows 03 and 100 shows 00; the word returns at 101.
    // ValidateNotice likewise still refuses at 100.
    const int64_t left = until - curUnixTime();
    SetText(label, left < 0 ? word() : Text::Fill("{0:00}", left));
}

}  // namespace

void GuildBoardPane::Init() {
    m_wrap_chat->Initialize<SiGuildChatWdgt>(
        [this](SiGuildChatWdgt& row, int index) { row.UpdateView(m_posts[index]); });
}

void GuildBoardPane::Reset() {
    m_next_post_time = State().m_n_next_guild_notice_time;
}

// With the newest, which is the last, in view.
void GuildBoardPane::UpdateView() {
    m_posts = OwnGuild().m_l_bulletin_board_msgs;
    std::ranges::stable_sort(m_posts, {}, &GuildMsg::m_n_send_time);
    m_wrap_chat->Refresh(m_posts.size(), true);
    m_wrap_chat->JumpToIndex(m_posts.size());
}

void GuildBoardPane::UpdateBtnState() const {
    ShowCountdown(m_send_label, m_next_post_time, SEND);
    ShowCountdown(m_refresh_label, m_n_next_refresh_bulletin_board_time, REFRESH);
}

// If not, the player is told why.
bool GuildBoardPane::ValidateNotice(std::string_view text) const {
    // Waiting outranks an empty text: when both apply, the toast speaks of the wait.
    const bool must_wait = curUnixTime() <= m_next_post_time;
    if (!must_wait && !text.empty()) return !Dialog::RefusesSentence(text);
    Toast(must_wait ? POSTED_LATELY : POST_IS_EMPTY);
    return false;
}

Routine GuildBoardPane::OnClick_btn_chat_enter() {
    // A string of its own, since the field is cleared next and the text must outlast the wait for
    // the reply.
    const std::string message = m_chat_input->GetText();
    m_chat_input->SetText("");
    if (!ValidateNotice(Text::Trim(message))) co_return;

    const auto posted = co_await Busy(ReqGuildWriteNotice(message));
    TellRefusal(posted,
                {GuildIsGone(GuildPanel::LeaveHall), ToastFor(ResultCode::GUILD_BANNED_WORD, HAS_FORBIDDEN_WORD),
                 DialogFor(ResultCode::GUILD_NOT_YET, NOTICE_TITLE, TOO_EARLY)});
    if (!posted) co_return;
    m_next_post_time = State().m_n_next_guild_notice_time;
    UpdateView();
    UpdateBtnState();
}

Routine GuildBoardPane::OnClick_btn_refresh() {
    // The later time counts: with 50 in the state and 60 from the last press, a press at 55 is
    // refused.
    if (curUnixTime() < std::max(State().m_n_next_guild_info_time, m_n_next_refresh_bulletin_board_time)) {
        Toast(TOO_EARLY);
        co_return;
    }
    const auto refreshed = co_await Busy(ReqGuildInfo());
    if (!refreshed) co_return TellRefusal(refreshed, {GuildIsGone(GuildPanel::LeaveHall)});
    // Set after a successful press alone, so a fetch made elsewhere does not start this button's
    // countdown.
    m_n_next_refresh_bulletin_board_time = State().m_n_next_guild_info_time;
    UpdateBtnState();
    FindPanel<GuildPanel>()->UpdateMainTab();
}
