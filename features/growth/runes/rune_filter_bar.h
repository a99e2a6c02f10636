// The menus over a list of runes. The styles :rune_signs, :rune_orders and :rune_sockets bring them.
#pragma once

#include <functional>

#include "features/growth/runes/rune_rules.h"
#include "ui/assistant_widget.h"

class SortDropDown;

// Keeps the player's choice of sign, order and, where it has that menu, socket.
class RuneFilterBar : public AssistantWidget {
public:
    COMPONENT(RuneFilterBar, AssistantWidget);

    const RuneFilter& Filter() const { return m_filter; }
    // Takes another choice without telling of it.
    void Show(RuneFilter filter);
    void ShowSign(GameData::RuneCategory sign);
    // Greys out every sign but one. ALL always stays.
    void OfferOnly(GameData::RuneCategory sign);

    // The player has made a choice that differs from the last.
    std::function<void()> on_changed;

private:
    void Init() override;
    template <class Value>
    void Change(Value& choice, Value chosen);

    Ref<SortDropDown> NODE(m_signs, "grp_signs");
    Ref<SortDropDown> NODE(m_orders, "grp_orders");
    Ref<SortDropDown> OPTIONAL_NODE(m_sockets, "grp_sockets");

    RuneFilter m_filter;
};
