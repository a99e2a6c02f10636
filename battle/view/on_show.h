// The few words in which the view and the screens speak of the battle on show.
#pragma once

#include <string_view>

#include "battle/engine/bchar_open_param.h"
#include "battle/engine/be_char.h"
#include "battle/engine/skill_desc.h"
#include "platform/scene/ref.h"
#include "ui/panel_kind.h"

class MChar;
class Node;
class Tile;

namespace GameData {
struct JoCharPrfMotionRow;
}

using BattleEngine::AlteredStatusType;
using BattleEngine::BATTLE_RESULT;
using BattleEngine::BATTLE_TYPE;
using BattleEngine::BattleRule;
using BattleEngine::BCharOpenParam;
using BattleEngine::BE_CHAR_SIDE;
using BattleEngine::BE_PHASE;
using BattleEngine::BE_SKILL_TYPE;
using BattleEngine::BeASkillBase;
using BattleEngine::BeChar;
using BattleEngine::BOTH_SIDES;
using BattleEngine::DAMAGE_TYPE;
using BattleEngine::MAlteredStatusDesc;
using BattleEngine::MDamageDesc;
using BattleEngine::MExtraDesc;
using BattleEngine::MSkillDesc;

// The effects of the battle itself; all others are named by the tables.
namespace BattleEffect {

inline constexpr std::string_view APPEAR = "eff_sys_battle_start";
inline constexpr std::string_view TURN_START = "eff_sys_turn_start";
inline constexpr std::string_view TURN_POINTER = "eff_sys_turn_pointer";
inline constexpr std::string_view DASH_LINES = "eff_sys_move_rayline";
inline constexpr std::string_view DASH_DUST = "eff_sys_move_dust";
inline constexpr std::string_view ACTIVE_START = "eff_sys_skill_active";
inline constexpr std::string_view ON_DEATH = "eff_sys_on_death";
inline constexpr std::string_view RECALL = "eff_cc_recall";

}  // namespace BattleEffect

inline bool IsAlly(const BeChar& bchar) {
    return bchar.m_side == BE_CHAR_SIDE::ALLY;
}

inline bool IsRaidBoss(const BeChar& bchar) {
    return bchar.m_char_type == BattleEngine::BE_CHAR_TYPE::RAID_BOSS;
}

// The view of a character, or none; also for no character.
Ref<MChar> ViewOf(const BeChar* bchar);
// The same for one that is still in battle, which no hit cell is.
Ref<MChar> ViewInBattle(int inst_id);
Ref<Tile> TileOf(const BeChar& bchar);
// The record that a character was opened from, and the motions of its skin or null.
const BCharOpenParam& RecordOf(const BeChar& bchar);
const GameData::JoCharPrfMotionRow* MotionsOf(const BCharOpenParam& record);

// Both play an effect for seconds of game time: where a figure stands now, or as a part of it.
Ref<Node> PlayEffectAt(std::string_view name, const MChar& figure, float seconds);
Ref<Node> PlayEffectOn(std::string_view name, const MChar& figure, float seconds);
// Plays a sound at a figure. The empty name plays nothing.
void PlaySoundAt(std::string_view name, const MChar& figure);
// Plays a voice, which keeps its pitch at any speed.
void PlayVoice(std::string_view name);

// Shows combo points over their character.
void ShowExtraValue(const MExtraDesc& extra);

// Both switch a panel past the history, if it has been made: its node, or only its drawing.
void ShowBattlePanel(GAME_PANEL_TYPE kind, bool on);
void DrawBattlePanel(GAME_PANEL_TYPE kind, bool on);
// The highest depth of the battle screen.
int BattleScreenDepth();
// Cut-ins and close-ups are seen without the interface.
void ShowInterface(bool on);
// Whether one of them is interrupted by the pause menu or a dialog, which are then seen without the other panels.
void InterruptCloseUp(bool on);
