// Turning characters, artifact pieces and runes into points.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "data/enums.h"
#include "state/characters/rune.h"

struct CharInfo;
struct InvenItemInfo;

// One thing to recycle. It is a copy, since the reply frees the player's record.
struct RecycleInfo {
    static RecycleInfo Of(const CharInfo& character);
    static RecycleInfo Of(const Own::Rune& rune);
    // All pieces of a stack.
    static RecycleInfo Of(const InvenItemInfo& stack);

    GameData::Rarity m_rarity{};
    // Of a character or a rune.
    int64_t m_n_inst_id = 0;
    // Of pieces: their kind, and how many are held.
    std::string m_rcode{};
    int m_n_quantity = 0;
    // How many go, and what each of them brings.
    int m_n_count = 1;
    int m_n_point = 0;
};

// Things of one kind: GATE for characters, INVENTORY_ARTI or INVENTORY_RUNE.
struct RecycleOrder {
    // How many of a rarity go; how many in all; and what they bring.
    int CountOf(GameData::Rarity rarity) const;
    int Count() const;
    int Points() const;
    GameData::COST_TYPE Currency() const;
    // The one of three that goes with its kind.
    template <class T>
    T ByKind(T for_characters, T for_artifacts, T for_runes) const {
        if (content == GameData::ContentsType::GATE) return for_characters;
        return content == GameData::ContentsType::INVENTORY_ARTI ? for_artifacts : for_runes;
    }

    GameData::ContentsType content{};
    std::vector<RecycleInfo> entries{};
    // Runs when the result is closed, or after a failure, by which some may be gone.
    std::function<void()> on_end{};
};

// Sends an order, and shows its progress and its result. What may be recycled is the caller's to check.
void Recycle(RecycleOrder order);
// Each lets the player choose whole rarities among what is free: of ARTI_WPN or ARTI_ARM, and of the runes listed.
void RecycleArtifactsByRarity(GameData::ItemCategory category, std::function<void()> on_end);
void RecycleRunesByRarity(const std::vector<RuneRef>& listed, std::function<void()> on_end);
