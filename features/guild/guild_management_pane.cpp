/*
 * Shows the terms, the applicants and the members of the guild, and turns the managers' clicks
 * into requests. The rows report to callbacks set in Init, which start a coroutine for each
 * decision. Such a coroutine checks what can be known here, asks where the step is grave, sends
 * the request, and then rebuilds the lists from the shared state, also after a refusal. Reset must
 * come before UpdateView on a new visit, as it sets the order that the member list reads.
 */
#include "features/guild/guild_management_pane.h"

#include <algorithm>

#include "base/utility_time.h"
#include "features/guild/guild_join_revise_panel.h"
#include "features/guild/guild_panel.h"
#include "features/guild/guild_texts.h"
#include "features/guild/player_rows.h"
#include "net/social/guild_membership_requests.h"
#include "net/social/guild_requests.h"
#include "platform/widgets/markup.h"
#include "protocol/result_codes.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(GuildManagementPane);

using namespace GuildRules;
using UtilityTime::CheckDaysOver;
using UtilityTime::curUnixTime;

namespace {

constexpr UiText GUILD_IS_FULL{2967};
constexpr UiText APPLICANT_HAS_A_GUILD{2952};
constexpr UiText APPLICATION_IS_GONE{2955};
constexpr UiText NO_CHANGE_TITLE{2923};
constexpr UiText IS_OWN_POSITION{2924};
constexpr UiText ENOUGH_SUB_MASTERS{2925};
constexpr UiText REALLY_CHANGE_POSITION{2922};
constexpr UiText BAN_TITLE{2947};
constexpr UiText REALLY_BAN{2948};
constexpr UiText BANNED_TODAY{2966};
constexpr UiText MEMBER_HAS_LEFT{2950};
constexpr UiText POSITION_HAS_CHANGED{2970};

// For a question, whose text may hold markup.
std::string MemberName(const GuildMember& member) {
    return Markup::Escape(member.m_user_info.nickname);
}

}  // namespace

void GuildManagementPane::Init() {
    const auto decide = [this](int64_t user_id, bool accept) { Start(*this, CoProcessJoin(user_id, accept)); };
    // The captures copy decide, and further down management, because these locals end with Init
    // while the rows go on calling them.
    m_wrap_request_member->Initialize<SiGuildJoinListWdgt>(
        [=, this](SiGuildJoinListWdgt& row, int index) { row.UpdateView(m_applicants[index], decide); });

    const SiGuildMemberWdgt::Management management{
        .flip = [this](GuildMember member) { FlipButtonsOf(member); },
        .appoint = [this](GuildMember member, GuildPosition to) { Start(*this, CoChangePosition(member, to)); },
        .ban = [this](GuildMember member) { Start(*this, CoBan(member)); }};
    m_wrap_guild_member->Initialize<SiGuildMemberWdgt>([=, this](SiGuildMemberWdgt& row, int index) {
        row.UpdateView(m_members[index]);
        // Tied to the member's id and not to the row's index, so the buttons stay with the member
        // when the order changes.
        row.Manage(management, m_members[index].UserId() == m_n_last_clicked_wdgt_id);
    });
}

void GuildManagementPane::Reset() {
    m_n_last_clicked_wdgt_id = 0;
    // Silently, or the handler would build the member list before the hall has fetched the guild.
    m_position_order->SetSilently(true);
}

void GuildManagementPane::UpdateView() {
    SetGuildConfig();
    SetWrapRequestMember();
    SetWrapGuildMember();
}

void GuildManagementPane::SetGuildConfig() const {
    SetText(m_condition, GetConditionLocale(OwnGuild().m_condition));
    SetText(m_introduction, OwnGuild().m_introduction_msg);
}

// As the server does with a guild that has filled up.
void GuildManagementPane::CloseRecruiting() const {
    // Written into the shared record without a request, so that the terms on the screen agree with
    // the server before the next fetch.
    OwnGuild().m_condition = JoinCondition::CLOSED;
    SetGuildConfig();
}

void GuildManagementPane::SetWrapRequestMember() {
    m_applicants = OwnGuild().m_l_request_members;
    // The earliest time comes first, and applicants with equal times keep the order in which they
    // were held.
    std::ranges::stable_sort(m_applicants, {}, &RequestMember::m_n_last_join_time);
    m_wrap_request_member->Refresh(m_applicants.size(), true);
}

void GuildManagementPane::SetWrapGuildMember() {
    const MemberOrder order = m_position_order->IsOn() ? MemberOrder::POSITION : MemberOrder::CONTRIBUTION;
    m_members = Sorted(OwnGuild().m_l_guild_members, order);
    m_wrap_guild_member->Refresh(m_members.size(), true);
    SetText(m_member_count, Text::Fill("{0} / {1}", OwnGuild().m_n_total_member_count, MAX_MEMBERS));
    // The hall's button reads differently when a single member is left, so it has to follow each
    // rebuild of this list.
    FindPanel<GuildPanel>()->UpdateDeleteButton();
}

void GuildManagementPane::UpdateAfterMemberChange() {
    m_n_last_clicked_wdgt_id = 0;
    SetWrapGuildMember();
}

void GuildManagementPane::OnToggle_rdb_contribute(bool on) {
    // Both order toggles end here. Passing over the one that goes off keeps a switch from building
    // the list twice.
    if (on) SetWrapGuildMember();
}

