/*
 * Builds recycling orders from characters, artifact stacks and runes, and adds up what they bring.
 * The Of functions reduce each thing to a RecycleInfo, which the counting and the points then
 * treat alike. The ByRarity functions collect candidates for the RecyclePanel, where the player
 * chooses; RecycleCharacters skips that step and goes straight to Recycle, which opens the loading
 * panel.
 */
#include "features/growth/recycling/recycling.h"

#include "data/local_game_data.h"
#include "features/growth/door.h"
#include "features/growth/recycling/recycle_loading_panel.h"
#include "features/growth/recycling/recycle_panel.h"
#include "features/growth/runes/rune_rules.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "ui/panels.h"
#include "ui/room_checks.h"

using GameData::ContentsType;
using GameData::COST_TYPE;

// The count isn't set here, so it keeps its default of 1: an instance goes as a whole.
RecycleInfo RecycleInfo::Of(const CharInfo& character) {
    return {.m_rarity = character.m_rarity,
            .m_n_inst_id = character.m_n_inst_id,
            .m_n_point = GetCharRecyclePoint(character)};
}

RecycleInfo RecycleInfo::Of(const Own::Rune& rune) {
    const auto* row = Tables().GetRuneRecycleInfo(rune.m_rarity);
    // A rarity without a row in the table brings 0 points, and the rune still goes into the order.
    return {.m_rarity = rune.m_rarity, .m_n_inst_id = rune.m_n_inst_id, .m_n_point = row ? row->rune_point_profit : 0};
}

// Quantity and count are both the full stack, so nothing of it is held back.
RecycleInfo RecycleInfo::Of(const InvenItemInfo& stack) {
    const auto* row = Tables().GetArtiRecycleRow(stack.m_rarity);
    return {.m_rarity = stack.m_rarity,
            .m_rcode = stack.m_item_info.m_rcode,
            .m_n_quantity = stack.m_item_info.m_n_quantity,
            .m_n_count = stack.m_item_info.m_n_quantity,
            .m_n_point = row ? row->m_n_arti_profit : 0};
}

int RecycleOrder::CountOf(GameData::Rarity rarity) const {
    int count = 0;
    for (const RecycleInfo& entry : entries) count += entry.m_rarity == rarity ? entry.m_n_count : 0;
    return count;
}

int RecycleOrder::Count() const {
    int count = 0;
    for (const RecycleInfo& entry : entries) count += entry.m_n_count;
    return count;
}

int RecycleOrder::Points() const {
    int points = 0;
    // Points are per piece: a stack of 3 at 20 points and a rune-like single entry at 50 would
    // give 3 * 20 + 1 * 50 = 110.
    for (const RecycleInfo& entry : entries) points += entry.m_n_count * entry.m_n_point;
    return points;
}

COST_TYPE RecycleOrder::Currency() const {
    return ByKind(COST_TYPE::P_CHAR, COST_TYPE::P_ARTI, COST_TYPE::P_RUNE);
}

void Recycle(RecycleOrder order) {
    ShowPopUp<RecycleLoadingPanel>(std::move(order));
}

void Growth::RecycleCharacters(const std::vector<int64_t>& inst_ids, std::function<void()> on_recycled) {
    RecycleOrder order{.content = ContentsType::GATE, .on_end = std::move(on_recycled)};
    for (const int64_t id : inst_ids) {
        // An id that is no longer in the roster is skipped. Whether a character is busy or in a
        // party isn't checked here, unlike in RecycleCharactersByRarity.
        if (const CharRef character = Player().roster.Find(id)) order.entries.push_back(RecycleInfo::Of(*character));
    }
    Recycle(std::move(order));
}

void Growth::RecycleCharactersByRarity(std::function<void()> on_recycled) {
    RecycleOrder candidates{.content = ContentsType::GATE, .on_end = std::move(on_recycled)};
    for (const CharRef& character : Player().roster.GetCharInfos(GameData::CharType::NORMAL)) {
        // Characters that are busy or in a party never become candidates, so no tick can choose
        // them.
        if (!character->CheckCharBusy(true) && !character->IsInParty())
            candidates.entries.push_back(RecycleInfo::Of(*character));
    }
    ShowPopUp<RecyclePanel>(std::move(candidates));
}

void RecycleArtifactsByRarity(GameData::ItemCategory category, std::function<void()> on_end) {
    RecycleOrder candidates{.content = ContentsType::INVENTORY_ARTI, .on_end = std::move(on_end)};
    for (const ItemRef& stack : Player().inventory.m_l_inven_items) {
        // Just one category is offered at a time; the rarity is left to the panel.
        if (stack->m_item_info.m_category == category) candidates.entries.push_back(RecycleInfo::Of(*stack));
    }
    ShowPopUp<RecyclePanel>(std::move(candidates));
}

void RecycleRunesByRarity(const std::vector<RuneRef>& listed, std::function<void()> on_end) {
    RecycleOrder candidates{.content = ContentsType::INVENTORY_RUNE, .on_end = std::move(on_end)};
    for (const RuneRef& rune : listed) {
        // Works on the caller's list and not on all runes, so whatever the caller left out stays
        // out.
        if (IsSpare(*rune)) candidates.entries.push_back(RecycleInfo::Of(*rune));
    }
    ShowPopUp<RecyclePanel>(std::move(candidates));
}
