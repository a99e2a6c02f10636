/*
 * Works out a refilling counter from the server's last reading and the time passed since. Reset
 * stores the reading and calls ReCharge, which derives the present value and the countdown. Tick
 * only lowers the countdown, and turns to ReCharge when it runs out.
 */
#include "state/goods/stamina.h"

#include <algorithm>

#include "base/numbers.h"
#include "base/utility_time.h"

namespace Own {

// The limits and the duration must be set before Reset, which reads them.
Stamina::Stamina(const Optional<protos::Stamina>& reading, int soft_limit, int hard_limit, int recharge_duration)
    : m_n_hard_limit(hard_limit), m_n_soft_limit(soft_limit), m_n_recharge_duration(recharge_duration) {
    Reset(reading);
}

int Stamina::GetFullChargeTime() const {
    if (IsFull()) return 0;
    // The next point has its own countdown. With limit 10, value 7, 60 seconds a point and 30
    // left, it is 30 + 60 * 2 = 150.
    const double points_after_next = m_n_soft_limit - 1.0 - m_n_last_value;
    return Truncate(m_n_left_time + m_n_recharge_duration * points_after_next);
}

void Stamina::Reset(const Optional<protos::Stamina>& reading) {
    const DateTime now = UtilityTime::Now();
    m_n_last_value = m_n_server_last_value = reading ? reading->val : m_n_soft_limit;
    n_sever_last_earn_time = reading ? UtilityTime::ConvertFromUnixTimestamp(static_cast<double>(reading->when)) : now;
    ReCharge(now);
}

void Stamina::Add(int amount) {
    // Both values move together; ReCharge starts from the server's value and would otherwise undo
    // the change.
    m_n_last_value = WrapAdd(m_n_last_value, amount);
    m_n_server_last_value = WrapAdd(m_n_server_last_value, amount);
}

void Stamina::ReCharge(DateTime now) {
    // A full counter must stop here, or the cap below would cut off points above the soft limit.
    // The second test also prevents a division by zero.
    if (IsFull() || m_n_recharge_duration <= 0) return;
    const double seconds = (now - n_sever_last_earn_time).TotalSeconds();
    const double earned = Truncate(seconds / m_n_recharge_duration);
    m_n_last_value = std::min(Truncate(m_n_server_last_value + earned), m_n_soft_limit);
    // After 130 seconds at 60 a point, 2 are earned and 3 * 60 - 130 = 50 seconds remain.
    m_n_left_time = Truncate((earned + 1) * m_n_recharge_duration - seconds);
}

void Stamina::Tick() {
    if (!IsFull() && --m_n_left_time <= 0) ReCharge(UtilityTime::Now());
}

}  // namespace Own
