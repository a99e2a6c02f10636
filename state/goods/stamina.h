// Counters that refill with time.
#pragma once

#include "base/date_time.h"
#include "protocol/common.h"

// What the player owns. The wire has records of the same names.
namespace Own {

// Stamina, or arena tickets. The server tells a value and the moment at which it held; the present value is always
// worked out from those two, so no error adds up. What lies above the soft limit is left alone.
struct Stamina {
    RECORD(Stamina);

    Stamina() = default;
    // Without a reading the counter is full.
    Stamina(const Optional<protos::Stamina>& reading, int soft_limit, int hard_limit, int recharge_duration);

    int value() const { return m_n_last_value; }
    bool IsFull() const { return m_n_last_value >= m_n_soft_limit; }
    // Seconds until the soft limit is reached.
    int GetFullChargeTime() const;

    // Starts again from a reading of the server, or full.
    void Reset(const Optional<protos::Stamina>& reading);
    // Gives or takes points, as an item does.
    void Add(int amount);
    // Brings the value and the countdown up to a moment of server time.
    void ReCharge(DateTime now);
    // Counts one second down.
    void Tick();

    int FIELD(m_n_hard_limit);
    // Recharging stops here.
    int FIELD(m_n_soft_limit);
    int FIELD(m_n_last_value);
    int FIELD(m_n_server_last_value);
    DateTime FIELD(n_sever_last_earn_time);
    // Seconds for one point, and until the next.
    int FIELD(m_n_recharge_duration);
    int FIELD(m_n_left_time);
};

}  // namespace Own
