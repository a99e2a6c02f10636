/*
 * Shows the most used characters by class, straight from the lists in the player's state.
 * UpdateView selects the first tab and draws it, and later tab changes reach ShowClass through the
 * toggle handler. ShowClass fills the slots, or shows a notice when the class has no entries.
 */
#include "features/arena/most_char_panel.h"

#include <algorithm>
#include <array>
#include <cstdlib>

#include "base/numbers.h"
#include "features/growth/door.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(MostCharSlot);
REGISTER_COMPONENT(MostCharPanel);

namespace {

constexpr UiText TITLE{2101};
constexpr UiText NO_STATISTICS{2103};
constexpr UiText NONE_OF_CLASS{2520};

// In the order of the tabs.
std::array<const std::vector<MostUsedData>*, 3> ClassLists() {
    const Arena& arena = Player().m_arena;
    // Pointers spare a copy of the lists. Their order is tied to the tab numbers 0, 1 and 2.
    return {&arena.m_l_most_dealer_data, &arena.m_l_most_tanker_data, &arena.m_l_most_supporter_data};
}

bool HasData() {
    return !std::ranges::all_of(ClassLists(), &std::vector<MostUsedData>::empty);
}

}  // namespace

void MostCharSlot::UpdateView(const MostUsedData& use) {
    m_char_no = use.n_char_no;
    SetText(m_name, TextKey{LocaleSheet::CHAR_ALLY_NAME, m_char_no});
    SetAtlasToSpriteForChar(*m_picture, GameData::SpriteType::CHAR_ILLUST_S, m_char_no);
    SetText(m_share, Text::Fill("{0}%", RoundDown(use.n_percent)));
    SetShown(m_new, use.b_new_char);
    // A newcomer has no earlier place to compare with, and a change of 0 has nothing to show.
    SetShown(m_movement, !use.b_new_char && use.n_rank_delta != 0);

    const Color color = use.n_rank_delta > 0 ? ColorPreset::rank_up : ColorPreset::rank_down;
    m_arrow->SetColor(color);
    // The arrow and its colour tell the direction, so the number loses its sign: -2 gives a
    // flipped arrow and "2".
    m_arrow->SetFlippedVertically(use.n_rank_delta < 0);
    SetText(m_places, std::abs(use.n_rank_delta));
    m_places->SetColor(color);
}

void MostCharSlot::OnClick_btn_char() {
    Growth::ShowCharacter(m_char_no);
}

std::string MostCharPanel::GetPanelTitle() const {
    return TITLE;
}

void MostCharPanel::UpdateView() {
    // Set silently so that the handler doesn't draw as well; the first class is drawn once, below.
    for (Toggle* tab : m_tabs) tab->SetSilently(false);
    // With no data at all no tab is selected, and the notice speaks for all three classes.
    m_tabs.front()->SetSilently(HasData());
    ShowClass(0);
}

void MostCharPanel::ShowClass(int tab) {
    const std::vector<MostUsedData>& list = *ClassLists().at(tab);
    // Limited by both sizes, so a long list doesn't run past the slots nor a short one past its
    // own end.
    const int count = static_cast<int>(std::min(list.size(), m_slots.size()));
    ShowFirst(m_slots, count);
    for (int i = 0; i < count; ++i) m_slots[i]->UpdateView(list[i]);
    SetShown(m_notice, list.empty());
    SetText(m_notice, HasData() ? NONE_OF_CLASS : NO_STATISTICS);
}

void MostCharPanel::OnToggle_rdb_class_(int tab, bool on) {
    // The tab that goes off is ignored, as the one that comes on draws the new list.
    if (on) ShowClass(tab);
}
