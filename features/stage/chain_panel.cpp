/*
 * Shows how far a chain of battles has come and what it has earned, and takes the choice to go on,
 * stop or dismiss it. UpdateView sets m_has_ended from its argument, and this picks the texts, the
 * buttons and what the back button does. The figures are read from the battle manager's record
 * through Chain(). Stopping closes the panel, asks in AskToStop and then opens the panel again in
 * its ended form, whose confirmation recycles the record.
 */
#include "features/stage/chain_panel.h"

#include "battle/screens/door.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/m_skill_mgr.h"
#include "ui/game_texts.h"
#include "ui/panel_type.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"
#include "ui/widgets/thumb_rune_wdgt.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(ChainPanel);

namespace {

constexpr UiText RUNNING_TITLE{2225};
constexpr UiText RUNNING_NOTICE{2226};
constexpr UiText ENDED_TITLE{2219};
constexpr UiText ENDED_NOTICE{1677};
constexpr UiText ARENA_SCORE{1987};
constexpr UiText REALLY_STOP{2218};

ChainBattle& Chain() {
    return BattleMgr::inst()->chainBattle;
}

// Outside the result screen the battle in progress is counted, but not yet decided.
std::string ScoreText(const ChainBattle& chain) {
    const int undecided = CurrentPanelType() == GAME_PANEL_TYPE::BATTLE_RESULT ? 0 : 1;
    // In the fifth battle with three won there is one loss, 5 - 3 - 1; on the result screen there
    // are two, 5 - 3 - 0. Before any battle is counted the sum is -1, which the next line raises
    // to 0.
    const int losses = chain.currentChainCount - chain.arenaWinCount - undecided;
    return ARENA_SCORE(chain.currentChainCount, chain.arenaWinCount, std::max(losses, 0));
}

// Shows an amount with its icon, or neither.
void ShowAmount(Label& label, int amount) {
    SetText(&label, SetNumberAddComma(amount));
    SetShown(label.GetNode().Parent(), amount > 0);
}

void ShowList(UICustomWrap& list, size_t count) {
    SetShown(list.GetNode().Parent(), count > 0);
    list.Refresh(count, true);
}

Routine AskToStop() {
    if (!co_await Dialog::Ask("", REALLY_STOP)) co_return BattleScreens::ResumeChainCountdown();
    // Must come before the panel opens again: its confirmation leaves the record alone while the
    // chain is active.
    Chain().active = false;
    MSkillMgr::inst()->m_b_enable_active_cutin = true;
    // An empty string and not an absent one, so that UpdateView takes the chain as ended but has
    // no reason to show.
    ShowPopUp<ChainPanel>(std::string());
}

}  // namespace

void ChainPanel::UpdateView(const std::optional<std::string>& end_reason) {
    // Set first, because ShowProgress below reads it.
    m_has_ended = end_reason.has_value();
    SetText(m_title, m_has_ended ? ENDED_TITLE : RUNNING_TITLE);
    SetText(m_notice, m_has_ended ? ENDED_NOTICE : RUNNING_NOTICE);
    ShowText(m_reason, end_reason.value_or(""));
    SetShown(m_running_buttons, !m_has_ended);
    SetShown(m_confirm, m_has_ended);
    ShowProgress(Chain());
    ShowEarnings(Chain());
    if (m_has_ended) SetShown(FindPanel(GAME_PANEL_TYPE::STAGE_CHAIN), false);
}

// A chain that is recycled under the panel leaves its rows as they are.
void ChainPanel::Init() {
    // The callbacks look the chain up whenever a row is drawn, so the index is checked against the
    // list as it is then.
    m_wrap->Initialize<ThumbBasicWdgt>([](ThumbBasicWdgt& thumb, int index) {
        if (index < std::ssize(Chain().earnRewards)) thumb.UpdateViewForItem(Chain().earnRewards[index]);
    });
    m_rune_wrap->Initialize<ThumbRuneWdgt>([](ThumbRuneWdgt& thumb, int index) {
        if (index >= std::ssize(Chain().earnRuneRewards)) return;
        const RuneInfo& rune = Chain().earnRuneRewards[index];
        thumb.UpdateView(
            {.rune_no = rune.m_n_db_no, .socket = rune.m_n_socket_position, .quantity = rune.m_n_quantity});
    });
}

void ChainPanel::ShowProgress(const ChainBattle& chain) const {
    ShowText(m_score, chain.mode->is_pvp ? ScoreText(chain) : "");
    SetShown(m_fought->GetNode().Parent(), !chain.mode->is_pvp && !m_has_ended);
    SetText(m_fought, chain.currentChainCount);
    SetText(m_wanted, Text::Fill("/ {0}", chain.maxChainCount));
}

void ChainPanel::ShowEarnings(const ChainBattle& chain) const {
    SetShown(m_goods, !chain.mode->is_pvp);
    ShowAmount(*m_gold, chain.earnGold);
    ShowAmount(*m_rune_points, chain.earnRunePoint);

    const bool counts_runes = chain.mode->drops_runes;
    const size_t count = counts_runes ? chain.earnRuneRewards.size() : chain.earnRewards.size();
    // Only the list that fits the mode gets rows; the other is given 0 and hidden with its parent.
    ShowList(*m_wrap, counts_runes ? 0 : count);
    ShowList(*m_rune_wrap, counts_runes ? count : 0);
    // Goes by the rows alone: gold and rune points don't count.
    SetShown(m_nothing_earned, count == 0);
}

void ChainPanel::OnClick_btn_continue() {
    Close();
    BattleScreens::ResumeChainCountdown();
}

void ChainPanel::OnClick_btn_stop() {
    Close();
    // Started as a flow of its own and not on the panel, which has just been closed.
    StartFlow(AskToStop());
}

void ChainPanel::OnClick_btn_confirm() {
    Close();
    if (Chain().active) return;
    if (PreviousPanelType() == GAME_PANEL_TYPE::STAGE_BATTLE) ShowTopBar();
    Chain().Recycle();
}
