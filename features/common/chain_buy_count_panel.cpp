/*
 * Puts a question about a count into a pop-up and gives the answer back when it closes.
 * AskBuyCount opens the panel, UpdateView fills it from the question, and from then on the
 * chooser's on_changed, joined in Init, keeps the total in step with the count.
 */
#include "features/common/chain_buy_count_panel.h"

#include "ui/count_chooser.h"
#include "ui/currency.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/top_bar/common_top_bar_panel.h"

REGISTER_COMPONENT(ChainBuyCountPanel);

namespace {

constexpr UiText HOW_MANY_TO_BUY{3026};
constexpr UiText HOW_MANY_TO_EXCHANGE{3009};

}  // namespace

WhenClosed AskBuyCount(BuyCountQuestion question) {
    return ShowPopUp<ChainBuyCountPanel>(std::move(question));
}

void ChainBuyCountPanel::Init() {
    m_chooser->on_changed.Add(this, [this](int count) { ShowTotal(count); });
}

void ChainBuyCountPanel::UpdateView(const BuyCountQuestion& question) {
    m_n_cost = question.price;
    SetText(m_explanation, question.explanation);
    SetShown(m_note, m_n_cost == 0);
    SetText(m_note, question.is_exchange ? HOW_MANY_TO_EXCHANGE : HOW_MANY_TO_BUY);
    SetShown(m_cost, m_n_cost != 0);
    SetCurrencyIcon(*m_currency, question.currency);
    SetCurrenyLabelColor(*m_total, question.currency);
    m_chooser->Open(question.starts_at_max ? question.max_count : 1, question.max_count);
    ShowTotal(m_chooser->Count());
}

void ChainBuyCountPanel::OnEnableProcess() {
    m_b_enable_topbar = KeepWalletOverShop();
}

void ChainBuyCountPanel::OnDisableProcess() {
    // The flag is cleared as it is read, so the buttons return once, and only if
    // KeepWalletOverShop said true.
    if (std::exchange(m_b_enable_topbar, false)) ReturnPlusButtons();
}

void ChainBuyCountPanel::ShowTotal(int count) const {
    // Widened before the product: 50,000 times 99,999 is 4,999,950,000, too much for an int.
    SetText(m_total, SetNumberAddComma(int64_t{m_n_cost} * count));
}

void ChainBuyCountPanel::OnClick_btn_confirm() {
    Close(m_chooser->Count());
}
