/*
 * Lists guilds from the shared state and carries a player from the list into a guild. m_tab_type
 * says whether the recommended or the searched guilds are on show, and UpdateWdgt copies that list
 * into m_guilds, from which the rows draw. The rows hand their guild back to CoApply or
 * CoWithdraw. Several replies carry a number that is not 0 once the player belongs to a guild; the
 * guild is then fetched before the panel closes or gives way to the hall.
 */
#include "features/guild/guild_create_panel.h"

#include "base/utility_time.h"
#include "features/guild/door.h"
#include "features/guild/guild_rules.h"
#include "features/guild/guild_textinput_panel.h"
#include "features/guild/guild_texts.h"
#include "features/guild/si_guild_list_wdgt.h"
#include "net/social/guild_membership_requests.h"
#include "net/social/guild_requests.h"
#include "platform/controls/text_input.h"
#include "protocol/result_codes.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(GuildCreatePanel);

using namespace GuildRules;

namespace {

constexpr UiText SEARCH_BY_NAME{2878};
constexpr UiText WAS_ACCEPTED{2951};
constexpr UiText LEVEL_TOO_LOW{2854};
constexpr UiText LEFT_LATELY{2855};
constexpr UiText REPLACE_TITLE{2857};
constexpr UiText REALLY_REPLACE{2858};
constexpr UiText HAS_JOINED{2964};
constexpr UiText TAKES_NOBODY{2861};
constexpr UiText IS_FULL{2862};
constexpr UiText IS_DISBANDED{3006};
constexpr UiText WITHDRAW_TITLE{2851};
constexpr UiText REALLY_WITHDRAW{2852};

// In seconds. The countdown writes a single digit after "00:0", so this must stay below 10; 5 runs
// from 00:05 down to 00:01.
constexpr int COOL_TIME = 5;

}  // namespace

void GuildCreatePanel::Init() {
    m_wrap->Initialize<SiGuildListWdgt>([this](SiGuildListWdgt& row, int index) {
        // Both callbacks take the guild by value, because the list may be replaced while a
        // question or a request is still pending.
        row.UpdateView(
            m_guilds[index], [this](Own::Guild guild) { Start(*this, CoApply(guild)); },
            [this](Own::Guild guild) { Start(*this, CoWithdraw(guild)); });
    });
}

void GuildCreatePanel::OnEnableProcess() {
    SetCoolTimeButtonState(true);
    ShowRecommendations();
    Stories::Teach(GameData::TutorialType::GUILD, GameData::HardCodingGuideQuest::GQ_GUILD);
}

void GuildCreatePanel::ShowRecommendations() {
    // A search leaves its name as the placeholder, so the prompt has to be put back here.
    m_input->SetPlaceholder(SEARCH_BY_NAME);
    m_input->SetText("");
    m_tab_type = GuildList::Recommended;
    UpdateWdgt();
}

void GuildCreatePanel::UpdateWdgt() {
    m_guilds = State().List(m_tab_type);
    m_wrap->Refresh(m_guilds.size(), true);
}

// The icon and the countdown take turns on the button, so one call must switch both.
void GuildCreatePanel::SetCoolTimeButtonState(bool is_ready) const {
    SetButtonState(*m_refresh, is_ready);
    SetShown(m_refresh_icon, is_ready);
    SetShown(m_cool_time, !is_ready);
}

Routine GuildCreatePanel::CoCoolDown() {
    SetCoolTimeButtonState(false);
    for (int left = COOL_TIME; left > 0; --left) {
        SetText(m_cool_time, Text::Fill("00:0{0}", left));
        co_await Wait::RealSeconds(1);
    }
    SetCoolTimeButtonState(true);
}

