/*
 * Runs one form for two jobs, founding a guild and changing the player's own, with the mode
 * deciding the texts, the cost and the request. UpdateView must come first, since it sets the mode
 * and the starting icon. A tap in the icon grid travels from the row widget through its action to
 * UpdateGuildIcon, which keeps the choice until the player confirms. Confirming checks the
 * diamonds, then the name, and only then sends. Icons are handled by their place in the table and
 * become ids, one higher, only towards the guild and the server.
 */
#include "features/guild/guild_textinput_panel.h"

#include "data/local_game_data.h"
#include "features/guild/door.h"
#include "features/guild/guild_panel.h"
#include "features/guild/guild_texts.h"
#include "net/social/guild_membership_requests.h"
#include "net/social/guild_requests.h"
#include "platform/controls/text_input.h"
#include "protocol/result_codes.h"
#include "state/remote_save_data.h"
#include "ui/currency.h"
#include "ui/panel_type.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(GuildTextinputPanel);
REGISTER_COMPONENT(SiGuildIconListWdgt);

using GuildRules::OwnGuild;

namespace {

constexpr UiText CREATE_TITLE{2843};
constexpr UiText MODIFY_TITLE{2937};
constexpr UiText CONFIRM{1635};
constexpr UiText CHANGE{5950};
constexpr UiText ENTER_A_NAME{2877};
constexpr UiText NOTHING_CHANGED{2956};
constexpr UiText IS_CHANGED{2962};
constexpr UiText NAME_IS_TAKEN{2870};
constexpr UiText IS_FOUNDED{2876};

constexpr int ICONS_PER_ROW = 3;

int IconCount() {
    return static_cast<int>(Tables().GetGuildIconDatas().size());
}

std::string IconAt(int index) {
    // A place past the table's end gets the picture for id 0. Negative places are not caught, so
    // callers must not pass them.
    return index < IconCount() ? Tables().GetGuildIconDatas()[index].m_spr_name : Tables().GetGuildIconSpriteName(0);
}

void TellNameRefusal(const Outcome& outcome) {
    TellRefusal(outcome, {ToastFor(ResultCode::GUILD_NAME_DUPLICATED, NAME_IS_TAKEN),
                          ToastFor(ResultCode::GUILD_BANNED_WORD, HAS_FORBIDDEN_WORD)});
}

}  // namespace

void GuildTextinputPanel::Init() {
    SetCurrencyIcon(*m_cost_icon, GameData::COST_TYPE::DIA);
    SetCurrenyLabelColor(*m_cost, GameData::COST_TYPE::DIA);
    m_wrap->Initialize<SiGuildIconListWdgt>([this](SiGuildIconListWdgt& row, int index) {
        // The selection is read when a row is drawn, so a row drawn later marks the latest choice.
        row.UpdateView(index, m_n_last_selected_sprite_idx, [this](int chosen) { UpdateGuildIcon(chosen); });
    });
}

void GuildTextinputPanel::UpdateView(Mode mode) {
    // Set before anything else, as Cost and ResetName below depend on it.
    m_mode = mode;
    const bool modifies = mode == Mode::MODIFY;
    // Ids start at 1 and places at 0: icon id 4 is place 3. An id outside the table falls back to
    // place 0 below.
    const int own_icon = OwnGuild().m_n_icon_id - 1;
    SetShown(m_icon_group, false);
    SetText(m_title, modifies ? MODIFY_TITLE : CREATE_TITLE);
    SetText(m_confirm_label, modifies ? CHANGE : CONFIRM);
    SetText(m_cost, Cost());
    UpdateGuildIcon(modifies && own_icon >= 0 && own_icon < IconCount() ? own_icon : 0);
    m_input->SetPlaceholder(modifies ? "" : ENTER_A_NAME());
    ResetName();
}

int GuildTextinputPanel::Cost() const {
    const GameData::JoConstDataRow& constants = Tables().ConstData();
    return m_mode == Mode::MODIFY ? constants.m_n_guild_modify_cost : constants.m_n_guild_create_cost;
}

