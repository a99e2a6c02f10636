// From what the developer has typed to the records of a battle. What the tables lack raises a Refusal.
#pragma once

#include <span>
#include <vector>

#include "battle/engine/bchar_open_param.h"
#include "state/party/party_info.h"
#include "tools/battle_edit/char_slot.h"

namespace BattleRecords {

using BattleEngine::BCharOpenParam;

struct SelectableChar {
    bool operator==(const SelectableChar&) const = default;

    int m_n_id = 0;
    int m_n_skin_id = 0;
};

// The characters of the album, each followed by its skins.
std::vector<SelectableChar> SelectableChars();

// The used slots on the points of the standard formation, in their usual looks. Only these characters wear their
// matching pieces, and so have the armour's bonuses.
PartyInfo AllyParty(std::span<const CharSlot> slots);
// The same slots with the bare stats of their table rows.
std::vector<BCharOpenParam> CollectAllyData(std::span<const CharSlot> slots);
std::vector<BCharOpenParam> CollectEnemyData(int n_stage_id);
// For a slot of the manual battle.
BCharOpenParam GetBCharOpenParam(const CharSlot& slot);

// Every character that can drop, raised as far as a pattern. Its instance id is its table id.
std::vector<CharRef> CreateCharInfoList(CharSlot pattern);
// For one of those. An enemy's instance id is negated; a dummy has an id and HP of its own.
BCharOpenParam GetBCharOpenParam(const CharInfo& info, NPoint pos, bool b_is_ally, bool b_is_dummy);

}  // namespace BattleRecords
