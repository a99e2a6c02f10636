// The player's currencies.
#pragma once

#include <cstdint>

#include "base/record.h"
#include "data/enums.h"

namespace Own {

// Points that expire.
struct TimeLimitRes {
    RECORD(TimeLimitRes);

    int FIELD(m_n_point);
    int FIELD(m_n_expired_time);  // Unix seconds
};

// The four currencies of the top bar have setters, which raise a notice; the points are plain fields.
struct Wallet {
    RECORD(Wallet);

    int64_t gold() const { return m_gold; }
    int diamondFree() const { return m_n_diamond_free; }
    int diamondTotal() const { return m_n_diamond_free + diamondPaid; }
    // Summon tickets.
    int gcharFree() const { return m_n_summon_stone; }
    int gcharTotal() const { return m_n_summon_stone + gcharPaid; }
    int charStone() const { return m_n_char_stone; }
    // All that is held of a currency; 0 for a category that is none.
    int64_t Balance(GameData::ItemCategory currency) const;
    int64_t Balance(GameData::COST_TYPE currency) const;

    void SetGold(int64_t gold);
    // Sets the free diamonds.
    void ApplyRemainDia(int64_t diamonds);
    void SetGcharFree(int tickets);
    void SetCharStone(int stones);
    // Sets any currency to what the server tells.
    void SetBalance(GameData::COST_TYPE currency, int64_t balance);
    // Gives or takes an amount. False for a category that is no currency.
    bool Add(GameData::ItemCategory currency, int amount);

    // The server tells one balance for each, so the paid shares stay 0.
    int FIELD(diamondPaid);
    int FIELD(gcharPaid);
    int FIELD(m_arena_point);
    int FIELD(m_arena_skin_point);
    int FIELD(m_crusade_point);
    int FIELD(m_rune_point);
    int FIELD(m_artifact_point);
    int FIELD(m_event_point_1);
    int FIELD(m_event_point_2);
    int FIELD(m_event_point_3);
    int FIELD(m_guild_point);
    TimeLimitRes FIELD(m_soul_point);

    // Change these through their setters only.
    int64_t FIELD(m_gold);
    int FIELD(m_n_diamond_free);
    int FIELD(m_n_summon_stone);
    int FIELD(m_n_char_stone);
};

}  // namespace Own
