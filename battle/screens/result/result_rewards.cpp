/*
 * Turns the drops of a battle into counted lists and shows them. Spoils::Of sorts the drops, AddTo
 * adds them to the running series, and ResultRewards fills its places from such a Spoils, with
 * gold and points in a row below. Runes past the last place aren't shown, but AddTo still counts
 * them.
 */
#include "battle/screens/result/result_rewards.h"

#include <algorithm>
#include <ranges>

#include "data/local_game_data.h"
#include "ui/currency.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"
#include "ui/widgets/thumb_rune_wdgt.h"

REGISTER_COMPONENT(ResultRewards);

using GameData::ItemCategory;

Spoils Spoils::Of(const protos::InventoryDelta& drops, bool only_runes) {
    Spoils spoils;
    // Companions come first, as there may be more drops than places.
    for (const protos::InventoryDelta::Summon& joined : drops.char_added) {
        if (!only_runes) AddEarned({ItemCategory::CHAR, Text::Format(joined.char_no), 1}, spoils.items);
    }
    for (const protos::Item& item : drops.item_added) {
        const ItemInfo drop(item.item_id, item.quantity);
        if (drop.m_category == ItemCategory::GOLD) {
            // Gold is summed apart in both cases and takes no place among the items.
            spoils.gold = WrapAdd(spoils.gold, item.quantity);
        } else if (!only_runes) {
            AddEarned(drop, spoils.items);
        } else if (drop.m_category == ItemCategory::P_RUNE) {
            // Reached only with only_runes. Otherwise rune points are items like others, and this
            // sum stays 0.
            spoils.rune_points = WrapAdd(spoils.rune_points, item.quantity);
        }
    }
    if (only_runes) {
        for (const protos::Rune& rune : drops.rune_added) AddEarned({rune.no, 1, rune.sock}, spoils.runes);
    }
    return spoils;
}

void Spoils::AddTo(ChainBattle& chain) const {
    for (const ItemInfo& item : items) {
        // Items with a quantity of 0 or less don't reach the series' list.
        if (item.m_n_quantity > 0) chain.AddReward(item);
    }
    for (const RuneInfo& rune : runes) chain.AddReward(rune);
    chain.AddEarnGoods(ItemCategory::GOLD, gold);
    chain.AddEarnGoods(ItemCategory::P_RUNE, rune_points);
}

void ResultRewards::UpdateView(const Spoils& spoils, DungeonPointInfo points) const {
    ShowItems(m_items, spoils.items);
    // Both lists are bound to the same nodes: this one shows or hides the places, the other fills
    // them.
    ShowFirst(m_rune_places, static_cast<int>(spoils.runes.size()));
    for (size_t i = 0; i < std::min(spoils.runes.size(), m_runes.size()); ++i) {
        const RuneInfo& rune = spoils.runes[i];
        m_runes[i]->UpdateView(
            {.rune_no = rune.m_n_db_no, .socket = rune.m_n_socket_position, .quantity = rune.m_n_quantity});
    }
    // Gold and points don't count here, so a battle that gave only gold shows the note with the
    // gold below it.
    SetShown(m_nothing, spoils.items.empty() && spoils.runes.empty());
    ShowGoods(spoils, points);
}

void ResultRewards::ShowGoods(const Spoils& spoils, DungeonPointInfo points) const {
    // The event's points are mostly among the items.
    const auto shown = spoils.items | std::views::take(m_items.size());
    // Only items that have a place are searched. Event points past the last place would otherwise
    // be shown nowhere.
    const bool is_told = std::ranges::count(shown, ItemCategory::P_EVENT_1, &ItemInfo::m_category) > 0;
    const int event_points = is_told ? 0 : points.m_n_point_delta;
    // The row has room for one kind, and rune points go first: 30 of them hide 12 event points,
    // and without them the 12 are shown.
    const int point_count = spoils.rune_points > 0 ? spoils.rune_points : event_points;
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
