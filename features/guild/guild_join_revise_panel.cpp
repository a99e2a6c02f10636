/*
 * Edits the terms and the introduction of the guild. UpdateView fills the form, the toggles keep
 * m_current_cond up to date, and confirming checks the text, compares both values with the guild's
 * and sends them if either differs. The result 1 tells the waiting management tab to redraw the
 * terms.
 */
#include "features/guild/guild_join_revise_panel.h"

#include "features/guild/guild_rules.h"
#include "features/guild/guild_texts.h"
#include "net/social/guild_requests.h"
#include "platform/controls/text_input.h"
#include "protocol/result_codes.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(GuildJoinRevisePanel);

using GuildRules::OwnGuild;

namespace {

constexpr UiText INTRODUCTION_IS_EMPTY{2979};

// By the numbers of their toggles.
constexpr JoinCondition CONDITIONS[] = {JoinCondition::IMMEDIATELY, JoinCondition::FREE, JoinCondition::CLOSED,
                                        JoinCondition::LEVEL_40, JoinCondition::LEVEL_60};

}  // namespace

void GuildJoinRevisePanel::UpdateView(JoinCondition condition, const std::string& introduction) {
    m_current_cond = condition;
    // Toggle and condition are matched by index: for LEVEL_40 the toggle 3 goes on. The scene must
    // therefore hold no more toggles than CONDITIONS has entries, in the same order.
    for (size_t i = 0; i < m_choices.size(); ++i) m_choices[i]->SetSilently(CONDITIONS[i] == condition);
    m_input->SetText(introduction);
}

void GuildJoinRevisePanel::OnToggle_rdb_(int number, bool on) {
    // The toggle that goes off reports as well, and must not overwrite the choice.
    if (on) m_current_cond = CONDITIONS[number];
}

// If it may not be sent, the player is told why.
bool GuildJoinRevisePanel::VerifyInputString() const {
    const std::string_view text = Text::Trim(m_input->GetText());
    if (text.empty()) Toast(INTRODUCTION_IS_EMPTY);
    return !text.empty() && !Dialog::RefusesSentence(text);
}

Routine GuildJoinRevisePanel::OnClick_btn_confirm() {
    const std::string introduction = m_input->GetText();
    // A refused text gives way to the guild's present one, while the chosen condition stays.
    if (!VerifyInputString()) co_return m_input->SetText(OwnGuild().m_introduction_msg);
    // Nothing has changed, so no request is spent, and the panel closes without the 1.
    if (m_current_cond == OwnGuild().m_condition && introduction == OwnGuild().m_introduction_msg) co_return Close();

    const auto changed = co_await Busy(ReqGuildConfig(m_current_cond, introduction));
    if (changed) co_return Close(1);
    TellRefusal(changed, {DialogFor(ResultCode::GUILD_NOT_YET, NOTICE_TITLE, TERMS_CHANGED_LATELY),
                          LacksAuthority([] { GotoPanel(GAME_PANEL_TYPE::LOBBY); })});
}
