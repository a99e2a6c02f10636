/*
 * Shows the set of buttons that a dialog's record asks for, and fills in a price only where the
 * yes has one.
 */
#include "ui/dialogs/answer_buttons.h"

#include "ui/currency.h"
#include "ui/screen.h"

REGISTER_COMPONENT(AnswerButtons);

void AnswerButtons::UpdateView(const DialogParam& param) const {
    const bool has_price = param.buttons == BTN_TYPE::COST_YES_NO;
    SetShown(m_ok, param.buttons == BTN_TYPE::OK);
    SetShown(m_settings, param.buttons == BTN_TYPE::SETTING);
    // COST_YES_NO and COUNT have no group of their own and share this one.
    SetShown(m_yes_no, param.buttons != BTN_TYPE::OK && param.buttons != BTN_TYPE::SETTING);
    SetShown(m_price, has_price);
    if (!has_price) return;
    SetText(m_cost, param.cost);
    SetCurrenyLabelColor(*m_cost, param.cost_type);
    SetCurrencyIcon(*m_cost_icon, param.cost_type);
}
