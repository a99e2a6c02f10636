// The rules of artifacts that need no screen: which pieces fit, what one brings, and what growth takes.
#pragma once

#include <vector>

#include "data/local_game_data.h"
#include "state/characters/char_info.h"
#include "state/goods/inventory.h"

// A stack of pieces in the inventory, or one piece that a character wears.
struct Piece {
    bool IsWorn() const { return static_cast<bool>(wearer); }
    // The same piece in another list, where its stack may have grown.
    bool Is(const Piece& other) const {
        return char_no == other.char_no && wearer == other.wearer && slot == other.slot;
    }

    // The character whose piece it is; 0 for no piece.
    int char_no = 0;
    InvenItemInfo stack{};
    // None for a stack.
    CharRef wearer{};
    int slot = 0;
};

// The player's pieces of a kind: the stacks, and then those that are worn.
std::vector<Piece> OwnedPieces(GameData::ArtifactType type);
// The pieces of a character's rarity that it doesn't wear itself: matching ones first, and stacks before worn ones.
std::vector<Piece> PiecesFor(const CharInfo& character, GameData::ArtifactType type);
// The gold for taking a piece out of a slot.
int ChangeCost(const CharInfo& character);
// What a piece adds to the armour when that has so many matching ones with it. The first, the third and the sixth
// bring a bonus.
std::vector<GameData::Delta> ArmorGain(const CharInfo& character, bool matches, int match_count);

// The highest level of an artifact's star.
int ArtifactCap(int star);
// How many materials lead from one level to another, and to a star from the one below.
int MaterialsForLevels(int level, int wanted);
int MaterialsForStar(int wanted);
