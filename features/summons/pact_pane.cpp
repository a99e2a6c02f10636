/*
 * Lists the pacts, shows the character and terms of the selected one, and lets the player hand in
 * terms and claim the character. m_selected_pact drives it: Select sets it, and Pact looks up the
 * table row behind it. The progress flags live in that row and are changed in place, so
 * UpdateProgress has to run after a change to bring the slots, the claim button and the list up to
 * date.
 */
#include "features/summons/pact_pane.h"

#include <algorithm>

#include "features/common/pact_rules.h"
#include "features/lobby/door.h"
#include "features/summons/pact_rows.h"
#include "features/summons/summon_panel.h"
#include "features/summons/summon_rules.h"
#include "net/progress/quest_requests.h"
#include "state/remote_save_data.h"
#include "ui/pictures.h"
#include "ui/rewards.h"
#include "ui/room_checks.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(PactPane);

using GameData::ContentsType;
using GameData::TermInfo;
using namespace SummonRules;

namespace {

constexpr UiText SUMMON{3382};
constexpr UiText REALLY_CLAIM{3238};
constexpr UiText TOO_FEW_ITEMS{3240};

// How much of a term's deed is done, up to its goal. At the goal the term counts as cleared.
int CountDeed(TermInfo& term) {
    // A gift has no count, and its cleared flag is left as it is.
    if (IsGift(term)) return 0;
    const int64_t count = Player().m_quests.GetMainQuest(term.m_clear_term).m_n_count;
    // With a goal of 10, a count of 7 gives 7, while 12 gives 10 and sets the flag. The term is a
    // reference into the pact's row, so the button's handler finds the flag there later.
    if (count < term.m_n_term_value) return static_cast<int>(count);
    term.m_b_cleared = true;
    return term.m_n_term_value;
}

}  // namespace

void PactPane::Init() {
    m_wrap_pact->Initialize<SiPactWdgt>([this](SiPactWdgt& row, int index) {
        // The tap keeps the id and not the index, so it still means the same pact if m_pact_ids is
        // filled anew.
        const int id = m_pact_ids[index];
        row.UpdateView(*Tables().GetPactRow(id), id == m_selected_pact, [this, id] { Select(id); });
    });
}

void PactPane::UpdateView() {
    m_pact_ids = ListedPacts();
    // Keeps the selection if that pact is still listed, and otherwise falls back to the first. The
    // list must not be empty, or at() below throws.
    const auto kept = std::ranges::find(m_pact_ids, m_selected_pact);
    const int index = kept == m_pact_ids.end() ? 0 : static_cast<int>(kept - m_pact_ids.begin());
    m_wrap_pact->Refresh(m_pact_ids.size(), true);
    // Refresh comes before the new selection is set. The Redraw at the end of UpdateProgress is
    // what lets the rows compare themselves with it.
    Select(m_pact_ids.at(index));
    m_wrap_pact->SpringToWdgtIndex(index);
}

void PactPane::Select(int pact_id) {
    m_selected_pact = pact_id;
    UpdateLeftInfoForPact();
    UpdateProgress();
}

void PactPane::UpdateLeftInfoForPact() {
    const GameData::JoCharAllyMasterRow& character = *Tables().GetCharAllyData(Pact().m_n_char_no);
    Screen().ShowFigure(character.id);
    SetText(m_name, TextKey{LocaleSheet::CHAR_ALLY_NAME, character.id});
    m_rarity->SetSpriteName(GetRaritySpriteName(character.rarity));
    m_class->SetSpriteName(GetClassBlurSpriteName(character.class_type));
}

void PactPane::UpdateProgress() {
    std::vector<TermInfo>& terms = Pact().m_l_terms;
    ShowFirst(m_terms, static_cast<int>(terms.size()));
    // Terms beyond the number of slots are not drawn or counted. The slot gets the term by
    // reference, so it sees the cleared flag that CountDeed sets in the same call.
    for (size_t i = 0; i < std::min(terms.size(), m_terms.size()); ++i)
        m_terms[i]->UpdateView(terms[i], CountDeed(terms[i]));
    SetButtonState(*m_claim, CanClaimPact(Pact()));
    m_wrap_pact->Redraw();
}

GameData::JoPactRow& PactPane::Pact() const {
    return *Tables().GetPactRow(m_selected_pact);
}

Routine PactPane::OnClick_btn_contents(int term_index) {
    // A copy, as the routine may wait below while the row is changed.
    const TermInfo term = Pact().m_l_terms.at(term_index);
    if (term.m_b_received) co_return;
    // Gifts come first: their cleared flag does not decide whether they can be handed in.
    if (IsGift(term)) {
        co_await CoGive(term_index);
    } else if (term.m_b_cleared) {
        co_await CoComplete(term_index, ReqPactComplete(m_selected_pact, term.m_n_id));
    } else {
        GoToContentOf(term.m_goto);
    }
}

Routine PactPane::CoGive(int term_index) {
    const TermInfo term = Pact().m_l_terms.at(term_index);
    const ItemInfo gift(term.m_gift_rcode, term.m_n_term_value);
    if (!co_await ShowRewards(gift, ReceiveRewardType::PACT_ITEM_GIVE)) co_return;
    // Read after the player has agreed, so that the comparison uses the amount held at that
    // moment. For a gift of 3, holding 2 ends in the notice and holding 3 sends the request.
    const int64_t held = Player().HeldAmount(gift.m_rcode);
    if (held >= gift.m_n_quantity) {
        co_await CoComplete(term_index, ReqPactComplete(m_selected_pact, term.m_n_id, gift, static_cast<int>(held)));
        co_return;
    }
    Dialog::Tell(NOTICE_TITLE, TOO_FEW_ITEMS);
    // Takes the dot off the slot's button. CountDeed doesn't touch the flag of a gift, so the
    // redraw leaves it off.
    Pact().m_l_terms.at(term_index).m_b_cleared = false;
    UpdateProgress();
}

Routine PactPane::CoComplete(int term_index, Request<> request) {
    // The term is marked as received after the request has succeeded; a failure leaves the row and
    // the slots as they were.
    if (!co_await Busy(request)) co_return;
    Pact().m_l_terms.at(term_index).m_b_received = true;
    UpdateProgress();
}

void PactPane::GoToContentOf(ContentsType content) {
    if (content == ContentsType::EVENT_DUNGEON) {
        Dialog::TellNotReady();
    } else if (Lobby::CheckContents(content)) {
        // The content is captured by value, because the action may run after this call has
        // returned.
        Screen().LeaveFor([content] { Lobby::Route(content); });
    }
}

Routine PactPane::OnClick_btn_pact() {
    // Room for one character is checked before the question, so the player isn't asked about a
    // claim that can't be taken in.
    if (CheckMaxCharCountPopup(1) != InventoryUsage::ENOUGH) co_return;
    if (!co_await Dialog::Ask(SUMMON, REALLY_CLAIM)) co_return;
    if (!co_await Busy(ReqPactReward(m_selected_pact))) co_return;
    co_await Screen().CoReveal(Prizes::Character(Pact().m_n_char_no), true, false);
}

void PactPane::OnClick_btn_pact_result() {
    Screen().ExitResultState();
}

void PactPane::OnClick_btn_char_info() {
    Screen().Reveal().Figures().ShowCharInfo(Pact().m_n_char_no);
}
