// What the other rooms may ask of growth and the inventory.
#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "platform/routine/job.h"
#include "platform/scene/ref.h"
#include "state/characters/char_info.h"

class MChar;

namespace GameData {
enum class ContentsType : int32_t;
enum class RuneCategory : int32_t;
}  // namespace GameData

namespace Growth {

// Opens the inventory on the tab of a content.
void OpenInventory(GameData::ContentsType content);
// Sells more room for characters (GATE) or runes (INVENTORY_RUNE).
void BuyRoom(GameData::ContentsType room);
// Opens the screen on which soulstones are combined.
void OpenCombine();
// Shows the runes that a dungeon drops, by their signs.
void ShowRuneDrops(const std::vector<GameData::RuneCategory>& signs);

// Turns characters into star points; the second lets the player choose whole rarities. The action follows the
// reward.
void RecycleCharacters(const std::vector<int64_t>& inst_ids, std::function<void()> on_recycled);
void RecycleCharactersByRarity(std::function<void()> on_recycled);

// What a thing gains: levels, or else a character or an artifact its stars and a rune its awakenings.
enum class Gain { LEVEL, GRADE };

// Each opens a pop-up in which characters grow, or what one wears. Several characters are named by their instance ids;
// that job ends when the pop-up is closed.
void GrowCharacter(CharRef character, Gain gain);
Job<int> GrowEach(const std::vector<int64_t>& inst_ids, Gain gain);
void GrowArtifact(CharRef character, GameData::ArtifactType type, Gain gain);
void FuseArtifact(CharRef character, GameData::ArtifactType type);
void GrowRune(CharRef character, int socket, Gain gain);
// `on_set` is called with each socket of a set that has just come to two runes or to four.
void EquipRune(CharRef character, int socket, std::function<void(int)> on_set = {});
// Lists what every set of runes gives.
void ShowRuneSets();

// Shows a character as it is when fully grown. The second form has no buttons, and borrows the figure that the caller
// holds in the viewer. The job ends when the player has closed it.
Job<int> ShowCharacter(int char_id);
Job<int> ShowSummoned(int char_id, Ref<MChar> figure);

}  // namespace Growth
