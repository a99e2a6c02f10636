// What the view of a battle and the other rooms ask for, handed on to the panel or pane that does it.
#include "battle/screens/battle_mode.h"
#include "battle/screens/door.h"
#include "battle/screens/fight/battle_controls.h"
#include "battle/screens/fight/char_card.h"
#include "battle/screens/fight/opponents.h"
#include "battle/screens/fight/portrait_row.h"
#include "battle/screens/fight/stage_battle_panel.h"
#include "battle/screens/notices/stage_chain_panel.h"
#include "battle/screens/result/battle_result_panel.h"
#include "battle/screens/result/chain_countdown.h"
#include "battle/screens/result/result_buttons.h"
#include "battle/view/battle_screen.h"
#include "features/stage/door.h"
#include "ui/hooks.h"
#include "ui/screen.h"
#include "ui/tooltip.h"

namespace {

// The view has both made before it opens a battle. A replay has no result.
StageBattlePanel& Fight() {
    // There is no null check, so this is only for calls made while the fight's panel exists.
    return *FindPanel<StageBattlePanel>();
}

BattleResultPanel& Result() {
    // The same holds here. Calls that can come without a result look for the panel first.
    return *FindPanel<BattleResultPanel>();
}

bool IsResultShown() {
    // The panel can exist without being shown, so both are asked.
    const Ref<BattleResultPanel> result = FindPanel<BattleResultPanel>();
    return result && result->IsShown();
}

// The battle's view reaches the panels only through this object. It keeps no state and looks a
// panel up on each call, so it can outlive the panels and finds one that has been made anew.
class Panels final : public BattleScreen {
public:
    void UpdateView() override { Fight().UpdateView(); }
    void UpdateViewLastSelectSpeed() override { Fight().controls->UpdateViewLastSelectSpeed(); }
    void StartBattle() override { Fight().StartBattle(); }
    void EnableBackButton(bool on) override { Fight().controls->m_b_enable_back_btn = on; }
    void UpdateRound(int round) override { Fight().UpdateRound(round, true); }
    void ToggleTurnOrder(const BeChar* next) override { Fight().portraits->ToggleTurnOrder(next); }
    void UpdateTurn() override { Fight().UpdateTurn(); }
    void OnDeathChar(const BeChar& bchar) override { Fight().OnDeathChar(bchar); }
    // The fight's panel isn't told here; it hears of the end only in OnCloseBattle.
    void OnFinishBattle() override { HideTooltip(); }
    void OnCloseBattle() override {
        // Unlike the other calls to the fight, this one does nothing when the panel is already
        // gone.
        if (const Ref<StageBattlePanel> screen = FindPanel<StageBattlePanel>()) screen->OnCloseBattle();
    }

    void UpdateManaGuageWithMotion() override { Fight().UpdateManaGuageWithMotion(); }
    void UpdateSkillCoolTime() override { Fight().portraits->UpdateSkillCoolTime(); }
    void UpdateActiveStates(bool full, bool is_ally) override { Fight().UpdateActiveStates(full, is_ally); }
    void ToggleActiveReserveEffect(const BeASkillBase& skill) override { Fight().portraits->UpdateActiveSkill(skill); }
    void AfterActiveAutoThumbMotion(bool is_ally, int id) override { Fight().AfterActiveAutoThumbMotion(is_ally, id); }
    // A death resets the whole side, just as the plain reset below does, while an active skill
    // also passes its id on.
    void AfterDeathAutoThumbMotion(bool is_ally) override { Fight().ResetAllAutoThumb(is_ally); }
    void ResetAllAutoThumb(bool is_ally) override { Fight().ResetAllAutoThumb(is_ally); }

    void ToggleCharInfoGroupForActive(bool on) override { Fight().card->ToggleForActive(on); }
    void UpdateAlteredStatusWidgets(const BeChar& bchar) override { Fight().UpdateAlteredStatusWidgets(bchar); }
    void UpdateViewCharStat(const BeChar& bchar) override {
        // Changes to a character that isn't on the card are dropped. The addresses are compared,
        // so the caller has to pass the battle's own object and not a copy.
        if (&bchar == Fight().card->Focused()) Fight().card->UpdateStats();
    }

    void UpdateRaidBossBasicHp(const BeChar& boss, float share) override { Fight().boss_info->UpdateHp(boss, share); }
    void UpdateRaidBossBasicActive() override { Fight().boss_info->UpdateNextSkill(); }
    void HideRaidBossActiveWarning() override { Fight().boss_info->HideWarning(); }

    void OnTilePressed(int index, BE_CHAR_SIDE side) override { Fight().OnPress(index, side); }
    void OnTileReleased() override { HideTooltip(); }
    // The index of the tile is used as that of the skill, so a drag off tile 2 acts as a click on
    // active skill 2.
    void OnDraggedOffTile(int index) override { Fight().portraits->OnClickActiveSkill(index); }

    // The strip is a panel of its own, apart from the fight's, and has to exist when this is
    // called.
    void UpdateChainStrip() override { FindPanel<StageChainPanel>()->UpdateView(false); }
    void ShowRunningChain() override { Stage::ShowChainProgress(false); }

    void PrepareResult(int char_no, int skin_id) override {
        // Skipped without a result panel, as in a replay. The Fill calls below have no such check
        // and need the panel.
        if (FindPanel<BattleResultPanel>()) Result().ShowHerald(char_no, skin_id);
    }
    void FillDungeonResult(bool is_win, const StageResult& result) override {
        Result().UpdateViewForStage(is_win, result);
    }
    void FillRaidResult(bool is_win, int64_t score, const protos::InventoryDelta* rewards) override {
        Result().UpdateViewForRaid(is_win, score, rewards);
    }
    void FillArenaResult(bool is_win) override { Result().UpdateViewForArena(is_win); }
    void FillCrusadeResult(bool is_win) override { Result().UpdateViewForCrusade(is_win); }
};

void InstallBattleScreens() {
    // Ownership goes to BattleScreen, which is the type that the view calls.
    BattleScreen::Install(std::make_unique<Panels>());
}
AT_BOOT(InstallBattleScreens);

}  // namespace

void BattleScreens::RefreshArenaTickets() {
    // This and the calls below come from other rooms, whatever is on screen, so each does nothing
    // unless a result is shown.
    if (IsResultShown()) Result().buttons->UpdateEntranceCount();
}

void BattleScreens::LeaveResult() {
    // Leave still asks the series and the mode, so the result can stay open. Unlike the button, it
    // gives nothing up.
    if (IsResultShown()) ResultActions::Leave();
}

void BattleScreens::LeaveResultFor(GameData::ContentsType content) {
    // GotoContents can still refuse, for a running series or for content that fails the lobby's
    // check.
    if (IsResultShown()) ResultActions::GotoContents(content);
}

void BattleScreens::ResumeChainCountdown() {
    // Resume ignores the call when no series is active, the count is at 0 or it is already
    // running, so repeated calls don't start the timer twice.
    if (IsResultShown()) Result().countdown->Resume();
}
