/*
 * Shows the guild's description above one of two lists, news or members. The news comes straight
 * from the shared state, while the members may have to be fetched first, so CoShowCrew is a
 * coroutine and falls back to the news if the fetch fails. Both lists draw from copies taken just
 * before their Refresh. UpdateView follows whichever list is turned on.
 */
#include "features/guild/guild_news_pane.h"

#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "features/guild/guild_panel.h"
#include "features/guild/guild_textinput_panel.h"
#include "features/guild/guild_texts.h"
#include "features/guild/message_rows.h"
#include "features/guild/player_rows.h"
#include "platform/controls/slider.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(GuildNewsPane);

using namespace GuildRules;

namespace {

std::string OutOf(int count, int most) {
    return Text::Fill("{0} / {1}", count, most);
}

}  // namespace

void GuildNewsPane::Init() {
    m_wrap_notice->Initialize<SiGuildNotiWdgt>(
        [this](SiGuildNotiWdgt& row, int index) { row.UpdateView(m_notices[index]); });
    m_wrap_crews->Initialize<SiGuildMemberWdgt>(
        [this](SiGuildMemberWdgt& row, int index) { row.UpdateView(m_crew[index]); });
}

void GuildNewsPane::Reset() const {
    // Silently, since the hall calls UpdateView right after and would otherwise fill the news
    // twice.
    m_notices_tab->SetSilently(true);
}

void GuildNewsPane::UpdateView() {
    UpdateGuildInfo();
    UpdateNoticeScrollView();
    // The news is renewed even while hidden, as it costs no request; the members are looked up
    // when their list is the one on show.
    if (!m_notices_tab->IsOn()) Start(*this, CoShowCrew());
}

void GuildNewsPane::UpdateGuildInfo() const {
    const RegisterGuild& guild = OwnGuild();
    const float share = ExpShare(guild.m_n_level, guild.m_n_experience_point);
    const DateTime founded = UtilityTime::ConvertFromUnixTimestamp(guild.m_n_creation_time);
    m_icon->SetSpriteName(Tables().GetGuildIconSpriteName(guild.m_n_icon_id));
    SetText(m_name, guild.m_name);
    SetText(m_level, LevelText(guild.m_n_level));
    m_exp->SetValue(share);
    // The share is a fraction: 0.256 reads 25.6%, and 0.5 reads 50%.
    SetText(m_exp_percent, Text::Fill("{0:#0.##%}", share));
    SetText(m_founded, Text::Fill("{0}-{1:D2}-{2:D2}", founded.Year(), founded.Month(), founded.Day()));
    SetText(m_member_count, OutOf(guild.m_n_total_member_count, MAX_MEMBERS));
    // Measured against the present members and not the maximum: 12 of 20 members reads 12 / 20.
    SetText(m_attend_count, OutOf(guild.m_n_attend_member_count, guild.m_n_total_member_count));
    SetShown(m_edit_name, IsManager());
}

// With the newest, which is the last, in view.
void GuildNewsPane::UpdateNoticeScrollView() {
    m_notices = OwnGuild().m_l_notice_msgs;
    m_wrap_notice->Refresh(m_notices.size(), true);
    m_wrap_notice->JumpToIndex(m_notices.size());
}

Routine GuildNewsPane::CoShowCrew() {
    const auto fetched = co_await BusyIfSent(FetchMembers());
    TellRefusal(fetched, {GuildIsGone(GuildPanel::LeaveHall)});
    // Set, unlike SetSilently, runs the toggle's handler, and that handler fills the news again.
    if (!fetched) co_return m_notices_tab->Set(true);
    m_crew = Sorted(OwnGuild().m_l_guild_members, MemberOrder::CREW);
    m_wrap_crews->Refresh(m_crew.size(), true);
    // The members' reply can bring new counts, so the description is written once more.
    UpdateGuildInfo();
}

void GuildNewsPane::OnToggle_rdb_noti(bool on) {
    if (on) UpdateNoticeScrollView();
}

Routine GuildNewsPane::OnToggle_rdb_member(bool on) {
    if (on) co_await CoShowCrew();
}

void GuildNewsPane::OnClick_btn_edit_name() {
    // The crest's button leads here too and is not hidden from ordinary members, so the right is
    // checked again.
    if (IsManager()) ShowPopUp<GuildTextinputPanel>(GuildTextinputPanel::Mode::MODIFY);
}
