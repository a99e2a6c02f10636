// Which potions go to whom in a level-up.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "protocol/character.h"
#include "state/characters/char_info.h"

// Kinds count from 0, the smallest first.
inline constexpr int POTION_KINDS = 5;
std::string PotionRcode(int kind);

// One character, and where its potions would take it.
struct LevelUpInfo {
    int MaxLevel() const;
    int ProjectedExp() const;
    // It stops at the highest level of the character's star.
    int ProjectedLevel() const;
    bool IsFull() const { return ProjectedLevel() >= MaxLevel(); }
    bool HasPotions() const { return potions != std::array<int, POTION_KINDS>{}; }

    CharRef character;
    std::array<int, POTION_KINDS> potions{};
};

// Shares the player's potions out among some characters, each of which is a row.
class LevelPlan {
public:
    enum class Goal { NEXT_LEVEL, MAX_LEVEL };

    explicit LevelPlan(const std::vector<CharRef>& characters = {});

    const std::vector<LevelUpInfo>& Rows() const { return m_rows; }
    // The potions of a kind that the player has, and those that all rows together have taken.
    static int Owned(int kind);
    int Chosen(int kind) const;
    bool HasPotionsLeft() const;
    bool CanAdd(int row, int kind) const;
    int Cost() const;
    // The rows that have any potions, as a request names them.
    std::vector<protos::CharExpUpRequest::Param> Orders() const;

    void Set(int row, int kind, int count) { m_rows.at(row).potions.at(kind) = count; }
    // Adds the smallest potions that are left until a goal is reached. False for a row that is full already.
    bool Jump(int row, Goal goal);
    void Clear();

private:
    std::vector<LevelUpInfo> m_rows;
};
