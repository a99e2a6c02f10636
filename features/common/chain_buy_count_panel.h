// The choice of how many to buy or to exchange.
#pragma once

#include <string>

#include "base/texts.h"
#include "data/enums.h"
#include "ui/assistant_panel.h"
#include "ui/panels.h"

class CountChooser;

// The title of the question before any purchase, and the question, which names the goods.
inline constexpr UiText PURCHASE_TITLE{1866};
inline constexpr UiText REALLY_BUY{2070};
// What else may be said of a purchase.
inline constexpr UiText PURCHASED{1544};
inline constexpr UiText CANNOT_BUY{1868};
inline constexpr UiText SOLD_OUT{2671};

struct BuyCountQuestion {
    std::string explanation;
    int max_count = 1;
    // Of one. With 0 a note stands in place of the total.
    int price = 0;
    GameData::COST_TYPE currency{};
    bool starts_at_max = false;
    // That note speaks of an exchange, not of a purchase.
    bool is_exchange = false;
};

// Gives the count, or 0 when the player has cancelled.
WhenClosed AskBuyCount(BuyCountQuestion question);

// A count between 1 and the most, with its total price. Checking and buying are the asker's work.
class ChainBuyCountPanel : public AssistantPanel {
public:
    COMPONENT(ChainBuyCountPanel, AssistantPanel);

    void UpdateView(const BuyCountQuestion& question);

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override;
    void ShowTotal(int count) const;

    HANDLER(OnClick_btn_confirm)();
    HANDLER(OnClick_btn_cancel)() { Close(); }

    Ref<Label> NODE(m_explanation, "lbl_explanation");
    Ref<CountChooser> NODE(m_chooser, "grp_count");
    Ref<Label> NODE(m_note, "lbl_noti");
    Ref<Node> NODE(m_cost, "grp_cost");
    Ref<Sprite> NODE(m_currency, "spr_cost");
    Ref<Label> NODE(m_total, "lbl_cost");

    int m_n_cost = 0;
};
