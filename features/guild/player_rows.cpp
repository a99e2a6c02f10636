/*
 * Draws the rows for members and applicants and passes their taps on. A member row starts plain
 * with UpdateView; the management tab then calls Manage, which adds the rank button and the group
 * of actions that the player's own rank allows. The rows decide nothing themselves: they hand the
 * member to the actions they were given. Both kinds open a player's profile through CoShowPlayer,
 * which prefers held details to a request.
 */
#include "features/guild/player_rows.h"

#include "base/utility_time.h"
#include "features/common/player_plate.h"
#include "features/guild/guild_rules.h"
#include "features/guild/guild_texts.h"
#include "features/profile/door.h"
#include "net/social/guild_requests.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SiGuildMemberWdgt);
REGISTER_COMPONENT(SiGuildJoinListWdgt);

namespace {

constexpr UiText ATTENDED_TODAY{2932};
constexpr UiText ATTENDED_DAYS_AGO{2931};
constexpr UiText APPLIED_TODAY{2909};
constexpr UiText APPLIED_DAYS_AGO{2910};

// By the numbers of their buttons.
constexpr GuildPosition APPOINTMENTS[] = {GuildPosition::MASTER, GuildPosition::SUB_MASTER, GuildPosition::CREW};

std::string AgeOf(int64_t time, UiText today, UiText days_ago) {
    // A time that lies ahead gives no positive span and also reads as today; a span of 3 fills the
    // text with 3.
    const int days = UtilityTime::GetDaySpan(time);
    return days <= 0 ? today() : days_ago(days);
}

void ShowOn(const PlayerPlate& plate, const protos::ArenaUser& user) {
    plate.UpdateView({user.rank, user.score, user.nickname, user.level, OrEmpty(user.avatar), {}});
}

// The details last for a while.
Routine CoShowPlayer(int64_t user_id) {
    // The id may belong to a member or to an applicant, so both lists are searched.
    const Member* known = GuildRules::OwnGuild().FindMember(user_id);
    if (!known) known = GuildRules::OwnGuild().FindRequestMember(user_id);
    // Held details serve up to and including their last second. After that, or for an unknown id,
    // the server is asked, and nothing opens if it gives no user.
    if (known && known->m_n_user_detail_info_ttl >= UtilityTime::curUnixTime())
        co_return Profile::ShowPlayer(known->m_user_info);
    if (const auto user = co_await Busy(ReqGuildUserDetail(user_id))) Profile::ShowPlayer(*user);
}

}  // namespace

void SiGuildMemberWdgt::UpdateView(const GuildMember& member) {
    // A copy, so the buttons still have their member if the guild's list is replaced meanwhile.
    m_member = member;
    const int64_t attended = member.m_n_last_attend_time;
    ShowOn(*m_player, member.m_user_info);
    SetText(m_attended,
            attended == GuildMember::NEVER_ATTENDED ? "" : AgeOf(attended, ATTENDED_TODAY, ATTENDED_DAYS_AGO));
    SetText(m_contribution, member.m_n_contribution_point);
    ShowText(m_position, GetLocaleByPosition(member.m_position)());
    // Takes back what Manage may have shown, as the same row can be drawn again for a plain list.
    SetShown(m_authority, false);
    UpdateButtonGroupState(false);
}

// Call after UpdateView, which sets the member read here and would hide the rank button again.
void SiGuildMemberWdgt::Manage(Management management, bool is_open) {
    m_management = std::move(management);
    SetShown(m_position, false);
    SetShown(m_authority, true);
    SetText(m_authority_label, GetLocaleByPosition(m_member.m_position));
    UpdateButtonGroupState(is_open);
}

void SiGuildMemberWdgt::UpdateButtonGroupState(bool is_open) const {
    const GuildPosition own = GuildRules::State().m_guild_position;
    // Only a master gets the appointment buttons and the shade, and a sub-master gets a separate
    // group. For plain crew an open row shows neither.
    const bool appoints = is_open && own == GuildPosition::MASTER;
    SetShown(m_shade, appoints);
    SetShown(m_master_group, appoints);
    SetShown(m_sub_master_group, is_open && own == GuildPosition::SUB_MASTER);
    // The button of the rank that the member already holds is off.
    for (size_t i = 0; i < m_appointments.size(); ++i)
        SetButtonState(*m_appointments[i], APPOINTMENTS[i] != m_member.m_position);
    // Only plain crew can be banned; a sub-master has to be made crew first.
    SetButtonState(*m_ban, m_member.m_position == GuildPosition::CREW);
}

Routine SiGuildMemberWdgt::OnClick_btn_basic() {
    return CoShowPlayer(m_member.UserId());
}

// The action is a copy, since it draws this row anew.
void SiGuildMemberWdgt::OnClick_btn_authority() {
    const auto flip = m_management.flip;
    flip(m_member);
}

void SiGuildMemberWdgt::OnClick_btn_sort_(int number) {
    m_management.appoint(m_member, APPOINTMENTS[number]);
}

void SiGuildJoinListWdgt::UpdateView(const RequestMember& applicant, Decide decide) {
    // The id is enough here, as the profile looks the applicant up again when tapped.
    m_user_id = applicant.UserId();
    m_decide = std::move(decide);
    ShowOn(*m_player, applicant.m_user_info);
    SetText(m_applied, AgeOf(applicant.m_n_last_join_time, APPLIED_TODAY, APPLIED_DAYS_AGO));
}

Routine SiGuildJoinListWdgt::OnClick_btn_basic() {
    return CoShowPlayer(m_user_id);
}
