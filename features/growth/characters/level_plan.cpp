/*
 * Works out how the player's potions are shared out among rows of characters, before any are
 * spent. The plan stores counts per row and kind; levels, experience and gold are derived from
 * them and the tables on each call. A potion chosen for one row is no longer free for another, so
 * the checks compare the sum over all rows with the inventory. Orders() turns the counts into a
 * request.
 */
#include "features/growth/characters/level_plan.h"

#include <algorithm>

#include "base/text.h"
#include "data/local_game_data.h"
#include "features/common/level_cap.h"
#include "state/present.h"
#include "state/remote_save_data.h"

namespace {

// The sum of a column of the potions' table over so many of each kind.
int Total(const std::array<int, POTION_KINDS>& potions, int GameData::JoExpPotionRow::* column) {
    int total = 0;
    for (int kind = 0; kind < POTION_KINDS; ++kind) {
        if (potions[kind] == 0) continue;
        if (const auto* row = Tables().GetExpPotionRow(PotionRcode(kind))) total += potions[kind] * (row->*column);
    }
    return total;
}

}  // namespace

std::string PotionRcode(int kind) {
    // Codes count from 1 while kinds count from 0, so kind 0 has the code that ends in ":1".
    return Text::Fill("{0}:{1}", GameData::ItemCategory::POTION_EXP, kind + 1);
}

int LevelUpInfo::MaxLevel() const {
    return MaxLevelOf(*character);
}

int LevelUpInfo::ProjectedExp() const {
    return character->m_n_exp + Total(potions, &GameData::JoExpPotionRow::m_n_exp_profit);
}

int LevelUpInfo::ProjectedLevel() const {
    // Surplus experience stays in ProjectedExp(), but the level is cut off at the cap, which is
    // what makes IsFull() true.
    return std::min(Tables().FindIndexInCharAccumExp(ProjectedExp(), character->m_rarity), MaxLevel());
}

LevelPlan::LevelPlan(const std::vector<CharRef>& characters) {
    for (const CharRef& character : characters) m_rows.push_back({character});
}

int LevelPlan::Owned(int kind) {
    return Player().inventory.GetInvenItemAmount(PotionRcode(kind));
}

int LevelPlan::Chosen(int kind) const {
    int chosen = 0;
    for (const LevelUpInfo& row : m_rows) chosen += row.potions.at(kind);
    return chosen;
}

bool LevelPlan::HasPotionsLeft() const {
    for (int kind = 0; kind < POTION_KINDS; ++kind) {
        if (Chosen(kind) < Owned(kind)) return true;
    }
    return false;
}

bool LevelPlan::CanAdd(int row, int kind) const {
    return Chosen(kind) < Owned(kind) && !m_rows.at(row).IsFull();
}

int LevelPlan::Cost() const {
    int cost = 0;
    for (const LevelUpInfo& row : m_rows) cost += Total(row.potions, &GameData::JoExpPotionRow::m_n_gold_cost);
    return cost;
}

std::vector<protos::CharExpUpRequest::Param> LevelPlan::Orders() const {
    std::vector<protos::CharExpUpRequest::Param> orders;
    for (const LevelUpInfo& row : m_rows) {
        protos::CharExpUpRequest::Param order{.char_id = row.character->m_n_inst_id};
        for (int kind = 0; kind < POTION_KINDS; ++kind) {
            const int count = row.potions[kind];
            if (count > 0) order.victim.push_back({.item_id = PotionRcode(kind), .quantity = count});
        }
        // A row without potions gives no order, so an empty result means that nothing has been
        // chosen.
        if (!order.victim.empty()) orders.push_back(std::move(order));
    }
    return orders;
}

bool LevelPlan::Jump(int row, Goal goal) {
    LevelUpInfo& info = m_rows.at(row);
    if (info.IsFull()) return false;
    // The potions already chosen count here: a row that is projected at level 11 aims at 12,
    // whatever its level is now.
    const int level = goal == Goal::MAX_LEVEL ? info.MaxLevel() : info.ProjectedLevel() + 1;
    const int exp = Tables().GetCharAccumulateExp(level, info.character->m_rarity);
    for (int kind = 0; kind < POTION_KINDS; ++kind) {
        // The free potions are counted once per kind, then fall with each one taken. With 5 owned
        // and 3 chosen over all rows, at most 2 are added. Running out before the goal still
        // returns true.
        for (int left = Owned(kind) - Chosen(kind); left > 0 && info.ProjectedExp() < exp; --left) ++info.potions[kind];
    }
    return true;
}

void LevelPlan::Clear() {
    for (LevelUpInfo& row : m_rows) row.potions = {};
}
