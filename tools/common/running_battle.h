// What the editors do by hand to the battle on show. A removed character's object is used again at once, so keep
// instance ids, not pointers.
#pragma once

#include "battle/engine/battle_open_param.h"
#include "battle/view/on_show.h"

namespace RunningBattle {

// An empty lane battle that leads to no state, with the seconds since the start as its seed.
BattleEngine::BattleOpenParam NewParam();
// Raises a Refusal while another battle is open.
void CheckNoneOpen();
// Opens one that takes no step by itself, as if its first round had begun, and that nobody wins. The same Refusal.
void OpenHeld(const BattleEngine::BattleOpenParam& param);
// Whether a motion is playing or one of the fallen is still dissolving. Change no character meanwhile.
bool IsBusy();

// Both raise a Refusal: for a point outside the field; for a character that the tables lack, or a skin that it does.
void CheckPoint(NPoint point);
void CheckCharacter(int char_id, int skin_id);
// Both of these, and all else that Put asks of a record for one half of the field.
void CheckRecord(int inst_id, const BCharOpenParam& record, BE_CHAR_SIDE half);

// Puts a character in, at full HP, in place of whoever has that instance id. In a shown battle it gets its figure. It
// takes no turns, unless it is the ally with the id 0. A record that doesn't fit, or a cell that is taken, is a
// Refusal.
BeChar& Put(int inst_id, const BCharOpenParam& record, BE_CHAR_SIDE side);
// The engine's part of that, for a caller who has checked the record and sees to the figures.
BeChar& PutUnseen(int inst_id, const BCharOpenParam& record, BE_CHAR_SIDE side);
// Takes one out with its figure, if it is there.
void Remove(int inst_id);

// Casts a character's birth skills and shows the statuses that they give.
void EmitBirthSkills(BeChar& bchar);
// Has a character attack as in its turn. Without a target it is a Refusal.
void AttackNormally(BeChar& bchar);
// Null when it has none.
BattleEngine::BeASkillBase* ActiveSkillOf(const BeChar& bchar);
// Pays and casts an active skill at once. It is a Refusal without the mana, without a target, or while it cools down.
void CastActive(BattleEngine::BeASkillBase& skill, BeChar* target);

}  // namespace RunningBattle
