/*
 * Lists recipes in two tabs and keeps at most one row's count above one. ShowTab forgets the last
 * count and has ListRecipes filter the table into m_recipes, from which DrawRow fills the rows.
 * Rows report through OnCountChanged, which remembers the newest recipe and redraws the one before
 * it. When the screen is uncovered, the list is rebuilt with the tab and the count kept, since
 * amounts held may have changed.
 */
#include "features/growth/items/combine_panel.h"

#include "data/local_game_data.h"
#include "features/growth/door.h"
#include "features/growth/items/si_combine_wdgt.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(CombinePanel);

using GameData::CombineGroup;
using GameData::JoItemCombineRow;

namespace {

constexpr UiText TITLE{1017};
constexpr UiText NO_RECIPES{3204};
constexpr UiText NO_SOUL_STONES{3378};

// Each tab shuts out the other's group, so a recipe of any further group can appear in both. On
// the soul stone tab a single held material is enough, even if it is too few to make anything.
bool IsListed(const JoItemCombineRow& recipe, CombineGroup tab) {
    if (tab == CombineGroup::COMBINE) return recipe.m_group != CombineGroup::SOULSTONE;
    const auto is_held = [](const ItemInfo& item) { return Player().inventory.GetInvenItemAmount(item.m_rcode) > 0; };
    return recipe.m_group != CombineGroup::COMBINE && std::ranges::any_of(recipe.m_l_materials, is_held);
}

}  // namespace

void Growth::OpenCombine() {
    ShowScreen<CombinePanel>();
}

void CombinePanel::Init() {
    AddPreLoadAtlasList(GameData::SpriteType::ITEM);
    m_list->Initialize<SiCombineWdgt>(std::bind_front(&CombinePanel::DrawRow, this));
}

std::string CombinePanel::GetPanelTitle() const {
    return TITLE;
}

void CombinePanel::OnToggle_rdb_combine(bool on) {
    if (on) ShowTab(CombineGroup::COMBINE);
}

void CombinePanel::OnToggle_rdb_soulstone(bool on) {
    if (on) ShowTab(CombineGroup::SOULSTONE);
}

void CombinePanel::ShowTab(CombineGroup group) {
    m_group = group;
    // With no recipe counted, DrawRow gives every row 1, so the old m_count can stay as it is.
    m_counted_recipe = 0;
    (group == CombineGroup::COMBINE ? m_combine_tab : m_soulstone_tab)->SetSilently(true);
    SetText(m_empty_words, group == CombineGroup::COMBINE ? NO_RECIPES : NO_SOUL_STONES);
    ListRecipes(true);
}

void CombinePanel::ListRecipes(bool to_first_row) {
    m_recipes.clear();
    for (const JoItemCombineRow& recipe : Tables().m_combine.Rows()) {
        if (IsListed(recipe, m_group)) m_recipes.push_back(recipe);
    }
    SetShown(m_soulstone_dot, Player().inventory.m_b_soulstone_noti_mark);
    m_list->Refresh(m_recipes.size(), to_first_row);
}

void CombinePanel::DrawRow(SiCombineWdgt& row, int index) const {
    const JoItemCombineRow& recipe = m_recipes[index];
    row.UpdateView(recipe, recipe.m_n_id == m_counted_recipe ? m_count : 1);
}

void CombinePanel::OnCountChanged(int recipe_id, int count) {
    // If recipe 7 stood at 3 and recipe 9 now goes to 2, before is 7. As 9 is already stored,
    // redrawing the row of 7 gives it 1.
    const int before = std::exchange(m_counted_recipe, recipe_id);
    m_count = count;
    if (before == recipe_id) return;
    // With no earlier recipe, or one no longer listed, the index equals the size of m_recipes.
    // DrawRow must not run for it, so this relies on RowOf finding no row there.
    const auto index =
        static_cast<int>(std::ranges::find(m_recipes, before, &JoItemCombineRow::m_n_id) - m_recipes.begin());
    if (const auto row = m_list->RowOf<SiCombineWdgt>(index)) DrawRow(*row, index);
}
