/*
 * Draws a pact as a row of the list, and a term of it as a slot with its count, bar and button.
 * Both are filled from the table rows they are handed and keep no reference to them, so a change
 * shows after the next UpdateView.
 */
#include "features/summons/pact_rows.h"

#include "base/numbers.h"
#include "features/common/pact_rules.h"
#include "features/summons/summon_rules.h"
#include "platform/controls/slider.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(SiPactWdgt);
REGISTER_COMPONENT(PactTermSlot);

using namespace SummonRules;

namespace {

constexpr UiText GIVE{3239};
constexpr UiText COMPLETE{1848};
constexpr UiText LEVEL_UP{2004};
constexpr UiText GO{1500};

UiText ButtonTextOf(const GameData::TermInfo& term) {
    // Tested before the cleared flag, so a gift's button reads the same whether or not the flag is
    // set.
    if (IsGift(term)) return GIVE;
    if (term.m_b_cleared) return COMPLETE;
    return term.m_clear_term == protos::QuestEventID::Q_USER_LEVEL_UP ? LEVEL_UP : GO;
}

}  // namespace

void SiPactWdgt::UpdateView(const GameData::JoPactRow& pact, bool is_selected, TapAction<> on_tapped) {
    m_on_tapped = std::move(on_tapped);
    m_thumb->UpdateViewForChar({.char_id = pact.m_n_char_no, .shows_detail = false});
    m_bar->SetValue(ProgressOf(pact));
    // A progress of 0.125 is 12.5 percent, which rounds half to even and reads 12%.
    SetText(m_percentage, Text::Fill("{0}%", RoundHalfEven(ProgressOf(pact) * 100)));
    SetShown(m_dot, PactWaits(pact));
    SetShown(m_complete, pact.m_b_summoned);
    SetShown(m_selection, is_selected);
}

void PactTermSlot::UpdateView(const GameData::TermInfo& term, int count) {
    SetShown(m_gift, IsGift(term));
    SetShown(m_quest_icon, !IsGift(term));
    // A single item is passed with amount 0, two or more with their number.
    if (IsGift(term)) m_gift->UpdateViewForItem({term.m_gift_rcode, term.m_n_term_value > 1 ? term.m_n_term_value : 0});
    SetText(m_condition, TextKey{LocaleSheet::QUEST_PACT_TEXT, term.m_n_id});

    // A gift counts as one step however many items it takes: 0/1, then 1/1 once received. A deed
    // with goal 10 and count 7 reads 7/10 and fills the bar to 0.7. A received deed shows its full
    // goal, whatever the count says.
    const int goal = IsGift(term) ? 1 : term.m_n_term_value;
    const int done = term.m_b_received ? goal : IsGift(term) ? 0 : count;
    SetText(m_count, Text::Fill("{0}/{1}", done, goal));
    // The cast keeps the division from dropping the fraction, and a goal of 0 gives a full bar
    // instead of a division by zero.
    m_bar->SetValue(goal > 0 ? static_cast<float>(done) / goal : 1);

    SetShown(m_complete, term.m_b_received);
    SetShown(m_button, !term.m_b_received);
    SetText(m_button_label, ButtonTextOf(term));
    SetShown(m_dot, term.m_b_cleared);
}
