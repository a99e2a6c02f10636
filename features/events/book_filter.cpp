/*
 * Picks and orders the characters that the book lists. Apply takes the rows of the chosen class,
 * sorts them and then drops those whose battle types aren't chosen.
 */
#include "features/events/book_filter.h"

#include <algorithm>

using namespace GameData;

namespace {

// ClassOf uses the rank as an index into three tabs, so it has to stay within 0 to 2.
int RankOf(ClassType class_type) {
    if (class_type == ClassType::DEALER) return 0;
    return class_type == ClassType::TANKER ? 1 : 2;
}

}  // namespace

InfoType BookFilter::ClassOf(const JoCharAllyMasterRow& character) {
    constexpr InfoType BY_RANK[] = {InfoType::ATK, InfoType::DEF, InfoType::SUP};
    return character.char_type == CharType::NORMAL ? BY_RANK[RankOf(character.class_type)] : InfoType::SPC;
}

std::vector<int> BookFilter::Apply(const LocalGameData& tables) const {
    RowList<JoCharAllyMasterRow> rows = tables.GetCharListData(info_type);
    std::ranges::stable_sort(rows, {}, [&](const JoCharAllyMasterRow* row) {
        const int rank = info_type == InfoType::ALL ? RankOf(row->class_type) : 0;
        // Negating turns the order round: ids 12 and 30 compare as -12 and -30, so 30 comes first.
        return std::tuple(row->char_type, rank, -NumberOf(row->rarity), -row->id);
    });
    std::vector<int> ids;
    for (const JoCharAllyMasterRow* row : rows) {
        if (CheckActiveBattleTypes(row->battle_type1, row->battle_type2)) ids.push_back(row->id);
    }
    return ids;
}

bool BookFilter::CheckActiveBattleTypes(CharBattleType first, CharBattleType second) const {
    if (first == CharBattleType::NONE && second == CharBattleType::NONE) return battle_types[0];
    // Starts at 1, or a character with a single battle type would match NONE through its empty
    // second one.
    for (size_t i = 1; i < BATTLE_TYPES.size(); ++i) {
        if (battle_types[i] && (first == BATTLE_TYPES[i] || second == BATTLE_TYPES[i])) return true;
    }
    return false;
}
