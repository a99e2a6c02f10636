// What the other rooms may ask of the party's three screens: PartyEdit, the editor in which a party is set up for a
// battle; TeamEditGate, the roster of all characters; and TeamEdit, the details of one.
#pragma once

#include <cstdint>

#include "data/npoint.h"
#include "platform/routine/job.h"
#include "platform/routine/routine.h"
#include "platform/scene/ref.h"
#include "state/characters/char_info.h"

class BattleMode;
class Node;
class PartyInfo;
namespace GameData {
enum class ContentsType : int32_t;
}

namespace Party {

// The editor comes over the present screen, or becomes the only entry of the history.
enum class Entry { PUSH, GO_TO };

// Opens the editor on the saved party of a mode. The enemy party stays the caller's and must outlive the editor, which
// may complete its attack order and, in a practice battle, its members. Null is no opponent. The stage is that of the
// present game state.
void OpenPartyEdit(const BattleMode& mode, PartyInfo* enemy, Entry entry = Entry::PUSH);
// The copy that the editor works on, or null while it is closed.
PartyInfo* EditedParty();
// Does what a tap on its start button does; and goes back to the screen of its mode, or to the lobby.
void PressStart();
void LeavePartyEdit(bool to_lobby = false);

// For the start of a mode. The copy becomes the saved party, and the editor gives way to the battle; ends when that has
// begun.
void CommitParty();
Routine EnterBattle();

// The stamina that its start takes; 0 while it is closed.
int StaminaCost();
void RepaintStamina();

// For the tutorials. The opponents on show, or null while it is closed.
const PartyInfo* ShownEnemies();
// The figure of a member of either party, or none.
Ref<Node> FigureOf(int64_t inst_id);
// Presses that figure as a finger would, and lets go.
void PressFigure(int64_t inst_id);
void ReleaseFigure();
// Shows the member whom a tutorial has put into the edited party.
void ShowTutorialMember();
// Makes the edited party a copy of another.
void RestoreParty(const PartyInfo& party);

// Opens the roster, and in it the place of a content: GATE is the roster itself.
void OpenTeamEditGate(GameData::ContentsType content);
// Whether its host has made her entrance while a tutorial plays, which waits for that.
bool HasTeamEditGateHostAppeared();
// Opens the dialog of a character's skills: as it has them, or as a stage or the raid gives them to an enemy.
void ShowSkills(CharRef character, bool is_enemy = false, bool is_raid_boss = false);
// Opens the sheet of its stats.
void ShowStats(CharRef character);
// Opens the preview of what each awakening brings it, or each piece that is fused into its artifacts.
void PreviewAwakenings(CharRef character);
void PreviewArtifacts(CharRef character);
// Opens the illustration of a character in a skin, or tells that there is none; the second is for the raid's boss.
void ShowIllustration(int char_id, int skin_id);
void ShowBossIllustration(int boss_id);

}  // namespace Party
