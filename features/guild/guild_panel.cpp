/*
 * Runs the guild's hall: its three tabs, the daily attendance, the takeover from an absent master,
 * and the ways out of the guild. On entering, CoEnter shows the first tab, attends, takes over if
 * due, and then lets the weekly clock run by setting m_has_attended. A tab is changed by
 * CoShowTab, which fetches what the tab needs before ShowGroupsOf records it in m_tab_type and
 * swaps the panes. The panes draw from the shared guild record and call back here when the member
 * count or the main tab has to be redrawn.
 */
#include "features/guild/guild_panel.h"

#include "base/utility_time.h"
#include "features/common/shared_texts.h"
#include "features/common/shop_goods_list.h"
#include "features/events/door.h"
#include "features/growth/door.h"
#include "features/guild/guild_attend_reward_panel.h"
#include "features/guild/guild_board_pane.h"
#include "features/guild/guild_management_pane.h"
#include "features/guild/guild_news_pane.h"
#include "features/guild/guild_texts.h"
#include "net/goods/shop_requests.h"
#include "net/social/guild_membership_requests.h"
#include "net/social/guild_requests.h"
#include "protocol/result_codes.h"
#include "state/remote_save_data.h"
#include "state/social/chat_mgr.h"
#include "story/door.h"
#include "ui/rewards.h"
#include "ui/screen.h"

REGISTER_COMPONENT(GuildPanel);

using namespace GuildRules;
using GameData::ShopType;
using GameData::TutorialType;
using UtilityTime::CheckDaysOver;
using UtilityTime::curUnixTime;

namespace {

constexpr UiText GUILD_TITLE{1396};
constexpr UiText TAKEOVER_TITLE{2840};
constexpr UiText HAS_TAKEN_OVER{2841};
constexpr UiText MANAGERS_ONLY_TITLE{3197};
constexpr UiText MANAGERS_ONLY{2965};
constexpr UiText PROMOTION{2969};
constexpr UiText IS_PROMOTED{2917};
constexpr UiText PROMOTED_TODAY{2918};
constexpr UiText DISSOLVE{2898};
constexpr UiText LEAVE{1495};
constexpr UiText REALLY_DISSOLVE{2901};
constexpr UiText STILL_HAS_MEMBERS{2971};
constexpr UiText MASTER_STAYS_TITLE{2960};
constexpr UiText MASTER_STAYS{2961};
constexpr UiText QUIT_TITLE{2899};
constexpr UiText REALLY_QUIT{2900};
constexpr UiText HAS_QUIT{2976};

constexpr std::string_view NAME_IN_GOLD = "[c][ffcf0e]{0}[-][/c]";

DateTime QuestResetTime() {
    // The week is reckoned from the last attendance, so the result is of use once today's
    // attendance has been dealt with.
    return UtilityTime::GetRemainTimeToDateTime(ResetTimeType::WEEKLY, State().m_n_last_guild_attend_time);
}

// Both fetch only what is not known well enough.
Request<int> FetchApplicants() {
    // The list held counts as fresh up to and including its refresh time. Done stands for a
    // request that need not be sent and lets the caller go on.
    return OwnGuild().m_n_next_join_list_refesh_time >= curUnixTime() ? Request<int>::Done() : ReqGuildListJoin();
}

Request<> FetchAdminInfo() {
    // If the ban and the promotion are both known to be used today, there is nothing left to ask;
    // if either still looks free, the server is asked.
    const bool is_all_used_up =
        !CheckDaysOver(State().m_n_last_ban_time) && !CheckDaysOver(State().m_n_last_promote_time);
    return is_all_used_up ? Request<>::Done() : ReqGuildAdminInfo(OwnGuild().m_n_id);
}

// Tells a refusal and says whether the caller may continue. Without the guild or the rights, the
// hall itself is closed.
bool GoesOn(const Outcome& outcome) {
    TellRefusal(outcome, {GuildIsGone(GuildPanel::LeaveHall), LacksAuthority(GuildPanel::LeaveHall)});
    return static_cast<bool>(outcome);
}

}  // namespace

void GuildPanel::Init() {
    m_b_use_fade_motion = false;
    AddPreLoadAtlasList(GameData::SpriteType::CHAR_THUMB);
    AddPreLoadAtlasList(GameData::SpriteType::ITEM);
    m_shop->SetActions({.on_event_over = {}, .show_character = [](int char_id) { Growth::ShowCharacter(char_id); }});
}

void GuildPanel::UpdateView() {
    // OnEnableProcess sets the toggle to whatever stands here, so a new visit begins at the main
    // tab.
    m_tab_type = MAIN;
    m_board->Reset();
    UpdateRights();
    UpdateRedDot();
}

std::string GuildPanel::GetPanelTitle() const {
    return GUILD_TITLE;
}

