// Which banners, previews and pacts are on offer, in which order and for how long. Nothing here needs a node.
#pragma once

#include <string>
#include <vector>

#include "data/tables/quest_tables.h"
#include "data/tables/summon_tables.h"

namespace SummonRules {

// The tabs for pickups or previews. The standard banner's tab follows them.
inline constexpr int BANNER_NUM = 4;
// The results of a ten pull.
inline constexpr int CONTINUOUS_GACHA_NUM = 10;
// The previews that the story gives.
inline constexpr int FIRST_PREVIEW = 1;
inline constexpr int SECOND_PREVIEW = 2;
inline constexpr int THIRD_PREVIEW = 4;

// The banners of a kind that feature somebody today, as far as there are tabs for them.
std::vector<GameData::GachaPickupType> CurrentPickups(GameData::GachaType type);
// Whether the game day has left the month, or the half of it, in which a pickup runs.
bool HasRunOut(const GameData::GachaPickupData& pickup);
// "SSR Maren, SR Ferris", and how long it still runs.
std::string GetPickUpCharName(const GameData::GachaPickupData& pickup);
std::string GetPickupDate(const GameData::GachaPickupData& pickup);
// Forgets the free pulls that were used before today.
void RefreshBanners(GameData::GachaType type);

// The ids of the previews on offer, in the order of their tabs: what the story has opened last comes first.
std::vector<int> ListedPreviews();
// Whether the story has yet to open a preview.
bool IsPreviewLocked(int preview_id);
// Starts the monthly previews anew. A free one is given only once, so it stays as it is.
void RefreshPreviews();

// The ids of all pacts; those whose character has come stand last.
std::vector<int> ListedPacts();
// A term that asks for items, not for deeds.
bool IsGift(const GameData::TermInfo& term);
// The share of the terms that are handed in, from 0 to 1.
float ProgressOf(const GameData::JoPactRow& pact);

}  // namespace SummonRules
