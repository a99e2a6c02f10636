#include "standin/game/call.h"

#include <algorithm>
#include <chrono>

#include "base/record_graph.h"

namespace StandIn {
namespace {

constexpr int64_t GAME_TIME_AHEAD = 4 * SECONDS_PER_HOUR;
// Day 0 was a Thursday.
constexpr int64_t DAYS_SINCE_MONDAY = 3;

// A reading keeps the moment at which its last point came, so that no part of an interval is lost. That moment lies
// ahead when the machine's clock has been set back since the last run.
void RechargeTo(int64_t now, Stamina& reading, int soft_limit, int interval) {
    reading.when = std::min(reading.when, now);
    const int64_t gained = std::min<int64_t>((now - reading.when) / interval, std::max(soft_limit - reading.val, 0));
    reading.val += static_cast<int>(gained);
    reading.when = reading.val >= soft_limit ? now : reading.when + gained * interval;
}

}  // namespace

void Require(bool condition, ResultCode code) {
    if (!condition) throw Refusal{code};
}

int64_t GameDay(int64_t unix_seconds) {
    return (unix_seconds + GAME_TIME_AHEAD) / SECONDS_PER_DAY;
}

int64_t GameWeek(int64_t unix_seconds) {
    return (GameDay(unix_seconds) + DAYS_SINCE_MONDAY) / 7;
}

int64_t GameMonth(int64_t unix_seconds) {
    const std::chrono::year_month_day date{std::chrono::sys_days(std::chrono::days(GameDay(unix_seconds)))};
    return int64_t{static_cast<int>(date.year())} * 12 + static_cast<unsigned>(date.month());
}

Timestamp Stamp(int64_t unix_seconds) {
    return {.seconds = static_cast<int>(unix_seconds)};
}

Item ItemOf(const ItemInfo& goods) {
    return {.item_id = goods.m_rcode, .quantity = goods.m_n_quantity};
}

Call::Call(Account account, const GameData::LocalGameData& tables, int64_t now, std::mt19937& generator)
    : account(std::move(account)), tables(tables), now(now), m_generator(generator) {
    Recharge();
}

// The standard's distributions differ between libraries; its generators don't.
int Call::Roll(int count) {
    return static_cast<int>(m_generator() % static_cast<uint32_t>(count));
}

Account Call::Finish() {
    for (const auto& [name, part] : m_parts) account.parts[name] = WriteGraph(*part.type, part.value.get());
    return account;
}

void Call::Open(OpenPart& part) const {
    const auto kept = account.parts.find(std::string(part.type->name));
    std::string why;
    if (kept != account.parts.end() && !ReadGraph(*part.type, part.value.get(), kept->second, &why)) {
        throw std::runtime_error(Text::Fill("The account's {0} can't be read: {1}", part.type->name, why));
    }
}

void Call::Recharge() {
    const GameData::JoConstDataRow& constants = tables.ConstData();
    RechargeTo(now, account.stamina, constants.m_n_stamina_soft_limit + account.profile.level,
               constants.staminaReChargeDuration);
    RechargeTo(now, account.arena_ticket, constants.arenaticketSoftLimit, constants.arenaticketReChargeDuration);
}

}  // namespace StandIn
