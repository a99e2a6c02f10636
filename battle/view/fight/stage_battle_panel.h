// The screen over a battle.
#pragma once

#include "battle/view/on_show.h"
#include "ui/assistant_panel.h"

class ArenaPlayers;
class BattleControls;
class CharCard;
class CharTargetWdgt;
class IngameRoundWdgt;
class Label;
class ManaGauge;
class PortraitRow;
class RaidBossInfo;
class RoundCounter;
class SkillQueue;
class StarConditions;

// Shows how the battle stands and takes the player's orders; it never moves the battle on. Its panes do the work: this
// class decides which are shown, and hands on what concerns several. The same screen serves every battle.
class StageBattlePanel : public AssistantPanel {
public:
    COMPONENT(StageBattlePanel, AssistantPanel);

    // The course of a battle. It is filled while it is not drawn.
    void UpdateView();
    void StartBattle();
    void UpdateRound(int round, bool needtween) const;
    void UpdateTurn() const;
    void OnDeathChar(const BeChar& bchar) const;
    void OnCloseBattle() const;

    // Mana and active skills: the portraits in manual play, else the queues. With `full`, one side's is built anew.
    void UpdateManaGuageWithMotion() const;
    void UpdateActiveStates(bool full, bool is_ally) const;
    void ResetAllAutoThumb(bool is_ally) const;
    void AfterActiveAutoThumbMotion(bool is_ally, int inst_id) const;

    // The player presses the character at an index of a side's list.
    void OnPress(int index, BE_CHAR_SIDE side) const;
    void UpdateAlteredStatusWidgets(const BeChar& bchar) const;
    void UpdateStats(const BeChar& bchar) const;

    void OnClickBack() override;
    void UnloadAssets(AssistantPanel* next_panel) override;

    Ref<BattleControls> NODE(controls, "wdgt_right_top");
    Ref<PortraitRow> NODE(portraits, "grp_char_thumb");
    Ref<CharCard> NODE(card, "grp_char_info");
    Ref<RaidBossInfo> NODE(boss_info, "grp_raid_boss_basic_info");

private:
    void Init() override;
    void OnDisableProcess() override;
    void ToggleAuto(bool is_auto) const;
    void OnCardToggled(bool is_open) const;
    void OnClickCamera(Ref<Node> clicked) const;
    SkillQueue& QueueOf(bool is_ally) const;

    Ref<ManaGauge> NODE(m_mana, "grp_mana");
    Ref<RoundCounter> NODE(m_rounds, "wdgt_left_top");
    Ref<StarConditions> NODE(m_stars, "grp_star");
    Ref<ArenaPlayers> NODE(m_arena_players, "grp_arena_user_info");
    Ref<SkillQueue> NODE(m_ally_queue, "grp_auto_ally");
    Ref<SkillQueue> NODE(m_enemy_queue, "grp_auto_enemy");
    Ref<Node> NODE(m_auto_caption, "grp_auto_text");
    Ref<Label> NODE(m_closing_warning, "lbl_warning_close");
    Ref<IngameRoundWdgt> NODE(m_round_widget, "dummy_round");
    Ref<CharTargetWdgt> NODE(m_main_target, "dummy_main_target");
    Ref<CharTargetWdgt> NODE(m_sub_target, "dummy_sub_target");
};

// The screen of the battle on show. It has been made before one opens.
StageBattlePanel& Fight();
