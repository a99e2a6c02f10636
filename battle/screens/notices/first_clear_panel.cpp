/*
 * Fills the pop-up with the reward of a first clear and closes the gap when no experience comes
 * with it.
 */
#include "battle/screens/notices/first_clear_panel.h"

#include "data/local_game_data.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(FirstClearPanel);

namespace {

constexpr UiText EXP_GAINED{2351};
// Where reward and button stand without a line of experience between them.
constexpr float MOVE_INFO_POS_Y = -58;
constexpr float MOVE_CONFIRM_POS_Y = -280;

}  // namespace

void FirstClearPanel::UpdateView(const ItemInfo& reward, int n_exp) const {
    const bool has_exp = n_exp != 0;
    SetShown(m_exp_group, has_exp);
    SetText(m_exp, EXP_GAINED(n_exp));
    m_reward->SetLocalPosition({0, has_exp ? 0 : MOVE_INFO_POS_Y, 0});
    // With 0 experience the button stands at -280 and the reward at -58; with 50, say, both take
    // their usual places.
    m_confirm->SetLocalPosition({0, has_exp ? m_f_origin_confirm_y : MOVE_CONFIRM_POS_Y, 0});
    m_thumb->UpdateViewForItem(reward);
    // A quantity of 0 stands for no number: a character never shows one, nor does a single item.
    if (reward.m_category == GameData::ItemCategory::CHAR || reward.m_n_quantity < 2) m_thumb->SetQuantity(0);
}

void FirstClearPanel::Init() {
    // Read once from the layout, before UpdateView moves the button; read later, it might be the
    // moved place.
    m_f_origin_confirm_y = m_confirm->LocalPosition().y;
}

void FirstClearPanel::OnEnableProcess() {
    KUCamera::ClearIgnoreAllEvents();
}
