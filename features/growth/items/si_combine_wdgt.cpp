/*
 * Shows one recipe at a chosen count and carries out the combining. UpdateView stores the recipe
 * and its limit, which the cost display, the checks and the request then read, so it has to run
 * before them. A change of the count goes to the CombinePanel and redraws the costs. A click
 * checks the limit and the room for the result, sends the request, plays the flights and the
 * effect, and only then shows the reward.
 */
#include "features/growth/items/si_combine_wdgt.h"

#include "features/common/item_name.h"
#include "features/growth/items/combine_panel.h"
#include "net/goods/item_requests.h"
#include "platform/tween/node_tween.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/count_chooser.h"
#include "ui/game_texts.h"
#include "ui/rewards.h"
#include "ui/room_checks.h"
#include "ui/screen.h"
#include "ui/widgets/ku_effect.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(SiCombineWdgt);

namespace {

constexpr float EFFECT_SECONDS = 2;
constexpr UiText TOO_LITTLE_GOLD{1827};
constexpr UiText TOO_FEW_MATERIALS{1311};
constexpr UiText OVERFLOW_TITLE{2744};
constexpr UiText WOULD_OVERFLOW{1813};

}  // namespace

void SiCombineWdgt::Init() {
    m_count->on_changed.Add(this, [this](int count) {
        FindPanel<CombinePanel>()->OnCountChanged(m_combine_data.m_n_id, count);
        ShowCosts();
    });
}

void SiCombineWdgt::UpdateView(const GameData::JoItemCombineRow& recipe, int count) {
    // Stored first, since GoldCost and ShowCosts below read the recipe from this member and not
    // from the argument.
    m_combine_data = recipe;
    m_limit = CombineLimitOf(recipe, Player().inventory, Player().wallet().gold(), Tables().ConstData().max_item);
    // The bound is at least 1, so a recipe with a max_count of 0 still shows what one would cost;
    // m_limit.condition is what refuses the click.
    m_count->Open(count, std::max(m_limit.max_count, 1));

    m_result->UpdateViewForItem(recipe.m_result, {.tooltip = recipe.m_group != GameData::CombineGroup::SOULSTONE});
    SetText(m_name, GetItemName(recipe.m_result.m_rcode));
    for (size_t i = 0; i < m_materials.size(); ++i) {
        const bool is_used = i < recipe.m_l_materials.size();
        SetShown(m_materials[i], is_used);
        SetShown(m_crosses[i], !is_used);
        // The quantity is 0 because ShowCosts sets held against needed afterwards.
        if (is_used) m_materials[i]->UpdateViewForItem({recipe.m_l_materials[i].m_rcode, 0});
    }
    ShowCosts();
}

int64_t SiCombineWdgt::GoldCost() const {
    // Widened before multiplying: 50,000 gold times 50,000 is 2,500,000,000, which doesn't fit in
    // 32 bits.
    return int64_t{m_combine_data.m_n_gold_cost} * m_count->Count();
}

void SiCombineWdgt::ShowCosts() const {
    const std::vector<ItemInfo>& materials = m_combine_data.m_l_materials;
    // The need grows with the count: 3 of a material at a count of 4 asks for 12.
    for (size_t i = 0; i < std::min(materials.size(), m_materials.size()); ++i)
        m_materials[i]->SetQuantityInvenHave(materials[i].m_rcode, materials[i].m_n_quantity * m_count->Count());
    SetText(m_cost, SetNumberAddComma(GoldCost()));
    m_cost->SetColor(Player().wallet().gold() < GoldCost() ? ColorPreset::font_red : ColorPreset::cost_gold);
}

bool SiCombineWdgt::CanCombine() const {
    // Worked out in UpdateView, not anew for each count.
    if (m_limit.condition != CombineCondition::NONE) {
        const bool lacks_gold = m_limit.condition == CombineCondition::NOT_ENOUGH_GOLD;
        Dialog::Warn(lacks_gold ? TOO_LITTLE_GOLD : TOO_FEW_MATERIALS);
        return false;
    }
    const ItemInfo& result = m_combine_data.m_result;
    const bool fits = CheckItemCount(result.m_rcode, result.m_n_quantity * m_count->Count()) != HaveType::MAX_EXCEED;
    if (!fits) Dialog::Warn(OVERFLOW_TITLE, WOULD_OVERFLOW);
    return fits;
}

Routine SiCombineWdgt::OnClick_btn_combine() {
    if (!CanCombine()) co_return;
    const auto made = co_await Busy(
        ReqItemCombine(m_combine_data.m_n_id, m_combine_data.m_l_materials, m_count->Count(), GoldCost()));
    // On failure the panel keeps the chosen count, and neither the effect nor a reward is shown.
    if (!made) co_return;
    FindPanel<CombinePanel>()->OnCountChanged(m_combine_data.m_n_id, 1);
    co_await CoAfterCombine();
    ShowRewards(ItemInfo(made->item_id, made->quantity), ReceiveRewardType::ITEM_COMPOSE);
}

// One material after the other flies into the result.
Routine SiCombineWdgt::CoAfterCombine() {
    // Lives in the coroutine's frame, so it lasts through all the waits below and ends with the
    // routine.
    const InputHold hold;
    // The waits add up: two flights of 0.5 seconds and the effect's 2 make 3 seconds before the
    // reward.
    for (size_t i = 0; i < std::min(m_combine_data.m_l_materials.size(), m_flights.size()); ++i) {
        m_flights[i]->Replay();
        co_await Wait::Seconds(m_flights[i]->duration);
    }
    ShowAnew(&m_effect->GetNode());
    m_effect->PlayEffect();
    for (NodeTween* flight : m_flights) flight->StopAtStart();
    co_await Wait::Seconds(EFFECT_SECONDS);
}