void GuildTextinputPanel::ResetName() const {
    m_input->SetText(m_mode == Mode::MODIFY ? OwnGuild().m_name : "");
}

void GuildTextinputPanel::UpdateGuildIcon(int index) {
    m_n_last_selected_sprite_idx = index;
    m_icon->SetSpriteName(IconAt(index));
}

void GuildTextinputPanel::OnClick_btn_change_icon() {
    SetShown(m_icon_group, !m_icon_group->IsActiveSelf());
    // Drawn anew at each tap, so the mark follows the icon chosen by then.
    m_wrap->Refresh(RowsFor(IconCount(), ICONS_PER_ROW), true);
}

Routine GuildTextinputPanel::OnClick_btn_confirm() {
    const std::string name = m_input->GetText();
    // The way back from place to id: place 3 is sent as id 4.
    const int icon_id = m_n_last_selected_sprite_idx + 1;
    // Having exactly the cost is enough. The diamonds come before the name, so a player who lacks
    // them keeps the typed text, while a refused name is reset.
    if (Player().wallet().diamondTotal() < Cost()) {
        Dialog::OfferDiamonds();
    } else if (!GuildRules::VerifyName(name)) {
        ResetName();
    } else {
        co_await (m_mode == Mode::MODIFY ? CoModify(name, icon_id) : CoCreate(name, icon_id));
    }
}

// The name is taken by value, so emptying the field right away does not touch what is sent.
Routine GuildTextinputPanel::CoCreate(std::string name, int icon_id) {
    ResetName();
    const auto founded = co_await Busy(ReqGuildCreate(name, icon_id));
    if (founded) {
        Toast(IS_FOUNDED);
        Guilds::OpenHall();
    } else if (!founded.Take(ResultCode::GUILD_ALREADY_CREW)) {
        TellNameRefusal(founded);
    } else if (co_await Busy(ReqGuildInfo())) {
        Dialog::Show({.msg = IS_IN_A_GUILD, .act_yes = [] { GotoPanel(GAME_PANEL_TYPE::LOBBY); }});
    }
}

Routine GuildTextinputPanel::CoModify(std::string name, int icon_id) {
    // Stops before any diamonds are spent. A new icon alone, or a new name alone, is enough of a
    // change.
    if (name == OwnGuild().m_name && icon_id == OwnGuild().m_n_icon_id) {
        Dialog::Tell(NOTHING_CHANGED);
        co_return;
    }
    const auto changed = co_await Busy(ReqChangeProfile(name, icon_id, Cost()));
    if (changed) {
        // The hall beneath is redrawn before the form closes, so the new name and icon are there
        // when it comes into view.
        FindPanel<GuildPanel>()->UpdateMainTab();
        Close();
        Dialog::Show({.icon = NOTICE_TYPE::CELEBRATION, .title = MODIFY_TITLE, .msg = IS_CHANGED});
    } else if (changed.Code() == ResultCode::GUILD_AUTH_FAILED) {
        // Without the right to change the guild, the form has no more use, so it closes before the
        // dialog whose OK leaves the hall. Other refusals keep it open for another try.
        Close();
        TellRefusal(changed, {LacksAuthority(GuildPanel::LeaveHall)});
    } else {
        TellNameRefusal(changed);
    }
}

void SiGuildIconListWdgt::UpdateView(int row, int chosen, TapAction<int> choose) {
    // Must be set before the cells are drawn, as it turns a place in the table into a cell: row 2
    // begins at 6, so icon 7 is cell 1.
    m_first = row * ICONS_PER_ROW;
    m_choose = std::move(choose);
    DrawCells(m_choices, row, IconCount(), [&](Toggle& choice, int icon) {
        m_icons[icon - m_first]->SetSpriteName(IconAt(icon));
        // Silent, so that marking the chosen cell does not count as a tap and call m_choose.
        choice.SetSilently(icon == chosen);
    });
}

void SiGuildIconListWdgt::OnToggle_rdb_basic_(int number, bool on) {
    // Going off is ignored, since another choice caused it. Cell 1 of row 2 gives 6 + 1 = 7.
    if (on) m_choose(m_first + number);
}