void GuildPanel::LeaveHall() {
    // Refusals can arrive when the hall is gone or hidden, hence both checks.
    const Ref<GuildPanel> hall = FindPanel<GuildPanel>();
    if (hall && hall->IsShown()) hall->Close();
}

void GuildPanel::OnEnableProcess() {
    m_has_attended = false;
    m_management->Reset();
    // Silently, because CoEnter shows this tab itself; a running handler would fetch it a second
    // time.
    m_tabs[m_tab_type]->SetSilently(true);
    SetText(m_quest_time, "");
    UpdateGuildPoint();
}

// The guild is fetched first, since only its reply tells whether a new member has attended today.
Routine GuildPanel::CoEnter() {
    co_await CoArrive();
    co_await CoShowTab(m_tab_type);
    co_await CoAttend();
    co_await CoTakeOver();
    // Set even if the attendance failed, so that the clock and the check for the end of the week
    // start in either case.
    m_has_attended = true;
    if (IsSeasonOver()) co_return;

    // Fills the countdowns at once instead of leaving them until the next second.
    OnSecond();
    co_await Stories::PlayManualOnce(TutorialType::GUILD);
    co_await CoSlideIn();
    Player().m_guide.ShowGuideNoticeMsg(GameData::HardCodingGuideQuest::GQ_GUILD);
}

Routine GuildPanel::CoAttend() {
    if (!CheckDaysOver(State().m_n_last_guild_attend_time)) co_return;
    // A failure here is kept from the player, who did not ask for this request, and entering goes
    // on.
    const auto reward = co_await Busy(ReqGuildAttendance().Quietly());
    if (!reward) co_return;
    // The attendance changes the count on the main tab and the points, so both are drawn before
    // the rewards cover them.
    UpdateMainTab();
    UpdateGuildPoint();
    co_await ShowRewards(*reward, ReceiveRewardType::GUILD_ATTEND_REWARD);
}

Routine GuildPanel::CoTakeOver() {
    const int days_away = UtilityTime::GetDaySpan(OwnGuild().m_n_last_boss_attend);
    // The player's rank and the days since the master's last attendance decide whether the player
    // may take over.
    if (!CheckDelegateBoss(State().m_guild_position, days_away)) co_return;
    if (!co_await Busy(ReqGuildMasterTakeOver().Quietly())) co_return;
    UpdateMainTab();
    // The player's rank has changed, and the lock on the management tab depends on it.
    UpdateRights();
    co_await Dialog::Show({.icon = NOTICE_TYPE::CELEBRATION, .title = TAKEOVER_TITLE, .msg = HAS_TAKEN_OVER});
}

void GuildPanel::OnSecond() {
    m_board->UpdateBtnState();
    if (m_has_attended) SetText(m_quest_time, UtilityTime::GetRemainTime(QuestResetTime()));
}

bool GuildPanel::IsSeasonOver() const {
    // Without the flag, a player who last attended eight days ago would seem to have outstayed the
    // week on arrival, as that weekly reset has passed.
    return m_has_attended && QuestResetTime() <= UtilityTime::Now();
}

HostedPanel::Warning GuildPanel::SeasonEndWarning() const {
    return {QUEST_RESET_TITLE, QUESTS_WERE_RESET};
}

void GuildPanel::UpdateRights() const {
    SetShown(m_edit_lock, !IsManager());
}

// The mark is shown once.
void GuildPanel::UpdateRedDot() const {
    // Reads and clears the mark in one step: the first call shows the dot, and the next hides it
    // unless a new application has set the mark again.
    SetShown(m_applications_dot, std::exchange(State().m_b_exist_join_guild, false));
}

void GuildPanel::UpdateMainTab() const {
    m_board->UpdateView();
    m_news->UpdateView();
    UpdateDeleteButton();
}

void GuildPanel::UpdateDeleteButton() const {
    SetText(m_leave_label, OwnGuild().m_n_total_member_count == 1 ? DISSOLVE : LEAVE);
}

void GuildPanel::UpdateGuildPoint() const {
    SetText(m_points, Player().wallet().m_guild_point);
}

void GuildPanel::CallTabToggle(GuildTabType tab) const {
    // Set runs the handler, so a tab called from elsewhere passes the same check of rights and the
    // same fetch as a click.
    m_tabs[tab]->Set(true);
}

Routine GuildPanel::OnToggle_rdb_tab_(int number, bool on) {
    if (!on) co_return;
    if (number != EDIT || IsManager()) co_return co_await CoShowTab(static_cast<GuildTabType>(number));
    // The click has already moved the toggle. It goes back before the dialog, so that the tabs
    // match what is on show.
    m_tabs[m_tab_type]->SetSilently(true);
    co_await Dialog::Tell(MANAGERS_ONLY_TITLE, MANAGERS_ONLY);
    co_await CoShowTab(m_tab_type);
}

