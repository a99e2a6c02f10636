/*
 * Sorts character lists by chains of keys. Each key reads one int64_t from a character, so that
 * fields, class ranks and yes-or-no tests compare alike. The functions in CharOrders only put keys
 * together; SortChars then walks the chain for each pair it compares, until a key differs.
 */
#include "features/common/char_orders.h"

#include <algorithm>

#include "features/common/level_cap.h"

namespace {

using GameData::CharBattleType;
using GameData::ClassType;
using SortKey = int64_t (*)(const CharInfo&);

// A lambda without captures becomes a plain function pointer, as CharKey::read needs. Enums are
// ranked by their underlying number.
template <auto MEMBER>
constexpr SortKey FIELD_KEY = [](const CharInfo& c) { return static_cast<int64_t>(c.*MEMBER); };
template <ClassType FIRST, ClassType SECOND>
constexpr SortKey CLASS_KEY = [](const CharInfo& c) -> int64_t {
    // With DEALERS read falling, dealers (3) come first, tankers (2) next and the rest (1) last.
    return c.m_class_type == FIRST ? 3 : c.m_class_type == SECOND ? 2 : 1;
};
template <CharSortType ORDER>
constexpr SortKey BATTLE_TYPE_KEY = [](const CharInfo& c) -> int64_t { return c.GetBattleTypeWeightForSort(ORDER); };

constexpr SortKey TYPE = FIELD_KEY<&CharInfo::m_char_type>;
constexpr SortKey POWER = FIELD_KEY<&CharInfo::m_n_battle_score>;
constexpr SortKey RARITY = FIELD_KEY<&CharInfo::m_rarity>;
constexpr SortKey STAR = FIELD_KEY<&CharInfo::m_n_star>;
constexpr SortKey LEVEL = FIELD_KEY<&CharInfo::m_n_level>;
constexpr SortKey AWAKEN = FIELD_KEY<&CharInfo::m_n_awaken>;
constexpr SortKey DB_ID = FIELD_KEY<&CharInfo::m_n_db_id>;
constexpr SortKey INST_ID = FIELD_KEY<&CharInfo::m_n_inst_id>;
constexpr SortKey DEALERS = CLASS_KEY<ClassType::DEALER, ClassType::TANKER>;
constexpr SortKey TANKERS = CLASS_KEY<ClassType::TANKER, ClassType::DEALER>;
constexpr SortKey SUPPORTERS = CLASS_KEY<ClassType::SUPPORTER, ClassType::DEALER>;
// Matching and other pieces count the same: a weapon with 3 and 1 and armor with 2 and 0 give 6.
constexpr SortKey ARTIFACTS = [](const CharInfo& c) -> int64_t {
    return c.m_weapon.m_n_match_count + c.m_weapon.m_n_non_match_count + c.m_armor.m_n_match_count +
           c.m_armor.m_n_non_match_count;
};
constexpr SortKey CAN_LEVEL_UP = [](const CharInfo& c) -> int64_t { return !IsAtMaxLevel(c); };
// Gives 1 only at the maximum level with stars still to gain, so Down puts those characters first.
constexpr SortKey CAN_STAR_UP = [](const CharInfo& c) -> int64_t { return IsAtMaxLevel(c) && !HasAllStars(c); };

CharKey Up(SortKey key) {
    return {key, true};
}

CharKey Down(SortKey key) {
    return {key, false};
}

// The type stays ahead of the key passed in, so even a strong material can't move up among the
// others. When that key is RARITY, STAR or LEVEL, its second place in the chain decides nothing,
// because characters who get that far are equal in it.
CharOrder LedBy(CharKey first) {
    return {Up(TYPE), first, Down(RARITY), Down(DEALERS), Down(DB_ID), Down(STAR), Down(LEVEL)};
}

SortKey KeyOf(CharBattleType battle_type) {
    switch (battle_type) {
        case CharBattleType::JUMP_ATTACK: return BATTLE_TYPE_KEY<CharSortType::JUMP_ATK_FIRST>;
        case CharBattleType::BACK_ATTACK: return BATTLE_TYPE_KEY<CharSortType::BACK_ATK_FIRST>;
        case CharBattleType::JUMP_ATTACK_DEFENCE: return BATTLE_TYPE_KEY<CharSortType::JUMP_DEF_FIRST>;
        case CharBattleType::BACK_ATTACK_DEFENCE: return BATTLE_TYPE_KEY<CharSortType::BACK_DEF_FIRST>;
        default: return BATTLE_TYPE_KEY<CharSortType::NONE_FIRST>;
    }
}

}  // namespace

void SortChars(std::vector<CharRef>& list, const CharOrder& order) {
    std::ranges::stable_sort(list, [&](const CharRef& a, const CharRef& b) {
        for (const CharKey& key : order) {
            const int64_t first = key.read(*a), second = key.read(*b);
            // For 3 against 5, a rising key gives true, so a goes first; a falling one gives
            // false.
            if (first != second) return (first < second) == key.is_rising;
        }
        // A full tie must be false both ways round, or the comparison would be no valid order for
        // the sort.
        return false;
    });
}

namespace CharOrders {

CharOrder ByPower(bool ascending) {
    return LedBy({POWER, ascending});
}

CharOrder ByRarity(bool ascending) {
    return LedBy({RARITY, ascending});
}

CharOrder ByLevel(bool ascending) {
    return LedBy({LEVEL, ascending});
}

CharOrder ByStar(bool ascending) {
    return LedBy({STAR, ascending});
}

CharOrder ClassFirst(ClassType class_type) {
    const SortKey key = class_type == ClassType::DEALER   ? DEALERS
                        : class_type == ClassType::TANKER ? TANKERS
                                                          : SUPPORTERS;
    // Any class but DEALER and TANKER is treated as SUPPORTER. Star outranks rarity here, unlike
    // in LedBy.
    return {Up(TYPE), Down(key), Down(STAR), Down(RARITY), Down(LEVEL), Down(DB_ID)};
}

CharOrder BattleTypeFirst(CharBattleType battle_type) {
    return LedBy(Down(KeyOf(battle_type)));
}

CharOrder MaterialsFirst() {
    return {Down(TYPE), Down(RARITY), Down(DEALERS), Down(STAR), Down(DB_ID), Down(LEVEL)};
}

CharOrder Settled(CharOrder order) {
    // The new keys go at the end, so they only part characters whom the given order leaves equal.
    // The instance id comes last, as it tells apart even two copies of one character.
    order.insert(order.end(), {Down(AWAKEN), Down(ARTIFACTS), Up(INST_ID)});
    return order;
}

CharOrder NewestFirst() {
    return {Down(INST_ID), Up(TYPE)};
}

CharOrder ForLevelUp() {
    // Being able to level stands before the type, so a material below its cap precedes a normal
    // character at its cap.
    return Settled({Down(CAN_LEVEL_UP), Up(TYPE), Down(RARITY), Down(DEALERS), Down(DB_ID), Down(STAR), Down(LEVEL)});
}

CharOrder ForStarUp() {
    // Rarity and level rise here: among those ready for a star, the lowest rarity leads.
    return Settled({Down(CAN_STAR_UP), Up(TYPE), Up(RARITY), Up(LEVEL), Down(DEALERS), Down(DB_ID)});
}

}  // namespace CharOrders
