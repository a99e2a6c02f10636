// What the view tells the screens of a battle.
#pragma once

#include <cstdint>
#include <memory>

#include "battle/engine/battle_types.h"
#include "net/dungeon_requests.h"

namespace BattleEngine {
class BeASkillBase;
class BeChar;
}  // namespace BattleEngine

// The screens put their own in at the boot; until then every call does nothing. What any panel can do, the view does
// itself by the panel's kind: it loads STAGE_BATTLE, STAGE_CHAIN, CHAIN and BATTLE_RESULT, and shows and hides the
// first two. Calls can come while a panel has not been made.
class BattleScreen {
public:
    using BeASkillBase = BattleEngine::BeASkillBase;
    using BeChar = BattleEngine::BeChar;

    virtual ~BattleScreen() = default;

    // It stays until the platform layer closes.
    static void Install(std::unique_ptr<BattleScreen> screen);
    static BattleScreen& Get();

    // The course of a battle. The screen is filled while it is active but not drawn.
    virtual void UpdateView() {}
    virtual void UpdateViewLastSelectSpeed() {}
    virtual void StartBattle() {}
    virtual void EnableBackButton(bool /*on*/) {}
    // A round begins, which the screen shows with its tween.
    virtual void UpdateRound(int /*round*/) {}
    virtual void ToggleTurnOrder(const BeChar* /*next*/) {}
    virtual void UpdateTurn() {}
    virtual void OnDeathChar(const BeChar& /*bchar*/) {}
    // The battle is over: the tooltip goes.
    virtual void OnFinishBattle() {}
    // It closes: the screen's effects and its round widget go.
    virtual void OnCloseBattle() {}

    // Mana and active skills.
    virtual void UpdateManaGuageWithMotion() {}
    virtual void UpdateSkillCoolTime() {}
    virtual void UpdateActiveStates(bool /*full*/, bool /*is_ally*/) {}
    virtual void ToggleActiveReserveEffect(const BeASkillBase& /*skill*/) {}
    virtual void AfterActiveAutoThumbMotion(bool /*is_ally*/, int /*inst_id*/) {}
    virtual void AfterDeathAutoThumbMotion(bool /*is_ally*/) {}
    virtual void ResetAllAutoThumb(bool /*is_ally*/) {}

    // The character's card.
    virtual void ToggleCharInfoGroupForActive(bool /*on*/) {}
    virtual void UpdateAlteredStatusWidgets(const BeChar& /*bchar*/) {}
    virtual void UpdateViewCharStat(const BeChar& /*bchar*/) {}

    // The raid's boss.
    virtual void UpdateRaidBossBasicHp(const BeChar& /*boss*/, float /*share*/) {}
    virtual void UpdateRaidBossBasicActive() {}
    virtual void HideRaidBossActiveWarning() {}

    // The tiles: the player presses a character's, lets go, or drags off an ally's. The index is that in its side.
    virtual void OnTilePressed(int /*index*/, BattleEngine::BE_CHAR_SIDE /*side*/) {}
    virtual void OnTileReleased() {}
    virtual void OnDraggedOffTile(int /*index*/) {}

    // A series: its strip is to be filled as running; with energy saving, its summary is to lie over the battle.
    virtual void UpdateChainStrip() {}
    virtual void ShowRunningChain() {}

    // The result screen is to load its effects and the picture of one ally; in the arena, also the opponent's.
    virtual void PrepareResult(int /*char_no*/, int /*skin_id*/) {}
    // Each of the four fills it; the view then pushes it. The first comes before the experience is applied.
    virtual void FillDungeonResult(bool /*is_win*/, const StageResult& /*result*/) {}
    virtual void FillRaidResult(bool /*is_win*/, int64_t /*score*/, const protos::InventoryDelta* /*rewards*/) {}
    virtual void FillArenaResult(bool /*is_win*/) {}
    virtual void FillCrusadeResult(bool /*is_win*/) {}
};