Routine GuildManagementPane::OnClick_btn_change() {
    if (curUnixTime() < State().m_n_next_config_change_time) {
        Dialog::Tell(TERMS_CHANGED_LATELY);
    } else if (co_await ShowPopUp<GuildJoinRevisePanel>(OwnGuild().m_condition, OwnGuild().m_introduction_msg)) {
        SetGuildConfig();
    }
}

Routine GuildManagementPane::CoProcessJoin(int64_t user_id, bool accept) {
    // Just an acceptance needs a free place; an applicant can be turned down in a full guild too.
    if (accept && OwnGuild().m_n_total_member_count >= MAX_MEMBERS) {
        Dialog::Tell(GUILD_IS_FULL);
        co_return;
    }
    const auto decided = co_await Busy(ReqGuildProcessJoin(user_id, accept));
    // Bound after the wait, so that it refers to the record as the reply has left it.
    int& count = OwnGuild().m_n_total_member_count;
    const bool is_found_full = decided.Code() == ResultCode::GUILD_FULL;
    // The server's word outweighs the count held here, which may lag behind other managers'
    // decisions.
    if (is_found_full) count = MAX_MEMBERS;
    // Another manager may have given the applicant the last place.
    const bool may_be_full = decided.Code() == ResultCode::GUILD_ALREADY_CREW && count == MAX_MEMBERS - 1;
    // The last case is an acceptance that took the final place. Turning someone down leaves the
    // terms alone, even when the count stands at the maximum.
    if (is_found_full || may_be_full || (decided && accept && count == MAX_MEMBERS)) CloseRecruiting();

    SetWrapRequestMember();
    SetWrapGuildMember();
    TellRefusal(decided, {DialogFor(ResultCode::GUILD_FULL, NOTICE_TITLE, GUILD_IS_FULL),
                          DialogFor(ResultCode::GUILD_ALREADY_CREW, NOTICE_TITLE, APPLICANT_HAS_A_GUILD),
                          DialogFor(ResultCode::GUILD_NO_WAITS, NOTICE_TITLE, APPLICATION_IS_GONE),
                          LacksAuthority(GuildPanel::LeaveHall)});
}

// One row at most shows its buttons.
void GuildManagementPane::FlipButtonsOf(const GuildMember& member) {
    // Stops the master at the master's own row, since that position cannot be changed from there.
    if (State().m_guild_position == GuildPosition::MASTER && member.m_position == GuildPosition::MASTER) {
        Dialog::Tell(NO_CHANGE_TITLE, IS_OWN_POSITION);
        return;
    }
    // With 7 open, a click on 7 gives 0 and closes it, while a click on 9 closes 7 and opens 9.
    m_n_last_clicked_wdgt_id = member.UserId() == m_n_last_clicked_wdgt_id ? 0 : member.UserId();
    m_wrap_guild_member->Redraw();
}

Routine GuildManagementPane::CoChangePosition(GuildMember member, GuildPosition position) {
    // Checked for a promotion to sub-master alone; other positions are not bound by this limit.
    if (position == GuildPosition::SUB_MASTER && OwnGuild().m_n_sub_master_count >= RegisterGuild::MAX_SUB_MASTERS) {
        Dialog::Tell(NO_CHANGE_TITLE, ENOUGH_SUB_MASTERS);
        co_return;
    }
    if (!co_await Dialog::AskGravely(POSITION_TITLE, REALLY_CHANGE_POSITION(MemberName(member)))) co_return;
    const auto changed = co_await Busy(ReqGuildAuthorityChange(member.UserId(), member.m_user_info.nickname, position));
    UpdateAfterMemberChange();
    TellRefusal(changed, {DialogFor(ResultCode::GUILD_NO_USER, NOTICE_TITLE, MEMBER_HAS_LEFT)});
    // The player has handed the guild over and with it the rights shown here. Closing comes last,
    // because the update above still looks up the hall.
    if (changed && position == GuildPosition::MASTER) GuildPanel::LeaveHall();
}

Routine GuildManagementPane::CoBan(GuildMember member) {
    // One ban a day. The same toast serves below, when the server knows of a ban that the state
    // here does not.
    if (!CheckDaysOver(State().m_n_last_ban_time)) {
        Toast(BANNED_TODAY);
        co_return;
    }
    if (!co_await Dialog::AskGravely(BAN_TITLE, REALLY_BAN(MemberName(member)))) co_return;
    const auto banned = co_await Busy(ReqGuildBan(member.UserId(), member.m_user_info.nickname));
    // The member's rank is no longer what the list shows. The members are fetched again, and the
    // player is told if that works; the other refusals need no fetch.
    if (banned.Take(ResultCode::GUILD_TARGET_AUTH_FAILED)) {
        if (co_await Busy(ReqGuildCrewList())) Dialog::Tell(POSITION_HAS_CHANGED);
    } else {
        TellRefusal(banned, {GuildIsGone(GuildPanel::LeaveHall), LacksAuthority(GuildPanel::LeaveHall),
                             ToastFor(ResultCode::GUILD_NOT_YET, BANNED_TODAY),
                             DialogFor(ResultCode::GUILD_NO_USER, NOTICE_TITLE, MEMBER_HAS_LEFT)});
    }
    // Placed after the possible fetch, so that the rebuilt list includes the new ranks.
    UpdateAfterMemberChange();
}