Routine GuildCreatePanel::OnClick_btn_refresh() {
    // Started without waiting, so the countdown runs beside the request and lasts the same whether
    // the reply is slow, quick or a failure.
    Start(*this, CoCoolDown());
    const auto joined = co_await BusyIfSent(ReqGuildRecommendList());
    if (!joined) co_return;
    // Not 0 means that the player is in a guild by now, and recommendations are of no more use.
    if (*joined != 0) co_return co_await CoTellAccepted();
    ShowRecommendations();
}

Routine GuildCreatePanel::OnClick_btn_search() {
    const std::string name = m_input->GetText();
    if (!VerifyName(name) || !co_await Busy(ReqGuildSearch(name))) co_return;
    // Changed after the reply has come, so a failed search leaves the former list and its level
    // rule in force.
    m_tab_type = GuildList::Searched;
    UpdateWdgt();
    m_input->SetPlaceholder(name);
}

void GuildCreatePanel::OnClick_btn_create() {
    ShowPopUp<GuildTextinputPanel>(GuildTextinputPanel::Mode::CREATE);
}

// If not, the player is told why. The level for a recommended guild is left to the server.
bool GuildCreatePanel::MayApplyTo(const Own::Guild& guild) const {
    if (m_tab_type == GuildList::Searched && Player().profile().level < RequiredLevel(guild.m_condition)) {
        Toast(LEVEL_TOO_LOW);
    } else if (UtilityTime::curUnixTime() <= State().m_n_last_leave_time) {
        Toast(LEFT_LATELY);
    } else {
        return true;
    }
    return false;
}

Routine GuildCreatePanel::CoApply(Own::Guild guild) {
    if (!MayApplyTo(guild)) co_return;
    // Asks just where a standing application would be given up. A guild that admits at once files
    // none, and a request id of 0 means that none is standing.
    const bool replaces = guild.m_condition != JoinCondition::IMMEDIATELY && State().m_n_request_guild_id != 0;
    if (replaces && !co_await Dialog::Ask(REPLACE_TITLE, REALLY_REPLACE)) co_return;

    const auto joined = co_await Busy(ReqGuildJoin(m_tab_type, guild.m_n_id));
    // Not 0 means a member already. A 0 is a success too, but the application still waits for an
    // answer, so it falls to the last branch and redraws the list.
    if (joined && *joined != 0) {
        co_await Dialog::Show({.msg = HAS_JOINED});
        // The hall draws from the fetched guild, so it opens after that reply and stays shut if
        // the fetch fails.
        if (co_await Busy(ReqGuildInfo())) Guilds::OpenHall();
    } else if (joined.Take(ResultCode::GUILD_ALREADY_CREW)) {
        co_await Dialog::Show({.msg = IS_IN_A_GUILD});
        if (co_await Busy(ReqGuildInfo())) Close();
    } else {
        using enum ResultCode;
        UpdateWdgt();
        TellRefusal(joined, {ToastFor(GUILD_CLOSED, TAKES_NOBODY), ToastFor(GUILD_FULL, IS_FULL),
                             ToastFor(GUILD_DISABLED, IS_DISBANDED), ToastFor(GUILD_TOO_LOW_USER_LEVEL, LEVEL_TOO_LOW),
                             ToastFor(GUILD_NOT_YET, LEFT_LATELY)});
    }
}

Routine GuildCreatePanel::CoWithdraw(Own::Guild guild) {
    if (!co_await Dialog::Ask(WITHDRAW_TITLE, REALLY_WITHDRAW(guild.m_name))) co_return;
    const auto joined = co_await Busy(ReqGuildJoinCancle());
    m_wrap->Redraw();
    // A withdrawal can come too late: a guild that accepted the player before it arrived shows as
    // a number other than 0.
    if (joined && *joined != 0) co_await CoTellAccepted();
}

// A guild has taken the player meanwhile.
Routine GuildCreatePanel::CoTellAccepted() {
    // If this fails, nothing is told and the list stays open.
    if (!co_await Busy(ReqGuildInfo())) co_return;
    co_await Dialog::Tell(WAS_ACCEPTED);
    Close();
}
