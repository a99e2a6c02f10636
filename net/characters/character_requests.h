// Requests that raise, lock and recycle owned characters and their artifacts. Characters are named by their instance
// ids.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/item_info.h"
#include "net/request.h"
#include "protocol/character.h"

// Feeds potions to characters. The answer tells how it went for each.
Request<std::vector<protos::CharExpUpResponse::Verbose>> ReqCharExpUp(
    std::vector<protos::CharExpUpRequest::Param> params, int64_t need_gold, int64_t has_gold);
// Gives a character a star, for which the victims are used up.
Request<> ReqCharStarUp(int64_t target_id, int want_star, bool b_use_gold, std::vector<int64_t> victim_ids);
// Awakens a character with another one or, when `victim_id` is 0, with an item.
Request<> ReqCharAwaken(int64_t main_id, int next_awaken, int64_t victim_id, std::string rcode = {});
Request<> ReqCharLock(const std::vector<int64_t>& to_lock, const std::vector<int64_t>& to_unlock);
// Turns characters into character stones.
Request<> ReqRecycleChar(std::vector<int64_t> char_ids);

Request<> ReqArtifactLvUp(int64_t char_id, GameData::ArtifactType type, int want_level);
Request<> ReqArtifactStarUp(int64_t char_id, GameData::ArtifactType type, int want_star);
// Puts a piece into a slot, which counts from 0, or empties the slot when no piece is named. Without such a character
// or slot it fails, and nothing is sent.
Request<> ReqArtifactMount(int64_t char_id, GameData::ArtifactType type, int slot, int gold_cost,
                           const std::string& rcode = {});
// Turns pieces into artifact points: so many of each kind, or with 0 all that is held.
Request<> ReqArtiRecycle(const std::vector<ItemInfo>& held, int count = 0);
