// The row of buttons along the lobby's bottom edge.
#pragma once

#include "core/view_timer.h"
#include "features/lobby/content_button.h"
#include "features/lobby/sub_group.h"
#include "ui/assistant_widget.h"

// What the player does between battles: party, bag, summons, shops, quests and guild. It counts down to the limited
// shop's next offers, also while the lobby is hidden.
class LobbyDockPane : public AssistantWidget {
public:
    COMPONENT(LobbyDockPane, AssistantWidget);

    // Has to be called again when a condition changes, since the timer renews nothing but the
    // shop's clocks and its red dot.
    void UpdateView();
    // OnDisableProcess does not stop this timer. The red dot for new offers depends on it running
    // on while the pane is hidden.
    void StartTimers() const { m_shop_timer.Start(); }

private:
    using enum GameData::ContentsType;

    // Closes the groups on hiding, so that none is still open when the lobby comes back.
    void OnDisableProcess() override { FoldGroups(); }

    void FoldGroups() const;
    void GoTo(GameData::ContentsType content) const;
    void UpdateLimitShopTime();

    HANDLER(OnClick_btn_team_edit)() { GoTo(GATE); }
    // Unfolds the group without going anywhere. The four handlers below, from INVENTORY to
    // INVENTORY_COMBINE, go through GoTo and so fold it again.
    HANDLER(OnClick_btn_inventory)() { m_bag_group->Unfold(); }
    HANDLER(OnClick_btn_material)() { GoTo(INVENTORY); }
    HANDLER(OnClick_btn_artifact)() { GoTo(INVENTORY_ARTI); }
    HANDLER(OnClick_btn_rune)() { GoTo(INVENTORY_RUNE); }
    HANDLER(OnClick_btn_combine)() { GoTo(INVENTORY_COMBINE); }
    HANDLER(OnClick_btn_gacha)() { m_summon_group->Unfold(); }
    HANDLER(OnClick_btn_summons)() { GoTo(GACHA_CHAR); }
    HANDLER(OnClick_btn_wpn_summons)() { GoTo(GACHA_ARTI_WPN); }
    HANDLER(OnClick_btn_arm_summons)() { GoTo(GACHA_ARTI_ARM); }
    // GACHA_SELECT is not among the contents combined for m_summons, so its condition does not
    // show on that button.
    HANDLER(OnClick_btn_select_summons)() { GoTo(GACHA_SELECT); }
    HANDLER(OnClick_btn_shop)() { m_shop_group->Unfold(); }
    HANDLER(OnClick_btn_contents)() { GoTo(SHOP); }
    HANDLER(OnClick_btn_dia)() { GoTo(DIA_SHOP); }
    HANDLER(OnClick_btn_limited)() { GoTo(LIMIT_SHOP); }
    HANDLER(OnClick_btn_quest)();
    HANDLER(OnClick_btn_guild)();

    Ref<ContentButton> NODE(m_bag, "btn_inventory");
    Ref<ContentButton> NODE(m_combine, "btn_combine");
    Ref<ContentButton> NODE(m_summons, "btn_gacha");
    Ref<ContentButton> NODE(m_char_summons, "btn_summons");
    Ref<ContentButton> NODE(m_shops, "btn_shop");
    Ref<ContentButton> NODE(m_limit_shop, "btn_limited");
    Ref<ContentButton> NODE(m_quests, "btn_quest");
    Ref<ContentButton> NODE(m_guild, "btn_guild");

    Ref<SubGroup> NODE(m_bag_group, "grp_inventory_open");
    Ref<SubGroup> NODE(m_summon_group, "grp_gacha_open");
    Ref<SubGroup> NODE(m_shop_group, "grp_shop_open");
    // Both labels get the same remaining time: one sits on the shop button, the other on the
    // limited shop's own button.
    Ref<Label> NODE(m_folded_shop_time, "btn_shop/grp_time/lbl_time");
    Ref<Label> NODE(m_unfolded_shop_time, "btn_limited/grp_time/lbl_time");

    ViewTimer m_shop_timer{1, this, &LobbyDockPane::UpdateLimitShopTime};
    // The default value means that no offers have been counted down to yet. UpdateLimitShopTime
    // compares with it to keep the first tick from raising the red dot.
    DateTime m_next_offers;
};
