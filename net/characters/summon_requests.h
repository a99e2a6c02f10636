// Summons: the normal ones, and the previews that are rolled until the player keeps one.
#pragma once

#include <cstdint>

#include "net/request.h"
#include "state/characters/summons.h"

// Fetches the free pulls of one kind of summon, once a game day.
Request<> ReqGachaNormalInfo(GameData::GachaType type);
// Pulls, for nothing when `cost` is 0, and answers what came. The rarest results are announced in the chat.
Request<protos::InventoryDelta> ReqGachaNormalBuy(int id, int64_t cost, int64_t has, int pickup_id,
                                                  GameData::GachaType type);

// Rolls a preview of which so many rolls are used, and keeps the roll that is shown.
Request<> ReqGachaPreviewRoll(int id, int rolls_used);
Request<> ReqGachaPreviewCollect(int id);
// Reports the first open step of the two summon tutorials as done. Without one it ends at once.
Request<> UpdateGachaPreviewTutorial();

// Each answers the chances of one summon.
Request<Summons::Odds> ReqGachaNormalProbability(int id);
Request<Summons::Odds> ReqGachaPreviewProbability(int id);
