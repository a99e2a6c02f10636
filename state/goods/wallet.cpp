/*
 * Reads, sets and adds to the player's currencies by category. Points are reached through a
 * pointer to their field, while gold, diamonds, summon tickets and character stones go through
 * setters that run on_currency_changed. A price's currency is first turned into an item category,
 * so both kinds of caller end at the same fields. A change of points runs no hook.
 */
#include "state/goods/wallet.h"

#include "base/numbers.h"
#include "state/hooks.h"

using GameData::ItemCategory;

namespace Own {

namespace {

// The field of a kind of points, or none.
int Wallet::* PointsOf(ItemCategory currency) {
    // Balance, SetBalance and Add all rely on this table, so a new kind of points needs its case
    // only here. Null sends them on to the currencies that have setters.
    switch (currency) {
        case ItemCategory::P_ARENA: return &Wallet::m_arena_point;
        case ItemCategory::P_ARENA_SKIN: return &Wallet::m_arena_skin_point;
        case ItemCategory::P_CRUSADE: return &Wallet::m_crusade_point;
        case ItemCategory::P_RUNE: return &Wallet::m_rune_point;
        case ItemCategory::P_ARTI: return &Wallet::m_artifact_point;
        case ItemCategory::P_EVENT_1: return &Wallet::m_event_point_1;
        case ItemCategory::P_EVENT_2: return &Wallet::m_event_point_2;
        case ItemCategory::P_EVENT_3: return &Wallet::m_event_point_3;
        case ItemCategory::P_GUILD: return &Wallet::m_guild_point;
        default: return nullptr;
    }
}

// A currency has the same name in prices and in items.
ItemCategory ItemOf(GameData::COST_TYPE currency) {
    // Matching by name means that the numbers of the two enumerations need not agree. A cost
    // without a namesake becomes NONE: its balance reads as 0, and setting it changes nothing.
    return ParseEnum<ItemCategory>(NameOf(currency)).value_or(ItemCategory::NONE);
}

}  // namespace

int64_t Wallet::Balance(ItemCategory currency) const {
    if (const auto points = PointsOf(currency)) return this->*points;
    switch (currency) {
        case ItemCategory::GOLD: return gold();
        // The total includes the paid share, whereas SetBalance and Add touch the free share
        // alone. What was set is read back unchanged only while the paid share is 0.
        case ItemCategory::DIA: return diamondTotal();
        case ItemCategory::GACHA_CHAR: return gcharTotal();
        case ItemCategory::P_CHAR: return charStone();
        default: return 0;
    }
}

int64_t Wallet::Balance(GameData::COST_TYPE currency) const {
    return Balance(ItemOf(currency));
}

void Wallet::SetGold(int64_t gold) {
    m_gold = gold;
    // The hook runs after the field is stored, so a handler that reads the balance sees the new
    // one. The other setters keep the same order.
    StateHooks::on_currency_changed.Run(ItemCategory::GOLD);
}

void Wallet::ApplyRemainDia(int64_t diamonds) {
    m_n_diamond_free = static_cast<int>(diamonds);
    StateHooks::on_currency_changed.Run(ItemCategory::DIA);
}

void Wallet::SetGcharFree(int tickets) {
    m_n_summon_stone = tickets;
    StateHooks::on_currency_changed.Run(ItemCategory::GACHA_CHAR);
}

void Wallet::SetCharStone(int stones) {
    m_n_char_stone = stones;
    StateHooks::on_currency_changed.Run(ItemCategory::P_CHAR);
}

void Wallet::SetBalance(GameData::COST_TYPE currency, int64_t balance) {
    switch (ItemOf(currency)) {
        case ItemCategory::GOLD: return SetGold(balance);
        case ItemCategory::DIA: return ApplyRemainDia(balance);
        case ItemCategory::GACHA_CHAR: return SetGcharFree(static_cast<int>(balance));
        case ItemCategory::P_CHAR: return SetCharStone(static_cast<int>(balance));
        default:
            // Points have no setter and are written in place; a currency without a field is
            // ignored.
            if (const auto points = PointsOf(ItemOf(currency))) this->*points = static_cast<int>(balance);
    }
}

bool Wallet::Add(ItemCategory currency, int amount) {
    if (const auto points = PointsOf(currency)) {
        // A negative amount takes points away. No lower bound is applied, so a caller that spends
        // must check the balance first.
        this->*points = WrapAdd(this->*points, amount);
        return true;
    }
    switch (currency) {
        // Gold has 64 bits, so an int is added plainly; the other currencies are ints and go
        // through WrapAdd. Using the setters keeps the hook running for each change.
        case ItemCategory::GOLD: SetGold(m_gold + amount); return true;
        case ItemCategory::DIA: ApplyRemainDia(WrapAdd(m_n_diamond_free, amount)); return true;
        case ItemCategory::GACHA_CHAR: SetGcharFree(WrapAdd(m_n_summon_stone, amount)); return true;
        case ItemCategory::P_CHAR: SetCharStone(WrapAdd(m_n_char_stone, amount)); return true;
        default: return false;
    }
}

}  // namespace Own
