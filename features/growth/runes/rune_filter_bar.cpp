/*
 * Keeps a rune filter in step with its menus. A pick in a menu passes through Change, which stores
 * it and calls on_changed if it differs, while Show sets both filter and menus from code without
 * that call.
 */
#include "features/growth/runes/rune_filter_bar.h"

#include "features/common/sort_drop_down.h"
#include "ui/screen.h"

REGISTER_COMPONENT(RuneFilterBar);

using GameData::RuneCategory;

namespace {

// The orders come in pairs, of which the first descends.
RuneSortType OrderOf(SortChoice choice) {
    // Option 1 ascending gives 1 * 2 + 1 = 3, and ChoiceOf turns 3 back into option 1 ascending.
    return static_cast<RuneSortType>(choice.option * 2 + choice.ascending);
}

SortChoice ChoiceOf(RuneSortType order) {
    return {.option = NumberOf(order) / 2, .ascending = NumberOf(order) % 2 != 0};
}

}  // namespace

template <class Value>
void RuneFilterBar::Change(Value& choice, Value chosen) {
    // The exchange stores the choice first, so on_changed already finds it in Filter().
    if (std::exchange(choice, chosen) != chosen) on_changed();
}

void RuneFilterBar::Init() {
    m_signs->on_chosen.Add(this, [this](SortChoice choice) { Change(m_filter.sign, RuneCategory{choice.option}); });
    m_orders->on_chosen.Add(this, [this](SortChoice choice) { Change(m_filter.order, OrderOf(choice)); });
    if (!m_sockets) return;
    m_sockets->on_chosen.Add(this, [this](SortChoice choice) { Change(m_filter.socket, choice.option); });
}

void RuneFilterBar::Show(RuneFilter filter) {
    m_filter = filter;
    m_signs->Show({NumberOf(filter.sign)});
    m_orders->Show(ChoiceOf(filter.order));
    if (m_sockets) m_sockets->Show({filter.socket});
}

void RuneFilterBar::ShowSign(RuneCategory sign) {
    Show({.sign = sign, .order = m_filter.order, .socket = m_filter.socket});
}

void RuneFilterBar::OfferOnly(RuneCategory sign) {
    for (const RuneCategory option : ValuesOf<RuneCategory>()) {
        if (option > RuneCategory::ALL) m_signs->SetAvailable(NumberOf(option), option == sign);
    }
    // A sign that has just been greyed out cannot stay chosen, so it gives way to ALL.
    ShowSign(m_filter.sign == sign ? sign : RuneCategory::ALL);
}
