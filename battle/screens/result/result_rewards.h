// What a stage has dropped.
#pragma once

#include <vector>

#include "battle/view/chain_battle.h"
#include "protocol/deltas.h"
#include "state/game_states.h"
#include "ui/assistant_widget.h"

class Label;
class ThumbBasicWdgt;
class ThumbRuneWdgt;

// Drops, with equal ones counted together in the order in which they first came.
struct Spoils {
    // All but the runes; or only those, gold and rune points.
    static Spoils Of(const protos::InventoryDelta& drops, bool only_runes);
    void AddTo(ChainBattle& chain) const;

    std::vector<ItemInfo> items;
    std::vector<RuneInfo> runes;
    int gold = 0;
    int rune_points = 0;
};

// Up to six items or runes, and below them gold and points.
class ResultRewards : public AssistantWidget {
public:
    COMPONENT(ResultRewards, AssistantWidget);

    void UpdateView(const Spoils& spoils, DungeonPointInfo points) const;

private:
    void ShowGoods(const Spoils& spoils, DungeonPointInfo points) const;

    std::vector<Ref<ThumbBasicWdgt>> NODE(m_items, "grp_item/dummy_thumb_*");
    std::vector<Ref<Node>> NODE(m_rune_places, "dummy_thumb_rune_*");
    std::vector<Ref<ThumbRuneWdgt>> NODE(m_runes, "dummy_thumb_rune_*");
    Ref<Node> NODE(m_nothing, "lbl_noti");
    Ref<Node> NODE(m_goods, "grp_reward_goods");
    Ref<Node> NODE(m_gold_group, "grp_gold");
    Ref<Label> NODE(m_gold, "grp_gold/lbl_amount");
    Ref<Node> NODE(m_points_group, "grp_points");
    Ref<Sprite> NODE(m_points_icon, "grp_points/spr_icon");
    Ref<Label> NODE(m_points, "grp_points/lbl_amount");
};
