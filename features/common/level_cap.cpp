/*
 * Measures a character's level and stars against the tables; the level's cap is looked up by the
 * stars it has now.
 */
#include "features/common/level_cap.h"

#include "data/local_game_data.h"
#include "state/characters/char_info.h"
#include "state/present.h"

int MaxLevelOf(const CharInfo& character) {
    return Tables().GetCharMaxLvRow(character.m_n_star).char_max_lv;
}

bool IsAtMaxLevel(const CharInfo& character) {
    return character.m_n_level >= MaxLevelOf(character);
}

bool HasAllStars(const CharInfo& character) {
    return character.m_n_star >= Tables().ConstData().n_char_max_star;
}
