// The nouns that skills are written in: statuses by their bare names, amounts, and kinds of hit.
#pragma once

#include <cstdint>
#include <optional>

#include "battle/engine/be_char.h"

namespace BattleEngine::Skills {

using enum AlteredStatusType;
using Category = AlteredStatusCategory;
using ClassType::DEALER;
using ClassType::SUPPORTER;
using ClassType::TANKER;

inline constexpr int FULL_PARTY = 7;

// For arguments that are read only from the first or the second awakening on, and are 0 before.
inline constexpr From AWAKENED = From::FirstAwakening;
inline constexpr From TWICE_AWAKENED = From::SecondAwakening;

// Picks statuses by type or by category: {Category::BUFF, HEAL} takes every buff and every heal over time.
class StatusFilter {
public:
    template <class... TypesAndCategories>
        requires(std::is_enum_v<TypesAndCategories> && ...)
    constexpr StatusFilter(TypesAndCategories... wanted) {
        (Want(wanted), ...);
    }

    bool operator()(const AlteredStatus& status) const {
        const int type = NumberOf(status.m_type);
        return (m_types[type / 64] >> type % 64 & 1) != 0 || status.HasCategory(m_categories);
    }

    static constexpr StatusFilter Everything() {
        StatusFilter filter;
        filter.m_types[0] = filter.m_types[1] = ~uint64_t{0};
        return filter;
    }

private:
    static_assert(NumberOf(MAX) < 128);

    constexpr void Want(AlteredStatusType type) { m_types[NumberOf(type) / 64] |= uint64_t{1} << NumberOf(type) % 64; }
    constexpr void Want(Category category) { m_categories = m_categories | category; }

    uint64_t m_types[2] = {};
    Category m_categories = Category::NONE;
};

inline constexpr StatusFilter ANY_STATUS = StatusFilter::Everything();
inline constexpr StatusFilter SHIELDS = {SHIELD_ADD_HP, SHIELD_COUNT};
inline constexpr StatusFilter AILMENTS = {Category::DEBUFF, Category::DOT, Category::MEZ};
inline constexpr StatusFilter AILMENTS_AND_BANS = {Category::DEBUFF, Category::DOT, Category::MEZ, Category::BAN,
                                                   Category::BAD_BAN};

inline bool Holds(const BeChar& bchar, StatusFilter filter) {
    return bchar.ExistsAlteredStatus(filter);
}

// Current HP over maximum HP.
inline float HpRatio(const BeChar& bchar) {
    return static_cast<float>(bchar.m_stat_cur_HP) / static_cast<float>(bchar.m_stat_max_HP);
}

inline bool IsHurt(const BeChar& bchar) {
    return bchar.m_stat_cur_HP != bchar.m_stat_max_HP;
}

// A whole number that is either the same for all who receive it, or a share of a stat of each, rounded up.
class Amount {
public:
    Amount(int fixed) : m_fixed(fixed) {}
    Amount(float) = delete;
    Amount(int BeCharValues::* stat, float share) : m_stat(stat), m_share(share) {}

    int For(const BeChar& receiver) const { return m_stat ? RoundUp(receiver.*m_stat * m_share) : m_fixed; }

private:
    int m_fixed = 0;
    int BeCharValues::* m_stat = nullptr;
    float m_share = 0;
};

// Shares of the receiver's own stats.

inline Amount OfBaseAp(float share) {
    return {&BeChar::m_stat_base_AP, share};
}

inline Amount OfBaseHp(float share) {
    return {&BeChar::m_stat_base_HP, share};
}

inline Amount OfMaxHp(float share) {
    return {&BeChar::m_stat_max_HP, share};
}

// A status as a skill names it: STUN, {INC_DP, 40}, {INC_CRI, 0.2f}, {INC_AP, OfBaseAp(0.3f)}, or one of the functions
// below. Each receiver gets a new object made from it.
struct Status {
    Status(AlteredStatusType type) : type(type) {}
    Status(AlteredStatusType type, int value, const Loan& numbers = {}) : type(type), value(value), numbers(numbers) {}
    Status(AlteredStatusType type, Amount value) : type(type), value(value) {}
    Status(AlteredStatusType type, float share, const Loan& numbers = {})
        : type(type), share(share), numbers(numbers) {}

    AlteredStatusType type;
    Amount value = 0;
    // The real payload, in place of the value.
    std::optional<float> share;
    // What some types are built with beside their payload, as statuses/special_statuses.h tells.
    Loan numbers;
};

// Damage over time that also takes defence or attack with every tick.
inline Status Burn(int damage, int defence) {
    return {BURN, damage, {.amount = defence}};
}
inline Status BurnEx(int damage, int defence) {
    return {BURN_EX, damage, {.amount = defence}};
}
inline Status Poison(int damage, int attack) {
    return {POISON, damage, {.amount = attack}};
}
// The backlash is the share of its maximum HP that the giver loses when the curse breaks.
inline Status Curse(int damage, float backlash) {
    return {CURSE, damage, {.share = backlash}};
}

// A hit that BAN_EXTRADMG keeps away.
inline Hit Extra(float damage) {
    return {.base = damage, .is_extra = true};
}

// A hit that no defence, multiplier, critical or shield changes.
inline Hit Pure(float damage) {
    return {.base = damage, .pure = true};
}

inline Hit PureExtra(float damage) {
    return {.base = damage, .is_extra = true, .pure = true};
}

}  // namespace BattleEngine::Skills
