// The hall's main tab: the board, the guild's description, and its news or its crew.
#include "base/sort.h"
#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "features/guild/guild_panel.h"
#include "features/guild/guild_textinput_panel.h"
#include "features/guild/guild_texts.h"
#include "features/guild/message_rows.h"
#include "features/guild/player_rows.h"
#include "net/guild_requests.h"
#include "platform/controls/slider.h"
#include "platform/controls/text_input.h"
#include "ui/base/control_binder.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

using namespace GuildRules;
using UtilityTime::curUnixTime;

namespace {

constexpr UiText DISSOLVE{2898};
constexpr UiText LEAVE{1495};
constexpr UiText SEND{2735};
constexpr UiText REFRESH{1450};
constexpr UiText POSTED_LATELY{2736};
constexpr UiText POST_IS_EMPTY{2737};
constexpr UiText TOO_EARLY{1944};

// A button's word gives way to the seconds for which it must wait.
void ShowCountdown(Label* label, int64_t until, UiText word) {
    // A wait that ends this very second still counts: with until at 100, the label shows 03 at 97
    // and 00 at 100, and the word returns at 101.
    const int64_t left = until - curUnixTime();
    SetText(label, left < 0 ? word() : Text::Fill("{0:00}", left));
}

// With the newest, which is the last, in view.
void ShowMessages(UICustomWrap& list, int count) {
    list.Refresh(count, true);
    list.JumpToIndex(count);
}

std::string OutOf(int count, int most) {
    return Text::Fill("{0} / {1}", count, most);
}

}  // namespace

void GuildPanel::InitMainTab() {
    // The rows read these vectors by index at the moment they are drawn. So a vector must be
    // filled before its list is refreshed with the new count, and must not shrink without a
    // refresh.
    m_wrap_chat->Initialize<SiGuildChatWdgt>(
        [this](SiGuildChatWdgt& row, int index) { row.UpdateView(m_posts[index]); });
    m_wrap_notice->Initialize<SiGuildNotiWdgt>(
        [this](SiGuildNotiWdgt& row, int index) { row.UpdateView(m_notices[index]); });
    m_wrap_crews->Initialize<SiGuildMemberWdgt>(
        [this](SiGuildMemberWdgt& row, int index) { row.UpdateView(m_crew[index]); });
}

// Without a reply it shows what is held.
Routine GuildPanel::CoShowMain() {
    TellRefusal(co_await BusyIfSent(ReqGuildInfo()), {GuildIsGone(LeaveHall)});
    ShowGroupsOf(MAIN);
    // Set silently, because the news is drawn just below and its toggle handler would draw it
    // again.
    m_notices_tab->SetSilently(true);
    UpdateGuildInfo();
    UpdateNoticeScrollView();
    UpdateChatBoard();
}

void GuildPanel::UpdateGuildInfo() const {
    const RegisterGuild& guild = OwnGuild();
    // A fraction from ExpShare: at 0.25 the bar gets 0.25 and the label 25 percent.
    const float share = ExpShare(guild.m_n_level, guild.m_n_experience_point);
    const DateTime founded = UtilityTime::ConvertFromUnixTimestamp(guild.m_n_creation_time);
    m_icon->SetSpriteName(Tables().GetGuildIconSpriteName(guild.m_n_icon_id));
    SetText(m_name, guild.m_name);
    SetText(m_level, LevelText(guild.m_n_level));
    m_exp->SetValue(share);
    SetText(m_exp_percent, Text::Fill("{0}%", share * 100));
    SetText(m_founded, Text::Fill("{0}-{1:D2}-{2:D2}", founded.Year(), founded.Month(), founded.Day()));
    UpdateGuildMemberCount();
}

void GuildPanel::UpdateGuildMemberCount() const {
    // Attendance is counted against the present members, not the limit: with 12 members, 5 of them
    // attending, the labels read "12 / 20" and "5 / 12". With a single member the leave button
    // offers to dissolve the guild instead.
    const int count = OwnGuild().m_n_total_member_count;
    SetText(m_member_count, OutOf(count, MAX_MEMBERS));
    SetText(m_attend_count, OutOf(OwnGuild().m_n_attend_member_count, count));
    SetText(m_leave_label, count == 1 ? DISSOLVE : LEAVE);
}

void GuildPanel::UpdateChatBoard() {
    // The sort works on a copy, so the held guild keeps its own order. It puts the oldest first,
    // as ShowMessages expects, and posts of the same second stay in the order in which they were
    // held.
    m_posts = OwnGuild().m_l_bulletin_board_msgs;
    StableSort(m_posts, std::less(), &GuildMsg::m_n_send_time);
    ShowMessages(*m_wrap_chat, m_posts.size());
}

void GuildPanel::UpdateNoticeScrollView() {
    // Nothing is sorted here: the newest comes last only if the held list already has it there.
    m_notices = OwnGuild().m_l_notice_msgs;
    ShowMessages(*m_wrap_notice, m_notices.size());
}

