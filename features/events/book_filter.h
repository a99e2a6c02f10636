// Which characters the book lists, and in which order.
#pragma once

#include <array>
#include <bitset>
#include <vector>

#include "data/local_game_data.h"

// The choice of the book's tabs.
struct BookFilter {
    // ALL, ATK, DEF, SUP and SPC.
    static constexpr int CLASS_COUNT = 5;
    // NONE stands for the characters that have no battle type.
    static constexpr std::array BATTLE_TYPES = {
        GameData::CharBattleType::NONE, GameData::CharBattleType::JUMP_ATTACK, GameData::CharBattleType::BACK_ATTACK,
        GameData::CharBattleType::JUMP_ATTACK_DEFENCE, GameData::CharBattleType::BACK_ATTACK_DEFENCE};

    // The class tab under which a character is counted, beside ALL.
    static GameData::InfoType ClassOf(const GameData::JoCharAllyMasterRow& character);

    // The ids of the album's characters that pass: fighters first, the rarer and the newer first.
    std::vector<int> Apply(const GameData::LocalGameData& tables) const;
    bool CheckActiveBattleTypes(GameData::CharBattleType first, GameData::CharBattleType second) const;

    GameData::InfoType info_type = GameData::InfoType::ALL;
    // Which of BATTLE_TYPES are chosen.
    std::bitset<BATTLE_TYPES.size()> battle_types = ~0ull;
};
