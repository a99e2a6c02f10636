/*
 * Sells inventory room for characters or runes in whole steps, paid with diamonds. The content
 * picks a set of figures from the profile and the constants table, and the numbers shown are
 * worked out anew from these and the slider's position, so the choice is stored nowhere but in the
 * slider. Confirming checks the choice and then the wallet before the purchase is requested.
 */
#include "features/growth/inventory/inven_plus_panel.h"

#include "base/numbers.h"
#include "data/local_game_data.h"
#include "features/growth/door.h"
#include "net/goods/item_requests.h"
#include "platform/controls/slider.h"
#include "state/remote_save_data.h"
#include "ui/currency.h"
#include "ui/game_texts.h"
#include "ui/hooks.h"
#include "ui/screen.h"

REGISTER_COMPONENT(InvenPlusPanel);

FILL_HOOK(UiHooks::open_room_expansion, Growth::BuyRoom);

namespace {

constexpr UiText CHARACTERS_TITLE{3132};
constexpr UiText RUNES_TITLE{3149};
constexpr UiText MORE_CHARACTERS{3133};
constexpr UiText MORE_RUNES{3165};
constexpr UiText NOTHING_CHOSEN{3170};

}  // namespace

void Growth::BuyRoom(GameData::ContentsType room) {
    ShowPopUp<InvenPlusPanel>(room);
}

int InvenPlusPanel::Offer::StepsLeft() const {
    // The division rounds down, so a rest smaller than a step is not on offer: capacity 95, limit
    // 100 and step 10 give 0. A capacity above the limit also gives 0, and the test of the step
    // size keeps the division from a zero.
    return step_size > 0 ? std::max(limit - capacity, 0) / step_size : 0;
}

InvenPlusPanel::Offer InvenPlusPanel::PresentOffer() const {
    const GameData::JoConstDataRow& constants = Tables().ConstData();
    if (IsForCharacters()) {
        return {Player().profile().m_n_total_char_inven_count, constants.m_n_gate_inventory_soft_limit,
                constants.m_n_gate_inventory_add, constants.m_n_gate_inventory_dia};
    }
    return {Player().profile().m_n_total_rune_inven_count, constants.m_n_rune_inventory_soft_limit,
            constants.m_n_rune_inventory_add, constants.m_n_rune_inventory_dia};
}

void InvenPlusPanel::UpdateView(GameData::ContentsType room) {
    m_contents_type = room;
    const Offer offer = PresentOffer();
    SetText(m_title, IsForCharacters() ? CHARACTERS_TITLE : RUNES_TITLE);
    SetText(m_limit, offer.limit);
    SetCurrencyIcon(*m_cost_icon, GameData::COST_TYPE::DIA);
    // One position more than there are steps, since choosing none is a position too.
    m_slider->SetPositions(offer.StepsLeft() + 1);
    // Starts at one step: with 5 left, 1/5 is the second of 6 positions. With none left the
    // divisor becomes 1, and ChosenSteps still gives 0.
    m_slider->SetValue(1.0f / std::max(offer.StepsLeft(), 1));
    ShowChoice();
}

int InvenPlusPanel::ChosenSteps() const {
    // Rounded, not cut off, because a fraction such as 3/5 is inexact as a float and could lose a
    // step.
    return RoundHalfEven(m_slider->Value() * PresentOffer().StepsLeft());
}

void InvenPlusPanel::ShowChoice() const {
    const Offer offer = PresentOffer();
    const int added = ChosenSteps() * offer.step_size;
    SetText(m_contents, (IsForCharacters() ? MORE_CHARACTERS : MORE_RUNES)(added));
    SetText(m_added, added);
    SetText(m_capacity, offer.capacity + added);
    SetText(m_cost, SetNumberAddComma(ChosenSteps() * offer.step_price));
}

Routine InvenPlusPanel::OnClick_btn_confirm() {
    const int steps = ChosenSteps();
    // Tested before the wallet, since a cost of 0 would pass that test and request an empty
    // purchase.
    if (steps == 0) {
        Dialog::Tell(NOTHING_CHOSEN);
    } else if (Player().wallet().diamondTotal() < steps * PresentOffer().step_price) {
        Dialog::OfferDiamonds();
    } else if (co_await Busy(ReqInvenBuy(m_contents_type, steps))) {
        // Reached only when the request yields true; otherwise the panel stays open.
        Close();
    }
}