// Unless those that are held are still fresh.
Request<int> GuildPanel::FetchMembers() {
    // An empty list is asked for even before its time has run out, since there would be nothing to
    // show. Done() stands for a request that needs no sending.
    const bool is_fresh = OwnGuild().m_n_next_member_req_time >= curUnixTime();
    return is_fresh && !OwnGuild().m_l_guild_members.empty() ? Request<int>::Done() : ReqGuildCrewList();
}

Routine GuildPanel::CoShowCrew() {
    const auto fetched = co_await BusyIfSent(FetchMembers());
    TellRefusal(fetched, {GuildIsGone(LeaveHall)});
    // Without members the view turns back to the news, and m_crew keeps the rows it had.
    if (!fetched) co_return m_notices_tab->Set(true);
    m_crew = Sorted(OwnGuild().m_l_guild_members, MemberOrder::CREW);
    m_wrap_crews->Refresh(m_crew.size(), true);
    UpdateGuildMemberCount();
}

// The handler also runs when the toggle goes off, which needs no drawing.
void GuildPanel::OnToggle_rdb_noti(bool on) {
    if (on) UpdateNoticeScrollView();
}

Routine GuildPanel::OnToggle_rdb_member(bool on) {
    if (on) co_await CoShowCrew();
}

void GuildPanel::UpdateBtnState() const {
    // Each label gets what is left at the moment of the call, so the countdown moves only when
    // this is called again.
    ShowCountdown(m_send_label, m_next_post_time, SEND);
    ShowCountdown(m_refresh_label, m_n_next_refresh_bulletin_board_time, REFRESH);
}

// If not, the player is told why.
bool GuildPanel::ValidateNotice(std::string_view text) const {
    // The bound is inclusive to match ShowCountdown: while the button still shows 00, a post is
    // refused. A wait is told before an empty text, so a player who is both early and silent hears
    // only of the wait.
    const bool must_wait = curUnixTime() <= m_next_post_time;
    if (!must_wait && !text.empty()) return !Dialog::RefusesSentence(text);
    Toast(must_wait ? POSTED_LATELY : POST_IS_EMPTY);
    return false;
}

Routine GuildPanel::OnSubmit_grp_chat() {
    // The field must be cleaned before the button's handler runs, as that reads the text first of
    // all.
    Kiln::DropMissingGlyphs(*m_chat_input);
    return OnClick_btn_chat_enter();
}

Routine GuildPanel::OnClick_btn_chat_enter() {
    // Copied before the field is emptied. The field stays empty even if the post is refused
    // afterwards.
    const std::string message = m_chat_input->GetText();
    m_chat_input->SetText("");
    // Only the check gets the trimmed text: three spaces count as empty, while " hi " is sent with
    // its spaces.
    if (!ValidateNotice(Text::Trim(message))) co_return;

    const auto posted = co_await Busy(ReqGuildWriteNotice(message));
    TellRefusal(posted, {GuildIsGone(LeaveHall), ToastFor(ResultCode::GUILD_BANNED_WORD, HAS_FORBIDDEN_WORD),
                         DialogFor(ResultCode::GUILD_NOT_YET, NOTICE_TITLE, TOO_EARLY)});
    if (!posted) co_return;
    // Taken over only after a success, so a refused post starts no new wait. ValidateNotice and
    // the button's label read this copy, not the state.
    m_next_post_time = State().m_n_next_guild_notice_time;
    UpdateChatBoard();
    UpdateBtnState();
}

Routine GuildPanel::OnClick_btn_refresh() {
    // Either time can hold the tap back. With 130 in the state and 100 here, a tap at 110 is
    // refused although the label no longer counts, and one at 130 goes through.
    if (curUnixTime() < std::max(State().m_n_next_guild_info_time, m_n_next_refresh_bulletin_board_time)) {
        Toast(TOO_EARLY);
        co_return;
    }
    const auto refreshed = co_await Busy(ReqGuildInfo());
    // After a failure the wait and all that is drawn stay as they were.
    if (!refreshed) co_return TellRefusal(refreshed, {GuildIsGone(LeaveHall)});
    m_n_next_refresh_bulletin_board_time = State().m_n_next_guild_info_time;
    UpdateBtnState();
    UpdateGuildInfo();
    UpdateChatBoard();
    UpdateNoticeScrollView();
    // The crew is drawn again only while it is in view; FetchMembers decides whether that takes a
    // request.
    if (!m_notices_tab->IsOn()) co_await CoShowCrew();
}

void GuildPanel::OnClick_btn_edit_name() {
    // A plain member's tap does nothing. After a successful change the form itself calls
    // UpdateMainTab.
    if (IsManager()) ShowPopUp<GuildTextinputPanel>(GuildTextinputPanel::Mode::MODIFY);
}
