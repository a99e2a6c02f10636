#include "battle/screens/result/result_rewards.h"

#include <algorithm>

#include "data/local_game_data.h"
#include "ui/currency.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"
#include "ui/widgets/thumb_rune_wdgt.h"

REGISTER_COMPONENT(ResultRewards);

using GameData::ItemCategory;

namespace {

void Count(std::vector<ItemInfo>& items, const protos::Item& item) {
    const auto same = std::ranges::find(items, item.item_id, &ItemInfo::m_rcode);
    if (same == items.end()) {
        items.emplace_back(item.item_id, item.quantity);
    } else {
        same->m_n_quantity = WrapAdd(same->m_n_quantity, item.quantity);
    }
}

void Count(std::vector<RuneInfo>& runes, const protos::Rune& rune) {
    const auto same = std::ranges::find_if(runes, [&](const RuneInfo& line) {
        return line.m_n_db_no == rune.no && line.m_n_socket_position == rune.sock;
    });
    if (same == runes.end()) {
        runes.push_back({rune.no, 1, rune.sock});
    } else {
        ++same->m_n_quantity;
    }
}

}  // namespace

Spoils Spoils::Of(const protos::InventoryDelta& drops, bool of_rune_dungeon) {
    Spoils spoils;
    for (const protos::Item& item : drops.item_added) {
        const ItemCategory category = ItemInfo(item.item_id, item.quantity).m_category;
        if (category == ItemCategory::GOLD) {
            spoils.gold = WrapAdd(spoils.gold, item.quantity);
        } else if (!of_rune_dungeon) {
            Count(spoils.items, item);
        } else if (category == ItemCategory::P_RUNE) {
            spoils.rune_points = WrapAdd(spoils.rune_points, item.quantity);
        }
    }
    if (of_rune_dungeon) {
        for (const protos::Rune& rune : drops.rune_added) Count(spoils.runes, rune);
    }
    return spoils;
}

void Spoils::AddTo(ChainBattle& chain) const {
    for (const ItemInfo& item : items) {
        if (item.m_n_quantity > 0) chain.AddReward(item);
    }
    for (const RuneInfo& rune : runes) chain.AddReward(rune);
    chain.AddEarnGoods(ItemCategory::GOLD, gold);
    chain.AddEarnGoods(ItemCategory::P_RUNE, rune_points);
}

void ResultRewards::UpdateView(const Spoils& spoils, DungeonPointInfo points) const {
    ShowFirst(m_item_places, static_cast<int>(spoils.items.size()));
    for (size_t i = 0; i < std::min(spoils.items.size(), m_items.size()); ++i)
        m_items[i]->UpdateViewForItem(spoils.items[i]);
    ShowFirst(m_rune_places, static_cast<int>(spoils.runes.size()));
    for (size_t i = 0; i < std::min(spoils.runes.size(), m_runes.size()); ++i) {
        const RuneInfo& rune = spoils.runes[i];
        m_runes[i]->UpdateView(
            {.rune_no = rune.m_n_db_no, .socket = rune.m_n_socket_position, .quantity = rune.m_n_quantity});
    }
    SetShown(m_nothing, spoils.items.empty() && spoils.runes.empty());
    ShowGoods(spoils, points);
}

void ResultRewards::ShowGoods(const Spoils& spoils, DungeonPointInfo points) const {
    const int point_count = spoils.rune_points > 0 ? spoils.rune_points : points.m_n_point_delta;
    SetShown(m_goods, spoils.gold > 0 || point_count > 0);
    SetShown(m_gold_group, spoils.gold > 0);
    SetText(m_gold, SetNumberAddComma(spoils.gold));
    SetShown(m_points_group, point_count > 0);
    SetText(m_points, SetNumberAddComma(point_count));
    if (spoils.rune_points > 0) {
        SetCurrencyIcon(*m_points_icon, GameData::COST_TYPE::P_RUNE);
    } else if (const auto* event = Tables().GetChapterScheduleInfo(points.m_n_schedule_id)) {
        SetCurrencyIconEvent(*m_points_icon, event->m_atlas_name);
    }
}