// A tab whose request fails leaves the one before it in place.
Routine GuildPanel::CoShowTab(GuildTabType tab) {
    co_await (tab == MAIN ? CoShowMain() : tab == SHOP ? CoShowShop() : CoShowManagement());
    // ShowGroupsOf alone moves m_tab_type on, and it runs after the needed replies. This line thus
    // confirms the new tab or turns the toggle back to the old one.
    m_tabs[m_tab_type]->SetSilently(true);
}

void GuildPanel::ShowGroupsOf(GuildTabType tab) {
    // The exchange yields the tab being left. Leaving management clears the dot, as the
    // applications have been seen there.
    if (std::exchange(m_tab_type, tab) == EDIT) UpdateRedDot();
    SetShown(m_board, tab == MAIN);
    SetShown(m_news, tab == MAIN);
    SetShown(m_shop, tab == SHOP);
    SetShown(m_management, tab == EDIT);
    SetShown(m_promotion, tab == EDIT);
}

// Without a reply it shows what is held.
Routine GuildPanel::CoShowMain() {
    TellRefusal(co_await BusyIfSent(ReqGuildInfo()), {GuildIsGone(LeaveHall)});
    ShowGroupsOf(MAIN);
    // Before the update, which would fetch the members if their list were still turned on.
    m_news->Reset();
    UpdateMainTab();
}

Routine GuildPanel::CoShowShop() {
    if (!co_await Busy(ReqShopInfo(ShopType::SHOP_GUILD))) co_return;
    ShowGroupsOf(SHOP);
    m_shop->UpdateView({.type = ShopType::SHOP_GUILD});
}

Routine GuildPanel::CoShowManagement() {
    if (!GoesOn(co_await BusyIfSent(FetchApplicants()))) co_return;
    // Both lists must be at hand before the panes are swapped, so that a failure does not leave an
    // empty management tab.
    if (!GoesOn(co_await BusyIfSent(FetchMembers()))) co_return;
    ShowGroupsOf(EDIT);
    m_management->UpdateView();
    // Comes after the tab is drawn, since it serves the daily limits and not the lists; a refusal
    // can still close the hall.
    GoesOn(co_await BusyIfSent(FetchAdminInfo()));
}

void GuildPanel::OnClick_btn_reward() {
    ShowPopUp<GuildAttendRewardPanel>();
}

Routine GuildPanel::OnClick_btn_quest() {
    if (co_await BusyIfSent(ReqGuildQuestInfo())) Events::OpenGuildQuests();
}

Routine GuildPanel::OnClick_btn_promotion() {
    // One promotion a day for the guild. The server may know of one that is not held here, and its
    // refusal gives the same toast.
    if (!CheckDaysOver(State().m_n_last_promote_time)) {
        Toast(PROMOTED_TODAY);
        co_return;
    }
    const auto promoted = co_await Busy(ReqGuildAdvertisement());
    if (!promoted) co_return TellRefusal(promoted, {ToastFor(ResultCode::GUILD_NOT_YET, PROMOTED_TODAY)});
    // Sent after the server has agreed, so a refused promotion does not reach the chat.
    ChatMgr::inst()->ChatSend(ChatType::SYSTEM, PROMOTION(Text::Fill(NAME_IN_GOLD, OwnGuild().m_name)));
    Toast(IS_PROMOTED);
}

Routine GuildPanel::OnClick_btn_cancel() {
    // Whoever is not the master may quit. A master who is the last member dissolves the guild, and
    // one with members left is told to stay.
    if (State().m_guild_position != GuildPosition::MASTER) {
        co_await CoQuit();
    } else if (OwnGuild().m_n_total_member_count == 1) {
        co_await CoDissolve();
    } else {
        Dialog::Tell(MASTER_STAYS_TITLE, MASTER_STAYS);
    }
}

Routine GuildPanel::CoDissolve() {
    if (!co_await Dialog::Ask(DISSOLVE, REALLY_DISSOLVE)) co_return;
    const auto dissolved = co_await Busy(ReqGuildDelete());
    // The count of 1 held here can be out of date if someone has joined since, and then the server
    // refuses.
    TellRefusal(dissolved, {DialogFor(ResultCode::GUILD_NOT_EMPTY, NOTICE_TITLE, STILL_HAS_MEMBERS)});
    if (dissolved) Close();
}

Routine GuildPanel::CoQuit() {
    if (!co_await Dialog::Ask(QUIT_TITLE, REALLY_QUIT)) co_return;
    const auto quit = co_await Busy(ReqGuildQuit());
    if (!quit) co_return TellRefusal(quit, {LacksAuthority(LeaveHall)});
    // Holds back input until this coroutine ends, so that nothing can be pressed in the hall of a
    // guild already left while the toast is up.
    const InputHold hold;
    co_await Toast(HAS_QUIT);
    Close();
}
