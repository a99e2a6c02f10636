// What the other rooms may ask of the summons.
#pragma once

#include <cstdint>

#include "platform/routine/routine.h"

namespace protos {
struct InventoryDelta;
}
namespace GameData {
enum class GachaType : int32_t;
}

namespace Summoning {

// The tab on which the summons of characters open.
enum class EnterType { CHAR, PREVIEW, PACT };
// The preview summon that a dialog announces, or the goal at the last stage that was cleared.
enum class Selection { GACHA_1_3, GACHA_1_10, GACHA_12_10, STAGE };

// Each opens its screen. The caller has fetched what that needs.
void OpenCharacters(EnterType tab);
void OpenArtifacts(GameData::GachaType type);
// Shows the dialog that tells of a preview summon to come.
void AnnounceSelection(Selection selection);

// Each presents the characters or the artifacts among some drops, over the panel on top, which stays shown. It ends
// when that is over; at once when none of them is worth it.
RoutineHandle RevealCharacters(const protos::InventoryDelta& drops);
RoutineHandle RevealArtifacts(const protos::InventoryDelta& drops);

}  // namespace Summoning
